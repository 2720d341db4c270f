/*
 * Checks how people and things of the world behave around the player: sent away, moved, following,
 * marked, walked past, or shared with another player who already stands there. Each test enters a
 * WorldGame of its own, where needed prepared on the server to stand at a certain task, and then
 * alternates between acting and stepping game time. Nothing moves between steps, so a test reads
 * the client's managers only after it has stepped far enough. Person finds people by node number,
 * Newcomer plays on where a task has to advance, and distances are measured flat.
 */
using System.Numerics;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Net;
using zr;

namespace Kiln.Play.Tests.Story;

/// <summary>What tasks can do with people beyond talking, and the jump with travel boots.</summary>
public sealed class PeopleTests
{
    private const uint Village = 1001, Lake = 1002, Maro = 1, Wenna = 2, Pim = 8, Pom = 9, MouthOfTheKiln = 16, Corra = 17;
    private const uint Water = 103, FiveFrogs = 108, FirstFire = 115, TravelToken = 1005;

    /// <summary>
    /// Gives null when nobody with this number is present, which the first test uses to prove that
    /// Pim is gone. Elsewhere the person must be there.
    /// </summary>
    private static NpcPlayer? Person(uint node) => NpcManager.Instance.GetNpcByNpcId(node);

    [Fact]
    public void A_task_sends_people_away_moves_them_and_has_one_follow_until_it_is_done()
    {
        // The task is reached but not accepted, since what is written into its definition below
        // takes effect on acceptance.
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, Water) });
        game.Step(1);
        var task = TaskDefine.MakeDefine(Water)!;
        // Two units from where Wenna stands, moved onto walkable ground if need be, so that the
        // later check compares with a place she can really stand on.
        var aside = InstanceHelper.ClampInWalkableRange(Person(Wenna)!.Position + new Vector3(0, 0, -2), 3);
        task.DeleteNpcsWhenReceived = [new() { SceneId = Village, NpcId = Pim }];
        task.FollowNpcs = [new() { SceneId = Village, NpcId = Maro }];
        task.ReceiveNPCPos = new() { [Wenna] = aside };
        // A turn of 90 about the upright axis makes her face along X, hence the forward X of 1
        // expected below.
        task.ReceiveNPCOrientation = new() { [Wenna] = new Vector3(0, 90, 0) };
        var newcomer = new Newcomer(game);

        newcomer.PlayUntil(() => TaskHelper.IsTaskAccepted(Water));
        // Accepting a task may set the hero walking. He has to stand still, or the distances to
        // Maro below would depend on where the task leads.
        TargetPathManager.Instance.StopPlayerAndReset();
        game.Step(3);
        Assert.Null(Person(Pim));
        Places.AssertAt(aside, Person(Wenna)!, within: 0.2f);
        Assert.Equal(1, Person(Wenna)!.ForwardDir.X, 0.01f);

        TargetPathManager.Instance.GoToConstPosition(Person(Pom)!.Position);
        // Time for the walk to begin. Without it, the wait for "not walking" could end before he
        // has set off.
        game.Step(0.5f);
        game.StepUntil(() => !game.Player.IsWalking(), "is there");
        // Maro must still be well behind on arrival. Otherwise the next wait would succeed even if
        // he had never followed.
        Assert.InRange(Places.FlatDistance(game.Player.Position, Person(Maro)!.Position), 6, 100);
        game.StepUntil(() => Places.FlatDistance(game.Player.Position, Person(Maro)!.Position) < 5 && Person(Maro)!.IsIdle(), "is followed");

        newcomer.PlayUntil(() => TaskHelper.IsTaskCanSubmit(Water));
        // Following ends as soon as the task can be handed in, not when it is handed in: by then
        // Maro has no AI left.
        Assert.Null(Person(Maro)!.GetAI());
    }

    [Fact]
    public void Only_the_person_to_talk_to_now_has_a_mark_and_no_earlier_or_later_one()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 106, accept: true) });
        game.Step(1);
        Assert.Equal([Pim], Wanted());
        // The talk is counted on the server alone, with no dialogue on the client, so the mark can
        // move from Pim to Pom only through the server's message.
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Tasks>().Count(player, Sample.Server.TaskStep.Talk, 1062));
        game.Step(1);
        Assert.Equal([Pom], Wanted());

        // Keeps those of the two who have a task at its current step. Comparing the whole list
        // proves both that one has the mark and that the other has none.
        static uint[] Wanted() => [.. new[] { Pim, Pom }.Where(person => TaskManager.Instance.GetNpcRelateCurrentStepTasks(person, 0).Count > 0)];
    }

    [Fact]
    public void Ways_from_one_villager_to_another_lead_past_the_others_and_not_through_them()
    {
        const float Clear = 0.7f;
        using var game = WorldGame.Enter();
        game.Step(1);
        // The second argument of Range is a count, not an end. From 1 with a count of 9 it gives
        // the nodes 1 to 9, which is right because Maro is 1.
        var villagers = Enumerable.Range((int)Maro, (int)Pom).Select(node => Person((uint)node)!).ToArray();
        // Both directions of a pair are tried, as the way back need not be the way there: 9
        // villagers make 72 ways.
        foreach (var (from, to) in villagers.SelectMany(from => villagers.Where(to => to != from).Select(to => (from, to))))
        {
            // The client is told that it stands at the first villager, which saves walking there
            // 72 times.
            game.Receive(new S2CNwarSetPos { move = WorldGame.MoveOf(game.Player.UID.obj_idx, from.Position) });
            game.Player.MoveCtrl!.TryWalkToAlong(to.Position);
            // The buffer can be longer than the way, so only its first "size" entries are corners.
            var corners = game.Player.DestList.buffer![..game.Player.DestList.size];
            Assert.NotEmpty(corners);
            // Pairs each corner with the one before it: for the corners a and b the legs are
            // (from, a) and (a, b).
            var legs = corners.Prepend(from.Position).Zip(corners);
            // The two at the ends are left out, since a way that starts or ends at them is bound
            // to come close.
            var met = villagers.Except([from, to]).Where(other => legs.Any(leg => DistanceFromWay(leg.First, leg.Second, other.Position) < Clear));
            // Names are compared rather than a count, so that a failure tells who stands in which
            // way.
            Assert.Empty(met.Select(other => $"{other.Name}, between {from.Name} and {to.Name}"));
        }
    }

    [Fact]
    public void An_object_that_no_task_needs_answers_a_tap_once_the_player_reaches_it()
    {
        const uint Well = 11;
        using var game = WorldGame.Enter();
        game.Step(1);
        game.Click(Person(Well)!.Position + Vector3.UnitY);
        game.Step(0.5f);
        // The tap alone must not bring the answer. If it did, the wait below would prove nothing
        // about reaching the well.
        Assert.False(game.Sees("Plop."));
        game.StepUntil(() => game.Sees("Plop."), "hears the well");
    }

    [Theory]
    [InlineData(Maro), InlineData(MouthOfTheKiln)]
    public void Players_who_come_to_the_same_person_or_thing_stop_side_by_side(uint node)
    {
        const uint Guest = WorldGame.FirstMadeUpPlayer;
        using var game = WorldGame.Enter();
        game.Step(1);
        var person = Person(node)!;
        var start = InstanceHelper.ClampInWalkableRange(person.Position + new Vector3(-6, 0, -2), 3);
        // With nobody there yet, this is the usual place. The guest is then put exactly on it, so
        // the second visit has to end beside him.
        var first = Come();
        game.ShowPlayer(Guest, first);
        game.StepUntilShown(Guest);
        var second = Come();
        Assert.InRange(Places.FlatDistance(first, second), 0.9f, 1.5f);

        // A friend who walks beside him, but is shown late, has the lower id, and so the next place.
        var friend = game.Player.UID.obj_idx - 1;
        game.ShowPlayer(friend, start);
        game.StepUntilShown(friend);
        var third = Come(() =>
        {
            // Four units behind the hero, renewed at each check while he walks, so the friend is
            // still under way when the hero has to choose his place.
            var shown = game.Player.Position - 4 * game.Player.ForwardDir;
            game.Receive(new S2CNwarMove { move = WorldGame.MoveOf(friend, shown, speed: 450) });
        });
        Assert.InRange(Places.FlatDistance(first, third), 0.9f, 2.5f);
        Assert.InRange(Places.FlatDistance(second, third), 0.9f, 2.5f);

        // Whoever is put elsewhere on his way beside them can come again.
        GoBack();
        person.OnClicked();
        // The server moves him in the middle of the side step. The last visit then succeeds only
        // if that broken-off step has left nothing behind to block a new one.
        game.StepUntil(() => person.IsLeadingAside, "steps aside");
        game.OnServer((master, player) => master.Put(player, Village, new Vector2(start.X, start.Z)));
        game.Step(0.5f);
        Come();

        void GoBack()
        {
            TargetPathManager.Instance.GoToConstPosition(start);
            game.Step(0.5f);
            game.StepUntil(() => !game.Player.IsWalking(), "went away");
        }

        // One whole visit: back to the start, click, wait, note the place, and close with Escape
        // whatever the visit has opened. The callback runs at each check of the wait.
        Vector3 Come(Action? eachFrame = null)
        {
            GoBack();
            person.OnClicked();
            game.StepUntil(IsThere, "is there");
            var place = game.Player.Position;
            game.Press(Hearth.KeyCode.Escape);
            return place;

            bool IsThere()
            {
                eachFrame?.Invoke();
                // Touching alone is not enough, as he may touch the person and still be walking to
                // the place beside.
                return person.IsTouching && !game.Player.IsWalking();
            }
        }
    }

    [Fact]
    public void Whoever_comes_to_a_person_by_travel_boots_steps_beside_the_player_whom_they_have_put_there_before()
    {
        const uint Guest = WorldGame.FirstMadeUpPlayer, TheOldPotter = 102;
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, TheOldPotter, accept: true) });
        TargetPathManager.Instance.StopPlayerAndReset();
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Belongings>().Give(player, new Sample.Server.Gift(TravelToken, 1)));
        game.Step(0.3f);
        // The guest stands 2.1 units in front of Maro, where the boots would set the player down.
        // He must end 0.9 to 1.5 from there.
        var landing = Person(Maro)!.Position + 2.1f * Person(Maro)!.ForwardDir;
        game.ShowPlayer(Guest, landing);
        game.StepUntilShown(Guest);
        game.Click("TaskBar/Boots");
        game.StepUntil(() => Newcomer.IsInDialog, "talks to Maro", within: 5);
        Assert.InRange(Places.FlatDistance(game.Player.Position, landing), 0.9f, 1.5f);
    }

    [Fact]
    public void Whoever_comes_to_use_a_thing_steps_beside_the_player_who_stands_there_and_turns_to_it()
    {
        const uint Guest = WorldGame.FirstMadeUpPlayer;
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, FirstFire, accept: true) });
        game.Step(1);
        // The place to which the task's current step leads. The guest takes it before the hero is
        // sent there.
        var usual = TaskPlaces.Tag(Village, TaskManager.Instance.GetTask(FirstFire)!.CurrentStep!.NavigationTagId)!.Value;
        game.ShowPlayer(Guest, usual);
        TaskHelper.TaskGuide(FirstFire);
        game.StepUntil(game.Player.IsInInteraction, "lays the ember down");
        game.Step(0.3f);
        Assert.InRange(Places.FlatDistance(game.Player.Position, usual), 0.9f, 1.5f);
        var way = Person(MouthOfTheKiln)!.Position - game.Player.Position;
        // The height is dropped from the direction, since the hero turns on level ground and a
        // higher or lower goal would add to the angle.
        Assert.InRange(Hearth.Vectors.Angle(game.Player.ForwardDir, way with { Y = 0 }), 0, 5);
    }

    [Fact]
    public void Bubbles_follow_each_other_and_a_reset_leaves_no_timer_to_hurry_the_next_run()
    {
        using var game = WorldGame.Enter();
        game.Step(1);
        var talk = new DBDialog.DialogInfo { mId = 1, mType = DBDialog.EDialogType.IST_Bubble, mDialogs = [101201, 101203] };
        // Both lines are made to belong to the player and to last 2 seconds, which fixes the times
        // that the checks below count on.
        foreach (var line in talk.mDialogs.Select(id => DBDialogContent.Instance!.GetDialogContentInfo(id)!))
            (line.mObjectType, line.mLength) = (DBDialogContent.EDialogObjectType.DOT_Player, 2);
        var finished = 0;

        DialogManager.Instance.TriggerBubble(talk, () => finished += 10);
        game.Step(1.5f);
        DialogManager.Instance.Reset();
        // The first run is broken off after 1.5 seconds. A timer left from it would fire 0.5
        // seconds into this one, and the first line would be gone at 1.5. The two callbacks add 10
        // and 1, so a final 1 shows that this run finished once and the broken one never did.
        DialogManager.Instance.TriggerBubble(talk, () => finished++);
        game.Step(1.5f);
        game.Shot("bubble");
        Assert.True(game.Sees("You are still warm"));
        game.Step(1);
        Assert.Equal((true, 0), (game.Sees("And what am I"), finished));
        game.Step(2);
        Assert.Equal(1, finished);
    }

    [Fact]
    public void Boots_cost_a_token_and_land_at_a_person_who_speaks_or_among_beasts_to_be_fought()
    {
        using var game = WorldGame.Enter(new()
        {
            Prepare = (master, player) =>
            {
                master.SkipToTask(player, FiveFrogs);
                master.SetLevel(player, 6);
            },
        });
        game.Step(1);
        // Two tokens for two jumps: the first leads to Corra, the second among the beasts, and the
        // third try is refused.
        Assert.Equal(2u, Tokens());

        game.Click("TaskBar/Boots");
        game.StepUntilInPlay(Lake);
        game.StepUntil(() => Newcomer.IsInDialog, "is spoken to", 3);
        Assert.InRange(Places.FlatDistance(game.Player.Position, Person(Corra)!.Position), 2, 3);
        new Newcomer(game).PlayUntil(() => TaskHelper.IsTaskAccepted(FiveFrogs));
        var (place, away) = (game.Player.Position, game.Free(6));
        // He walks away, back to where the boots had put him, and away again. Passing Corra must
        // open neither a dialogue nor her window, now that the task is accepted.
        foreach (var goal in new[] { away, place, away })
        {
            TargetPathManager.Instance.GoToConstPosition(goal);
            game.Step(0.2f);
            game.StepUntil(() => game.Player.IsIdle(), "passes by", within: 3);
            Assert.False(Newcomer.IsInDialog || zr.ui.wui.UIManager.Instance.GetWindow(NpcHelper.WindowName) != null);
        }

        game.Click("TaskBar/Boots");
        game.StepUntil(() => InstanceManager.Instance.IsAutoFighting, "fights", 2);
        Assert.Equal(0u, Tokens());

        game.Click("TaskBar/Boots");
        game.StepUntil(() => game.Sees("no travel token left"), "is told", 1);
    }

    [Fact]
    public void Boots_to_a_person_out_of_reach_are_refused_and_cost_nothing()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, FiveFrogs) });
        game.GoTo(Lake);
        game.Step(1);
        // Only her data is moved, far off the walkable ground, after the hero has come to her map.
        Person(Corra)!.NpcData!.Position = new Vector3(500, 0, 500);

        game.Click("TaskBar/Boots");
        game.StepUntil(() => game.Sees(zr.TextHelper.GetConstText("MAP_POS_CAN_NOT_REACH")), "is told", 2);
        Assert.Equal(2u, Tokens());
    }

    /// <summary>
    /// Finds the nearest point of the leg by projection and measures from there. The share of the
    /// way is held between 0 and 1, so places beyond an end count from that end: from (0,0,0) to
    /// (4,0,0), the place (6,0,1) gives 24 / 16 = 1.5, held to 1, and so its distance from (4,0,0).
    /// The lower bound on the divisor gives share 0, not a division by zero, for a leg without
    /// length.
    /// </summary>
    private static float DistanceFromWay(Vector3 start, Vector3 end, Vector3 place)
    {
        var way = end - start;
        var part = Vector3.Dot(place - start, way) / Math.Max(way.LengthSquared(), 1e-6f);
        return Places.FlatDistance(start + way * Math.Clamp(part, 0, 1), place);
    }

    private static uint Tokens() => HostLuaBridge.GetGoodsNum(TravelToken, GameConst.BAG_TYPE_NORMAL);
}
