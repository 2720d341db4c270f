/*
 * Plays visits to one dungeon from the inside, with a scripted client for the requests and direct
 * access to the server for shortcuts. GoIn prepares the story task, enters and starts the dungeon;
 * Call then asks for a wave of beasts, and Living shows which of them still stand. The tests fight
 * the waves or kill them outright, let time run out or let players fall, and compare the results
 * sent to the client with the tasks, letters and maps on the server.
 */
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

using Player = Kiln.Sample.Server.Player;

/// <summary>Visits to the Great Kiln: phases, called beasts, victory and defeat.</summary>
public sealed class DungeonTests(ITestOutputHelper output) : WorldTest
{
    private const uint Kiln = 2001, KeyTask = 113, KilnTask = 114;
    private const uint Clodlings = 1, Moths = 2, King = 3;

    [Theory]
    [InlineData(Warden)]
    [InlineData(Emberwright)]
    [InlineData(Shard)]
    public void Each_vocation_beats_the_King_alone_with_what_the_story_has_given(uint vocation)
    {
        var (client, player) = GoIn(vocation);
        // The Fighter comes after GoIn because its constructor asks for the goods list and puts on
        // what the story has given by then.
        var (fighter, results, progress) =
            (new Fighter(client, player, Tables), Collect<S2CDungeonResult>(client), Collect<S2CDungeonPhaseProgress>(client));
        var news = Collect<S2CTalkEvtNotice>(client);
        var (seconds, least) = (0f, 1f);
        foreach (var node in new[] { Clodlings, Moths, King })
        {
            Call(client, node);
            // Skips the walk by setting the player down at the home of the first beast in the
            // wave.
            Do(() => Master.Put(player, Kiln, Living(player)[0].Home));
            // Overwritten in each round, so after the loop it holds the length of the King's fight
            // alone, while the least health covers the three waves together.
            seconds = StepUntil(() => Living(player) is [], mostSeconds: 150, eachStep: () =>
            {
                least = Math.Min(least, (float)player.Health / player.MostHealth);
                fighter.Attack(Living(player).MinBy(player.DistanceTo), Now);
            });
            Step(2);
        }

        output.WriteLine($"the King: {seconds} s; least health {least}");
        Assert.InRange(seconds, 45, 120);
        Assert.InRange(least, 0.1f, 0.7f);
        // The count starts again with each phase: five Clodlings, four Moths, one King.
        Assert.Equal([1u, 2, 3, 4, 5, 1, 2, 3, 4, 1], progress.Select(step => step.count));
        Assert.True(Assert.Single(results) is { result: 1, mark: 3, rewards.Count: > 0 });
        Assert.Equal("Inside the Great Kiln"u8, Assert.Single(news).@params[0]);
        Assert.Equal(TaskState.Fulfilled, Tasks.HeldBy(player).Single().state);
    }

    /// <summary>His bag is full, so the reward for the task before comes as a letter.</summary>
    [Theory]
    [InlineData(KilnTask, TaskState.Offered)]
    [InlineData(KeyTask, TaskState.Fulfilled)]
    public void A_win_counts_for_whoever_was_led_away_from_the_talk_in_which_he_gets_the_task(uint held, uint state)
    {
        const uint shardback = 2006, mallet = 4110, brick = 3124;
        var (client, player) = GoIn(Warden, held, accepts: held == KeyTask);
        Do(() =>
        {
            // Five kills fulfil the key task if it is the one held. The Kiln task is merely
            // offered in the other case and stays so, which the next assertion confirms.
            for (var i = 0; i < 5; i++)
                Server.Get<Tasks>().Count(player, TaskStep.Kill, shardback);
        });
        Assert.Equal(state, Tasks.HeldBy(player).Single().state);
        Do(() =>
        {
            // Gives mallets one at a time until one is refused, which leaves no room for the
            // reward.
            while (Server.Get<Belongings>().Give(player, new Gift(mallet, 1)))
                continue;
        });
        foreach (var node in new[] { Clodlings, Moths, King })
        {
            Call(client, node);
            Do(() => Living(player).ForEach(beast => Master.Kill(beast, player)));
        }
        // Either way the win must leave him with the Kiln task fulfilled, though he never accepted
        // it in a talk.
        Assert.Equal((KilnTask, TaskState.Fulfilled), (Tasks.HeldBy(player).Single().id, Tasks.HeldBy(player).Single().state));
        // With the key task its reward was still due, so the bricks must be in a letter; in the
        // other case no letter may hold them.
        Assert.Equal(held == KeyTask, Post.LettersOf(player).SelectMany(letter => letter.Gifts).Any(gift => gift.Goods == brick));
    }

    [Fact]
    public void Beasts_come_once_and_in_their_phase_and_the_time_runs_out()
    {
        var (client, player) = GoIn(Warden);
        var (copy, results) = (player.Map!, Collect<S2CDungeonResult>(client));
        foreach (var node in new[] { Clodlings, Moths, King, 99u })
            Call(client, node);
        // Four calls in a row bring the five Clodlings alone: later waves and the unknown node 99
        // are ignored while the first phase lasts.
        Assert.Equal(5, Living(player).Count);

        Do(() => Living(player).ForEach(beast => Master.Kill(beast, player)));
        foreach (var node in new[] { Moths, Moths, King })
            Call(client, node);
        // The second call for Moths adds nothing, and the King does not come before they are
        // beaten.
        Assert.Equal(4, Living(player).Count);

        Skip(copy.Instance.SecondsAllowed);
        Assert.True(Assert.Single(results) is { result: 0, rewards: [] });
        Assert.Empty(Living(player));

        Skip(copy.Instance.SecondsAfterResult);
        // Defeat leads the player out and leaves the task running for another try, and the copy of
        // the map is gone from the server.
        Assert.Equal((Village, TaskState.Running), (client.Instance, Tasks.HeldBy(player).Single().state));
        Assert.DoesNotContain(copy, Server.Get<Maps>().All);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_has_fallen_for_good_need_not_wait_once_the_last_one_alive_has_gone(bool closesHisGame)
    {
        var (client, player) = GoIn(Warden);
        var results = Collect<S2CDungeonResult>(client);
        var (friend, last) = Enter("eve");
        Do(() => Server.Get<Travel>().Go(last, player.Map!));
        // Runs once more than there are revivals: with 2 of them he would fall 3 times. The first
        // request to revive is sent while he is still alive, so the last fall finds none left.
        for (var fall = 0; fall <= player.Map!.Instance.Revivals; fall++)
        {
            client.Map.Send(new C2SNwarRevive());
            Step();
            Do(() => Master.Kill(player, player));
        }
        // Nothing is decided yet, since the friend inside is still alive.
        Assert.Empty(results);

        if (closesHisGame)
            friend.Dispose();
        else
            Request(friend, new C2SDungeonExit());
        // A closed connection may come back for ReconnectSeconds, so the friend counts as gone
        // only after that; the extra second passes the limit.
        Skip(Server.Settings.Server.ReconnectSeconds + 1);
        Assert.Equal(0u, Assert.Single(results).result);
    }

    [Fact]
    public void Reconnecting_while_dead_costs_a_revival_and_leads_out_when_none_is_left()
    {
        var (client, player) = GoIn(Warden);
        var most = player.Map!.Instance.Revivals;
        for (var fall = 1u; fall <= most; fall++)
        {
            FallAndComeBack();
            Assert.Equal((Kiln, true, fall), (client.Instance, player.IsAlive, Life.RevivalsOf(player)));
        }

        // One fall more than the revivals allow, so rejoining leads to the village.
        FallAndComeBack();
        Assert.Equal(Village, client.Instance);

        void FallAndComeBack()
        {
            Do(() => Master.Kill(player, player));
            Do(() => Server.Get<Travel>().Rejoin(player));
        }
    }

    /// <summary>
    /// Builds a new list at each call, so beasts can be killed while it is walked through.
    /// </summary>
    private static List<Beast> Living(Player player) => [.. player.Map!.Units.OfType<Beast>().Where(beast => beast.IsAlive)];

    private (ScriptedPlayer Client, Player Player) GoIn(uint vocation, uint task = KilnTask, bool accepts = true)
    {
        // Hooked up before Enter, so the task is in place as soon as the player arrives. The
        // handler stays, and whoever enters later in the same test gets this task too.
        Server.Get<Players>().Entered += player => Master.SkipToTask(player, task, accepts);
        var (client, player) = Enter("ash", vocation);
        Assert.Equal(0, Request(client, new C2SDungeonStart { dungeon_id = Kiln }));
        return (client, player);
    }

    private void Call(ScriptedPlayer client, uint node)
    {
        client.Map.Send(new C2SNwarClientSpawnMon { id = node });
        Step();
    }
}
