/*
 * Offers MD5, Base64, zlib packing and sorted query texts to the publisher's layer. The digests
 * and the sorting are delegated to the helpers in zr, the rest uses the platform's library, and no
 * state is kept between calls.
 */
using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;
using System.Text;

namespace Corvid;

/// <summary>Digests and encodings of the publisher's layer. Texts are UTF-8, digests 32 lower-case hex digits.</summary>
public static class CommonTools
{
    private const int BestCompression = 9;

    public static string GetMD5(string text) => zr.CommonTool.GetMD5(text);

    public static string GetMD5(byte[] bytes) => zr.CommonTool.GetMD5(bytes);

    /// <summary>
    /// Loads the whole file into memory, and throws if it cannot be read.
    /// </summary>
    public static string GetFileMD5(string path) => GetMD5(File.ReadAllBytes(path));

    [return: NotNullIfNotNull(nameof(text))]
    public static string? Base64EncodeString(string? text) => text is null ? null : Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Null gives null, but a text that is not valid Base64 throws a FormatException.
    /// </summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Base64DecodeString(string? text) => text is null ? null : Encoding.UTF8.GetString(Convert.FromBase64String(text));

    public static byte[] DeflateCompressString(string text) => DeflateCompressBytes(Encoding.UTF8.GetBytes(text));

    /// <summary>Includes the zlib header and checksum.</summary>
    public static byte[] DeflateCompressBytes(byte[] bytes)
    {
        using var packed = new MemoryStream();
        // The inner block must end before ToArray, because closing the packer writes the last data
        // and the checksum. It also closes the memory stream, whose ToArray still works
        // afterwards.
        using (var packer = new ZLibStream(packed, new ZLibCompressionOptions { CompressionLevel = BestCompression }))
            packer.Write(bytes);
        return packed.ToArray();
    }

    /// <summary>The pairs of a query, sorted by key. Throws if a key appears twice or a value contains "=".</summary>
    public static string GenerateSortedParamString(
        string paramStr, string? keyValConnectChar, string? paramSplitChar, IReadOnlyCollection<string>? paramExcluded,
        bool emptyExcluded, bool zeroExcluded) =>
        zr.SignHelper.GenerateSortedParamString(
            GetParameterMap(paramStr), keyValConnectChar, paramSplitChar, paramExcluded, emptyExcluded, zeroExcluded);

    private static Dictionary<string, string?> GetParameterMap(string paramStr)
    {
        // Splitting at both signs puts keys and values in turn: "a=1&b=2" gives a, 1, b, 2.
        // "a=1&b" gives three parts, and the odd count is rejected.
        var parts = paramStr.Split('&', '=');
        if (parts.Length % 2 != 0)
            throw new FormatException("a query parameter has no value");
        return parts.Chunk(2).ToDictionary(pair => pair[0], string? (pair) => pair[1]);
    }
}
