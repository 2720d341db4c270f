namespace Hearth;

/// <summary>How a text of <see cref="Gui"/> looks. Font size 0 is the usual one.</summary>
public readonly record struct GuiStyle(Color Color, TextAnchor Anchor = TextAnchor.MiddleLeft, int FontSize = 0);

/// <summary>Drawing for developers' tools: components name in every frame what they want to see, and keep no widgets.</summary>
/// <remarks>
/// Places are screen pixels from the upper left. Boxes lie below labels, and those below buttons and the text field.
/// Nothing exists before the first call.
/// </remarks>
public sealed partial class Gui
{
    private GuiCanvas? _canvas;

    internal Gui()
    {
    }

    private GuiCanvas Canvas => _canvas ??= new GuiCanvas();

    /// <summary>The text is shown as it stands, and runs on beyond its place.</summary>
    public void Label(Rect place, string text, GuiStyle style) => Canvas.Labels.Next().Show(place, text, style);

    /// <summary>A dark sheet with lines of text.</summary>
    /// <param name="holdsPresses">Presses on it do not reach what lies below.</param>
    public void Box(Rect place, string text, GuiStyle style, bool holdsPresses = false)
    {
        var box = Canvas.Boxes.Next();
        box.Show(place, text, style);
        box.HoldsPresses = holdsPresses;
    }

    /// <returns>It was clicked in this frame.</returns>
    public bool Button(Rect place, string text)
    {
        var button = Canvas.Buttons.Next();
        button.Show(place, text, new GuiStyle(Color.White, TextAnchor.MiddleCenter));
        return button.WasClicked;
    }

    /// <summary>The one line to type in.</summary>
    /// <param name="text">What the last call gave, or another text to put in its place.</param>
    /// <param name="focus">It takes the keys from now on, as after a click.</param>
    /// <returns>The text with what was typed since.</returns>
    public string TextField(Rect place, string text, GuiStyle style, bool focus = false) =>
        Canvas.Fields.Next().Edit(place, text, style, focus);

    /// <summary>Hides widgets that were not requested this frame.</summary>
    internal void EndFrame()
    {
        _canvas?.EndFrame();
        ForgetEvents();
    }
}
