using System.Collections;
using System.Text;
using Hearth;
using Net;
using zr.protocol;

namespace zr;

public partial class NetReconnect
{
    /// <summary>Waits for the main connection before the cross server is called.</summary>
    private Routine? _waitConnect;

    private void RegisterMessages()
    {
        ReadOnlySpan<ushort> ids =
        [
            NetMsg.MSG_ACC_SESSION, NetMsg.MSG_ACC_SESSION_LOGIN, NetMsg.MSG_MWAR_TOKEN, NetMsg.MSG_MWAR_LOGIN,
            NetMsg.MSG_ACC_HEART, NetMsg.MSG_ACC_HEART_MWAR,
        ];
        foreach (var id in ids)
            Game.Instance.SubscribeNetNotify(id, HandleServerData);
    }

    private void HandleServerData(ushort protocol, byte[] data)
    {
        switch (protocol)
        {
            case NetMsg.MSG_ACC_HEART:
                StopWatch(ref _heartWatch);
                PingTime.Instance.DelayTime = Application.Clock.RealTime - _lastHeartSent;
                break;
            case NetMsg.MSG_ACC_HEART_MWAR:
                StopWatch(ref _crossHeartWatch);
                break;
            case NetMsg.MSG_ACC_SESSION:
                GlobalConfig.Instance.Token = S2CPackBase.DeserializePack<S2CAccSession>(data).token;
                break;
            case NetMsg.MSG_ACC_SESSION_LOGIN:
                OnSessionLogin(S2CPackBase.DeserializePack<S2CAccSessionLogin>(data));
                break;
            case NetMsg.MSG_MWAR_TOKEN:
                OnCrossToken(S2CPackBase.DeserializePack<S2CMwarToken>(data));
                break;
            case NetMsg.MSG_MWAR_LOGIN:
                OnCrossLogin(S2CPackBase.DeserializePack<S2CMwarLogin>(data));
                break;
        }
    }

    private void OnSessionLogin(S2CAccSessionLogin reply)
    {
        if (reply.result != 0)
        {
            GameDebug.Log("主连接重连成功");
            return;
        }

        GameDebug.LogError("主连接重连失败 (the server no longer knows the session)");
        _forceRebot = true;
        _machine.React((uint)EFSMEvent.DE_ReconnectFail);
    }

    private void OnCrossToken(S2CMwarToken reply)
    {
        if (NetClient.CrossToggle)
            CrossServerIntegration.Instance.Stop();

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
            ClientEventMgr.Instance.FireEvent(ClientEvent.CE_NET_CROSS_CONNECTED, null);
        }
        else if (reply.result == 0)
        {
            UINotice.Instance.ShowMessage(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_87"));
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
