/*
 * Checks the readers that turn goods into text and lists: lines for equipment attributes, attack
 * ranges, market categories and offers for real money. Each test writes the rows it needs, loads
 * the readers and compares the finished text or order. Several expected orders differ from the
 * order of the rows, so they show the sorting as well as the reading.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>Attributes of equipment, the market, and what real money buys.</summary>
public class GoodsTableTests
{
    /// <summary>
    /// Each kind formats one value: 2 makes 1250 into 12.5%, 1 divides 15000 by 10000, and 0 leaves
    /// the number as it is. A placeholder without a value becomes blank, but with no values at all
    /// the whole line is empty. Doubled braces and widths work as in string.Format.
    /// </summary>
    [Theory]
    [InlineData("2", "+{0}", "+12.5%", 1250)]
    [InlineData("1", "+{0}", "+1.5", 15000)]
    [InlineData("[0,9,0]", "{0}/{1}", "7/8", 7, 8)]
    [InlineData("[0,0]", "{0}/{1}", "7/", 7)]
    [InlineData("[0,0]", "up to {1}", "up to 8", 7, 8)]
    [InlineData("[0]", "+{0}", "")]
    [InlineData("[0]", "{{{0,3}}}", "{  7}", 7)]
    public void Attribute_lines_are_filled_with_their_values(string kinds, string text, string line, params int[] values)
    {
        // Kinds given without brackets are wrapped here, so that a short case still makes a list.
        using var world = new TableWorld($"""
            data_equip_sub_attr(id INT, desc TEXT, attr_type TEXT)
            3|{text}|{(kinds[0] == '[' ? kinds : $"[{kinds}]")}

            data_exotic(id INT, attr INT, args TEXT, val FLOAT, sub_attr_id INT, attr_color_type TEXT)
            301|1||2|3|[[0,1],[100000,200000]]
            """);
        var lines = world.Load<DBEquipSubAttr>("data_equip_sub_attr");
        var attribute = Assert.Single(world.Load<DBEquipAttr>("data_exotic").GetAttrDataByGroupId(3)!);
        Assert.Equal(line, lines.GetSubAttrDescEx(attribute, "", 3, out var colour, values.Select(value => (uint)value).ToArray()));
        // None of the values lies in either range of attr_color_type, 0 to 1 or 100000 to 200000,
        // so the colour is 0.
        Assert.Equal(0u, colour);
    }

    [Fact]
    public void A_quality_range_with_a_blank_is_ignored()
    {
        using var world = new TableWorld("""
            data_exotic(id INT, attr INT, args TEXT, val FLOAT, sub_attr_id INT, attr_color_type TEXT)
            301|1||2|3|{{0, 99},{5,9}}
            """);
        // The space in "{0, 99}" makes that range unreadable. It is dropped, and the range from 5
        // to 9 becomes the only one.
        Assert.Equal(5u, Assert.Single(world.Load<DBEquipAttr>("data_exotic").GetAttrData(301)!.ColorType).Min);
    }

    [Fact]
    public void Two_attributes_of_a_group_form_one_attack_range()
    {
        using var world = new TableWorld("""
            data_attrs(id INT, atk_group INT, macro TEXT)
            101|1|ATK_MIN
            102|1|ATK_MAX
            103|2|ALONE
            """);
        var attributes = world.Load<DBAttrs>("data_attrs");
        var player = new ActorAttribute();
        foreach (var (id, value) in new[] { (101u, 9), (102u, 3), (103u, 5) })
            player.Add(id, new PlainAttribute { Id = id, Value = value });
        var group = attributes.GetAtkGroupItem(player)!;
        // The attribute marked as minimum has 9 and the maximum has 3, yet the text puts the
        // smaller one first. Equal ends give a single number, as the last check shows.
        Assert.Equal((1u, "3-9"), (group.GroupId, attributes.GetAtkStr(player, group)));
        Assert.True(attributes.IsAtkGroupAttr(103));
        Assert.Equal("5", attributes.GetGroupStr(5, 5));
    }

    [Fact]
    public void The_market_lists_categories_with_their_entries()
    {
        using var world = new TableWorld("""
            data_market_filter(key1 INT, key2 INT, sort_id INT, is_show_step INT)
            3|2|5|0
            3|0|20|1
            3|1|1|0
            1|0|10|0
            """);
        var market = world.Load<DBMarketFilter>("data_market_filter");
        Assert.Equal([1u, 3u], market.mSortInfos.Select(category => category.Key1));
        // The entry with key2 0 leads its category, although its sort_id of 20 is the highest
        // there. That same 20 places category 3 after category 1, which has 10.
        Assert.Equal([0u, 1u, 2u], market.mSortInfos[1].OneDBMarketFilterArray.Select(entry => entry.Key2));
        Assert.True(market.GetOneInfo(3, 2)!.IsShowStep && !market.GetOneInfo(1, 0)!.IsShowStep);
    }

    [Fact]
    public void Offers_come_from_the_stores_channel_with_limited_ones_first()
    {
        // Row 3 is not shown and row 4 belongs to another channel, so neither becomes an offer.
        // Offer 2 has a gid and comes before offer 1 in spite of its higher sort_id.
        using var world = new TableWorld("""
            data_pay(id INT, channel TEXT, rmb_low TEXT, gid INT, good_ids TEXT, good_num TEXT, sort_id INT, is_show INT)
            1|undefined|6|0|{101,102,103}|{5,6}|1|1
            2|undefined|30.5|5|{}||2|1
            3|undefined|1|0|||0|0
            4|elsewhere|1|0|||0|1

            data_pay_product(product_id TEXT, rmb_low TEXT, channel TEXT)
            kiln.six|6|undefined
            kiln.one|1.00|undefined
            """);
        var offers = world.Load<DBPay>("data_pay").PayItemList;
        Assert.Equal([(2u, 30.5f), (1u, 6f)], offers.Select(item => (item.Id, item.RmbLow)));
        // There are three goods but only two counts, so the third count is 1. Empty braces give
        // null and not an empty list.
        Assert.Equal([(101u, 5u), (102u, 6u), (103u, 1u)], offers[1].TreasureGID!.Select(pair => (pair.Key, pair.Value)));
        Assert.Null(offers[0].TreasureGID);

        var products = world.Load<DBPayProduct>("data_pay_product");
        Assert.Equal("kiln.six", products.getProductInfo(6)!.ProductId);
        // The price 1.00 in the row is not found by 1, which fits a comparison of texts, so prices
        // must be written in their shortest form.
        Assert.Null(products.getProductInfo(1));
        // The region is part of the search: the price found a moment ago leads to no product once
        // the region is another.
        Const.Region = RegionType.HKTW;
        Assert.Null(products.getProductInfo(6));
    }
}
