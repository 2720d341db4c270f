/*
 * Reads a file as a stream through the chosen hash algorithm, or takes the CRC-32 of bytes in
 * memory.
 */
using System.Security.Cryptography;

/// <summary>Digests as lower-case hex text; empty for a missing file.</summary>
public static class HashHelper
{
    public static string ComputeMD5(string fileName) => Compute(fileName, MD5.Create);

    public static string ComputeSHA1(string fileName) => Compute(fileName, SHA1.Create);

    public static string ComputeCRC32(string fileName) => Compute(fileName, () => new Crc32());

    /// <summary>
    /// Padding to eight digits keeps leading zeros, so the text equals that of the file overload
    /// for the same bytes.
    /// </summary>
    public static string ComputeCRC32(byte[] bytes) => Crc32.Compute(bytes).ToString("x8");

    /// <summary>
    /// Takes a factory so that no algorithm is created when the file is missing.
    /// </summary>
    private static string Compute(string fileName, Func<HashAlgorithm> create)
    {
        if (!File.Exists(fileName))
            return "";

        using var hash = create();
        using var file = File.OpenRead(fileName);
        return Convert.ToHexStringLower(hash.ComputeHash(file));
    }
}
