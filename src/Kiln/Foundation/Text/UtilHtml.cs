/*
 * Rewrites a fixed set of tags and the non-breaking space by exact text matches, and leaves other
 * markup as it is.
 */
using System.Text.RegularExpressions;
using Hearth;

/// <summary>Turns the HTML of login notices into the interface's rich text.</summary>
[ScriptVisible]
public static partial class UtilHtml
{
    public static string HtmlToText(string html)
    {
        var text = html
            .Replace("<p>", "")
            .Replace("</p>", "\n")
            .Replace("&nbsp;", "\u3000")
            .Replace("<strong style=\">", "<b>")
            .Replace("<strong>", "<b>")
            .Replace("</strong>", "</b>");
        return ColourSpan().Replace(text, "<color=$1>")
            .Replace("</span>", "</color>")
            .Replace("<br />", "\n");
    }

    /// <summary>
    /// Group 1 keeps the #, so a span with color:#ff0000; becomes &lt;color=#ff0000&gt;. Spaces or
    /// further styles prevent a match.
    /// </summary>
    [GeneratedRegex("""<span style="color:(#\w+);">""")]
    private static partial Regex ColourSpan();
}
