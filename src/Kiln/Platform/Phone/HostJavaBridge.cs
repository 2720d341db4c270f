using Hearth;
using Kiln;
using zpatch;
using zr;

/// <summary>The bridge of the phones with Java: nearly every operation is one static call into the publisher's classes.</summary>
/// <remarks>The operations in this file pass a failure on to their caller.</remarks>
public sealed partial class HostJavaBridge : IBridge
{
    public const string JAVA_CLASS_NAME = "com.ortal.pq.vantor.bridge.GameBridge";
    public const string JAVA_CLASS_NAME_NEW_BRIDGE = "com.talvik.bridge.BackDoor";
    public const string JAVA_PUSH_CLASS_NAME = "com.talvik.push.PushBridge";
    public const string JAVA_CLIPBOARD_CLASS_NAME = "com.ortal.pq.vantor.bridge.PQClipboard";
    public const string JAVA_LOG_CLASS_NAME = "android.util.Log";
    private const string WebViewClass = "com.ortal.pq.vantor.WebViewBridge";

    public HostJavaBridge() => GameDebug.Log("HostJavaBridge init");

    private static bool HasGameBridge => Java.Calls.HasClass(JAVA_CLASS_NAME);

    public static HostJavaBridge getInstance() => Singleton<HostJavaBridge>.Instance;

    public void initSDK()
    {
        if (HasGameBridge)
            Call("pqGotoInitSDKJNI");
    }

    public int getInitSDKState()
    {
        if (HasGameBridge)
            return Call<int>("pqGetInitSDKState");
        Log.Error(JAVA_CLASS_NAME + " class is null");
        return 0;
    }

    public void login()
    {
        if (HasGameBridge)
            Call("pqGotoLoginJNI");
    }

    /// <summary>Without an SDK, the logout is finished at once.</summary>
    public void logout()
    {
        if (!GlobalConfig.Instance.IsEnterSDK)
        {
            PlatformMessage.Send("FinishedLogout");
            return;
        }

        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.StartLogout, "", true);
        Call("logout");
    }

    public void pay(string payInfo)
    {
        if (PQOSManager.getPQOSManager().IsCanSDKPay(payInfo))
            Java.Call(JAVA_CLASS_NAME_NEW_BRIDGE, "pay", payInfo);
    }

    public bool checkBackBtnAction()
    {
        if (!Call<bool>("isNeedBackBtnAction"))
            return false;
        Call("doBackBtnAction");
        return true;
    }

    public void openWebView(string url)
    {
        GameDebug.Log("openWebView   : " + url);
        Java.Call(WebViewClass, "openWebView", url);
    }

    /// <summary>The encrypted form names the platform of phones without Java, as the update service expects.</summary>
    public string getUpdateCheckUrlEx()
    {
        var isInPacks = ZPatchConfig.IsFirstBinPatchPlatform() || ZPatchConfig.IsExtendBinPatchPlatform();
        var versions =
            $"&res_v={(isInPacks ? 0 : ZPatchManager.Instance.LocalVersion)}&res_v=0&server_id={GrayServerManager.Instance.GetLoginServer()}";
        if (!GlobalConfig.Instance.IsUserEncryptUrl)
            return getUpdateCheckUrl() + versions;

        var query = PhoneUpdateQuery.For(PQOSManager.getOSBridge().getSDKName()) + versions;
        return $"{GlobalConfig.Instance.CSURLV}WPRDCheck2?sign={UrlText.Escape(Utils.AES.Encode(query, Const.CS_URL_KEY, Const.CS_URL_IV))}";
    }

    public string getLoginMsg() => Call<string>("getLoginMsgJNI");
    public void setLoginMsg(string loginMsg) => Call("setLoginMsgJNI", loginMsg);
    public void userCenter() => Call("pqGotoHomeJNI");
    public void exitSDK() => Call("pqGotoExitSDKJNI");
    public void reboot() => Call("pqRebootJNI");
    public int getSDKType() => Call<int>("getSDKTypeJNI");
    public string getSDKName() => Call<string>("getSDKNameJNI");
    public void doAction2SDK(string msg) => Call("doAction2SDKJNI", msg);
    public void doNativeCrash() => Call("doNativeCrash4JNI");
    public bool joinQQGroup(string num) => Call<bool>("joinQQGroup", num);

    public int installPatch(string patchInfo) => Call<int>("installPatch", patchInfo);
    public void install(string installFilePath) => Call("pqInstallAPKJNI", installFilePath);
    public void installEngineAssets(string needDelFile, string needRenameFile) => Call("installEngineAssets", needDelFile, needRenameFile);
    public string getAppVersion() => Call<string>("getAppVersionJNI");
    public string getUpdateCheckUrl() => Call<string>("getUpdateCheckUrl");
    public string? getBaseVersionJsonStr() => Call<string>("getBaseVersionJsonStr");
    public string? getExVersionJsonStr() => Call<string>("getExVersionJsonStr");
    public string getZipAdler32(string file) => Call<string>("getZipAdler32", file);

    public string getSDPath() => Call<string>("getSDPathJNI") + "/";
    public string getGameDocPath() => Call<string>("getGameDocPathJNI");
    public string getGameResPath() => Call<string>("getGameResPathJNI");
    public string getGameLibPath() => Call<string>("getGameLibPathJNI");
    public string getPackageResourcePath() => $"{Call<string>("getPackageResourcePath")}/!/assets{Const.BUNDLE_FOLDER}/";

    public string getPhoneModel() => TextOrZero("getPhoneModelJNI");
    public string getPhoneIMEI() => TextOrZero("getPhoneIMEI");
    public string getPhoneMAC() => TextOrZero("getPhoneMAC");
    public string getPhoneIMSI() => TextOrZero("getPhoneIMSI");
    public string getAndroidId() => Call<string>("getAndroidId");
    public string getBrand() => Call<string>("getBrand");
    public string getOSVersion() => Call<string>("getOSVersion");
    public string getCPUAPI() => Call<string>("getCPUAPI");
    public string getSystemTTFs() => Call<string>("getSystemTTFs");
    public string getRunningTasks() => Call<string>("getRunningTasks");
    public string getPQMachineId() => Call<string>("getPQMachineId");
    public void updatePQMachineId(string id) => Call("updatePQMachineId", id);
    public int getNetType() => Call<int>("getNetTypeJNI");
    public int getStorageFreeSize() => Call<int>("getStorageFreeSizeJNI");
    public float getAvailMemory() => Call<float>("getAvailMemoryJNI");
    public float getBattery() => Call<float>("getBattery");
    public void log2OSCmd(string tag, string msg) => Java.Call<int>(JAVA_LOG_CLASS_NAME, "i", tag, msg);

    /// <summary>Sent as an action that is just the number.</summary>
    public void vibrate(int milliseconds) => Call("doAction2SDKJNI", milliseconds);

    public string? getNotifyURL() => Call<string>("getNotifyURL");
    public void setNotifyURL(string url) => Call("setNotifyURL", url);
    public void registerPush() => Java.Call(JAVA_PUSH_CLASS_NAME, "registerPush");
    public void registerPush(string account) => Java.Call(JAVA_PUSH_CLASS_NAME, "registerPush", account);
    public void setTag(string tag) => Java.Call(JAVA_PUSH_CLASS_NAME, "setTag", tag);

    // These need no Java.
    public string GetPhoneIDFA() => "";
    public string getPhoneIDFV() => "";
    public string? getIPv6(string mHost) => null;
    public string getLocalIpAddress() => NetworkManager.Instance.GetIpAddress();
    public void onTDLogin(string accoundID) => GameDebug.Log("onTDLogin : " + accoundID);
    public void onTDCreateRole(string roleName) => GameDebug.Log("onTDCreateRole : " + roleName);
    public void closeLaucherDialog() { }

    private static void Call(string method, params object[] arguments) => Java.Call(JAVA_CLASS_NAME, method, arguments);

    private static T Call<T>(string method, params object[] arguments) => Java.Call<T>(JAVA_CLASS_NAME, method, arguments);

    private static string TextOrZero(string method) => Call<string?>(method) is { Length: > 0 } text ? text : "0";
}
