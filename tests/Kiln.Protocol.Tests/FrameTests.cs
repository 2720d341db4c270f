/*
 * Sends packets through a FrameWriter and a FrameReader and checks what arrives, and pins the
 * exact bytes of small frames. A frame starts with a two-byte length, high byte first; frames from
 * the server then carry a flag byte which that length does not count. Its packets follow, each
 * with its own two-byte length, a two-byte id and the body. Readers pass each packet to Receive,
 * which collects them in _received for comparison. Where a PQEncrypt is used, writer and reader
 * get one each with equal settings.
 */
using Net;

namespace Kiln.Protocol.Tests;

/// <summary>Packets pass through frames unchanged, and broken frames are refused.</summary>
public class FrameTests
{
    private static readonly WireSettings _settings = new() { ScrambleKey = "12345678", MixingConstant = 99 };

    /// <summary>
    /// Starts empty for each case, because xUnit creates a new instance of the class for every one.
    /// </summary>
    private readonly List<(ushort Id, byte[] Body)> _received = [];

    /// <summary>
    /// Pieces of one byte split even the two-byte lengths between calls of Read, while pieces of
    /// 4000 bytes can hold the end of one frame and the start of the next. The reader must
    /// therefore keep what is unfinished until the next call.
    /// </summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(true, 4000)]
    [InlineData(false, 1)]
    [InlineData(false, 4000)]
    public void Packets_arrive_in_order_however_the_stream_is_cut(bool fromServer, int pieceSize)
    {
        var writer = fromServer
            ? FrameWriter.ToClient(new PQEncrypt(_settings), compressFrom: 1000)
            : FrameWriter.ToServer(new PQEncrypt(_settings));
        // The limit for the client's frames is the largest length that two bytes can hold, so that
        // the biggest packet below gets through.
        var reader = fromServer
            ? FrameReader.FromServer(new PQEncrypt(_settings))
            : FrameReader.FromClient(new PQEncrypt(_settings), ushort.MaxValue);

        // Small packets, large ones that compress, and more than one frame can hold.
        var sent = new List<(ushort Id, byte[] Body)>();
        // A body of 65,531 bytes is the largest that fits: with two bytes of id and two of packet
        // length it makes 65,535. The neighbours 65,000 and 40,000 cannot share a frame, so the
        // writer has to begin a new one.
        int[] sizes = [0, 1, 60, 30_000, 0, 65_000, 40_000, 65_531, 3];
        // Ids run from 10,000 to 10,008 and each body is filled with its index, so lost or swapped
        // packets show up.
        foreach (var size in sizes)
            sent.Add(((ushort)(10_000 + sent.Count), Enumerable.Repeat((byte)sent.Count, size).ToArray()));

        var stream = new List<byte>();
        // Taking the first three packets early checks that the writer goes on correctly after a
        // Take, with its scrambler in step with the reader's.
        for (var i = 0; i < sent.Count; i++)
        {
            writer.Add(sent[i].Id, sent[i].Body);
            if (i == 2)
                stream.AddRange(writer.Take());
        }

        stream.AddRange(writer.Take());
        Assert.True(writer.IsEmpty);
        foreach (var piece in stream.Chunk(pieceSize))
            reader.Read(piece, piece.Length, Receive);

        Assert.Equal(sent.Select(packet => packet.Id), _received.Select(packet => packet.Id));
        Assert.All(sent.Zip(_received), pair => Assert.Equal(pair.First.Body, pair.Second.Body));
    }

    /// <summary>
    /// The frame's length 000B is 11: a packet of 2 + 5 bytes and one of 2 + 2. The first packet's
    /// 5 counts its id 2AF7 (10999) and the body 08AC02, where AC02 is 300 as a varint; the second
    /// has an id and no body.
    /// </summary>
    [Fact]
    public void A_batch_to_the_server_has_its_length_and_no_flag()
    {
        FrameWriter writer = FrameWriter.ToServer(null);
        writer.Add(10999, new C2SAccHeart { seq = 300 });
        writer.Add(10016, new C2SAccQueueNum());
        Assert.Equal("000B" + "0005" + "2AF7" + "08AC02" + "0002" + "2720", Convert.ToHexString(writer.Take()));
    }

    /// <summary>
    /// The token alone leaves no room for id and lengths in a frame. A failed Add must roll back
    /// what it had begun, both in an empty writer and behind a waiting packet, or the next Take
    /// would send half a message.
    /// </summary>
    [Fact]
    public void A_message_that_cannot_be_written_leaves_no_trace()
    {
        FrameWriter writer = FrameWriter.ToServer(null);
        var tooLong = new S2CAccSession { token = new byte[65_534] };
        Assert.Throws<InvalidDataException>(() => writer.Add(1, tooLong));
        Assert.True(writer.IsEmpty);

        writer.Add(2, new C2SAccQueueNum());
        Assert.Throws<InvalidDataException>(() => writer.Add(1, tooLong));
        Assert.Equal("0004" + "0002" + "0002", Convert.ToHexString(writer.Take()));
    }

    [Fact]
    public void Reading_allocates_nothing_but_the_messages()
    {
        FrameReader reader = FrameReader.FromServer(null);
        Action<ushort, byte[]> ignore = (_, _) => { };
        byte[] plain = [0, 104, 0, 0, 102, 0, 1, .. new byte[100]];
        // The first read is not measured, so buffers that the reader sets up once do not count.
        // After that, a read may cost just the 100-byte body it hands out.
        reader.Read(plain, plain.Length, ignore);
        var message = Allocated(() => GC.KeepAlive(new byte[100]));
        Assert.Equal(message, Allocated(() => reader.Read(plain, plain.Length, ignore)));
    }

    [Theory]
    [InlineData("0004" + "00" + "0001" + "2711")]       // a packet without room for its id
    [InlineData("0004" + "00" + "0003" + "2711")]       // a packet longer than its frame
    [InlineData("0003" + "00" + "000227")]              // a frame that ends in a packet's header
    [InlineData("0004" + "01" + "FFFFFFFF")]            // a damaged compressed block
    public void Broken_frames_are_refused(string hex)
    {
        var stream = Convert.FromHexString(hex);
        Assert.Throws<InvalidDataException>(() => FrameReader.FromServer(null).Read(stream, stream.Length, Receive));
        Assert.Empty(_received);
    }

    [Fact]
    public void A_block_that_unpacks_to_more_than_the_limit_is_refused()
    {
        // 300,000 zeros pack into far less than 5000 bytes, so the frame itself looks harmless and
        // the limit has to apply to the unpacked size.
        var packed = new byte[5000];
        var length = K4os.Compression.LZ4.LZ4Codec.Encode(new byte[300_000], packed);
        byte[] frame = [(byte)(length >> 8), (byte)length, 1, .. packed.AsSpan(0, length)];
        Assert.Throws<InvalidDataException>(() => FrameReader.FromServer(null).Read(frame, frame.Length, Receive));
    }

    /// <summary>
    /// The two bytes announce 101 bytes where 100 are allowed. The reader must refuse on the length
    /// alone, without waiting for the rest.
    /// </summary>
    [Fact]
    public void A_client_may_not_send_more_than_the_server_allows() =>
        Assert.Throws<InvalidDataException>(() => FrameReader.FromClient(null, 100).Read([0, 101], 2, Receive));

    /// <summary>
    /// Keeps the array itself, not a copy. If the reader reused one buffer for several bodies, the
    /// later comparison would fail.
    /// </summary>
    private void Receive(ushort id, byte[] body) => _received.Add((id, body));
}
