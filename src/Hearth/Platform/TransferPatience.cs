using System.Diagnostics;

namespace Hearth;

/// <summary>Ends a transfer that stalls, or that is far too slow for too long.</summary>
/// <remarks>A stall cancels the token; slowness throws a <see cref="TimeoutException"/>.</remarks>
public sealed class TransferPatience : IDisposable
{
    /// <summary>Transfers slower than this count as crawling.</summary>
    private const int LeastBytesPerSecond = 1024;

    /// <summary>A transfer may crawl for this many times the longest silence.</summary>
    private const int Crawl = 5;

    private readonly CancellationTokenSource _silence;
    private readonly TimeSpan _longestSilence;
    private long _start = Stopwatch.GetTimestamp();
    private long _bytes;

    public TransferPatience(TimeSpan longestSilence, CancellationToken stop)
    {
        _longestSilence = longestSilence;
        _silence = CancellationTokenSource.CreateLinkedTokenSource(stop);
        _silence.CancelAfter(longestSilence);
    }

    public CancellationToken Token => _silence.Token;

    /// <summary>Reports that bytes have arrived.</summary>
    public void NoteBytes(int bytes)
    {
        _silence.CancelAfter(_longestSilence);
        _bytes += bytes;
        var passed = Stopwatch.GetElapsedTime(_start);
        if (passed < Crawl * _longestSilence)
            return;
        if (_bytes < passed.TotalSeconds * LeastBytesPerSecond)
            throw new TimeoutException("the server brings next to nothing");
        (_start, _bytes) = (Stopwatch.GetTimestamp(), 0);
    }

    /// <summary>Waits on purpose: the pause counts neither as a silence nor as slowness.</summary>
    public async Task Rest(TimeSpan pause)
    {
        var begin = Stopwatch.GetTimestamp();
        _silence.CancelAfter(Timeout.InfiniteTimeSpan);
        await Task.Delay(pause, Token);
        _silence.CancelAfter(_longestSilence);
        _start += Stopwatch.GetTimestamp() - begin;
    }

    public void Dispose() => _silence.Dispose();
}
