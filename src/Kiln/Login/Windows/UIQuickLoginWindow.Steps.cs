using System.Collections;
using Hearth;

namespace zr.ui.wui;

/// <remarks>The steps of the login, one after another.</remarks>
public partial class UIQuickLoginWindow
{
    private const int SdkDelayMilliseconds = 2000;
    private const int NoticeWaitSeconds = 10;

    /// <summary>True while the start of the SDK is delayed. The player can neither log in nor choose a server meanwhile.</summary>
    private bool _isDelaying;
    private Utils.Timer? _sdkDelay;

    /// <summary>True once a server has let the player in: further presses and answers would only cut the new connection.</summary>
    private bool _isConnecting;

    /// <summary>Chooses the server of the last login, or else the first recommended one. Without either, the player chooses.</summary>
    public void StartGetServerInfos() => ServerListHelper.Instance.GetLastLoginServerInfo(last =>
    {
        if (last != null)
            Preselect(last);
        else
            ServerListHelper.Instance.GetAllRecommServer(OnRecommendedServers);
    });

    /// <summary>Enters a server if its state allows it.</summary>
    public void LoginServer(ServerInfo? serverInfo)
    {
        if (_isConnecting)
            return;
        if (serverInfo == null)
        {
            UINotice.Tip("PLEASE_SELECT_ONE_SERVER");
            return;
        }

        _loadingIcon.SetActive(true);
        var chosen = _server?.ServerId;
        ServerListHelper.Instance.CheckServerStateAndEnter(serverInfo, (server, canEnter) =>
        {
            // A player who has chosen another server meanwhile must not enter this one.
            if (_server?.ServerId == chosen)
                OnServerState(server, canEnter);
        });
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.ClickLoginButton, "", true);
    }

    /// <param name="code">The result of the SDK's login.</param>
    /// <param name="msg">The reason for a failure.</param>
    public void OnLoginCallback(int code, string msg)
    {
        if (_isDestroyed)
            return;

        switch (code)
        {
            case SDKControler.LoginSucceeded:
                InitLoginCache();
                break;
            case SDKControler.LoginFailed:
                UIWidgetHelp.Instance.ShowNoticeDlg(Text("CODE_TEXT_LOCALIZATION_104") + msg + Text("CODE_TEXT_LOCALIZATION_105"));
                break;
            case SDKControler.LoginCancelled:
                UINotice.Tip("CODE_TEXT_LOCALIZATION_106");
                break;
            case SDKControler.LoginSilent:
                break;
            case SDKControler.LoginAgain:
                LoginSdk();
                break;
            default:
                UINotice.Tip("CODE_TEXT_LOCALIZATION_107");
                break;
        }
    }

    /// <summary>Loads the notices before a server is chosen; if that fails, the login continues anyway.</summary>
    public void InitLoginCache()
    {
        UIManager.Instance.ShowWaitScreen(true, NoticeWaitSeconds);
        HttpRequest.Instance?.GET(Config.LoginNoticeUrl, OnLoginNotice);
    }

    private void BeginSdkLogin()
    {
        if (ShowParam is [{ } first, ..] && Convert.ToBoolean(first))
            StartGetServerInfos();
        if (Game.Instance.ManualCancelReconnect)
        {
            StartGetServerInfos();
        }
        else if (!HasAccount)
        {
            _isDelaying = true;
            _sdkDelay?.Destroy();
            _sdkDelay = new Utils.Timer(SdkDelayMilliseconds, false, 1000, OnDelayInitSDK);
        }
    }

    private void OnDelayInitSDK(float remainTime)
    {
        if (remainTime > 0)
            return;
        _isDelaying = false;
        SDKControler.getSDKControler().InitSDK();
    }

    private void OnInitCallback(CEventBaseArgs? args) => LoginSdk();

    private void LoginSdk() => SDKControler.getSDKControler().loginSDK(OnLoginCallback);

    private void OnLoginNotice(string url, string? error, string reply, object? userData)
    {
        if (_isDestroyed)
            return;

        if (string.IsNullOrEmpty(error) && LoginNoticeUtil.CheckData(reply, out var notices))
        {
            var lastId = Application.Preferences.GetInt(LoginNoticeData.LOGIN_ID_KEY, LoginNoticeData.DEFAULT_LOGIN_ID);
            var isFirstTime = lastId == LoginNoticeData.DEFAULT_LOGIN_ID;
            if (isFirstTime || notices.type == 1)
                UIManager.Instance.ShowWindow("UILoginNoticeWindow", notices);
            StartGetServerInfos();
            UIManager.Instance.HideWaitScreen();
            return;
        }

        UIManager.Instance.HideWaitScreen();
        GameDebug.LogError("获取游戏公告失败: " + (string.IsNullOrEmpty(error) ? reply : error));
        UIWidgetHelp.Instance.ShowNoticeDlg(Text("GET_LOGIN_NOTICE_INFO_FAIL"), _ => StartGetServerInfos());
    }

    private void OnRecommendedServers(List<ServerInfo>? recommended, List<ServerInfo>? opening, List<ServerInfo>? played)
    {
        if (_isDestroyed)
            return;
        if (recommended is { Count: > 0 })
            Preselect(recommended[0]);
        else
            UIManager.Instance.ShowWindow(ServerListWindow, 0);
    }

    private void Preselect(ServerInfo server)
    {
        SetSelectedServerInfo(server);
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.GetServerList, "", true);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.list_gs);
    }

    /// <summary>Enters the server if it lets the player in. Otherwise redraws the chosen server, whose state may have changed.</summary>
    private void OnServerState(ServerInfo? server, bool canEnter)
    {
        if (_isDestroyed)
            return;

        UIManager.Instance.HideWaitScreen();
        _loadingIcon.SetActive(false);
        if (server == null || !canEnter)
        {
            SetSelectedServerInfo(_server);
            return;
        }

        if (_isConnecting)
            return;
        if (server.Url.Split(':') is not [{ Length: > 0 } host, var portText, ..]
            || DBTextResource.ParseI(portText) is not (> 0 and <= ushort.MaxValue and var port))
        {
            GameDebug.LogError($"server {server.ServerId} has no usable address");
            UINotice.Tip("GET_SERVER_INFO_FAIL");
            return;
        }

        _isConnecting = true;
        MainGame.GlobalComp!.StartRoutine(Connect(server, host, port, PlayFarewell()));
    }

    /// <returns>Seconds until the window has disappeared.</returns>
    private float PlayFarewell()
    {
        if (_root.GetComponent<ClipAnimation>() is not { } animation || !animation.Play())
            return 0;
        return (animation.DefaultClip ?? animation.Clips[0])!.Length;
    }

    private IEnumerator Connect(ServerInfo server, string host, int port, float delay)
    {
        yield return new WaitForSeconds(delay);
        if (!IsShow)
            yield break;

        Config.LoginInfo.ServerInfo = server;
        var game = Game.Instance;
        (game.ServerIP, game.ServerPort, game.ServerID) = (host, port, (uint)server.SId);
        ControlServerLogHelper.Instance.PostAccountLoginLogS(server.ServerId, server.State);
        game.GameMode |= Game.EGameMode.GM_Net;
        // The icon turns until the next scene, or until a message says that there is no connection.
        _loadingIcon.SetActive(true);
        game.Login();
    }

    /// <summary>Shows the window again after its farewell.</summary>
    private void ComeBack()
    {
        _isConnecting = false;
        _loadingIcon.SetActive(false);
        if (_root.GetComponent<CanvasGroup>() is { } group)
            group.Alpha = 1;
    }
}
