/*
 * Measures how fast the server answers the game's real NetClient while 499 scripted players send
 * heartbeats. Chatter keeps the scripted players busy in the background, and PlayRealClient drives
 * the real client on the test's own thread. Connecting triggers the first Ask, and each answer
 * records its wait and triggers the next. The run ends when IsServedWell is satisfied or after 60
 * s.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using static zr.protocol.NetMsg;

namespace Sample.Tests.Server;

/// <summary>The game's own connection stays fast among many others.</summary>
public sealed class LoadTests : NetClient.IListener
{
    private const int Company = 499;

    /// <summary>Number of answers that are judged together.</summary>
    private const int Answers = 50;

    /// <summary>
    /// Seconds that each answer took, in order of arrival. Early slow answers stay in the list but
    /// stop counting once 50 newer ones exist.
    /// </summary>
    private readonly List<double> _waits = [];
    /// <summary>
    /// One field is enough, since a new request goes out only after the last one was answered.
    /// </summary>
    private long _sentAt;

    [Fact]
    public async Task One_real_client_is_served_well_beside_499_scripted_ones()
    {
        await using var server = await TestServer.Start();
        KilnSettings.Current = server.Settings;
        var players = await Task.WhenAll(Enumerable.Range(0, Company).Select(i => server.Enter($"player{i}")));
        Assert.Equal(Company, players.Select(player => player.Uuid).Distinct().Count());

        using var stop = new CancellationTokenSource();
        Task[] chatter = [.. players.Select(player => Chatter(player, stop.Token))];
        PlayRealClient(server.Settings.Server.DataFolder, server.MainPort);
        // The chatter must have ended before the players are disposed, or it would send on closed
        // connections. Awaiting it also brings up any failure inside it.
        await stop.CancelAsync();
        await Task.WhenAll(chatter);
        foreach (var player in players)
            player.Dispose();

        Assert.True(IsServedWell(), $"the last answers took {string.Join(" ", _waits.TakeLast(Answers).Select(wait => $"{wait:0.000}"))}");
    }

    void NetClient.IListener.OnNetConnect(int netType) => Ask();

    /// <summary>
    /// Reached only for a loss during the run, since the listener is removed before the client is
    /// stopped.
    /// </summary>
    void NetClient.IListener.OnNetDisconnect(int netType, int e) => Assert.Fail($"disconnected: {e}");

    void NetClient.IListener.OnNetDataReply(int netType, ushort protocol, byte[] data)
    {
        Assert.Equal(MSG_ACC_HEART, protocol);
        _waits.Add(Stopwatch.GetElapsedTime(_sentAt).TotalSeconds);
        Ask();
    }

    /// <summary>Sends up to ten messages a second on each connection, and waits for the answers.</summary>
    private static async Task Chatter(ScriptedPlayer player, CancellationToken stop)
    {
        while (!stop.IsCancellationRequested)
        {
            player.Main.Send(new C2SAccHeart());
            player.Map.Send(new C2SAccHeartMwar());
            await player.Main.Receive<S2CAccHeart>();
            await player.Map.Receive<S2CAccHeartMwar>();
            // Not cancelled by stop, so the loop leaves through its own condition, with no answer
            // outstanding and no exception.
            await Task.Delay(100, CancellationToken.None);
        }
    }

    /// <summary>Whether most of the last answers came within 0.1 s. A machine that is busy with other work gets more tries.</summary>
    private bool IsServedWell() => _waits.Count >= Answers && _waits.TakeLast(Answers).Count(wait => wait < 0.1) > Answers / 2;

    private void Ask()
    {
        _sentAt = Stopwatch.GetTimestamp();
        NetClient.BaseClient.SendData(MSG_ACC_HEART, new C2SAccHeart());
    }

    private void PlayRealClient(string folder, int port)
    {
        using var app = new Application(new ApplicationOptions { ProgramFolder = folder, StorageFolder = folder });
        var client = NetClient.BaseClient;
        client.mListener = this;
        client.Start("127.0.0.1", port);
        var start = Stopwatch.GetTimestamp();
        // Stops early once at least 26 of the last 50 answers took less than 0.1 s.
        while (!IsServedWell() && Stopwatch.GetElapsedTime(start).TotalSeconds < 60)
        {
            app.Step(0.005f);
            client.Update();
            Thread.Sleep(5);
        }

        client.mListener = null;
        client.Stop();
    }
}
