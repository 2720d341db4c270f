/*
 * Checks entering, seeing others, walking, jumping and coming back after a crash, mostly by
 * sending what a client would send and comparing the server's answers and positions. Collectors
 * gather messages from the moment they are created, so they are set up before the event they wait
 * for. Crash replaces the server and lets a test change the world's files in between, after which
 * clients and players have to be fetched again. FreeAt supplies standing room at a chosen
 * distance.
 */
using System.Numerics;
using Kiln.Sample.Server;
using Microsoft.Data.Sqlite;
using Net;
using ErrorCode = zr.ErrorCode;

namespace Sample.Tests.Server.World;

/// <summary>How players enter maps, travel, see each other and walk, and what outlives a crash or damaged files.</summary>
public sealed class TravelTests : WorldTest
{
    private const uint TravelToken = 1005;

    /// <summary>The direction in which clients place a player who arrives in the village.</summary>
    private const float TowardsTheWell = MathF.PI / 2;

    [Fact]
    public async Task A_role_gets_its_map_then_itself_and_only_then_the_others()
    {
        var (first, _) = Enter("ash");
        var client = LogIn("eve");
        Assert.Equal(Village, (await client.Map.Receive<S2CNwarJump>()).dungeon_id);
        client.Map.Send(new C2SAccHeartMwar());
        // The heartbeat draws out a message. As 10998 is the next one to arrive, nothing else was
        // sent between the jump and the client's ready.
        Assert.Equal(10998, (await client.Map.ReceiveAny()).Id);

        client.Map.Send(new C2SNwarReady());
        // ReceiveAny takes whatever comes next, so these three ids must arrive in just this order.
        foreach (var id in new[] { 14002, 14011, 14101 })
            Assert.Equal(id, (await client.Map.ReceiveAny()).Id);
        Assert.Equal(1200, (await client.Map.Receive<S2CNwarHp>()).hp);

        client.Map.Send(new C2SNwarLook { uuids = { first.Uuid } });
        var brief = (await client.Map.Receive<S2CNwarLook>()).brief!;
        Assert.Equal((first.Uuid, 1200, 4), (brief.uuid, brief.war!.hp, brief.shows.Count));
    }

    [Fact]
    public void Another_player_appears_walks_stops_changes_and_leaves()
    {
        var (watcher, _) = Enter("ash");
        // The watcher's collectors have to exist before eve enters, or her appearance is missed.
        var (appeared, walks, stops) = (Collect<S2CNwarAppear>(watcher), Collect<S2CNwarMove>(watcher), Collect<S2CNwarMoveStop>(watcher));
        var (versions, gone) = (Collect<S2CNwarNewVersion>(watcher), Collect<S2CNwarDisappear>(watcher));
        var (walker, player) = Enter("eve");
        Step(0.2f);
        var seen = Assert.Single(appeared, unit => unit.move!.id == walker.Uuid);
        Assert.Equal(TowardsTheWell, seen.move!.dir, 0.01f);

        // The fixed seed gives the same goal on each run.
        var (start, goal) = (walker.Position, player.Map!.Grid.AnyAround(walker.Position, 6, new Random(1)));
        walker.WalkTo(goal);
        StepUntil(() => stops.Exists(stop => stop.stop!.id == walker.Uuid));
        var walk = walks.First(walk => walk.move!.id == walker.Uuid).move!;
        // Who reports nothing for so long has stopped, for the server and for all who see him.
        Assert.Equal((start, 450u, 3000u), (walk.pos!.ToPoint(), walk.speed, walk.time));
        Assert.InRange(stops[^1].stop!.pos!.ToPoint().DistanceTo(goal), 0, 0.01f);

        Do(() => Master.SetLevel(player, 2));
        Assert.NotEqual(seen.version, versions.Single().version);

        // Sight ends somewhere between the two distances: at 36 the walker is still seen, at 44 he
        // is gone.
        foreach (var (distance, isLost) in new[] { (36, false), (44, true) })
        {
            Do(() => Master.Put(player, Village, FreeAt(player.Map, watcher.Position, distance)));
            Assert.Equal(isLost, gone.Exists(unit => unit.uuid == walker.Uuid));
        }

        // Clients that have kept his brief take it for good while its version is the same.
        var known = versions[^1].version;
        // Each pass begins out of sight, at 44, and comes back to 5. With no change the version is
        // the known one; a loss of one health must give a new one.
        foreach (var (change, isNew) in new (Action, bool)[] { (() => { }, false), (() => Server.Get<Life>().Hurt(player, 1, player), true) })
        {
            Do(change);
            Do(() => Master.Put(player, Village, FreeAt(player.Map, watcher.Position, 5)));
            Assert.Equal(isNew, appeared[^1].version != known);
            // Leaving again makes the next pass a new appearance.
            Do(() => Master.Put(player, Village, FreeAt(player.Map, watcher.Position, 44)));
        }
    }

    [Theory]
    [InlineData("off the ground")]
    [InlineData("too far at once")]
    [InlineData("many short leaps")]
    public void Players_who_walk_where_nobody_can_are_put_back(string how)
    {
        var (client, player) = Enter("ash");
        var (start, placed) = (client.Position, Collect<S2CNwarSetPos>(client));
        var beside = FreeAt(player.Map!, start, 1.5f);
        Vector2[] reports = how switch
        {
            "off the ground" => [new Vector2(500, 500)],
            "too far at once" => [FreeAt(player.Map!, start, 30)],
            _ => [.. Enumerable.Range(0, 40).Select(i => i % 2 == 0 ? beside : start)],
        };
        foreach (var point in reports)
            client.Map.Send(new C2SNwarMoveStop { stop = new PkgNwarMove { id = client.Uuid, pos = point.ToWire() } });
        Step();
        // The limit of 1.6 admits both the start and the point 1.5 beside it, where some of the
        // short leaps may have been accepted.
        Assert.InRange(placed[0].move!.pos!.ToPoint().DistanceTo(start), 0, 1.6f);
    }

    [Fact]
    public void A_walk_may_lead_around_the_well_but_not_across_the_chasm()
    {
        var (client, player) = Enter("ash");
        Assert.False(IsPutBack(Village, new(0, -3), new(0, 3)));
        Assert.True(IsPutBack(Shardlands, new(-5, -11), new(-5, 9)));

        bool IsPutBack(uint map, Vector2 from, Vector2 to)
        {
            Do(() => Master.Put(player, map, from));
            Step(4);
            // Makes sure that the goal itself is free and the straight line to it is not, so that
            // the verdict depends on whether there is a way around.
            Assert.True(player.Map!.Grid.IsFree(to) && !player.Map.Grid.IsLineFree(from, to));
            client.Map.Send(new C2SNwarMoveStop { stop = new PkgNwarMove { id = client.Uuid, pos = to.ToWire() } });
            Step();
            // A report that was accepted leaves the player at the goal; being more than 1 away
            // means he was put back.
            return player.Position.DistanceTo(to) > 1;
        }
    }

    /// <summary>The server walks him on for a while: over the edge of the chasm, or from the pillar down to its foot.</summary>
    [Theory]
    [InlineData(-5, -11, MathF.PI / 2)]
    [InlineData(27, 45, -MathF.PI / 2)]
    public void Whoever_falls_silent_on_his_way_to_a_rim_is_found_above_it(float x, float z, float direction)
    {
        var (client, player) = Enter("ash");
        Do(() => Master.Put(player, Shardlands, new Vector2(x, z)));
        var start = client.Position;
        // A move without a stop after it, so that the server has to carry him on by itself.
        client.Map.Send(new C2SNwarMove { move = new PkgNwarMove { id = client.Uuid, pos = start.ToWire(), dir = direction, speed = 450 } });
        Step(4);

        Do(() => Server.Get<Travel>().Rejoin(player));
        var grid = player.Map!.Grid;
        // Free ground is not enough, as the far side or the foot is free too. The unbroken line
        // from the start shows that he did not cross the rim.
        Assert.True(grid.IsFree(client.Position) && grid.IsLineFree(start, client.Position), $"is at {client.Position}");
    }

    [Fact]
    public void A_stroller_rests_where_he_hides_nobody_and_is_never_put_back()
    {
        var (client, player) = Enter("ash");
        var (stage, placed) = (player.Map!.Stage, Collect<S2CNwarSetPos>(client));
        var (stroller, rests, standing) = (new Stroller(client, Village, stage) { LongestRest = 2000 }, 0, 0);
        // Twenty rests are awaited, with up to 600 seconds of server time for them.
        StepUntil(() => rests == 20, mostSeconds: 600, eachStep: () =>
        {
            stroller.Update(Now);
            standing = client.IsWalking ? 0 : standing + 1;
            // Counts a rest once, at its fifth step: standing for 4 steps is none, and 6 or more
            // add nothing until a walk sets the number back to 0.
            if (standing != 5)
                return;
            rests++;
            // The lower limit is the point: he rests at least 4 away from each person on the
            // stage.
            Assert.All(stage.All(LevelNode.Person), person => Assert.InRange(person.Position.DistanceTo(client.Position), 4, 500));
        });
        Assert.Empty(placed);
    }

    [Fact]
    public void Jumps_lines_and_boots_are_checked()
    {
        var (client, player) = Enter("ash");
        // A new player's level is too low for this map, while an unknown map and an unknown line
        // are both reported as not existing.
        Assert.Equal(ErrorCode.ERR_WAR_NO_LV, Request(client, new C2SNwarJump { dungeon_id = Shardlands }));
        Assert.Equal(ErrorCode.ERR_MWAR_NOT_EXIST, Request(client, new C2SNwarJump { dungeon_id = 77 }));
        Assert.Equal(ErrorCode.ERR_MWAR_NOT_EXIST, Request(client, new C2SNwarJump { dungeon_id = Slipmere, line_id = 99 }));
        // Sent without waiting for the answer, so the same jump comes twice in a row; the second
        // must still succeed and leave him on the map.
        client.Main.Send(new C2SNwarJump { dungeon_id = Slipmere });
        Assert.Equal(0, Request(client, new C2SNwarJump { dungeon_id = Slipmere }));
        Assert.Equal((Slipmere, true), (client.Instance, client.IsOnMap));

        var lines = Collect<S2CMapLineState>(client);
        Assert.Equal(0, Request(client, new C2SNwarJump { dungeon_id = Slipmere, line_id = 2 }));
        Assert.Equal(ErrorCode.ERR_REQUEST_CDING, Request(client, new C2SNwarJump { dungeon_id = Slipmere, line_id = 3 }));
        Request(client, new C2SMapLineState { dungeon_id = Slipmere });
        Assert.Equal([0u, 1, 0], lines.Single().hcounts.Select(line => line.count));

        var far = FreeAt(player.Map!, client.Position, 30);
        var boots = new C2STravelBootsJump { dungeon_id = Slipmere, pos = far.ToWire(), is_free = 1 };
        // The client claims a free jump with is_free, but the server still asks for a token.
        Assert.Equal(ErrorCode.ERR_GOODS_NOT_ENOUGH, Request(client, boots));
        Do(() => Server.Get<Belongings>().Give(player, new Gift(TravelToken, 1)));
        Assert.Equal(0, Request(client, boots));
        // Arrival may be a little off the requested point, and the jump uses the token up.
        Assert.InRange(client.Position.DistanceTo(far), 0, 0.8f);
        Assert.Equal(0, Server.Get<Belongings>().Count(player, TravelToken));
    }

    [Fact]
    public async Task A_role_comes_back_unchanged_after_the_server_was_killed()
    {
        const uint Coins = 11, Tea = 1001, Experience = 10001;
        var (client, player) = Enter("ash");
        Do(() => Master.Put(player, Slipmere, 203));
        var pot = Spawn(player, PracticePot, 2);
        // Of 1200 health this leaves 900. The check after the crash allows up to 1000 for what
        // heals meanwhile.
        Do(() => Server.Get<Life>().Hurt(player, 300, pot));
        Step(3);

        // The three seconds are far less than the time between two regular saves.
        var balances = Collect<S2CMoney>(client);
        Do(() => Server.Get<Belongings>().Give(player, new Gift(Coins, 70), new Gift(Tea, 120), new Gift(Experience, 30)));
        // Once the balance has been announced the gifts must be on disk, since the crash leaves no
        // time for a regular save.
        Assert.NotEmpty(balances);
        var place = client.Position;

        await Crash();
        (client, player) = Enter("ash");
        Assert.Equal((Slipmere, place), (client.Instance, client.Position));
        Assert.Equal((70, 120, 30ul),
            (Server.Get<Belongings>().Count(player, Coins), Server.Get<Belongings>().Count(player, Tea), Growth.Standing(player).exp));
        Assert.InRange(player.Health, 900, 1000);
    }

    [Fact]
    public void Each_visitor_has_an_instance_of_his_own_which_ends_when_he_leaves()
    {
        const uint Kiln = 2001;
        // Has to be subscribed before the two enter, since both need task 114 to go in.
        Server.Get<Players>().Entered += player => Master.SkipToTask(player, 114);
        var ((client, player), (otherClient, other)) = (Enter("ash"), Enter("eve"));
        Do(() => Master.Put(player, Slipmere, 203));
        // Kept for the last check, where leaving must lead back to this very place.
        var outside = client.Position;
        Assert.Equal(0, Request(client, new C2SDungeonStart { dungeon_id = Kiln }));
        Assert.Equal(0, Request(otherClient, new C2SDungeonStart { dungeon_id = Kiln }));
        var copy = player.Map!;
        Assert.Equal((Kiln, Kiln), (client.Instance, otherClient.Instance));
        // Both are in the same kind of instance, but as strangers without a team each has a map of
        // his own.
        Assert.NotSame(copy, other.Map);

        // Runs once more than there are revivals: with 2, the first two requests return 0 and the
        // third reports the limit.
        for (var death = 0; death <= copy.Instance.Revivals; death++)
        {
            Do(() => Master.Kill(player, player));
            Assert.Equal(death < copy.Instance.Revivals ? 0 : ErrorCode.ERR_REVIVE_CNT_LIMIT, Request(client, new C2SNwarRevive()));
        }

        Assert.Equal(0, Request(client, new C2SDungeonExit()));
        // Leaving works even for someone who can no longer revive, and brings him back alive.
        Assert.Equal((Slipmere, true), (client.Instance, player.IsAlive));
        // He was the last one inside, so his copy is gone from the server's maps.
        Assert.DoesNotContain(copy, Server.Get<Maps>().All);

        // The second visit starts from the same place but without a death, and checks the exact
        // position on leaving.
        Do(() => Master.Put(player, Slipmere, 203));
        Request(client, new C2SDungeonStart { dungeon_id = Kiln });
        Request(client, new C2SDungeonExit());
        Assert.Equal(outside, client.Position);
    }

    [Fact]
    public async Task A_map_with_damaged_files_is_refused_and_players_who_were_on_it_start_at_home()
    {
        var (client, player) = Enter("ash");
        Do(() => Master.Put(player, Slipmere));
        Step(3);
        // The text is long enough to pass a mere check of length, so the server has to notice that
        // the content is wrong.
        await Crash(world => File.WriteAllText(Path.Join(world, "grids", $"{Slipmere}.grid"), "not a grid, though long enough"));
        (client, _) = Enter("ash");
        Assert.Equal(Village, client.Instance);
        // The damaged map is answered like one that does not exist, while the server and the
        // village keep working.
        Assert.Equal(ErrorCode.ERR_MWAR_NOT_EXIST, Request(client, new C2SNwarJump { dungeon_id = Slipmere }));
    }

    [Fact]
    public async Task People_and_beasts_that_no_table_knows_leave_the_server_and_its_maps_open()
    {
        await Crash(world =>
        {
            // Without pooling, disposing of the connection really closes the file, so nothing
            // holds it when the server starts again.
            using (var tables = new SqliteConnection($"Data Source={Path.Join(world, "tables.db")};Pooling=false"))
            {
                tables.Open();
                using var change = tables.CreateCommand();
                change.CommandText = """
                    UPDATE npc SET actor_id = '88' WHERE npc_id = '8';
                    UPDATE data_special_mon SET actor = '88' WHERE id = '1';
                    UPDATE data_mount_skin SET actor_id = '88' WHERE id = '1'
                    """;
                // One row for each UPDATE; a lower number would mean that an id is missing and the
                // test damages less than it claims.
                Assert.Equal(3, change.ExecuteNonQuery());
            }

            var level = Path.Join(world, "levels", $"{Slipmere}.json");
            // The comma keeps longer ids that begin with 2 from matching. The replacement depends
            // on the file having no space after the colon.
            File.WriteAllText(level, File.ReadAllText(level).Replace("\"ExcelId\":2,", "\"ExcelId\":88,"));
        });
        var (_, player) = Enter("ash");
        Do(() => Master.Put(player, Slipmere));
        // The beasts with the unknown id are left out, and those of the remaining kind still
        // appear.
        Assert.Equal([2003u], player.Map!.Units.OfType<Beast>().Select(beast => beast.Actor.Id).Distinct());
    }

    [Fact]
    public void A_reward_that_cannot_be_saved_is_never_announced()
    {
        var (client, player) = Enter("ash");
        var balances = Collect<S2CMoney>(client);
        // Without its table the role cannot be stored, so the gift below fails at saving.
        Server.Get<Database>().Change("DROP TABLE role_state");
        Do(() => Server.Get<Belongings>().Give(player, new Gift(11, 70)));
        Assert.Empty(balances);
        // The failure also ends the player's connection, so he does not play on with a state that
        // was not stored.
        Assert.Null(player.Main);
    }

    [Fact]
    public async Task The_servers_own_players_arrive_walk_about_and_keep_a_team_open()
    {
        await using var server = await TestServer.Start(settings => settings.Server.ScriptedPlayers = 3);
        using var lockstep = new Lockstep(server.Server);
        var players = server.Get<Players>();
        var walked = new HashSet<(uint Uuid, uint Instance)>();
        // A limit in real time, because a loop that steps by 0 would make no progress on the
        // server's clock.
        var patience = DateTime.UtcNow.AddSeconds(120);
        // Waits for three different pairs of player and map and for one team that is looking for
        // members.
        while (walked.Count < 3 || !lockstep.Ask(() => server.Get<Teams>().All.Any(team => team.IsMatching)))
        {
            Assert.True(DateTime.UtcNow < patience);
            // The players' logins take real time, which must not count.
            lockstep.Step(lockstep.Ask(() => players.All.Count(player => player.Cross is not null)) < 3 ? 0 : 0.1f);
            lockstep.Do(() =>
                walked.UnionWith(players.All.Where(player => player.IsWalking).Select(player => (player.Uuid, player.Map!.Instance.Id))));
        }
        // Order sorts by instance id, so the two in the village come before the one in Slipmere.
        Assert.Equal([Village, Village, Slipmere], walked.Select(one => one.Instance).Order());
    }

    private static Vector2 FreeAt(Map map, Vector2 from, float distance) =>
        Enumerable.Range(0, 63).Select(i => from + Ground.Heading(i * 0.1f) * distance).First(map.Grid.IsFree);
}
