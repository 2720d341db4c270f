/*
 * Checks item slots, portraits, bubbles and handbook entries by the child objects they show, the
 * texts they carry and the grey value of their materials. Signs that come with time or loading are
 * awaited with StepUntil, whose last argument limits the wait. Some steps put new goods into a
 * slot that has already shown others, so signs and pictures of the earlier goods must go.
 */
using Hearth;
using Kiln.Gallery;
using zr.ui;

namespace Kiln.Play.Tests.Widgets;

/// <summary>The small pictures of goods and roles: their signs, cooldowns and late images, and what a click on them does.</summary>
public sealed class SlotTests() : WidgetPageTest(WidgetPages.Slots)
{
    [Fact]
    public void Slots_show_their_signs_and_follow_the_servers_clock()
    {
        Assert.Equal(("Rare", "Half price"), (Game.Read("Signed/AngleSignText"), Game.Read("Cheap/Discount")));
        Assert.All(["Rare/RareIcon", "New/NewSign", "Fashion/FashionBg", "Soon/Overdue", "Gone/ExpiredImage", "Prices/Icon"],
            mark => Assert.NotNull(Game.Find(mark)));
        Game.Step(1);
        // The last digit stays open because the countdown runs on while the test steps.
        Assert.StartsWith("00:0", Game.Read("Cell/Text"));
        Game.Shot("slots");

        // The same wait serves two cards: Soon trades its overdue sign for the expired one, and by
        // then the cell's countdown must have given way to its unlock text.
        Game.StepUntil(() => Game.Find("Soon/ExpiredImage") is not null, "expires", 7);
        Assert.Null(Game.Find("Soon/Overdue"));
        Assert.Equal(zr.TextHelper.GetConstText("BAG_UNLOCK1"), Game.Read("Cell/Text"));
        Game.Click("Locked/Cell");
        Assert.NotNull(Game.Find("Cell/CDImage"));

        // A rarity that has no icon.
        var goods = LuaScriptMgr.Instance.DoString(
            "local goods = require('Goods.Goods').Of(3007) goods.GetRare = function() return 2 end return goods", "test");
        // This slot showed a RareIcon at the start of the test, so the new goods must take the old
        // icon away. Overriding GetRare in Lua gives the rarity 2 without touching the tables.
        Get<UIItemNewSlot>("Signs/Rare").setItemInfo((LuaTable)goods[0]!, default);
        Assert.Null(Game.Find("Rare/RareIcon"));
    }

    [Fact]
    public void Prices_presses_portraits_and_bubbles_react_to_the_pointer()
    {
        Assert.Equal((true, false), (IsGrey("Short/GoodsRawImage"), IsGrey("Plain/GoodsRawImage")));
        Game.Click("Marks/Checked");
        Assert.False(IsGrey("Checked/GoodsRawImage"));

        Game.Click("Portraits/Button");
        Game.StepUntil(() => IsGrey("Portraits/RoleHead") && IsGrey("UIPhotoFrameWidget/Image"), "greyed head and frame", 2);
        Assert.False(Get<Image>("Bubbles/Bubble").Enabled);
        Game.Click("Bubble/Text");
        Assert.True(Get<Image>("Bubbles/Bubble").Enabled);

        // Counts by name, since the panel may hold other images besides the stars.
        Assert.Equal(3, Game.Find("Entry2/StarPanel")!.GetComponentsInChildren<Image>().Count(star => star.Name == "Star"));
        Assert.Equal("7", Game.Read("Entry3/StarPanel2"));
        Game.Click("Entry2");
        Assert.Equal("Glaze", Report("Handbook"));

        var calls = 0;
        Game.ExpectErrors("no tips today");
        // The callback counts before it throws, so the count shows that one click calls it once,
        // even though it fails. The one-second step outlasts the 0.3 given here.
        Get<UIItemNewSlot>("Prices/Plain").SetDoubleClick(
            null, _ => throw new InvalidOperationException("no tips today, " + ++calls), useDoubleClick: true, 0.3f);
        Game.Click("Prices/Plain");
        Game.Step(1);
        Assert.Equal(1, calls);

        Game.Click("Short/NoNum");
        Game.StepUntil(() => Game.Find("UIGoodsGetWayWindow/Way1") is not null, "showed the way", 2);
        Game.Click("Prices/Pressed");
        Game.StepUntil(() => Game.Find("UIGoodsTipsWindow/Panel") is not null, "showed the tips", 2);
    }

    [Fact]
    public void A_picture_that_arrives_after_its_slot_was_reused_is_dropped()
    {
        const uint withEffect = 4244, tea = 1001;
        var slot = Get<UIItemNewSlot>("Signs/Rare");
        // Both goods are set with no step between them, so the first picture can still be on its
        // way when tea takes the slot. The end state must be tea's part of the texture.
        foreach (var goods in new[] { withEffect, tea })
            slot.setItemInfo((LuaTable)LuaScriptMgr.Instance.DoString($"return require('Goods.Goods').Of({goods})", "test")[0]!, default);
        var entry = Get<UIHandBookItemSlot>("Entry2");
        entry.SetHandBookPicture("Assets/Res/L_UI/Textures/Buffs/Slimed.png");
        // Setting new info straight after asking for a picture must cancel that picture: the
        // texture is still null a second later.
        entry.SetHandBookInfo(9, "Another", 1, false, false);
        Game.Step(1);
        Assert.Equal(zr.GoodsHelper.GetIconInfo(tea).IconRect, slot.MainTexture!.UvRect);
        Assert.Null(entry.GetHandBookPicture()!.Texture);
    }

    /// <summary>
    /// The scale runs backwards: 0 in _Grey means grey, and any other value counts as coloured.
    /// </summary>
    private bool IsGrey(string path) => Get<Graphic>(path).Material.GetFloat("_Grey") == 0;
}
