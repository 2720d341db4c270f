using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using zr.Dungeon;
using static Kiln.Play.Tests.Actors.Places;
using static Kiln.Play.Tests.Looks.Figures;

namespace Kiln.Play.Tests.Looks;

/// <summary>The local player rides, changes shape and keeps company, with the real server and the real buttons.</summary>
public sealed class CompanyTests
{
    private const uint Ram = 1, Jar = 2, PracticePot = 2000, GreatKiln = 2001, FirstTask = 101, CoatOfGlaze = 1240, Well = 11;
    private const string MountButton = "MountButton/Button";

    [Fact]
    public void The_ram_comes_with_the_story_speeds_up_its_rider_and_is_left_for_an_attack()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 111) });
        game.StepUntil(() => On(game.Player) == "Kite RockingRam avatar" && IsSettled(game.Player), "got up by himself");
        Assert.InRange(game.Player.mRideCtrl!.Rider!.Position.Y - game.Player.Position.Y, 0.9f, 1);
        Assert.InRange(Walk(game), 6.5f, 7.5f);

        // The capsule that catches taps ends above his head.
        Assert.InRange(game.Player.CharacterHeight, 2.2f, 2.4f);

        game.OnServer((_, player) => game.Server.Get<Buffs>().Give(player, CoatOfGlaze, 5, player));
        game.Step(0.5f);
        var bubble = game.Player.Trans!.GetComponentsInChildren<Transform>().Single(part => part.Name == "Shell");
        Assert.InRange(bubble.Position.Y - game.Player.mRideCtrl.Rider.Position.Y, 0.5f, 1.4f);

        game.Click(MountButton);
        game.StepUntil(() => On(game.Player) == "Kite avatar" && IsSettled(game.Player), "got down");
        Assert.InRange(Walk(game), 4.1f, 4.9f);

        game.Click(MountButton);
        game.StepUntil(game.Player.mRideCtrl.IsInRideAndResLoaded, "got up again");
        var pot = Spawn(game);
        game.Click("SkillBar/1");
        game.StepUntil(() => pot.Health < pot.MostHealth, "struck");
        Assert.Equal("Kite avatar", On(game.Player));
    }

    [Fact]
    public void A_rider_travels_on_his_mount_but_nobody_rides_without_one_or_where_it_is_forbidden()
    {
        using var game = WorldGame.Enter();
        Assert.Null(game.Find(MountButton));
        game.Player.mRideCtrl!.SyncStateToServer(RideCtrl.E_Ride_State.Ride);
        game.Step(0.5f);
        Assert.Equal(0u, game.ServerPlayer.Brief.ride);

        Mount(game, Jar);
        game.GoTo(1002);
        game.StepUntil(() => On(game.Player) == "RollingJar avatar" && IsSettled(game.Player), "arrived on his mount");

        game.GoTo(GreatKiln);
        game.Step(2);
        game.Player.mRideCtrl!.SyncStateToServer(RideCtrl.E_Ride_State.Ride);
        game.Click(MountButton);
        game.Step(0.5f);
        Assert.True(game.Sees("There is no room to ride here."));
        Assert.Equal((0u, "avatar"), (game.ServerPlayer.Brief.ride, On(game.Player)));
    }

    [Fact]
    public void Nobody_jumps_up_before_his_mount_is_loaded()
    {
        using var game = WorldGame.Enter();
        game.OnServer((_, player) => Seat(game, player, Jar));
        game.StepUntil(() => game.Player.mRideCtrl!.Rider is not null, "jumps");
        var pool = game.Player.mAvatarCtrl!.GetModelCachePoolType();
        Assert.NotNull(ObjCachePoolMgr.Instance!.LoadFromCache(pool, "L_Avatar/RollingJar"));
    }

    [Fact]
    public void A_rider_who_changes_mounts_is_as_large_as_one_who_gets_up_from_the_ground()
    {
        const uint ram = 3101;
        using var game = WorldGame.Enter();
        ModelHelper.GetModel(ram)!.Scale = 1.5f;
        foreach (var (skin, size) in new[] { (Ram, 1.5f), (Jar, 1), (Ram, 1.5f) })
        {
            Mount(game, skin);
            game.StepUntil(() => IsSettled(game.Player) && game.Player.mRideCtrl!.MountSkinItem!.MountSkinId == skin, "rides the other");
            Assert.Equal(size, game.Player.mRideCtrl!.Rider!.Trans!.WorldScale.Y, 0.01f);
        }
    }

    /// <summary>At first the rider's back hides the person, or the window does.</summary>
    [Theory]
    [InlineData(270, Ram)]
    [InlineData(90, Jar)]
    public void A_rider_who_stands_too_close_to_a_person_steps_back_gets_down_and_then_talks_and_sees_him(float view, uint skin)
    {
        using var game = WorldGame.Enter();
        Mount(game, skin);
        var maro = NpcManager.Instance.GetNpcByNpcId(1)!;
        game.OnServer((master, player) => master.Put(player, 1001, new Vector2(maro.Position.X + 1, maro.Position.Z)));
        game.Step(0.5f);
        game.StepUntil(game.Player.mRideCtrl!.IsInRideAndResLoaded, "rides");
        Camera3DControl.Instance!.RuntimeInputData.CurCameraAngle_Y = view;
        game.Step(0.5f);
        maro.OnClicked();
        game.StepUntil(() => game.Sees("The wheel turns"), "is spoken to", within: 2);
        Assert.True(game.Player.mRideCtrl.IsInUnRideAndResLoaded());
        Assert.InRange(FlatDistance(game.Player.Position, maro.Position), 1.9f, 2.1f);

        game.Step(2);
        game.Shot($"talk-{view}");
        var (ahead, way) = (Game.Instance.MainCamera!.Transform.Forward, maro.Position - game.Player.Position);
        Assert.InRange(Vectors.Angle(ahead with { Y = 0 }, way with { Y = 0 }), 25, 130);
        Assert.False(game.Player.mRideCtrl.IsPlayerRiding);
        game.Press(KeyCode.Escape);
        Assert.False(Camera3DControl.Instance.IsUsingAutoTrans());
    }

    [Fact]
    public void A_riders_name_stays_over_his_head_when_his_states_change()
    {
        using var game = WorldGame.Enter();
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, game.Player.Position + Vector3.UnitZ, brief => (brief.ride, brief.ride_skin) = (1, Ram));
        var other = game.StepUntilShown(WorldGame.FirstMadeUpPlayer);
        game.StepUntil(other.mRideCtrl!.IsInRideAndResLoaded, "saw him get up");
        game.Step(0.5f);
        var plate = other.GetBehavior<TextNameBehavior>()!.NameComponent!;
        var offset = plate.HeadOffset;

        other.UpdateByBitState(other.BitStates);
        Assert.Equal(offset, plate.HeadOffset);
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
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CLICKPLAYER, args => tapped.Add(args!.arg));
        var head = CommonTool.FindChildInHierarchy(other.mRideCtrl.Rider!.Trans, AvatarCtrl.HEADWEAR_LINK)!.Position;
        game.Click(head);
        game.Click(head + 0.5f * Vector3.UnitY);
        Assert.Same(other.sceneObject, Assert.Single(tapped));
    }

    [Fact]
    public void A_player_whose_mount_is_unknown_is_seen_on_foot_and_at_rest()
    {
        const uint NoSuchMount = 99;
        using var game = WorldGame.Enter();
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, game.Player.Position + Vector3.UnitZ, brief => (brief.ride, brief.ride_skin) = (1, NoSuchMount));
        var other = game.StepUntilShown(WorldGame.FirstMadeUpPlayer);
        game.Step(1);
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
        game.StepUntil(game.Player.mRideCtrl!.IsLoadingRideUp, "jumped");
        TaskHelper.TaskGuide(FirstTask);
        game.StepUntil(() => Story.Newcomer.IsInDialog, "came to the task's person");
        Assert.NotEqual(start, game.Player.Position);
    }

    [Fact]
    public void A_walk_during_the_dismount_for_an_action_ends_on_the_server_too()
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        game.Player.BeginInteraction("action_1");
        game.Player.MoveCtrl!.TryWalkToAlong(game.Free(10));
        game.StepUntil(game.Player.IsInInteraction, "began the action");
        game.Step(2);
        Assert.True(game.Player.IsInInteraction());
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
        foreach (var isAnswered in new[] { false, true })
        {
            Mount(game, Ram);
            GameInput.Instance.EnableInput(deed != "climb", false);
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
            Assert.True(player.IsIdle());
        }
    }

    [Fact]
    public void A_mount_left_during_a_turn_runs_off_in_the_direction_that_its_rider_faces()
    {
        using var game = WorldGame.Enter();
        Mount(game, Ram);
        game.Press(KeyCode.A, 0.5f);
        var (before, mount) = (game.Player.ForwardDir, game.Player.GetModel()!.Transform);
        Application.Input.InjectKey(KeyCode.D, down: true);
        game.StepUntil(() => Vectors.Angle(before, game.Player.ForwardDir) > 170, "turned", within: 0.2f);

        Assert.True(game.Player.mRideCtrl!.UnRideAsync().MoveNext());
        game.Step(0.3f);
        Assert.InRange(Vectors.Angle(game.Player.ForwardDir, mount.Forward), 0, 1);
    }

    [Fact]
    public void A_flicker_shows_its_flash_and_brings_back_all_companions_except_those_hidden_by_a_script()
    {
        using var game = WorldGame.Enter(new() { Vocation = 3, Prepare = (master, player) => master.TeachAllSkills(player) });
        game.GoTo(1002, 204);
        game.OnServer((_, player) =>
        {
            GameMaster.Empty(player.Map!);
            game.Server.Get<Wardrobe>().Wear(player, [Moth, Spark, Beads, Ribbon]);
        });
        game.StepUntil(() => Out("Ribbon").Any() && IsSettled(game.Player), "has company");
        game.Player.mAvatarCtrl!.SetElfinShow(false);
        game.OnServer((master, player) => master.Spawn(player, PracticePot, 6, 0));
        game.Step(1.5f);

        game.Click("SkillBar/2");
        game.StepUntil(() => !game.Player.mAvatarCtrl.IsModelVisible(), "vanishes", within: 1);
        Assert.All(["LittleMoth", "Spark", "Beads", "Ribbon"], name => Assert.False(IsSeen(name)));
        game.StepUntil(() => game.Player.mAvatarCtrl.IsModelVisible(), "appears", within: 1);
        game.StepUntil(() => Out("Flicker").Any(), "flashes", within: 0.1f);
        game.Shot("flicker");
        Assert.Equal([true, false, true, true], new[] { "LittleMoth", "Spark", "Beads", "Ribbon" }.Select(IsSeen));
        static bool IsSeen(string name) => Out(name).Single().GetComponentInChildren<Renderer>()!.Enabled;
    }

    [Fact]
    public void Using_a_keepsake_takes_it_off_and_puts_it_on_again()
    {
        const uint OsksKite = 3121;
        using var game = WorldGame.Enter();
        Net.NetClient.BaseClient.Send(new Net.C2SGoodsUse { gid = OsksKite, num = 1 });
        game.Step(2);
        Assert.Equal("avatar", On(game.Player));

        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(OsksKite, 1)));
        game.StepUntil(() => On(game.Player) == "Kite avatar", "wore it");
        foreach (var look in new[] { "avatar", "Kite avatar" })
        {
            zr.ui.wui.UIManager.Instance.ShowSysWindow("UIBagWindow");
            game.Click("Cell1");
            game.Step(0.5f);
            game.Shot("keepsake");
            game.Click("ActButton");
            game.StepUntil(() => On(game.Player) == look, "showed " + look);
        }
    }

    [Fact]
    public void Figures_in_windows_change_mecha_parts_while_they_load_and_stand_on_their_prints()
    {
        using var game = WorldGame.Enter();
        var kiln = ClientModel.CreateClientModelWithoutModel(game.Player.ActorId, 0, null, null, null, null, isUIModel: true)!;
        var avatar = kiln.mAvatarCtrl!;
        avatar.SetMechaProperty([KilnParts[0]], true);
        avatar.CurShowType = AvatarShowType.MECHA;
        avatar.CreateMechaModelFromModleList(Vector3.Zero, Quaternion.Identity, Vector3.One, null);
        avatar.SetMechaProperty([.. KilnParts], true);
        avatar.HandleUIMechaChangePart();
        game.StepUntil(() => On(kiln) == "Flues Kiln Teapot" && IsSettled(kiln), "saw the kiln");
        Assert.Same(MeshOf(KilnParts[0]), Part(kiln.GetModel()!, AvatarCtrl.SHIFT_HEAD_NAME).SharedMesh);

        var figure = ClientModel.CreateClientModel(game.Player.ActorId, 0, null, [GlazePrints], null, null, isUIModel: true)!;
        game.StepUntil(() => CommonTool.FindChildInHierarchy(figure.Trans, "FootprintContainer") is { ChildCount: 1 }, "saw the print");
    }

    [Fact]
    public void A_player_who_arrives_as_a_kiln_is_seen_where_he_stands()
    {
        using var game = WorldGame.Enter();
        var place = game.Free(3);
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, place, brief =>
        {
            brief.war!.is_henshin = 1;
            brief.henshin_shows.AddRange(KilnParts.Select(part => new Net.PkgKv { k = part, v = 1 }));
        });
        AssertAt(place, game.StepUntilShown(WorldGame.FirstMadeUpPlayer));
    }

    [Fact]
    public void Others_are_seen_on_their_mounts_at_once()
    {
        using var game = WorldGame.Enter();
        using var eve = Bring(game, "eve");
        Actor? Seen()
        {
            eve.Update(game.Server.Get<GameClock>().Now);
            return ActorManager.Instance!.GetPlayer(eve.Uuid);
        }
        game.OnServer((_, _) => game.Server.Get<Wardrobe>().Wear(game.Server.Get<Players>().Find(eve.Uuid)!, [Moth, Spark, WarmSoles]));
        game.StepUntil(() => Seen() is { IsResLoaded: true } && Out("LittleMoth").Any(), "saw her with her moth");

        game.OnServer((_, _) => Seat(game, game.Server.Get<Players>().Find(eve.Uuid)!, Jar));
        game.Step(0.2f);
        Assert.True(Seen()!.mRideCtrl!.IsRiding());
        game.StepUntil(() => On(Seen()!) == "LittleMoth RollingJar avatar", "saw her ride");
        game.Step(0.5f);
        Assert.Empty(Out("Spark").Concat(Out("WarmSoles")));
    }

    [Fact]
    public void The_kiln_has_buttons_of_its_own_gives_way_to_a_buff_and_comes_back_after_it()
    {
        using var game = WorldGame.Enter(new() { Vocation = 3 });
        Assert.Null(game.Find("SkillBar/17"));
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(3124, 1)));
        Mount(game, Ram);

        game.Click("SkillBar/17");
        game.StepUntil(() => On(game.Player) == "Flues Kiln Teapot" && IsSettled(game.Player), "became a kiln");
        Assert.Same(MeshOf(KilnParts[0]), Part(game.Player.GetModel()!, AvatarCtrl.SHIFT_HEAD_NAME).SharedMesh);
        Assert.NotNull(game.Player.GetModel()!.GetComponentInChildren<SkinEffectMark>());
        var pot = Spawn(game);
        Strike(game, "SkillBar/16", pot, "kiln");

        game.OnServer((_, player) => game.Server.Get<Buffs>().Give(player, Lumped, 4, player));
        game.StepUntil(() => On(game.Player) == "PlayerClodling" && IsSettled(game.Player), "became a lump");
        Assert.Null(game.Find("SkillBar/16"));
        Assert.Equal(0, game.Find("SkillBar/17")?.GetComponent<CanvasGroup>()!.Alpha ?? 0);
        Strike(game, "SkillBar/1", Spawn(game), "lump");

        game.StepUntil(() => On(game.Player) == "Flues Kiln Teapot" && IsSettled(game.Player), "became a kiln again");
        game.Player.mAvatarCtrl!.IsShowSkinEffect = false;
        Assert.Null(game.Player.GetModel()!.GetComponentInChildren<SkinEffectMark>());
        game.GoTo(1002);
        game.StepUntil(() => On(game.Player) == "Flues Kiln Teapot" && IsSettled(game.Player), "travelled as a kiln");
        game.Step(1);
        game.Click("SkillBar/17");
        game.StepUntil(() => On(game.Player) == "avatar" && IsSettled(game.Player), "cooled down", within: 3);
        Assert.Equal(Vector3.One, game.Player.Trans!.LocalScale);
        Assert.NotNull(game.Find("SkillBar/2"));
    }

    [Fact]
    public void Companions_follow_hair_swings_and_prints_stay_behind_for_a_while()
    {
        using var game = WorldGame.Enter(new() { Vocation = 3, Gender = 2 });
        uint[] parts = [Kite, Moth, Spark, Beads, Ribbon, WarmSoles, GlazePrints];
        game.OnServer((_, player) => game.Server.Get<Wardrobe>().Wear(player, parts));
        game.Step(2);
        var swinging = game.Player.GetModel()!.GetComponentsInChildren<SpringBone>();
        var atRest = Array.ConvertAll(swinging, spring => spring.Root!.LocalRotation);
        Assert.Equal(2, swinging.Length);
        Assert.Empty(Out("GlazePrint"));

        Walk(game, "company");
        Assert.All(swinging.Zip(atRest), pair => Assert.True(Rotations.Angle(pair.First.Root!.LocalRotation, pair.Second) > 3));
        Assert.InRange(Out("GlazePrint").Count(), 3, 5);
        game.Step(2.5f);
        Assert.Empty(Out("GlazePrint"));
        foreach (var (name, furthest) in new[] { ("LittleMoth", 4.2f), ("Spark", 4.2f), ("Beads", 0.01f), ("Ribbon", 0.01f), ("WarmSoles", 0.01f) })
            Assert.InRange(Vector3.Distance(Assert.Single(Out(name)).Transform.Position, game.Player.Position), 0, furthest);

        game.OnServer((_, player) => game.Server.Get<Wardrobe>().TakeOff(player, parts));
        game.Step(2);
        Assert.Equal(["avatar"], Rented().Where(marker => marker.poolType == ObjCachePoolType.ACTOR).Select(NameOf));
        Assert.Empty(Out("WarmSoles"));
    }

    private static IEnumerable<PoolSceneObject> Out(string name) => Rented().Where(marker => NameOf(marker) == name);

    private static ScriptedPlayer Bring(WorldGame game, string name) => game.Server.EnterScripted(name).Result;

    private static void Seat(WorldGame game, Sample.Server.Player player, uint skin)
    {
        game.Server.Get<Mounts>().Give(player, skin);
        game.Server.Get<Mounts>().GetUp(player);
    }

    private static void Mount(WorldGame game, uint skin)
    {
        game.OnServer((_, player) => Seat(game, player, skin));
        game.StepUntil(game.Player.mRideCtrl!.IsInRideAndResLoaded, "got up");
    }

    private static Beast Spawn(WorldGame game)
    {
        Beast? pot = null;
        game.OnServer((master, player) => pot = master.Spawn(player, PracticePot, 1.6f, 0));
        game.Step(1.5f);
        return pot!;
    }

    private static void Strike(WorldGame game, string button, Beast foe, string picture)
    {
        game.Player.AttackCtrl!.CurSelectActor = ActorManager.Instance!.GetActor(foe.Uuid)!.GetActorComp();
        game.Click(button);
        game.StepUntil(() => foe.Health < foe.MostHealth, "struck as a " + picture, within: 2);
        game.Shot(picture);
    }

    /// <returns>Distance walked in one second.</returns>
    private static float Walk(WorldGame game, string picture = "walk")
    {
        var start = game.Player.Position;
        game.Press(KeyCode.W, 1);
        game.Shot(picture);
        return Vector3.Distance(start, game.Player.Position);
    }
}
