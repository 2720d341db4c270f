/*
 * Appends bytes to one list and reads them back at a given index or at a read position, which the
 * Get_ methods advance. Reading removes nothing, so Length and GetData also count bytes already
 * read. FillData and Clear set the position back to 0.
 */
using System.Runtime.InteropServices;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Net;

/// <summary>A growing run of bytes with big-endian numbers and a read position.</summary>
public class ByteArray
{
    private readonly List<byte> _data = [];
    private int _readPosition;

    public ByteArray()
    {
    }

    public ByteArray(byte[] bytes) => Put(bytes);

    public int Length => _data.Count;

    public void Put(byte[] bytes) => _data.AddRange(bytes);

    /// <summary>
    /// A len beyond the array is cut to the array's length; a negative one throws.
    /// </summary>
    public void Put(byte[] bytes, int len) => _data.AddRange(bytes.AsSpan(0, Math.Min(len, bytes.Length)));

    public void Put(ushort value)
    {
        _data.Add((byte)(value >> 8));
        _data.Add((byte)value);
    }

    public void Get(out ushort value, int start) => value = ReadUInt16BigEndian(CollectionsMarshal.AsSpan(_data)[start..]);

    public void Get(out byte value, int pos) => value = _data[pos];

    public void Get_(out ushort value)
    {
        // Throws if fewer than two bytes are left, before the position moves.
        Get(out value, _readPosition);
        _readPosition += 2;
    }

    public void Get_(out byte value) => value = _data[_readPosition++];

    /// <summary>Overwrites the buffer from the front, and keeps what lies beyond the new bytes. Null empties it.</summary>
    public void FillData(IReadOnlyList<byte>? bytes)
    {
        _readPosition = 0;
        if (bytes is null)
        {
            _data.Clear();
            return;
        }

        // With 5 bytes held, 2 new ones replace the first 2 and leave 3; 7 new ones replace all 5.
        _data.RemoveRange(0, Math.Min(bytes.Count, _data.Count));
        _data.InsertRange(0, bytes);
    }

    public void Clear()
    {
        _data.Clear();
        _readPosition = 0;
    }

    public byte[] GetData() => _data.ToArray();

    public byte[] GetRange(int start, int count) => _data.GetRange(start, count).ToArray();
}
