using System.Security.Cryptography;
using System.Text;

namespace zr;

public static partial class CommonTool
{
    /// <summary>32 lower-case hex digits, like the other two methods.</summary>
    public static string GetMD5(string text) => GetMD5(Encoding.UTF8.GetBytes(text));

    public static string GetMD5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>Accepts only files in the game's own folder, since scripts call it.</summary>
    public static string GetFileMD5(string filePath)
    {
        using var file = File.OpenRead(Kiln.SafePath.OwnFile(filePath) ?? throw new FileNotFoundException(filePath));
        return Convert.ToHexStringLower(MD5.HashData(file));
    }
}
