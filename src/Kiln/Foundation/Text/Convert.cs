using System.Text;
using Hearth;

namespace TextEncode;

/// <summary>Converts text to and from UTF-8 and the Chinese code page.</summary>
[ScriptVisible]
public static class Convert
{
    private const int ChineseCodePage = 936;

    internal static readonly Encoding Gbk = CodePagesEncodingProvider.Instance.GetEncoding(ChineseCodePage)!;

    public static string GBK2Unicode(byte[] gbkData) => Gbk.GetString(gbkData);

    public static byte[] Unicode2GBK(string data) => Gbk.GetBytes(data);

    public static byte[] Utf8ToGB2312(string utf8Str) => Gbk.GetBytes(utf8Str);

    public static byte[] Unicode2Utf8(string strUnicode) => Encoding.UTF8.GetBytes(strUnicode);

    /// <summary>Reads up to the first zero byte.</summary>
    public static string Utf82Unicode(byte[] utf8)
    {
        var end = Array.IndexOf(utf8, (byte)0);
        return Encoding.UTF8.GetString(utf8, 0, end < 0 ? utf8.Length : end);
    }
}
