using System.Buffers.Binary;
using K4os.Compression.LZ4;
using Net;

namespace Kiln.Protocol;

/// <summary>Gathers packets into the frames that <see cref="FrameReader"/> reads at the other end.</summary>
public sealed class FrameWriter
{
    private const int PacketHeaderSize = 4;

    private readonly PQEncrypt? _scrambler;
    private readonly int _headerSize;
    private readonly int _compressFrom;
    private readonly RecordWriter _frames = new();
    private byte[] _compressed = [];
    private int _bodyStart;

    private FrameWriter(PQEncrypt? scrambler, int headerSize, int compressFrom)
    {
        _scrambler = scrambler;
        _headerSize = headerSize;
        _compressFrom = compressFrom;
    }

    public bool IsEmpty => _frames.Length == 0;

    /// <summary>Writes frames to a server, for the client. They are never compressed.</summary>
    public static FrameWriter ToServer(PQEncrypt? scrambler) => new(scrambler, 2, int.MaxValue);

    /// <summary>Writes frames to a client, for the server. From this body size on, they are compressed if that makes them smaller.</summary>
    public static FrameWriter ToClient(PQEncrypt? scrambler, int compressFrom) => new(scrambler, 3, compressFrom);

    /// <summary>Adds a message. If it cannot be written, the call throws and nothing is added.</summary>
    public void Add(ushort messageId, IRecord record)
    {
        var start = BeginPacket(messageId);
        try
        {
            record.Write(_frames);
            EndPacket(start);
        }
        catch
        {
            DropPacket(start);
            throw;
        }
    }

    /// <summary>Adds a message whose record is already encoded.</summary>
    public void Add(ushort messageId, ReadOnlySpan<byte> body)
    {
        var start = BeginPacket(messageId);
        _frames.Raw(body);
        EndPacket(start);
    }

    /// <summary>Adds a finished packet: message id and encoded record.</summary>
    public void AddPacket(ReadOnlySpan<byte> packet) =>
        Add(BinaryPrimitives.ReadUInt16BigEndian(packet), packet[2..]);

    /// <summary>Finishes the frames and starts anew. The bytes are valid until the next message is added.</summary>
    public ReadOnlySpan<byte> Take()
    {
        if (!IsEmpty)
            EndFrame();
        ReadOnlySpan<byte> frames = _frames.Written;
        Clear();
        return frames;
    }

    public void Clear() => _frames.Truncate(0);

    private int BeginPacket(ushort messageId)
    {
        if (IsEmpty)
            BeginFrame();

        var start = _frames.Length;
        var header = _frames.Reserve(PacketHeaderSize);
        BinaryPrimitives.WriteUInt16BigEndian(header[2..], messageId);
        return start;
    }

    private void EndPacket(int start)
    {
        var length = _frames.Length - start - 2;
        if (length + 2 > ushort.MaxValue)
        {
            DropPacket(start);
            throw new InvalidDataException($"a message of {length} bytes is too long");
        }

        BinaryPrimitives.WriteUInt16BigEndian(_frames.Written[start..], (ushort)length);
        if (_frames.Length - _bodyStart <= ushort.MaxValue)
            return;

        // The frame is full, so this packet opens the next one.
        var packet = _frames.Written[start..].ToArray();
        _frames.Truncate(start);
        EndFrame();
        BeginFrame();
        _frames.Raw(packet);
    }

    private void DropPacket(int start) => _frames.Truncate(start == _bodyStart ? start - _headerSize : start);

    private void BeginFrame()
    {
        _frames.Reserve(_headerSize).Clear();
        _bodyStart = _frames.Length;
    }

    private void EndFrame()
    {
        var isCompressed = _frames.Length - _bodyStart >= _compressFrom && Compress();
        var body = _frames.Written[_bodyStart..];
        _scrambler?.SendEncode(body);

        var header = _frames.Written[(_bodyStart - _headerSize).._bodyStart];
        BinaryPrimitives.WriteUInt16BigEndian(header, (ushort)body.Length);
        if (isCompressed)
            header[2] = 1;
    }

    private bool Compress()
    {
        ReadOnlySpan<byte> body = _frames.Written[_bodyStart..];
        if (_compressed.Length < body.Length)
            _compressed = new byte[ushort.MaxValue];

        var length = LZ4Codec.Encode(body, _compressed.AsSpan(0, body.Length));
        if (length <= 0)
            return false;

        _frames.Truncate(_bodyStart);
        _frames.Raw(_compressed.AsSpan(0, length));
        return true;
    }
}
