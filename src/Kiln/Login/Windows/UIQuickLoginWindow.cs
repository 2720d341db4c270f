/*
 * Manages the life of the login window and starts the login. InitUI binds widgets and events,
 * ResetUI starts either the SDK's login or the loading of the notices at each showing, HideUI
 * stops the timers, and UnInitUI removes the bindings. From there the login moves on through
 * callbacks: notices, choice of a server, check of its state, connection. They share _server for
 * the choice, _isConnecting to block changes while a server is being entered, and _isDestroyed to
 * drop late answers.
 */
using System.Globalization;
using Hearth;

namespace zr.ui.wui;

/// <summary>The login screen: leads the player from the platform's login to the connection with a game server.</summary>
/// <remarks>The steps: login of the SDK, notices, choice of a server, check of its state.</remarks>
[ScriptVisible]
public partial class UIQuickLoginWindow : UIBaseWindow
{
    public const string AGREE_PRIVATE_POLIVY = "AGREE_PRIVATE_POLIVY";

    private const string ServerListWindow = "UIServerListWindow";
    private const string PolicyLink = "policyType=";

    private Button _loginButton = null!;
    private Button _chooseServerButton = null!;
    private Button _announcementButton = null!;
    private Button _userButton = null!;
    private Button _ageTipsButton = null!;
    private Toggle _protocolToggle = null!;
    private SceneObject _loadingIcon = null!;
    private SceneObject _root = null!;
    private Image _serverState = null!;
    private Label _serverName = null!;
    private Label _countdown = null!;

    private readonly Subscriptions _events = new();
    /// <summary>
    /// The chosen server, or null before a choice. LoginServer compares its id before and after the
    /// state check, to notice that the player has changed the choice.
    /// </summary>
    private ServerInfo? _server;

    /// <summary>Set when the window is destroyed, so that later answers are ignored.</summary>
    private bool _isDestroyed;

    private static GlobalConfig Config => GlobalConfig.Instance;

    private static bool HasAccount => Config.LoginInfo.AccName.Length > 0;

    /// <summary>
    /// A missing entry reads as 0, which counts as not agreed.
    /// </summary>
    private static bool HasAgreed => UserPlayerPrefs.Instance.GetInt(AGREE_PRIVATE_POLIVY, 0) == 1;

    public UIQuickLoginWindow() => mTemplateName = SDKHelper.GetTemplateName(mWndName, false);

    public override void InitUI()
    {
        // UnInitUI sets this flag, so it must be cleared here, or a window initialised again would
        // ignore the answers to its login.
        _isDestroyed = false;
        base.InitUI();
        // Must come before the lines below, which use the widgets found here.
        FindWidgets();
        _chooseServerButton.Clicked.Add(OnClickChooseServerButton);
        _loginButton.Clicked.Add(OnClickLoginButton);
        _announcementButton.Clicked.Add(onShowLoginNotice);
        _ageTipsButton.Clicked.Add(OnClickAgeTipsButton);
        _userButton.Clicked.Add(OnClickUserButton);
        _autoLoginTime = GameConstHelper.GetInt("GAME_PC_AUTO_LOGIN_TIME");
        ShowPackageParts();

        _protocolToggle.Changed.Add(OnClickUserProtocolToggle);
        // Only the toggle's visibility depends on the region; ShowAgreement sets its value
        // everywhere.
        _protocolToggle.SceneObject.SetActive(Const.Region == RegionType.CHINA);
        if (FindChild<EmojiText>("UserProtocolText") is { } policies)
            policies.onClickHref = OnClickUserProtocolHref;

        _events.Add(OnInitCallback, ClientEvent.CE_SDK_INITED);
        _events.Add(OnSelectServer, ClientEvent.CE_SELECT_SERVER);
        _events.Add(OnStartGetServerInfos, ClientEvent.CE_START_GET_SERVER_INFOS);
        _events.Add(OnAgreeUserProtocol, ClientEvent.CE_AGREE_USER_PROTOCOL);
        _events.Add(OnDisconnected, ClientEvent.CE_NET_MAIN_DISCONNECT);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        // Clears _isConnecting and restores the opacity after an earlier farewell. Without this,
        // LoginServer and OnSelectServer would go on ignoring the player.
        ComeBack();
        CreateSelectActorSceneTool.Instance?.LeaveStages();
        UIManager.Instance.ShowLoadingBK(false);
        if (Config.IsEnterSDK)
        {
            BeginSdkLogin();
        }
        else
        {
            InitLoginCache();
            AntiaddictionManager.Instance.PostAntiAddictionInfo(false);
            // Drops the choice of an earlier showing. The answer to the notice request leads to
            // StartGetServerInfos, which makes a new one.
            SetSelectedServerInfo(null);
        }

        UIManager.Instance.ShowWindow("UIVersionWindow");
        ShowPublisherParts();
        // Comes after ShowPublisherParts, so that a supplied version text replaces the
        // publisher's.
        ShowOwnPictures();
        if (Const.Region == RegionType.KOREA)
            BuriedPointHelper.ReportAppsflyerEvnet("af_server");
        ShowAgreement();
        ResourcePreprocessor.Instance.LoadResources();
    }

    public override void HideUI()
    {
        base.HideUI();
        // Otherwise the SDK would be started while the window is hidden. The destroyed timer can
        // no longer end the delay, so the flag is cleared by hand.
        _sdkDelay?.Destroy();
        _isDelaying = false;
        DestroyTimer();
    }

    public override void UnInitUI()
    {
        // Mirrors InitUI, which adds the handlers again; any left here would then run twice.
        _events.Clear();
        foreach (var button in new[] { _chooseServerButton, _loginButton, _announcementButton, _ageTipsButton, _userButton })
            button.Clicked.RemoveAll();
        _protocolToggle.Changed.RemoveAll();
        // The widget lets go of the texture before DropOwnPictures destroys it.
        _customLogo.Texture = null;
        DropOwnPictures();
        // BeginSdkLogin reads this flag at each showing, so it keeps its value until the window is
        // destroyed.
        Game.Instance.ManualCancelReconnect = false;
        base.UnInitUI();
        _isDestroyed = true;
    }

    /// <summary>
    /// Remembers the server, and draws it only while the window is shown. Null clears the name and
    /// gives the icon for other states.
    /// </summary>
    public void SetSelectedServerInfo(ServerInfo? serverInfo)
    {
        _server = serverInfo;
        if (!IsShow)
            return;
        _serverState.Sprite = GetSpriteByState(serverInfo?.State);
        _serverName.Text = serverInfo?.Name ?? "";
    }

    private Sprite? GetSpriteByState(EServerState? state)
    {
        if (mUIObject?.GetComponent<CanvasInfo>() is not { } art)
        {
            GameDebug.LogError($"UIServerListWindow.GetSpriteByState {mWndName}  CanvasInfo is null");
            return null;
        }

        // A null state, which means that no server is chosen, falls into the last case together
        // with the states not named here.
        return art.LoadSprite(state switch
        {
            EServerState.Smooth => "Login@Icon_A",
            EServerState.Full => "Login@Icon_B",
            _ => "Login@Icon_C",
        });
    }

    /// <summary>
    /// The template must contain children with these names, since the widgets are used later
    /// without a null check.
    /// </summary>
    private void FindWidgets()
    {
        _loginButton = FindChild<Button>("LoginButton")!;
        _chooseServerButton = FindChild<Button>("ChooseServerButton")!;
        _announcementButton = FindChild<Button>("AnnouncementButton")!;
        _userButton = FindChild<Button>("UserButton")!;
        _ageTipsButton = FindChild<Button>("AgeTipsButton")!;
        _protocolToggle = FindChild<Toggle>("UserProtocolToggle")!;
        _serverState = FindChild<Image>("ServerStateImage")!;
        _serverName = FindChild<Label>("ServerNameText")!;
        _countdown = FindChild<Label>("CountdownEnterText")!;
        _logo = FindChild<Image>("Logo")!;
        _customLogo = FindChild<RawImage>("CustomLogoRawImage")!;
        _versionInfo = FindChild<Label>("VersionInfoText")!;
        _root = FindChild("RootNode")!;
        _loadingIcon = FindChild("LoadingIcon")!;
        _loadingIcon.SetActive(false);
        _countdown.SceneObject.SetActive(false);
    }

    /// <summary>In releases for computers, the user agreement is accepted automatically.</summary>
    private void ShowAgreement()
    {
        if (Const.PCReleaseChannel == PCReleaseChannelType.NotPCRelease)
        {
            // Shows the stored answer; a player who has never agreed finds the toggle off.
            _protocolToggle.IsOn = HasAgreed;
            return;
        }

        // Switched off first, so that the change event is always raised.
        _protocolToggle.IsOn = false;
        _protocolToggle.IsOn = true;
    }

    private void OnSelectServer(CEventBaseArgs? args)
    {
        // A server that is being entered cannot be replaced.
        if (_isConnecting || args?.arg is not ServerInfo server)
            return;
        // A state check for the previous server may still be running. If another server is chosen
        // now, LoginServer drops that answer before OnServerState could hide the icon, so it is
        // hidden here.
        _loadingIcon.SetActive(false);
        SetSelectedServerInfo(server);
    }

    private void OnStartGetServerInfos(CEventBaseArgs? args) => StartGetServerInfos();

    /// <summary>
    /// Also clears _isConnecting, so that the player can choose a server and log in again after a
    /// lost connection.
    /// </summary>
    private void OnDisconnected(CEventBaseArgs? args) => ComeBack();

    /// <summary>
    /// Reads the stored answer again instead of relying on the event's argument.
    /// </summary>
    private void OnAgreeUserProtocol(CEventBaseArgs? args) => _protocolToggle.IsOn = HasAgreed;

    private static string Text(string key) => TextHelper.GetConstText(key);

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
