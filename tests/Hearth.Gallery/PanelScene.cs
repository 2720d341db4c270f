/*
 * Lays a panel with a title and a text over the scene, using a second camera for the interface.
 * The two cameras split the layers between them: this one draws only UI, the main one all but UI.
 * Clearing only depth keeps the scene visible behind the panel. Camera.Main must exist already, as
 * it does after PotScene.Build.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>A paper panel with texts over the scene.</summary>
internal static class PanelScene
{
    public static void Build()
    {
        var camera = new SceneObject("UICamera").AddComponent<Camera>();
        (camera.Orthographic, camera.Depth, camera.Clear, camera.CullingMask) = (true, 10, CameraClear.DepthOnly, 1 << Layers.UI);
        camera.Transform.Position = new Vector3(0, 500, 0);
        Camera.Main!.CullingMask = ~(1 << Layers.UI);

        var canvas = new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>();
        canvas.Camera = camera;
        var panel = Place<Image>(canvas.Transform, new Rect(-600, 40, 330, 260));
        panel.Color = new Color32(0xF5, 0xE9, 0xD5);
        var title = Place<Label>(panel.Transform, new Rect(-141, 70, 282, 40));
        (title.Text, title.FontSize, title.Color) = ("Potter's Rest", 28, new Color32(0x2C, 0x2A, 0x35));
        var text = Place<Label>(panel.Transform, new Rect(-141, -100, 282, 160));
        (text.Text, text.FontSize, text.Color) = ("Everything that lives was once shaped on a wheel. 세상은 흙으로. 陶土与火。 ดินและไฟ Đất và lửa", 16, title.Color);
    }

    /// <summary>
    /// Positions count from the centre, so the corner and size in the area are turned into a
    /// middle: (-141, 70, 282, 40) gives the place (0, 90).
    /// </summary>
    private static T Place<T>(Transform parent, Rect area) where T : Graphic
    {
        var graphic = new SceneObject(typeof(T).Name, parent).AddComponent<T>();
        graphic.Rect.AnchoredPosition = area.Center;
        graphic.Rect.SizeDelta = area.Size;
        return graphic;
    }
}
