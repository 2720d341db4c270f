using System.Numerics;

namespace Hearth;

/// <summary>Shows the field's text, placeholder and caret, and the input method's unfinished text.</summary>
public partial class InputField
{
    private const float BlinkTime = 0.53f;

    private Label? _textLabel;
    private Graphic? _placeholder;
    private InputCaret? _caret;
    private Vector2? _labelHome;
    private string _unfinished = "";
    private float _typedAt;

    /// <summary>Label that shows the text; a mask on the field clips long texts.</summary>
    [Stored]
    public Label? TextLabel
    {
        get => _textLabel;
        set
        {
            _textLabel = value;
            ShowText();
        }
    }

    /// <summary>Graphic that is enabled while the text is empty; its object's active flag is not changed.</summary>
    [Stored]
    public Graphic? Placeholder
    {
        get => _placeholder;
        set
        {
            _placeholder = value;
            ShowText();
        }
    }

    private InputCaret Caret => _caret.IsAlive() ? _caret : _caret = InputCaret.Create(_textLabel!);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowText();
    }

    private void MoveCaret(PointerEvent pointer, bool selecting)
    {
        if (!IsFocused || !_textLabel.IsAlive() ||
            !pointer.FindOn(_textLabel.Rect, out var point))
            return;
        _edit.MoveTo(Caret.IndexAt(point.X), selecting);
        ShowText();
    }

    private void ShowText()
    {
        if (!SceneObject.IsInScene)
            return;
        if (_placeholder.IsAlive())
        {
            _placeholder.Enabled = Text.Length == 0;
            _placeholder.StateTint = _unfinished.Length == 0 ? Color.White : Color.Clear;
        }
        if (!_textLabel.IsAlive())
            return;
        _textLabel.RichText = _textLabel.Wrap = false;
        _textLabel.Text = _unfinished.Length == 0 ? Text : Text.Insert(_edit.Caret, _unfinished);
        if (IsFocused)
        {
            _typedAt = Application.Clock.UnscaledTime;
            Caret.Show(_textLabel.Text, _edit.Caret + _unfinished.Length, _edit.Anchor + _unfinished.Length);
        }
        else if (_caret.IsAlive())
        {
            _caret.Enabled = false;
        }
        KeepCaretInside();
    }

    /// <summary>Called once per frame while focused: updates the input method's text, the caret's blinking and the text area.</summary>
    private void FollowTyping()
    {
        if (!_textLabel.IsAlive())
            return;
        if (_unfinished != Application.Input.Composition)
        {
            _unfinished = Application.Input.Composition;
            ShowText();
        }
        Caret.Enabled = (int)((Application.Clock.UnscaledTime - _typedAt) / BlinkTime) % 2 == 0;
        Application.Input.TextArea = ScreenArea();
    }

    /// <summary>Moves a text that is too long, so that the caret stays visible.</summary>
    private void KeepCaretInside()
    {
        var rect = _textLabel!.Rect;
        _labelHome ??= rect.AnchoredPosition;
        var shift = rect.AnchoredPosition.X - _labelHome.Value.X;
        var tooLong = _textLabel.PreferredWidth - rect.Rect.Width;
        if (!IsFocused || tooLong <= 0)
            shift = 0;
        else
            shift = Math.Clamp(Math.Max(shift, -tooLong), rect.Rect.X - Caret.CaretX, rect.Rect.XMax - Caret.CaretX);
        rect.AnchoredPosition = _labelHome.Value + new Vector2(shift, 0);
    }

    private Rect ScreenArea()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.GetWorldCorners(corners);
        var camera = Rect.Canvas?.EventCamera;
        var (min, max) = camera.IsAlive()
            ? (camera.WorldToScreen(corners[0]), camera.WorldToScreen(corners[2]))
            : (corners[0], corners[2]);
        return Hearth.Rect.FromMinMax(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
    }
}
