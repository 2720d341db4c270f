using Corvid;
using Hearth;
using Kiln.Protocol;
using QQGameMsg;

namespace zr;

/// <summary>Holds the WebSocket to the game hall, and renews the login before the hall's keys run out.</summary>
public sealed class QQGameManager : Singleton<QQGameManager>, IDisposable
{
    private const float CheckMilliseconds = 60_000;
    private const double RenewalSeconds = 48 * 60;

    private readonly WSMsgHandler? _link;
    private Utils.Timer? _checks;

    /// <summary>None from the start of a renewal until one has succeeded.</summary>
    private double? _renewedAt;

    public QQGameManager()
    {
        if (!Const.IsPCReleaseTest && QQGameConfig.Settings.Link == HallLink.WebSocket)
            _link = new WSMsgHandler();
        Log.Info("QQGameManager.ctor");
    }

    public void RegisterMessages() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SDK_LOGINSUCC, _ => { });

    /// <summary>Starts the clock of the renewals anew, except in a reconnect.</summary>
    public void Reset(bool ignore_reconnect)
    {
        if (ignore_reconnect)
            return;

        _checks?.Destroy();
        CheckRenewal();
        _checks = new Utils.Timer(CheckMilliseconds, true, float.MaxValue, _ => CheckRenewal());
        StartClock();
    }

    public void Update() { }

    public void OnDestroy() => Log.Info("QQGameManager.OnDestroy");

    /// <summary>This kind of link knows no restart.</summary>
    public void ReqestNewConnection() { }

    public bool HaveHaveConnectToQQMall() => _link?.HaveConnected ?? false;

    public void SendMsg(string data) => _link?.SendMessageToHall(data);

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
        if (DateHelper.GetServerDateTime() is { Hour: 8 or 20, Minute: 1 })
            Renew();
    }

    private void Renew() => SDKManager.Instance.LoginSDKRenewal(_ => StartClock(), _ => { });

    private void StartClock() => _renewedAt = Application.Clock.ExactRealTime;
}
