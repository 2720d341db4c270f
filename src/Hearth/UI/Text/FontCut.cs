using System.Globalization;
using System.Text;

namespace Hearth;

/// <summary>The regular or bold version of a font. Finds the glyph of every character, even in system fonts.</summary>
internal sealed class FontCut(FontFace face, bool bold)
{
    /// <summary>Most marks drawn on one letter. Hardly any letter needs more, and a tower of marks would cover other texts.</summary>
    private const int MostMarks = 4;

    private readonly Dictionary<int, Glyph> _singles = [];
    private readonly Dictionary<string, Glyph> _clusters = [];

    public FontFace Face => face;

    /// <param name="text">One character, or a letter with its marks; see <see cref="ClusterLength"/>.</param>
    public Glyph Find(ReadOnlySpan<char> text)
    {
        if (text.Length == 1)
            return Find(text[0]);
        Rune.DecodeFromUtf16(text, out var first, out var length);
        if (length == text.Length)
            return Find(first.Value);
        text = text[..Math.Min(text.Length, length + MostMarks)];
        var known = _clusters.GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.TryGetValue(text, out var glyph))
            return glyph;
        return _clusters[text.ToString()] = Find(first.Value).Face.Cluster(text);
    }

    public Glyph Find(int codePoint)
    {
        if (_singles.TryGetValue(codePoint, out var glyph))
            return glyph;
        var owner = face.Has(codePoint) ? face : SystemFonts.For(codePoint, bold) ?? face;
        return _singles[codePoint] = owner.Single(codePoint);
    }

    /// <summary>Number of characters that belong together from an index on: a letter, its marks, the halves of a surrogate pair.</summary>
    public static int ClusterLength(ReadOnlySpan<char> text, int start)
    {
        var end = start + 1;
        if (end < text.Length && char.IsSurrogatePair(text[start], text[end]))
            end++;
        while (end < text.Length && Joins(text[end]))
            end++;
        return end - start;
    }

    private static bool Joins(char next)
    {
        const char combiningMarks = '\u0300', thaiAm = '\u0E33', laoAm = '\u0EB3', joiner = '\u200D';
        if (next < combiningMarks)
            return false;
        return next is thaiAm or laoAm or joiner || CharUnicodeInfo.GetUnicodeCategory(next) is
            UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;
    }
}
