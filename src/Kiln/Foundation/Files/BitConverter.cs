/*
 * Reads integers and floats from a byte array at an offset, and writes ushorts. The signed and
 * float readers reinterpret the bits of the unsigned ones, so the byte order is chosen only there,
 * in GetBytes and in ToString. That choice is one static flag, and changing it affects all callers
 * at once.
 */
using System.Buffers.Binary;

namespace Utils;

/// <summary>Converts numbers to and from bytes; big-endian unless told otherwise, as the game servers expect.</summary>
public static class BitConverter
{
    public static bool IsLittleEndian { get; set; }

    /// <summary>
    /// On a little-endian machine 0x1234 becomes 12 34 by default, and 34 12 with the flag set.
    /// </summary>
    public static byte[] GetBytes(ushort value) => System.BitConverter.GetBytes(IsLittleEndian ? value : BinaryPrimitives.ReverseEndianness(value));

    /// <summary>
    /// The cast keeps the bits: FF FE reads as 0xFFFE and becomes -2.
    /// </summary>
    public static short ToInt16(byte[] value, int startIndex) => (short)ToUInt16(value, startIndex);

    public static int ToInt32(byte[] value, int startIndex) => (int)ToUInt32(value, startIndex);

    public static long ToInt64(byte[] value, int startIndex) => (long)ToUInt64(value, startIndex);

    public static ushort ToUInt16(byte[] value, int startIndex)
    {
        // Bytes after the number are ignored; too few bytes from startIndex on throw.
        var bytes = value.AsSpan(startIndex);
        return IsLittleEndian ? BinaryPrimitives.ReadUInt16LittleEndian(bytes) : BinaryPrimitives.ReadUInt16BigEndian(bytes);
    }

    public static uint ToUInt32(byte[] value, int startIndex)
    {
        var bytes = value.AsSpan(startIndex);
        return IsLittleEndian ? BinaryPrimitives.ReadUInt32LittleEndian(bytes) : BinaryPrimitives.ReadUInt32BigEndian(bytes);
    }

    public static ulong ToUInt64(byte[] value, int startIndex)
    {
        var bytes = value.AsSpan(startIndex);
        return IsLittleEndian ? BinaryPrimitives.ReadUInt64LittleEndian(bytes) : BinaryPrimitives.ReadUInt64BigEndian(bytes);
    }

    public static float ToSingle(byte[] value, int startIndex) => System.BitConverter.UInt32BitsToSingle(ToUInt32(value, startIndex));

    public static string ToString(byte[] value) => ToString(value, 0);

    /// <summary>
    /// With bytes 01 02 03 and startIndex 1, big-endian order gives "02-01", little-endian "02-03".
    /// </summary>
    public static string ToString(byte[] value, int startIndex) => ToString(value, startIndex, value.Length - startIndex);

    /// <summary>Hex pairs joined by "-". In big-endian order the bytes are reversed first, and the range counts from their end.</summary>
    public static string ToString(byte[] value, int startIndex, int length) =>
        System.BitConverter.ToString(IsLittleEndian ? value : value.Reverse().ToArray(), startIndex, length);
}
