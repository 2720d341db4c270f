using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Takes over a server's clock and steps it together with clients in the same process, as fast as they can go.</summary>
/// <remarks>
/// Whatever a client sends in one step is answered before the next. Between steps the server still answers, but its time
/// stands still. Create it before the first client connects.
/// </remarks>
public sealed class Lockstep : IDisposable
{
    private const int MillisecondsPerMinute = 60_000;

    private readonly GameLoop _loop;
    private readonly GameClock _clock;
    private readonly SaveQueue _saves;
    private readonly LinkWatch _links;
    private double _exactTime;

    /// <param name="notBefore">Earliest start, for a server that follows another whose clock has run ahead of the machine's.</param>
    public Lockstep(SampleServer server, long notBefore = 0)
    {
        _loop = server.Get<GameLoop>();
        _clock = server.Get<GameClock>();
        _saves = server.Get<SaveQueue>();
        _links = new LinkWatch(server.MainPort, server.MapPort);
        lock (_loop.Turn)
        {
            _clock.Stop();

            // The server's beats fall on round times, so that starting on a full minute makes every run alike.
            _clock.MoveTo((Math.Max(notBefore, _clock.Now) / MillisecondsPerMinute + 1) * MillisecondsPerMinute);
            _exactTime = _clock.Now;
        }
    }

    /// <summary>Runs the clients' frame, then the server for the same time; afterwards no message is on its way.</summary>
    /// <param name="frame">Runs while the server rests, so it must not wait for an answer.</param>
    public void Step(float seconds, Action? frame = null)
    {
        lock (_loop.Turn)
        {
            frame?.Invoke();
            _links.WaitUntilQuiet();
            _exactTime += seconds * 1000.0;
            _loop.RunUntil((long)Math.Round(_exactTime));
            _saves.Drain();
            _links.WaitUntilQuiet();
        }
    }

    /// <summary>Changes the server's state; all messages that this sends have arrived on return.</summary>
    public void Do(Action change) => Step(0, change);

    /// <summary>Reads the server's state.</summary>
    public T Ask<T>(Func<T> question)
    {
        lock (_loop.Turn)
            return question();
    }

    public void Dispose() => _links.Dispose();
}
