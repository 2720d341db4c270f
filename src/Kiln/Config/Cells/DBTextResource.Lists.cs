using System.Globalization;
using System.Numerics;
using System.Text;
using Hearth;

namespace zr;

/// <remarks>Lists such as [1,2,3], and the vectors made of them. Every character of "del" separates items.</remarks>
public partial class DBTextResource
{
    /// <summary>Items of [a,b,c]; an empty pair of brackets holds one empty text.</summary>
    public static List<string> ParseArrayString(string? arrayString) => ParseArrayString(arrayString, ",", true);

    public static List<string> ParseArrayString(string? arrayString, string del, bool exceptHeadAndEndChar)
    {
        var items = new List<string>();
        if (string.IsNullOrEmpty(arrayString))
            return items;

        var inner = exceptHeadAndEndChar ? Inner(arrayString) : arrayString;
        foreach (var range in inner.SplitAny(del))
            items.Add(inner[range].ToString());
        return items;
    }

    /// <summary>Numbers of [1;2;3].</summary>
    public static List<uint> ParseArrayUint(string? arrayString) => ParseArrayUint(arrayString, ";", true);

    /// <summary>Items that are not numbers count as 0; empty brackets give an empty list.</summary>
    public static List<uint> ParseArrayUint(string? arrayString, string del, bool exceptHeadAndEndChar)
    {
        var items = new List<uint>();
        var inner = exceptHeadAndEndChar ? Inner(arrayString) : arrayString;
        if (inner.IsEmpty)
            return items;

        foreach (var range in inner.SplitAny(del))
            items.Add(Uint(inner[range]));
        return items;
    }

    public static List<long> ParseArrayLong(string? arrayString, string del)
    {
        var items = new List<long>();
        var inner = Inner(arrayString);
        if (inner.IsEmpty)
            return items;

        foreach (var range in inner.SplitAny(del))
            items.Add(ParseL_s(inner[range].ToString(), 0));
        return items;
    }

    /// <summary>[] gives a single 0, not an empty list.</summary>
    public static List<byte> ParseArrayByte(string? arrayString, string del)
    {
        var items = new List<byte>();
        if (string.IsNullOrEmpty(arrayString))
            return items;

        var inner = Inner(arrayString);
        foreach (var range in inner.SplitAny(del))
            items.Add(ParseBT_s(inner[range].ToString(), 0));
        return items;
    }

    /// <summary>A list, or a single number without brackets.</summary>
    public static List<uint> ParseArrayUintAndUint(string? arrayString, string del) =>
        arrayString?.Contains('[') == true ? ParseArrayUint(arrayString, del, true) : [ParseUI(arrayString)];

    /// <summary>All numbers between braces and commas, whatever their grouping.</summary>
    public static List<uint> ParseUintListByBrace(string? raw)
    {
        var items = new List<uint>();
        var text = raw.AsSpan();
        foreach (var range in text.SplitAny("{},"))
        {
            if (TryUint(text[range], out var value))
                items.Add(value);
        }
        return items;
    }

    public static Vector2 ParseVector2(string? str)
    {
        var v = ParseVector4(str);
        return new Vector2(v.X, v.Y);
    }

    public static Vector3 ParseVector3(string? str)
    {
        var v = ParseVector4(str);
        return new Vector3(v.X, v.Y, v.Z);
    }

    /// <summary>[x,y,z,w]: missing numbers are 0, further ones are ignored.</summary>
    public static Vector4 ParseVector4(string? str)
    {
        var vector = Vector4.Zero;
        var inner = Inner(str);
        var i = 0;
        foreach (var range in inner.SplitAny(","))
        {
            if (i == 4)
                break;
            vector[i++] = ParseF_s(inner[range].ToString(), 0);
        }
        return vector;
    }

    public static Rect ParseRect(string? str)
    {
        var v = ParseVector4(str);
        return new Rect(v.X, v.Y, v.Z, v.W);
    }

    /// <summary>Null for an empty text.</summary>
    public static byte[]? ParseByteArray(string? text) => string.IsNullOrEmpty(text) ? null : Str2Byte(text);

    public static string Byte2Str(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    public static byte[] Str2Byte(string text) => Encoding.UTF8.GetBytes(text);

    public static string GetStringArrayUint(List<uint> uint_array, string del, string prefix_str, string suffix_str) =>
        prefix_str + string.Join(del, uint_array) + suffix_str;

    /// <summary>The text without its first and last character, whatever they are.</summary>
    private static ReadOnlySpan<char> Inner(string? text) => text is { Length: > 2 } ? text.AsSpan(1, text.Length - 2) : [];

    private static uint Uint(ReadOnlySpan<char> text) => TryUint(text, out var value) ? value : 0;

    internal static bool TryUint(ReadOnlySpan<char> text, out uint value) =>
        uint.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
}
