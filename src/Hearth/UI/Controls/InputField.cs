/*
 * Turns each frame's keystrokes into edits of _edit, which holds text, caret and anchor, while the
 * field is focused. OnSelect starts that state; EndEdit ends it on deselecting, disabling, Return
 * or Escape. Typing, clipboard keys and the Text setter all end in TellChange, which redraws the
 * field and raises Changed if the text differs from the one in _told.
 */
namespace Hearth;

/// <summary>A field in which the player types a line of text.</summary>
public partial class InputField : Selectable, IDragHandler
{
    private readonly TextEdit _edit = new();
    private string _told = "";

    [Stored]
    public string Text
    {
        get => _edit.Text;
        set
        {
            // Cleaned before the comparison, so null counts as empty, and setting "a\nb" over "a
            // b" changes nothing.
            value = OneLine(value ?? "");
            if (value == _edit.Text)
                return;
            _edit.Replace(value);
            TellChange();
        }
    }

    public bool IsFocused { get; private set; }

    /// <summary>Raised with the new text after any real change, typed or by code.</summary>
    [Stored] public UiEvent<string> Changed { get; private set; } = new();

    /// <summary>Raised with the text when the field has lost the focus.</summary>
    [Stored] public UiEvent<string> EditEnded { get; private set; } = new();

    /// <summary>Raised after <see cref="EditEnded"/> if the player pressed Return.</summary>
    [Stored] public UiEvent<string> Submitted { get; private set; } = new();

    /// <summary>Focuses the field, like a click on it.</summary>
    public void Focus() => EventSystem.Current?.Selected = SceneObject;

    public override void OnSelect(PointerEvent? pointer)
    {
        base.OnSelect(pointer);
        if (!Interactable || IsFocused)
            return;
        // Set before ShowText, which shows the caret only in a focused field.
        IsFocused = true;
        _edit.MoveTo(Text.Length, selecting: false);
        ShowText();
    }

    public override void OnDeselect(PointerEvent? pointer)
    {
        base.OnDeselect(pointer);
        EndEdit();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        MoveCaret(pointer, selecting: false);
    }

    public virtual void OnDrag(PointerEvent pointer) => MoveCaret(pointer, selecting: true);

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        EndEdit();
    }

    protected internal override void OnUpdate()
    {
        if (!IsFocused)
            return;
        var strokes = Application.Input.Keystrokes;
        // Return, Escape or an event handler can end the focus midway; the frame's remaining
        // strokes are then dropped.
        for (var i = 0; i < strokes.Count && IsFocused; i++)
            Type(strokes[i]);
        if (IsFocused)
            FollowTyping();
    }

    private static string OneLine(string text) =>
        text.AsSpan().IndexOfAny('\r', '\n') < 0 ? text : text.ReplaceLineEndings(" ");

    private void Type(Keystroke stroke)
    {
        if (stroke.Text.Length > 0)
        {
            _edit.Insert(OneLine(stroke.Text));
            TellChange();
        }
        else if (stroke.Key is KeyCode.Return or KeyCode.Escape)
        {
            // Ending first raises EditEnded before Submitted; if Unselect then leads to
            // OnDeselect, its EndEdit returns at once. Escape keeps the typed text too.
            EndEdit();
            Unselect();
            if (stroke.Key == KeyCode.Return)
                Submitted.Invoke(Text);
        }
        else if (stroke.Control && stroke.Key is KeyCode.A or KeyCode.C or KeyCode.X or KeyCode.V)
        {
            UseClipboard(stroke.Key);
        }
        else if (_edit.Apply(stroke.Key, stroke.Control, stroke.Shift))
        {
            TellChange();
        }
    }

    private void UseClipboard(KeyCode key)
    {
        if (key == KeyCode.A)
            _edit.SelectAll();
        // An empty selection leaves the clipboard as it was. The copy must come before the cut
        // below, which inserts an empty text over the selection.
        if (key is KeyCode.C or KeyCode.X && _edit.Selected.Length > 0)
            Application.Device.Clipboard = _edit.Selected;
        if (key == KeyCode.X)
            _edit.Insert("");
        if (key == KeyCode.V)
            _edit.Insert(OneLine(Application.Device.Clipboard));
        TellChange();
    }

    private void TellChange()
    {
        ShowText();
        if (_told == _edit.Text)
            return;
        // Stored before the event, so a handler may set Text again: if it turns "ab" into "AB",
        // the nested call tells "AB" once and the next assignment finds no difference. Outside a
        // scene the text counts as told without an event.
        _told = _edit.Text;
        if (SceneObject.IsInScene)
            Changed.Invoke(_told);
    }

    private void EndEdit()
    {
        if (!IsFocused)
            return;
        // Cleared first, so that ShowText hides the caret and a nested call does nothing.
        IsFocused = false;
        Application.Input.TextArea = null;
        _unfinished = "";
        ShowText();
        EditEnded.Invoke(Text);
    }
}
