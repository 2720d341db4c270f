/*
 * Opens the connection to the current map's server and logs the role in on it. StartConnect stores
 * the address and token, switches on the cross client's frame updates and makes this object its
 * listener. The client's Update then calls back here: a connect sends the login with the stored
 * token, and replies go to Game.
 */
using Hearth;
using Net;
using zr.protocol;

namespace zr;

/// <summary>The second connection, to the server of the player's current map.</summary>
public class CrossServerIntegration : Singleton<CrossServerIntegration>, NetClient.IListener
{
    private string _ip = "";
    private int _port;
    private byte[] _token = [];

    /// <summary>True once connected, until the connection is stopped.</summary>
    public bool Connected { get; private set; }

    public void StartConnect(string ip, int port, byte[] token)
    {
        (_ip, _port, _token) = (ip, port, token);
        StartConnect();
    }

    /// <summary>Connects to the last assigned server.</summary>
    public void StartConnect()
    {
        NetClient.CrossToggle = true;
        NetClient.CrossClient.mListener = this;
        Login(_ip, _port);
    }

    public void Login(string ip, int port)
    {
        // Start returns at once while the client is connecting or connected, so without this a
        // repeated login would keep the old connection.
        NetClient.CrossClient.Stop();
        GameDebug.Log($"Begin to connect cross server, ip:{ip} port: {port}");
        NetClient.CrossClient.Start(ip, port);
    }

    public void Stop()
    {
        NetClient.CrossToggle = false;
        NetClient.CrossClient.Stop();
        Connected = false;
    }

    public void OnNetConnect(int netType)
    {
        GameDebug.Log("Cross connect success.");
        Connected = true;
        NetClient.CrossClient.SendData(
            NetMsg.MSG_MWAR_LOGIN, new C2SMwarLogin { uuid = Game.Instance.LocalPlayerID.obj_idx, token = _token });
    }

    public void OnNetDisconnect(int netType, int e)
    {
        Log.OutsideError($"Disconnect to cross server! Error:{e} ({NetClient.CauseOf(e)})");
        // Runs before the event, so that a handler which reconnects does not have its new
        // connection stopped here.
        Stop();
        ClientEventMgr.Fire(ClientEvent.CE_NET_CROSS_DISCONNECT);
    }

    public void OnNetDataReply(int netType, ushort protocol, byte[] data) =>
        Game.Instance.ProcessServerData(protocol, data);
}
