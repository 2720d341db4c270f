/*
 * Checks the helpers that turn a single record into packet bytes and back, and the two byte
 * buffers, ByteArray and RingBuffer. A packet here is the two-byte id, high byte first, followed
 * by the encoded record, without the length that a frame would add. The buffer tests run one
 * object through a series of calls, so each expected value depends on the steps before it.
 */
using Net;

namespace Kiln.Protocol.Tests;

/// <summary>The classes with which scripts and tools build and read single packets.</summary>
public class PacketBytesTests
{
    [Fact]
    public void A_packet_is_the_id_and_the_record()
    {
        var packet = new C2SPackBase(10999).SerializePack(new C2SAccHeart { seq = 7 });
        Assert.Equal("2AF70807", Convert.ToHexString(packet));
        // DeserializeSendPack takes the packet with its id, while DeserializePack below gets a
        // bare body; an empty one gives a record with its defaults.
        Assert.Equal(7u, ((C2SAccHeart)S2CPackBase.DeserializeSendPack(packet, typeof(C2SAccHeart))).seq);
        Assert.Equal("2AF7", Convert.ToHexString(new C2SPackBase(10999).SerializeLuaPack([])));
        Assert.Equal(0u, S2CPackBase.DeserializePack<C2SAccHeart>([]).seq);
    }

    [Fact]
    public void A_byte_array_reads_and_overwrites_from_the_front()
    {
        var bytes = new ByteArray([1, 2, 3, 4, 5]);
        bytes.Get_(out ushort first);
        bytes.Get_(out byte next);
        Assert.Equal((0x0102, 3), (first, next));

        // FillData writes over the first three bytes and leaves 4 and 5 in place. Put then appends
        // behind these five, so the range from position 4 holds the old 5 and a new 6.
        bytes.FillData([9, 8, 7]);
        Assert.Equal([9, 8, 7, 4, 5], bytes.GetData());
        bytes.Put(new byte[] { 6, 6, 6 }, 1);
        Assert.Equal([5, 6], bytes.GetRange(4, 2));
    }

    [Fact]
    public void A_ring_buffer_wraps_and_refuses_what_does_not_fit()
    {
        var ring = new RingBuffer(5);
        var seen = new byte[4];
        ring.WriteBuffer([1, 2, 3, 4], 0, 4);
        // Four of five places are taken, so these two bytes are refused as a whole, not cut to
        // one. Removing three leaves the 4, and the next write takes 5 to 8 from index 1 of its
        // array, which fills the ring across its end.
        ring.WriteBuffer([5, 6], 0, 2);
        ring.Remove(3);
        ring.WriteBuffer([0, 5, 6, 7, 8], 1, 4);
        // Skips one byte, the 4, and copies the next four without removing them, so Count stays 5.
        // Removing 9 afterwards just empties the ring.
        ring.ReadBuffer(seen, 1, 0, 4);
        Assert.Equal((5, "5678"), (ring.Count, string.Concat(seen)));
        ring.Remove(9);
        Assert.Equal(0, ring.Count);
    }
}
