using System.Numerics;
using Hearth;

namespace Kiln.Tests.UI;

/// <summary>Gives tests a canvas of 1280 x 720 units, one per pixel.</summary>
public abstract class WidgetTest : GameTest
{
    protected WidgetTest()
    {
        Camera = new SceneObject("UICamera").AddComponent<Camera>();
        Camera.Orthographic = true;
        Canvas = new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>();
        Canvas.Camera = Camera;
    }

    protected Camera Camera { get; }

    protected Canvas Canvas { get; }

    /// <summary>Adds a component on a new object in the middle of the canvas, or of the parent.</summary>
    protected T Add<T>(float width, float height, Component? parent = null) where T : Component
    {
        var made = new SceneObject(typeof(T).Name, (parent ?? Canvas).Transform) { Layer = Layers.UI };
        made.GetOrAddComponent<RectTransform>().SizeDelta = new Vector2(width, height);
        return made.AddComponent<T>();
    }

    protected void Step(float seconds, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Step(seconds / frames);
            Utils.TimerManager.GetInstance().Update();
        }
    }
}
