/*
 * Checks what happens when something else comes while a player gets on or off his mount. Both take
 * time, because the figure is changed and its models load. The tests start such a change, disturb
 * it with a climb, another goal, a clip, a fall or a move by the server, and then wait until the
 * figure is settled. What counts at the end is that the player stands where he should, in the
 * right animation and able to move. The disturbance must come while the change is still going on,
 * so the order of the steps matters.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Fight;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.ui.wui;
using static Kiln.Play.Tests.Actors.Places;
using static Kiln.Play.Tests.Looks.Figures;

namespace Kiln.Play.Tests.Looks;

// What comes between a rider and what he gets off for.
public sealed partial class CompanyTests
{
    /// <summary>
    /// The first two troubles only delay the climb. With no answer or after a move it is given up,
    /// but the player must be able to move again in all four cases.
    /// </summary>
    [Theory]
    [InlineData("led a short way", true)]
    [InlineData("another shape", true)]
    [InlineData("no answer", false)]
    [InlineData("moved", false)]
    public void A_rider_who_gets_off_to_climb_does_so_or_may_move_again(string trouble, bool climbs)
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        var top = game.Player.Position + 4 * Vector3.UnitY;
        // An answer that takes 60 cannot come within the 6 that the test steps.
        if (trouble == "no answer")
            game.SlowDown(() => 60);
        if (trouble == "led a short way")
            TargetPathManager.Instance.IsNavigating = true;

        // Input is switched off as for a climb that has begun, so the check at the end shows who
        // gave it back.
        GameInput.Instance.EnableInput(false, false);
        // The climb is accepted although he still sits on the mount, and it must wait until he is
        // down.
        Assert.True(game.Player.mClimbCtrl!.ClimbTo("climb", top, 1, 1));
        if (trouble == "another shape")
            game.OnServer((_, player) => game.Server.Get<Buffs>().Give(player, Lumped, 4, player));
        if (trouble == "moved")
            game.OnServer((master, player) => master.Put(player, 1001, new Vector2(3, -12)));
        game.Step(6);
        Assert.Equal((true, null), (GameInput.Instance.GetEnableInput(), UIManager.Instance.GetWindow("UIClimbTipsWindow")));
        // He is idle in each case, and exactly at the top only where the climb took place.
        Assert.Equal((true, climbs), (game.Player.IsIdle(), game.Player.Position == top));
    }

    [Fact]
    public void Whoever_reaches_a_wall_while_he_still_gets_off_climbs_it_afterwards()
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        var top = game.Player.Position + 4 * Vector3.UnitY;
        game.Player.mRideCtrl!.UnRide(true, null);
        // The climb has to be asked for during the dismount, neither before it nor after it.
        game.StepUntil(game.Player.mRideCtrl.IsLoadingRideDown, "gets off");
        Assert.True(game.Player.mClimbCtrl!.ClimbTo("climb", top, 1, 1));
        game.StepUntil(() => game.Player.ActorMachine!.IsClimbing, "climbs");
        game.Step(0.5f);
        // The top is 4 above the start, so after half a second he has climbed between 1 and 3. He
        // neither waits at the foot nor jumps to the end.
        Assert.InRange(top.Y - game.Player.Position.Y, 1, 3);
    }

    [Fact]
    public void A_mount_that_comes_while_its_player_climbs_waits_for_him()
    {
        using var game = WorldGame.Enter();
        var top = game.Player.Position + 4 * Vector3.UnitY;
        Assert.True(game.Player.mClimbCtrl!.ClimbTo("climb", top, 1, 1));
        // The server seats him in the middle of the climb; half a second later he must still be
        // climbing.
        game.OnServer((_, player) => Seat(game, player, Ram));
        game.Step(0.5f);
        Assert.True(game.Player.ActorMachine!.IsClimbing);
        game.StepUntil(game.Player.mRideCtrl!.IsInRideAndResLoaded, "rides at last", within: 3);
        // Riding begins at the very top, so the mount has not pulled him down or cut the climb
        // short.
        Assert.Equal(top, game.Player.Position);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_rider_who_chooses_another_goal_while_he_gets_off_for_a_blow_goes_there_instead(bool isLed)
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        // The blow makes him get off first, and the new goal comes before he is down.
        game.Click("SkillBar/12");
        var (place, goal) = (game.Player.Position, game.Player.Position + new Vector3(3, 0, 3));
        // The goal is set once by the path manager and once by a click on the ground, since both
        // have to replace the blow.
        if (isLed)
            TargetPathManager.Instance.GoToConstPosition(goal);
        else
            game.Click(PhysicsHelp.GetPosition(goal.X, goal.Z));
        game.StepUntil(game.Player.mRideCtrl!.IsInUnRideAndResLoaded, "got off");
        game.Step(2);
        Assert.False(TargetPathManager.Instance.IsNavigating);
        AssertAt(goal, game.Player, within: 0.3f);
        // The goal is about 4.2 away, so he has really gone there and not stayed for the blow.
        Assert.NotEqual(place, game.Player.Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_gets_off_while_he_walks_and_then_stops_does_not_run_on_in_his_next_figure(bool changesShape)
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        // The key is held from the ride until after the dismount and then released, so the avatar
        // has run and stopped before the next figure comes.
        Application.Input.InjectKey(KeyCode.W, down: true);
        game.Step(0.3f);
        game.Player.mRideCtrl!.UnRide(false, null);
        game.StepUntil(game.Player.mRideCtrl.IsInUnRideAndResLoaded, "got off");
        game.Step(0.3f);
        Application.Input.InjectKey(KeyCode.W, down: false);
        game.Step(0.3f);

        if (changesShape)
            game.OnServer((_, player) => game.Server.Get<Buffs>().Give(player, Lumped, 4, player));
        else
            Mount(game, Ram);
        game.StepUntil(() => On(game.Player) != "avatar" && IsSettled(game.Player), "has the next figure");
        game.Step(0.5f);
        // A run remembered from the earlier figure would show here instead of idle.
        Assert.True(game.Player.IsInAnimationState("idle"));
    }

    /// <summary>
    /// One clip is asked for while the mount comes and the other while it leaves.
    /// </summary>
    [Theory]
    [InlineData(true, "run")]
    [InlineData(false, "stun")]
    public void A_clip_asked_for_while_a_mount_comes_or_leaves_is_played_afterwards(bool comes, string clip)
    {
        using var game = WorldGame.Enter();
        var mount = game.Player.mRideCtrl!;
        if (!comes)
            Mount(game, Ram);
        game.OnServer((_, player) => SetRiding(game, player, comes));
        game.StepUntil(mount.IsLoadingRide, "begins to change");
        // The figure is being changed at this moment, so the clip has to be remembered and played
        // on the next one.
        game.Player.Play(clip);
        game.StepUntil(() => IsSettled(game.Player), "has changed");
        game.Step(0.3f);
        Assert.True(game.Player.IsInAnimationState(clip));
    }

    /// <summary>
    /// Falling is tried in both directions, reeling only while the mount leaves.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Whoever_falls_or_reels_while_a_mount_comes_or_leaves_stands_afterwards(bool comes, bool falls)
    {
        using var game = WorldGame.Enter();
        var mount = game.Player.mRideCtrl!;
        if (!comes)
            Mount(game, Ram);
        game.OnServer((_, player) => SetRiding(game, player, comes));
        game.StepUntil(mount.IsLoadingRide, "begins to change");
        if (falls)
            game.Player.Kill();
        else
            game.Player.Beattacked(new Damage { BeattackState = Damage.EBeattackState.BS_BendBack });
        game.Step(0.1f);
        // Makes sure that the fall or blow, and the rising after it, fall within the change;
        // otherwise the test would show nothing.
        Assert.True(mount.IsLoadingRide());
        if (falls)
            game.Player.Relive();
        game.StepUntil(() => IsSettled(game.Player), "has changed");
        game.Step(0.3f);
        Assert.True(game.Player.IsInAnimationState("idle"));
    }

    [Fact]
    public void One_who_fails_after_a_dismount_does_not_keep_the_others_from_hearing_of_it()
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        // The failure of the first listener has to end up in the log and not stop the round.
        game.ExpectErrors("out of breath");
        var heard = false;
        // The failing listener is registered first, so the second hears of the dismount only if
        // the call goes on after the exception.
        game.Player.mRideCtrl!.GetDown(_ => throw new InvalidOperationException("out of breath"));
        game.Player.mRideCtrl.GetDown(isDown => heard = isDown);
        game.StepUntil(() => heard, "hears of it", within: 3);
    }

    /// <summary>From many places a little apart, since it depends on where his long steps end.</summary>
    [Fact]
    public void A_rider_on_a_slow_machine_gets_round_a_bend()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.Put(player, 1002) });
        game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        Mount(game, Ram);
        // Each step of the game now covers a tenth of a second, so the rider moves in long strides
        // and may overshoot the bend.
        game.Pace = 0.1f;
        var goal = PhysicsHelp.GetPosition(-17.2f, -9.1f);
        // Ten starts, 0.07 apart, run from 29.8 to 30.43 and shift where his strides end.
        for (var start = 0; start < 10; start++)
        {
            game.OnServer((_, player) => game.Server.Get<Movement>().Teleport(player, new Vector2(29.8f + start * 0.07f, 12.9f)));
            game.Step(0.5f);
            game.Player.MoveCtrl!.TryWalkToAlong(goal);
            // Being idle within 15 means that he arrived or gave up; the distance checked next
            // tells which.
            Assert.True(game.StepFor(15, () => game.Player.IsIdle()), $"caught at {game.Player.Position} on way {start}");
            AssertAt(goal, game.Player, within: 0.5f);
        }
    }

    /// <summary>
    /// Once he is set 12 ahead without delay, and once 2 back while messages take 0.8.
    /// </summary>
    [Theory]
    [InlineData(12, 0)]
    [InlineData(-2, 0.8f)]
    public void A_rider_whom_the_server_moves_while_he_rides_on_is_not_taken_back_by_his_last_report(float way, float delay)
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        game.Press(KeyCode.W, 1.5f);
        game.Step(2);
        var goal = game.Player.Position.Flat() + new Vector3(0, 0, way);
        Application.Input.InjectKey(KeyCode.W, down: true);
        // One step with the key down sets him riding, so that a report of his own is on its way
        // when the server moves him.
        game.Step();
        game.SlowDown(() => delay);
        game.OnServer((_, player) => game.Server.Get<Movement>().Teleport(player, new Vector2(goal.X, goal.Z)));
        // With a delay of 0.8 this is about 0.27, so he lets go of the key before he can have
        // heard of the move.
        game.Step(delay / 3);
        Application.Input.InjectKey(KeyCode.W, down: false);
        game.Step(1 + delay);
        // The server keeps flat positions, whose Y is the client's Z. Both sides must agree on the
        // goal within 0.5.
        Assert.Equal(goal.Z, game.ServerPlayer.Position.Y, 0.5f);
        AssertAt(goal, game.Player, within: 0.5f);
    }

    /// <summary>
    /// Starts a change in either direction from the server, so it has to be called inside OnServer.
    /// </summary>
    private static void SetRiding(WorldGame game, Sample.Server.Player player, bool rides)
    {
        if (rides)
            Seat(game, player, Ram);
        else
            game.Server.Get<Mounts>().GetDown(player);
    }
}
