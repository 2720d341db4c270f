using System.Numerics;

namespace Hearth;

/// <summary>Touches, primary pointer, keys and axes of this frame. All input can be injected.</summary>
public sealed partial class Input
{
    private readonly List<Touch> _touches = [];
    private readonly List<Keystroke> _strokes = [];

    /// <summary>Touches in the order in which they began. The left mouse button is finger 0.</summary>
    public IReadOnlyList<Touch> Touches => _touches;

    /// <summary>Position of the mouse or finger 0; the mouse counts even without a press.</summary>
    public Vector2 PointerPosition { get; private set; }

    public bool PointerWentDown => PrimaryPhase == TouchPhase.Began;

    public bool PointerIsHeld => PrimaryPhase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Stationary;

    public bool PointerWentUp => PrimaryPhase is TouchPhase.Ended or TouchPhase.Cancelled;

    /// <summary>Keystrokes of this frame, for the focused input field.</summary>
    public IReadOnlyList<Keystroke> Keystrokes => _strokes;

    /// <summary>Unfinished text of the system's input method, shown at the caret.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>The focused input field's area on the screen; null while no field has the focus.</summary>
    /// <remarks>The window opens the system's input method there.</remarks>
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

    /// <summary>Value of "Horizontal", "Vertical" or "Mouse ScrollWheel", -1 to 1, or of an injected axis.</summary>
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
