using Corvid;
using Hearth;
using Kiln.Protocol;
using QQGameMsg;

namespace zr;

/// <summary>Holds the link to the game hall, and renews the login before the hall's keys run out.</summary>
public sealed class QQGameManager : Singleton<QQGameManager>, IDisposable
{
    private const float CheckMilliseconds = 60_000;
    private const double RenewalSeconds = 48 * 60;

    private readonly IHallLink? _link;
    private Utils.Timer? _checks;

    /// <summary>When the login was made or last renewed. Null once that is too long ago, until a renewal succeeds.</summary>
    private double? _renewedAt;

    public QQGameManager()
    {
        if (!Const.IsPCReleaseTest)
            _link = QQGameConfig.Settings.Link == HallLink.Pipe ? new MsgHandler() : new WSMsgHandler();
        Log.Info("QQGameManager.ctor");
    }

    public void RegisterMessages() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SDK_LOGINSUCC, _ => { });

    /// <summary>Restarts the clock for renewals, except during a reconnect.</summary>
    public void Reset(bool ignore_reconnect)
    {
        if (ignore_reconnect)
            return;

        _checks?.Destroy();
        CheckRenewal();
        _checks = new Utils.Timer(CheckMilliseconds, true, float.MaxValue, _ => CheckRenewal());
        StartClock();
    }

    public void Update() => _link?.Update();

    public void OnDestroy()
    {
        _link?.GameExit();
        Log.Info("QQGameManager.OnDestroy");
    }

    /// <summary>Asks the hall for a new link, with which the game restarts. If the hall has none, the game restarts with the old arguments.</summary>
    public void ReqestNewConnection()
    {
        if (_link?.ReqestNewConnection() ?? false)
            return;
        Application.Program.StartAgain(Application.Program.Arguments[1..]);
        PcEdition.ForceQuit();
    }

    public bool HaveHaveConnectToQQMall() => _link?.HaveConnected ?? false;

    public void SendMsg(string data, int cmd = QQGamePayConfig.CS_CLIENT_GAME_PAY_WEB) => _link?.SendMessageToHall(cmd, data);

    public void Dispose() => _link?.Dispose();

    private void CheckRenewal()
    {
        if (!SDKControler.getSDKControler().IsLoginSuccess)
            return;

        if (Application.Clock.ExactRealTime - _renewedAt >= RenewalSeconds)
        {
            _renewedAt = null;
            Renew();
        }
        // The checks are a minute apart, so one falls into each of these minutes.
        if (DateHelper.GetServerDateTime() is { Hour: 8 or 20, Minute: 1 })
            Renew();
    }

    private void Renew() => SDKManager.Instance.LoginSDKRenewal(_ => StartClock(), _ => { });

    private void StartClock() => _renewedAt = Application.Clock.ExactRealTime;
}
