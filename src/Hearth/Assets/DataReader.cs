/*
 * Defines a compact binary layout and both sides of it: a head of magic number and version, then
 * values, texts and lists with no marks between them. Nothing in the bytes tells what comes next,
 * so a reader must make its calls in the order and with the types that the writer used. Each read
 * goes through Take, which checks the length and moves the position on. Values are copied as they
 * lie in memory, in the machine's own byte order.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Hearth;

/// <summary>Reads numbers, texts and lists from bytes; throws instead of reading past their end.</summary>
internal ref struct DataReader(ReadOnlySpan<byte> bytes)
{
    private ReadOnlySpan<byte> _left = bytes;

    public readonly ReadOnlySpan<byte> Rest => _left;

    /// <exception cref="InvalidDataException">The bytes have another format or version.</exception>
    public void ReadHead(uint magic, int version)
    {
        if (Read<uint>() != magic || Read<int>() != version)
            throw new InvalidDataException("the bytes are of another format or version");
    }

    public T Read<T>() where T : unmanaged => MemoryMarshal.Read<T>(Take(Unsafe.SizeOf<T>()));

    /// <summary>
    /// The length counts UTF-8 bytes, not characters: "é" has length 2.
    /// </summary>
    public string ReadText() => Encoding.UTF8.GetString(Take(Read<ushort>()));

    public T[] ReadList<T>() where T : unmanaged
    {
        var count = Read<int>();
        // Dividing the bytes left, instead of multiplying the count, keeps a huge count from
        // overflowing. With 10 bytes left, a list of int may have 2 items at most.
        if (count < 0 || count > _left.Length / Unsafe.SizeOf<T>())
            throw new InvalidDataException("a list reaches past the end");
        return MemoryMarshal.Cast<byte, T>(Take(count * Unsafe.SizeOf<T>())).ToArray();
    }

    /// <summary>Reads a count of items that take at least this many bytes each.</summary>
    public int ReadCount(int smallestItem)
    {
        var count = Read<int>();
        return count >= 0 && count <= _left.Length / smallestItem
            ? count
            : throw new InvalidDataException("a count reaches past the end");
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count > _left.Length)
            throw new InvalidDataException("the bytes end too early");
        var taken = _left[..count];
        _left = _left[count..];
        return taken;
    }
}

/// <summary>Writes what <see cref="DataReader"/> reads.</summary>
internal sealed class DataWriter
{
    private readonly MemoryStream _stream = new();

    public DataWriter(uint magic, int version)
    {
        Write(magic);
        Write(version);
    }

    public byte[] ToArray() => _stream.ToArray();

    public void Write<T>(T value) where T : unmanaged => _stream.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    public void WriteText(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        // A text of more than 65535 bytes throws an OverflowException here, before any part of it
        // is written.
        Write(checked((ushort)bytes.Length));
        _stream.Write(bytes);
    }

    public void WriteList<T>(ReadOnlySpan<T> items) where T : unmanaged
    {
        Write(items.Length);
        _stream.Write(MemoryMarshal.AsBytes(items));
    }
}
