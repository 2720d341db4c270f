using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Takes over a server's clock and steps it together with clients in the same process, as fast as they can go.</summary>
/// <remarks>
/// What a client sends in one step is answered before the next. Between steps the server answers at once, but its time
/// stands still. Make it before the first client connects.
/// </remarks>
public sealed class Lockstep : IDisposable
{
    private readonly GameLoop _loop;
    private readonly GameClock _clock;
    private readonly SaveQueue _saves;
    private readonly LinkWatch _links;
    private double _exactTime;

    /// <param name="notBefore">For a server that follows another, whose clock has run ahead of the machine's.</param>
    public Lockstep(SampleServer server, long notBefore = 0)
    {
        _loop = server.Get<GameLoop>();
        _clock = server.Get<GameClock>();
        _saves = server.Get<SaveQueue>();
        _links = new LinkWatch(server.MainPort, server.MapPort);
        lock (_loop.Turn)
        {
            _clock.Stop();

            // Many messages count in whole seconds; beginning on one, every run rounds alike.
            _clock.MoveTo((Math.Max(notBefore, _clock.Now) / 1000 + 1) * 1000);
            _exactTime = _clock.Now;
        }
    }

    /// <summary>The clients' frame, then the server's share of the same time; afterwards no message is under way.</summary>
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

    /// <summary>Changes the server's state; what that sends has arrived on return.</summary>
    public void Do(Action change) => Step(0, change);

    /// <summary>Looks at the server's state.</summary>
    public T Ask<T>(Func<T> question)
    {
        lock (_loop.Turn)
            return question();
    }

    public void Dispose() => _links.Dispose();
}
