using Hearth;

namespace zr;

/// <summary>Keeps the session alive: sends heartbeats on both connections and reconnects when one is lost.</summary>
/// <remarks>The machine, the heartbeats and the messages have files of their own.</remarks>
[ScriptVisible]
public partial class NetReconnect : Singleton<NetReconnect>
{
    /// <summary>The message about a failed reconnect offers only to leave, not to try again.</summary>
    private bool _forceRebot;
    private byte[] _crossToken = [];
    private DisconnectReason _reason;

    /// <summary>The connection that the current reconnect restores; the main one if both are lost.</summary>
    private DisconnectReason _enterReason;

    /// <summary>The current reconnect has requested a new token for the cross server.</summary>
    private bool _crossRequested;
    private bool _crossTokenArrived;

    public enum DisconnectReason
    {
        None = 0,
        Main = 1,

        /// <summary>The cross-server connection.</summary>
        Corss = 2,
    }

    public NetReconnect()
    {
        BuildMachine();
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_NET_MAIN_CONNECTED, OnMainNetConnected);
        events.SubscribeClientEvent(ClientEvent.CE_NET_CROSS_CONNECTED, OnCrossNetConnected);
        events.SubscribeClientEvent(ClientEvent.CE_NET_MAIN_DISCONNECT, OnMainNetDisconnect);
        events.SubscribeClientEvent(ClientEvent.CE_NET_CROSS_DISCONNECT, OnCrossNetDisconnect);
        RegisterMessages();
        _heartInterval = GameConstHelper.GetInt("GAME_SYS_HEART_INTERVAL");
    }

    /// <summary>If true, the server gets a session login instead of a fresh one.</summary>
    public bool IsReconnect { get; private set; }

    public bool IsNormalState { get; private set; } = true;

    public void Update()
    {
        _machine.Update();
        if (Game.Instance.Connected)
            SendDueHeartbeats();
    }

    public void Reset()
    {
        _machine.React((uint)EFSMEvent.DE_Reset);
        _reason = _enterReason = DisconnectReason.None;
        StopHeartbeats();
    }

    /// <summary>Called when all of the player's data has arrived; ends a reconnect of the main connection.</summary>
    public void ReconnectSucc()
    {
        if (_enterReason != DisconnectReason.Main)
            return;

        _enterReason = DisconnectReason.None;
        ui.wui.UIManager.Instance.CloseAllWindowExcept(false);
        ClientEventMgr.Fire(ClientEvent.CE_NET_RECONNECT);
    }

    public void Retry(object? userData) => _machine.React((uint)EFSMEvent.DE_Retry);

    public void Rebot(object? userData) => PQOSManager.getOSBridge().logout();

    private void OnMainNetConnected(CEventBaseArgs? arg) => _nextHeart = Application.Clock.Time + FirstHeartDelay;

    private void OnCrossNetConnected(CEventBaseArgs? arg)
    {
        if (IsReconnect)
        {
            UINotice.Tip("CODE_TEXT_LOCALIZATION_86");
            if (_enterReason == DisconnectReason.Corss)
            {
                _enterReason = DisconnectReason.None;
                ClientEventMgr.Fire(ClientEvent.CE_NET_RECONNECT);
            }
        }

        _machine.React((uint)EFSMEvent.DE_ReconnectSucc);
        _nextCrossHeart = Application.Clock.Time + FirstHeartDelay;
    }

    private void OnMainNetDisconnect(CEventBaseArgs? arg)
    {
        if (!Game.Instance.ForceDisconnect)
        {
            _reason = DisconnectReason.Main;
            _machine.React((uint)EFSMEvent.DE_NetDisconnnect);
            // The cross server may have dropped first; its pending request was lost with this connection.
            _enterReason = DisconnectReason.Main;
            _crossRequested = false;
            Game.Instance.Reset(true);
        }

        StopHeartbeats();
    }

    private void OnCrossNetDisconnect(CEventBaseArgs? arg)
    {
        if (!Game.Instance.ForceDisconnect)
        {
            _reason = DisconnectReason.Corss;
            _machine.React((uint)EFSMEvent.DE_NetDisconnnect);
        }

        StopCrossHeartbeat();
    }
}
