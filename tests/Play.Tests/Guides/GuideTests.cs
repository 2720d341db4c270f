using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Protocol;
using zr;
using zr.ui.wui;
using static Kiln.Play.Tests.Guides.Pupil;

namespace Kiln.Play.Tests.Guides;

/// <summary>The sample's guides, followed by doing what they point at.</summary>
public sealed class GuideTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_role_learns_to_walk_and_is_led_to_its_first_task_once(bool usesKeys)
    {
        using var pupil = new Pupil(Walking);
        var game = pupil.Game;
        var start = game.Player.Position;
        pupil.WaitFor(Walking, 1);
        if (usesKeys)
            game.Press(KeyCode.W, 0.3f);
        else
            pupil.DoAsShown();
        Assert.NotEqual(start, game.Player.Position);
        Assert.NotEqual(1u, Manager.PlayingGuideStep?.StepId);

        pupil.WaitFor(Walking, 2);
        game.Step(6);
        Assert.False(game.Sees("your feet will know the way"), "the card's own advice lies under the pointer");
        Follow(pupil, Walking, from: 2, to: 2);
        game.StepUntil(() => Story.Newcomer.IsInDialog, "talks to Luma");

        game.LogOutAndIn();
        game.Step(2);
        Assert.True(pupil.IsLeftAlone);
    }

    [Fact]
    public void Whoever_clicks_the_card_before_he_is_told_to_is_not_told_after_the_talk()
    {
        using var pupil = new Pupil(Walking);
        pupil.WaitFor(Walking, 1);
        new Story.Newcomer(pupil.Game).PlayThrough(101);
        pupil.Game.Step(1);
        Assert.True(pupil.IsLeftAlone);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void The_first_blow_is_explained_in_a_pause_and_struck_through_the_copy_of_the_button(bool isPcEdition, bool usesKey)
    {
        using var pupil = new Pupil(FirstBlow, new()
        {
            BeforeStart = isPcEdition ? server => ComputerEdition.Use(KilnSettings.Current, "Steam", server) : null,
        });
        var game = pupil.Game;
        pupil.WaitFor(FirstBlow, 1);
        Assert.True(InstanceHelper.InstanceIsInState(GameState.GS_IN_PAUSE));
        Assert.True(game.Sees("These buttons are your hands"));
        var figure = GuideWindow.FindChild<UIPreviewTexture>("PreviewCamera")!.mSceneObject;
        Assert.True(figure.IsAlive());
        var bright = pupil.Part("HollowRegion")!.GetComponent<Image>()!.Material.GetVector(
            ShaderProperty.Id("_Region")) * new Vector4(1280, 720, 1280, 720);
        AssertSame(OnScreen(game.Find("Display/StrikeRegion")!), Rect.FromMinMax(new Vector2(bright.X, bright.Y), new Vector2(bright.Z, bright.W)));

        if (usesKey)
            game.Press(KeyCode.E);
        else
            pupil.DoAsShown();
        pupil.WaitFor(FirstBlow, 2);
        Assert.True(game.IsInPlay);
        Assert.False(figure.IsAlive());
        // Neither the figure's lamp nor the sun may shine into the character window.
        Assert.DoesNotContain(WorldGame.Shown<Light>(), light => (light.CullingMask & Layers.MaskOf(Layers.UIPreview)) != 0);

        if (usesKey)
        {
            // The key of any other button is dead.
            var place = game.Player.Position;
            game.Press(KeyCode.E);
            game.Step(0.5f);
            Assert.Equal(place, game.Player.Position);
            game.Press(KeyCode.F);
        }
        else
        {
            pupil.DoAsShown();
        }
        game.StepUntil(() => game.Player.IsAttacking(), "strikes", within: 3);
        AssertOver(pupil, FirstBlow);
    }

    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(1600, 680, true)]
    public void The_opening_fits_its_widget_clicks_beside_it_do_nothing_and_Escape_closes_what_it_asks_to(int width, int height, bool usesEscape)
    {
        using var pupil = new Pupil(NewSkill, new() { Size = (width, height) });
        var game = pupil.Game;
        for (var step = 1u; step <= 3; step++)
        {
            pupil.WaitFor(NewSkill, step);
            Assert.False(game.Sees("Done: Learn to Strike"), "the finished task is told behind the guide");
            if (pupil.Part("HollowRegion") is not null)
            {
                pupil.ClickBeside();
                continue;
            }

            var target = OnScreen(GuideWindow.CurrentGuideObject!.TargetObject);
            AssertSame(target, OnScreen(pupil.Part("TargetMaskTarget")!));
            AssertSame(target, OnScreen(GuideWindow.CurrentGuideObject.CopyObj!));

            var place = game.Player.Position;
            pupil.ClickBeside();
            game.Click(target.Center + new Vector2(target.Width, 0));
            game.Step(0.5f);
            Assert.Equal((step, place), (Manager.PlayingGuideStep!.StepId, game.Player.Position));
            Assert.Null(UIManager.Instance.GetWindow("UIBagWindow"));
            if (usesEscape && step == 3)
                game.Press(KeyCode.Escape);
            else
                pupil.DoAsShown();
        }

        AssertOver(pupil, NewSkill);
        Assert.True(game.Sees("Done: Learn to Strike"));
        Assert.Null(UIManager.Instance.GetWindow("UISkillWindow"));
        Assert.False(game.Player.IsWalking());

        // The time in which a window covers the note does not count.
        UIManager.Instance.ShowSysWindow("UIBagWindow");
        game.Step(5);
        UIManager.Instance.CloseSysWindow("UIBagWindow");
        game.Step(0.5f);
        Assert.True(game.Sees("Done: Learn to Strike"));
    }

    [Fact]
    public void The_new_weapon_of_the_vocation_is_put_on()
    {
        const uint staff = 4121;
        using var pupil = new Pupil(Equipment, new() { Vocation = 2, Language = "KOREAN" });
        pupil.WaitFor(Equipment, 1);
        Assert.True(pupil.Game.Sees("가방에 들어 있답니다"));
        pupil.DoAsShown();
        pupil.WaitFor(Equipment, 2);
        Assert.NotNull(pupil.Part("BetterImage"));
        Follow(pupil, Equipment, from: 2, to: 3);
        Assert.Equal(1u, HostLuaBridge.GetGoodsNum(staff, GameConst.BAG_TYPE_INSTALL_1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Any_touch_ends_the_auto_fight_guide_but_only_one_on_the_button_starts_the_fight(bool isOnTarget)
    {
        using var pupil = new Pupil(FightingAlone);
        pupil.WaitFor(FightingAlone, 1);
        if (isOnTarget)
            pupil.DoAsShown();
        else
            pupil.Game.Click("SkillBar/TargetButton");
        AssertOver(pupil, FightingAlone);
        Assert.Equal(isOnTarget, InstanceManager.Instance.IsAutoFighting);
    }

    [Theory]
    [InlineData(Equipment, KeyCode.B)]
    [InlineData(FightingAlone, KeyCode.Z)]
    public void The_key_of_a_button_counts_as_the_click_that_a_guide_waits_for(uint guide, KeyCode key)
    {
        using var pupil = new Pupil(guide);
        pupil.WaitFor(guide, 1);
        Const.IsPCRelease = true;
        pupil.Game.Press(key);
        if (guide == Equipment)
        {
            pupil.WaitFor(Equipment, 2);
            return;
        }
        AssertOver(pupil, guide);
        Assert.True(InstanceManager.Instance.IsAutoFighting);
    }

    [Fact]
    public void Every_path_of_both_step_tables_leads_to_a_widget()
    {
        using var game = WorldGame.Enter();
        var paths = PathsIn("guide_step");
        Assert.NotEmpty(paths);
        // The main displays of all editions are made from one template.
        Assert.Equal(paths.Select(path => path.Replace("UIMainmapWindow:", "UIPCMainmapWindow:")), PathsIn("pc_guide_step"));

        foreach (var path in paths)
        {
            var window = path.Split(':')[0];
            if (window == "UIEquipmentTipsWindow")
                LuaScriptMgr.Instance.DoString("zr.GoodsHelper.ShowGoodsTips(require('Goods.Goods').Of(4111))", "test");
            else if (UIManager.Instance.GetExistingWindow(window) is null)
                UIManager.Instance.ShowWindow(window);
            game.StepUntil(() => Manager.GetWidgetByPath(path) is not null, $"finds {path}", within: 1);
        }
    }

    internal static void AssertOver(Pupil pupil, uint guide)
    {
        pupil.Game.Step(0.5f);
        Assert.Contains(guide, pupil.FinishedOnServer);
        Assert.True(pupil.IsLeftAlone);
        Assert.False(Manager.IsPlayingGuideStep);
    }

    private static List<string> PathsIn(string table) =>
    [
        .. Directory.GetFiles(Path.Join(PackedWorld.Content, "tables"), table + ".*", SearchOption.AllDirectories).Order()
            .SelectMany(file => File.ReadAllText(file).Split(',', '"', '\n')).Where(cell => cell.StartsWith("UI") && cell.Contains(':')),
    ];

    private static void Follow(Pupil pupil, uint guide, uint from, uint to)
    {
        for (var step = from; step <= to; step++)
        {
            pupil.WaitFor(guide, step);
            pupil.DoAsShown();
        }
        AssertOver(pupil, guide);
    }

    private static void AssertSame(Rect expected, Rect actual) =>
        Assert.True(Vector2.Distance(expected.Min, actual.Min) + Vector2.Distance(expected.Max, actual.Max) < 2, $"{actual} is not {expected}");
}
