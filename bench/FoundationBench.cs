/*
 * Measures how fast events, timers and routines run. Each Prepare method sets up its load once and
 * returns a function that does one piece of work and tells how many events or steps that was;
 * Measure runs it 1,000 times a round for the rate and once more for the bytes. The preparations
 * are arguments and so run just before their own measurement: the timers do not exist yet while
 * events are timed.
 */
using System.Collections;
using Hearth;
using SafeCoroutine;
using Utils;
using zr;
using Timer = Utils.Timer;

namespace Kiln.Bench;

/// <summary>Measures what runs in every frame below all features: events, timers and routines.</summary>
internal sealed class FoundationBench : BenchGroup
{
    private const int Listeners = 4;
    private const int Timers = 1000;
    private const int Routines = 1000;

    private long _heard;

    public override void Run()
    {
        using var app = new Application();
        Measure(10_000_000, "fired a second", $"events, each heard by {Listeners} listeners", PrepareEvents());
        Measure(10_000_000, "stepped a second", $"{Timers} timers with callbacks, in frames of 10 ms", PrepareTimers(app));
        Measure(10_000_000, "stepped a second", $"{Routines} routines that wait for a condition", PrepareRoutines());
    }

    /// <param name="work">Does a piece of the work and returns its number of events or steps.</param>
    private void Measure(double aim, string unit, string workload, Func<int> work)
    {
        const int pieces = 1000;
        var amount = 0L;
        var seconds = BestSeconds(5, () =>
        {
            // BestSeconds returns the time of a single round, so the amount must be that of a
            // single round too.
            amount = 0;
            for (var i = 0; i < pieces; i++)
                amount += work();
        });
        RateAtLeast(aim, amount / seconds, unit, workload);

        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        AtMost(0, GC.GetAllocatedBytesForCurrentThread() - before, "bytes allocated", workload);
    }

    private Func<int> PrepareEvents()
    {
        for (var i = 0; i < Listeners; i++)
        {
            // Copied for each listener, since the lambda captures the variable: with i itself,
            // each would add 4, its value after the loop.
            var weight = i;
            ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_BAG_UPDATE, _ => _heard += weight);
        }

        var args = new CEventBaseArgs();
        return () =>
        {
            for (var i = 0; i < 1000; i++)
                ClientEventMgr.Instance.FireEvent(ClientEvent.CE_BAG_UPDATE, args);
            return 1000;
        };
    }

    private Func<int> PrepareTimers(Application app)
    {
        for (var i = 0; i < Timers; i++)
            _ = new Timer(1000 + i, true, 100, (float _) => _heard++);
        return () =>
        {
            // One frame counts as 1,000 steps, whether or not a callback fires in it.
            app.Step(0.01f);
            TimerManager.GetInstance().Update();
            return Timers;
        };
    }

    private static Func<int> PrepareRoutines()
    {
        for (var i = 0; i < Routines; i++)
            CoroutineManager.StartCoroutine(WaitForEver());
        return () =>
        {
            CoroutineManager.Update(0.01f);
            return Routines;
        };
    }

    private static IEnumerator WaitForEver()
    {
        // The condition is never true, so no routine ends its wait and each update finds all 1,000
        // still waiting.
        var never = new WaitForCondition(() => false);
        while (true)
            yield return never;
    }
}
