using System.Buffers.Binary;
using System.Text;
using Kiln.Protocol;

namespace Net;

/// <summary>Scrambles what one end of a connection sends and unscrambles what it receives.</summary>
/// <remarks>
/// A chained XOR with an 8-byte key for each direction. Each region of 4 or more bytes changes its key, so both ends must treat the
/// same regions in the same order. It keeps nothing secret; the peers expect this form.
/// </remarks>
public class PQEncrypt
{
    private const int KEY_LEN = 8;

    /// <summary>Shorter regions stay as they are, and leave the key as it is.</summary>
    private const int DATA_MIN_LEN = 4;

    private readonly byte[] _firstKey;
    private readonly uint _mixingConstant;
    private readonly byte[] _sendKey = new byte[KEY_LEN];
    private readonly byte[] _receiveKey = new byte[KEY_LEN];
    private readonly byte[] _oldReceiveKey = new byte[KEY_LEN];

    public PQEncrypt(WireSettings settings) : this(Encoding.ASCII.GetBytes(settings.ScrambleKey), settings.MixingConstant)
    {
    }

    private PQEncrypt(byte[] firstKey, uint mixingConstant)
    {
        _firstKey = firstKey;
        if (_firstKey.Length != KEY_LEN)
            throw new ArgumentException($"the scramble key must have {KEY_LEN} characters");
        _mixingConstant = mixingConstant;
        ResetKey();
    }

    /// <summary>A new scrambler that starts with the same first key.</summary>
    public PQEncrypt Twin() => new(_firstKey, _mixingConstant);

    public void ResetKey()
    {
        _firstKey.CopyTo(_sendKey, 0);
        _firstKey.CopyTo(_receiveKey, 0);
    }

    public void SendEncode(Span<byte> data)
    {
        if (data.Length < DATA_MIN_LEN)
            return;

        encode(data, _sendKey);
        change_key(data, _sendKey);
    }

    public void RecvDecode(Span<byte> data)
    {
        if (data.Length < DATA_MIN_LEN)
            return;

        _receiveKey.CopyTo(_oldReceiveKey, 0);
        change_key(data, _receiveKey);
        decode(data, _oldReceiveKey);
    }

    public static void encode(Span<byte> d, ReadOnlySpan<byte> k)
    {
        d[0] ^= k[0];
        for (var j = 1; j < d.Length; j++)
            d[j] ^= (byte)(d[j - 1] ^ k[j & 7]);
        d[3] ^= k[2];
        d[2] ^= (byte)(d[3] ^ k[3]);
        d[1] ^= (byte)(d[2] ^ k[4]);
        d[0] ^= (byte)(d[1] ^ k[5]);
    }

    public static void decode(Span<byte> d, ReadOnlySpan<byte> k)
    {
        d[0] ^= (byte)(d[1] ^ k[5]);
        d[1] ^= (byte)(d[2] ^ k[4]);
        d[2] ^= (byte)(d[3] ^ k[3]);
        d[3] ^= k[2];
        for (var j = d.Length - 1; j > 0; j--)
            d[j] ^= (byte)(d[j - 1] ^ k[j & 7]);
        d[0] ^= k[0];
    }

    public void change_key(ReadOnlySpan<byte> scrambled, Span<byte> key)
    {
        if (key.Length != KEY_LEN)
            return;

        Mix(key, BinaryPrimitives.ReadUInt32LittleEndian(scrambled));
        Mix(key[4..], _mixingConstant);
    }

    private static void Mix(Span<byte> half, uint value) =>
        BinaryPrimitives.WriteUInt32LittleEndian(half, BinaryPrimitives.ReadUInt32LittleEndian(half) ^ value);
}
