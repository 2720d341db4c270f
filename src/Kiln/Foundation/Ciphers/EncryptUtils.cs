using System.Security.Cryptography;

namespace zr;

/// <summary>The cipher of the packaged control-server information: Triple DES in ECB mode.</summary>
public static class EncryptUtils
{
    public static byte[] Encrypt(byte[] data, byte[] key)
    {
        using var des = Create(key);
        return des.EncryptEcb(data, PaddingMode.PKCS7);
    }

    /// <summary>A wrong key or damaged data usually throws, but may also give garbage.</summary>
    public static byte[] Decrypt(byte[] data, byte[] key)
    {
        using var des = Create(key);
        return des.DecryptEcb(data, PaddingMode.PKCS7);
    }

    private static TripleDES Create(byte[] key)
    {
        var des = TripleDES.Create();
        des.Key = key;
        return des;
    }
}
