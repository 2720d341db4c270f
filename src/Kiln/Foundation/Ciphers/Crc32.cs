/*
 * Computes the checksum with a 256-entry table, one lookup per byte. The static Compute calls and
 * the HashAlgorithm overrides share Fold, whose running value is not yet inverted; the inversion
 * comes once, at the end. An instance keeps that value in _hash between blocks, and Initialize
 * sets it back to the seed.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

/// <summary>The CRC-32 of zip and Ethernet as a hash algorithm.</summary>
public sealed class Crc32 : HashAlgorithm
{
    public const uint DefaultPolynomial = 0xEDB88320;
    public const uint DefaultSeed = 0xFFFFFFFF;

    private static readonly uint[] _defaultTable = MakeTable(DefaultPolynomial);

    private readonly uint _seed;
    private readonly uint[] _table;
    private uint _hash;

    public Crc32() : this(DefaultPolynomial, DefaultSeed) { }

    public Crc32(uint polynomial, uint seed)
    {
        _table = TableOf(polynomial);
        _hash = _seed = seed;
        HashSizeValue = 32;
    }

    public static uint Compute(byte[] buffer) => Compute(DefaultSeed, buffer);

    public static uint Compute(uint seed, byte[] buffer) => Compute(DefaultPolynomial, seed, buffer);

    /// <summary>
    /// The seed is the raw starting value, not an earlier checksum: to continue from a result, pass
    /// its complement. An empty buffer with the default seed gives 0.
    /// </summary>
    public static uint Compute(uint polynomial, uint seed, byte[] buffer) => ~Fold(TableOf(polynomial), seed, buffer);

    public override void Initialize() => _hash = _seed;

    protected override void HashCore(byte[] buffer, int start, int length) => HashCore(buffer.AsSpan(start, length));

    protected override void HashCore(ReadOnlySpan<byte> source) => _hash = Fold(_table, _hash, source);

    /// <summary>Most significant byte first, so that its hex text reads like the number.</summary>
    protected override byte[] HashFinal()
    {
        // From here _hash holds the finished checksum, so Initialize must run before more data is
        // added.
        _hash = ~_hash;
        var bytes = new byte[sizeof(uint)];
        BinaryPrimitives.WriteUInt32BigEndian(bytes, _hash);
        return bytes;
    }

    private static uint Fold(uint[] table, uint value, ReadOnlySpan<byte> source)
    {
        foreach (var b in source)
            value = table[(byte)(value ^ b)] ^ (value >> 8);
        return value;
    }

    /// <summary>
    /// A polynomial other than the default costs a new table on each call.
    /// </summary>
    private static uint[] TableOf(uint polynomial) => polynomial == DefaultPolynomial ? _defaultTable : MakeTable(polynomial);

    private static uint[] MakeTable(uint polynomial)
    {
        var table = new uint[256];
        for (var i = 0u; i < table.Length; i++)
        {
            var value = i;
            // Entry 128 shifts down to 1 in seven steps and the eighth yields the polynomial
            // itself.
            for (var bit = 0; bit < 8; bit++)
                value = (value & 1) == 0 ? value >> 1 : (value >> 1) ^ polynomial;
            table[i] = value;
        }

        return table;
    }
}
