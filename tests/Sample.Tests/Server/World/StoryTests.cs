/*
 * Checks the main tasks, from playing them through as a client to skipping along them with Master.
 * Story yields the tasks in order, and the tests accept, carry out and submit them by requests
 * whose error codes they compare, 0 meaning success. The long test also fights the beasts with a
 * Fighter and measures each hunt, so changes to beasts, skills or rewards can move its numbers out
 * of range.
 */
using System.Text;
using Kiln.Sample.Server;
using Net;
using ErrorCode = zr.ErrorCode;

namespace Sample.Tests.Server.World;

/// <summary>The main tasks: what they give and open, and how hard their fights are.</summary>
public sealed class StoryTests(ITestOutputHelper output) : WorldTest
{
    private const uint Tea = 1001, Coins = 11, InsideTheKiln = 114;

    private Belongings Belongings => Server.Get<Belongings>();

    [Theory]
    [InlineData(Warden)]
    [InlineData(Emberwright)]
    [InlineData(Shard)]
    public void Each_vocation_plays_the_story_up_to_the_kiln_alone(uint vocation)
    {
        var (client, player) = Enter("ash", vocation);
        // The collector has to be in place before the first task, or systems opened early would be
        // missing from the list checked at the end.
        var (fighter, opened) = (new Fighter(client, player, Tables), Collect<S2CPlayerNotifySysOpen>(client));
        var fights = new Dictionary<uint, (float Seconds, float LeastHealth)>();
        // Stops short of task 114, which is therefore neither accepted nor fought here.
        foreach (var row in Story().TakeWhile(row => row.Id != InsideTheKiln))
        {
            // Single also checks that exactly one task is held at a time. Hunt watches this same
            // object for progress, so it relies on the server changing it in place.
            var (id, task) = (row.Id, Tasks.HeldBy(player).Single());
            if (row.Giver is { } giver)
                Assert.Equal(0, RequestAt(giver, new C2STaskAccept { id = id }));
            foreach (var step in row.Steps)
            {
                // Kills have to be fought out, since the server refuses them as a reported deed;
                // other goals are met by requests.
                if (step.Goal == TaskStep.Kill)
                    fights[id] = Hunt(step, task);
                else
                    Run(step);
            }

            if (!row.EndsByItself)
                Assert.Equal(0, RequestAt(row.Taker!.Value, new C2STaskSubmit { id = id }));
            Assert.True(Tasks.HasFinished(player, id), $"task {id}");
        }

        output.WriteLine($"level {player.Level}: {string.Join(", ", fights)}");
        Assert.InRange(fights[105].Seconds, 5, 30);
        Assert.InRange(fights[105].LeastHealth, 0.7f, 0.99f);
        Assert.InRange(fights[112].Seconds, 40, 120);
        // Task 112 is the hard fight: it must bring health down to half or less, and is therefore
        // left out of the general lower limit of 0.15 below.
        Assert.InRange(fights[112].LeastHealth, 0, 0.5f);
        Assert.All(fights.Where(fight => fight.Key != 112), fight => Assert.InRange(fight.Value.LeastHealth, 0.15f, 1));
        Assert.Equal(6, player.State<S2CSkillsInfo>().skills.Count);
        var systems = opened.SelectMany(notice => notice.sys_ids).ToList();
        // Comparing the list with its distinct values fails as soon as one system is announced
        // twice.
        Assert.Equal(systems.Distinct(), systems);
        Assert.Superset(new HashSet<uint> { 2, 102, 18, 226 }, systems.ToHashSet());

        int RequestAt<T>(Person person, T request) where T : Kiln.Protocol.IClientMessage
        {
            Do(() => Master.PutBeside(player, person));
            return Request(client, request);
        }

        void Run(TaskStep step)
        {
            // The subject of an Interact step is itself the node to stand beside; for other goals
            // the step names the place.
            var person = step.Goal == TaskStep.Interact ? step.Where with { Node = step.Subject } : step.Where;
            // One request for each unit of the aim, so an aim of 3 sends three. Enter is a jump
            // and needs nobody nearby.
            for (var i = 0; i < step.Aim; i++)
                Assert.Equal(0, step.Goal == TaskStep.Enter
                    ? Request(client, new C2SNwarJump { dungeon_id = step.Subject })
                    : RequestAt(person, Deed(step.Goal, step.Subject)));
        }

        (float, float) Hunt(TaskStep step, PkgTaskInfo task)
        {
            var (number, least) = (task.step, 1f);
            Do(() => Master.Put(player, step.Where.Instance));
            // The first Put loads the right map, and only then can Prey search it for a home to
            // start from.
            Do(() => Master.Put(player, step.Where.Instance, Prey(step)!.Home));
            // Ends on death, on the next step or when the task stops running. The 150 seconds
            // leave room above the 120 allowed for task 112.
            var seconds = StepUntil(() => !player.IsAlive || task.step != number || task.state != TaskState.Running, mostSeconds: 150, eachStep: () =>
            {
                fighter.Attack(Prey(step), Now);
                least = Math.Min(least, (float)player.Health / player.MostHealth);
            });
            Assert.True(player.IsAlive, $"beaten in task {task.id}");
            return (seconds, least);
        }

        // Finds the nearest living beast of the step's kind. At the birth place the whole map
        // counts, so that Hunt can find a first target; elsewhere only beasts nearer than 16 do,
        // and null means that none is in reach.
        Beast? Prey(TaskStep step) => player.Map!.Units.OfType<Beast>()
            .Where(beast => beast.IsAlive && beast.Actor.Id == step.Subject
                && (player.Position == player.Map.Stage.BirthPlace || beast.DistanceTo(player) < 16))
            .MinBy(player.DistanceTo);
    }

    [Fact]
    public void The_rewards_alone_are_enough_for_the_level_of_each_task_and_the_last_task_stays()
    {
        var (_, player) = Enter("ash");
        foreach (var row in Story().Skip(1))
        {
            // Nothing is fought in this test, so levels come from what skipping hands out, not
            // from kills.
            Do(() => Master.SkipToTask(player, row.Id));
            Assert.NotEqual(TaskState.LevelTooLow, Tasks.HeldBy(player).Single(task => task.id == row.Id).state);
        }

        // No task has the id 0, so this runs past the end of the story; the last task must then
        // still be held, as finished.
        Do(() => Master.SkipToTask(player, 0));
        Assert.Equal([(Story().Last().Id, TaskState.Finished)], Tasks.HeldBy(player).Select(task => (task.id, task.state)));
    }

    [Fact]
    public void A_task_is_done_in_order_and_in_place_and_pays_once_when_there_is_room()
    {
        var (client, player) = Enter("ash");
        var (maro, well) = (new Person(Village, 1), new Person(Village, 11));
        Do(() => Master.SkipToTask(player, 103));
        Do(() => Master.Put(player, Village, 105));
        Assert.Equal(ErrorCode.ERR_MWAR_POS_ERROR, Request(client, new C2STaskAccept { id = 103 }));
        Do(() => Master.PutBeside(player, maro));
        // Standing beside the right person does not help: 104 is not the task at hand.
        Assert.Equal(ErrorCode.ERR_BAD_REQUEST, Request(client, new C2STaskAccept { id = 104 }));
        Assert.Equal(0, Request(client, new C2STaskAccept { id = 103 }));
        Assert.Equal(ErrorCode.ERR_BAD_REQUEST, Request(client, new C2STaskSubmit { id = 103 }));

        Do(() => Master.Put(player, Village, 105));
        Assert.Equal(ErrorCode.ERR_MWAR_POS_ERROR, Request(client, Deed(TaskStep.Interact, 11)));
        Do(() => Master.PutBeside(player, well));
        Assert.Equal(0, Request(client, Deed(TaskStep.Interact, 11)));

        const uint Bucket = 2001;
        Do(() => Master.PutBeside(player, maro));
        // Sixty buckets leave no room for the reward. Taking a single one away is enough for the
        // same request to succeed.
        Do(() => Belongings.Give(player, new Gift(Bucket, 60)));
        var coins = Belongings.Count(player, Coins);
        Assert.Equal(ErrorCode.ERR_BAG_FULL, Request(client, new C2STaskSubmit { id = 103 }));
        Do(() => Belongings.Take(player, Bucket, 1));
        Assert.Equal(0, Request(client, new C2STaskSubmit { id = 103 }));
        Assert.Equal(ErrorCode.ERR_BAD_REQUEST, Request(client, new C2STaskSubmit { id = 103 }));
        // Of three submits, one refused for the full bag and one repeated, just one pays: 50 coins
        // and 3 tea.
        Assert.Equal((coins + 50, 3), (Belongings.Count(player, Coins), Belongings.Count(player, Tea)));

        // Only the server counts kills.
        Do(() => Master.SkipToTask(player, 104, accept: true));
        Assert.Equal(ErrorCode.ERR_BAD_REQUEST, Request(client, Deed(TaskStep.Kill, PracticePot)));
    }

    [Fact]
    public void An_announced_system_pays_once_it_is_open_and_only_once()
    {
        var (client, player) = Enter("ash");
        var request = new C2SSysPreviewReward { sys_id = 2 };
        Assert.Equal(ErrorCode.ERR_SYS_NOT_OPEN, Request(client, request));
        Do(() => Master.SkipToTask(player, 105));
        // The two requests run from left to right, so the first collects the reward and the second
        // is refused.
        Assert.Equal([0, ErrorCode.ERR_BAD_REQUEST], [Request(client, request), Request(client, request)]);
    }

    /// <summary>The main tasks in their order.</summary>
    private IEnumerable<TaskRow> Story()
    {
        var rows = Server.Get<TableFile>().ById("data_task", "id", row => new TaskRow(row));
        // Follows Next from the single first row until an id is not in the table. The rows are
        // yielded lazily and read afresh for each enumeration, and a circle in Next would never
        // end.
        for (var row = rows.Values.Single(row => row.IsFirst); row is not null; row = rows.GetValueOrDefault(row.Next))
            yield return row;
    }

    private static C2STaskCgoal Deed(string goal, uint subject) => new() { type = Encoding.UTF8.GetBytes(goal), args = { (int)subject } };
}
