namespace Hearth;

/// <summary>Runs posted work on the main thread, at the start of the next frame.</summary>
/// <remarks>The application installs it as synchronisation context, so awaited tasks also continue there.</remarks>
public sealed class MainThread : SynchronizationContext
{
    private readonly Lock _lock = new();
    private readonly int _threadId = Environment.CurrentManagedThreadId;
    private List<(SendOrPostCallback Work, object? State)> _posted = [];
    private List<(SendOrPostCallback Work, object? State)> _running = [];

    public bool IsCurrent => Environment.CurrentManagedThreadId == _threadId;

    /// <summary>Posts work from any thread.</summary>
    public void Post(Action work) => Post(static state => ((Action)state!)(), work);

    public override void Post(SendOrPostCallback work, object? state)
    {
        lock (_lock)
            _posted.Add((work, state));
    }

    /// <summary>Returns once the work is done; other threads wait for the next frame.</summary>
    public override void Send(SendOrPostCallback work, object? state)
    {
        if (IsCurrent)
        {
            work(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                work(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs all work posted so far; work posted meanwhile waits for the next call.</summary>
    internal void RunPosted()
    {
        lock (_lock)
            (_posted, _running) = (_running, _posted);
        foreach (var (work, state) in _running)
        {
            try
            {
                work(state);
            }
            catch (Exception failure)
            {
                Log.Exception(failure);
            }
        }
        _running.Clear();
    }
}
