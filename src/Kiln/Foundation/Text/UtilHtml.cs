using System.Text.RegularExpressions;

/// <summary>Turns the HTML of login notices into the interface's rich text.</summary>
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

    [GeneratedRegex("""<span style="color:(#\w+);">""")]
    private static partial Regex ColourSpan();
}
