/*
 * Keeps a text in which UTF-16 code units from U+1000 up are written as a backslash, u and four
 * hex digits. ValueOf builds that form, getContent hands it out, and ToString decodes it in one
 * pass from left to right.
 */
using System.Globalization;
using System.Text;

/// <summary>A text in an escaped form that analytics reports can carry.</summary>
public class UTF8String
{
    /// <summary>Code units below this one stay as they are.</summary>
    private const char FirstEscaped = '\u1000';

    private string _content = "";

    public static UTF8String ValueOf(string? content)
    {
        var escaped = new StringBuilder();
        foreach (var c in content ?? "")
        {
            if (c >= FirstEscaped)
                escaped.Append("\\u").Append(((int)c).ToString("X4"));
            else
                escaped.Append(c);
        }

        return new UTF8String { _content = escaped.ToString() };
    }

    public string getContent() => _content;

    /// <summary>The text with its escapes decoded. A backslash before any other character is dropped.</summary>
    public override string ToString()
    {
        var text = new StringBuilder(_content.Length);
        for (var i = 0; i < _content.Length; i++)
        {
            // A backslash at the very end has nothing to escape, so it is kept.
            if (_content[i] != '\\' || i + 1 == _content.Length)
            {
                text.Append(_content[i]);
            }
            else if (IsCodeUnit(_content.AsSpan(++i)))
            {
                text.Append(HexArrayToChar(_content, i + 1));
                i += 4;
            }
            else
            {
                text.Append(EscapeCharacter(_content[i]));
            }
        }

        return text.ToString();
    }

    public static char EscapeCharacter(char c) => c switch
    {
        'n' => '\n',
        'r' => '\r',
        't' => '\t',
        '0' => '\0',
        _ => c,
    };

    public static char HexArrayToChar(string content, int startIndex) => HexStringToChar(content.Substring(startIndex, 4));

    public static char HexStringToChar(string content) =>
        (char)ushort.Parse(content, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);

    /// <summary>
    /// Needs the u and four hex digits to be present, so the Substring and the parse that follow
    /// cannot fail.
    /// </summary>
    private static bool IsCodeUnit(ReadOnlySpan<char> text) =>
        text is ['u' or 'U', var a, var b, var c, var d, ..]
        && char.IsAsciiHexDigit(a) && char.IsAsciiHexDigit(b) && char.IsAsciiHexDigit(c) && char.IsAsciiHexDigit(d);
}
