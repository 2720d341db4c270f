/*
 * Logs the player in through two stages: the SDK supplies a message, and the control server
 * answers it with a passport and ticket. loginSDK keeps the callback and starts the SDK; its
 * success event leads to GotoCSLogin, which posts a form, and OnCSLoginFinished judges the reply.
 * Results of the second stage leave through endLogin, which clears the running flag and calls the
 * kept callback. The constructor subscribes to the SDK's events, so the shared instance must exist
 * before they are raised.
 */
using System.Globalization;
using Hearth;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr;

/// <summary>Takes an account from the publisher's SDK through the control server to the login window.</summary>
/// <remarks>The SDK answers through events; the callback of <see cref="loginSDK"/> gets the result of a login.</remarks>
public partial class SDKControler
{
    /// <summary>Codes of the login callback.</summary>
    public const int LoginSucceeded = 2;
    public const int LoginFailed = 3;
    public const int LoginUnreadable = 4;
    public const int LoginCancelled = 5;

    /// <summary>Codes with which others may end a login: silently, or to start it again.</summary>
    public const int LoginSilent = 6;
    public const int LoginAgain = 7;

    /// <summary>A field that the SDK adds for its own use.</summary>
    private const string SdkActionKey = "_LoginAction_";
    private const int KeysOfCancelledLogin = 2;

    private static SDKControler? _instance;

    private OnLoginCallback? _callback;
    private bool _isIniting;
    private bool _isLogining;

    static SDKControler() => Singletons.Register(() => _instance = null);

    private SDKControler()
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SDK_INITED, OnSDKInited);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SDK_LOGINSUCC, OnSDKLogined);
    }

    public delegate void OnLoginCallback(int code, string msg);

    /// <summary>Whether the last login succeeded.</summary>
    public bool IsLoginSuccess { get; private set; }

    private static GlobalConfig Config => GlobalConfig.Instance;

    private static IBridge Bridge => PQOSManager.getOSBridge();

    public static SDKControler getSDKControler() => _instance ??= new SDKControler();

    public void InitSDK()
    {
        // Set before the bridge is called, so that an event raised during the call can still clear
        // it.
        _isIniting = true;
        Bridge.initSDK();
    }

    public bool IsIniting() => _isIniting;

    /// <summary>Whether a login at the control server is running.</summary>
    public bool IsLogining() => _isLogining;

    public void loginSDK(OnLoginCallback callback)
    {
        // Replaces the callback of an earlier call. It is kept after a login ends, so a later
        // endLogin calls it again.
        _callback = callback;
        Bridge.login();
    }

    public void endLogin(int code, string msg)
    {
        // Cleared before the callback, which can then start another login. IsLoginSuccess changes
        // only after the callback returns, so the callback has to go by the code it receives.
        _isLogining = false;
        _callback?.Invoke(code, msg);
        IsLoginSuccess = code == LoginSucceeded;
    }

    /// <summary>Sends the SDK's message to the control server, which returns the account's name and ticket.</summary>
    public void GotoCSLogin(string msg)
    {
        // Stays true until endLogin runs, which both early exits below call as well.
        _isLogining = true;
        if (JsonText.ParseObject(msg) is not { } message)
        {
            endLogin(LoginUnreadable, zr.TextHelper.SDKLoginCancel);
            return;
        }

        // The count includes the SDK's own action field. That field plus one other makes 2 and
        // counts as cancelled; a third field lets the login go on.
        if (message.Count <= KeysOfCancelledLogin)
        {
            endLogin(LoginCancelled, zr.TextHelper.SDKLoginCancel);
            return;
        }

        // A JObject holds each name once, so no duplicate key can stop the conversion. The entries
        // assigned below replace SDK fields of the same name.
        var form = message.Properties().Where(field => field.Name != SdkActionKey)
            .ToDictionary(field => field.Name, field => UrlText.Escape(Convert.ToString(field.Value, CultureInfo.InvariantCulture)!));
        form["extend"] = JsonConvert.SerializeObject(new
        {
            did = UrlText.Escape(Bridge.getSDKDeviceID()),
            idfa = UrlText.Escape(Bridge.GetPhoneIDFA()),
            extc = Bridge.getExtChannel(),
            sdkUserId = Bridge.getOutSdkUserID(),
        });
        form["game_mark"] = Config.GameMark;
        form["net"] = Bridge.getNetType().ToString(CultureInfo.InvariantCulture);
        form["provider"] = Config.Channel;
        form["sub_chn"] = Config.SubChannel;
        HttpRequest.Instance?.POST(Config.CSURLV + "login", form, OnCSLoginFinished);
    }

    public void OnCSLoginFinished(string url, Dictionary<string, string> data, string? error, string reply, object? userData)
    {
        if (!string.IsNullOrEmpty(error))
        {
            GameDebug.LogError("OnCSLoginFinished error: " + error);
            endLogin(LoginFailed, error);
            return;
        }

        // Not logged here: the reply, which holds the ticket.
        GameDebug.Log("CS Login succeed, msg = ");
        // A reply without an envelope goes to the callback as raw text, while a refusal is first
        // turned into a message. A success whose arguments are not an object goes on as an empty
        // account.
        var answer = ControlServerReply.Read(reply);
        if (answer.Envelope == null)
            endLogin(LoginFailed, reply);
        else if (!answer.Succeeded)
            endLogin(LoginFailed, WhyRefused(answer));
        else
            TakeAccount(answer.Args as JObject ?? []);
    }

    /// <summary>
    /// The account is stored in full before endLogin, so the callback already finds the name and
    /// ticket in the configuration. The event for other listeners follows last.
    /// </summary>
    public void OnSDKLoginSucceed(string passport, string ticket)
    {
        Config.LoginInfo.AccName = passport;
        Config.LoginInfo.Ticket = ticket;
        Game.Instance.Account = passport;
        WritePassport(passport);
        GlobalSettings.Instance.LastAccount = passport;
        endLogin(LoginSucceeded, "SUCCESS");
        ClientEventMgr.Fire(ClientEvent.CE_ON_SDK_LOGIN_SUCCESS);
    }

    /// <summary>
    /// Uses the message for the server's error code if the arguments are an object with one, and a
    /// general text otherwise.
    /// </summary>
    private static string WhyRefused(ControlServerReply answer) => answer.Args is JObject refusal && refusal.ContainsKey("code")
        ? ControlServerLogHelper.Instance.GetErrorMsg(refusal.Uint("code"))
        : zr.TextHelper.GetConstText("CS_ERROR_CODE");

    /// <summary>Missing values count as empty. A passport or ticket of another type than text fails the login.</summary>
    private void TakeAccount(JObject account)
    {
        var login = Config.LoginInfo;
        // Status and roll server are stored before the passport and ticket are checked, so they
        // change even if the login then fails.
        login.Status = account.Text("status");
        login.RollServer = account.Uint("roll_server");
        if (Const.PCReleaseChannel == PCReleaseChannelType.QQGame)
            Corvid.QQGameConfig.BlueDiamondInfo = account["blue_info"] as JObject;
        if (!IsTextOrMissing(account["passport"]) || !IsTextOrMissing(account["ticket"]))
        {
            endLogin(LoginFailed, account.Text("error_msg"));
            return;
        }

        GameDebug.Log($"Get status success, sdkname:{Config.SDKName}, passport:{account.Text("passport")}"
            + $", errorMsg:{account.Text("error_msg")}, errorCode:1");
        login.ProviderPassport = account.Text("provider_passport");
        // Gives -1 if the switch is not 1, whatever the binding says; with the switch at 1, a
        // bound phone gives 1 and any other value 0.
        Config.BindMobileState = account.Int("bindMobileSwitch") != 1 ? -1 : account.Int("isBindMobile") == 1 ? 1 : 0;
        OnSDKLoginSucceed(account.Text("passport"), account.Text("ticket"));
        BuriedPointHelper.ReportOnce(BuriedPointConst.firstLogin, "finishlogin_new_morli_fenn_firsttime");
    }

    /// <summary>
    /// A missing key yields null and passes, but an explicit JSON null is a token of type Null and
    /// does not.
    /// </summary>
    private static bool IsTextOrMissing(JToken? value) => value is null or { Type: JTokenType.String };

    /// <summary>Writes the passport to a file that other programs of the publisher read.</summary>
    private static void WritePassport(string passport)
    {
        // A file or access error is only logged, so the login still succeeds without the file.
        try
        {
            SafeFile.WriteAllText(Config.AppResPath + "passport", passport + ";");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError("the passport file cannot be written: " + failure.Message);
        }
    }

    private void OnSDKInited(CEventBaseArgs? args)
    {
        _isIniting = false;
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.SDKInit, "", false);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.boot_sdk);
    }

    private void OnSDKLogined(CEventBaseArgs? args)
    {
        // The event's arguments are not used; the message is fetched from the bridge. If it is
        // empty, nothing is recorded or posted.
        var message = Bridge.getLoginMsg();
        if (message.Length == 0)
            return;

        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.SDKLogin, "", false);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.login_sdk);
        GotoCSLogin(message);
    }
}
