/*
 * Runs the game's client code against a server in the same process, through login, creating a
 * role, entering the world, reconnecting and returning to the roles. EnterAsNewRole leads there by
 * way of StartGame and LogIn. The game lives in singletons on the test's thread and moves only
 * while StepUntil steps it, so each request is followed by a StepUntil that waits for its effect.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using Sample.Tests.Tables;
using zr;
using zr.protocol;

namespace Sample.Tests.Server;

/// <summary>The game's own session, without its window, against the sample server.</summary>
public sealed class SessionTests : TableTest
{
    // The game stays on one thread, so nothing here may be awaited.
    private readonly TestServer _server = System.Threading.Tasks.Task.Run(() => TestServer.Start()).Result;

    /// <summary>
    /// The server goes last, after the base class has cleaned up. Its disposal runs on a pool
    /// thread, so that blocking here does not hold up its continuations.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        System.Threading.Tasks.Task.Run(async () => await _server.DisposeAsync()).Wait();
    }

    [Theory]
    [InlineData("the network is gone")]
    [InlineData("the server stops answering")]
    public void A_player_gets_in_loses_the_connection_and_is_back(string fault)
    {
        EnterAsNewRole();
        var isBack = false;
        // Subscribed before the fault, so that the event cannot be missed.
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_NET_RECONNECT, _ => isBack = true);
        // In the second case the sockets stay open and only the game loop sleeps, so the client
        // must notice the loss by missing answers. StartGame sets short heartbeat and ping values
        // for this.
        if (fault == "the network is gone")
            _server.CutConnections();
        else
            _server.Get<GameLoop>().Post(() => Thread.Sleep(2500));
        StepUntil(() => !Game.Instance.Connected);
        // The event alone is not enough: the world must be entered again and the reconnect
        // finished.
        StepUntil(() => isBack && IsInWorld() && !NetReconnect.Instance.IsReconnect);
        ForgetExpectedErrors();
    }

    [Fact]
    public void A_player_goes_back_to_the_roles_without_a_new_login()
    {
        var uuid = EnterAsNewRole();
        // As the player's figure does.
        LocalPlayerManager.Instance.LocalActorAttribute.UnitId = Game.Instance.LocalPlayerID;
        ChangeRoleManager.Instance.IsChangeRole = true;
        ChangeRoleManager.Instance.ChangeRole();
        StepUntil(() => !ChangeRoleManager.Instance.IsChangeRole);
        // The same role must be listed again, and only that one.
        Assert.Equal(uuid, Game.Instance.CharacterList.Single().uuid);
        ForgetExpectedErrors();
    }

    /// <summary>
    /// Needs the second connection, to the cross server, as well as the main one, and no reconnect
    /// under way.
    /// </summary>
    private static bool IsInWorld() =>
        Game.Instance.IsEnterGame && Game.Instance.AllSystemInited && CrossServerIntegration.Instance.Connected && NetReconnect.Instance.IsNormalState;

    private uint EnterAsNewRole()
    {
        StartGame();
        LogIn("ash");
        Assert.Empty(Game.Instance.CharacterList);

        // Zero stands for no answer yet. The handler is registered before the request is sent, and
        // it runs while StepUntil steps the game.
        uint uuid = 0;
        Game.Instance.SubscribeNetNotify(NetMsg.MSG_CREATE_ROLE, (_, data) =>
            uuid = S2CPackBase.DeserializePack<S2CCreateRole>(data).uuid);
        NetClient.BaseClient.SendData(NetMsg.MSG_CREATE_ROLE, new C2SCreateRole { rid = 1, gender = 1, name = "Ash"u8.ToArray(), server_id = 1 });
        StepUntil(() => uuid != 0);

        Game.Instance.LocalPlayerID = new UnitID(0, uuid, 0);
        NetClient.BaseClient.SendData(NetMsg.MSG_ENTER_GAME, new C2SEnterGame { uuid = uuid });
        StepUntil(IsInWorld);
        return uuid;
    }

    /// <summary>No scripts run here.</summary>
    private void ForgetExpectedErrors() =>
        Errors.RemoveAll(error => error.Contains("Can not find lua function") || error.Contains("Disconnect to"));

    private void StartGame()
    {
        CopySample();
        Write("tables/settings/ub_game.session.csv", "name,cvalue\nGAME_SYS_HEART_INTERVAL,1\nGAME_SYS_PING_TIMEOUT,1\nGAME_OFFLINE_TIMEOUT,20\n");
        Assert.True(Pack(), Told);
        // The packed tables belong to the settings in use so far. They are kept and put into the
        // server's settings, so that Load finds them after the switch.
        TableSettings tables = KilnSettings.Current.Tables;
        KilnSettings.Current = _server.Settings;
        KilnSettings.Current.Tables = tables;
        // Quick retries let a reconnect finish well within the 20 s of StepUntil.
        KilnSettings.Current.Session.RetrySeconds = 0.2f;
        Load();
        Game.Instance.Init();
        Game.Instance.GameMode = Game.EGameMode.GM_Net;
        Game.Instance.mIsInited = true;
    }

    private void LogIn(string account)
    {
        // The ticket comes straight from the test server, which takes the place of a login with
        // the publisher.
        GlobalConfig.Instance.LoginInfo.Ticket = _server.TicketOf(account);
        GlobalConfig.Instance.LoginInfo.ServerInfo = new ServerInfo { ServerId = 501, SId = 1 };
        Game.Instance.Account = account;
        Game.Instance.ServerIP = "127.0.0.1";
        Game.Instance.ServerPort = _server.MainPort;
        Game.Instance.Login();
        StepUntil(() => GlobalConfig.Instance.Token is { Length: > 0 });
    }

    /// <summary>In real time, since the server is.</summary>
    private void StepUntil(Func<bool> done)
    {
        var start = Stopwatch.GetTimestamp();
        var last = start;
        while (!done())
        {
            // On a timeout the errors collected so far become the message.
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 20, string.Join('\n', Errors));
            Thread.Sleep(5);
            var now = Stopwatch.GetTimestamp();
            // Passes the real time since the last step: 5 ms of sleep and 3 ms of work give about
            // 0.008.
            App.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            Game.Instance.Update();
            last = now;
        }
    }
}
