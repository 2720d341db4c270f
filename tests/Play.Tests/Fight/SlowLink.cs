using Hearth;
using Net;

namespace Kiln.Play.Tests.Fight;

/// <summary>Delays everything that arrives over the map's connection, in game time.</summary>
internal sealed class SlowLink : Behaviour, NetClient.IListener
{
    private readonly Queue<(double Due, Action Deliver)> _held = [];
    private readonly NetClient.IListener _client = NetClient.CrossClient.mListener!;
    private float _seconds;

    public static void Lay(float seconds)
    {
        var link = new SceneObject("SlowLink").AddComponent<SlowLink>();
        link._seconds = seconds;
        NetClient.CrossClient.mListener = link;
    }

    public void OnNetConnect(int netType) => _client.OnNetConnect(netType);

    public void OnNetDisconnect(int netType, int e) => _client.OnNetDisconnect(netType, e);

    public void OnNetDataReply(int netType, ushort protocol, byte[] data) =>
        _held.Enqueue((Application.Clock.Time + _seconds, () => _client.OnNetDataReply(netType, protocol, data)));

    protected override void OnUpdate()
    {
        while (_held.TryPeek(out var next) && next.Due <= Application.Clock.Time)
            _held.Dequeue().Deliver();
    }
}
