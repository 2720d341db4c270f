namespace Kiln.Sample.Server;

/// <summary>Writes to the database off the game's thread, in order; writes that gather meanwhile share one transaction.</summary>
[Service]
public sealed class SaveQueue(Database database, ILogger<SaveQueue> log) : IDisposable
{
    private readonly Lock _lock = new();
    private Task _last = Task.CompletedTask;
    private Task _batchWritten = Task.CompletedTask;

    /// <summary>Null while no batch waits for its turn.</summary>
    private List<Action>? _batch;

    /// <summary>The returned task fails if the batch could not be written.</summary>
    public Task Add(Action write)
    {
        lock (_lock)
        {
            if (_batch is null)
            {
                _batch = [];
                _batchWritten = Then(WriteBatch);
            }

            _batch.Add(write);
            return _batchWritten;
        }
    }

    /// <summary>Runs the work off the game's thread, after everything that was queued before.</summary>
    public Task Then(Action work)
    {
        lock (_lock)
            return _last = _last.ContinueWith(_ => work(), TaskScheduler.Default);
    }

    /// <summary>Returns when everything queued is done, even if some of it failed.</summary>
    public void Drain() => Task.WaitAny(Volatile.Read(ref _last));

    public void Dispose() => Drain();

    private void WriteBatch()
    {
        List<Action> batch;
        lock (_lock)
            (batch, _batch) = (_batch!, null);

        try
        {
            database.Transact(() => batch.ForEach(write => write()));
        }
        catch (Exception failure)
        {
            log.LogError(failure, "Changes of {Count} roles could not be saved", batch.Count);
            throw;
        }
    }
}
