using System.Diagnostics;

namespace Kiln.Chance;

/// <summary>Plays seeds with several processes, since a process holds one game at a time, and sums up what they report.</summary>
internal sealed class Crew(int first, int count)
{
    /// <summary>The option with which the program starts itself for a part of the seeds.</summary>
    public const string Shift = "--shift";

    /// <summary>Seeds for each process, after which a fresh one takes over.</summary>
    private const int ShiftLength = 25;

    /// <summary>Whoever reports nothing for so long hangs. To shorten a story takes minutes.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromMinutes(30);

    private readonly Lock _turn = new();
    private readonly Dictionary<string, List<int>> _failures = [];
    private readonly int _end = first + count;
    private int _next = first;
    private int _sequences;

    /// <summary>Plays a seed for the process that sums up.</summary>
    /// <returns>A line with the seed, how many sequences went well, and the cause and the story of a failure.</returns>
    public static string Report(int seed)
    {
        var outcome = new Playthrough(seed).Play();
        if (outcome.Failure is null)
            return $"{seed}\t{outcome.Sequences}\t\t";
        var shortest = Shortening.Shorten(outcome);
        var story = $"{shortest.Failure!.Message.Split('\n')[0]} | {seed} {string.Join(' ', shortest.Deeds)}";
        return $"{seed}\t{outcome.Sequences}\t{outcome.Cause}\t{story}";
    }

    /// <returns>Whether no seed has failed.</returns>
    public bool Play(int processes)
    {
        Task.WaitAll([.. Enumerable.Range(0, processes).Select(_ => Task.Run(PlayShifts))]);
        Console.WriteLine($"{_sequences} sequences went well; {_failures.Values.Sum(seeds => seeds.Count)} of {count} seeds failed");
        foreach (var (cause, seeds) in _failures.OrderByDescending(failure => failure.Value.Count))
            Console.WriteLine($"{seeds.Count,5}  {cause}: {string.Join(' ', seeds.Order())}");
        return _failures.Count == 0;
    }

    private void PlayShifts()
    {
        while (Interlocked.Add(ref _next, ShiftLength) - ShiftLength is var seed && seed < _end)
        {
            var end = Math.Min(seed + ShiftLength, _end);
            while ((seed = PlayShift(seed, end)) < end)
                Note(seed++, 0, "the program ended or hung", "the program ended or hung");
        }
    }

    /// <summary>Returns the first seed that the process has not reported.</summary>
    private int PlayShift(int seed, int end)
    {
        var program = new ProcessStartInfo(Environment.ProcessPath!, [Shift, $"{seed}", $"{end}"]) { RedirectStandardOutput = true };
        using var player = Process.Start(program)!;
        while (ReadLine(player) is { } line)
        {
            // The server writes lines of its own.
            if (line.Split('\t') is [var played, var sequences, var cause, var story] && played == $"{seed}")
                Note(seed++, int.Parse(sequences), cause, story);
        }
        player.WaitForExit();
        return seed;
    }

    private static string? ReadLine(Process player)
    {
        var line = player.StandardOutput.ReadLineAsync();
        if (!line.Wait(_patience))
            player.Kill();
        return line.Result;
    }

    private void Note(int seed, int sequences, string cause, string story)
    {
        lock (_turn)
        {
            _sequences += sequences;
            if (cause.Length == 0)
                return;
            Console.WriteLine($"{seed}  {story}");
            if (!_failures.TryGetValue(cause, out var seeds))
                _failures[cause] = seeds = [];
            seeds.Add(seed);
        }
    }
}
