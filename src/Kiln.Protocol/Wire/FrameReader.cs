using System.Buffers.Binary;
using K4os.Compression.LZ4;
using Net;

namespace Kiln.Protocol;

/// <summary>Cuts the byte stream of one connection into packets; throws InvalidDataException for a broken stream.</summary>
/// <remarks>
/// All numbers are big-endian. A frame is the length of its body (2 bytes), from the server also a flag (1 byte, 1 for
/// a body that is one LZ4 block), and the scrambled body. A body is a run of packets: their length (2 bytes), the
/// message id (2 bytes, counted by the length) and the record.
/// </remarks>
public sealed class FrameReader
{
    private const int MaxDecompressedSize = 262_144;

    private readonly PQEncrypt? _scrambler;
    private readonly int _headerSize;
    private readonly RingBuffer _received;
    private readonly byte[] _header = new byte[3];
    private readonly byte[] _body;
    private byte[]? _decompressed;

    private FrameReader(PQEncrypt? scrambler, int headerSize, int maxBody)
    {
        _scrambler = scrambler;
        _headerSize = headerSize;
        _body = new byte[maxBody];
        // One incomplete frame and one more receive always fit.
        _received = new RingBuffer(headerSize + maxBody + PacketLink.ReceiveSize);
    }

    /// <summary>Selects the messages to hand over; null for all. It is called on the thread that reads.</summary>
    public Predicate<ushort>? IsWanted { get; set; }

    /// <summary>Reads frames from a server, for the client.</summary>
    public static FrameReader FromServer(PQEncrypt? scrambler) => new(scrambler, 3, ushort.MaxValue);

    /// <summary>Reads frames from a client, for the server, and limits their size.</summary>
    public static FrameReader FromClient(PQEncrypt? scrambler, int maxBody) => new(scrambler, 2, maxBody);

    /// <summary>Takes the first bytes of the buffer, and hands over id and record of every packet that they complete.</summary>
    public void Read(byte[] buffer, int count, Action<ushort, byte[]> onPacket)
    {
        _received.WriteBuffer(buffer, 0, count);
        while (_received.Count >= _headerSize)
        {
            _received.ReadBuffer(_header, 0, 0, _headerSize);
            int length = BinaryPrimitives.ReadUInt16BigEndian(_header);
            if (length > _body.Length)
                throw new InvalidDataException($"a frame of {length} bytes is too long");
            if (_received.Count < _headerSize + length)
                return;

            _received.ReadBuffer(_body, _headerSize, 0, length);
            _received.Remove(_headerSize + length);

            var body = _body.AsSpan(0, length);
            _scrambler?.RecvDecode(body);
            var isCompressed = _headerSize == 3 && _header[2] == 1;
            ReadPackets(isCompressed ? Decompress(body) : body, onPacket);
        }
    }

    private ReadOnlySpan<byte> Decompress(ReadOnlySpan<byte> block)
    {
        _decompressed ??= new byte[MaxDecompressedSize];
        var length = LZ4Codec.Decode(block, _decompressed);
        return length >= 0
            ? _decompressed.AsSpan(0, length)
            : throw new InvalidDataException("a compressed frame is damaged or too long");
    }

    private void ReadPackets(ReadOnlySpan<byte> body, Action<ushort, byte[]> onPacket)
    {
        while (body.Length > 0)
        {
            var length = body.Length < 4 ? 0 : BinaryPrimitives.ReadUInt16BigEndian(body);
            if (length < 2 || length > body.Length - 2)
                throw new InvalidDataException("a packet does not fit its frame");

            var id = BinaryPrimitives.ReadUInt16BigEndian(body[2..]);
            if (IsWanted?.Invoke(id) != false)
                onPacket(id, body.Slice(4, length - 2).ToArray());
            body = body[(length + 2)..];
        }
    }
}
