using System.Numerics;
using Hearth;
using Kiln.Harness;
using Net;
using zr.Equip;
using zr.ui;

namespace Kiln.Play.Tests.Goods;

/// <summary>Widgets and helpers around goods that no window of the sample world uses.</summary>
public sealed class GoodsWidgetTests
{
    [Fact]
    public void A_dragged_object_settles_only_on_a_free_place_of_its_tag()
    {
        using var game = WorldGame.Enter();
        var board = Widget(game.Find("UIMainmapWindow")!, "Board", 0, 600);
        board.AddComponent<Image>();
        var tool = board.AddComponent<DragUITools>();
        tool.m_DragClickRange = 0.4f;
        var places = Enumerable.Range(0, 4).Select(place => Widget(board, $"Place{place}", place * 150 - 225)).ToArray();
        foreach (var (number, place) in places.Index())
            tool.AddPlacePoint(place, number == 3 ? 2 : 1);
        var piece = Widget(board, "Piece", -225);
        tool.AddDragPoint(piece, places[0], 1);
        tool.AddDragPoint(Widget(board, "Other", 75), places[2], 1);
        game.Step();

        (int To, int Ends, bool Counts, DragUITools.FailType Why)[] drops =
        [
            (3, 0, false, DragUITools.FailType.TagAtypism), (2, 0, false, DragUITools.FailType.PlacePoinIsOccupy),
            (1, 1, true, DragUITools.FailType.NoChange), (3, 1, false, DragUITools.FailType.TagAtypism),
        ];
        foreach (var (to, ends, counts, why) in drops)
        {
            game.Drag(game.ScreenPointOf(piece), game.ScreenPointOf(places[to]) + new Vector2(20, 10), seconds: 1);
            game.Step(0.5f);
            Assert.Equal((counts, (int)why), (tool.GetSelectAndPlaceObj(out _, out _, out var reason), reason));
            Assert.True(Vector3.Distance(places[ends].Transform.Position, piece.Transform.Position) < 0.001f);
        }
    }

    [Fact]
    public void A_handbook_entry_is_grey_until_it_has_a_star_and_reports_each_choice_once()
    {
        using var game = WorldGame.Enter();
        var entry = Widget(game.Find("UIMainmapWindow")!, "Entry", 0);
        entry.AddComponent<Image>();
        entry.AddComponent<Toggle>();
        var picture = Widget(entry, "Picture", 0).AddComponent<RawImage>();
        var slot = entry.AddComponent<UIHandBookItemSlot>();
        var chosen = new List<int>();
        slot.OnHandBookItemClick = id =>
        {
            chosen.Add(id);
            return true;
        };

        slot.SetHandBookInfo(7, "Ember", 0, false, false);
        slot.SetHandBookPicture("Assets/Res/L_Effects/Textures/GoodsEmber.png");
        game.StepUntil(() => picture.Texture is not null && picture.Material.GetFloat("_Grey") == 0, "is greyed", 3);
        var grey = picture.Material;
        slot.SetHandBookStars(1);
        game.Step(0.1f);
        Assert.Equal(1, picture.Material.GetFloat("_Grey"));
        Assert.False(grey.IsAlive());

        game.Click("Entry");
        slot.SetToggleOn(true);
        slot.SetToggleOn(false);
        Assert.Equal([7, 7], chosen);
    }

    [Fact]
    public void A_roll_ends_on_the_exact_number_however_large()
    {
        using var game = WorldGame.Enter();
        var roll = Widget(game.Find("UIMainmapWindow")!, "Roll", 0).AddComponent<UIRollNumWidget>();
        var label = Widget(roll.SceneObject, "NumLabelAdd", 0).AddComponent<Label>();
        var ends = 0;
        roll.mOnFinish = (_, _) => ends++;
        roll.Show(0, 1_000_000_001, 1);
        game.Step(1);
        Assert.Equal(("1000000001", 1), (label.Text, ends));
    }

    [Fact]
    public void A_slot_that_is_reused_while_its_icon_loads_shows_the_last_one_or_none()
    {
        using var game = WorldGame.Enter();
        var placeholder = Widget(game.Find("UIMainmapWindow")!, "Reward", 0);
        var slot = UIItemNewSlot.ReplaceItemTemplate_static(placeholder, true, isCircle: true)!;
        Fill(slot, 4244);
        slot.Clear();
        game.Step(0.5f);
        Assert.Null(game.Find("Reward/GoodsRawImage"));

        Fill(slot, 1001);
        Fill(slot, 4112);
        game.Step(0.5f);
        Assert.Equal(zr.GoodsHelper.GetIconInfo(4112).IconRect, slot.MainTexture!.UvRect);
        Assert.Equal("Bag@GoodsQuality2", slot.mQualityImage!.Sprite!.Name);

        var clicks = "";
        slot.SetDoubleClick(_ => clicks += "double ", _ => clicks += "single ", true, 0.3f);
        game.Click("Reward");
        game.Click("Reward");
        game.Click("Reward");
        game.Step(0.5f);
        Assert.Equal("double single ", clicks);
    }

    [Fact]
    public void A_slot_forgets_the_last_goods_and_from_the_pool_also_its_settings()
    {
        using var game = WorldGame.Enter();
        var slot = UIItemNewSlot.ReplaceItemTemplate_static(Widget(game.Find("UIMainmapWindow")!, "Reward", 0), true, isCircle: false)!;
        game.Receive(new S2CGoodsCd { cds = { new PkgGoodsCd { cd_id = 1, time = zr.Game.Instance.ServerTime } } });
        slot.SetShowCdImage(true);
        Fill(slot, 1001);
        Assert.NotNull(game.Find("Reward/CDImage"));
        Fill(slot, 3001);
        Assert.Null(game.Find("Reward/CDImage"));

        slot.SetTitleDesc("Today");
        slot.SetMercenaryUserCount("3", true);
        slot.SetCanNotUse(true);
        slot.Dispose();
        Fill(slot, 1001);
        Assert.Equal("", game.Read("Reward/TitleDesc"));
        Assert.All(["CDImage", "MercenaryUserCount", "UnavailImage"], mark => Assert.Null(game.Find("Reward/" + mark)));
    }

    [Fact]
    public void Attributes_merge_by_kind_and_are_listed_best_first()
    {
        using var game = WorldGame.Enter();
        var lines = new EquipAttributes();
        lines.AddValue(102, [10], true);
        lines.AddValue(103, [450], true);
        lines.AddValue(201, [5], true);
        Assert.Equal((2, 5u + 3), (lines.Length, lines.Score));
        Assert.Matches("^<[^>]+>Stronger skills \\+4.5%</color>\n<[^>]+>Health \\+15</color>$", EquipHelper.GetLegendAttrStr(lines));
        Assert.Equal(["Stronger skills", "4.5%"], EquipHelper.GetSubAttrDescList(lines[1]));

        var sum = new Attributes { [5] = 3 };
        var part = new Attributes(new Attributes(sum));
        part.AddAttr(5, 10);
        Assert.Equal(13u, sum[5]);
        part.DetachFromParent();
        Assert.Equal((3u, 10u), (sum[5], part[5]));
    }

    [Fact]
    public void A_tip_has_one_attack_range_before_its_other_lines()
    {
        using var game = WorldGame.Enter();
        var attributes = new zr.ActorAttribute();
        foreach (var (id, value) in new (uint, long)[] { (311, 3), (312, 9), (101, 7), (102, 7) })
            attributes.Add(id, value, true, 0);
        Assert.Collection(EquipHelper.GetEquipCustomBaseDes(attributes), line =>
            Assert.Matches("3.+9", line), line => Assert.Equal("Attack +7", line));
        Assert.Matches("^<color=red>[^0-9]*7[^0-9]*$", EquipHelper.GetEquipBaseDes(attributes, "<color=red>"));
    }

    [Fact]
    public void A_script_changes_what_a_figure_holds_only_at_places_that_show()
    {
        const uint hand = 1, coat = 2;
        using var game = WorldGame.Enter();
        Assert.Equal(0u, EquipHelper.ChangeEquipPart(game.Player.UID, Looks.Figures.BridgeHammer, coat));
        Assert.Equal(Looks.Figures.BridgeHammer, EquipHelper.ChangeEquipPart(game.Player.UID, Looks.Figures.BridgeHammer, hand));
        game.StepUntil(() => BagTests.HasHammer(game), "held the hammer", 3);
    }

    private static void Fill(UIItemNewSlot slot, uint goods) =>
        slot.setItemInfo((LuaTable)LuaScriptMgr.Instance.DoString($"return require('Goods.Goods').Of({goods})", "test")[0]!, default);

    private static SceneObject Widget(SceneObject parent, string name, float x, float side = 80)
    {
        var widget = new SceneObject(name, parent.Transform) { Layer = parent.Layer };
        var rect = widget.AddComponent<RectTransform>();
        (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(side), new Vector2(x, 0));
        return widget;
    }
}
