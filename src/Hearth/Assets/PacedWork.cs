using System.Collections.Concurrent;
using System.Diagnostics;

namespace Hearth;

/// <summary>Runs work on the main thread in order, for a few milliseconds per frame.</summary>
internal sealed class PacedWork(MainThread mainThread)
{
    private static readonly TimeSpan _perFrame = TimeSpan.FromMilliseconds(4);

    private readonly ConcurrentQueue<Action> _waiting = new();
    private int _posted;

    /// <summary>Adds work, from any thread.</summary>
    public void Add(Action work)
    {
        _waiting.Enqueue(work);
        Post();
    }

    private void Post()
    {
        if (Interlocked.Exchange(ref _posted, 1) == 0)
            mainThread.Post(Run);
    }

    private void Run()
    {
        var begin = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(begin) < _perFrame && _waiting.TryDequeue(out var work))
            Guard.Run(work);
        Volatile.Write(ref _posted, 0);
        if (!_waiting.IsEmpty)
            Post();
    }
}
