/*
 * Pins down how DBTextResource turns the text of a cell into numbers, lists, vectors, groups and
 * pairs. The parsers don't share one rule for bad input: some give 0, some a default from the
 * caller, some drop the entry and some throw. Table readers depend on these differences, so a
 * change to one parser can alter the rows that use it.
 */
using System.Numerics;
using zr;

namespace Kiln.Tests.Config;

/// <summary>The notations of a table's cells, and what becomes of malformed ones.</summary>
public class CellParserTests
{
    /// <summary>
    /// A negative number gives 0 and does not wrap round. 4294967296 is one more than a uint can
    /// hold and gives 0 too, while spaces around a number do no harm.
    /// </summary>
    [Theory]
    [InlineData("-1", 0u)]
    [InlineData(" 42 ", 42u)]
    [InlineData("4294967296", 0u)]
    [InlineData("abc", 0u)]
    [InlineData(null, 0u)]
    public void Malformed_numbers_count_as_zero(string? text, uint expected) => Assert.Equal(expected, DBTextResource.ParseUI(text));

    [Fact]
    public void Lenient_parsers_give_their_default_and_strict_ones_fail()
    {
        Assert.Equal(7u, DBTextResource.ParseUI_s("", 7));
        // 2147483648, 256 and 70000 are each too large for their type, so the default given by the
        // caller is returned. The strict ParseUS accepts an empty text as 0 but throws on the same
        // 70000.
        Assert.Equal(9, DBTextResource.ParseI_s("2147483648", 9));
        Assert.Equal(1, DBTextResource.ParseBT_s("256", 1));
        Assert.Equal(1, DBTextResource.ParseUS_s("70000", 1));
        Assert.Equal(0, DBTextResource.ParseUS(""));
        Assert.Throws<OverflowException>(() => DBTextResource.ParseUS("70000"));
        Assert.Throws<FormatException>(() => DBTextResource.ParseF("x"));
    }

    /// <summary>
    /// A blank or unreadable entry becomes 0 and keeps its place, so the entries after it don't
    /// move.
    /// </summary>
    [Theory]
    [InlineData("[]", "")]
    [InlineData("[", "")]
    [InlineData("[7]", "7")]
    [InlineData("[3,,5]", "3 0 5")]
    [InlineData("[1,a,3]", "1 0 3")]
    public void Lists_read_malformed_numbers_as_zero(string text, string expected) =>
        Assert.Equal(expected, string.Join(" ", DBTextResource.ParseArrayUint(text, ",", true)));

    [Fact]
    public void Lists_differ_in_what_empty_brackets_mean()
    {
        // Empty brackets hold one empty text or one zero byte, but no long at all. Only an empty
        // cell gives an empty list of texts.
        Assert.Equal([""], DBTextResource.ParseArrayString("[]"));
        Assert.Equal([(byte)0], DBTextResource.ParseArrayByte("[]", ","));
        Assert.Empty(DBTextResource.ParseArrayLong("[]", ","));
        Assert.Empty(DBTextResource.ParseArrayString(""));
        // The first and last characters are cut off without a check that they are brackets, so
        // "a,b" leaves just the comma.
        Assert.Equal([","], DBTextResource.ParseArrayString("a,b", ";", true));
        // Each character of the separator text separates by itself.
        Assert.Equal([1L, 2L], DBTextResource.ParseArrayLong("[1;2]", ",;"));
        Assert.Equal([12u], DBTextResource.ParseArrayUintAndUint("12", ";"));
        // This parser drops blank and unreadable entries, where the other lists put a 0.
        Assert.Equal([1u, 2u], DBTextResource.ParseUintListByBrace("{1,,x,2}"));
    }

    /// <summary>
    /// Missing or unreadable parts are 0, and a fourth number is ignored.
    /// </summary>
    [Theory]
    [InlineData("", 0, 0, 0)]
    [InlineData("[1,2,3,4]", 1, 2, 3)]
    [InlineData("[a,2,3]", 0, 2, 3)]
    [InlineData("[1.5]", 1.5, 0, 0)]
    public void Vectors_default_to_0(string text, float x, float y, float z) => Assert.Equal(new Vector3(x, y, z), DBTextResource.ParseVector3(text));

    /// <summary>
    /// In the expected text, "|" stands between the texts of a group and "/" between groups.
    /// "{1,2}" without outer brackets thus gives one group of two empty texts, and an unclosed
    /// second group leaves its place with nothing in it.
    /// </summary>
    [Theory]
    [InlineData("[{a, b},{c}]", "a| b/c")]
    [InlineData("{1,2}", "|")]
    [InlineData("[{1,2},{3", "1|2/")]
    [InlineData("[{}]", "")]
    [InlineData("[{1},{2{3}]", "1/")]
    [InlineData("[{1}]{2}", "1")]
    public void Malformed_groups_lose_their_texts(string text, string expected) =>
        Assert.Equal(expected, string.Join("/", DBTextResource.ParseArrayStringString(text).Select(group => string.Join("|", group))));

    [Fact]
    public void Pairs_and_points_are_read_and_a_repeated_key_is_refused()
    {
        var goods = Assert.Single(DBTextResource.ParseDBGoodsItem("{ 100 , 2 }"));
        Assert.Equal((100u, 2u), (goods.goods_id, goods.goods_num));
        // The points in a list are read as whole numbers, so 1.5 is malformed and gives 0,
        // although ParseVector3 accepts it.
        Assert.Equal([new Vector3(0, 2, 3)], DBTextResource.ParseArrayVector3("[{1.5,2,3}]"));
        // The incomplete pair {3} does not spoil the rest, but a repeated key throws and so loses
        // the whole cell.
        Assert.Equal(2u, DBTextResource.ParseDictionaryUintUint("[{1,2},{3}]")[1]);
        Assert.Throws<ArgumentException>(() => DBTextResource.ParseDictionaryUintUint("[{1,2},{1,3}]"));
    }
}
