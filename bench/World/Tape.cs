/*
 * Holds back the messages of one connection and plays them to the game later, divided into the
 * same frames. RecordFrame takes the listener's place just while the client updates; PlayFrame
 * needs no client, only the two queues.
 */
using Net;

namespace Kiln.Bench;

/// <summary>Records what a connection receives, frame by frame, and hands it to the game later.</summary>
internal sealed class Tape(NetClient client) : NetClient.IListener
{
    /// <summary>
    /// Read once on construction, so the game must be listening by then.
    /// </summary>
    private readonly NetClient.IListener _game = client.mListener!;
    private readonly Queue<(int NetType, ushort Protocol, byte[] Data)> _messages = [];
    /// <summary>
    /// Splits the message queue into frames: counts of 3, 0 and 2 divide five messages, and the
    /// empty frame keeps its place.
    /// </summary>
    private readonly Queue<int> _counts = [];

    /// <summary>Records what has arrived since the last frame.</summary>
    public void RecordFrame()
    {
        var before = _messages.Count;
        client.mListener = this;
        client.Update();
        client.mListener = _game;
        _counts.Enqueue(_messages.Count - before);
    }

    /// <summary>
    /// Throws if called more often than frames were recorded.
    /// </summary>
    public void PlayFrame()
    {
        for (var left = _counts.Dequeue(); left > 0; left--)
        {
            var (netType, protocol, data) = _messages.Dequeue();
            _game.OnNetDataReply(netType, protocol, data);
        }
    }

    public void OnNetDataReply(int netType, ushort protocol, byte[] data) => _messages.Enqueue((netType, protocol, data));

    public void OnNetConnect(int netType) => throw new InvalidOperationException("a new link in the middle of a recording");

    public void OnNetDisconnect(int netType, int e) => throw new InvalidOperationException("the link is lost in the middle of a recording");
}
