/*
 * Puts the player and beasts of a running WorldGame through walking, blows, climbing, death,
 * entrances and riding. Receive hands the game a server message, Step lets time pass, and
 * StepUntil waits for a condition within a limit. A beast is announced with ShowBeast and must be
 * awaited with StepUntilShown before it can be checked. Checks that follow a Receive without a
 * Step expect the message to take effect at once. Every test enters its own game and disposes it
 * at the end.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Net;
using zr;
using static Kiln.Play.Tests.Actors.Places;

namespace Kiln.Play.Tests.Actors;

/// <summary>The states of an actor's body, on the sample's own figures.</summary>
public sealed class BodyTests
{
    private const uint Clodling = 2001, KilnClodling = 2007, WorldBoss = 2101;
    private const uint BridgeHammer = 2102;
    /// <summary>
    /// The id of the unit in messages, not its kind; further beasts in a test take Beast + 1 and
    /// Beast + 2.
    /// </summary>
    private const uint Beast = WorldGame.FirstMadeUpBeast;

    private static readonly Damage _blow = new() { BeattackState = Damage.EBeattackState.BS_BendBack };

    [Fact]
    public void Each_state_takes_only_the_commands_that_fit_it()
    {
        using var game = WorldGame.Enter();
        var (actor, machine, goal) = (game.Player, game.Player.ActorMachine!, game.Free(4));
        var commands = new Dictionary<string, Action>
        {
            ["stop"] = () => actor.Stop(),
            ["walk"] = () => actor.WalkTo(goal),
            ["work"] = () => actor.BeginInteraction("action_1"),
            ["attack"] = () => actor.FSM!.React((uint)ActorMachine.EFSMEvent.DE_NormalAttack),
            ["blow"] = () => machine.BeattackState(_blow),
            ["jump"] = () => actor.BeginJumpScene("none"),
            ["kill"] = () => machine.Kill(),
            ["revive"] = () => machine.Relive(),
        };

        // A road is a list of commands, followed by the state it must end in. "walk blow" stays
        // "walking" because a walker ignores the blow. "jump walk" expects an empty text: a jump
        // is none of the six states, and walking does not end it.
        foreach (var (road, expected) in new[]
        {
            ("walk", "walking"), ("walk stop", "idle"), ("walk work", "working"), ("work walk", "walking"),
            ("blow", "reeling"), ("blow walk", "walking"), ("blow walk stop blow", "reeling"), ("walk blow", "walking"),
            ("work blow", "working"), ("attack blow", "attacking"), ("attack walk", "attacking"), ("walk attack stop", "idle"),
            ("attack kill", "dead"), ("kill walk stop attack", "dead"), ("walk kill revive", "idle"),
            ("jump walk", ""), ("jump stop", "idle"), ("jump kill", "dead"),
        })
        {
            // One player serves all the roads, and some leave him dead, so each begins by reviving
            // and stopping him. No frame runs between the commands.
            foreach (var command in ("revive stop " + road).Split(' '))
                commands[command]();
            (bool Is, string Name)[] states =
            [
                (actor.IsIdle(), "idle"), (actor.IsWalking(), "walking"), (actor.IsInInteraction(), "working"),
                (actor.IsAttacking(), "attacking"), (actor.IsBeAttacking(), "reeling"), (actor.IsDead(), "dead"),
            ];
            // Joins the names of all states that hold, so two at once would fail as well. The road
            // stands on both sides only to be named in a failure.
            Assert.Equal((road, expected), (road, string.Concat(states.Where(state => state.Is).Select(state => state.Name))));
        }
    }

    [Fact]
    public void A_beast_walks_for_its_time_is_frozen_pushed_and_thrown_and_its_corpse_disappears()
    {
        using var game = WorldGame.Enter();
        var (near, far) = (game.Free(2), game.Free(5));
        game.ShowBeast(Beast, Clodling, near);
        var beast = game.StepUntilShown(Beast);
        var animator = beast.AnimationCtrl!.mAnimator!;
        Assert.InRange(beast.Height, 0.5f, 1.5f);

        // The message names no goal: angle, speed and time alone must bring the beast to the far
        // place. It is under way after 0.3 s and there after 1.3 s.
        game.Receive(new S2CNwarMove { move = WorldGame.MoveOf(Beast, near, zr.Maths.Util.VectorToAngle(far - near), speed: 360, time: 833) });
        game.Step(0.3f);
        Assert.Equal(2, animator.GetFloat(Animator.Hash("MoveSpeed")), 0.01f);
        game.Step(1);
        AssertAt(far, beast, within: 0.15f);

        // A beast that is put elsewhere during its walk comes to rest there, even if no end of the walk was announced.
        foreach (var time in new uint[] { 833, 0 })
        {
            game.Receive(new S2CNwarMove { move = WorldGame.MoveOf(Beast, near, speed: 360, time: time) });
            game.Step(0.3f);
            // Gives a place but neither speed nor time, and arrives while the first walk is still
            // under way.
            game.Receive(new S2CNwarMove { move = WorldGame.MoveOf(Beast, far) });
            game.Step(0.1f);
            Assert.True(beast.IsIdle());
        }

        beast.EnterFreezeState();
        var pose = animator.NormalizedTime;
        game.Step(0.5f);
        // Compared without tolerance: a frozen animation may not advance at all in half a second.
        Assert.Equal(pose, animator.NormalizedTime);
        beast.ExitFreezeState();

        // Lies 30 % of the way from the far place to the near one, clear of both.
        var pushed = Vector3.Lerp(far, near, 0.3f);
        beast.Beattacked(_blow);
        // The blow comes first, since this moves an actor that is already reeling. The beast has 2
        // s to come to rest.
        beast.MoveDstInBeAttacking(pushed, 10);
        game.StepUntil(() => beast.IsIdle(), "recovers", within: 2);
        AssertAt(pushed, beast);

        // The same push again, after the beast has been put back.
        beast.SetPosition(far);
        beast.Beattacked(_blow);
        beast.MoveDstInBeAttacking(pushed, 10);
        game.StepUntil(() => beast.IsIdle(), "recovers again", within: 2);
        AssertAt(pushed, beast);

        // A push does not move a walker. A push that comes just after the end of a walk waits for its blow.
        const uint Push = 103;
        // With false the push arrives before the stop, meets a walker and is lost, so the beast
        // ends at the far place. With true the order is reversed: the push finds the beast
        // standing and is carried out once the blow lands.
        foreach (var (standsFirst, goal) in new[] { (false, far), (true, pushed) })
        {
            game.Receive(new S2CNwarMove { move = WorldGame.MoveOf(Beast, far, speed: 100) });
            game.Step(0.1f);
            Action[] messages =
            [
                () => game.Receive(new S2CNwarHitShift { dst_id = Beast, src_pos = far.ToWire(), dst_pos = pushed.ToWire(), eff_id = Push }),
                () => game.Receive(new S2CNwarMoveStop { stop = WorldGame.MoveOf(Beast, far) }),
            ];
            foreach (var receive in standsFirst ? messages.Reverse() : messages)
                receive();
            game.Step(0.1f);
            beast.Beattacked(_blow);
            game.StepUntil(() => beast.IsIdle(), "recovers from the blow", within: 2);
            AssertAt(goal, beast);
        }

        // Straight up and down, without moving along the ground.
        var player = game.Player;
        foreach (var actor in (Actor[])[beast, player])
        {
            // Set before Kill, so that the flight is known when the death begins.
            actor.ActorMachine!.DeathFlyInfo = new() { IsFlying = true, MoveYSpeed = 12 };
            actor.Kill();
        }
        var ground = player.Position;
        game.Step(0.2f);
        // At a constant 12 per second the rise would be 2.4 after 0.2 s; the limit of 2 expects it
        // to be slowing already.
        Assert.InRange(player.Position.Y - ground.Y, 1, 2);
        game.Step(4);
        AssertAt(ground, player);
        // The corpse is still there 4.2 s after the death and must be gone after 5.2 s.
        Assert.False(beast.IsDestroy);
        game.Step(1);
        Assert.True(beast.IsDestroy);
    }

    [Fact]
    public void A_climb_goes_on_when_a_frame_ends_exactly_with_a_pass_of_its_movement()
    {
        using var game = WorldGame.Enter();
        var top = game.Player.Position + 4 * Vector3.UnitY;
        // Nine frames now make up exactly one pass of the climbing animation, which is the case
        // that could end the climb too early.
        game.Pace = game.Player.GetAnimationLength("climb") / 9;
        Assert.True(game.Player.mClimbCtrl!.ClimbTo("climb", top, 3, 1));
        game.Step(2.5f);
        Assert.True(game.Player.ActorMachine!.IsClimbing);
        game.Step(1);
        // The end place must be exact, so the climb has to finish on its goal and not merely near
        // it.
        Assert.Equal((false, top), (game.Player.ActorMachine.IsClimbing, game.Player.Position));
    }

    [Fact]
    public void A_beast_that_is_revived_still_leaves_the_view()
    {
        using var game = WorldGame.Enter();
        game.ShowBeast(Beast, Clodling, game.Free(3));
        var beast = game.StepUntilShown(Beast);
        game.Receive(new S2CNwarUnitDead { id = Beast });
        // Follows the death without a frame between, and the removal below must work although the
        // beast was dead before.
        game.Receive(new S2CNwarUnitRevive { id = Beast, pos = beast.Position.ToWire() });
        Assert.False(beast.IsDead());
        game.Receive(new S2CNwarDisappear { uuid = Beast });
        Assert.Null(ActorManager.Instance!.GetActor(Beast));
    }

    [Fact]
    public void A_beast_makes_its_entrance_and_a_dead_world_boss_lies_until_he_reappears()
    {
        using var game = WorldGame.Enter();
        game.ShowBeast(Beast, KilnClodling, game.Free(6));
        var beast = game.StepUntilShown(Beast);
        game.Step(0.2f);
        Assert.True(beast.IsPlaying("create") && !beast.CanBeHited());
        game.StepUntil(() => beast.CanBeHited() && beast.IsPlaying("idle"), "ends the entrance", within: 6);

        game.ShowBeast(Beast + 1, WorldBoss, game.Free(4));
        var boss = game.StepUntilShown(Beast + 1);
        game.Receive(new S2CNwarUnitDead { id = Beast + 1 });
        // Longer than the 5.2 s in which an ordinary corpse disappears in the test above, so the
        // boss is seen to be an exception.
        game.Step(8);
        Assert.True(boss.IsDead() && !boss.IsDestroy);

        game.ShowBeast(Beast + 2, WorldBoss, game.Free(4));
        game.StepUntilShown(Beast + 2);
        // Another boss of the same kind, under a new id, is what removes the old corpse.
        Assert.True(boss.IsDestroy);
    }

    [Fact]
    public void A_beast_vanishes_in_its_death_effect_and_one_removed_before_that_does_not_die()
    {
        using var game = WorldGame.Enter();
        // Changes the loaded table row that both beasts share, so it is done before they are
        // shown.
        var row = DBManager.Instance.GetDB<DBActor>()!.GetData(Clodling)!;
        (row.special_death_fx, row.special_death_fx_scale) = (nameof(ResPath.EF_SELECT_ACTOR_1), new Vector3(2));
        var deaths = 0;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_MONSTERDEAD, _ => deaths++);
        game.ShowBeast(Beast, Clodling, game.Free(2));
        game.ShowBeast(Beast + 1, Clodling, game.Free(3));
        var (beast, gone) = ((Monster)game.StepUntilShown(Beast), game.StepUntilShown(Beast + 1));

        game.Receive(new S2CNwarUnitDead { id = Beast, dead_vfx = 1 });
        game.Receive(new S2CNwarUnitDead { id = Beast + 1, dead_vfx = 1 });
        game.StepUntil(() => beast.DeathCreateGo != null, "shows the effect", within: 0.9f);
        // While the effect runs the beast is in between: not yet dead, but no longer open to hits.
        Assert.False(beast.IsDead() || beast.CanBeHited());
        // Removed before its delayed death takes place, so it must not add to the count.
        ActorManager.Instance!.DestroyActor(gone.UID);

        game.Step(1.2f);
        // A scale of zero is how the beast vanishes, and the single death is that of the beast
        // that stayed.
        Assert.Equal((true, Vector3.Zero, 1), (beast.IsDead(), beast.Trans!.LocalScale, deaths));
    }

    [Fact]
    public void Picking_up_a_chip_turns_the_player_to_it_and_lights_his_hand_until_it_ends()
    {
        using var game = WorldGame.Enter();
        var player = (Player)game.Player;
        var chip = game.Free(3, nth: 5);
        var hand = player.GetSlotTransform(AvatarCtrl.BOSS_CHIP_HAND_NAME)!;
        // The hand may have children of its own, so the light is recognised by a count above this
        // one.
        var bare = hand.ChildCount;

        player.StartPickUpBossChipEffect(chip);
        game.StepUntil(() => hand.ChildCount > bare, "lights the hand", within: 1);
        game.Step(0.7f);
        game.Shot("chip");
        Assert.True(player.IsInInteraction());
        // The height is taken out of the direction, as the player turns only along the ground.
        Assert.InRange(Vectors.Angle(player.ForwardDir, (chip - player.Position) with { Y = 0 }), 0, 1);

        player.FinishPickUpEffect();
        game.Step();
        Assert.Equal((true, bare), (player.IsIdle(), hand.ChildCount));
    }

    [Fact]
    public void A_copy_of_the_player_can_leave_parts_out_and_sit_on_a_mount()
    {
        using var game = WorldGame.Enter();
        var look = game.Player.mAvatarCtrl!.GetLatestAvatartProperty()!;
        var copy = game.StepUntilShown(ClientModel.CreateClientModelByClone(game.Player, null)!.UID.obj_idx);
        Assert.Equal(look.GetEquipModleIds(), copy.mAvatarCtrl!.GetLatestAvatartProperty()!.GetEquipModleIds());
        // The copy belongs to no camp and cannot be chosen as a target.
        Assert.Equal((Actor.NoCamp, false), (copy.Camp, copy.CanBeChoosed()));

        // Takes the first mount skin that exists among ids 1 to 9; First throws if there is none.
        var skin = Enumerable.Range(1, 9).Select(id => DBManager.Instance.GetDB<DBNewMountSkin>()!.GetSkinItem((uint)id)).First(row => row != null)!;
        Actor? seated = null;
        var mount = ActorManager.Instance!.GetActor(
            ClientModel.CreateClientModelRideStateForLua(game.Player.TypeIdx, skin.ActorId, skin.MountSkinId, look, rider => seated = rider, null))!;
        // The rider is handed over by the callback, which may come after the mount has been
        // created.
        game.StepUntil(() => seated != null, "seats the copy", within: 2);
        Assert.Equal(mount.GetSlotTransform(AvatarCtrl.MOUNT_POINT_NAME), seated!.transform!.Parent);
        Assert.True(seated.IsInAnimationState(skin.IdleAnim));

        // Works on a clone, so that the new weapon does not reach the look used for the first
        // rider.
        look = look.Clone();
        look.SetEquipPart(DBAvatarPart.BODY_PART.WEAPON, BridgeHammer);
        var unarmed = mount.CreateRidePlayer(game.Player.TypeIdx, skin.IdleAnim, look, null, [DBAvatarPart.BODY_PART.WEAPON])!;
        game.Step(0.5f);
        // A mount carries one rider here: creating the second destroys the first.
        Assert.True(seated.IsDestroy);
        // The look asked for the hammer, so a different weapon id shows that the list of omitted
        // parts was obeyed.
        Assert.NotEqual(BridgeHammer, unarmed.mAvatarCtrl!.GetLatestAvatartProperty()!.EquipWeaponId);
    }
}
