using System.Buffers.Binary;

namespace Kiln.Protocol;

/// <summary>Writes the fields of records into one growing buffer, which can be used again after <see cref="Truncate"/>.</summary>
public sealed class RecordWriter
{
    private byte[] _buffer = new byte[256];

    public int Length { get; private set; }

    public Span<byte> Written => _buffer.AsSpan(0, Length);

    /// <summary>Encodes a whole record, without an id.</summary>
    public static byte[] Encode(IRecord record)
    {
        var writer = new RecordWriter();
        record.Write(writer);
        return writer.Written.ToArray();
    }

    /// <summary>Drops everything after this many bytes.</summary>
    public void Truncate(int length) => Length = Math.Min(length, Length);

    public void UInt32(int tag, uint value) => Varint(tag, value);

    public void UInt64(int tag, ulong value) => Varint(tag, value);

    public void Int32(int tag, int value) => Varint(tag, (ulong)value);

    public void Int64(int tag, long value) => Varint(tag, (ulong)value);

    public void SInt32(int tag, int value) => Varint(tag, (uint)((value << 1) ^ (value >> 31)));

    public void SInt64(int tag, long value) => Varint(tag, (ulong)((value << 1) ^ (value >> 63)));

    public void Float(int tag, float value)
    {
        Key(tag, WireType.Fixed32);
        BinaryPrimitives.WriteSingleLittleEndian(Reserve(4), value);
    }

    /// <summary>Writes nothing for null, and an empty field for an empty array.</summary>
    public void Bytes(int tag, byte[]? value)
    {
        if (value is null)
            return;

        Key(tag, WireType.Bytes);
        Varint((uint)value.Length);
        Raw(value);
    }

    /// <summary>Writes nothing for null.</summary>
    public void Record(int tag, IRecord? record)
    {
        if (record is null)
            return;

        var start = BeginRecord(tag);
        record.Write(this);
        EndRecord(start);
    }

    /// <summary>Opens a nested record; what is written next belongs to it until <see cref="EndRecord"/>.</summary>
    public int BeginRecord(int tag)
    {
        Key(tag, WireType.Bytes);
        Reserve(1);
        return Length;
    }

    public void EndRecord(int start)
    {
        // One byte was reserved for the length, which is enough for most records; longer ones move up.
        var size = Length - start;
        var extra = VarintSize((uint)size) - 1;
        if (extra > 0)
        {
            Reserve(extra);
            _buffer.AsSpan(start, size).CopyTo(_buffer.AsSpan(start + extra));
        }

        var end = Length;
        Length = start - 1;
        Varint((uint)size);
        Length = end;
    }

    public void Extension(ExtensionStore? store)
    {
        if (store is not null)
            Raw(store.Fields);
    }

    public void Raw(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Reserve(bytes.Length));

    private void Key(int tag, WireType type) => Varint((uint)tag << 3 | (uint)type);

    private void Varint(int tag, ulong value)
    {
        Key(tag, WireType.Varint);
        Varint(value);
    }

    private void Varint(ulong value)
    {
        var room = Reserve(10);
        var count = 0;
        for (; value > 0x7F; value >>= 7)
            room[count++] = (byte)(value | 0x80);
        room[count++] = (byte)value;
        Length -= 10 - count;
    }

    private static int VarintSize(uint value)
    {
        var size = 1;
        while ((value >>= 7) > 0)
            size++;
        return size;
    }

    /// <summary>Appends room for the caller to fill.</summary>
    public Span<byte> Reserve(int count)
    {
        var start = Length;
        if (_buffer.Length < start + count)
            Array.Resize(ref _buffer, Math.Max(_buffer.Length * 2, start + count));
        Length = start + count;
        return _buffer.AsSpan(start, count);
    }
}
