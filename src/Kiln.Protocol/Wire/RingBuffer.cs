namespace Net;

/// <summary>Holds received bytes, first in first out, in one array of fixed size.</summary>
public class RingBuffer(int size)
{
    private readonly byte[] _buffer = new byte[size];
    private int _start;

    public int Count { get; private set; }

    /// <summary>Appends all the bytes, or nothing if they do not fit.</summary>
    public void WriteBuffer(byte[] buffer, int offset, int count)
    {
        if (count > _buffer.Length - Count)
            return;

        var end = (_start + Count) % _buffer.Length;
        var first = Math.Min(count, _buffer.Length - end);
        Buffer.BlockCopy(buffer, offset, _buffer, end, first);
        Buffer.BlockCopy(buffer, offset + first, _buffer, 0, count - first);
        Count += count;
    }

    /// <summary>Copies bytes from a distance behind the first one, and keeps them all. Copies nothing if too few are held.</summary>
    public void ReadBuffer(byte[] buffer, int startIndex, int offset, int count)
    {
        if (startIndex + count > Count)
            return;

        var start = (_start + startIndex) % _buffer.Length;
        var first = Math.Min(count, _buffer.Length - start);
        Buffer.BlockCopy(_buffer, start, buffer, offset, first);
        Buffer.BlockCopy(_buffer, 0, buffer, offset + first, count - first);
    }

    public void Remove(int count)
    {
        if (count >= Count)
        {
            Clear();
            return;
        }

        _start = (_start + count) % _buffer.Length;
        Count -= count;
    }

    public void Clear()
    {
        _start = 0;
        Count = 0;
    }
}
