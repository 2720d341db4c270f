/*
 * Plays in a whole game with its server, breaks off walks, climbs, talks and bars halfway, and
 * checks that the client lets go of them. Each test enters its own WorldGame. Die and GetUp take
 * the player through a death and back, with the kill done on the server and the client stepped
 * until it shows. AssertCanWalk then proves that the keys work again.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Story;

/// <summary>Walks, climbs, dialogues and bars that end early: by a death, by a leap, or for lack of a path.</summary>
public sealed class DeadEndTests
{
    private const uint Water = 103, Bridge = 110, Shardlands = 1003, BeforeBridge = 301, Moths = 303;
    /// <summary>
    /// The first two are ids; CoinsForWater is an amount, the reward expected for the task Water.
    /// </summary>
    private const uint Clodling = 2001, Coins = 11, CoinsForWater = 50;

    private static Vector3 OffTheMap => new(500, 0, 500);

    private static string NoWay => zr.TextHelper.GetConstText("MAP_POS_CAN_NOT_REACH");

    [Fact]
    public void A_death_ends_a_walk_a_dialogue_and_a_bar_and_the_task_is_still_done_once()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, Water) });
        var newcomer = new Newcomer(game);
        var coins = CoinsOf(game);
        // These follow the course of the task: the first talk, the walk after accepting, the bar,
        // and the talk that hands it in. Play only goes forward, so the order has to stay.
        Func<bool>[] moments =
        [
            () => Newcomer.IsInDialog,
            () => TaskHelper.IsTaskAccepted(Water) && TargetPathManager.Instance.IsNavigating,
            () => game.Find("UseBar") != null,
            () => TaskHelper.IsTaskCanSubmit(Water) && Newcomer.IsInDialog,
        ];

        foreach (var moment in moments)
        {
            newcomer.PlayUntil(moment);
            var state = Newcomer.MainTask!.State;
            Die(game);
            Assert.False(Newcomer.IsInDialog || TargetPathManager.Instance.IsNavigating);
            // Null only if neither the bar nor its button is found.
            Assert.Null(game.Find("UseBar") ?? game.Find("UseButton"));

            GetUp(game);
            Assert.Equal(state, Newcomer.MainTask!.State);
            AssertCanWalk(game);
        }

        newcomer.PlayThrough(Water);
        game.Step(1);
        // Coins were counted before the first death, so the reward must have come once in spite of
        // four deaths; twice would make 100 more.
        Assert.Equal(coins + CoinsForWater, CoinsOf(game));
    }

    [Fact]
    public void A_goal_beyond_the_shut_bridge_is_refused_with_a_tip()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, Bridge) });
        game.GoTo(Shardlands, BeforeBridge);
        game.Step(1);
        var start = game.Player.Position;

        TargetPathManager.Instance.GoToTagPos(Shardlands, Moths, Newcomer.MainTask, null);
        game.StepUntil(() => game.Sees(NoWay), "is told", 2);
        // Another second passes, so that a walk begun in spite of the tip would show in the
        // position.
        game.Step(1);
        Places.AssertAt(start, game.Player);
        AssertCanWalk(game);
    }

    [Fact]
    public void In_the_first_village_a_task_without_a_path_teleports_the_player_and_the_server_agrees()
    {
        using var game = WorldGame.Enter();
        game.Step(1);
        // Chosen while the player still stands in the village, since the next line puts the figure
        // where no path leads to the goal.
        var goal = game.Free(10);
        game.Player.Trans!.Position = OffTheMap;
        Assert.False(InstanceHelper.CanWalkTo(goal));

        TargetPathManager.Instance.GoToConstPosition(SceneHelp.Instance.CurSceneID, SceneHelp.Instance.CurLine, goal, Newcomer.MainTask);
        game.Step(0.5f);
        Places.AssertAt(goal, game.Player, within: 0.5f);
        // The server keeps a flat position, whose Y is the client's Z.
        Assert.InRange(Vector2.Distance(new(goal.X, goal.Z), game.ServerPlayer.Position), 0, 0.5f);
    }

    [Fact]
    public void A_climb_that_a_death_ends_or_a_leap_prevents_gives_the_input_back()
    {
        using var game = WorldGame.Enter();
        Assert.True(Climb());
        Die(game);
        AssertLetGo();

        GetUp(game);
        // Replaces the Lua function so that the client believes a leap is under way; rawset writes
        // past any guard on the global table.
        LuaScriptMgr.Instance.DoString("rawset(_G, 'InstanceHelper_IsJumpingOut', function() return true end)", "test");
        game.Player.BeginJumpScene("idle");
        Assert.False(Climb());
        AssertLetGo();

        bool Climb()
        {
            // Input is switched off first, so AssertLetGo passes only if the end or refusal of the
            // climb switches it on again.
            GameInput.Instance.EnableInput(false, false);
            return game.Player.mClimbCtrl!.ClimbTo("climb", game.Player.Position + 4 * Vector3.UnitY, 5, 1);
        }

        static void AssertLetGo() =>
            Assert.Equal((true, null), (GameInput.Instance.GetEnableInput(), UIManager.Instance.GetWindow("UIClimbTipsWindow")));
    }

    private static long CoinsOf(WorldGame game) => game.Server.Get<Sample.Server.Belongings>().Count(game.ServerPlayer, Coins);

    private static void Die(WorldGame game)
    {
        game.OnServer((master, player) =>
        {
            var beast = master.Spawn(player, Clodling, 1, 0);
            master.Kill(player, beast);
            // The beast is removed at once, so it is not there to strike again when the player
            // gets up.
            player.Map!.Remove(beast);
        });
        // The death happens on the server, and the client needs some steps to hear of it.
        game.StepUntil(game.Player.IsDead, "is dead", 2);
        game.Step(0.5f);
        game.Shot("fallen");
    }

    private static void GetUp(WorldGame game)
    {
        game.Click("ReliveButton");
        game.StepUntil(() => !game.Player.IsDead(), "is up again", 2);
        game.Step(2.5f);
    }

    private static void AssertCanWalk(WorldGame game)
    {
        var from = game.Player.Position;
        game.Press(KeyCode.S, 0.3f);
        // The lower bound shows that the key moves the player, the upper one that no older walk or
        // teleport is still carrying him on.
        Assert.InRange(Places.FlatDistance(from, game.Player.Position), 0.5f, 2);
    }
}
