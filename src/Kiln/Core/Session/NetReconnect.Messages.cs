/*
 * Turns the server's answers into progress of a login or reconnect. The constructor registers the
 * handlers. A token answer starts the cross-server connection, at once or through a routine that
 * waits for the main one, and the cross login's answer then completes the reconnect or fails it.
 * Heartbeat answers stop the timers that would otherwise report a lost connection.
 */
using System.Collections;
using System.Text;
using Hearth;
using Net;

namespace zr;

public partial class NetReconnect
{
    /// <summary>Waits for the main connection before the cross server is contacted.</summary>
    private Routine? _waitConnect;

    private void RegisterMessages()
    {
        var game = Game.Instance;
        game.On<S2CAccSession>(message => GlobalConfig.Instance.Token = message.token);
        game.On<S2CAccSessionLogin>(OnSessionLogin);
        game.On<S2CMwarToken>(OnCrossToken);
        game.On<S2CMwarLogin>(OnCrossLogin);
        game.On<S2CAccHeart>(OnHeart);
        game.On<S2CAccHeartMwar>(_ => StopWatch(ref _crossHeartWatch));
    }

    private void OnHeart(S2CAccHeart message)
    {
        StopWatch(ref _heartWatch);
        PingTime.Instance.DelayTime = Application.Clock.RealTime - _lastHeartSent;
    }

    private void OnSessionLogin(S2CAccSessionLogin reply)
    {
        // Success changes no state here, since the reconnect goes on until the cross server
        // accepts the player.
        if (reply.result != 0)
        {
            GameDebug.Log("主连接重连成功");
            return;
        }

        Log.OutsideError("主连接重连失败 (the server no longer knows the session)");
        // Must precede the event, because entering the failed state reads the flag to choose
        // between logout and retry.
        _forceRebot = true;
        _machine.React((uint)EFSMEvent.DE_ReconnectFail);
    }

    private void OnCrossToken(S2CMwarToken reply)
    {
        if (NetClient.CrossToggle)
            CrossServerIntegration.Instance.Stop();

        // From here on, RetryOnce may repeat the connection attempt.
        _crossTokenArrived = true;
        _crossToken = reply.token ?? [];
        if (Game.Instance.Connected)
            ConnectCrossServer(reply);
        else
            _waitConnect = MainGame.HeartBehavior!.StartRoutine(WaitConnectCrossServer(reply));
    }

    private void OnCrossLogin(S2CMwarLogin reply)
    {
        if (reply.result == 1)
        {
            // OnCrossNetConnected receives this event, moves the machine to normal and schedules
            // the first cross heartbeat.
            ClientEventMgr.Fire(ClientEvent.CE_NET_CROSS_CONNECTED);
        }
        else if (reply.result == 0)
        {
            UINotice.Tip("CODE_TEXT_LOCALIZATION_87");
            _machine.React((uint)EFSMEvent.DE_ReconnectFail);
        }
    }

    private IEnumerator WaitConnectCrossServer(S2CMwarToken reply)
    {
        while (!Game.Instance.Connected)
            yield return null;
        ConnectCrossServer(reply);
    }

    private static void ConnectCrossServer(S2CMwarToken reply) =>
        CrossServerIntegration.Instance.StartConnect(
            Encoding.UTF8.GetString(reply.ip ?? []), (int)reply.port, reply.token ?? []);
}
