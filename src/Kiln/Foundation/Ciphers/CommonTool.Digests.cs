using System.Security.Cryptography;
using System.Text;

namespace zr;

public static partial class CommonTool
{
    /// <summary>The MD5 of the text's UTF-8 bytes, as 32 lower-case hex digits.</summary>
    public static string GetMD5(string text) => GetMD5(Encoding.UTF8.GetBytes(text));

    public static string GetMD5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>Throws for a file outside the game's own folder, because scripts may pass any path.</summary>
    public static string GetFileMD5(string filePath)
    {
        using var file = File.OpenRead(Kiln.SafePath.OwnFile(filePath) ?? throw new FileNotFoundException(filePath));
        return Convert.ToHexStringLower(MD5.HashData(file));
    }
}
