/*
 * Parses the schema that the scripts use and compares it by reflection with the generated classes,
 * the id constants and MessageTable. Fixed totals reveal a schema and classes that lost the same
 * entries together, which a comparison of the two would miss. Small broken schemas then check that
 * the parser refuses them with a useful reason. The parsed schema is shared by the tests, which
 * just read it.
 */
namespace Kiln.Protocol.Tests;

/// <summary>The scripts' schema file and the generated classes describe the same, complete protocol.</summary>
public class SchemaTests
{
    private static readonly ProtocolSchema _schema =
        ProtocolSchema.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, ProtocolSchema.ScriptFileName)));

    /// <summary>
    /// Adding or removing a record, field, id or error code changes these totals, so they must be
    /// updated along with the protocol.
    /// </summary>
    [Fact]
    public void The_catalogue_is_complete()
    {
        Assert.Equal(1600, _schema.Records.Keys.Count(name => name.StartsWith("S2C")));
        Assert.Equal(1227, _schema.Records.Keys.Count(name => name.StartsWith("C2S")));
        Assert.Equal(396, _schema.Records.Keys.Count(name => name.StartsWith("Pkg")));
        Assert.Equal(6092, _schema.Records.Values.Sum(record => record.Fields.Count));

        var ids = typeof(zr.protocol.NetMsg).GetFields();
        Assert.Equal(396, ids.Count(field => field.Name.StartsWith("PKG_") && field.GetValue(null) is ""));
        Assert.Equal(1969, ids.Count(field => field.Name.StartsWith("MSG_")));
        // OfType drops the constants that are text, and a number that several names share counts
        // once.
        Assert.Equal(1962, ids.Select(field => field.GetValue(null)).OfType<ushort>().Distinct().Count());
        Assert.Equal(751, typeof(zr.ErrorCode).GetFields().Select(field => field.GetValue(null)).Distinct().Count());
    }

    [Fact]
    public void Every_record_has_its_class_and_its_id()
    {
        foreach (var record in _schema.Records.Values)
        {
            var type = typeof(MessageTable).Assembly.GetType("Net." + record.Name, throwOnError: true)!;
            // Compares the names as sequences, so the properties must also stand in the order of
            // the schema's fields.
            Assert.Equal(record.Fields.Select(field => field.Name), type.GetProperties().Select(property => property.Name));
            // Records with id 0 have no entry to look up, and one record is left out by name. For
            // the rest, the prefix S2C selects the server's table and any other name the client's.
            if (record.MessageId != 0 && record.Name != "C2SLocalChosenQuitGroup")
                Assert.Equal(type, record.Name.StartsWith("S2C")
                    ? MessageTable.ServerRecord(record.MessageId)
                    : MessageTable.ClientRecord(record.MessageId));
        }
    }

    /// <summary>
    /// These record names cannot be derived from their constants by changing the case and the
    /// prefix, so the table has to hold the pairs themselves. An unknown id gives null, not an
    /// exception.
    /// </summary>
    [Fact]
    public void Names_that_break_the_rules_are_bound_too()
    {
        Assert.Equal("S2CVidu3RMatchCancel", MessageTable.Server[zr.protocol.NetMsg.MSG_PEAK_3P_MATCH_CANCEL]);
        Assert.Equal("C2SLocalChosenJoinGroup", MessageTable.Client[29664]);
        Assert.Null(MessageTable.ServerRecord(1));
        Assert.Equal("", zr.protocol.NetMsg.PKG_PEAK_3P_MATCH_ONE + zr.protocol.NetMsg.PKG_CHAT_C2S);
    }

    /// <summary>
    /// Each text breaks one rule, and the message must name the reason. In the fourth, the second
    /// field repeats the name a but has a new number, so a name alone is enough for a clash; the
    /// last also checks that lines are counted.
    /// </summary>
    [Theory]
    [InlineData("message A { required uint32 a = 1;", "no field label")]
    [InlineData("message A { required PkgB b = 1; }", "unknown type PkgB")]
    [InlineData("message A { option (id) = MSG_A; }", "unknown message id MSG_A")]
    [InlineData("message A { required uint32 a = 1; repeated uint32 a = 2; }", "A has two fields a or 2")]
    [InlineData("message A {}\nmessage A {}", "line 2: A is declared twice")]
    public void A_broken_schema_is_refused(string text, string reason) =>
        Assert.Contains(reason, Assert.Throws<InvalidDataException>(() => ProtocolSchema.Parse(text)).Message);
}
