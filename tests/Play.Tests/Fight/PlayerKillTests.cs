/*
 * Checks the client's rules for fights between players at three levels. The first test asks the
 * rule directly, with two made-up guests and a table of modes, name colours and guilds. The second
 * lets a real second client stand next to the player and presses the skill button, so that place,
 * mode and server all have a say. The third follows the warning that names hostile attackers one
 * after another.
 */
using System.Numerics;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.instance_behaviour;
using static Kiln.Play.Tests.Fight.Arena;
using static zr.GameConst;

namespace Kiln.Play.Tests.Fight;

/// <summary>Which players may fight each other, and what follows when they do.</summary>
public sealed class PlayerKillTests
{
    private const uint Village = 1001, Guild = 7;

    private static PKModeManagerEx Rules => PKModeManagerEx.Instance;

    [Fact]
    public void Mode_name_and_guild_decide_who_is_an_enemy()
    {
        using var arena = new Arena(Warden);
        var (one, other) = (Guest(arena, 1), Guest(arena, 2));
        // Only this guest has a fixed guild; each row makes the other a mate by giving him the
        // same 7, or a stranger by giving him 0.
        one.ActorAttribute.GuildId = Guild;
        (uint Mode, uint TheirMode, uint TheirName, bool AreMates, bool IsEnemy)[] cases =
        [
            (PK_MODE_PEACE, PK_MODE_KILLER, NAME_COLOR_WHITE, false, false),
            (PK_MODE_PEACE, PK_MODE_PEACE, NAME_COLOR_RED, false, true),
            (PK_MODE_PEACE, PK_MODE_PEACE, NAME_COLOR_RED, true, false),
            (PK_MODE_PEACE, PK_MODE_KILLER, NAME_COLOR_RED, true, true),
            (PK_MODE_FRIENDLY, PK_MODE_PEACE, NAME_COLOR_WHITE, false, true),
            (PK_MODE_FRIENDLY, PK_MODE_KILLER, NAME_COLOR_WHITE, true, false),
            (PK_MODE_FRIENDLY, PK_MODE_KILLER, NAME_COLOR_RED, true, true),
            (PK_MODE_KILLER, PK_MODE_PEACE, NAME_COLOR_WHITE, true, true),
            (PK_MODE_DEFEND, PK_MODE_KILLER, NAME_COLOR_RED, false, false),
            (PK_MODE_ATTACK, PK_MODE_PEACE, NAME_COLOR_WHITE, true, true),
        ];

        // A row sets everything it depends on, so the order of rows does not matter. For example,
        // in peace mode a red name makes a stranger an enemy, but not a guild mate unless he is in
        // killer mode.
        Assert.All(cases, row =>
        {
            one.SetPKMode(row.Mode);
            other.SetPKMode(row.TheirMode);
            (other.NameColor, other.ActorAttribute.GuildId) = (row.TheirName, row.AreMates ? Guild : 0);
            Assert.Equal(row.IsEnemy, MayAttack(one, other));
        });

        // The last row leaves the two as enemies, so the refusal here comes from the safe area
        // alone, and the right to attack returns with the flag.
        Rules.IsInSafeArea = true;
        Assert.False(MayAttack(one, other));
        Rules.IsInSafeArea = false;
        Assert.True(MayAttack(one, other));
    }

    [Theory]
    [InlineData(Lake, PK_MODE_PEACE, false)]
    [InlineData(Lake, PK_MODE_KILLER, true)]
    [InlineData(Village, PK_MODE_KILLER, false)]
    public void The_button_strikes_a_player_only_if_place_and_mode_allow_it(uint place, uint mode, bool isStruck)
    {
        using var game = WorldGame.Enter();
        using var eve = new Companion(game);
        var victim = game.Server.Get<Players>().Find(eve.Client.Uuid)!;
        game.GoTo(place);
        game.OnServer((master, player) =>
        {
            GameMaster.Empty(player.Map!);
            // The victim stands one unit away, close enough for the first skill to hit when the
            // rules allow it.
            master.Put(victim, place, player.Position + Vector2.UnitX);
        });
        NetClient.BaseClient.Send(new C2SPlayerPkMode { mode = mode });
        // Both conditions are needed before the click: the victim's figure must be loaded, and the
        // requested mode must have reached the client's rules.
        eve.StepUntil(() => ActorManager.Instance!.GetActor(victim.Uuid) is { IsResLoaded: true } && Rules.PKMode == mode, "sees her");

        game.Click("SkillBar/1");
        eve.Step(1);

        Assert.Equal(isStruck, Figure(victim).CurLife < victim.MostHealth);
        Assert.Equal(isStruck, Figure(victim).GetActorComp() == game.Player.AttackCtrl!.CurSelectActor);
        // A strike bars the way to other dungeon scenes and turns the name yellow; without one,
        // the way stays open and the name white.
        Assert.Equal(!isStruck, Rules.TryToOtherDungeonScene());
        Assert.Equal(isStruck ? NAME_COLOR_YELLOW : NAME_COLOR_WHITE, Rules.LocalPlayerNameColor);
        eve.Step(GameConstHelper.GetUint("GAME_PK_ENTER_PVP_PK_INTERVAL"));
        Assert.True(Rules.TryToOtherDungeonScene());
    }

    [Fact]
    public void Attackers_are_named_in_turn_until_they_stop()
    {
        using var arena = new Arena(Warden);
        uint[] attackers = [Guest(arena, 1).UID.obj_idx, Guest(arena, 2).UID.obj_idx];
        var turn = GameConstHelper.GetFloat("GAME_BATTLE_HOSTILE_RESET_TIME");
        foreach (var attacker in attackers)
            Rules.TryShowHostileAttackTips(true, attacker, "Rowdy");

        // Half a second puts each later check inside a turn instead of on the border between two.
        arena.Game.Step(0.5f);
        Assert.True(arena.Game.Sees("Rowdy"));
        // The appended 0 stands for nobody. With two attackers the loop expects the first, the
        // second and then 0, one turn apart.
        foreach (var named in attackers.Append(0u))
        {
            Assert.Equal(named, HostileAttackBehaviour.GetHostileAttackActorObjIdx_static());
            arena.Game.Step(turn);
        }
    }

    private static bool MayAttack(Actor attacker, Actor defender)
    {
        var showsTips = false;
        return Rules.IsCanAttack(attacker, defender, ref showsTips);
    }

    /// <summary>Adds a player on a side of his own.</summary>
    private static global::Player Guest(Arena arena, uint number)
    {
        // The number goes into the uuid, the side and the choice of a free place, so guests in one
        // arena need different numbers.
        var uuid = WorldGame.FirstMadeUpPlayer + number;
        arena.Game.ShowPlayer(uuid, arena.Game.Free(3, (int)number), brief => brief.war!.side = uuid);
        return (global::Player)arena.Game.StepUntilShown(uuid);
    }
}
