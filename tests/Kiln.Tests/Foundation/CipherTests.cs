/*
 * Pins the exact output of the encryption, signing and digest helpers, so that a change which
 * peers could not read fails here. The cipher tests encode and decode again, comparing lengths and
 * padding on the way. Signing is checked by building the expected query by hand and hashing it
 * with the same MD5 helper. The digest test writes a small file and compares several helpers with
 * known constants.
 */
using System.Security.Cryptography;
using System.Text;
using Utils;
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>Padding, keys, signatures and digests must come out as peers expect them.</summary>
public sealed class CipherTests : GameTest
{
    private const string Key = "0123456789abcdef";

    [Theory]
    [InlineData("", 0)]
    [InlineData("abc", 16)]
    [InlineData("sixteen letters!", 16)]
    [InlineData("seventeen letters", 32)]
    public void Texts_are_padded_with_zeros_that_stay(string text, int cipherBytes)
    {
        // The same 16 characters serve as key and vector.
        var cipher = AES.Encode(text, Key, Key);
        Assert.Equal(cipherBytes, Convert.FromBase64String(cipher).Length);
        // Decoding does not strip the padding: "abc" comes back as 16 characters, 13 of them
        // zeros, so callers must trim it themselves.
        Assert.Equal(text.PadRight(cipherBytes, '\0'), AES.Decode(cipher, Key, Key));
    }

    [Fact]
    public void Keys_are_cut_or_padded_but_vectors_must_fit()
    {
        var cipher = AES.Encode("abc", "0123456789", Key);
        // A key of 10 characters is filled up with six zeros, and one that is too long is cut
        // after 16, so both calls use the same key.
        Assert.Equal(cipher, AES.Encode("abc", "0123456789\0\0\0\0\0\0 and more", Key));
        // A vector of 15 characters is neither padded nor cut but throws.
        Assert.ThrowsAny<Exception>(() => AES.Encode("abc", Key, Key[1..]));
    }

    [Fact]
    public void Bytes_are_decrypted_and_a_damaged_cipher_is_refused()
    {
        var key = Encoding.UTF8.GetBytes("abcdefgh12345678ABCDEFGH");
        var cipher = EncryptUtils.Encrypt([1, 2, 3, 4, 5, 6, 7, 8], key);
        Assert.Equal(16, cipher.Length);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], EncryptUtils.Decrypt(cipher, key));
        // One flipped bit in the last byte is enough for decryption to throw instead of returning
        // wrong bytes.
        cipher[15] ^= 1;
        Assert.ThrowsAny<CryptographicException>(() => EncryptUtils.Decrypt(cipher, key));
    }

    [Fact]
    public void Queries_are_signed_in_the_order_of_their_keys()
    {
        // The pairs are sorted by key, the excluded "verify" is left out, and "&K" is appended
        // before hashing. The empty identity stays in, and "a==" shows that a pair is split at its
        // first equals sign.
        Assert.Equal(
            CommonTool.GetMD5("account=a==&age=7&game_mark=g&identity=&K"),
            SignHelper.sign("game_mark=g&account=a==&age=7&verify=1&identity=", "K", ["verify"]));
        Assert.Throws<ArgumentException>(() => SignHelper.sign("a=1&a=2", "K", null));
        Assert.Throws<FormatException>(() => SignHelper.sign("a", "K", null));
    }

    [Fact]
    public void Digests_of_files_and_bytes_match_the_published_ones()
    {
        var file = Path.Combine(Directory.CreateDirectory(Const.persistentDataPath).FullName, "digits");
        File.WriteAllText(file, "123456789");
        Assert.Equal("cbf43926", HashHelper.ComputeCRC32(file));
        Assert.Equal("25f9e794323b453885f5181f1b624d0b", HashHelper.ComputeMD5(file));
        Assert.Equal("25f9e794323b453885f5181f1b624d0b", CommonTool.GetFileMD5(file));
        Assert.Equal("f7c3bc1d808e04732adf679965ccc34ca7ae3441", HashHelper.ComputeSHA1(file));
        Assert.Equal("00000000", HashHelper.ComputeCRC32([]));
        // No file has this name, and the result is an empty text, not an exception.
        Assert.Equal("", HashHelper.ComputeMD5(file + "?"));
    }
}
