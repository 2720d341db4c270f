using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Hearth;

namespace zr;

/// <summary>Small operations that game code and scripts use everywhere.</summary>
[ScriptVisible]
public static partial class CommonTool
{
    private const string FileScheme = "file://";

    public static string BytesToUtf8(byte[] total)
    {
        ReadOnlySpan<byte> mark = [0xEF, 0xBB, 0xBF];
        var text = total.AsSpan();
        return Encoding.UTF8.GetString(text.StartsWith(mark) ? text[mark.Length..] : text);
    }

    /// <summary>Length of a name, in which an ASCII character counts as 0.7.</summary>
    public static float GetWordLenByRule(string str) => new Utils.Utf8Parse(str).GetWordLenByRule();

    /// <summary>Six hex digits, without "#" or alpha.</summary>
    public static string ColorToHex(Color color)
    {
        Color32 bytes = color;
        return $"{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}";
    }

    /// <summary>Reads six or eight hex digits, with or without "#" or "0x".</summary>
    public static Color HexToColor(string hex)
    {
        var digits = hex.Replace("0x", "").Replace("#", "");
        return new Color32(ByteAt(0), ByteAt(2), ByteAt(4), digits.Length == 8 ? ByteAt(6) : byte.MaxValue);

        byte ByteAt(int index) => byte.Parse(digits.AsSpan(index, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
    }

    public static string ParsePrice(float price) => ParsePrice(price.ToString(CultureInfo.InvariantCulture));

    /// <summary>In Korea, commas separate groups of three characters, counted from the right over the whole text.</summary>
    public static string ParsePrice(string price)
    {
        if (Const.Region != RegionType.KOREA)
            return price;

        var grouped = price;
        for (var i = price.Length - 3; i > 0; i -= 3)
            grouped = grouped.Insert(i, ",");
        return grouped;
    }

    public static string WipeFileSprit(string bundle_url) =>
        bundle_url.StartsWith(FileScheme, StringComparison.Ordinal) ? bundle_url[FileScheme.Length..] : bundle_url;

    /// <summary>Target of the first click link, and the texts before and after the link.</summary>
    public static string CommonMatch(string content, out bool Success, out string Str1, out string Str2)
    {
        var match = ClickLink().Match(content);
        Success = match.Success;
        Str1 = Success ? content[..match.Index] : "";
        Str2 = Success ? content[(match.Index + match.Length)..] : content;
        return match.Groups[1].Value;
    }

    /// <summary>Replaces placeholders with their original texts, in order; a placeholder that is not found is skipped.</summary>
    public static string FinalFix(IReadOnlyList<string> Origs, IReadOnlyList<string> Replaces, string content)
    {
        var done = new StringBuilder();
        for (var i = 0; i < Origs.Count; i++)
        {
            var at = content.IndexOf(Replaces[i], StringComparison.Ordinal);
            if (at < 0)
                continue;

            done.Append(content, 0, at).Append(Origs[i]);
            content = content[(at + Replaces[i].Length)..];
        }

        return done.Append(content).ToString();
    }

    [GeneratedRegex(@"【click=([^】]+)】\(([^】]+?)\)")]
    private static partial Regex ClickLink();
}
