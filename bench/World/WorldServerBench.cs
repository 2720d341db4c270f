/*
 * Lets 500 scripted players stroll on one map and compares the 99th percentile of the server's
 * busy time per step with half a step's length. Measure runs on the bench's own thread: it drives
 * the strollers there and reaches the server's state through the game loop.
 */
using Kiln.Sample.Server;

namespace Kiln.Bench;

/// <summary>Measures the sample server with a crowd on one map.</summary>
internal sealed class WorldServerBench : BenchGroup
{
    private const int Crowd = 500;
    private const uint Village = 1001;
    private const int WarmUpSeconds = 5, MeasuredSeconds = 20;

    public override void Run()
    {
        var served = new ServedWorld();
        try
        {
            var steps = Measure(served.Server);
            // With 400 steps the index is 396, so only the three slowest may exceed the limit.
            TimeAtMost(Maps.TickSeconds * 1000 / 2, steps.Order().ElementAt(steps.Count * 99 / 100), "ms",
                $"99 % of the server's steps, with {Crowd} scripted players walking on one map");
        }
        finally
        {
            served.DisposeAsync().AsTask().Wait();
        }
    }

    /// <summary>Milliseconds the game's thread spends on each step: input, the tick and sending.</summary>
    private static List<double> Measure(SampleServer server)
    {
        var (loop, clock) = (server.Get<GameLoop>(), server.Get<GameClock>());
        var stage = loop.Ask(() => server.Get<Stages>().Of(server.Get<Tables>().Instances[Village])!).Result;
        var clients = Task.WhenAll(Enumerable.Range(0, Crowd).Select(i => server.EnterScripted($"walker {i}"))).Result;
        var strollers = clients.Select(client => new Stroller(client, Village, stage) { LongestRest = 0 }).ToList();
        Stroll(WarmUpSeconds);

        var busy = new List<TimeSpan>();
        // BusyTime is sampled as a running total. Neighbours are subtracted at the end, so n
        // samples give n - 1 steps. The list is filled and read through the loop only.
        loop.Post(() => loop.Every(Maps.TickSeconds, () => busy.Add(loop.BusyTime)));
        Stroll(MeasuredSeconds);
        var walking = loop.Ask(() => server.Get<Players>().All.Count(player => player.IsWalking)).Result;
        // A crowd that mostly stands would make the steps look cheap, so the figure is refused.
        if (walking < Crowd / 2)
            throw new InvalidOperationException($"only {walking} players are walking");
        return loop.Ask(() => busy.Zip(busy.Skip(1), (before, after) => (after - before).TotalMilliseconds).ToList()).Result;

        void Stroll(int seconds)
        {
            for (var end = clock.In(seconds); clock.Now < end; Thread.Sleep(30))
                strollers.ForEach(stroller => stroller.Update(clock.Now));
        }
    }
}
