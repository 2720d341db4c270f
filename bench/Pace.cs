using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Kiln.Bench;

/// <summary>Tells how slow or busy this machine is: it times a piece of work that computes, reads scattered memory and allocates, as the game does.</summary>
internal static class Pace
{
    /// <summary>What the work takes on a quiet machine that meets all aims. To set it, take the least that some runs of "bench core" tell there.</summary>
    private const double QuietMilliseconds = 400;

    private const int Steps = 5_000_000, Things = 1000;

    /// <summary>The way leads through 8 MB, more than the caches next to a core hold.</summary>
    private const int Places = 1 << 21;

    /// <returns>How many times as long as on the quiet machine the work takes here and now; at least 1.</returns>
    public static double Measure()
    {
        var milliseconds = Time();
        // What is left of the work would lengthen the pauses that a group measures.
        GC.Collect();
        var slowness = Math.Max(1, milliseconds / QuietMilliseconds);
        Console.WriteLine(FormattableString.Invariant(
            $"pace    {slowness:0.00} times as long as on a quiet machine ({milliseconds:0} ms for a piece of work); aims for times and rates allow for it"));
        return slowness;
    }

    private static double Time()
    {
        // With these numbers the way leads to each place once, and never to one that lies near.
        int[] way = [.. Enumerable.Range(0, Places).Select(place => (int)((place * 1_664_525L + 1_013_904_223) % Places))];
        Thing[] things = [.. Enumerable.Repeat(new Thing(0), Things)];
        var start = Stopwatch.GetTimestamp();
        Work(way, things);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Optimized from the start, so that it is the same code each time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Work(int[] way, Thing[] things)
    {
        var place = 0;
        for (var i = 0; i < Steps; i++)
            place = way[place];

        var angle = (double)place;
        for (var i = 0; i < Steps; i++)
        {
            angle = Math.Sin(angle) + Math.Cos(angle);
            things[i % Things] = new Thing(angle);
        }
    }

    private sealed record Thing(double Angle);
}
