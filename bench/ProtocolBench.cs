/*
 * Writes a million messages into one byte array, sends it over a loopback socket and lets the
 * game's NetClient receive it, with this class as its listener. OnNetDataReply looks up the
 * handler for a message's id, and the handler decodes the body and counts it. Receive calls Update
 * until the count is complete.
 */
using System.Net;
using System.Net.Sockets;
using Kiln.Protocol;
using Net;
using static zr.protocol.NetMsg;

namespace Kiln.Bench;

/// <summary>Measures a server message's way from the socket to its handler.</summary>
internal sealed class ProtocolBench : BenchGroup, NetClient.IListener
{
    private const int MessageCount = 1_000_000;
    private const int MessagesPerFrame = 100;

    private readonly Dictionary<ushort, Action<byte[]>> _handlers = [];
    private int _handled;

    public ProtocolBench()
    {
        Handle<S2CNwarMove>(MSG_NWAR_MOVE);
        Handle<S2CNwarHp>(MSG_NWAR_HP);
        Handle<S2CAccPing>(MSG_ACC_PING);
        Handle<S2CNwarDisappear>(MSG_NWAR_DISAPPEAR);
    }

    public override void Run()
    {
        // Must precede WriteMessages, which takes its scrambling from these settings.
        KilnSettings.Current = new KilnSettings { Wire = new WireSettings { ScrambleKey = "benchkey", MixingConstant = 12345 } };
        var stream = WriteMessages();
        var seconds = BestSeconds(5, () => Receive(stream));
        RateAtLeast(1_000_000, MessageCount / seconds, "messages a second",
            "small ones over a socket, received, unscrambled, split, decoded and dispatched");
    }

    void NetClient.IListener.OnNetConnect(int netType)
    {
    }

    void NetClient.IListener.OnNetDisconnect(int netType, int e)
    {
    }

    /// <summary>
    /// An id that the constructor did not register throws KeyNotFoundException.
    /// </summary>
    void NetClient.IListener.OnNetDataReply(int netType, ushort protocol, byte[] data) => _handlers[protocol](data);

    private void Handle<T>(ushort id) where T : IRecord, new() => _handlers[id] = body =>
    {
        S2CPackBase.DeserializePack<T>(body);
        _handled++;
    };

    private static byte[] WriteMessages()
    {
        FrameWriter writer = FrameWriter.ToClient(new PQEncrypt(KilnSettings.Current.Wire), int.MaxValue);
        var move = new S2CNwarMove { move = new PkgNwarMove { id = 1_000_123, pos = new PkgNwarPos { px = 5000, py = -3000 } } };
        var stream = new MemoryStream();
        // Adds four messages a pass, so MessageCount must be a multiple of 4, or Receive would
        // wait for a different number than was written.
        for (var i = 0; i < MessageCount; i += 4)
        {
            writer.Add(MSG_NWAR_MOVE, move);
            writer.Add(MSG_NWAR_HP, new S2CNwarHp { uuid = 10_001, hp = i });
            writer.Add(MSG_ACC_PING, new S2CAccPing { time = (ulong)i });
            writer.Add(MSG_NWAR_DISAPPEAR, new S2CNwarDisappear());
            // The first Take yields 4 messages, the following 9,999 yield 100 each, and the last
            // 96 are taken after the loop.
            if (i % MessagesPerFrame == 0)
                stream.Write(writer.Take());
        }

        stream.Write(writer.Take());
        return stream.ToArray();
    }

    private void Receive(byte[] stream)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var client = NetClient.BaseClient;
        client.mListener = this;
        client.Start("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        using var server = listener.AcceptSocket();
        SpinWait.SpinUntil(() => client.NetState != NetClient.ENetState.ES_Connecting);
        // Sent from another thread, since the stream is much larger than usual socket buffers:
        // Send can block until the client has taken up data, which the loop below lets it do.
        Task sending = Task.Run(() => server.Send(stream));

        _handled = 0;
        while (_handled < MessageCount)
            client.Update();
        // All rounds share this client, so it is stopped before the next one starts it again.
        client.Stop();
        sending.Wait();
    }
}
