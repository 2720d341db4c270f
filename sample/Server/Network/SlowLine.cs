namespace Kiln.Sample.Server;

/// <summary>Holds messages between client and server back, each connection and direction by itself, and in order.</summary>
public sealed class SlowLine(GameClock clock, GameLoop loop)
{
    private readonly Lock _order = new();
    private long _last;

    /// <summary>Milliseconds for the next message; null for a line without delay.</summary>
    public static Func<int>? Delay { get; set; }

    public void Carry(Action message)
    {
        lock (_order)
        {
            if (Delay is null && _last <= clock.Now)
            {
                message();
                return;
            }
            var due = _last = Math.Max(_last + 1, clock.Now + (Delay?.Invoke() ?? 0));
            loop.Post(() => loop.At(due, message));
        }
    }
}
