/*
 * Checks how plain table text becomes rows, and how single cells become ids, pairs, ranges and
 * numbers. The tests hand text straight to the parsers, without files, and mix good input with
 * empty, duplicate and malformed input to fix what is skipped, defaulted or logged.
 */
using Utils;
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>Tables that come as plain text, from their lines down to their fields.</summary>
public sealed class TableTextTests : GameTest
{
    [Theory]
    [InlineData("\r\n")]
    [InlineData("\n")]
    [InlineData("\r")]
    public void Tables_are_read_with_any_line_ending(string lineEnd)
    {
        var table = new csv.Table();
        // The header loses its spaces, the empty line is skipped, and the second row with id 1
        // gives way to the first, which leaves ids 1, 2 and 3. Row 3 has no name field and reads
        // as empty.
        Assert.Equal(1, table.InitFromString(string.Join(lineEnd, "id ` name", "1`a", "2`b", "1`c", "", "3")));
        Assert.Equal("3 a b ", $"{table.Count} {table.Select(0, "name")} {table.Select(1, "name")} {table.Select(2, "name")}");
        Assert.Equal("", table.Select(9, "name"));
        Assert.Equal("x", table.Select(0, "age", "x"));
        Assert.Single(Errors);
    }

    [Fact]
    public void Cells_hold_ids_pairs_and_ranges()
    {
        List<uint> ids = [];
        DataFormatHelper.DBRawStringReplaceBracketToIds("[1,0,x,3]", ids);
        // The second call appends to the list instead of clearing it. Zero and x are dropped.
        DataFormatHelper.DBRawStringReplaceBraceToIds("{4, 5}", ids);
        Assert.Equal([1, 3, 4, 5], ids);

        Dictionary<int, Couple>? pairs = null;
        // The map is created when it comes in as null, and its keys are the positions of the
        // pairs, from 0.
        Couple.ParseCoupleMapFromDB("{1,2}{3, 4}{5 6}", ref pairs);
        Assert.Equal("0:1-2 1:3-4 2:5-6", string.Join(' ', pairs!.Select(p => $"{p.Key}:{p.Value.ParameterA}-{p.Value.ParameterB}")));

        var range = ValueRange.FromString("5", "infinity");
        Assert.True(range.IsInRange(5) && range.IsInRange(uint.MaxValue - 1));
        // The lower bound belongs to the range, but uint.MaxValue stays outside even with
        // "infinity".
        Assert.False(range.IsInRange(4) || range.IsInRange(uint.MaxValue));
    }

    [Theory]
    [InlineData("12", 12u)]
    [InlineData("4294967295", uint.MaxValue)]
    [InlineData("4294967296", 7u)]
    [InlineData("-1", 7u)]
    [InlineData("", 7u)]
    public void Marked_fields_take_their_number_or_default(string text, uint expected)
    {
        var record = new Record();
        new UintStringParseAttribute(7).Parse(record, typeof(Record).GetField(nameof(Record.Value))!, text);
        Assert.Equal(expected, record.Value);
    }

    private sealed class Record
    {
        /// <summary>
        /// Starts at neither 7 nor a parsed value, so a 7 proves that the default was really
        /// written.
        /// </summary>
        public uint Value = 1;
    }
}
