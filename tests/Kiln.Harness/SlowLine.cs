using Hearth;
using Net;

namespace Kiln.Harness;

/// <summary>Lets everything that the server sends over one connection come late and in order, or nothing pass at all for a while.</summary>
/// <remarks>A player cannot tell on which way a message and its answer were late, so his own messages need no delay.</remarks>
internal sealed class SlowLine(NetClient connection, Func<bool> isOpen, Func<float> delay) : NetClient.IListener
{
    private readonly Queue<(double Due, Action Deliver)> _held = [];
    private NetClient.IListener _client = connection.mListener!;
    private double _last, _silentUntil;

    public bool IsSilent => Application.Clock.ExactRealTime < _silentUntil;

    public void FallSilent(float seconds) => _silentUntil = Math.Max(_silentUntil, Application.Clock.ExactRealTime + seconds);

    /// <summary>Hands over what is due; call it before each frame.</summary>
    public void Deliver()
    {
        // The client becomes the listener again whenever it connects.
        if (connection.mListener is { } listener && listener != this)
            _client = listener;
        // Without a listener, a connection neither hands over what has come nor sends what waits.
        connection.mListener = IsSilent ? null : this;

        // Nothing more arrives over a connection that the client has closed.
        if (!isOpen())
            _held.Clear();
        while (!IsSilent && _held.TryPeek(out var next) && next.Due <= Application.Clock.ExactRealTime)
            _held.Dequeue().Deliver();
    }

    public void OnNetConnect(int netType)
    {
        _held.Clear();
        _client.OnNetConnect(netType);
    }

    public void OnNetDisconnect(int netType, int e) => Hold(() => _client.OnNetDisconnect(netType, e));

    public void OnNetDataReply(int netType, ushort protocol, byte[] data) => Hold(() => _client.OnNetDataReply(netType, protocol, data));

    private void Hold(Action deliver)
    {
        _last = Math.Max(_last, Application.Clock.ExactRealTime + delay());
        _held.Enqueue((_last, deliver));
    }
}
