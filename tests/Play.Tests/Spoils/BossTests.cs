/*
 * Fights, kills or fakes one boss and follows what comes after: who owns him, how his chip is
 * drawn, and which stone marks his absence. Tests for the fight and the chip mostly start from
 * AtTheCourt, act on the server or through clicks, and then compare the client's managers with the
 * server's own beast and bag. Others feed made-up messages to the client to reach states that a
 * fight would not easily give. Server objects such as the boss are read directly, so they show the
 * truth that the client has yet to learn.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Story;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.instance_behaviour;

namespace Kiln.Play.Tests.Spoils;

/// <summary>Old Craquelure: his owner, his chip, and the stone that stands in his place until he returns.</summary>
public sealed class BossTests
{
    private const uint Village = 1001, Shardlands = 1003, Court = 305, HisTask = 112, HisRow = 1, Chip = 3131;

    /// <summary>
    /// Looked up afresh at each read and null while no stone stands, so it follows map changes and
    /// must not be kept across them.
    /// </summary>
    private static InterObject? Stone => InterObjectManager.Instance.GetObject(new InterObjectUnitID(InterObjectType.TOMB_STONE, HisRow));

    /// <summary>
    /// Null both when there is no list of drops and when no chip lies in it.
    /// </summary>
    private static DropComponent? LyingChip => InstanceDropManager.Instance.Drops?.Find(drop => drop.IsBossChip);

    [Fact]
    public void A_newcomer_beats_him_takes_his_chip_and_finds_his_stone_until_he_is_back()
    {
        using var game = AtTheCourt();
        // The boss is the server's object. It stays usable after his death, when his place and the
        // length of his absence are still needed.
        var (boss, newcomer) = (BossOf(game), new Newcomer(game));
        var drinks = 0;
        Game.Instance.On<S2CGoodsUse>(_ => drinks++);
        // Ownership is checked once he has lost a tenth of his health, while the fight is still
        // going on.
        newcomer.PlayUntil(() => boss.Health < boss.MostHealth * 0.9);
        Assert.True(InstanceHelper.IsAffiliation(boss.Uuid, game.ServerPlayer.Uuid, 0));
        Assert.NotNull(game.Find("AffiliationPanel"));

        newcomer.PlayUntil(() => !boss.IsAlive);
        // Counted from the server's messages about used goods: at least one drink shows that the
        // fight cost the newcomer something.
        Assert.True(drinks > 0, "he is no danger");
        game.StepUntil(() => game.Sees("Pulling out the chip"), "begins to draw the chip", within: 5);
        Assert.True(game.Sees("A chip for Ash"));
        game.Step(4);
        game.Shot("chip");
        // Four seconds into the channel the chip must not be in the bag yet; it has to arrive
        // within the next two.
        Assert.Equal(0, Chips(game));
        game.StepUntil(() => LyingChip is null, "has the chip", within: 2);
        Assert.Equal(1, Chips(game));
        Assert.Null(game.Find("AffiliationPanel"));
        Assert.Equal("Ash"u8, BossBehaviour.GetPkgBossInfo(HisRow)!.killers.Single().name!);
        AssertStoneStands(game, boss);

        // The task that had to wait goes on, and the player picks up the boss's other drops on the way.
        game.StepUntil(() => InstanceDropManager.Instance.DropNum == 0 && game.Player.IsWalking(), "has picked up the rest", within: 15);

        game.GoTo(Village);
        // Leaving the map has to remove the stone, and coming back has to build it again from the
        // boss's state.
        Assert.Null(Stone);
        game.GoTo(Shardlands, Court);
        AssertStoneStands(game, boss);
        // The limit is the full absence although part of it has passed already, so there is some
        // slack.
        game.StepUntil(() => Stone is null, "is back", within: boss.Habits.SecondsAway);
        // State 1 stands for a living boss here; a death sets it to 0, as the trial test below
        // shows.
        Assert.Equal(1u, BossBehaviour.GetPkgBossInfo(HisRow)!.state);
    }

    [Theory]
    [InlineData(1u), InlineData(2u), InlineData(3u)]
    public void Whoever_wears_the_gifts_and_fights_alone_beats_him_at_the_second_try_at_the_latest(uint vocation)
    {
        using var game = AtTheCourt(vocation);
        game.OnServer((_, player) =>
        {
            // Ordered by gid, so that of two pieces for the same index the one with the higher gid
            // is moved last. The list is a copy, taken before the moves begin to change the
            // player's goods.
            foreach (var piece in player.State<S2CGoodsList>().goods.Where(piece => piece.equip is not null).OrderBy(piece => piece.gid).ToList())
                game.Server.Get<Outfits>().Move(player, new C2SEquipMove { oid = piece.oid, origin = 1, target = Equipment.Worn, index = piece.equip!.index });
        });
        var boss = BossOf(game);
        // The first try may end in the player's death. He then gets up by the relive button and
        // has one more.
        if (!Beats())
        {
            game.Step(1);
            game.Click("ReliveButton");
            game.StepUntil(() => !game.Player.IsDead(), "is up again");
            Assert.True(Beats());
        }

        bool Beats()
        {
            game.Click(Newcomer.Card);
            game.StepUntil(() => !boss.IsAlive || game.Player.IsDead(), "ends the fight", within: 180);
            // The wait ends when either side falls, so false means that the player died and the
            // boss still lives. If both fall together, it counts as a win.
            return !boss.IsAlive;
        }
    }

    [Fact]
    public void Players_who_are_far_from_him_or_arrive_later_know_his_owner()
    {
        using var game = WorldGame.Enter();
        // No spot is given, so the player arrives away from the court, while Eve is put right
        // before the boss.
        game.GoTo(Shardlands);
        using var eve = new Actors.Companion(game);
        game.OnServer((master, _) => master.Put(game.Server.Get<Players>().Find(eve.Client.Uuid)!, Shardlands, Court));
        eve.StepUntil(() => eve.Client.IsOnMap, "stands before him");
        var boss = BossOf(game);
        // Ten points of damage dealt on the server are enough to make Eve the owner, without a
        // fight that the far player would have to join.
        game.OnServer((_, _) => game.Server.Get<Kiln.Sample.Server.Life>().Hurt(boss, 10, game.Server.Get<Players>().Find(eve.Client.Uuid)!));

        eve.StepUntil(() => InstanceHelper.IsAffiliation(boss.Uuid, eve.Client.Uuid, 0), "is known for his owner");
        // Leaving and entering the map makes the player a latecomer. He must be told of the
        // ownership again, since the blow that caused it is past.
        game.GoTo(Village);
        game.GoTo(Shardlands);
        eve.StepUntil(() => InstanceHelper.IsAffiliation(boss.Uuid, eve.Client.Uuid, 0), "is known again");
    }

    [Fact]
    public void The_chip_is_given_only_after_an_unbroken_channel()
    {
        using var game = AtTheCourt();
        game.OnServer((master, player) => master.Kill(BossOf(game), player));
        game.StepUntil(() => game.Sees("Pulling out the chip"), "begins to draw the chip");
        // The channel is broken at 4.7 seconds, shortly before its end, by a short step aside. It
        // has to begin again by itself.
        game.Step(4.7f);
        game.Press(KeyCode.D, 0.1f);
        game.StepUntil(() => game.Sees("Pulling out the chip"), "begins again", within: 3);
        game.Step(3);
        // A longer press breaks the second channel, after which the player is told of it and no
        // new channel runs.
        game.Press(KeyCode.D, 0.3f);
        game.StepUntil(() => game.Sees("The chip has slipped"), "is told, after the news of his other drops", within: 5);
        Assert.False(game.Sees("Pulling out the chip"));

        // A client that claims to have finished at once.
        var id = LyingChip!.Id;
        // Start and stop go out together, followed by the request for the chip. The server has to
        // measure the time between them itself, and so gives nothing.
        NetClient.CrossClient.Send(new C2SNwarPickBossChipStart { action = new() { oid = id, pos = new() } });
        NetClient.CrossClient.Send(new C2SNwarPickBossChipStop());
        NetClient.BaseClient.Send(new C2SNwarPick { oid = id, drop_type = 2 });
        game.Step(3);
        Assert.Equal(0, Chips(game));

        // From afar, the chip's name is hidden.
        game.GoTo(Shardlands);
        game.StepUntil(() => !game.Sees("A chip for Ash"), "hides the far name", within: 1);
        game.OnServer((master, player) =>
            master.Put(player, Shardlands, new Vector2(LyingChip.Transform.Position.X, LyingChip.Transform.Position.Z)));
        game.StepUntil(() => game.Sees("A chip for Ash"), "shows it again", within: 3);

        // The server hears so late that he has begun that it does not count.
        game.StepUntil(() => game.Sees("Pulling out the chip"), "begins once more", within: 3);
        game.Step(1);
        // A second start, one second into the client's channel, makes the server count from then.
        // The client finishes about a second too soon for the server, so the chip is still missing
        // after six seconds and comes with the next channel.
        NetClient.CrossClient.Send(new C2SNwarPickBossChipStart { action = new() { oid = id, pos = new() } });
        game.Step(5);
        Assert.Equal(0, Chips(game));
        game.StepUntil(() => Chips(game) == 1, "draws it at the next try", within: 8);
    }

    [Fact]
    public void Closing_the_game_while_a_chip_is_drawn_is_no_fault()
    {
        using var game = AtTheCourt();
        game.OnServer((master, player) => master.Kill(BossOf(game), player));
        game.StepUntil(() => game.Sees("Pulling out the chip"), "begins to draw the chip");
        Application.Quit();
        // There is no assertion: the test passes if the step after quitting runs through with the
        // channel still open.
        game.Step();
    }

    [Fact]
    public void A_chip_that_the_full_bag_refuses_leaves_auto_fight_on_and_is_drawn_again_once_there_is_room()
    {
        const uint Hammer = 4110;
        // The story is set one past his task, to 113, where the other tests stop at 112.
        using var game = WorldGame.Enter(new WorldOptions { Prepare = (master, player) => master.SkipToTask(player, HisTask + 1) });
        game.GoTo(Shardlands, Court);
        var goods = game.Server.Get<Belongings>();
        game.OnServer((master, player) =>
        {
            // Give returns false once nothing more fits, which ends the loop. The kill follows in
            // the same server call, so the bag is full before the chip drops.
            while (goods.Give(player, new Gift(Hammer, 1)))
                continue;
            master.Kill(BossOf(game), player);
        });
        InstanceManager.Instance.IsAutoFighting = true;
        game.StepUntil(() => game.Sees("Pulling out the chip"), "begins to draw the chip", within: 5);
        // Eight seconds cover a whole channel and its refusal. After that the client must neither
        // keep trying nor leave auto fight.
        game.Step(8);
        Assert.True(InstanceManager.Instance.IsAutoFighting && !game.Sees("Pulling out the chip") && Chips(game) == 0);

        // One hammer less makes room for one chip, which must then be drawn without any input.
        game.OnServer((_, player) => goods.Take(player, Hammer, 1));
        game.StepUntil(() => Chips(game) == 1, "has the chip", within: 8);
        game.Step(1);
        Assert.True(InstanceManager.Instance.IsAutoFighting);
    }

    [Fact]
    public void Only_a_new_state_changes_a_stone_and_a_tap_on_it_leads_to_the_first_line()
    {
        using var game = WorldGame.Enter(new WorldOptions { Prepare = (master, player) => master.SkipToTask(player, HisTask) });
        game.GoTo(Shardlands);
        // The stone stands to one side, where the rider does not hide it.
        var place = game.Player.Position + new Vector3(2.5f, 0, 6);
        // Makes the record of a beaten boss who returns the given number of seconds from now, at
        // the chosen place and with level 77.
        S2CBossInfo Beaten(uint id, uint seconds) =>
            new() { mons = { new PkgBossInfo { id = id, refresh_time = Game.Instance.ServerTime + seconds, pos = place.ToWire(), lv = 77 } } };

        SceneHelp.JumpToScene(Shardlands, line: 2);
        game.StepUntil(() => game.IsInPlay && SceneHelp.Instance.CurLine == 2, "changes the line");
        game.Step(1);
        // Id 99 belongs to no known boss and its message logs this error, which must be announced
        // before it occurs.
        game.ExpectErrors("Cannot find special monster info,id:99");
        game.Receive(Beaten(99, 10));
        game.Receive(Beaten(HisRow, 50));
        game.Receive(Beaten(HisRow, 20));
        game.Step(0.5f);
        // The second message for the same row says 20 seconds but brings no new state, so the
        // stone must keep counting down from 50. Half a second later it reads 50 or 49.
        Assert.Matches("is back in (49|50)", Stone!.mNameComponent!.Text);
        // The map's point takes its level from the received record, hence 77.
        Assert.Equal(77u, MiniMapHelp.GetInstanceAllNormalMonster(Shardlands).Single(point => point.PointType == MiniMapPointType.Boss).Level);

        game.Step(15);
        // One unit above the ground, so that the tap meets the body of the stone.
        game.Click(place + Vector3.UnitY);
        game.StepUntil(() => SceneHelp.Instance.CurLine == 1, "goes to the first line");
    }

    [Fact]
    public void Owners_are_a_team_or_only_the_player_at_a_search_boss_or_whoever_the_trial_names()
    {
        const uint boss = WorldGame.FirstMadeUpBeast, craquelure = 2101, stranger = 7, team = 40, trialBoss = 1;
        using var game = WorldGame.Enter();
        var own = game.ServerPlayer.Uuid;
        game.ShowBeast(boss, craquelure, game.Player.Position);
        game.StepUntilShown(boss);
        var owners = new S2CBossAffilis { boss = boss, team_id = team, uuids = { own, stranger } };
        bool Owns(uint of, uint player, uint playersTeam = 0) => InstanceHelper.IsAffiliation(of, player, playersTeam);

        game.Receive(owners);
        // Both listed players own him by their uuids, and player 8 does so through team 40.
        // Without that team player 8 does not, and the neighbouring boss id has no owner.
        Assert.Equal([true, true, true, false, false],
            new[] { Owns(boss, own), Owns(boss, stranger), Owns(boss, 8, team), Owns(boss, 8), Owns(boss + 1, 8, team) });

        // Marks the beast as a search boss in the client's data. The same message, sent again,
        // must now leave the stranger out although it lists him.
        DBManager.Instance.GetDB<DBActor>()!.GetData(craquelure)!.war_tag = (byte)GameConst.WAR_TAG_SEARCH_BOSS;
        game.Receive(owners);
        Assert.Equal((true, false), (Owns(boss, own), Owns(boss, stranger)));

        var trial = new S2CDungeonBossGuideAffi { uuids = { stranger } };
        game.Receive(trial);
        // The trial's message names no boss. Outside the trial it is ignored; once the instance
        // has the trial's type, the same message makes the stranger the owner of boss 1.
        Assert.False(Owns(trialBoss, stranger));
        var here = InstanceManager.Instance.InstanceInfo!;
        (here.mWarType, here.mWarSubType) = (GameConst.WAR_TYPE_DUNGEON, GameConst.WAR_SUBTYPE_WORLD_BOSS_EXPERIENCE);
        game.Receive(trial);
        Assert.True(Owns(trialBoss, stranger));

        // In the trial, the chip is the player's whatever its record says, and the client makes up the boss's record.
        game.Receive(new S2CNwarDrop
        {
            drop_type = 2,
            drops = { new() { oid = 1, type = GameConst.GIVE_TYPE_GOODS, gid = Chip, time = Game.Instance.ServerTime } },
        });
        Assert.True(LyingChip!.CanPick);
        Assert.Equal(1u, BossBehaviour.GetPkgBossInfoByActorId(craquelure)!.state);
        ClientEventMgr.FireWith(ClientEvent.CE_MONSTERDEAD, ActorManager.Instance!.GetActor(boss)!.UID);
        // The client writes the record itself when the death is announced: state 0, one killer,
        // and a return 60 seconds after the kill, so a kill at 1000 gives 1060.
        Assert.True(BossBehaviour.GetPkgBossInfoByActorId(craquelure) is { state: 0, killers: [var kill] } record
            && record.refresh_time == kill.time + 60);
    }

    [Fact]
    public void Another_player_is_seen_drawing_a_chip_until_she_stops()
    {
        using var game = WorldGame.Enter();
        using var eve = new Actors.Companion(game);
        var figure = game.StepUntilShown(eve.Client.Uuid);

        eve.Client.Map.Send(new C2SNwarPickBossChipStart { action = new() { oid = 1, pos = (eve.Place + Vector3.UnitX).ToWire() } });
        eve.StepUntil(figure.IsInInteraction, "sees her begin");
        // Eve's channel shows on her figure but must not open the player's own progress text.
        Assert.False(game.Sees("Pulling out the chip"));
        eve.Client.Map.Send(new C2SNwarPickBossChipStop());
        eve.StepUntil(() => !figure.IsInInteraction(), "sees her stop");
        Assert.True(PickBossChipBehaviour.CheckSendPickPackageOvertime());
    }

    /// <summary>
    /// Enters with his task accepted and goes to the court. The caller owns the returned game and
    /// has to dispose of it.
    /// </summary>
    private static WorldGame AtTheCourt(uint vocation = 1)
    {
        var game = WorldGame.Enter(new() { Vocation = vocation, Prepare = (master, player) => master.SkipToTask(player, HisTask, accept: true) });
        game.GoTo(Shardlands, Court);
        return game;
    }

    /// <summary>
    /// Needs the player to be on the boss's map. Single throws if there is no boss there or more
    /// than one.
    /// </summary>
    private static Beast BossOf(WorldGame game) => game.ServerPlayer.Map!.Units.OfType<Beast>().Single(beast => beast.IsBoss);

    /// <summary>
    /// Counted in the server's bag, so a chip that the client merely believes it has does not
    /// count.
    /// </summary>
    private static long Chips(WorldGame game) => game.Server.Get<Belongings>().Count(game.ServerPlayer, Chip);

    private static void AssertStoneStands(WorldGame game, Beast boss)
    {
        game.StepUntil(() => game.Sees("Old Craquelure is back in"), "shows the stone", within: 3);
        game.Step();
        var root = Stone!.ModelParent!;
        // The server knows a flat place only; the physics helper supplies the ground's height
        // before the distance is taken.
        Assert.InRange(Vector3.Distance(root.Transform.Position, PhysicsHelp.GetPosition(boss.Position.X, boss.Position.Y)), 0, 1);
        Assert.Equal("Hearth/Stone", root.GetComponentInChildren<SkinnedRenderer>()!.Material!.Shader!.Name);
    }
}
