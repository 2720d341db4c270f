/*
 * Connects the real client to a loopback server and records what it reports as short texts such as
 * "connected", "1:2" (message id and length) or "disconnected 0". Connect brings both ends
 * together, and WaitFor pumps the client with Update until enough events have come, then compares
 * the whole list. The client is shared through BaseClient, so the constructor makes this class its
 * listener and Dispose resets the singletons.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Kiln.Protocol;
using Net;
using static Net.NetClient;

namespace Kiln.Tests.Net;

/// <summary>The client's connection to a server on this machine, which may behave well or badly.</summary>
public sealed class NetClientTests : IListener, IDisposable
{
    private readonly Hearth.Application _app = new();
    private readonly List<string> _events = [];
    private readonly LoopbackServer _server;
    private Action<ushort, byte[]> _onMessage = (_, _) => { };

    public NetClientTests()
    {
        // The client and the loopback server both take their wire settings from here, so these
        // must be in place before a connection is made.
        KilnSettings.Current = new KilnSettings
        {
            Wire = new WireSettings { ScrambleKey = "87654321", MixingConstant = 0xABCDEF01 },
        };
        _server = new LoopbackServer();
        BaseClient.mListener = this;
    }

    public void Dispose()
    {
        _server.Dispose();
        Singletons.ResetAll();
        _app.Dispose();
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public void Messages_go_both_ways_in_order(string host)
    {
        Connect(host);
        BaseClient.SendData(zr.protocol.NetMsg.MSG_ACC_HEART, new C2SAccHeart { seq = 5 });
        BaseClient.SendLuaData(10016, []);
        BaseClient.Update();
        // The body "0805" is the encoded record: one byte for the field seq and one for its value
        // 5.
        Assert.Equal((10999, "0805"), TakeReceived());
        Assert.Equal((10016, ""), TakeReceived());

        _server.Add(1, new S2CAccHeart { seq = 1 });
        _server.Add(2, new S2CAccSession { token = new byte[500] });
        _server.Send(_server.TakeFrames());
        _server.Add(3, new S2CAccQueueOk());
        _server.Send(_server.TakeFrames());
        // The token takes 503 bytes: one for the field, two for the length and 500 of content. The
        // first two messages arrive in one piece and must be taken apart again.
        WaitFor("connected", "1:2", "2:503", "3:0");
    }

    [Fact]
    public void A_failing_handler_loses_only_its_own_message()
    {
        Connect("127.0.0.1");
        // Throws inside the handler for id 1. The event is already recorded by then, so "1:0" is
        // still in the list, and 2 and 3 show that the client carries on.
        _onMessage = (id, _) => Assert.NotEqual(1, id);
        for (ushort id = 1; id <= 3; id++)
            _server.Add(id, new S2CAccQueueOk());
        _server.Send(_server.TakeFrames());
        WaitFor("connected", "1:0", "2:0", "3:0");
    }

    [Fact]
    public void A_link_cut_inside_a_message_still_delivers_the_complete_ones()
    {
        Connect("127.0.0.1");
        _server.Add(1, new S2CAccQueueOk());
        _server.Send(_server.TakeFrames());
        _server.Add(2, new S2CAccSession { token = [1, 2, 3] });
        // Sends only the first 7 bytes of the second frame. The message never becomes complete, so
        // it must not be delivered, and the orderly close is reported with 0.
        _server.Send(_server.TakeFrames().AsSpan(0, 7));
        _server.Close();
        WaitFor("connected", "1:0", "disconnected 0");
        Assert.Equal(ENetState.ES_Disconnect, BaseClient.NetState);

        // The same client must be able to start again, without leftovers of the cut frame spoiling
        // the new connection.
        BaseClient.Start("127.0.0.1", _server.Port);
        _server.Accept();
        WaitFor("connected", "1:0", "disconnected 0", "connected");
    }

    [Theory]
    [InlineData("0004" + "01" + "FFFFFFFF")]
    [InlineData("0004" + "00" + "00000000")]
    public void Damaged_data_ends_the_connection(string hex)
    {
        Connect("127.0.0.1");
        _server.Send(Convert.FromHexString(hex));
        // Data that cannot be read is reported with -3, unlike the 0 of an orderly close.
        WaitFor("connected", "disconnected -3");
    }

    [Fact]
    public void Random_bytes_only_end_the_connection()
    {
        // The fixed seed yields the same noise in every run, so a failure can be repeated.
        var random = new Random(7);
        for (var i = 0; i < 20; i++)
        {
            // Connect expects "connected" to be the only event, so those of the round before have
            // to go first.
            _events.Clear();
            Connect("127.0.0.1");
            var noise = new byte[100_000];
            random.NextBytes(noise);
            try
            {
                _server.Send(noise);
            }
            catch (SocketException)
            {
                // The client has hung up already.
            }

            // Only the start of the text is compared, because the noise decides how the connection
            // ends.
            WaitUntil(() => _events[^1].StartsWith("disconnected"));
        }
    }

    [Fact]
    public void A_closed_port_and_an_unknown_host_are_reported()
    {
        _server.Dispose();
        BaseClient.Start("127.0.0.1", _server.Port);
        // Nothing listens any more, so the system refuses the connection, and the client passes on
        // the socket error's number as its code.
        WaitFor($"disconnected {(int)SocketError.ConnectionRefused}");
        BaseClient.Start("no.such.host.invalid", 1);
        WaitUntil(() => _events.Count == 2);
        Assert.StartsWith("disconnected", _events[1]);
    }

    [Fact]
    public void The_client_gives_up_on_a_server_that_never_answers()
    {
        // A short limit keeps the test quick; running into it is reported with -1.
        KilnSettings.Current.Wire.ConnectTimeout = 300;
        using var deaf = new Socket(SocketType.Stream, ProtocolType.Tcp);
        deaf.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        deaf.Listen(0);

        // One connection that nobody accepts fills the queue; the next ones get no answer.
        using var first = new Socket(SocketType.Stream, ProtocolType.Tcp);
        first.Connect(deaf.LocalEndPoint!);
        // Waits until the first connection really stands in the queue. Otherwise the client could
        // take its place and be connected.
        Assert.True(deaf.Poll(TimeSpan.FromSeconds(30), SelectMode.SelectRead));
        BaseClient.Start("127.0.0.1", ((IPEndPoint)deaf.LocalEndPoint!).Port);
        WaitFor("disconnected -1");
    }

    [Fact]
    public void Stopping_inside_a_handler_drops_the_remaining_messages()
    {
        Connect("127.0.0.1");
        _onMessage = (_, _) => BaseClient.Stop();
        for (ushort id = 1; id <= 3; id++)
            _server.Add(id, new S2CAccQueueOk());
        _server.Send(_server.TakeFrames());
        // All three messages are sent together, but the handler stops the client at the first, so
        // 2 and 3 are dropped and no "disconnected" is reported.
        WaitFor("connected", "1:0");
        // Sending after Stop must neither throw nor reconnect; the count of events stays at 2.
        BaseClient.SendData(1, new C2SAccQueueNum());
        BaseClient.Update();
        Assert.Equal((2, ENetState.ES_UnInit), (_events.Count, BaseClient.NetState));
    }

    void IListener.OnNetConnect(int netType) => _events.Add("connected");

    void IListener.OnNetDisconnect(int netType, int e) => _events.Add($"disconnected {e}");

    void IListener.OnNetDataReply(int netType, ushort protocol, byte[] data)
    {
        // Recorded before the handler runs, because a handler may throw or stop the client.
        _events.Add($"{protocol}:{data.Length}");
        _onMessage(protocol, data);
    }

    private void Connect(string host)
    {
        BaseClient.Start(host, _server.Port);
        _server.Accept();
        WaitFor("connected");
    }

    private (int, string) TakeReceived()
    {
        Assert.True(_server.Received.TryTake(out var packet, 30_000));
        return (packet.Id, Convert.ToHexString(packet.Body));
    }

    private void WaitFor(params string[] events)
    {
        WaitUntil(() => _events.Count >= events.Length);
        // Compares the whole list, so an additional event or a different order fails too.
        Assert.Equal(events, _events);
    }

    private void WaitUntil(Func<bool> condition)
    {
        var start = Stopwatch.GetTimestamp();
        // Limits the wait by real time, not by frames, since the data passes through real sockets.
        while (!condition() && Stopwatch.GetElapsedTime(start).TotalSeconds < 60)
        {
            _app.Step(0.01f);
            BaseClient.Update();
            Thread.Sleep(2);
        }

        Assert.True(condition());
    }
}
