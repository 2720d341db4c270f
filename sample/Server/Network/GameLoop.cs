using System.Collections.Concurrent;

namespace Kiln.Sample.Server;

/// <summary>The one thread that all game state belongs to.</summary>
public sealed class GameLoop : IDisposable
{
    private readonly ILogger<GameLoop> _log;
    private readonly ConcurrentQueue<Action> _work = new();
    private readonly PriorityQueue<Action, long> _timers = new();
    private readonly AutoResetEvent _wake = new(false);
    private readonly Thread _thread;
    private volatile bool _isStopping;

    public GameLoop(ILogger<GameLoop> log)
    {
        _log = log;
        _thread = new Thread(Run) { Name = "Game", IsBackground = true };
        _thread.Start();
    }

    /// <summary>Raised on the loop's thread whenever it has done what there was to do.</summary>
    public event Action? Idle;

    /// <summary>Runs the work on the loop's thread, in order; from any thread.</summary>
    public void Post(Action work)
    {
        _work.Enqueue(work);
        _wake.Set();
    }

    /// <summary>Runs the work once, later; on the loop's thread only.</summary>
    public void After(float seconds, Action work) =>
        _timers.Enqueue(work, Environment.TickCount64 + (long)(seconds * 1000));

    /// <summary>Runs the work on the loop's thread and waits for its result.</summary>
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

    private void Run()
    {
        while (!_isStopping)
        {
            while (_work.TryDequeue(out Action? work))
                Guard(work);

            while (_timers.TryPeek(out _, out var due) && due <= Environment.TickCount64)
                Guard(_timers.Dequeue());

            Guard(() => Idle?.Invoke());
            if (_work.IsEmpty)
                _wake.WaitOne(TimeToNextTimer());
        }
    }

    private int TimeToNextTimer() =>
        _timers.TryPeek(out _, out var due) ? (int)Math.Clamp(due - Environment.TickCount64, 0, 1000) : 1000;

    private void Guard(Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            _log.LogError(failure, "The game went on after a failure");
        }
    }
}
