/*
 * Checks the life bars of selected beasts and the damage numbers over them. Select puts a made-up
 * beast next to the player, gives it a known amount of life and fires the selection event that
 * brings up its bar. The tests then change CurLife directly and read the sliders and texts.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui;
using static zr.FightEffectHelp;

namespace Kiln.Play.Tests.Display;

/// <summary>Bars and numbers of a fight.</summary>
public sealed class FightDisplayTests
{
    private const uint Clodling = 2001;
    private const uint OldCraquelure = 2101;

    [Fact]
    public void The_selected_beast_has_a_bar_that_disappears_with_it()
    {
        using var game = WorldGame.Enter();
        var beast = Select(game, Clodling);
        beast.CurLife = beast.FullLife / 2;
        UIWidgetHelp.Instance.ShowDamageValue_Critic(321, 1, false, beast, game.Player.Position, FightEffectType.CriticEnemyDamage);
        game.Step(0.4f);
        game.Shot("beast");
        Assert.True(game.Sees("321"));
        // The foreground shows the new life at once, while the second slider trails behind. After
        // 0.4 seconds it is halfway from 1 to 0.5.
        Assert.Equal(0.5f, Bar("Foreground").Value, 0.01f);
        Assert.Equal(0.75f, Bar("Slider").Value, 0.05f);

        // Life above the maximum must not push the bar beyond full.
        beast.CurLife = beast.FullLife * 3;
        Assert.Equal(1, Bar("Foreground").Value);

        game.Receive(new Net.S2CNwarDisappear { uuid = beast.UID.obj_idx });
        game.StepUntil(() => game.Find("HeadBar/Bar") is null && !game.Sees("321"), "loses bar and number");

        Slider Bar(string name) => game.Find("HeadBar/" + name)!.GetComponent<Slider>()!;
    }

    [Fact]
    public void A_boss_loses_its_life_layer_by_layer()
    {
        using var game = WorldGame.Enter();
        var boss = Select(game, OldCraquelure);
        var layers = DBManager.Instance.GetDB<DBActor>()!.GetData(OldCraquelure)!.hp_bar_count;
        Assert.Equal($"x{layers}", game.Read("HpBarCountText"));

        // Leaves one and a half layers of life. With 10 layers of 6000 each, for example, that is
        // 60000 * 3 / 20 = 9000, so the second layer is on top and half full.
        boss.CurLife = boss.FullLife * 3 / (2 * layers);
        game.StepUntil(() => game.Read("HpBarCountText") == "x2", "comes to the second layer", within: 1);
        game.Step(0.5f);
        game.Shot("boss");
        Assert.Equal(0.5f, game.Find("ForegroundSlider")!.GetComponent<Slider>()!.Value, 0.01f);
        Assert.Null(game.Find("TRSysBtns/301"));
    }

    /// <summary>
    /// Full life is assigned first and current life after it, so the beast starts with a full bar
    /// whatever its table says.
    /// </summary>
    private static Actor Select(WorldGame game, uint actor)
    {
        game.ShowBeast(WorldGame.FirstMadeUpBeast, actor, game.Player.Position + new Vector3(3, 0, 2));
        var beast = game.StepUntilShown(WorldGame.FirstMadeUpBeast);
        beast.CurLife = beast.FullLife = 60_000;
        ClientEventMgr.FireWith(ClientEvent.CE_SELECTACTOR_CHANGE, beast.GetActorComp());
        return beast;
    }
}
