using Hearth;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>A canvas over everything, in place of that of the start-up.</summary>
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
