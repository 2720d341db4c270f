using System.Numerics;
using Hearth;

/// <summary>What the game asks of the device, the operating system or a publisher's SDK.</summary>
/// <remarks>
/// Answers are immediate; later results of an SDK arrive as named messages at the object "Core".
/// A query that an edition does not support returns the neutral value of its type.
/// </remarks>
[ScriptVisible]
public interface IBridge
{
    /// <summary>Success is announced by "SDKLoginSuccess".</summary>
    void login();
    int getInitSDKState();

    /// <summary>Completion is announced by "SDKInitFinish".</summary>
    void initSDK();

    /// <summary>JSON object whose fields, except "_LoginAction_", go to the control server.</summary>
    string getLoginMsg();
    void userCenter();
    void pay(string payInfo);
    int installPatch(string patchInfo);
    void exitSDK();
    void reboot();
    void install(string installFilePath);
    void setLoginMsg(string loginMsg);

    string getPhoneModel();
    string getAppVersion();

    /// <summary>Advertising identifier.</summary>
    string GetPhoneIDFA();
    int getNetType();
    int getSDKType();

    /// <summary>In megabytes.</summary>
    int getStorageFreeSize();

    /// <summary>Parts joined by "_"; the second is the application id, the third the channel.</summary>
    string getSDKName();

    /// <summary>In bytes.</summary>
    float getAvailMemory();

    /// <summary>Ends with "/", as do the document, resource and library folders.</summary>
    string getSDPath();
    string getGameDocPath();
    string getGameResPath();
    string getGameLibPath();
    void doNativeCrash();

    /// <summary>Hands one action to the SDK: a JSON object with "action" and "parameter".</summary>
    void doAction2SDK(string msg);
    string getOSVersion();
    string getCPUAPI();
    void vibrate(int milliseconds);
    string getSystemTTFs();
    string getPhoneIMEI();
    string getPhoneMAC();
    string getPhoneIMSI();
    void installEngineAssets(string needDelFile, string needRenameFile);
    string getZipAdler32(string file);
    string getPQMachineId();

    /// <summary>False if the chat program is not installed.</summary>
    bool joinQQGroup(string num);
    void updatePQMachineId(string id);

    /// <summary>True if an SDK answers; without one, the player logs in with a developer account.</summary>
    bool isBridgeEnable();

    /// <summary>True if the SDK has handled the back key.</summary>
    bool checkBackBtnAction();

    /// <summary>Completion is announced by "FinishedLogout".</summary>
    void logout();
    void closeLaucherDialog();

    /// <summary>From 0 to 1.</summary>
    float getBattery();

    /// <summary>Folder of the bundles that came with the program, ending with "/".</summary>
    string getPackageResourcePath();

    /// <summary>Address of the update check, without the installed resource versions and the login server.</summary>
    string getUpdateCheckUrl();

    /// <summary>Address of the update check, with the installed resource versions and the login server.</summary>
    string getUpdateCheckUrlEx();

    /// <summary>JSON object with a text "version", or null.</summary>
    string? getBaseVersionJsonStr();

    /// <summary>JSON array whose first element has a number "version", or null.</summary>
    string? getExVersionJsonStr();
    void onTDLogin(string accoundID);
    void onTDCreateRole(string roleName);

    /// <summary>An address and its family joined by "&amp;&amp;", or null.</summary>
    string? getIPv6(string mHost);
    void openWebView(string url);
    string? getNotifyURL();
    void setNotifyURL(string url);
    void registerFCM();
    void registerPush();
    void setTag(string tag);
    void registerPush(string account);

    string getAndroidId();
    string getBrand();
    string getManufacturer();
    string getServiceMark();
    bool hasNotch();
    Vector2 getNotchSize();

    /// <summary>A file that came with the program, or null.</summary>
    [ScriptHidden]
    byte[]? loadExternalFileData(string fileName);
    long getStartTimeStamp();
    void copyTextToClipboard(string text);

    /// <summary>If above 0, overrides the application id in the SDK name.</summary>
    int getAppID();

    /// <summary>If not empty, overrides the channel in the SDK name.</summary>
    string getCurrChannel();
    string getSubChannel();
    string getExtChannel();
    bool isOpenBindMobileActivity();
    bool isBindMobile();
    long getSdkID();
    string getSdkUserID();

    /// <summary>Name of a language setting, such as "ASIAN_ENGLISH".</summary>
    string getLocaleLanguage();
    void setLocaleLanguage(string lan);

    string getSDKDeviceID();
    string getSDKVersionName();
    string getOperator();
    int isRoot();
    string getTimeZone();
    int getWindowWidth();
    int getWindowHeigh();
    int getAPILevel();
    string getLocalIpAddress();
    string getWifiName();
    string getPhoneIDFV();
    void brightlineEventWithAction(string msg);
    string getXgAccessId();
    void log2OSCmd(string tag, string msg);
    string getOutSdkUserID();
    bool checkRecordAudioPermission();
    void requestRecordAudioPermission();
    void openKestrelUserAgreement();
    void openKestrelPrivacy();
}
