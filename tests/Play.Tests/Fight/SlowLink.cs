/*
 * Takes the place of a connection's listener and passes data on only after a fixed span of game
 * time. Lay swaps the listeners, OnNetDataReply queues each message with its due time, and
 * OnUpdate delivers what is due. Connects and disconnects are passed on at once.
 */
using Hearth;
using Net;

namespace Kiln.Play.Tests.Fight;

/// <summary>Delays everything that arrives over a connection, in game time.</summary>
internal sealed class SlowLink : Behaviour, NetClient.IListener
{
    private readonly Queue<(double Due, Action Deliver)> _held = [];
    private NetClient.IListener _client = null!;
    private float _seconds;

    public static void Lay(NetClient connection, float seconds)
    {
        // The connection must already have a listener, since it becomes the receiver. The object
        // outlives a change of scene, and the held messages with it.
        var link = new SceneObject("SlowLink") { KeptAcrossScenes = true }.AddComponent<SlowLink>();
        (link._client, link._seconds) = (connection.mListener!, seconds);
        connection.mListener = link;
    }

    public void OnNetConnect(int netType) => _client.OnNetConnect(netType);

    public void OnNetDisconnect(int netType, int e) => _client.OnNetDisconnect(netType, e);

    public void OnNetDataReply(int netType, ushort protocol, byte[] data) =>
        _held.Enqueue((Application.Clock.Time + _seconds, () => _client.OnNetDataReply(netType, protocol, data)));

    protected override void OnUpdate()
    {
        // The delay is the same for all, so the front is due first. With 0.5 seconds, messages
        // from 1.0 and 1.1 both leave, in order, in a frame at 1.7.
        while (_held.TryPeek(out var next) && next.Due <= Application.Clock.Time)
            _held.Dequeue().Deliver();
    }
}
