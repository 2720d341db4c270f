/*
 * Answers the game's calls for login, payment, restart, version files and device data on a
 * computer, mostly by passing them to SDKManager, a channel's manager or the platform. A login
 * runs through callbacks: OnLoggedIn stores the account as JSON and announces it, after which
 * getLoginMsg returns it, while OnLoginFailed shows a notice that leads back to login.
 * Const.PCReleaseChannel decides how reboot works and which names and ids are reported.
 */
using System.Collections;
using Corvid;
using Hearth;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr;

/// <summary>The bridge of the edition for computers: login and payments go to the publisher through the release channel.</summary>
/// <remarks>Works only after <see cref="PcEdition"/> has set up the channel. Failures reach the caller.</remarks>
public sealed class HostPCReleaseBridge : ComputerBridge
{
    private const int LongestModel = 45;

    /// <summary>
    /// JSON of the last login that brought an account; empty from the start of a login until then.
    /// </summary>
    private string _loginMsg = "";
    /// <summary>
    /// Null until the file has been found, so a missing file is looked for again at the next call.
    /// Text once read is kept, and later changes on disk go unseen.
    /// </summary>
    private string? _baseVersion;
    private string? _exVersion;

    public HostPCReleaseBridge() => GameDebug.Log("HostPCReleaseBridge init");

    protected override string ResourceFolder => Const.persistentDataPath + "/";

    /// <summary>
    /// Fetched at each use and not kept here. The ! only silences the compiler: without a
    /// configuration, reading a member of it throws.
    /// </summary>
    private static Corvid.SDKConfig Sdk => SDKManager.Instance.GetConfig()!;

    public static HostPCReleaseBridge getInstance() => Singleton<HostPCReleaseBridge>.Instance;

    public override bool isBridgeEnable() => true;

    /// <summary>The publisher's layer is already set up; this only reports it, at the end of the frame.</summary>
    public override void initSDK() => MainGame.GlobalComp!.StartRoutine(ReportReady());

    public override void login()
    {
        // Otherwise getLoginMsg would still return the earlier account after this login fails.
        _loginMsg = "";
        SDKManager.Instance.LoginSDK(OnLoggedIn, OnLoginFailed);
    }

    public override string getLoginMsg() => _loginMsg;

    public override void pay(string payInfo)
    {
        // If this check refuses, no payment is started, and pay itself returns nothing that tells
        // the caller.
        if (PQOSManager.getPQOSManager().IsCanSDKPay(payInfo))
            SDKManager.Instance.Pay(payInfo);
    }

    public override void reboot()
    {
        Log.Info("reboot");
        switch (Const.PCReleaseChannel)
        {
            case PCReleaseChannelType.QQGame:
                QQGameManager.Instance.ReqestNewConnection();
                break;
            case PCReleaseChannelType._Nimbo:
                _NimboManager.Instance.Reboot();
                break;
            default:
                PcEdition.ForceQuit();
                // StartAgain runs while the text for the log is built, so removing this line would
                // also remove the restart. It comes after ForceQuit, which therefore has to return
                // before the process ends.
                Log.Info("HostPCReleaseBridge.Reboot, FileName:" + Application.Program.StartAgain());
                break;
        }
    }

    public override void doAction2SDK(string msg)
    {
        // The base class gets every message first. Only openBlueDiamond needs more here; text that
        // is not a JSON object goes no further than the check below.
        base.doAction2SDK(msg);
        if (JsonText.ParseObject(msg) is not { } action || action.Text("action") != "openBlueDiamond")
            return;

        var config = GlobalConfig.Instance;
        var info = new JObject
        {
            ["gameMark"] = config.GameMark,
            ["account"] = config.LoginInfo.AccName,
            ["roleId"] = config.LoginInfo.RId,
            ["serverId"] = config.LoginInfo.ServerInfo?.SId ?? 0,
        };
        // The parameter is itself JSON text inside the message. If it is {"duration":3}, info gets
        // the text "3"; if the parameter or its duration is missing, the field is left out.
        if (JsonText.ParseObject(action.Text("parameter"))?["duration"] is { } duration)
            info["duration"] = duration.ToString();
        SDKManager.Instance.OpenBlueDiamond(info.ToString(Formatting.None));
    }

    /// <summary>Channel, application and the publisher's number of the channel, joined by "_".</summary>
    public override string getSDKName()
    {
        // Both 360 channels share one name. With application 7 and channel number 12, _360_2 gives
        // 360_7_12; without this step it would give 360_2_7_12, which has one part too many.
        var channel = Const.PCReleaseChannel == PCReleaseChannelType._360_2 ? PCReleaseChannelType._360 : Const.PCReleaseChannel;
        return $"{channel.ToString().ToLowerInvariant().Trim('_')}_{getAppID()}_{getCurrChannel()}";
    }

    /// <summary>
    /// The player's id on the channel's own platform, whereas getSdkUserID reads the one in the
    /// publisher's configuration. Channels not named here give an empty text.
    /// </summary>
    public override string getOutSdkUserID() => Const.PCReleaseChannel switch
    {
        PCReleaseChannelType.QQGame => QQGameConfig.OpenID,
        PCReleaseChannelType._Nimbo => _NimboConfig.UId,
        PCReleaseChannelType.Steam => SteamConfig.SteamIDString,
        PCReleaseChannelType._360 or PCReleaseChannelType._360_2 => CorvidConfig.UId,
        _ => "",
    };

    /// <summary>Computers get the resources of the phones. The values are not escaped.</summary>
    public override string getUpdateCheckUrl() =>
        $"{GlobalConfig.HostURL}v1/updateCheck?platform=android_{getSDKName()}&app_v={getAppVersion()}&mobile={getPhoneModel()}&lib_v=0.0.0"
        + $"&marked={getPhoneMAC()}&cpu={getCPUAPI()}&game_mark={GlobalConfig.Instance.GameMark}&device_mark={GlobalConfig.Instance.DeviceMark}"
        + $"&brand={getBrand()}&net={getNetType()}&time_stamp={DateHelper.GetTimestampMillis(DateTime.Now)}&res_v=0&res_v=0";

    public override string? getBaseVersionJsonStr() => _baseVersion ??= ReadResource("res1_config.json");
    public override string? getExVersionJsonStr() => _exVersion ??= ReadResource("ExVersion.json");

    public override int getAppID() => Sdk.AppId;
    public override string getCurrChannel() => Sdk.Gcid;
    public override string getSubChannel() => Sdk.SubChannel;
    public override string getExtChannel() => Sdk.ExtChannel;
    public override long getSdkID() => Sdk.UserId;
    public override string getSdkUserID() => Sdk.ChannelUserId;
    public override string getSDKVersionName() => Sdk.Version;
    public override int getSDKType() => 1;

    /// <summary>
    /// A model of 50 characters is cut to its first 45; one of up to 45 is returned whole.
    /// </summary>
    public override string getPhoneModel() => getBrand() is { Length: > LongestModel } model ? model[..LongestModel] : getBrand();
    public override string getBrand() => Application.Device.Model;
    public override string getManufacturer() => Application.Device.Model;
    public override string getAppVersion() => Application.Program.Version;
    public override string getOSVersion() => Application.Device.OperatingSystem;
    public override string getCPUAPI() => Application.Device.ProcessorType;
    public override int getNetType() => (int)Application.Device.Reachability;
    public override float getAvailMemory() => Application.Device.FreeMemory;
    public override int getStorageFreeSize() => 10_240_000;
    public override string getPhoneMAC() => DeviceInfoUtil.GetMac();
    public override string getSDKDeviceID() => DeviceInfoUtil.GetDid();

    /// <summary>0 while the configuration is being constructed, which reads this value first.</summary>
    public override long getStartTimeStamp() => GlobalConfig.Existing?.StartTimeStamp ?? 0;

    public override void brightlineEventWithAction(string msg) => BrightlineManager.Instance.BrightlineReportEvent(msg);
    public override void openWebView(string url) => OpenUrl(url);
    public void OpenUrl(string url) => Application.Program.OpenAddress(url);

    public string getMapJsonName() => "map.json";
    public string getUpdatePatchUrl() => "";
    public string getUpdatePatchParam() => "";
    public string getFakeUserID() => "";
    public void StartApp(string packageName, bool isExitThisApp) { }
    public void TakePhotoFromCamera(string saveDir, string saveFileName) { }
    public void TakePhotoFromStorage(string saveDir, string saveFileName) { }

    private static IEnumerator ReportReady()
    {
        // Waiting keeps the message from being sent from within the call to initSDK.
        yield return Wait.EndOfFrame;
        PlatformMessage.Send("SDKInitFinish");
    }

    private static void ReportLogin(bool succeeded, string why)
    {
        BrightlineManager.Instance.BrightlineReportKestrelSDKLoginResultEvent(succeeded ? 1 : 0, why);
        BrightlineManager.Instance.BrightlineReportKestrelSDKLoginCallBackResultEvent();
    }

    /// <summary>
    /// The account may be null. Then no login text is stored and SDKLoginSuccess is not sent, but
    /// the success is still reported.
    /// </summary>
    private void OnLoggedIn(JObject? account)
    {
        if (account is not null)
        {
            // Must be set before SDKLoginSuccess is sent, so that a receiver can fetch it with
            // getLoginMsg. The property names become the keys of the JSON, so renaming one changes
            // the message.
            _loginMsg = JsonConvert.SerializeObject(new
            {
                userID = account.Long("userId"),
                token = account.Text("token"),
                appID = Sdk.AppId,
                device_mark = GlobalConfig.Instance.DeviceMark,
                _LoginAction_ = "kestrelLogin",
            });
            BrightlineManager.Instance.BrightlineReportKestrelSDKLogin(account.Long("rtime"), account.Int("new"), 0);
            PlatformMessage.Send("SDKLoginSuccess");
        }

        ReportLogin(succeeded: true, "");
    }

    /// <summary>Tells the player why the login failed, and then begins another one.</summary>
    private void OnLoginFailed(string message)
    {
        // Gives both the report and the notice a reason when the publisher sends none.
        if (string.IsNullOrEmpty(message))
            message = zr.TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_35");
        ReportLogin(succeeded: false, message);
        // The callback ignores its argument and calls login, so a login that keeps failing
        // repeats, with one notice each time.
        zr.ui.UIWidgetHelp.Instance.ShowNoticeDlg(string.Format(zr.TextHelper.GetConstText("QQGAME_SDK_LOGIN_FAIL"), message), _ => login());
    }

    /// <summary>
    /// The name is appended as it is, so getGameResPath has to end with a separator. Null means
    /// that the file does not exist; a read that fails throws.
    /// </summary>
    private string? ReadResource(string name) => File.Exists(getGameResPath() + name) ? File.ReadAllText(getGameResPath() + name) : null;
}
