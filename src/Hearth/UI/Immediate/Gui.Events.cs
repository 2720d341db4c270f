namespace Hearth;

/// <summary>Kind of key event.</summary>
public enum GuiEventKind
{
    /// <summary>Repeats while the key is held.</summary>
    KeyDown,
    KeyUp,
}

/// <summary>Keys held while another key is pressed.</summary>
[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
    Alt = 4,
}

/// <summary>Key events of this frame. An event taken by one component is gone for the others.</summary>
/// <remarks>For pointer and touches, use <see cref="Input"/>.</remarks>
public sealed partial class Gui
{
    private static readonly KeyCode[] _allKeys = Enum.GetValues<KeyCode>();

    private readonly List<KeyEvent> _events = [];
    private bool _hasEvents;

    private readonly record struct KeyEvent(GuiEventKind Kind, KeyCode Key, char Character, KeyModifiers Modifiers);

    /// <param name="modifiers">At least one of these must be held; None accepts any.</param>
    public bool TakeKey(GuiEventKind kind, KeyCode key, KeyModifiers modifiers = KeyModifiers.None)
    {
        CollectEvents();
        for (var i = 0; i < _events.Count; i++)
        {
            var happened = _events[i];
            if (happened.Kind == kind && happened.Key == key && (modifiers == KeyModifiers.None || (happened.Modifiers & modifiers) != 0))
                return Take(i);
        }
        return false;
    }

    /// <summary>Takes a typed character; Return types a line feed.</summary>
    public bool TakeCharacter(char character)
    {
        CollectEvents();
        for (var i = 0; i < _events.Count; i++)
            if (_events[i].Character == character)
                return Take(i);
        return false;
    }

    private static KeyModifiers ModifiersOf(bool shift, bool control) =>
        (shift ? KeyModifiers.Shift : 0) | (control ? KeyModifiers.Control : 0) | (Application.Input.KeyIsHeld(KeyCode.Alt) ? KeyModifiers.Alt : 0);

    private bool Take(int index)
    {
        _events.RemoveAt(index);
        return true;
    }

    private void CollectEvents()
    {
        if (_hasEvents)
            return;
        _hasEvents = true;

        var input = Application.Input;
        for (var i = 0; i < input.Keystrokes.Count; i++)
            AddPresses(input.Keystrokes[i]);
        var held = ModifiersOf(input.KeyIsHeld(KeyCode.Shift), input.KeyIsHeld(KeyCode.Control));
        foreach (var key in _allKeys)
            if (input.KeyWentUp(key))
                _events.Add(new KeyEvent(GuiEventKind.KeyUp, key, '\0', held));
    }

    private void AddPresses(Keystroke stroke)
    {
        var modifiers = ModifiersOf(stroke.Shift, stroke.Control);
        if (stroke.Key != KeyCode.None)
            _events.Add(new KeyEvent(GuiEventKind.KeyDown, stroke.Key, stroke.Key == KeyCode.Return ? '\n' : '\0', modifiers));
        foreach (var character in stroke.Text)
            _events.Add(new KeyEvent(GuiEventKind.KeyDown, KeyCode.None, character, modifiers));
    }

    private void ForgetEvents()
    {
        _events.Clear();
        _hasEvents = false;
    }
}
