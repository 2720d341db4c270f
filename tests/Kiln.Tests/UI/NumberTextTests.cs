/*
 * Checks how UIWidgetHelp turns large numbers into short texts and how it reads the kinds of money
 * in a cell. The first theory picks one of four ways by its key and runs without a unit table, so
 * its texts carry no unit. The English theory loads its own small tables and counts either in
 * thousands or in ten thousands, depending on the rows it finds.
 */
using Kiln.Tests.Config;
using zr;
using zr.ui;

namespace Kiln.Tests.UI;

/// <summary>Short texts for large numbers, where W and Y stand for the units of 10,000 and 100,000,000, and the kinds of money in a cell.</summary>
public sealed class NumberTextTests
{
    private static readonly Dictionary<int, Func<ulong, uint, string>> _ways = new()
    {
        [1] = UIWidgetHelp.GetLargeNumberString,
        [2] = UIWidgetHelp.GetLargeNumberString2,
        [3] = UIWidgetHelp.GetLargeNumberString3,
        [4] = UIWidgetHelp.GetLargeNumberString4,
    };

    /// <summary>
    /// The ways differ in threshold and rounding. Way 1 rounds and drops trailing zeros, so 19,999
    /// gives 2, while way 2 keeps them and leaves numbers below 100,000 whole. Way 4 cuts instead
    /// of rounding: 999,999,999 is 9.99999999 units and gives 9.99, and with no places its point
    /// stays.
    /// </summary>
    [Theory]
    [InlineData(1, 9_999, 1, "9999")]
    [InlineData(1, 10_000, 1, "1")]
    [InlineData(1, 15_000, 1, "1.5")]
    [InlineData(1, 19_999, 1, "2")]
    [InlineData(1, 123_456, 2, "12.35")]
    [InlineData(1, 123_456, 0, "12")]
    [InlineData(1, 99_999_999, 1, "10000")]
    [InlineData(1, 123_456_789, 2, "1.23")]
    [InlineData(1, ulong.MaxValue, 1, "184467440737.1")]
    [InlineData(2, 99_999, 2, "99999")]
    [InlineData(2, 100_000, 2, "10.00")]
    [InlineData(2, 99_999_999, 2, "1.00")]
    [InlineData(3, 15_000, 1, "15000")]
    [InlineData(3, 155_555, 1, "15.6")]
    [InlineData(4, 123_456_789, 2, "12345.67")]
    [InlineData(4, 999_999_999, 2, "9.99")]
    [InlineData(4, 150_000, 0, "15.")]
    public void Numbers_are_shortened(int way, ulong number, uint places, string text) => Assert.Equal(text, _ways[way](number, places));

    /// <summary>A table may have the units of only one language.</summary>
    [Theory]
    [InlineData(15_000, "15k", "1.5W")]
    [InlineData(1_001_645, "1M", "100.2W")]
    [InlineData(uint.MaxValue, "4.3B", "42.9Y")]
    public void English_counts_in_thousands_if_the_table_has_them(ulong number, string text, string withoutThem)
    {
        Assert.Equal(text, InEnglish("NUMBER_THOUSANDS|k\nNUMBER_MILLIONS|M\nNUMBER_BILLIONS|B"));
        Assert.Equal(withoutThem, InEnglish("TEN_THOUSAND|W\nHANG_YI|Y"));

        string InEnglish(string units)
        {
            // Each call loads a table of its own, so the units of the first call can't help the
            // second.
            using var world = new TableWorld("const_text(id TEXT, text TEXT)\n" + units);
            world.Load<DBConstText>("const_text");
            Const.Language = LanguageType.ENGLISH;
            var text = UIWidgetHelp.GetLargeNumberString(number);
            Assert.Empty(world.TakeErrors());
            return text;
        }
    }

    [Theory]
    [InlineData("[11,14]", "11 14")]
    [InlineData("[11,coins,14]", "11 14")]
    [InlineData("[]", "")]
    [InlineData("", "")]
    public void Kinds_of_money_that_are_not_numbers_are_skipped(string cell, string kinds) =>
        Assert.Equal(kinds, string.Join(" ", UIWidgetHelp.ParseMoneyTypes(cell)));
}
