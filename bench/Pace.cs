using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kiln.Bench;

/// <summary>Tells how slow or busy this machine is: it times a piece of work that computes, reads scattered memory and allocates, as the game does.</summary>
internal static class Pace
{
    /// <summary>What a round takes on a quiet machine that meets all aims. To set it, take the least that some runs of "bench core" tell there.</summary>
    private const double QuietMilliseconds = 140;

    private const int Rounds = 9, Steps = 500_000, Things = 200_000;

    /// <summary>The way leads through 8 MB, more than the caches next to a core hold.</summary>
    private const int Places = 1 << 21;

    /// <returns>How many times as long as on the quiet machine the work takes here and now; at least 1.</returns>
    public static double Measure()
    {
        // With these numbers the way leads to each place once, and never to one that lies near.
        int[] way = [.. Enumerable.Range(0, Places).Select(place => (int)((place * 1_664_525L + 1_013_904_223) % Places))];
        Thing[] things = [.. Enumerable.Repeat(new Thing(Vector3.One), Things)];
        // The best round would hide that others use the same core, and the worst one tells of a moment.
        var milliseconds = Enumerable.Range(0, Rounds).Select(_ => Time(way, things)).Order().ElementAt(Rounds / 2);
        var slowness = Math.Max(1, milliseconds / QuietMilliseconds);
        Console.WriteLine(FormattableString.Invariant(
            $"pace    {slowness:0.00} times as long as on a quiet machine ({milliseconds:0.0} ms for a piece of work); aims for times and rates allow for it"));
        return slowness;
    }

    /// <summary>Optimized from the start, so that it is the same code each time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static double Time(int[] way, Thing[] things)
    {
        var start = Stopwatch.GetTimestamp();
        var (at, place) = (0, Vector3.One);
        for (var i = 0; i < Steps; i++)
        {
            at = way[at];
            ref var thing = ref things[at % Things];
            var turn = Quaternion.CreateFromYawPitchRoll(place.X, place.Y, place.Z);
            place = Vector3.Normalize(Vector3.Transform(place + thing.Place, turn));
            thing = new Thing(place);
        }

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private sealed record Thing(Vector3 Place);
}
