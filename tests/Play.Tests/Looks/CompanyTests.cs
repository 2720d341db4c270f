/*
 * Plays the client against the sample server and checks how riding works for the local player and
 * for others. Tests of the local player mostly get him up through Mount, which gives the mount on
 * the server and then steps the client until its ride control reports it loaded. Tests of others
 * make up a player with ShowPlayer and feed the client packets through Receive. Nothing arrives at
 * the client without steps, so a check either follows a StepUntil or demands that the result is
 * there already. What is seen is compared as the text that On returns, such as "Kite RockingRam
 * avatar" for a rider and "Kite avatar" for the same man on foot.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Fight;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.Dungeon;
using static Kiln.Play.Tests.Actors.Places;
using static Kiln.Play.Tests.Looks.Figures;

namespace Kiln.Play.Tests.Looks;

/// <summary>The local player rides, changes shape and keeps company, with the real server and the real buttons.</summary>
public sealed partial class CompanyTests
{
    /// <summary>
    /// The numbers belong to different tables, so they can't be exchanged: Ram and Jar are mount
    /// skins as in ride_skin, PracticePot is an actor to spawn, GreatKiln a map, FirstTask a task,
    /// CoatOfGlaze a buff and Well a person's id.
    /// </summary>
    private const uint Ram = 1, Jar = 2, PracticePot = 2000, GreatKiln = 2001, FirstTask = 101, CoatOfGlaze = 1240, Well = 11;
    private const string MountButton = "MountButton/Button";

    [Fact]
    public void The_ram_comes_with_the_story_speeds_up_its_rider_and_is_left_for_an_attack()
    {
        // The story is moved on to task 111 and nothing is clicked, so the ride awaited next has
        // to begin by itself.
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 111) });
        game.StepUntil(() => On(game.Player) == "Kite RockingRam avatar" && IsSettled(game.Player), "got up by himself");
        // The player's own position stays on the ground while Rider is a separate figure on the
        // seat, so the difference is the height of the seat.
        Assert.InRange(game.Player.mRideCtrl!.Rider!.Position.Y - game.Player.Position.Y, 0.9f, 1);
        // Walk lasts one second, so its distance is also the speed: about 7 on the ram against
        // about 4.5 on foot further down.
        Assert.InRange(Walk(game), 6.5f, 7.5f);

        // The capsule that catches taps ends above his head.
        Assert.InRange(game.Player.CharacterHeight, 2.2f, 2.4f);

        // The bubble is looked for below the player but measured from the rider: it must surround
        // the man on the seat and not the mount's feet.
        game.OnServer((_, player) => game.Server.Get<Buffs>().Give(player, CoatOfGlaze, 5, player));
        game.Step(0.5f);
        var bubble = game.Player.Trans!.GetComponentsInChildren<Transform>().Single(part => part.Name == "Shell");
        Assert.InRange(bubble.Position.Y - game.Player.mRideCtrl.Rider.Position.Y, 0.5f, 1.4f);

        // The same button gets him down and, at the next click, up again.
        game.Click(MountButton);
        game.StepUntil(() => On(game.Player) == "Kite avatar" && IsSettled(game.Player), "got down");
        Assert.InRange(Walk(game), 4.1f, 4.9f);

        game.Click(MountButton);
        game.StepUntil(game.Player.mRideCtrl.IsInRideAndResLoaded, "got up again");
        // The pot is put within reach while he still sits, so one click on the skill has to bring
        // him down and land the blow as well.
        var pot = Spawn(game);
        game.Click("SkillBar/1");
        // The pot is the server's own object, so its loss of health proves that the server
        // accepted the blow and not merely that the client played it.
        game.StepUntil(() => pot.Health < pot.MostHealth, "struck");
        Assert.Equal("Kite avatar", On(game.Player));
    }

    [Fact]
    public void A_rider_travels_on_his_mount_but_nobody_rides_without_one_or_where_it_is_forbidden()
    {
        using var game = WorldGame.Enter();
        Assert.Null(game.Find(MountButton));
        // Without a mount there is no button to click, so the request is sent past it to see that
        // the server itself turns it down and ride stays 0.
        game.Player.mRideCtrl!.SyncStateToServer(RideCtrl.E_Ride_State.Ride);
        game.Step(0.5f);
        Assert.Equal(0u, game.ServerPlayer.Brief.ride);

        Mount(game, Jar);
        game.GoTo(1002);
        // There is no step between the arrival and this check: he has to be seated by the time
        // GoTo returns.
        Assert.Equal("RollingJar avatar", On(game.Player));

        game.GoTo(GreatKiln);
        game.Step(2);
        // Both ways to ask are tried here, the bare request and the button. The button has to
        // explain the refusal, and neither may change the server's brief or the figure on the
        // client.
        game.Player.mRideCtrl!.SyncStateToServer(RideCtrl.E_Ride_State.Ride);
        game.Click(MountButton);
        game.Step(0.5f);
        Assert.True(game.Sees("There is no room to ride here."));
        Assert.Equal((0u, "avatar"), (game.ServerPlayer.Brief.ride, On(game.Player)));
    }

    [Fact]
    public void Whoever_owns_a_mount_sits_on_it_when_he_comes_to_a_map_even_if_the_server_answers_late()
    {
        using var game = WorldGame.Enter();
        Mount(game, Jar);
        // He gets off but keeps the mount, so that it is the change of map which has to seat him
        // again.
        game.Player.mRideCtrl!.UnRide(false, null);
        game.StepUntil(() => On(game.Player) == "avatar" && IsSettled(game.Player), "got off");
        // The delay is set after he got off and before he travels, so it falls on the ride that is
        // asked for on arrival.
        game.SlowDown(() => 0.5f);
        game.GoTo(1002);
        Assert.Equal("RollingJar avatar", On(game.Player));
    }

    [Fact]
    public void Whoever_is_refused_his_mount_does_not_wait_for_it_behind_the_loading_screen()
    {
        using var game = WorldGame.Enter();
        Mount(game, Jar);
        // Only the server still forbids it.
        DBInstance.Instance!.GetInstanceInfo(GreatKiln)!.mCanNotRide = false;
        // The client now expects a ride that the server will refuse. If it waited for the mount to
        // load, the loading screen would stay; the journey may take 2 seconds at most.
        var start = Application.Clock.Time;
        game.GoTo(GreatKiln);
        Assert.InRange(Application.Clock.Time - start, 0, 2);
    }

    [Fact]
    public void Nobody_jumps_up_before_a_mount_of_his_own_is_loaded()
    {
        using var game = WorldGame.Enter();
        // Two players are needed: for the second one a copy of the jar exists already, and it must
        // not be taken for his own.
        var friends = new PkgPlayerBrief[2];
        for (var i = 0; i < friends.Length; i++)
            game.ShowPlayer(WorldGame.FirstMadeUpPlayer + (uint)i, game.Free(3), brief => friends[i] = brief);
        // Both are shown on foot first, so each later brief is a change to a finished figure.
        Actor[] riders = [.. friends.Select(friend => game.StepUntilShown(friend.uuid))];
        for (var i = 0; i < friends.Length; i++)
        {
            (friends[i].ride, friends[i].ride_skin) = (1, Jar);
            game.Receive(new S2CNwarLook { brief = friends[i] });
            game.StepUntil(() => riders[i].mRideCtrl!.Rider is not null, "sees him jump");
            // At the moment a rider is there, his mount's copy must be there too: 1 copy after the
            // first, 2 after the second. A rider who jumped early would leave the count one short.
            Assert.Equal(i + 1, WorldGame.All<PoolSceneObject>().Count(copy => copy.key == "L_Avatar/RollingJar"));
        }
    }

    [Fact]
    public void A_player_whose_mount_stops_loading_gets_up_all_the_same()
    {
        using var game = WorldGame.Enter();
        // Seat is used and not Mount, because Mount would wait until the loading that is to be
        // interrupted is over.
        game.OnServer((_, player) => Seat(game, player, Jar));
        game.StepUntil(game.Player.mRideCtrl!.NeedOperate, "is to ride");
        // One more frame lets the loading begin, so that stopping the manager's routines hits it
        // on its way. Nothing asks for the ride again afterwards; the client has to recover by
        // itself.
        game.Step();
        ActorManager.Instance!.StopAllRoutines();
        game.StepUntil(game.Player.mRideCtrl.IsInRideAndResLoaded, "got up");
    }

    [Fact]
    public void A_rider_who_changes_mounts_is_as_large_as_one_who_gets_up_from_the_ground()
    {
        // This is the id of the ram's model and not its skin, which is Ram.
        const uint ram = 3101;
        using var game = WorldGame.Enter();
        ModelHelper.GetModel(ram)!.Scale = 1.5f;
        // The order covers getting up from the ground, changing from a large mount to a plain one,
        // and changing back. The rider takes on the mount's scale, so one left over from the ram
        // would show as 1.5 on the jar, where 1 is due.
        foreach (var (skin, size) in new[] { (Ram, 1.5f), (Jar, 1), (Ram, 1.5f) })
        {
            Mount(game, skin);
            // While he changes mounts he already counts as riding, so the wait in Mount can end on
            // the old one. The skin's id tells that the new one has come.
            game.StepUntil(() => IsSettled(game.Player) && game.Player.mRideCtrl!.MountSkinItem!.MountSkinId == skin, "rides the other");
            Assert.Equal(size, game.Player.mRideCtrl!.Rider!.Trans!.WorldScale.Y, 0.01f);
        }
    }

    /// <summary>At first the rider's back hides the person, or the window does.</summary>
    [Theory]
    [InlineData(270, 10, Ram)]
    [InlineData(90, 10, Jar)]
    [InlineData(145, 4, Ram)]
    public void A_rider_who_stands_too_close_to_a_person_steps_back_gets_down_and_then_talks_and_sees_him(float view, float away, uint skin)
    {
        using var game = WorldGame.Enter();
        Mount(game, skin);
        var maro = NpcManager.Instance.GetNpcByNpcId(1)!;
        // He starts 1 unit from the person, while the talk is held at about 2, so he has to step
        // back.
        game.OnServer((master, player) => master.Put(player, 1001, new Vector2(maro.Position.X + 1, maro.Position.Z)));
        game.Step(0.5f);
        game.StepUntil(game.Player.mRideCtrl!.IsInRideAndResLoaded, "rides");
        // The ref makes the next line write into the camera's own data. Current and new distance
        // get the same value, so that no difference is left between them.
        ref var camera = ref Camera3DControl.Instance!.RuntimeInputData;
        (camera.CurCameraAngle_Y, camera.CurCameraFollowDis, camera.NewCameraFollowDis) = (view, away, away);
        game.Step(0.5f);
        maro.OnClicked();
        game.StepUntil(() => game.Sees("The wheel turns"), "is spoken to", within: 2);
        // By the time the first words appear he must already be off his mount and at the right
        // distance, not still on his way.
        Assert.True(game.Player.mRideCtrl.IsInUnRideAndResLoaded());
        Assert.InRange(FlatDistance(game.Player.Position, maro.Position), 1.9f, 2.1f);

        game.Step(2);
        game.Shot($"talk-{view}");
        // Both directions are flattened to the ground before they are compared. Near 0 degrees the
        // camera would look along the line from the player to the person and his back would hide
        // him; near 180 the person would hide the player.
        var (ahead, way) = (Game.Instance.MainCamera!.Transform.Forward, maro.Position - game.Player.Position);
        Assert.InRange(Vectors.Angle(ahead with { Y = 0 }, way with { Y = 0 }), 25, 130);
        // The point one unit above the person's feet must lie higher on the screen than the
        // window's ribbon.
        Assert.True(game.ScreenPointOf(maro.Position + Vector3.UnitY).Y > game.ScreenPointOf(game.Find("Ribbon")!).Y, "he is behind the window");
        Assert.InRange(Vectors.Angle(game.Player.ForwardDir, way with { Y = 0 }), 0, 5);
        Assert.False(game.Player.mRideCtrl.IsPlayerRiding);
        // Closing the talk has to give the camera back, or it would stay where the talk had placed
        // it.
        game.Press(KeyCode.Escape);
        Assert.False(Camera3DControl.Instance.IsUsingAutoTrans());
    }

    [Fact]
    public void Whoever_appears_riding_sits_at_once_with_his_name_over_his_head_where_it_stays_when_his_states_change()
    {
        using var game = WorldGame.Enter();
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, game.Player.Position + Vector3.UnitZ, brief => (brief.ride, brief.ride_skin) = (1, Ram));
        game.StepUntil(() => ActorManager.Instance!.GetActor(WorldGame.FirstMadeUpPlayer) is { Trans: not null }, "comes into sight");
        var other = ActorManager.Instance!.GetActor(WorldGame.FirstMadeUpPlayer)!;
        // The wait ends in the first frame in which any part of him is seen, so the check after it
        // fails if mount or man is shown alone.
        game.StepUntil(() =>
        {
            // Whoever counts how many players may be seen says so at any time.
            other.mAvatarCtrl!.SetVisible(true);
            return On(other) != "";
        }, "sees him");
        Assert.Equal("RockingRam avatar", On(other));

        // When both are shown again, the rider may come first.
        other.mAvatarCtrl!.InVisibleModel();
        other.mRideCtrl!.Rider!.mAvatarCtrl!.VisibleModel();
        // Here the man himself is still hidden and his rider alone has been shown again, which is
        // the order that could go wrong.
        Assert.Contains("avatar", On(other));
        other.mAvatarCtrl.VisibleModel();
        game.Step();
        var plate = other.GetBehavior<TextNameBehavior>()!.NameComponent!;
        var height = plate.Trans!.LocalPosition.Y;
        game.Step(0.5f);
        // The plate may move a little with the ride, so 10 is allowed; a jump from the rider's
        // head to another height would be larger.
        Assert.Equal(height, plate.Trans.LocalPosition.Y, 10f);

        var offset = plate.HeadOffset;
        // The states passed in are the ones he has already, so updating them must leave the offset
        // of the name as it was.
        other.UpdateByBitState(other.BitStates);
        Assert.Equal(offset, plate.HeadOffset);
    }

    [Fact]
    public void Whoever_gets_on_and_off_is_seen_in_his_hat_and_under_his_name_in_every_frame()
    {
        using var game = WorldGame.Enter();
        game.OnServer((_, player) => game.Server.Get<Wardrobe>().Wear(player, StrawHat, Kite));
        game.StepUntil(() => On(game.Player) == "Kite StrawHat avatar", "is dressed");
        game.Step(0.5f);
        var plate = game.Player.GetBehavior<TextNameBehavior>()!.NameComponent!;
        // The usual height is taken on foot and at rest, and the frames of both changes are
        // compared with it.
        var usual = HeightOverHead();
        foreach (var isRiding in new[] { true, false })
        {
            if (isRiding)
                game.OnServer((_, player) => Seat(game, player, Ram));
            else
                game.Player.mRideCtrl!.UnRide(false, null);
            // The frames are stepped one at a time from the very request, without a wait, so that
            // a single frame without hat, wings or name is caught.
            for (var frame = 0; frame < 40; frame++)
            {
                game.Step();
                // Two checks are needed because the mount's name stands between the two parts
                // while he rides, as in "Kite RockingRam StrawHat avatar".
                Assert.Contains("Kite", On(game.Player));
                Assert.Contains("StrawHat avatar", On(game.Player));
                Assert.InRange(HeightOverHead() - usual, -20, 20);
            }
            // The 40 frames must also have been enough to finish the change; otherwise the loop
            // would have watched just a part of it.
            Assert.Equal(isRiding, game.Player.mRideCtrl!.IsInRideAndResLoaded());
        }

        // Measuring from the head's place on the screen leaves out the movement of camera and
        // body. The head is looked up at each call, since the figure below the player changes
        // while he gets on and off.
        float HeightOverHead() => plate.Trans!.LocalPosition.Y
            - game.ScreenPointOf(CommonTool.FindChildInHierarchy(game.Player.Trans, AvatarCtrl.HEADWEAR_LINK)!.Position).Y;
    }

    [Fact]
    public void Who_gets_on_his_mount_before_others_have_made_his_figure_is_seen_riding()
    {
        using var game = WorldGame.Enter();
        PkgPlayerBrief brief = null!;
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, game.Player.Position + Vector3.UnitZ, made => brief = made);
        (brief.ride, brief.ride_skin) = (1, Ram);
        // The look arrives before a single frame has been stepped for him, so there is no figure
        // yet that could get up; the ride has to be remembered until there is one.
        game.Receive(new S2CNwarLook { brief = brief });
        var other = game.StepUntilShown(WorldGame.FirstMadeUpPlayer);
        game.StepUntil(other.mRideCtrl!.IsInRideAndResLoaded, "sees him ride");
    }

    [Fact]
    public void Whatever_happens_to_others_before_their_figures_are_made_is_seen()
    {
        using var game = WorldGame.Enter();
        var (fallen, changed, place) = (WorldGame.FirstMadeUpPlayer, WorldGame.FirstMadeUpPlayer + 1, game.Free(6));
        // The death is received inside the callback that gets his brief, so it comes before his
        // figure.
        game.ShowPlayer(fallen, game.Free(3), _ => game.Receive(new S2CNwarUnitDead { id = fallen }));
        game.ShowPlayer(changed, game.Free(3), brief =>
        {
            game.Receive(new S2CNwarBuffAdd { act_id = changed, buff_id = CoatOfGlaze, expire = 60_000, layer = 1 });
            brief.henshin_shows.AddRange(KilnParts.Select(part => new PkgKv { k = part, v = 1 }));
        });
        game.Receive(new S2CNwarHp { uuid = changed, hp = 40 });
        game.Receive(new S2CNwarHenshin { uuid = changed, is_henshin = 1 });
        // This place is another than the one he was shown at, so standing there proves that the
        // early move was kept.
        game.Receive(new S2CNwarSetPos { move = WorldGame.MoveOf(changed, place) });

        var other = game.StepUntilShown(changed);
        // Health, shape and buff came in separate packets, and none of them may be lost or
        // overwritten when the figure is made at last.
        Assert.Equal((40, true, true), (other.CurLife, other.IsMechaShift, other.BuffCtrl!.HasActive(CoatOfGlaze)));
        AssertAt(place, other);
        Assert.True(game.StepUntilShown(fallen).IsDead());

        // Sound again, he is as his first brief had him; the client must not show what it knew last.
        game.Receive(new S2CNwarDisappear { uuid = changed });
        game.Receive(new S2CNwarAppear { move = WorldGame.MoveOf(changed, place), version = 1 });
        // Being on the waiting list means that the client asks for his look anew instead of taking
        // the one it still knows.
        Assert.Contains(changed, WildPlayerInfo.WaittingLookList);
    }

    [Fact]
    public void A_rider_who_goes_on_while_he_gets_off_to_cast_is_not_seen_thrown_back()
    {
        const uint emberwright = WorldGame.FirstMadeUpPlayer, blow = 1201;
        using var game = WorldGame.Enter();
        var (start, goal) = (game.Free(3), game.Free(6));
        PkgPlayerBrief brief = null!;
        game.ShowPlayer(emberwright, start, made => ((brief = made).ride, made.ride_skin) = (1, Ram));
        var other = game.StepUntilShown(emberwright);
        game.StepUntil(other.mRideCtrl!.IsInRideAndResLoaded, "rides");
        brief.ride = 0;
        // Look, blow and move are received without a step between them, so the move is known
        // before he has finished getting off for the blow.
        game.Receive(new S2CNwarLook { brief = brief });
        // The blow names the place where he started. If the delayed cast put him there, he would
        // jump back from his goal, which the last check would show.
        game.Receive(new S2CNwarSkill { uuid = emberwright, skill_id = blow, cur_pos = start.ToWire() });
        game.Receive(new S2CNwarMove { move = WorldGame.MoveOf(emberwright, goal) });
        game.StepUntil(other.IsAttacking, "casts");
        AssertAt(goal, other);
    }

    [Theory]
    [InlineData(Ram), InlineData(Jar)]
    public void A_tap_on_a_riders_head_is_for_the_player_and_one_above_it_is_not(uint skin)
    {
        using var game = WorldGame.Enter();
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, game.Free(3), brief => (brief.ride, brief.ride_skin) = (1, skin));
        var other = game.StepUntilShown(WorldGame.FirstMadeUpPlayer);
        game.StepUntil(other.mRideCtrl!.IsInRideAndResLoaded, "saw him get up");
        game.Step(0.5f);

        var tapped = new List<object?>();
        // Every tap that counts as one on a player is collected, so a second entry would betray
        // the tap above his head.
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CLICKPLAYER, args => tapped.Add(args!.arg));
        var head = CommonTool.FindChildInHierarchy(other.mRideCtrl.Rider!.Trans, AvatarCtrl.HEADWEAR_LINK)!.Position;
        game.Click(head);
        game.Click(head + 0.5f * Vector3.UnitY);
        // Exactly one tap may have counted, and it must name the player's own object, not that of
        // the rider figure on the seat, which is where the head was found.
        Assert.Same(other.sceneObject, Assert.Single(tapped));
    }

    [Fact]
    public void A_player_whose_mount_is_unknown_is_seen_on_foot_and_at_rest()
    {
        const uint NoSuchMount = 99;
        using var game = WorldGame.Enter();
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, game.Player.Position + Vector3.UnitZ, brief => (brief.ride, brief.ride_skin) = (1, NoSuchMount));
        var other = game.StepUntilShown(WorldGame.FirstMadeUpPlayer);
        // One second lets whatever is tried for the unknown skin come to its end before the frames
        // are watched.
        game.Step(1);
        // Ten frames in a row are checked because a mount that is tried again and again would
        // change the state from frame to frame, and a single look could miss it.
        for (var frame = 0; frame < 10; frame++)
        {
            Assert.True(other.mRideCtrl!.IsInUnRideAndResLoaded() && !other.mRideCtrl.IsRideTobeLoaded());
            game.Step();
        }
    }

    [Fact]
    public void A_walk_requested_while_the_player_mounts_begins_once_he_sits()
    {
        using var game = WorldGame.Enter();
        var start = game.Player.Position;
        game.OnServer((_, player) => Seat(game, player, Ram));
        // The walk is asked for in the middle of getting up, when he can't start yet, so the
        // request has to be kept.
        game.StepUntil(game.Player.mRideCtrl!.IsLoadingRideUp, "jumped");
        TaskHelper.TaskGuide(FirstTask);
        game.StepUntil(() => Story.Newcomer.IsInDialog, "came to the task's person");
        // The talk alone would not prove a walk, as it could have begun on the spot.
        Assert.NotEqual(start, game.Player.Position);
    }

    [Fact]
    public void A_walk_during_the_dismount_for_an_action_ends_on_the_server_too()
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        game.Player.BeginInteraction("action_1");
        // The action can't begin until he is off the mount, and this walk falls into that gap.
        game.Player.MoveCtrl!.TryWalkToAlong(game.Free(10));
        game.StepUntil(game.Player.IsInInteraction, "began the action");
        game.Step(2);
        Assert.True(game.Player.IsInInteraction());
        // The server's position has no height, so X and Z are compared. If the walk ended on the
        // client alone, the server's player would go on and the two would drift apart.
        Assert.InRange(Vector2.Distance(new(game.Player.Position.X, game.Player.Position.Z), game.ServerPlayer.Position), 0, 0.2f);
    }

    [Theory]
    [InlineData("2", "1", false)]
    [InlineData("0", "0", true)]
    public void A_rider_gets_off_before_he_uses_a_thing(string seconds, string isBrokenOffByBlows, bool isAttacked)
    {
        using var game = WorldGame.Enter();
        var well = NpcManager.Instance.GetNpcByNpcId(Well)!;
        (well.Define!.FunctionParams[0], well.Define.FunctionParams[3]) = (seconds, isBrokenOffByBlows);
        var used = 0;

        Mount(game, Ram);
        well.StartInteract(() => used++);
        if (isAttacked)
            game.Player.FireActorEvent(Actor.ActorEvent.BATTLE_STATE_CHANGE);
        // Five seconds leave room for getting off and for the longer use of 2 seconds. The count
        // must be exactly 1, so a use that is reported twice would not pass.
        game.StepUntil(() => used == 1, "used it", within: 5);
        game.Step(2);
        Assert.True(game.Player.IsIdle());
    }

    [Fact]
    public void Whoever_begins_an_action_while_he_gets_off_is_seen_doing_it()
    {
        const string action = "action_1";
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        game.Player.mRideCtrl!.UnRide(false, null);
        game.StepUntil(game.Player.mRideCtrl.IsLoadingRideDown, "gets off");
        // The end of getting off must not replace the action's animation with standing still.
        game.Player.BeginInteraction(action);
        game.Step(1);
        Assert.True(game.Player.IsInAnimationState(action));
    }

    [Fact]
    public void A_rider_who_walks_off_while_he_gets_off_neither_uses_nor_gathers_anything()
    {
        using var game = WorldGame.Enter();
        foreach (var begin in new Action[]
        {
            () => NpcManager.Instance.GetNpcByNpcId(Well)!.StartInteract(() => Assert.Fail("used it")),
            () => CollectionObjectManager.Instance.GetCollectionObject(1)!.Gathering!.StartInteract(false),
        })
        {
            Mount(game, Ram);
            begin();
            game.StepUntil(game.Player.mRideCtrl!.IsLoadingRideDown, "gets off");
            var goal = game.Player.Position + 4 * Vector3.UnitZ;
            ClientEventMgr.Fire(ClientEvent.CE_CLICKCOLLISION);
            game.Player.MoveCtrl!.TryWalkToAlong(goal);
            // At more than 4 units a second on foot the 4 units take less than one second. The
            // rest of the time is for a use or a gathering that would start late.
            game.Step(4);
            Assert.True(game.Player.IsIdle());
            AssertAt(goal, game.Player, within: 0.3f);
        }
    }

    [Theory]
    [InlineData("climb")]
    [InlineData("leap")]
    [InlineData("strike")]
    public void A_rider_who_dies_while_he_gets_off_does_nothing_more(string deed)
    {
        const uint Dodge = 1001;
        using var game = WorldGame.Enter();
        var player = game.Player;
        // He dies once right after the request and once when getting off has visibly begun,
        // because different work is pending at these two moments.
        foreach (var isAnswered in new[] { false, true })
        {
            Mount(game, Ram);
            // For the climb the input is switched off beforehand, and the check after his death
            // wants it on again: dying has to give the controls back.
            GameInput.Instance.EnableInput(deed != "climb", false);
            // All three deeds must be accepted although he still sits; they wait for him to get
            // off.
            Assert.True(deed switch
            {
                "climb" => player.mClimbCtrl!.ClimbTo("climb", player.Position + 4 * Vector3.UnitY, 5, 1),
                "leap" => player.BeginJumpScene("idle"),
                _ => player.AttackCtrl!.Attack(Dodge),
            });
            if (isAnswered)
                game.StepUntil(player.mRideCtrl!.IsLoadingRideDown, "gets off");
            player.Kill();
            game.Step(2);
            Assert.True(player.IsDead() && GameInput.Instance.GetEnableInput());

            player.Relive();
            game.Step(0.2f);
            // A deed that had merely been put off by his death would start now. The second round
            // also needs him alive to mount again.
            Assert.True(player.IsIdle());
        }
    }

    [Fact]
    public void A_mount_left_during_a_turn_runs_off_in_the_direction_that_its_rider_faces()
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        game.Press(KeyCode.A, 0.5f);
        // The mount's transform is kept now, since the player's model is no longer the mount once
        // he is off.
        var (before, mount) = (game.Player.ForwardDir, game.Player.GetModel()!.Transform);
        Application.Input.InjectKey(KeyCode.D, down: true);
        // The player faces the other way almost at once, and the test goes on in that moment, when
        // the mount's model may still be turning.
        game.StepUntil(() => Vectors.Angle(before, game.Player.ForwardDir) > 170, "turned", within: 0.2f);

        // The routine is moved on by hand a single time, so getting off begins in this very frame
        // and not after the turn.
        Assert.True(game.Player.mRideCtrl!.UnRideAsync().MoveNext());
        game.Step(0.3f);
        Assert.InRange(Vectors.Angle(game.Player.ForwardDir, mount.Forward), 0, 1);
    }

    [Fact]
    public void A_mount_left_before_a_person_runs_past_him()
    {
        using var game = WorldGame.Enter();
        var maro = NpcManager.Instance.GetNpcByNpcId(1)!;
        // The person stands 2 units away and straight ahead, so a mount that simply ran forward
        // would go through him.
        game.OnServer((master, player) => master.Put(player, 1001, new Vector2(maro.Position.X + 2, maro.Position.Z)));
        Mount(game, Ram);
        game.Player.TurnDir((maro.Position - game.Player.Position) with { Y = 0 });
        var mount = game.Player.GetModel()!.Transform;
        game.Player.mRideCtrl!.UnRide(false, null);
        game.StepUntil(game.Player.mRideCtrl.IsLoadingRideDown, "gets off");
        while (FlatDistance(mount.Position, game.Player.Position) < 4)
        {
            // The distance starts at 2 and would fall to 0 on a straight way; it has to stay at
            // 1.2 or more until the mount is 4 units from the player.
            Assert.InRange(FlatDistance(mount.Position, maro.Position), 1.2f, 4);
            game.Step();
        }
    }

    [Fact]
    public void Others_are_seen_on_their_mounts_at_once()
    {
        using var game = WorldGame.Enter();
        using var eve = Bring(game, "eve");
        Actor? Seen()
        {
            // She is brought up to the server's time before each look, so waiting on Seen keeps
            // her going. The result is null until the client knows her.
            eve.Update(game.Server.Get<GameClock>().Now);
            return ActorManager.Instance!.GetPlayer(eve.Uuid);
        }
        game.OnServer((_, _) => game.Server.Get<Wardrobe>().Wear(game.Server.Get<Players>().Find(eve.Uuid)!, [Moth, Spark, WarmSoles]));
        game.StepUntil(() => Seen() is { IsResLoaded: true } && Out("LittleMoth").Any(), "saw her with her moth");

        game.OnServer((_, _) => Seat(game, game.Server.Get<Players>().Find(eve.Uuid)!, Jar));
        game.Step(0.2f);
        // She has to count as riding after 0.2 seconds already; her mount may take longer to be
        // seen.
        Assert.True(Seen()!.mRideCtrl!.IsRiding());
        game.StepUntil(() => On(Seen()!) == "LittleMoth RollingJar avatar", "saw her ride");
        game.Step(0.5f);
        // Spark and soles go back to their pool while she rides, whereas the moth stays, as the
        // text before shows.
        Assert.Empty(Out("Spark").Concat(Out("WarmSoles")));
    }

    private static IEnumerable<PoolSceneObject> Out(string name) => Rented().Where(marker => NameOf(marker) == name);

    private static ScriptedPlayer Bring(WorldGame game, string name) => game.Server.EnterScripted(name).Result;

    /// <summary>
    /// Give comes first because GetUp isn't told a skin: the mount just given is the one he gets up
    /// on, also when he sits on another.
    /// </summary>
    private static void Seat(WorldGame game, Sample.Server.Player player, uint skin)
    {
        game.Server.Get<Mounts>().Give(player, skin);
        game.Server.Get<Mounts>().GetUp(player);
    }

    /// <summary>
    /// Returns when the client is done, so what follows may use Rider and MountSkinItem.
    /// </summary>
    private static void Mount(WorldGame game, uint skin)
    {
        game.OnServer((_, player) => Seat(game, player, skin));
        game.StepUntil(game.Player.mRideCtrl!.IsInRideAndResLoaded, "got up");
    }

    private static Beast Spawn(WorldGame game)
    {
        Beast? pot = null;
        // The beast is handed out through a captured variable and remains the server's object. The
        // steps after it give the client time to show it before it is attacked.
        game.OnServer((master, player) => pot = master.Spawn(player, PracticePot, 1.6f, 0));
        game.Step(1.5f);
        return pot!;
    }

    /// <returns>Distance walked in one second.</returns>
    private static float Walk(WorldGame game, string picture = "walk")
    {
        var start = game.Player.Position;
        game.Press(KeyCode.W, 1);
        game.Shot(picture);
        // This is the straight distance, so a walk that bends around something would come out too
        // short.
        return Vector3.Distance(start, game.Player.Position);
    }
}
