/*
 * Runs journeys of the client's path manager in a running game and checks where the player ends
 * up, what interrupts him and what must not go on afterwards. Each test opens a WorldGame of its
 * own and disposes it; the server's side is arranged in Prepare before entry or through OnServer
 * later, and the client's side is driven by Paths or by clicks. Step and StepUntil then let time
 * pass before the client's state is compared. Since Paths is one shared instance, tests that need
 * a clean start reset it first.
 */
using System.Numerics;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Story;
using Kiln.Sample.Server;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.World;

/// <summary>What a player meets while he is led somewhere, and where travel boots put him down.</summary>
public sealed class JourneyTests
{
    /// <summary>
    /// Ids of maps, of a person and of the goods that the boots use up. Inside this class the plain
    /// name Kiln means the map id and not the namespace.
    /// </summary>
    private const uint Village = 1001, Lake = 1002, Shardlands = 1003, Kiln = 2001, Wenna = 2, TravelToken = 1005;

    private static TargetPathManager Paths => TargetPathManager.Instance;

    /// <summary>Past a statue, through the lookout, and past the foot of a ladder.</summary>
    [Theory]
    [InlineData(Village, 10.9f, 14.8f, 4.2f, 18.6f)]
    [InlineData(Lake, 8, 32, 8, 41)]
    [InlineData(Shardlands, 26, 39.2f, 33, 39.2f)]
    public void A_journey_goes_on_past_whatever_stops_the_player(uint map, float x, float z, float goalX, float goalZ)
    {
        using var game = EnterAt(map, x, z);
        // The goal is moved to walkable ground first, so that the final check compares with a
        // point the player can really stand on.
        var goal = InstanceHelper.ClampInWalkableRange(PhysicsHelp.GetPosition(goalX, goalZ), 1);
        Paths.GoToConstPosition(goal);
        // The journey gets a moment to begin. If IsNavigating were still false, the wait below
        // would end at once.
        game.Step(0.2f);
        game.StepUntil(() => !Paths.IsNavigating, "arrives", within: 15);
        Places.AssertAt(goal, game.Player, within: 0.3f);
    }

    /// <summary>From Bisque's side of the Shardlands' bridge to a place beside its other end, and back.</summary>
    [Theory]
    [InlineData(8, -11.6f, 8.2f, 8.1f, WorldGame.Frame)]
    [InlineData(8.2f, 8.1f, 8, -11.6f, 0.1f)]
    public void A_journey_leads_round_the_ropes_of_a_bridge(float x, float z, float goalX, float goalZ, float pace)
    {
        // The side of the bridge begins at x = 4 + 1.7 = 5.7, and the ropes count from z = -11.5
        // to 8.5. Both ends of the journey have x of 8 or more and so lie beside the bridge; the
        // one at z = 8.1 even lies next to the ropes, so the way has to lead past 8.5 and back.
        const float Middle = 4, Aside = 1.7f, Near = -11.5f, Far = 8.5f;
        using var game = WorldGame.Enter(new()
        {
            Prepare = (master, player) =>
            {
                master.SkipToTask(player, 111);
                master.Put(player, Shardlands, new Vector2(x, z));
            },
        });
        game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        game.Step(1);
        // Set after the settling step, so that only the journey itself runs at the pace of the
        // row.
        game.Pace = pace;
        Paths.GoToConstPosition(PhysicsHelp.GetPosition(goalX, goalZ));
        var before = game.Player.Position;
        // The condition also does the checking: each time it is asked, it compares the player's
        // side with that of the last time, and then reports whether he is within 0.5 of the goal.
        game.StepUntil(() =>
        {
            var now = game.Player.Position;
            // A change of side between two looks means that the line x = 5.7 was crossed. The
            // middle of the two z values stands for the crossing, which matters when the looks are
            // far apart; from -11.8 to -11.4 it gives -11.6, which is just outside the ropes.
            if (IsBeside(now) != IsBeside(before))
                Assert.NotInRange((now.Z + before.Z) / 2, Near, Far);
            before = now;
            return Vector3.Distance(now, PhysicsHelp.GetPosition(goalX, goalZ)) < 0.5f;
        }, "arrives", within: 15);

        bool IsBeside(Vector3 place) => place.X > Middle + Aside;
    }

    /// <summary>On the boardwalk to the Chipping Ring, whose nearer ropes run between the camera and the boards.</summary>
    [Fact]
    public void A_click_between_the_ropes_of_a_bridge_leads_to_what_is_seen_there()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.Put(player, Shardlands, new Vector2(20.4f, -28)) });
        game.Step(2);
        var goal = PhysicsHelp.GetPosition(17.4f, -27.4f);
        game.Click(goal);
        game.StepFor(4, () => Vector3.Distance(game.Player.Position, goal) < 0.3f);
        Places.AssertAt(goal, game.Player, within: 0.3f);
    }

    /// <summary>
    /// The bush is met on the way, so the button appears while the journey is still running. Once
    /// picking has begun, the place is noted, and four seconds later the player must be idle,
    /// without a journey and at exactly that place, with no tolerance.
    /// </summary>
    [Fact]
    public void Who_picks_tea_on_his_way_is_led_no_more()
    {
        using var game = EnterAt(Village, -20, 22);
        Paths.GoToConstPosition(InstanceHelper.ClampInWalkableRange(PhysicsHelp.GetPosition(-27, 28), 3));
        game.StepUntil(() => game.Find("UseButton") != null, "comes by the bush", within: 5);
        game.Click("UseButton");
        game.StepUntil(() => game.Player.IsInInteraction(), "picks", within: 1);
        var place = game.Player.Position;
        game.Step(4);
        Assert.Equal((true, false, place), (game.Player.IsIdle(), Paths.IsNavigating, game.Player.Position));
    }

    /// <summary>
    /// The click on the card starts a journey, which is asserted before the second one to Wenna
    /// replaces it. Without that assertion the test would pass even if the first journey had not
    /// begun.
    /// </summary>
    [Fact]
    public void Who_chooses_somebody_else_on_his_way_to_a_task_is_not_told_its_lines()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 102, accept: true) });
        game.Step(0.3f);
        game.Click(Newcomer.Card);
        game.Step(0.5f);
        Assert.True(Paths.IsNavigating);
        Paths.GoToNpcPos(Village, Wenna, null, 0);
        // Either window ends the wait, so a wrong dialog fails at the assertion below and not by
        // running out of time.
        game.StepUntil(() => Newcomer.IsInDialog || UIManager.Instance.GetWindow(NpcHelper.WindowName) != null, "is answered");
        Assert.False(Newcomer.IsInDialog);
    }

    /// <summary>To the well, over the lake, into the Kiln and to the last ember.</summary>
    [Theory]
    [InlineData(103, Village)]
    [InlineData(107, Lake)]
    [InlineData(114, Kiln)]
    [InlineData(115, Village)]
    public void A_player_is_led_on_from_where_travel_boots_put_him_down(uint task, uint map)
    {
        using var game = WorldGame.Enter(new()
        {
            Prepare = (master, player) =>
            {
                master.SkipToTask(player, task, accept: true);
                master.SetLevel(player, 12);
            },
        });
        // Drops any journey that accepting the task may have begun, so that getting on is owed to
        // the boots.
        Paths.StopPlayerAndReset();
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(TravelToken, 1)));
        game.Step(0.3f);
        game.Click("TaskBar/Boots");
        // Being in the Village proves nothing, because a player enters the world there, so the use
        // bar has to appear. For the other maps it is enough to be in play on the map of the row.
        game.StepUntil(() => map == Village ? game.Find("UseBar") != null : game.IsInPlay && SceneHelp.Instance.CurSceneID == map, "gets on", within: 10);
    }

    /// <summary>To the well, on the same map and from another, and among the frogs.</summary>
    [Theory]
    [InlineData(103, Village, Village)]
    [InlineData(103, Lake, Village)]
    [InlineData(108, Lake, Lake)]
    public void Whoever_is_refused_travel_boots_does_nothing_by_himself_where_he_is_put_next(uint task, uint map, uint next)
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, task, accept: true) });
        game.GoTo(map);
        Paths.StopPlayerAndReset();
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(TravelToken, 1)));
        game.Step(0.3f);
        var tokens = HostLuaBridge.GetGoodsNum(TravelToken, GameConst.BAG_TYPE_NORMAL);

        // The client does not know yet that the last one is gone.
        game.SlowDown(() => 0.5f);
        // Takes as many tokens as the client counted, so that none is left whatever the task had
        // given before.
        game.OnServer((_, player) => Assert.True(game.Server.Get<Belongings>().Take(player, TravelToken, tokens)));
        game.Click("TaskBar/Boots");
        game.Step(1);
        game.OnServer((master, player) => master.Put(player, next));
        game.StepUntilInPlay(next);
        game.Step(1.5f);
        // Something left over from the refused jump would show as walking or as fighting by
        // himself, so both are looked at.
        Assert.Equal((true, false), (game.Player.IsIdle(), InstanceManager.Instance.IsAutoFighting));
    }

    /// <summary>
    /// Two plans are left unfulfilled, one through the Shardlands to the Kiln and one to a point in
    /// the Shardlands. Neither brings the player out of the Village, and when the server puts him
    /// in the Shardlands later, he must not move at all.
    /// </summary>
    [Fact]
    public void Whoever_is_refused_a_map_is_not_led_on_when_he_comes_there_later()
    {
        using var game = WorldGame.Enter();
        Paths.GoToInstance(Shardlands, Kiln, null);
        SceneHelp.JumpToScene(Shardlands);
        game.Step(0.5f);
        Assert.Equal(Kiln, Assert.Single(Paths.TargetPathNodes).WantEnterMapId);

        Paths.GoToConstPosition(Shardlands, 0, new Vector3(11.9f, 0, -13.7f));
        game.Step(0.5f);
        Assert.Equal(Village, SceneHelp.Instance.CurSceneID);
        game.OnServer((master, player) => master.Put(player, Shardlands));
        game.StepUntilInPlay(Shardlands);
        var place = game.Player.Position;
        game.Step(1.5f);
        Assert.Equal(place, game.Player.Position);
    }

    [Fact]
    public void Who_is_put_elsewhere_while_his_figure_is_made_stands_there()
    {
        using var game = WorldGame.Enter();
        // Six rounds wait 0, 2, 4, 6, 8 and 10 frames before the second move, so that it falls on
        // different moments while the figure is being made.
        for (var frames = 0; frames < 12; frames += 2)
        {
            game.GoTo(Lake);
            // This place differs from the default one used below, so a client that kept the first
            // position would be caught.
            game.OnServer((master, player) => master.Put(player, Village, new Vector2(-33, 6)));
            game.StepUntil(() => game.Lockstep.Ask(() => game.ServerPlayer.IsPresent), "is there for the server");
            for (var frame = 0; frame < frames; frame++)
                game.Step();
            game.OnServer((master, player) => master.Put(player, Village));
            game.StepUntilInPlay(Village);
            game.Step(0.5f);
            // The server's position is the measure. It is flat, so its Y is the Z of the client's
            // world.
            var place = game.Lockstep.Ask(() => game.ServerPlayer.Position);
            Places.AssertAt(new Vector3(place.X, 0, place.Y), game.Player);
        }
    }

    /// <summary>
    /// Places the player before he enters, empties the map and lets a second pass. The caller owns
    /// the game and has to dispose it.
    /// </summary>
    private static WorldGame EnterAt(uint map, float x, float z)
    {
        var game = WorldGame.Enter(new() { Prepare = (master, player) => master.Put(player, map, new Vector2(x, z)) });
        game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        game.Step(1);
        return game;
    }
}
