using System.Diagnostics;
using System.Globalization;

namespace Kiln.Bench;

/// <summary>Base of the benches: each measures one part of the program. Subclasses are found automatically.</summary>
internal abstract class BenchGroup
{
    public bool AllMet { get; private set; } = true;

    /// <summary>How many times as long as on a quiet machine things take here and now.</summary>
    public double Slowness { get; set; } = 1;

    /// <summary>The group's name, which is the first word of the class name: "engine" for EngineDrawingBench.</summary>
    public static string NameOf(Type type)
    {
        var end = type.Name.AsSpan(1).IndexOfAnyInRange('A', 'Z') + 1;
        return type.Name[..end].ToLowerInvariant();
    }

    public abstract void Run();

    /// <summary>Prints a figure that should be high, such as a ratio.</summary>
    protected void AtLeast(double aim, double figure, string unit, string workload) =>
        Print(figure >= aim, "at least", aim, figure, unit, workload);

    /// <summary>Prints a figure that should be low, such as bytes.</summary>
    protected void AtMost(double aim, double figure, string unit, string workload) =>
        Print(figure <= aim, "at most", aim, figure, unit, workload);

    /// <summary>Prints how much is done in a time, such as calls a second. On a slow machine it may be less.</summary>
    protected void RateAtLeast(double aim, double figure, string unit, string workload) => AtLeast(aim / Slowness, figure, unit, workload);

    /// <summary>Prints a time, such as milliseconds a frame. On a slow machine it may be longer.</summary>
    protected void TimeAtMost(double aim, double figure, string unit, string workload) => AtMost(aim * Slowness, figure, unit, workload);

    /// <summary>Seconds taken by the fastest round; the first round also warms up.</summary>
    protected static double BestSeconds(int rounds, Action work)
    {
        var best = double.MaxValue;
        for (var i = 0; i < rounds; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalSeconds);
        }

        return best;
    }

    private void Print(bool isMet, string direction, double aim, double figure, string unit, string workload)
    {
        AllMet &= isMet;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{(isMet ? "ok    " : "MISSED")}  {NameOf(GetType())}: {Round(figure)} {unit} ({direction} {Round(aim)}), {workload}"));
    }

    private static string Round(double value) =>
        value.ToString(value >= 100 ? "N0" : "0.###", CultureInfo.InvariantCulture);
}
