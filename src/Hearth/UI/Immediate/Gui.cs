namespace Hearth;

/// <summary>Style of a text drawn by <see cref="Gui"/>. Font size 0 is the default size.</summary>
public readonly record struct GuiStyle(Color Color, TextAnchor Anchor = TextAnchor.MiddleLeft, int FontSize = 0);

/// <summary>Draws developers' tools: components request texts and controls in every frame, and keep no widgets.</summary>
/// <remarks>Places are in screen pixels from the upper left. Boxes are below labels, and these below buttons and the
/// text field. No objects are created before the first call.</remarks>
public sealed partial class Gui
{
    private GuiCanvas? _canvas;

    internal Gui()
    {
    }

    private GuiCanvas Canvas => _canvas ??= new GuiCanvas();

    /// <summary>Shows a text without formatting; it may extend beyond its place.</summary>
    public void Label(Rect place, string text, GuiStyle style) => Canvas.Labels.Next().Show(place, text, style);

    /// <summary>Shows a dark box with lines of text.</summary>
    /// <param name="holdsPresses">Whether presses on the box do not reach the objects below.</param>
    public void Box(Rect place, string text, GuiStyle style, bool holdsPresses = false)
    {
        var box = Canvas.Boxes.Next();
        box.Show(place, text, style);
        box.HoldsPresses = holdsPresses;
    }

    /// <returns>Whether the button was clicked in this frame.</returns>
    public bool Button(Rect place, string text)
    {
        var button = Canvas.Buttons.Next();
        button.Show(place, text, new GuiStyle(Color.White, TextAnchor.MiddleCenter));
        return button.WasClicked;
    }

    /// <summary>Shows a line to type in.</summary>
    /// <param name="text">The last call's result, or another text to replace it.</param>
    /// <param name="focus">Whether to focus the field, like a click.</param>
    /// <returns>The text, including anything typed since.</returns>
    public string TextField(Rect place, string text, GuiStyle style, bool focus = false) =>
        Canvas.Fields.Next().Edit(place, text, style, focus);

    /// <summary>Hides widgets that were not requested in this frame, and forgets the frame's key events.</summary>
    internal void EndFrame()
    {
        _canvas?.EndFrame();
        ForgetEvents();
    }
}
