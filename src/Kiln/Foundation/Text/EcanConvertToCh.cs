using System.Text;
using Hearth;

namespace zr;

/// <summary>Turns Chinese characters into their syllables without tones.</summary>
[ScriptVisible]
public static class EcanConvertToCh
{
    /// <summary>Syllables of some characters of GB2312's second level, which is not ordered by sound. All others of that level read "Zuo".</summary>
    private static readonly Dictionary<int, string> _rare = new()
    {
        [0xDBDA] = "Zhen",
        [0xDCE7] = "Qian",
        [0xDFAE] = "Ge",
        [0xE9E5] = "Tian",
        [0xEAA9] = "Jia",
        [0xEAB8] = "Ga",
        [0xEAB9] = "La",
        [0xEAC4] = "Mao",
        [0xEBA3] = "Mao",
        [0xEDD7] = "Chen",
        [0xF1F3] = "Die",
    };

    public static string convertCh(string Chstr)
    {
        var result = new StringBuilder();
        foreach (var c in Chstr)
        {
            if (c is < '\u4E00' or > '\u9FA5')
                result.Append(c);
            else
                result.Append(SyllableOf(c));
        }

        return result.ToString();
    }

    private static string SyllableOf(char c)
    {
        Span<byte> bytes = stackalloc byte[2];
        if (TextEncode.Convert.Gbk.GetBytes([c], bytes) < 2)
            return "";

        var code = bytes[0] << 8 | bytes[1];
        if (_rare.TryGetValue(code, out var syllable))
            return syllable;

        var rows = PinyinTable.Rows;
        var row = rows.Length - 1;
        while (row >= 0 && rows[row].Code > code - 65536)
            row--;
        return row < 0 ? "" : rows[row].Syllable;
    }
}
