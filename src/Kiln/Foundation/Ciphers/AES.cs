using System.Security.Cryptography;
using System.Text;

namespace Utils;

/// <summary>The text cipher of the control server and the update check: AES-128 in CBC mode, in Base64.</summary>
/// <remarks>The peers require a key cut or padded to 16 bytes, and zero bytes as padding, which stay when the text is decoded.</remarks>
public static class AES
{
    private const int KeyBytes = 16;

    public static string Encode(string text, string key, string iv)
    {
        using var aes = Create(key);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), Encoding.UTF8.GetBytes(iv), PaddingMode.Zeros));
    }

    /// <summary>The decoded text still ends with the zero characters that padded it.</summary>
    public static string Decode(string text, string key, string iv)
    {
        using var aes = Create(key);
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text), Encoding.UTF8.GetBytes(iv), PaddingMode.Zeros));
    }

    /// <summary>Decodes a reply from outside and removes its padding. Empty if the reply is no ciphertext; a wrong key gives garbage.</summary>
    public static string DecodeReply(string reply, string key, string iv)
    {
        try
        {
            return Decode(reply, key, iv).TrimEnd('\0');
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException)
        {
            return "";
        }
    }

    private static Aes Create(string key)
    {
        var bytes = Encoding.UTF8.GetBytes(key);
        Array.Resize(ref bytes, KeyBytes);
        var aes = Aes.Create();
        aes.Key = bytes;
        return aes;
    }
}
