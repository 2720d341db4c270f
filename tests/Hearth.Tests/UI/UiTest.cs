/*
 * Builds a camera, an event system and a canvas with a raycaster before each test, on top of the
 * application that EngineTest provides. Tests place components with Add and let time pass with
 * Step. The pointer methods inject a position and then step one frame, so their effects can be
 * checked as soon as they return.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Base of interface tests: a screen of 1280 x 720 with one canvas, whose units are pixels.</summary>
public abstract class UiTest : EngineTest
{
    protected UiTest()
    {
        Application.Rendering.PreparesLists = true;
        Camera = new SceneObject("UICamera").AddComponent<Camera>();
        Camera.Orthographic = true;
        Events = new SceneObject("Events").AddComponent<EventSystem>();
        Canvas = new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>();
        Canvas.Camera = Camera;
        Canvas.SceneObject.AddComponent<GraphicRaycaster>();
    }

    protected Camera Camera { get; }

    protected EventSystem Events { get; }

    protected Canvas Canvas { get; }

    /// <summary>Adds an object whose lower left corner is at this distance from its parent's lower left corner.</summary>
    protected static T Add<T>(SceneMember parent, string name, float x, float y, float width, float height)
        where T : Component
    {
        var target = new SceneObject(name, parent.Transform) { Layer = Layers.UI };
        var component = target.AddComponent<T>();
        // T may be RectTransform itself or may already have brought one along, so a second is not
        // added blindly.
        var rect = target.GetOrAddComponent<RectTransform>();
        // With anchors and pivot all at the lower left, SizeDelta is the size itself and
        // AnchoredPosition the distance between the corners.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x, y);
        return component;
    }

    protected void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            App.Step(1 / 30f);
    }

    protected void Press(float x, float y)
    {
        Application.Input.InjectPointer(new Vector2(x, y), true);
        Step();
    }

    protected void MoveTo(float x, float y)
    {
        Application.Input.InjectPointer(new Vector2(x, y));
        Step();
    }

    protected void Release(float x, float y)
    {
        Application.Input.InjectPointer(new Vector2(x, y), false);
        Step();
    }

    protected void Click(float x, float y)
    {
        // Press and release fall into separate frames, so a click takes two.
        Press(x, y);
        Release(x, y);
    }
}
