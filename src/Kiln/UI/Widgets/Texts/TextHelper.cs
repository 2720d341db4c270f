using Hearth;

/// <summary>Measures texts for scripts. The texts of the tables are with <see cref="zr.TextHelper"/>.</summary>
[ScriptVisible]
public static class TextHelper
{
    /// <summary>How wide the message would be in the label's font, in pixels.</summary>
    public static int CalculateLengthOfText(Label text, string message) =>
        message.Sum(letter => (int)MathF.Round(text.Font.Advance(letter, text.FontSize, text.FontStyle)));
}
