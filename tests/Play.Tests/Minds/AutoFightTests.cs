/*
 * Plays auto-fight from the player's side: the tests prepare a role on the sample server, start
 * the fight mostly by clicking its button, and step the game while they watch what client and
 * server report. Time is the game's own clock, which moves on as the game is stepped, so each wait
 * is a loop of steps. AmongFrogs builds the common starting place, while the tests about tea use
 * the arena. Code passed to OnServer changes the server's state, and a few steps afterwards let
 * the client learn of it.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Play.Tests.Minds;

/// <summary>Auto-fight, played against the sample server.</summary>
public sealed class AutoFightTests
{
    private const uint Lake = 1002, Frogs = 202, AfterTheClodlings = 106, FiveFrogs = 108, WarmTea = 1001, Whistle = 3102, Lantern = 1;
    /// <summary>
    /// StrongTea and Lake are both 1002 but are different kinds of id: one counts goods, the other
    /// names a scene for GoTo.
    /// </summary>
    private const uint Shardlands = 1003, BeforeBridge = 301, Bridge = 110, StrongTea = 1002, Coins = 11;
    private const string Button = "AutoFightButton/Button";

    /// <summary>
    /// The runs of 600 seconds are explicit, so they start only when asked for.
    /// </summary>
    [Theory]
    [InlineData(1u, 90), InlineData(2u, 90), InlineData(3u, 90)]
    [InlineData(1u, 600, Explicit = true), InlineData(2u, 600, Explicit = true), InlineData(3u, 600, Explicit = true)]
    public void Each_vocation_fights_alone_grows_and_never_idles_beside_a_foe(uint vocation, float seconds)
    {
        using var game = AmongFrogs(vocation);
        var level = game.Player.Level;
        var deaths = 0;
        // Both handlers are registered before the click, so that the first blows and deaths count
        // too.
        Game.Instance.On<S2CNwarUnitDead>(_ => deaths++);
        var lanternCasts = 0;
        Game.Instance.On<S2CNwarSkill>(echo => lanternCasts += echo.ori_type == Damage.CastByPet ? 1 : 0);
        game.Click(Button);

        var idleSeconds = 0f;
        for (var end = Application.Clock.Time + seconds; Application.Clock.Time < end;)
        {
            game.Step();
            var isIdle = game.Player.IsIdle() && AIHelper.GetMonsterListByRange(game.Player.Position, 5).Count > 0;
            // Only unbroken idleness adds up: after 2.9 idle seconds, a single frame of action, or
            // one without a monster within 5, starts again from zero.
            idleSeconds = isIdle ? idleSeconds + Application.Clock.Delta : 0;
            // Checked in every frame, so the test stops at the moment when the role has stood idle
            // for over three seconds.
            Assert.InRange(idleSeconds, 0, 3);
        }

        game.Shot("auto-fight-" + vocation);
        Assert.False(game.Player.IsDead());
        Assert.True(deaths >= 10, $"only {deaths} beasts fell");
        Assert.True(lanternCasts >= 3, $"the lantern cast {lanternCasts} times");
        Assert.True(game.Player.Level > level);
    }

    [Theory]
    [InlineData(1u, 1120u), InlineData(2u, 1240u)]
    public void A_hurt_player_protects_himself_on_the_spot_before_he_runs_to_the_foe(uint vocation, uint skill)
    {
        const uint PracticePot = 2000, NotYetTea = 55;
        using var game = WorldGame.Enter(new() { Vocation = vocation, Prepare = (master, player) => master.SkipToTask(player, 114) });
        game.GoTo(Lake);
        game.OnServer((master, player) =>
        {
            // With the map emptied, the pot six away is the foe he would run to.
            Sample.Server.GameMaster.Empty(player.Map!);
            var pot = master.Spawn(player, PracticePot, 0, 6);
            // Asks for the damage that leaves 55 percent: with 1000 of 1000 health that is 1000 -
            // 550 = 450. Multiplying before dividing keeps whole numbers from rounding 55 / 100 to
            // zero.
            game.Server.Get<Sample.Server.Life>().Hurt(player, player.Health - player.MostHealth * NotYetTea / 100, pot);
        });
        game.Step(0.5f);
        var start = game.Player.Position;
        game.Click(Button);
        // The proof of protection is a buff on the server's player whose row has the same id as
        // the expected skill.
        game.StepUntil(() => game.ServerPlayer.Buffs.Exists(buff => buff.Row.Id == skill), "protects himself", within: 5);
        // The pot is six away, so a role that ran first would have left this circle of one.
        Assert.InRange(Vector3.Distance(start, game.Player.Position), 0, 1);
    }

    [Fact]
    public void Auto_fight_gives_way_to_the_player_goes_on_where_he_stops_and_ends_with_its_button()
    {
        using var game = AmongFrogs(vocation: 1);
        game.Click(Button);
        game.StepUntil(game.Player.IsAttacking, "strikes the first blow");

        // Steering by hand must switch the AI off, and letting go must bring it back without
        // another click.
        game.Press(KeyCode.S, 2);
        Assert.False(game.Player.GetAIEnable());
        game.StepUntil(game.Player.GetAIEnable, "goes on fighting");
        // Read as soon as the AI is back, before he walks off to a foe: the centre of the fight
        // must be where the player stopped, not where auto-fight first began.
        var home = ((BehaviourAI)game.Player.GetAI()!).RunningProperty.OriginalSelfActorPos;
        Assert.InRange(Vector3.Distance(home, game.Player.Position), 0, 0.5f);

        game.Click(Button);
        game.Step(2);
        // Two seconds let a blow or step under way finish before all three signs of fighting must
        // be gone.
        Assert.False(game.Player.IsAttacking() || game.Player.IsWalking() || InstanceManager.Instance.IsAutoFighting);
    }

    [Fact]
    public void Auto_fight_follows_its_settings_and_a_role_that_holds_its_place_does_not_chase()
    {
        using var game = AmongFrogs(vocation: 1);
        var options = HookSettingManager.Instance;
        zr.ui.wui.UIManager.Instance.ShowSysWindow("UISettingMainWindow");
        game.Step(1);
        game.Click("UISettingMainWindow/FightTab");
        game.Click("UISettingMainWindow/PlaceCheck");
        // This box turns off picking up the tea's kind; the whistle, checked below, must stay on.
        game.Click("UISettingMainWindow/KindCheck1");
        game.Step(0.5f);
        game.Shot("auto-fight-settings");
        Assert.Equal((false, true), (options.CheckIsInAutoPickDropGoodsSettingInfo(WarmTea), options.CheckIsInAutoPickDropGoodsSettingInfo(Whistle)));

        game.Click("UISettingMainWindow/CloseButton");
        game.Step(1);
        game.Click(Button);
        for (var i = 0; i < 300; i++)
        {
            // The state is read after each of the 300 steps, as a chase of a few frames would be
            // missed by a look at the end.
            game.Step();
            Assert.NotEqual(BehaviourMachine.State.CHASETARGET, ((BehaviourAI)game.Player.GetAI()!).Machine.CurrentStateType);
        }
    }

    [Fact]
    public void A_hurt_beginner_drinks_even_strong_tea_one_cup_at_a_time()
    {
        using var arena = new Fight.Arena(Fight.Arena.Warden, isNewRole: true);
        var game = arena.Game;
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Belongings>().Give(player, new Sample.Server.Gift(StrongTea, 5)));
        game.Step(1);
        // Counted after the gift has arrived, so the final check holds whatever the beginner
        // already owned.
        var teas = HostLuaBridge.GetGoodsNum(StrongTea, 1);

        game.OnServer((_, player) => game.Server.Get<Sample.Server.Life>().SetHealth(player, player.Health / 10));
        // The bag event is fired before every step for three seconds, giving him many chances to
        // reach for a second cup; neither the refusal message nor a second missing cup may follow.
        for (var end = Application.Clock.Time + 3; Application.Clock.Time < end; game.Step())
        {
            // Loot that comes while the cup is on its way makes the player reach for the next one.
            ClientEventMgr.Fire(ClientEvent.CE_NORMAL_BAG_UPDATE);
            Assert.False(game.Sees("Let it rest"));
        }

        Assert.Equal(teas - 1, HostLuaBridge.GetGoodsNum(StrongTea, 1));
    }

    [Fact]
    public void If_allowed_auto_fight_buys_tea_once_when_little_is_left()
    {
        using var arena = new Fight.Arena(Fight.Arena.Warden);
        var game = arena.Game;
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Belongings>().Give(player, new Sample.Server.Gift(Coins, 2000)));
        game.Step(1);
        Assert.Equal(0u, HostLuaBridge.GetGoodsNum(StrongTea, 1));

        // The setting alone is enough here, without a click on the button.
        HookSettingManager.Instance.AutoBuyDrug = true;
        game.Step(6);
        // Exactly 20 also shows that he bought once, as a second purchase of that size would make
        // 40.
        Assert.Equal(20u, HostLuaBridge.GetGoodsNum(StrongTea, 1));
    }

    [Fact]
    public void A_foe_beyond_the_shut_bridge_does_not_keep_auto_fight_from_one_within_reach()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, Bridge) });
        game.GoTo(Shardlands, BeforeBridge);
        game.OnServer((_, player) => Sample.Server.GameMaster.Empty(player.Map!));
        var start = game.Player.Position;
        // Tries the places 6 to 17 ahead and takes the farthest that cannot be reached on foot.
        // Last throws if there is none, so the test cannot pass without a real barrier.
        var beyond = Enumerable.Range(6, 12).Select(way => InstanceHelper.ClampInWalkableRange(start + way * Vector3.UnitZ, 3))
            .Last(place => !InstanceHelper.CanWalkTo(place));
        game.ShowBeast(WorldGame.FirstMadeUpBeast, Fight.Arena.PracticePot, beyond);
        game.Click(Button);
        game.Step(5);
        Assert.False(game.Player.IsAttacking());

        Sample.Server.Beast near = null!;
        // Placed behind the player, on the near side. The variable must be filled before the wait
        // below first reads it.
        game.OnServer((master, player) => near = master.Spawn(player, Fight.Arena.PracticePot, 0, -2));
        game.StepUntil(() => !near.IsAlive, "has beaten the near one", 20);
    }

    [Fact]
    public void A_tap_on_a_task_to_beat_beasts_is_all_it_takes()
    {
        using var game = WorldGame.Enter(new WorldOptions
        {
            Prepare = (master, player) =>
            {
                master.SetLevel(player, 4);
                master.SkipToTask(player, FiveFrogs, accept: true);
            },
        });
        var deaths = 0;
        Game.Instance.On<S2CNwarUnitDead>(_ => deaths++);
        game.Step(1);

        // The auto-fight button is not touched: the tap on the card must lead to the beasts and
        // start the fight.
        game.Click(Story.Newcomer.Card);
        game.StepUntil(() => deaths >= 5, "beats five frogs", within: 120);
    }

    /// <summary>
    /// The caller owns the returned game and must dispose of it. The role starts at level 3 with
    /// the lantern as companion, which the test of growth relies on for its level and its casts.
    /// </summary>
    private static WorldGame AmongFrogs(uint vocation)
    {
        var game = WorldGame.Enter(new WorldOptions
        {
            Vocation = vocation,
            Prepare = (master, player) =>
            {
                master.SkipToTask(player, AfterTheClodlings);
                master.SetLevel(player, 3);
                Sample.Server.Companions.Give(player, Lantern);
            },
        });
        game.GoTo(Lake, Frogs);
        return game;
    }
}
