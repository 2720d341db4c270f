using System.Collections.Concurrent;
using System.Diagnostics;

namespace Kiln.Sample.Server;

/// <summary>The loop that owns all game state, run by one thread at a time. Each round takes some input, runs the due timers, and sends.</summary>
[Service]
public sealed class GameLoop : IDisposable
{
    private const int LongestSleep = 1000;

    /// <summary>Time for input per round; the rest waits for the next round, so that a flood of input hardly delays timers.</summary>
    private static readonly TimeSpan _inputPerRound = TimeSpan.FromMilliseconds(5);

    private readonly GameClock _clock;
    private readonly ILogger<GameLoop> _log;
    private readonly ConcurrentQueue<(long Sender, Action Run)> _input = new();
    private readonly PriorityQueue<Action, (long Due, long Number)> _timers = new();
    private readonly AutoResetEvent _wake = new(false);
    private readonly Thread _thread;
    private long _timerCount;
    private volatile bool _isStopping;

    public GameLoop(GameClock clock, ILogger<GameLoop> log)
    {
        _clock = clock;
        _log = log;
        _thread = new Thread(Run) { Name = "Game", IsBackground = true };
        _thread.Start();
    }

    /// <summary>Raised at the end of each round, to save and to send.</summary>
    public event Action? RoundEnded;

    /// <summary>Total time that the loop's thread has worked.</summary>
    public TimeSpan BusyTime { get; private set; }

    /// <summary>Held by the thread that runs a round: the loop's own, or one that steps it.</summary>
    internal Lock Turn { get; } = new();

    /// <summary>Runs the work on the loop, in order for each sender. Can be called from any thread.</summary>
    /// <param name="sender">The number of the connection that the work comes from.</param>
    public void Post(Action work, long sender = 0)
    {
        _input.Enqueue((sender, work));
        _wake.Set();
    }

    /// <summary>Runs the work once, later. Call it only on the loop.</summary>
    public void After(float seconds, Action work) => At(_clock.In(seconds), work);

    /// <summary>Repeats the work at an even pace; missed turns are dropped. Call it only on the loop.</summary>
    public void Every(float seconds, Action work)
    {
        var period = Math.Max(1, (long)MathF.Round(seconds * 1000));
        At(Next(), Repeat);

        // Runs on multiples of the period, so that the beat does not depend on when the server started.
        long Next() => (_clock.Now / period + 1) * period;

        void Repeat()
        {
            At(Next(), Repeat);
            work();
        }
    }

    /// <summary>Runs the work on the loop. The task ends with its result.</summary>
    public Task<T> Ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                answer.SetResult(question());
            }
            catch (Exception failure)
            {
                answer.SetException(failure);
            }
        });
        return answer.Task;
    }

    public void Dispose()
    {
        _isStopping = true;
        _wake.Set();
        _thread.Join();
    }

    /// <summary>Runs a round by hand: all input, sender by sender, then each timer at its own moment, up to the given one.</summary>
    internal void RunUntil(long moment)
    {
        if (!_input.IsEmpty)
        {
            var input = new List<(long Sender, Action Run)>();
            while (_input.TryDequeue(out var work))
                input.Add(work);
            foreach (var work in input.OrderBy(work => work.Sender))
                Guard(work.Run);
        }

        while (_timers.TryPeek(out _, out var timer) && timer.Due <= moment)
        {
            _clock.MoveTo(timer.Due);
            Guard(_timers.Dequeue());
        }

        _clock.MoveTo(moment);
        Guard(RoundEnded);
    }

    private void At(long due, Action work) => _timers.Enqueue(work, (due, _timerCount++));

    private void Run()
    {
        while (!_isStopping)
        {
            int sleep;
            lock (Turn)
            {
                RunRound();
                sleep = _timers.TryPeek(out _, out var timer) ? (int)Math.Clamp(timer.Due - _clock.Now, 0, LongestSleep) : LongestSleep;
            }

            if (_input.IsEmpty)
                _wake.WaitOne(sleep);
        }
    }

    private void RunRound()
    {
        var start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start) < _inputPerRound && _input.TryDequeue(out var work))
            Guard(work.Run);

        var now = _clock.Now;
        while (_timers.TryPeek(out _, out var timer) && timer.Due <= now)
            Guard(_timers.Dequeue());

        Guard(RoundEnded);
        BusyTime += Stopwatch.GetElapsedTime(start);
    }

    private void Guard(Action? work)
    {
        try
        {
            work?.Invoke();
        }
        catch (Exception failure)
        {
            _log.LogError(failure, "The game went on after a failure");
        }
    }
}
