/*
 * Follows the switch between peace and fighting on a map that has a ring, on client and server
 * alike. The first test walks a player from the gate into the ring and out again, with a rival
 * close by to ask about and strike. The second reaches the ring through the map window. The third
 * leaves fighting mode by changing map or logging out, and expects peace each time. Tests wait for
 * the client's PKMode before they go on, because it follows the server with a delay.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Play.Tests.Fight;

/// <summary>Players fight each other in the ring of the Shardlands, and are at peace again when they leave it.</summary>
public sealed class RingTests
{
    private const uint Village = 1001, Slipmere = 1002, Shardlands = 1003, Kiln = 2001;

    /// <summary>
    /// Both points lie on one line, ten units apart along X, so holding one key leads from the gate
    /// towards the middle.
    /// </summary>
    private static readonly Vector2 _gate = new(25, -28), _middle = new(35, -28);

    [Fact]
    public void In_the_ring_all_but_team_mates_fight_whatever_their_levels()
    {
        // Only the player is raised to level 10, so the two differ in level when they fight.
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SetLevel(player, 10) });
        using var eve = new Companion(game);
        var rival = game.Server.Get<Players>().Find(eve.Client.Uuid)!;
        game.GoTo(Shardlands);
        game.OnServer((master, player) =>
        {
            master.Put(player, Shardlands, _gate);
            master.Put(rival, Shardlands, _gate + Vector2.UnitX);
        });
        eve.StepUntil(() => ActorManager.Instance!.GetActor(rival.Uuid) is { IsResLoaded: true }, "meets her at the gate");
        Assert.NotNull(game.Find("DuelButton"));
        // At the gate the two see each other and are still not foes, which shows that the change
        // below comes from the ring.
        Assert.False(MayStrike(game, rival));

        game.OnServer((master, _) => master.Put(rival, Shardlands, _middle));
        // The player walks in instead of being put there, so the mode has to change on the way.
        game.Press(KeyCode.D, 1.5f);
        eve.StepUntil(() => PKModeManagerEx.Instance.PKMode == GameConst.PK_MODE_FRIENDLY, "is in the ring");
        eve.StepUntil(() => game.Sees("On this ground, all but your team may strike you."), "is told");
        Assert.Null(game.Find("DuelButton"));
        Assert.True(MayStrike(game, rival));
        game.Click("SkillBar/1");
        eve.StepUntil(() => rival.Health < rival.MostHealth, "strikes her");
        game.Shot("ring");

        (game.ServerPlayer.Brief.team_id, rival.Brief.team_id) = (7, 7);
        // Sharing a team id is enough to end the enmity, even with both still in the ring.
        Assert.False(game.Server.Get<Sides>().AreFoes(game.ServerPlayer, rival));

        game.OnServer((master, player) => master.Put(player, Shardlands, _gate));
        eve.StepUntil(() => game.Sees("You are at peace again."), "is told that he has left");
        Assert.Equal(KillMode.Peace, game.ServerPlayer.KillMode);
    }

    [Fact]
    public void The_map_names_the_ring_and_leads_into_it()
    {
        using var game = WorldGame.Enter();
        game.GoTo(Shardlands);
        game.Click("SmallMap");
        game.Step(0.5f);
        // Single fails the test if the name is missing from the map window or appears twice.
        var name = game.Find("UIMapWindow")!.GetComponentsInChildren<Label>().Single(label => label.Text == "The Chipping Ring");
        game.Click(game.ScreenPointOf(name.SceneObject));
        game.StepUntil(() => PKModeManagerEx.Instance.PKMode == GameConst.PK_MODE_FRIENDLY, "is in the ring", within: 20);
        game.StepUntil(() => !game.Player.IsWalking(), "arrives");
        // The walk ends about two units short of the middle: a stop at (33, -28) passes, the
        // middle itself does not. Z of the figure's position is the second coordinate of the map.
        Assert.InRange(Vector2.Distance(_middle, new Vector2(game.Player.Position.X, game.Player.Position.Z)), 1.5f, 2.5f);
    }

    [Fact]
    public void Nobody_takes_the_fight_along_to_another_map()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SetLevel(player, 10) });
        foreach (var place in new[] { Village, Slipmere, Kiln })
        {
            game.GoTo(Shardlands);
            game.OnServer((master, player) => master.Put(player, Shardlands, _middle));
            game.StepUntil(() => PKModeManagerEx.Instance.PKMode == GameConst.PK_MODE_FRIENDLY, "is in the ring");
            game.GoTo(place);
            AssertPeace(game);
        }

        // Here the fighting mode comes from the duel button, outside the ring, and must end in the
        // same way, first by a change of map and then by a new login.
        game.GoTo(Slipmere);
        game.Click("DuelButton");
        game.StepUntil(() => PKModeManagerEx.Instance.PKMode == GameConst.PK_MODE_FRIENDLY, "fights players");
        game.GoTo(Village);
        AssertPeace(game);

        game.GoTo(Slipmere);
        game.Click("DuelButton");
        game.StepUntil(() => PKModeManagerEx.Instance.PKMode == GameConst.PK_MODE_FRIENDLY, "fights players");
        game.LogOutAndIn();
        AssertPeace(game);
    }

    private static void AssertPeace(WorldGame game)
    {
        // The short step lets the change of mode arrive before client and server are compared with
        // peace.
        game.Step(0.2f);
        Assert.Equal((GameConst.PK_MODE_PEACE, false), (PKModeManagerEx.Instance.PKMode, PKModeManagerEx.Instance.IsInPKArea));
        Assert.Equal(KillMode.Peace, game.ServerPlayer.KillMode);
        Assert.False(PKModeManagerEx.Instance.CanShowPVPBlood(game.Player));
    }

    /// <summary>Asks client and server, which must agree.</summary>
    private static bool MayStrike(WorldGame game, Sample.Server.Player rival)
    {
        var showsTips = false;
        var onClient = PKModeManagerEx.Instance.IsLocalPlayerCanAttackActor(ActorManager.Instance!.GetActor(rival.Uuid)!, ref showsTips);
        // A disagreement fails the test here, so callers can rely on the one answer for both
        // sides.
        Assert.Equal(onClient, game.Server.Get<Sides>().AreFoes(game.ServerPlayer, rival));
        return onClient;
    }
}
