using System.Numerics;

namespace Hearth;

/// <summary>Touches, primary pointer, keys and axes of this frame; everything can be injected.</summary>
public sealed partial class Input
{
    private readonly List<Touch> _touches = [];
    private readonly List<Keystroke> _strokes = [];

    /// <summary>In the order in which they began. The left mouse button is finger 0.</summary>
    public IReadOnlyList<Touch> Touches => _touches;

    /// <summary>Of the mouse or finger 0; the mouse also without a press.</summary>
    public Vector2 PointerPosition { get; private set; }

    public bool PointerWentDown => PrimaryPhase == TouchPhase.Began;

    public bool PointerIsHeld => PrimaryPhase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Stationary;

    public bool PointerWentUp => PrimaryPhase is TouchPhase.Ended or TouchPhase.Cancelled;

    /// <summary>What was typed in this frame, for the focused input field.</summary>
    public IReadOnlyList<Keystroke> Keystrokes => _strokes;

    /// <summary>Unfinished text of the system's input method, shown at the caret.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>Where the focused input field stands on the screen; none while nothing takes text.</summary>
    /// <remarks>The window opens the system's input method for it.</remarks>
    public Rect? TextArea { get; set; }

    private TouchPhase? PrimaryPhase
    {
        get
        {
            var index = IndexOf(0);
            return index < 0 ? null : _touches[index].Phase;
        }
    }

    public bool KeyWentDown(KeyCode key) => Has(key, KeyState.WentDown);

    public bool KeyIsHeld(KeyCode key) => Has(key, KeyState.Held);

    public bool KeyWentUp(KeyCode key) => Has(key, KeyState.WentUp);

    /// <summary>"Horizontal", "Vertical" or "Mouse ScrollWheel", -1 to 1.</summary>
    public float Axis(string name) => name switch
    {
        "Horizontal" => Balance(name, KeyCode.A, KeyCode.Left, KeyCode.D, KeyCode.Right),
        "Vertical" => Balance(name, KeyCode.S, KeyCode.Down, KeyCode.W, KeyCode.Up),
        "Mouse ScrollWheel" => Math.Clamp(_wheel + InjectedAxis(name), -1f, 1f),
        _ => InjectedAxis(name),
    };

    private float Balance(string name, KeyCode less, KeyCode orLess, KeyCode more, KeyCode orMore)
    {
        var value = InjectedAxis(name);
        if (KeyIsHeld(less) || KeyIsHeld(orLess))
            value--;
        if (KeyIsHeld(more) || KeyIsHeld(orMore))
            value++;
        return Math.Clamp(value, -1f, 1f);
    }

    private float InjectedAxis(string name) => _axes.GetValueOrDefault(name);

    private int IndexOf(int fingerId)
    {
        for (var i = 0; i < _touches.Count; i++)
            if (_touches[i].FingerId == fingerId)
                return i;
        return -1;
    }
}
