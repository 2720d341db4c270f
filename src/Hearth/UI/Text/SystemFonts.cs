/*
 * Picks faces from the installed fonts through SkiaSharp and keeps them by family and weight. For
 * tries the preferred families of a character's script and then lets the system choose, while
 * Plain walks a fixed list and ends at the default typeface. Both go through Family, which looks
 * up a name, and Remember, which creates a face once and shares it afterwards.
 */
using SkiaSharp;

namespace Hearth;

/// <summary>Finds system fonts for characters that the game's own font lacks.</summary>
internal static class SystemFonts
{
    /// <summary>Preferred fonts by script, so that a text has a uniform look; otherwise the system chooses.</summary>
    private static readonly (int First, int Last, string Language, string[] Families)[] _scripts =
    [
        (0x0E00, 0x0E7F, "th", ["Noto Sans Thai", "Noto Sans Thai UI", "Leelawadee UI", "Thonburi"]),
        (0x1100, 0x11FF, "ko", ["Noto Sans CJK KR", "Noto Sans KR", "Malgun Gothic", "Apple SD Gothic Neo"]),
        (0x3040, 0x30FF, "ja", ["Noto Sans CJK JP", "Noto Sans JP", "Yu Gothic UI", "Hiragino Sans"]),
        (0x3130, 0x318F, "ko", ["Noto Sans CJK KR", "Noto Sans KR", "Malgun Gothic", "Apple SD Gothic Neo"]),
        (0xAC00, 0xD7FF, "ko", ["Noto Sans CJK KR", "Noto Sans KR", "Malgun Gothic", "Apple SD Gothic Neo"]),
        (0x2E80, 0xFFEF, "zh-Hans", ["Noto Sans CJK SC", "Noto Sans SC", "Microsoft YaHei UI", "PingFang SC"]),
    ];

    private static readonly string[] _plainFamilies = ["Noto Sans", "Open Sans", "DejaVu Sans", "Segoe UI", "Helvetica Neue"];

    /// <summary>
    /// A null value records that a family is not installed, so the system is not asked again.
    /// </summary>
    private static readonly Dictionary<(string Family, bool Bold), FontFace?> _faces = [];

    /// <summary>The face for plain Latin text if the game has no font.</summary>
    public static FontFace Plain(bool bold)
    {
        foreach (var family in _plainFamilies)
            if (Family(family, bold) is { } face)
                return face;
        return Remember(SKTypeface.Default, bold);
    }

    /// <summary>Finds a face with a character; null if the system has none.</summary>
    public static FontFace? For(int codePoint, bool bold)
    {
        var language = "en";
        foreach (var script in _scripts)
        {
            // The first row that contains the character wins. The last row overlaps the Japanese
            // and Korean ones, so it must stay behind them: U+3042 fits both 3040-30FF and
            // 2E80-FFEF and has to count as Japanese.
            if (codePoint < script.First || codePoint > script.Last)
                continue;
            language = script.Language;
            foreach (var family in script.Families)
                if (Family(family, bold) is { } face && face.Has(codePoint))
                    return face;
            // Stops at this row even without a face, so that its language guides the system's
            // choice below.
            break;
        }
        var match = SKFontManager.Default.MatchCharacter(null, Style(bold), [language], codePoint);
        return match is null ? null : Remember(match, bold);
    }

    private static FontFace? Family(string name, bool bold)
    {
        if (_faces.TryGetValue((name, bold), out var known))
            return known;
        var typeface = SKFontManager.Default.MatchFamily(name, Style(bold));
        // The system may answer with a substitute of another name, which counts as not installed.
        return typeface?.FamilyName == name ? Remember(typeface, bold) : _faces[(name, bold)] = null;
    }

    private static FontFace Remember(SKTypeface typeface, bool bold)
    {
        // The key is the typeface's own name, so a face matched by character is found by name
        // later. A remembered null does not count and is overwritten.
        if (_faces.TryGetValue((typeface.FamilyName, bold), out var known) && known is not null)
            return known;
        // The flag is true only if bold was asked for but the typeface is lighter than semi-bold:
        // weight 400 sets it, 700 does not.
        var face = new FontFace(typeface, bold && typeface.FontStyle.Weight < (int)SKFontStyleWeight.SemiBold);
        _faces[(typeface.FamilyName, bold)] = face;
        return face;
    }

    private static SKFontStyle Style(bool bold) => bold ? SKFontStyle.Bold : SKFontStyle.Normal;
}
