using System.Text;
using Hearth;
using Kiln.Protocol;
using Net;
using zr.protocol;
using zr.ui;
using zr.ui.wui;

namespace zr;

public partial class Game
{
    /// <summary>The window for messages about a lost connection.</summary>
    internal const string ConnectionNotice = "UINotice2Window";

    private Utils.Timer? _queuePoll;
    private string _maintainServerNotice = TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_31");
    private string _loginConflictNotice = TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_32");

    /// <summary>The server has refused the login, and the player knows. No second box follows when the connection closes.</summary>
    private bool _isLoginRefused;

    public bool Connected { get; private set; }

    /// <summary>The server has let the role into the world since the last return to the login.</summary>
    public bool IsEnterGame { get; set; }

    /// <summary>All data of the player has arrived.</summary>
    public bool AllSystemInited { get; internal set; }

    /// <summary>The client has gone back to the login, and no server has sent the account's roles since.</summary>
    public bool IsRebooting { get; set; }

    /// <summary>The player chose not to wait until a lost connection returns.</summary>
    public bool ManualCancelReconnect { get; set; }

    public bool QueueMax { get; private set; }

    public bool LoginConflict { get; private set; }

    public bool MaintainServer { get; private set; }

    /// <summary>A disconnect now would not start a reconnect: it is intended, or no role is in the world.</summary>
    public bool ForceDisconnect =>
        LoginConflict || QueueMax || IsRebooting || MaintainServer || ChangeRoleManager.Instance.IsChangeRole || !IsEnterGame;

    public void Login() => Login(ServerIP, ServerPort);

    public void Login(string ip, int port)
    {
        _isLoginRefused = false;
        StopNetClient();
        var client = NetClient.BaseClient;
        switch (client.NetState)
        {
            case NetClient.ENetState.ES_UnInit or NetClient.ENetState.ES_Disconnect:
                GameDebug.Log($"Begin to connect server, ip:{ServerIP} port: {ServerPort}");
                client.Start(ip, port);
                break;
            case NetClient.ENetState.ES_Connected:
                GameDebug.Log("Connection has been established");
                break;
        }
    }

    public void StopNetClient()
    {
        Connected = false;
        if (!IsNetMode())
            return;
        NetClient.BaseClient.Stop();
        CancelQueueTime();
    }

    /// <summary>Returns to the login from the world or the role screens.</summary>
    public void Relogin()
    {
        StopCrossServer();
        StopNetClient();
        _machine?.React(GameEvent.GE_DISCONNECT);
    }

    /// <summary>Returns to the login and forgets the account.</summary>
    public void Rebot()
    {
        SDKControler.getSDKControler().sendRoleInfo2SDK(SDKControler.RoleLogout);
        GlobalConfig.Instance.ResetLoginInfo();
        CurLoginSceneState = LoginSceneState.Other;
        RebotWithoutSdkLogout();
    }

    /// <summary>Returns to the login with the same account. A change of role that got stuck ends, too.</summary>
    public void RebotWithoutSdkLogout()
    {
        ChangeRoleManager.Instance.IsChangeRole = false;
        IsRebooting = true;
        Relogin();
    }

    public void ChangeRole()
    {
        ChangeRoleManager.Instance.IsChangeRole = true;
        _machine?.React(GameEvent.GE_DISCONNECT);
    }

    /// <summary>The first message tells the server whether this is a new login, a return or a change of role.</summary>
    public void OnNetConnect(int netType)
    {
        GameDebug.Log("Connect server successed!");
        Connected = true;
        // The reason for the last disconnect no longer counts, even if it was never shown.
        LoginConflict = MaintainServer = QueueMax = false;
        ClientEventMgr.Fire(ClientEvent.CE_NET_MAIN_CONNECTED);
        var token = GlobalConfig.Instance.Token ?? [];
        if (ChangeRoleManager.Instance.IsChangeRole)
            Send(NetMsg.MSG_ACC_ROLE_CHANGE_LOGIN, new C2SAccRoleChangeLogin { token = token, uuid = ChangeRoleManager.Instance.PreUuid });
        else if (NetReconnect.Instance.IsReconnect)
            Send(NetMsg.MSG_ACC_SESSION_LOGIN, new C2SAccSessionLogin { token = token, uuid = LocalPlayerID.obj_idx });
        else if (Account.Length == 0)
            GameDebug.LogError("Game account is null");
        else
            SendEasyLogin();
    }

    public void OnNetDisconnect(int netType, int e)
    {
        if (netType == (int)NetType.NT_UDP)
            return;

        Log.OutsideError($"Disconnect to server! Error:{e} ({NetClient.CauseOf(e)})");
        StopCrossServer();
        StopNetClient();
        // A running reconnect would go on and hide the reason. Only a full server may soon have room for the player.
        if (ForceDisconnect && !QueueMax)
            NetReconnect.Instance.Reset();
        ShowWhyDisconnected();
        ClientEventMgr.Fire(ClientEvent.CE_NET_MAIN_DISCONNECT);
    }

    public void CancelQueueTime()
    {
        _queuePoll?.Destroy();
        _queuePoll = null;
    }

    public void OnQueueChecking(float remainTime) => Send(NetMsg.MSG_ACC_QUEUE_NUM, new C2SAccQueueNum());

    public void OnClickRetryBtn(object? userData) => QueueMax = false;

    public void OnClickSDKRelogin(object? param)
    {
        StopNetClient();
        StopCrossServer();
        PQOSManager.getOSBridge().reboot();
    }

    private static void Send<T>(ushort protocol, T record) where T : IRecord => NetClient.BaseClient.SendData(protocol, record);

    private static void StopCrossServer()
    {
        if (NetClient.CrossToggle)
            CrossServerIntegration.Instance.Stop();
    }

    private void SendEasyLogin()
    {
        var config = GlobalConfig.Instance;
        var login = config.LoginInfo;
        var bridge = PQOSManager.getOSBridge();
        var message = new C2SEasyLogin
        {
            username = Bytes(Account),
            password = Bytes(login.Ticket.Length > 0 ? login.Ticket : KilnSettings.Current.ControlServer.NoTicketPassword),
            channel = Bytes(config.SDKName),
            server_id = (uint)(login.ServerInfo?.SId ?? 0),
            sub_channel = Bytes(config.SubChannel),
            sdk_user_id = Bytes(bridge.getSdkUserID()),
            roll_sever = login.RollServer,
            ext_channel = Bytes(bridge.getExtChannel()),
            main_channel = Bytes(bridge.getCurrChannel()),
            outuid = Bytes(bridge.getOutSdkUserID()),
        };
        var player = AntiaddictionManager.Instance;
        if (player.HasAntiInfo)
        {
            message.identity = Bytes(player.GetPlayerIdentify());
            message.white_flag = (uint)player.GetIsPlayerInWhiteList();
            message.online_time = (uint)player.GetPlayerOnlineTime();
            message.anti_flag = player.IsAntiPlayer;
        }

        Send(NetMsg.MSG_EASY_LOGIN, message);
        SDKControler.getSDKControler().sendRoleInfo2SDK(SDKControler.RoleLogin);
    }

    private static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

    /// <summary>Without a known reason, a connection lost in the world shows nothing here: the reconnect takes over.</summary>
    private void ShowWhyDisconnected()
    {
        if (QueueMax)
            Notice(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_33"), OnClickRetryBtn, UIWidgetHelp.NoticeWindow);
        else if (LoginConflict)
            Notice(_loginConflictNotice, _ => { LoginConflict = false; PQOSManager.getOSBridge().logout(); });
        else if (MaintainServer)
            Notice(_maintainServerNotice, _ => { MaintainServer = false; PQOSManager.getOSBridge().logout(); });
        else if (!IsEnterGame && !_isLoginRefused)
            Notice(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_34"), _ => PQOSManager.getOSBridge().logout());
    }

    private static void Notice(string text, UINoticeWindow.OkBtnClickedDelegate onOk, string window = ConnectionNotice) =>
        UIWidgetHelp.Instance.ShowNoticeDlg(EWindowType.WT_OK_DisableCloseBtn, text, onOk, null, window);
}
