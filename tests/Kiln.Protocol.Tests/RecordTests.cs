/*
 * Pins the Protocol Buffers encoding of the records, byte by byte, and the way damaged or unusual
 * input is read. Encode and Decode wrap a RecordWriter and a RecordReader and use hex text, so the
 * cases can be written as tags and values. A tag is the field number times eight plus the wire
 * type: 08 is field 1 as a varint, 12 is field 2 with a length.
 */
using Net;

namespace Kiln.Protocol.Tests;

/// <summary>Records are encoded as the peers expect, and can be read back.</summary>
public class RecordTests
{
    /// <summary>
    /// Some fields are written even at zero, such as the 0800 of C2SAccHeart; others just when set,
    /// so S2CTeamList gives nothing until type is assigned, even to 0. An empty array counts as set
    /// and gives 0A00. Negative plain numbers take ten bytes, while the scores are zigzag numbers:
    /// -1 becomes 1 and 2 becomes 4. Repeated values each get their own tag.
    /// </summary>
    public static TheoryData<IRecord, string> Encodings => new()
    {
        { new S2CSysError { err_msg = "ab"u8.ToArray(), @params = { "x"u8.ToArray() } }, "080012026162" + "1A0178" },
        { new C2SAccGetRandName { sex = 2 }, "0802" },
        { new C2SAccGetRandName { sex = 2, language = 3 }, "08021003" },
        { new S2CPlayerOpenTime { time_zone = -8 }, "080018F8FFFFFFFFFFFFFFFF01" },
        { new S2CRankMe { rank_id = 1, score = { -1, 2 } }, "0801" + "1000" + "1801" + "1804" },
        { new S2CTeamList(), "" },
        { new S2CTeamList { type = 0 }, "0800" },
        { new S2CPlayerPkMode { mode = 5 }, "2805" },
        { new S2CMwarDebugPos { px = 1.5f }, "0800" + "150000C03F" + "1D00000000" + "2500000000" },
        { new C2SAccHeart(), "0800" },
        { new C2SAccQueueNum(), "" },
        { new S2CPlayerChangeName { name = [] }, "0A00" },
        { new S2CRideEquipBreakOther { uuid = 7, breaks = { new PkgKvMin() } }, "0807" + "1A00" },
        { new PkgPlayerBrief { guild = new PkgBriefGuild { guild_name = [], guild_pos = 300 } }, "0800" + "6207" + "0A00" + "10AC02" + "1800" },
        { new S2CChatHideDelete { uuids = { -1, 1 } }, "08FFFFFFFFFFFFFFFFFF01" + "0801" },
    };

    /// <summary>
    /// The copy is compared through its bytes, so a field that is lost or changed in reading shows
    /// up when it is written again.
    /// </summary>
    [Theory]
    [MemberData(nameof(Encodings))]
    public void Encoding_is_exact_and_reversible(IRecord record, string hex)
    {
        Assert.Equal(hex, Encode(record));

        var copy = (IRecord)Activator.CreateInstance(record.GetType())!;
        Decode(hex, copy);
        Assert.Equal(hex, Encode(copy));
    }

    /// <summary>
    /// A length above 16,383 takes three varint bytes instead of one. If the writer left too little
    /// room for it, the fields around the name would be damaged, so uuid and version are checked as
    /// well.
    /// </summary>
    [Fact]
    public void Long_nested_records_get_a_longer_length()
    {
        var sent = new S2CPlayerQryPlayerBriefMini { info = new PkgPlayerBrief { uuid = 9, name = new byte[20_000], version = 4 } };
        var received = new S2CPlayerQryPlayerBriefMini();
        Decode(Encode(sent), received);

        Assert.Equal(20_000, received.info!.name!.Length);
        Assert.Equal((9u, 4u), (received.info.uuid, received.info.version));
    }

    /// <summary>
    /// Fields 2 and 3 are missing in the input, yet are written as zeros, 1000 and 1800. The
    /// default score of 10 and the null name are not written, and both fields of the input, 3001
    /// and 7805, come back at the end.
    /// </summary>
    [Fact]
    public void Missing_fields_keep_their_defaults_and_unknown_ones_are_kept()
    {
        var guild = new PkgBriefGuild();
        Decode("300178" + "05", guild);
        Assert.Equal(10u, guild.guild_train_score);
        Assert.Null(guild.guild_name);
        Assert.Equal("10001800" + "3001" + "7805", Encode(guild));
    }

    [Fact]
    public void Unknown_fields_are_dropped_on_request_even_in_nested_records()
    {
        var message = new S2CPlayerQryPlayerBriefMini();
        // The nested record has 5 bytes: uuid 7, then tag 8A7D, which is field 2001, with length
        // 0. The setting travels with the reader into nested records, and 7805 tests the outer
        // one.
        var reader = new RecordReader(Convert.FromHexString("0A05" + "0807" + "8A7D00" + "7805"), keepsUnknown: false);
        ((IRecord)message).Read(ref reader);
        Assert.Equal(7u, message.info!.uuid);
        Assert.Null(message.info.GetExtensionObject(false) ?? message.GetExtensionObject(false));
    }

    /// <summary>
    /// The second record for field 1 adds version 3 and must leave uuid 7 from the first; replacing
    /// the object would lose it.
    /// </summary>
    [Fact]
    public void A_repeated_single_record_is_merged()
    {
        var message = new S2CPlayerQryPlayerBriefMini();
        Decode("0A020807" + "0A021003", message);
        Assert.Equal((7u, 3u), (message.info!.uuid, message.info.version));
    }

    /// <summary>
    /// The length FFFFFFFF0F is 4,294,967,295, which would turn into -1 in a signed 32-bit number,
    /// so it must be refused before it can wrap. A 64-bit varint has at most ten bytes.
    /// </summary>
    [Theory]
    [InlineData("08")]                       // the value is missing
    [InlineData("12FF01")]                   // longer than the body
    [InlineData("12FFFFFFFF0F00")]           // longer than any body
    [InlineData("0D00000000")]               // a declared field with another wire type
    [InlineData("08FFFFFFFFFFFFFFFFFFFF01")] // a number of eleven bytes
    [InlineData("0000")]                     // field number 0
    [InlineData("7B7C")]                     // wire type 3
    public void Broken_bodies_are_refused(string hex) =>
        Assert.Throws<InvalidDataException>(() => Decode(hex, new S2CSysError()));

    private static string Encode(IRecord record)
    {
        var writer = new RecordWriter();
        record.Write(writer);
        return Convert.ToHexString(writer.Written);
    }

    private static void Decode(string hex, IRecord record)
    {
        var reader = new RecordReader(Convert.FromHexString(hex));
        record.Read(ref reader);
    }
}
