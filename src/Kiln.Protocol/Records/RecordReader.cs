using System.Buffers.Binary;

namespace Kiln.Protocol;

/// <summary>Reads the fields of a message body one after another; throws InvalidDataException if the body is broken.</summary>
/// <param name="body">The fields of one record.</param>
/// <param name="keepsUnknown">Whether to keep fields that a record does not declare, and write them again with it.</param>
/// <param name="depth">Number of records around this one.</param>
public ref struct RecordReader(ReadOnlySpan<byte> body, bool keepsUnknown = true, int depth = 0)
{
    // The deepest record of the schema has 7 levels.
    private const int MaxDepth = 32;

    private readonly ReadOnlySpan<byte> _body = body;
    private int _position;
    private int _fieldStart;
    private WireType _wireType;

    /// <summary>Steps to the next field; its value must be read or kept before the next step.</summary>
    public bool Next(out int tag)
    {
        tag = 0;
        if (_position == _body.Length)
            return false;

        _fieldStart = _position;
        var key = ReadVarint();
        tag = (int)(key >> 3);
        _wireType = (WireType)(key & 7);
        if (key is < 8 or > uint.MaxValue)
            throw new InvalidDataException($"a field has the invalid key {key}");
        return true;
    }

    public uint UInt32() => (uint)Varint();

    public ulong UInt64() => Varint();

    public int Int32() => (int)Varint();

    public long Int64() => (long)Varint();

    public int SInt32()
    {
        var value = (uint)Varint();
        return (int)(value >> 1) ^ -(int)(value & 1);
    }

    public long SInt64()
    {
        var value = Varint();
        return (long)(value >> 1) ^ -(long)(value & 1);
    }

    public float Float()
    {
        Expect(WireType.Fixed32);
        return BinaryPrimitives.ReadSingleLittleEndian(Take(4));
    }

    public byte[] Bytes() => Span().ToArray();

    public ReadOnlySpan<byte> Span()
    {
        Expect(WireType.Bytes);
        return Take(ReadVarint());
    }

    /// <summary>Reads a nested record into the given one and returns it.</summary>
    public T Record<T>(T record) where T : class, IRecord
    {
        var nested = Nested();
        record.Read(ref nested);
        return record;
    }

    /// <summary>Gives a reader for the nested record at this place.</summary>
    public RecordReader Nested()
    {
        if (depth == MaxDepth)
            throw new InvalidDataException("records are nested too deeply");
        return new RecordReader(Span(), keepsUnknown, depth + 1);
    }

    /// <summary>Skips a field that the record does not declare, and keeps its bytes if that is wanted.</summary>
    public void Keep(ref ExtensionStore? store)
    {
        switch (_wireType)
        {
            case WireType.Varint: ReadVarint(); break;
            case WireType.Fixed32: Take(4); break;
            case WireType.Fixed64: Take(8); break;
            case WireType.Bytes: Take(ReadVarint()); break;
            default: throw new InvalidDataException($"a field has the invalid wire type {(int)_wireType}");
        }

        if (!keepsUnknown)
            return;

        store ??= new ExtensionStore();
        store.Append(_body[_fieldStart.._position]);
    }

    private ulong Varint()
    {
        Expect(WireType.Varint);
        return ReadVarint();
    }

    private readonly void Expect(WireType type)
    {
        if (_wireType != type)
            throw new InvalidDataException($"a field has the wire type {(int)_wireType} instead of {(int)type}");
    }

    private ulong ReadVarint()
    {
        ulong value = 0;
        for (var shift = 0; shift < 70; shift += 7)
        {
            var next = Take(1)[0];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }

        throw new InvalidDataException("a number has more than ten bytes");
    }

    private ReadOnlySpan<byte> Take(ulong count)
    {
        if (count > (ulong)(_body.Length - _position))
            throw new InvalidDataException("a field runs past the end of its record");

        var taken = _body.Slice(_position, (int)count);
        _position += (int)count;
        return taken;
    }
}
