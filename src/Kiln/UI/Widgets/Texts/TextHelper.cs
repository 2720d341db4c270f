using Hearth;

/// <summary>Measures texts for scripts. For the texts of the tables, see <see cref="zr.TextHelper"/>.</summary>
[ScriptVisible]
public static class TextHelper
{
    /// <summary>The width of the message in the label's font, in pixels.</summary>
    public static int CalculateLengthOfText(Label text, string message) =>
        message.Sum(letter => (int)MathF.Round(text.Font.Advance(letter, text.FontSize, text.FontStyle)));
}
