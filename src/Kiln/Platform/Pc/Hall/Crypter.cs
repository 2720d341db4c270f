/*
 * Encrypts and decrypts the bodies of the frames that NamedPipeClient exchanges with the hall.
 * Each static call makes a Crypter for one operation, which loads the four key words with UseKey
 * and then walks through the text with Encipher or Decipher. Two values are carried from block to
 * block, so the blocks must be handled in order. Decrypt0 checks the layout that Encrypt0 builds,
 * and throws CrypterException if it does not fit.
 */
using System.Buffers.Binary;

namespace QQGameMsg;

/// <summary>Thrown if the input is not in this cipher, or the key is not valid.</summary>
public class CrypterException(string message) : Exception(message);

/// <summary>The cipher of the hall's pipe: TEA with 16 rounds, each block chained to the one before, on both sides of the cipher.</summary>
/// <remarks>A text begins with a head byte that holds the number of fill bytes. Then come these and two more, the message, and seven zeros.</remarks>
public class Crypter
{
    private const int Block = 8, KeyBytes = 16, Rounds = 16;
    private const uint Delta = 0x9E3779B9;
    private const int Front = 3, Tail = 7;
    /// <summary>
    /// The low three bits of Head are zero, so the fill count, 0 to 7, can be put there with an OR.
    /// </summary>
    private const byte Head = 0x48, Fill = 0x4F;

    /// <summary>
    /// Words of the current key, which the block methods share. Two operations with different keys
    /// must not run on one instance at the same time.
    /// </summary>
    private uint _k0, _k1, _k2, _k3;

    public static byte[] Encrypt(byte[] input, byte[]? key) => Encrypt(input, 0, input.Length, key);

    public static byte[] Encrypt(byte[] input, int offset, int len, byte[]? key) => new Crypter().Encrypt0(input, offset, len, key);

    public static byte[] Decrypt(byte[] input, byte[]? key) => Decrypt(input, 0, input.Length, key);

    public static byte[] Decrypt(byte[] input, int offset, int len, byte[]? key) => new Crypter().Decrypt0(input, offset, len, key);

    /// <summary>Reads up to four bytes, the highest first.</summary>
    public static uint GetUInt(byte[] input, int offset, int len)
    {
        var word = 0u;
        foreach (var part in input.AsSpan(offset, Math.Min(len, sizeof(uint))))
            word = word << 8 | part;
        return word;
    }

    public static byte[] ToBytes(uint a, uint b)
    {
        var block = new byte[Block];
        BinaryPrimitives.WriteUInt64BigEndian(block, (ulong)a << 32 | b);
        return block;
    }

    public byte[] Encrypt0(byte[] input, int offset, int len, byte[]? key)
    {
        UseKey(key);
        // Rounds the length up to whole blocks: 5 bytes of message make 3 + 5 + 7 = 15, so pad is
        // 1 and the text has 16 bytes. An empty message gets pad 6 and also fills 16, the least
        // that Decrypt0 takes.
        var pad = -(Front + len + Tail) & (Block - 1);
        var text = new byte[Front + pad + len + Tail];
        text.AsSpan(0, Front + pad).Fill(Fill);
        text[0] = (byte)(Head | pad);
        input.AsSpan(offset, len).CopyTo(text.AsSpan(Front + pad));

        var (lastMixed, lastCipher) = (new byte[Block], new byte[Block]);
        for (var at = 0; at < text.Length; at += Block)
        {
            var mixed = Xor(text.AsSpan(at), lastCipher);
            (lastCipher, lastMixed) = (Xor(Encipher(mixed), lastMixed), mixed);
            lastCipher.CopyTo(text, at);
        }
        return text;
    }

    public byte[] Decrypt0(byte[] input, int offset, int len, byte[]? key)
    {
        UseKey(key);
        if (len < 2 * Block || len % Block != 0)
            throw new CrypterException("len is not correct.");

        var text = new byte[len];
        var (mixed, lastCipher) = (new byte[Block], new byte[Block]);
        for (var at = 0; at < len; at += Block)
        {
            var cipher = input[(offset + at)..(offset + at + Block)];
            mixed = Decipher(Xor(cipher, mixed));
            Xor(mixed, lastCipher).CopyTo(text, at);
            lastCipher = cipher;
        }

        var start = Front + (text[0] & (Block - 1));
        // With 16 bytes and a fill count of 7, start would be 10, but the tail begins at 9. If
        // start is just at the tail, the message is empty.
        if (start > len - Tail)
            throw new CrypterException("count is not correct");
        // A wrong key or damaged data usually shows here, since the last seven bytes then seldom
        // decrypt to zeros.
        if (text.AsSpan(len - Tail).ContainsAnyExcept((byte)0))
            throw new CrypterException("tail is not filled correct.");
        return text[start..^Tail];
    }

    /// <summary>Handles one block, with the key of the last operation.</summary>
    public byte[] Encipher(byte[] input)
    {
        var (y, z, sum) = (GetUInt(input, 0, 4), GetUInt(input, 4, 4), 0u);
        for (var round = 0; round < Rounds; round++)
        {
            sum += Delta;
            y += Mix(z, sum, _k0, _k1);
            z += Mix(y, sum, _k2, _k3);
        }
        return ToBytes(y, z);
    }

    /// <inheritdoc cref="Encipher"/>
    public byte[] Decipher(byte[] input, int offset = 0)
    {
        // The sum that Encipher ends with: 16 times Delta, cut to 32 bits, is 0xE3779B90. Without
        // unchecked, the compiler rejects the constant because it overflows.
        var (y, z, sum) = (GetUInt(input, offset, 4), GetUInt(input, offset + 4, 4), unchecked(Delta * Rounds));
        for (var round = 0; round < Rounds; round++)
        {
            // z goes first, because Encipher changed it last, using the y that is at hand here.
            z -= Mix(y, sum, _k2, _k3);
            y -= Mix(z, sum, _k0, _k1);
            sum -= Delta;
        }
        return ToBytes(y, z);
    }

    private static uint Mix(uint half, uint sum, uint low, uint high) => ((half << 4) + low) ^ (half + sum) ^ ((half >> 5) + high);

    private static byte[] Xor(ReadOnlySpan<byte> one, ReadOnlySpan<byte> other)
    {
        var block = new byte[Block];
        for (var i = 0; i < Block; i++)
            block[i] = (byte)(one[i] ^ other[i]);
        return block;
    }

    /// <summary>
    /// Must run before a block is handled. Bytes of the key after the sixteenth are ignored.
    /// </summary>
    private void UseKey(byte[]? key)
    {
        if (key is not { Length: >= KeyBytes })
            throw new CrypterException(key is null ? "key is null." : "key is too short.");
        (_k0, _k1, _k2, _k3) = (GetUInt(key, 0, 4), GetUInt(key, 4, 4), GetUInt(key, 8, 4), GetUInt(key, 12, 4));
    }
}
