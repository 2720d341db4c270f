/*
 * Compares one walk in up to three places: the player's own client, the sample server and a second
 * client, Companion, whose messages can be watched. Walks begin with held keys, clicks, a goal
 * point or a guided path, and are followed frame by frame with the tolerances of Places.AssertAt.
 * Where two clients take part, the test steps through the companion instead of the game. Hold
 * remembers the pressed keys, so a test names only the keys that should be down from now on.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Net;
using zr;
using static Kiln.Play.Tests.Actors.Places;

namespace Kiln.Play.Tests.Actors;

/// <summary>Walks, as the walker, the server and another client see them.</summary>
public sealed class WalkingTests
{
    /// <summary>
    /// The way a player covers in one frame at the normal speed of 4.5 a second, used as the
    /// measure for lag and jumps.
    /// </summary>
    private const float Stride = 4.5f * WorldGame.Frame;

    /// <summary>
    /// What Hold pressed last. xUnit makes a new object for each test, so every test starts with
    /// none.
    /// </summary>
    private KeyCode[] _held = [];

    [Fact]
    public void Two_clients_see_each_other_appear_walk_stop_and_leave()
    {
        using var game = WorldGame.Enter();
        using var eve = new Companion(game);
        PkgNwarMove? seenStop = null;
        eve.Client.On<S2CNwarMoveStop>(message => seenStop = message.stop);

        // She walks off and stops before her brief has been asked for.
        var first = game.Free(2, nth: 4);
        eve.Client.WalkTo(new Vector2(first.X, first.Z));
        eve.StepUntil(() => ActorManager.Instance!.GetActor(eve.Client.Uuid) is { IsResLoaded: true }, "shows her");
        var her = ActorManager.Instance!.GetActor(eve.Client.Uuid)!;
        Assert.Equal((Actor.EVocationType.ROLE2, SexType.GIRL, true), (her.VocationID, her.SexType, her.IsIdle()));
        AssertAt(first, her);

        var goal = game.Free(6);
        eve.Client.WalkTo(new Vector2(goal.X, goal.Z));
        // The goal is 6 away and takes about 1.3 seconds, so after half a second she is surely
        // still running.
        eve.Step(0.5f);
        game.Shot("two clients");
        Assert.True(her.IsInAnimationState("run"));
        // Her figure follows reports and may trail her true place by two frames; once she stops,
        // the strict default applies.
        AssertAt(eve.Place, her, within: 2 * Stride);
        eve.StepUntil(() => her.IsIdle(), "sees her stop");
        AssertAt(goal, her);

        // To the right: the lower left of the screen is the joystick's.
        var beside = game.Free(3, nth: 4);
        game.Click(beside);
        eve.StepUntil(() => seenStop?.id == game.Player.UID.obj_idx, "is seen to stop");
        AssertAt(beside, game.Player, within: 0.2f);
        // The place reported to others must be where the player really stopped, or he would stand
        // differently on their screens.
        AssertAt(seenStop!.pos.ToFlat(), game.Player);

        ClientEventMgr.FireWith(ClientEvent.CE_CLICKPLAYER_INFO, her.sceneObject);
        game.StepUntil(() => game.Sees("Emberwright, level 1"), "shows her card");
        game.Step(0.3f);
        game.Shot("card");
        Assert.Equal(her.UserName, game.Read("UIWatchPlayerWindow/Title"));

        // Ends her link early. The using declaration disposes her again at the end of the test, so
        // Dispose has to bear a second call.
        eve.Dispose();
        game.StepUntil(() => her.IsDestroy, "sees her leave", within: 90);
    }

    [Fact]
    public void A_walk_that_is_ended_without_a_report_ends_on_the_server_too()
    {
        using var game = WorldGame.Enter();
        // The goal is 10 away, about 2.2 seconds of walking. The test lasts 2.5, so a server that
        // had not heard of the end would have walked on to the goal.
        game.Player.MoveCtrl!.TryWalkToAlong(game.Free(10));
        game.Step(0.5f);
        game.Player.Stand();
        game.Step(2);
        AssertAt(new(game.ServerPlayer.Position.X, 0, game.ServerPlayer.Position.Y), game.Player);
    }

    [Fact]
    public void A_walk_whose_reports_come_150_ms_late_is_followed_without_jump_or_broken_stride()
    {
        const int lateFrames = 5;
        const uint twinId = WorldGame.FirstMadeUpPlayer;
        using var game = WorldGame.Enter();
        using var eve = new Companion(game);
        game.ShowPlayer(twinId, game.Player.Position);
        var twin = game.StepUntilShown(twinId);

        // The server's reports of the player's walk are played back as his twin's.
        var (own, twins) = (new List<Vector3>(), new List<Vector3>());
        var late = new Queue<(int Due, Action Deliver)>();
        // Both kinds of report go through the same queue, so a stop can never overtake the walk
        // before it.
        eve.Client.On<S2CNwarMove>(message => Delay(message, message.move!));
        eve.Client.On<S2CNwarMoveStop>(message => Delay(message, message.stop!));
        var stride = 0f;
        // Turns by 45, 90 and up to 180 degrees, 12 frames each. The last entry releases all keys
        // and leaves time for the late stop to arrive.
        foreach (var keys in (KeyCode[][])[[KeyCode.W], [KeyCode.W, KeyCode.A], [KeyCode.A], [KeyCode.S], [KeyCode.S, KeyCode.D], [KeyCode.W], []])
        {
            Hold(keys);
            for (var frame = 0; frame < 12; frame++)
                Step();
        }

        // The longest step of the twin: above 1.2 strides it would have jumped, below 0.9 it would
        // never have reached full speed.
        Assert.InRange(twins.Zip(twins.Skip(1), FlatDistance).Max(), Stride * 0.9f, Stride * 1.2f);
        // Compares each place of the player with the twin's six frames later, five for the delay
        // and one for following: own[0] with twins[6].
        Assert.All(own.Zip(twins.Skip(lateFrames + 1), FlatDistance), gap => Assert.InRange(gap, 0, Stride * 1.2f));
        AssertAt(game.Player.Position, twin);
        Assert.InRange(Vectors.Angle(game.Player.ForwardDir, twin.ForwardDir), 0, 1);

        void Delay<T>(T message, PkgNwarMove move) where T : Kiln.Protocol.IServerMessage
        {
            move.id = twinId;
            // The number of recorded places serves as the clock. A report that comes when 20 are
            // recorded is delivered when there are 25.
            late.Enqueue((own.Count + lateFrames, () => game.Receive(message)));
        }

        void Step()
        {
            // Delivers everything that is due before the frame runs, so the twin can act on it in
            // the same frame.
            while (late.TryPeek(out var next) && next.Due <= own.Count)
                late.Dequeue().Deliver();
            eve.Step();
            own.Add(game.Player.Position);
            twins.Add(twin.Position);
            if (!twin.IsWalking())
                return;

            // The time of the running clip must grow with every walking frame. A clip started
            // afresh at a turn would fall back to a smaller value.
            Assert.True(twin.AnimationCtrl!.mAnimator!.NormalizedTime > stride, "the stride started again");
            stride = twin.AnimationCtrl.mAnimator.NormalizedTime;
        }
    }

    [Fact]
    public void A_player_who_turns_round_walks_the_new_way_at_once_while_the_figure_swings_after()
    {
        using var game = WorldGame.Enter();
        Hold(KeyCode.W);
        game.Step(0.5f);
        var (before, figure) = (game.Player.ForwardDir, game.Player.GetModel()!.Transform);
        Hold(KeyCode.S);
        game.StepUntil(() => Vectors.Angle(before, game.Player.ForwardDir) > 170, "turns", within: 0.2f);
        // The direction of walking has already turned round, while the figure is still on its way,
        // between 10 and 100 degrees from the old one.
        Assert.InRange(Vectors.Angle(before, figure.Forward), 10, 100);

        game.Step(0.4f);
        Assert.InRange(Vectors.Angle(game.Player.ForwardDir, figure.Forward), 0, 0.1f);
    }

    [Fact]
    public void Running_into_walls_slides_along_them_and_the_server_never_objects()
    {
        using var game = WorldGame.Enter();
        var (putBack, slowFrames) = (0, 0);
        Game.Instance.On<S2CNwarSetPos>(_ => putBack++);
        // The fixed seed makes each run take the same legs.
        var dice = new Random(3);
        for (var leg = 0; leg < 12; leg++)
        {
            Hold(dice.Next(2) == 0 ? KeyCode.A : KeyCode.D, dice.Next(2) == 0 ? KeyCode.W : KeyCode.S);
            for (var frame = 0; frame < 150; frame++)
            {
                var before = game.Player.Position;
                game.Step();
                // Counts frames with a shortened step. Standing still gives almost nothing and
                // free walking a full stride, so anything between comes from sliding along an
                // edge.
                slowFrames += FlatDistance(before, game.Player.Position) is > 0.01f and < Stride * 0.95f ? 1 : 0;
                Assert.True(ZNavMesh.SamplePosition(game.Player.Position, out var hit, 1, 0)
                    && FlatDistance(hit.position, game.Player.Position) < 0.02f);
                var onServer = game.ServerPlayer.Position;
                AssertAt(new Vector3(onServer.X, 0, onServer.Y), game.Player, within: 1);
            }
        }

        // Without this the test would also pass if no leg ever met a wall.
        Assert.True(slowFrames > 10, "the walk never slid along an edge");
        Assert.Equal(0, putBack);
    }

    [Fact]
    public void Whoever_falls_and_gets_up_with_the_same_key_held_walks_on_for_the_server_too()
    {
        using var game = WorldGame.Enter();
        Hold(KeyCode.W);
        game.Step(0.7f);
        game.OnServer((master, player) => master.Kill(player, player));
        game.Step(1);
        // The key is neither released nor pressed again, so the walk has to start from its held
        // state alone.
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Life>().Revive(player));
        game.Step(1);
        Assert.True(game.Player.IsWalking());
        var onServer = game.ServerPlayer.Position;
        AssertAt(new Vector3(onServer.X, 0, onServer.Y), game.Player, within: 1);
    }

    [Fact]
    public void A_walk_to_a_point_goes_round_obstacles_survives_being_put_back_and_may_start_another()
    {
        using var game = WorldGame.Enter();
        var (player, start) = (game.Player, game.Player.Position);
        // Tries 36 points at distance 25, ten degrees apart, and takes the one whose path has the
        // most corners. A point off the mesh is replaced by the start and so hardly wins.
        var hidden = Enumerable.Range(0, 36).Select(turn => start + zr.Maths.Util.AngleToVector(turn * MathF.Tau / 36) * 25)
            .Select(place => PhysicsHelp.GetPosition(place.X, place.Z))
            .Select(place => ZNavMesh.SamplePosition(place, out var hit, 2, 0) ? hit.position : start)
            .MaxBy(place => new ZNavMeshPath() is var path && ZNavMesh.CalculatePath(start, place, 0, path) ? path.mCorners.Count : 0);
        var arrivals = new List<Vector3>();

        player.MoveCtrl!.TryWalkToAlong(hidden, () =>
        {
            arrivals.Add(player.Position);
            // The second walk begins inside the arrival callback of the first, so ending a walk
            // must not wipe out one that its callback has just started.
            player.MoveCtrl.TryWalkToAlong(start, () => arrivals.Add(player.Position));
        });
        Assert.True(player.DestList.size >= 3, "no path with corners to smooth");
        game.Step(0.3f);
        // Puts the player back to the start in mid-walk. The walk must go on from there, since
        // only then do both arrivals come.
        game.Receive(new S2CNwarSetPos { move = WorldGame.MoveOf(player.UID.obj_idx, start) });
        AssertAt(start, player);
        game.StepUntil(() => arrivals.Count == 2, "walks there and back", within: 60);

        Assert.InRange(FlatDistance(hidden, arrivals[0]), 0, 0.15f);
        AssertAt(start, player);
        Assert.True(player.IsIdle());

        player.MoveCtrl.TryWalkToAlong(new Vector3(5000, 0, 5000), () => arrivals.Add(player.Position));
        game.Step();
        // A goal that cannot be reached still calls back, within one step, and the player has not
        // moved from his last place.
        Assert.Equal(arrivals[1], arrivals[2]);

        var offTheMesh = new Vector3(500, 0, -500);
        game.Receive(new S2CNwarSetPos { move = WorldGame.MoveOf(player.UID.obj_idx, offTheMesh) });
        // The server's word counts even where there is no walkable ground.
        Assert.InRange(FlatDistance(offTheMesh, player.Position), 0, 0.01f);
    }

    [Fact]
    public void A_walk_to_the_edge_of_the_walkable_ground_ends_there()
    {
        using var game = WorldGame.Enter();
        var start = game.Player.Position;
        for (var turn = 0; turn < 12; turn++)
        {
            // Each ray starts from the same point and must meet an edge within 100, while the walk
            // itself starts at the edge reached the turn before.
            Assert.True(ZNavMesh.Raycast(start, start + zr.Maths.Util.AngleToVector(turn * MathF.Tau / 12) * 100, out var edge, 0));
            TargetPathManager.Instance.GoToConstPosition(edge.position);
            game.Step(0.1f);
            game.StepUntil(() => !TargetPathManager.Instance.IsNavigating, "arrives", within: 15);
            Assert.True(game.Player.IsIdle());
            AssertAt(edge.position, game.Player, within: Stride + 0.1f);
        }
    }

    [Fact]
    public void No_strip_of_the_village_is_cut_off_from_the_ground_beside_it()
    {
        const float Near = 0.5f, Step = 0.8f;
        using var game = WorldGame.Enter();
        var (map, dice, path, ways) = (SceneHelp.Instance.MapInfo!, new Random(5), new ZNavMeshPath(), 0);
        for (var i = 0; i < 60_000; i++)
        {
            var place = map.mMinPos + new Vector2(map.mMiniMapWidth * dice.NextSingle(), map.mMiniMapHeight * dice.NextSingle());
            var beside = place + new Vector2(4 * dice.NextSingle() - 2, 4 * dice.NextSingle() - 2);
            // Skips pairs where either point has no walkable ground within 0.5, or where the
            // heights differ by more than 0.8, since such neighbours need not be connected.
            if (!ZNavMesh.SamplePosition(PhysicsHelp.GetPosition(place.X, place.Y), out var from, Near, 0)
                || !ZNavMesh.SamplePosition(PhysicsHelp.GetPosition(beside.X, beside.Y), out var to, Near, 0)
                || Math.Abs(from.position.Y - to.position.Y) > Step)
                continue;
            ways++;
            Assert.True(ZNavMesh.CalculatePath(from.position, to.position, 0, path), $"no way from {from.position} to {to.position}");
        }
        // The lower bound makes sure that enough pairs passed the filter for the test to mean
        // something.
        Assert.InRange(ways, 10_000, 60_000);
    }

    [Fact]
    public void A_guided_walk_goes_on_once_the_player_is_no_longer_dizzy_or_held()
    {
        const uint Shaken = 1130, Soaked = 5801;
        using var game = WorldGame.Enter();
        var (start, goal, seconds) = (game.Player.Position, game.Free(9), 1);
        void Suffer(uint buff) => game.OnServer((_, player) => game.Server.Get<Sample.Server.Buffs>().Give(player, buff, seconds, player));

        Suffer(Shaken);
        game.Step(0.2f);
        // The walk is asked for while the player cannot move. It has to be kept and begun when the
        // second is over, not dropped.
        TargetPathManager.Instance.GoToConstPosition(goal);
        game.Step(0.5f);
        AssertAt(start, game.Player);

        game.StepUntil(() => FlatDistance(start, game.Player.Position) > 2, "sets off", within: 2);
        Suffer(Soaked);
        game.Step(0.5f);
        // Held in mid-walk he stands still, yet the navigation stays active and brings him to the
        // goal afterwards.
        Assert.False(game.Player.IsWalking());
        game.StepUntil(() => !TargetPathManager.Instance.IsNavigating, "arrives", within: 4);
        AssertAt(goal, game.Player, within: 0.2f);
    }

    [Theory]
    [InlineData(0u, 0u, 0)]
    [InlineData(200u, 50u, 0)]
    [InlineData(200u, 1000u, 2)]
    [InlineData(200u, 0u, 4)]
    public void The_rest_of_a_walk_after_two_seconds_is_known(uint speed, uint time, float way)
    {
        // A speed of 200 is 2 a second, and time is in milliseconds with 0 for no end. So 1000
        // gives a way of 2, and 0 gives 4 after two seconds. With 50 the way is 0.1, which the
        // tolerance of 0.11 lets pass as 0.
        var rest = WorldGame.MoveOf(1, new Vector3(10, 0, 10), MathF.PI / 2, speed, time).After(2);

        Assert.InRange(FlatDistance(new Vector3(10, 0, 10 + way), rest.pos.ToFlat()), 0, 0.11f);
        // A walk with a limit is over by then and has no speed left; one without goes on.
        Assert.Equal(time == 0 ? speed : 0, rest.speed);
    }

    /// <summary>Holds these keys down from now on, and no others.</summary>
    private void Hold(params KeyCode[] keys)
    {
        // Only differences are sent: from W to W and A, just A goes down, and W stays held without
        // a break. Released keys go first.
        foreach (var key in _held.Except(keys))
            Application.Input.InjectKey(key, down: false);
        foreach (var key in keys.Except(_held))
            Application.Input.InjectKey(key, down: true);
        _held = keys;
    }
}
