/*
 * Checks PQEncrypt, which scrambles byte regions in place with a key that moves on from region to
 * region. Fixed expected bytes catch a change made to both directions alike, which a round trip
 * would not notice. The round trip in turn covers many lengths, with one object for each end that
 * must see the same regions in the same order.
 */
using Net;

namespace Kiln.Protocol.Tests;

/// <summary>The scrambler's bytes are fixed, and sender and receiver stay in step.</summary>
public class ScramblerTests
{
    private static readonly byte[] _region = [.. Enumerable.Range(10, 20).Select(i => (byte)i)];

    [Fact]
    public void Regions_get_known_bytes_and_advance_the_key()
    {
        var sender = NewScrambler();
        // Three copies of the same input, since SendEncode overwrites its argument. The second
        // result differs from the first because the key has advanced, and the third equals the
        // first because ResetKey goes back to the start.
        byte[] first = [.. _region], second = [.. _region], third = [.. _region];
        sender.SendEncode(first);
        sender.SendEncode(second);
        sender.ResetKey();
        sender.SendEncode(third);

        Assert.Equal("04294E474F2671085B2A7D0C5F2E71005B227D04", Convert.ToHexString(first));
        Assert.Equal("A3F3002DD2C2A245124A53658F87EF005F0F1E20", Convert.ToHexString(second));
        Assert.Equal(first, third);
    }

    [Fact]
    public void The_other_end_restores_every_region()
    {
        PQEncrypt sender = NewScrambler(), receiver = NewScrambler();
        // Regions below four bytes stay as they are, so 0, 3 and 2 must come out unchanged. They
        // stand between longer ones to show that both ends stay in step across them.
        foreach (var length in new[] { 0, 3, 4, 5, 20, 2, 3000, 7 })
        {
            var sent = new byte[length];
            Random.Shared.NextBytes(sent);
            byte[] region = [.. sent];
            sender.SendEncode(region);
            Assert.Equal(length < 4, region.AsSpan().SequenceEqual(sent));
            receiver.RecvDecode(region);
            Assert.Equal(sent, region);
        }
    }

    [Fact]
    public void A_key_of_the_wrong_length_is_refused() =>
        Assert.Throws<ArgumentException>(() => new PQEncrypt(new WireSettings()));

    /// <summary>
    /// Every call gives a scrambler at its starting key. The expected bytes above depend on both
    /// settings.
    /// </summary>
    private static PQEncrypt NewScrambler() =>
        new(new WireSettings { ScrambleKey = "AbCdEfGh", MixingConstant = 0x9E3779B9 });
}
