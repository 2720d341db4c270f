/*
 * Restores a lost connection through a small state machine. A disconnect event moves it from the
 * initial or normal state to the reconnecting one, whose update function takes one step per retry
 * interval. The main connection comes first, then a new token, then the cross server. Only the
 * cross server's acceptance counts as success; running out of time, a refusal by a server or a
 * switched-off reconnect leads to the failed state and its dialog. The constructor must build the
 * machine before events are subscribed, because the handlers raise their events on it.
 */
using Hearth;
using Kiln.Protocol;
using Net;
using zr.protocol;
using zr.ui;
using zr.ui.wui;

namespace zr;

public partial class NetReconnect
{
    /// <summary>If false, a lost connection is not restored: the player can only return to the login.</summary>
    public static bool m_AutoConnect { get; set; } = true;

    private readonly Machine _machine = new();

    /// <summary>Seconds of frame time since the reconnect began.</summary>
    private float _retryTime;
    /// <summary>
    /// A point on the application clock, unlike _retryTime, which is a sum of frame times.
    /// </summary>
    private float _nextRetry;
    private int _retryCount;
    /// <summary>
    /// Holds the configured seconds until a reconnect finds a non-zero game constant to replace
    /// them.
    /// </summary>
    private uint _offlineTimeout = KilnSettings.Current.Session.OfflineSeconds;

    public enum EFSMState
    {
        DS_Init = 0,
        DS_Normal = 1,
        DS_Reconnect = 2,
        DS_Fail = 3,
    }

    public enum EFSMEvent
    {
        DE_NetDisconnnect = 0,
        DE_ReconnectSucc = 1,
        DE_ReconnectFail = 2,
        DE_Retry = 3,
        DE_CannotReconnect = 4,
        DE_Reset = 5,
    }

    /// <summary>After a fresh login, the initial state lasts until the cross server accepts the player or a connection is lost.</summary>
    private void BuildMachine()
    {
        var init = new Machine.State((uint)EFSMState.DS_Init, _machine);
        var normal = new Machine.State((uint)EFSMState.DS_Normal, _machine);
        var reconnect = new Machine.State((uint)EFSMState.DS_Reconnect, _machine);
        var fail = new Machine.State((uint)EFSMState.DS_Fail, _machine);

        // The initial state reacts to a loss too, so a connection that drops before the first
        // cross login is also restored.
        foreach (var state in new[] { init, normal })
        {
            state.AddTransition((uint)EFSMEvent.DE_NetDisconnnect, reconnect);
            state.AddTransition((uint)EFSMEvent.DE_CannotReconnect, fail);
        }

        init.AddTransition((uint)EFSMEvent.DE_ReconnectSucc, normal);
        reconnect.AddTransition((uint)EFSMEvent.DE_ReconnectSucc, normal);
        reconnect.AddTransition((uint)EFSMEvent.DE_ReconnectFail, fail);
        reconnect.AddTransition((uint)EFSMEvent.DE_CannotReconnect, fail);
        fail.AddTransition((uint)EFSMEvent.DE_Retry, reconnect);
        // The initial state is left out because it is where a reset leads.
        foreach (var state in new[] { normal, reconnect, fail })
            state.AddTransition((uint)EFSMEvent.DE_Reset, init);

        normal.SetEnterFunction(_ => IsNormalState = true);
        normal.SetExitFunction(_ => IsNormalState = false);
        reconnect.SetEnterFunction(_ => EnterReconnect());
        reconnect.SetUpdateFunction(_ => UpdateReconnect());
        reconnect.SetExitFunction(_ => LeaveReconnect());
        fail.SetEnterFunction(_ => EnterFail());
        _machine.SetCurState(init);
    }

    private void EnterReconnect()
    {
        // The disconnect handlers set _reason before they raise the event, so it already names the
        // lost connection here.
        _enterReason = _reason;
        GameDebug.Log($"disconnect reason: {_enterReason}");
        (_retryTime, _nextRetry, _retryCount) = (0, 0, 0);
        IsReconnect = true;
        // Flags left from an earlier attempt would skip the token request, or offer only the
        // logout after an ordinary timeout.
        _forceRebot = _crossRequested = false;
        // If the constant is zero, the timeout stays as it was.
        if (GameConstHelper.GetUint("GAME_OFFLINE_TIMEOUT") is > 0 and var seconds)
            _offlineTimeout = seconds;
        UIManager.Instance.ShowWindow(UIManager.ReconnectWindow);
    }

    private void UpdateReconnect()
    {
        // Checked on every update, so switching the option off also ends a reconnect that is
        // already running.
        if (!m_AutoConnect)
        {
            _machine.React((uint)EFSMEvent.DE_CannotReconnect);
            return;
        }

        _retryTime += Application.Clock.Delta;
        if (_retryTime > _offlineTimeout)
        {
            Log.OutsideError($"no connection again within {_offlineTimeout} s after {_enterReason}");
            _machine.React((uint)EFSMEvent.DE_ReconnectFail);
            return;
        }

        // Entering the state sets _nextRetry to 0, so the first attempt does not wait for an
        // interval.
        if (Application.Clock.Time < _nextRetry)
            return;

        // Set before the network check: a device without a network is asked again only after a
        // full interval, and that round is not counted as an attempt.
        _nextRetry = Application.Clock.Time + KilnSettings.Current.Session.RetrySeconds;
        if (Application.Device.Reachability == Reachability.None)
            return;

        _retryCount++;
        RetryOnce();
        GameDebug.Log($"重连{_retryCount}次");
    }

    /// <summary>Takes the next step: restore the main connection, get a new token for the cross server, or connect to it.</summary>
    private void RetryOnce()
    {
        // One step per call, in this order, because the token request travels over the main
        // connection. While a requested token is still due, no branch applies and the call does
        // nothing.
        if (!Game.Instance.Connected)
        {
            Game.Instance.StopNetClient();
            Game.Instance.Login();
        }
        else if (!_crossRequested)
        {
            (_crossRequested, _crossTokenArrived) = (true, false);
            NetClient.BaseClient.SendData(NetMsg.MSG_MWAR_RECONN, new C2SMwarReconn { token = _crossToken });
        }
        else if (_crossTokenArrived && !CrossServerIntegration.Instance.Connected)
        {
            // OnCrossToken makes the first connection attempt itself; this branch repeats it while
            // the cross server stays unconnected.
            CrossServerIntegration.Instance.Stop();
            CrossServerIntegration.Instance.StartConnect();
        }
    }

    private void LeaveReconnect()
    {
        IsReconnect = false;
        UIManager.Instance.CloseWindow(UIManager.ReconnectWindow);
    }

    private void EnterFail()
    {
        // A routine still waiting for the main connection would otherwise contact the cross server
        // after the reconnect has been given up.
        _waitConnect?.Stop();
        _waitConnect = null;
        // If the session is refused or reconnecting is switched off, the button logs out;
        // otherwise it raises DE_Retry, and a new reconnect starts with fresh counters.
        var forGood = _forceRebot || !m_AutoConnect;
        var text = TextHelper.GetConstText(forGood ? "CODE_TEXT_LOCALIZATION_85" : "CODE_TEXT_LOCALIZATION_84");
        UIWidgetHelp.Instance.ShowNoticeDlg(
            EWindowType.WT_OK_DisableCloseBtn, text, forGood ? Rebot : Retry, null, Game.ConnectionNotice);
    }
}
