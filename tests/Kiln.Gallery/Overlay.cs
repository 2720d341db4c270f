using Hearth;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Makes a canvas over everything else, in place of the one that the start-up has.</summary>
public static class Overlay
{
    public static Transform Create()
    {
        var screen = new SceneObject("Overlay") { Layer = Layers.UI };
        var canvas = screen.AddComponent<Canvas>();
        (canvas.Camera, canvas.SortingOrder) = (UIMainCtrl.MainCam, 3000);
        screen.AddComponent<GraphicRaycaster>();
        return screen.Transform;
    }
}
