namespace Hearth;

/// <summary>Brings results of background work to the main thread, in step 1 of the next frame.</summary>
/// <remarks>The application installs it as synchronisation context, so that awaited tasks go on there, too.</remarks>
public sealed class MainThread : SynchronizationContext
{
    private readonly Lock _lock = new();
    private readonly int _threadId = Environment.CurrentManagedThreadId;
    private List<(SendOrPostCallback Work, object? State)> _posted = [];
    private List<(SendOrPostCallback Work, object? State)> _running = [];

    public bool IsCurrent => Environment.CurrentManagedThreadId == _threadId;

    /// <summary>Callable from any thread.</summary>
    public void Post(Action work) => Post(static state => ((Action)state!)(), work);

    public override void Post(SendOrPostCallback work, object? state)
    {
        lock (_lock)
            _posted.Add((work, state));
    }

    /// <summary>Runs the work before it returns, waiting for the next frame on other threads.</summary>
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

    /// <summary>Runs what was posted until now; what that posts waits for the next frame.</summary>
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
