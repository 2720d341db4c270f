using System.Numerics;
using Hearth;
using zr;

namespace Kiln.Harness;

// Points on the screen are pixels from the lower left. Everything goes through the engine's input, as a player's hands do.
public sealed partial class WorldGame
{
    /// <summary>The components of a class that are shown now, in windows and in the world.</summary>
    public static IEnumerable<T> Shown<T>() where T : Component
    {
        var found = new List<T>();
        SceneObject.FindAll(found);
        return found.Where(part => part.IsUsable);
    }

    /// <summary>Finds a widget that is shown, or null.</summary>
    /// <param name="path">The widget's name; if that is not enough, preceded by names of objects above it: "UIBagWindow/CloseButton".</param>
    public SceneObject? Find(string path) => FindAll(path).FirstOrDefault();

    /// <summary>Finds a widget that a click would reach, or null. A window that is closing may still have one of the same name.</summary>
    /// <inheritdoc cref="Find"/>
    public SceneObject? FindFree(string path) => FindAll(path).FirstOrDefault(IsFree);

    /// <summary>The text of a widget's label, or of the first label below it; null if the widget is not shown.</summary>
    public string? Read(string path) => Find(path)?.GetComponentInChildren<Label>()?.Text;

    /// <summary>Whether any label shows these words. Non-breaking spaces count as plain ones.</summary>
    public bool Sees(string text) => Shown<Label>().Any(label => label.Text.Replace('\u00A0', ' ').Contains(text));

    /// <summary>Waits for a widget to be shown with nothing over it, and clicks its middle.</summary>
    public void Click(string path)
    {
        StepUntil(() => FindFree(path) is not null, $"sees {path} free to be clicked", within: 5);
        Click(ScreenPointOf(FindFree(path)!));
    }

    /// <summary>Presses and lets go, as quickly as the frames allow.</summary>
    public void Click(Vector2 point)
    {
        Application.Input.InjectPointer(point, pressed: true);
        Step(2 * Frame);
        LetGo();
    }

    /// <summary>Clicks on a point of the world.</summary>
    public void Click(Vector3 place) => Click(ScreenPointOf(place));

    /// <summary>Presses, moves evenly for some seconds, and lets go unless told not to.</summary>
    public void Drag(Vector2 from, Vector2 to, float seconds = 0.3f, bool letsGo = true)
    {
        Application.Input.InjectPointer(from, pressed: true);
        Step();
        for (int frame = 1, frames = Math.Max(1, (int)(seconds / Pace)); frame <= frames; frame++)
        {
            Application.Input.InjectPointer(Vector2.Lerp(from, to, (float)frame / frames));
            Step();
        }

        if (letsGo)
            LetGo();
    }

    public void LetGo()
    {
        Application.Input.InjectPointer(Application.Input.PointerPosition, pressed: false);
        Step(2 * Frame);
    }

    /// <summary>Turns the wheel with the pointer at a point; up is positive.</summary>
    public void Wheel(Vector2 point, float notches)
    {
        Application.Input.InjectPointer(point);
        Application.Input.InjectWheel(notches);
        Step();
    }

    /// <summary>Holds a key down for some seconds, but at least for one frame.</summary>
    public void Press(KeyCode key, float seconds = 0)
    {
        Application.Input.InjectKey(key, down: true);
        Step(seconds);
        Application.Input.InjectKey(key, down: false);
        Step();
    }

    /// <summary>Types into the field that has the focus.</summary>
    public void Type(string text)
    {
        Application.Input.InjectText(text);
        Step();
    }

    public Vector2 ScreenPointOf(Vector3 place) => Game.Instance.MainCamera!.WorldToScreen(place).AsVector2();

    public Vector2 ScreenPointOf(SceneObject widget)
    {
        var middle = widget.Transform.PointToWorld(new Vector3(widget.Transform.Rect!.Rect.Center, 0));
        return (widget.GetComponentInParent<Canvas>()?.Root.EventCamera?.WorldToScreen(middle) ?? middle).AsVector2();
    }

    /// <summary>Whether nothing lies over a widget's middle.</summary>
    public bool IsFree(SceneObject widget)
    {
        var hits = new List<UiHit>();
        EventSystem.Current?.Raycast(new PointerEvent { Position = ScreenPointOf(widget) }, hits);
        return hits is [{ SceneObject.Transform: var top }, ..]
            && (top == widget.Transform || top.IsBelow(widget.Transform) || widget.Transform.IsBelow(top));
    }

    private static IEnumerable<SceneObject> FindAll(string path) =>
        Shown<RectTransform>().Select(rect => rect.SceneObject).Where(widget => Matches(widget, path));

    private static bool Matches(SceneObject widget, string path)
    {
        var names = new Stack<string>(path.Split('/'));
        if (names.Pop() != widget.Name)
            return false;
        for (var above = widget.Transform.Parent; above != null && names.Count > 0; above = above.Parent)
        {
            if (above.Name == names.Peek())
                names.Pop();
        }

        return names.Count == 0;
    }
}
