/*
 * Checks attribute scores, the texts for single values and whole tips, and the formatter that
 * writes tenths. The constructor loads two small tables from text into a TableWorld: one gives
 * each attribute its texts, its way of display and its weights, the other the patterns for attack
 * ranges. Expected values in the tests follow from these rows, so changing a row means changing
 * them too. The world is disposed after each test.
 */
using Kiln.Tests.Config;
using zr;
using zr.Equip;

namespace Kiln.Tests.Actors;

/// <summary>How sets of attributes add up to a score, and how they read in tips.</summary>
public sealed class AttributeTests : IDisposable
{
    private readonly TableWorld _world = new("""
        data_battle_pw(id INTEGER, val TEXT, show_type INTEGER, desc TEXT, tips_desc TEXT, equip_val REAL, equip_strength_val REAL)
        1|[1,1]|0|Attack{0}|Attack {0}|0.5|2
        2|[1,1]|1|Luck{0}|Has {0} luck|0|0
        3|[1,1]|2|Haste{0}|Haste {0}|0|0

        const_text(id TEXT, text TEXT)
        CODE_TEXT_LOCALIZATION_49|Attack +{0}
        CODE_TEXT_LOCALIZATION_50_2|Attack +{0}-{1}
        CODE_TEXT_LOCALIZATION_50|Attack: {0}-{1};
        """);

    public AttributeTests()
    {
        _world.Load<DBBattlePower>("data_battle_pw");
        _world.Load<DBConstText>("const_text");
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The row's show_type selects the form: 0 shows the number itself, 1 divides by 10,000 and 2
    /// divides by 100 and adds a percent sign. So 1234 reads 0.12 in row 2, cut to two decimals,
    /// and 250 reads 2.5% in row 3. Id 9 has no row and gives empty text.
    /// </summary>
    [Theory]
    [InlineData(1, 1234, "Attack: 1234", "Attack1234")]
    [InlineData(2, 1234, "Luck: 0.12", "Luck0.12")]
    [InlineData(2, 10000, "Luck: 1", "Luck1")]
    [InlineData(3, 250, "Haste: 2.5%", "Haste2.5%")]
    [InlineData(3, 10000, "Haste: 100%", "Haste100%")]
    [InlineData(9, 5, "", "")]
    public void A_value_is_shown_as_its_row_says(uint id, long value, string name, string property)
    {
        Assert.Equal(name, new DefaultActorAttribute(id, value, 0).Name);
        Assert.Equal(property, ActorHelper.MakeActorPropertyValueString(id, value));
    }

    /// <summary>
    /// Two entries with key 1 merge to 3 + 4 = 7. With weight 0.5 this makes 3.5, reported as 4,
    /// and with the strength weight 2 it makes 14.
    /// </summary>
    [Fact]
    public void The_score_follows_what_is_added_merged_and_removed()
    {
        var attributes = ActorAttribute.ParseByPkgKvMins([new() { k = 1, v = 3 }, new() { k = 1, v = 4 }]);
        var clone = attributes.Clone();
        Assert.Equal((7, 4u), (attributes[1].Value, attributes.Score));
        Assert.Equal(14, EquipHelper.GetEquipBaseAttrScoreByType(AttrScoreGType.EquipStrength, attributes));

        // The value changes before the removal, so a score that still counted the old 7 would not
        // come back to 0. The clone keeps its 7 because it has attributes of its own.
        attributes[1].Value = 100;
        attributes.Remove(1);
        Assert.Equal((0u, 7), (attributes.Score, clone[1].Value));
    }

    [Fact]
    public void A_copy_shares_the_attributes_but_clearing_it_leaves_the_source_intact()
    {
        var source = new ActorAttributeData { HPMax = 10, Level = 3, State = 4 };
        var copy = new ActorAttributeData();

        // HPMax is changed after the copy and still shows 20 there, so both hold the same
        // attributes. State is not taken over, and MoveSpeedScale is 10000 without being set.
        // Clear must let go of the shared attributes instead of emptying them.
        copy.Copy(source);
        source.HPMax = 20;
        Assert.Equal((20, 3u, 0u, 10000), (copy.HPMax, copy.Level, copy.State, copy.MoveSpeedScale));
        copy.Clear();
        Assert.Equal(20, source.HPMax);
    }

    [Fact]
    public void A_tip_lists_every_attack_range_but_its_text_only_the_base_one()
    {
        // 101 and 102 form the base range 4-9, while 311 and 312 form another whose equal ends
        // shrink to a single 2. Id 1001 has no row and appears in neither text. For id 2, 5000 /
        // 10,000 gives 0.5.
        var attributes = new ActorAttribute { { 101, 4L }, { 102, 9L }, { 311, 2L }, { 312, 2L }, { 1001, 1L }, { 2, 5000L } };

        Assert.Equal(["Attack +2", "Attack +4-9", "Luck +0.5"], EquipHelper.GetEquipCustomBaseDes(attributes));
        Assert.Equal("Attack: 4-9;Luck: 0.5\n", EquipHelper.GetEquipBaseDes(attributes, null));
        // Sorting puts the luck line first. Its name keeps the placeholder, with the value apart,
        // and IsMiddle is true for this text, where the placeholder stands between words.
        var line = EquipHelper.GetEquipBaseDesItemArray(attributes, needSort: true)[0];
        Assert.Equal(("Has {0} luck", "0.5", true), (line.PropName, line.ValueStr, line.IsMiddle));
    }

    /// <summary>
    /// With the format % a number is divided by ten, and a lone one keeps its decimal, as in 2.0. A
    /// range in brackets is converted at both ends and the words around it are dropped. Text
    /// without a number, or a format without %, passes unchanged.
    /// </summary>
    [Theory]
    [InlineData("{0:%}", "20", "2.0")]
    [InlineData("{0:%}", "about [10-25] more", "[1-2.5]")]
    [InlineData("{0:%}", "some", "some")]
    [InlineData("{0}", "25", "25")]
    public void The_formatter_writes_tenths(string format, string value, string expected) =>
        Assert.Equal(expected, string.Format(new AttrDescFormatter(), format, value));
}
