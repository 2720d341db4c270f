/*
 * Splits a text into runs in two passes. FindPairs first collects the readable tags in _tags and
 * lets Close match closing tags with opening ones; Split then walks that list with a stack of
 * formats and emits text runs and tag runs. Pairing must be finished before runs are made, because
 * an opening tag counts only if its closing tag follows later. The lists are reused between calls,
 * so one instance can work on only one text at a time.
 */
using System.Globalization;

namespace Hearth;

/// <summary>A part of a text with one format; tags are separate parts that show nothing.</summary>
internal readonly record struct TextRun(int Start, int End, bool IsTag, FontStyle Style, float Size, Color32 Color);

/// <summary>Finds the tags in a rich text; unknown and unclosed tags are shown as text.</summary>
internal sealed class RichText
{
    private const float LargestSize = 500;

    private readonly List<Tag> _tags = [];
    /// <summary>
    /// Indices in _tags of opening tags that still lack a closing one, innermost last.
    /// </summary>
    private readonly List<int> _open = [];
    private readonly List<Format> _formats = [];

    private enum Kind
    {
        Bold,
        Italic,
        Size,
        Color,
        /// <summary>
        /// A kind of its own, so that [-] ends a colour such as [ff0000] but not one set by a color
        /// tag.
        /// </summary>
        ShortColor,
    }

    private readonly record struct Format(FontStyle Style, float Size, Color32 Color);

    private record struct Tag(int Start, int End, Kind Kind, bool Closes, float Size, Color32 Color)
    {
        public bool Paired;
    }

    /// <summary>Splits a text into consecutive runs without gaps.</summary>
    public void Split(ReadOnlySpan<char> text, bool rich, FontStyle style, float size, Color32 color, List<TextRun> runs)
    {
        runs.Clear();
        _tags.Clear();
        if (rich)
            FindPairs(text);
        var format = new Format(style, size, color);
        _formats.Clear();
        var from = 0;
        foreach (var tag in _tags)
        {
            // The start of the next run stays put here, so the characters of an unpaired tag end
            // up inside the surrounding text run.
            if (!tag.Paired)
                continue;
            Add(runs, from, tag.Start, false, format);
            Add(runs, tag.Start, tag.End, true, format);
            from = tag.End;
            if (tag.Closes)
            {
                // Close forgets tags left open inside a finished pair, so paired tags nest
                // strictly and the stack holds the format from before the matching opening tag.
                format = _formats[^1];
                _formats.RemoveAt(_formats.Count - 1);
            }
            else
            {
                _formats.Add(format);
                format = Change(format, tag, color.A);
            }
        }
        Add(runs, from, text.Length, false, format);
    }

    private static void Add(List<TextRun> runs, int start, int end, bool isTag, Format format)
    {
        if (end > start)
            runs.Add(new TextRun(start, end, isTag, format.Style, format.Size, format.Color));
    }

    /// <summary>
    /// A colour tag's alpha is scaled by that of the text's base colour: 128 in both gives 128 *
    /// 128 / 255 = 64. The enclosing tag's alpha plays no part, so nested colours do not fade
    /// further.
    /// </summary>
    private static Format Change(Format format, Tag tag, byte alpha) => tag.Kind switch
    {
        Kind.Bold => format with { Style = format.Style | FontStyle.Bold },
        Kind.Italic => format with { Style = format.Style | FontStyle.Italic },
        Kind.Size => format with { Size = tag.Size },
        _ => format with { Color = tag.Color with { A = (byte)(tag.Color.A * alpha / 255) } },
    };

    private void FindPairs(ReadOnlySpan<char> text)
    {
        _open.Clear();
        for (var at = 0; at < text.Length; at++)
        {
            var next = text[at..].IndexOfAny('<', '[');
            if (next < 0)
                return;
            at += next;
            // After a failure the search resumes one character later: in [[ff0000] the first
            // bracket yields a body of seven characters, which is refused, and the second yields
            // the tag.
            if (!TryRead(text, at, out var tag))
                continue;
            if (tag.Closes)
                Close(ref tag);
            else
                _open.Add(_tags.Count);
            // Must come after Close, since the list stores a copy and would otherwise miss the
            // Paired mark.
            _tags.Add(tag);
            // The loop's increment then lands on the first character after the tag.
            at = tag.End - 1;
        }
    }

    /// <summary>Pairs a closing tag with the nearest open one of its kind; tags opened in between stay text.</summary>
    private void Close(ref Tag closing)
    {
        for (var i = _open.Count - 1; i >= 0; i--)
        {
            var opening = _tags[_open[i]];
            if (opening.Kind != closing.Kind)
                continue;
            _tags[_open[i]] = opening with { Paired = true };
            closing.Paired = true;
            // Also drops tags opened after the match: with b and i opened in turn and b closed
            // first, i is forgotten, and a later closing i finds no partner.
            _open.RemoveRange(i, _open.Count - i);
            return;
        }
    }

    private static bool TryRead(ReadOnlySpan<char> text, int start, out Tag tag)
    {
        tag = default;
        var length = text[start..].IndexOf(text[start] == '<' ? '>' : ']');
        if (length < 0)
            return false;
        // The length counts from the opening bracket to the closing one: [-] at 10 gives length 2,
        // a body of one character and the end 13.
        var body = text.Slice(start + 1, length - 1);
        tag = new Tag(start, start + length + 1, default, false, 0, default);
        return text[start] == '<' ? TryReadTag(body, ref tag) : TryReadShortColor(body, ref tag);
    }

    private static bool TryReadShortColor(ReadOnlySpan<char> body, ref Tag tag)
    {
        tag.Kind = Kind.ShortColor;
        tag.Closes = body is "-";
        if (tag.Closes)
            return true;
        if (body.Length is not (6 or 8) || !Color.TryParseHex(body, out var color))
            return false;
        tag.Color = color;
        return true;
    }

    private static bool TryReadTag(ReadOnlySpan<char> body, ref Tag tag)
    {
        tag.Closes = body.StartsWith("/");
        var name = tag.Closes ? body[1..] : body;
        switch (name)
        {
            case "b":
                tag.Kind = Kind.Bold;
                return true;
            case "i":
                tag.Kind = Kind.Italic;
                return true;
            case "size":
                tag.Kind = Kind.Size;
                // Without a value the name is valid only as a closing tag; the same goes for color
                // below.
                return tag.Closes;
            case "color":
                tag.Kind = Kind.Color;
                return tag.Closes;
        }
        if (tag.Closes)
            return false;
        if (name.StartsWith("size="))
        {
            tag.Kind = Kind.Size;
            // Admits digits and a point only, so 12.5 reads alike in every culture, while signs,
            // blanks and exponents leave the tag as text.
            const NumberStyles plain = NumberStyles.AllowDecimalPoint;
            var isNumber = float.TryParse(name[5..], plain, CultureInfo.InvariantCulture, out var size);
            tag.Size = size;
            // The range also refuses zero, infinity and NaN, so such sizes never reach the layout.
            return isNumber && size is > 0 and <= LargestSize;
        }
        tag.Kind = Kind.Color;
        if (!name.StartsWith("color=") || !Color.TryParse(name[6..], out var color))
            return false;
        tag.Color = color;
        return true;
    }
}
