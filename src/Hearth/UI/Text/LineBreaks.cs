namespace Hearth;

/// <summary>Decides where lines may break: after blanks, hyphens, dashes and slashes, and between letters of scripts without blanks.</summary>
internal static class LineBreaks
{
    public const char NoBreakSpace = '\u00A0';

    private const string NeverFirst = "!%),.:;?]}¢°·’”†‡›℃、。〃〉》」』】〕〗〞︰！％），．：；？］｝～ぁぃぅぇぉっゃゅょァィゥェォッャュョー々ๆฯะ";
    private const string NeverLast = "$(£¥[{‘“〈《「『【〔〖〝＄（［｛￥เแโใไ";

    /// <summary>Whether a character is blank, and so may extend beyond the end of a line.</summary>
    public static bool IsBlank(char c) => c is ' ' or '\t' or '\u3000' or '\u200B' or (>= '\u2000' and <= '\u200A');

    public static bool MayBreakBetween(char last, char next)
    {
        if (IsBlank(next) || last == NoBreakSpace || next == NoBreakSpace)
            return false;
        if (IsBlank(last))
            return true;
        if (last is '-' or '\u2010' or '\u2013' or '\u2014' or '/')
            return char.IsLetter(next);
        return (StandsAlone(last) || StandsAlone(next)) && !NeverFirst.Contains(next) && !NeverLast.Contains(last);
    }

    /// <summary>Whether a letter belongs to a script without blanks between words.</summary>
    private static bool StandsAlone(char c) =>
        c is >= '\u2E80' and <= '\uA4CF' or >= '\uF900' and <= '\uFAFF' or >= '\uFE30' and <= '\uFFEF' or >= '\u0E00' and <= '\u0E7F'
            or >= '\uD840' and <= '\uDFFF';
}
