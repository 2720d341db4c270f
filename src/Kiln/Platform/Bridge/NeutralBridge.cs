using System.Numerics;
using Hearth;
using zr;

/// <summary>Answers for operations that an edition does not support: what the engine knows anyway, else the neutral value.</summary>
public abstract class NeutralBridge : IBridge
{
    public abstract bool isBridgeEnable();
    public abstract string getLoginMsg();
    public abstract string getPhoneModel();
    public abstract string getAppVersion();
    public abstract string getSDKName();
    public abstract string getUpdateCheckUrl();

    public virtual int getInitSDKState() => 1;
    public virtual float getBattery() => 1;
    public virtual int getWindowWidth() => Application.Screen.Width;
    public virtual int getWindowHeigh() => Application.Screen.Height;
    public virtual string getLocalIpAddress() => NetworkManager.Instance.GetIpAddress();
    public virtual string getPackageResourcePath() => Application.Folders.Packaged + Const.BUNDLE_FOLDER + "/";

    public virtual void onTDLogin(string accoundID) => GameDebug.Log("onTDLogin : " + accoundID);
    public virtual void onTDCreateRole(string roleName) => GameDebug.Log("onTDCreateRole : " + roleName);
    public virtual void openWebView(string url) => GameDebug.Log("openWebView   : " + url);
    public virtual void registerPush() => GameDebug.Log("int register Push ");
    public virtual void setTag(string tag) => GameDebug.Log("setTag   : " + tag);
    public virtual void registerPush(string account) => GameDebug.Log("registerPush & account   : " + account);

    public virtual void login() { }
    public virtual void logout() { }
    public virtual void initSDK() { }
    public virtual void userCenter() { }
    public virtual void pay(string payInfo) { }
    public virtual void doAction2SDK(string msg) { }
    public virtual void vibrate(int milliseconds) { }
    public virtual void copyTextToClipboard(string text) { }
    public virtual void setLocaleLanguage(string lan) { }
    public virtual void exitSDK() { }
    public virtual void reboot() { }
    public virtual void install(string installFilePath) { }
    public virtual void setLoginMsg(string loginMsg) { }
    public virtual void doNativeCrash() { }
    public virtual void installEngineAssets(string needDelFile, string needRenameFile) { }
    public virtual void updatePQMachineId(string id) { }
    public virtual void closeLaucherDialog() { }
    public virtual void setNotifyURL(string url) { }
    public virtual void registerFCM() { }
    public virtual void brightlineEventWithAction(string msg) { }
    public virtual void log2OSCmd(string tag, string msg) { }
    public virtual void requestRecordAudioPermission() { }
    public virtual void openKestrelUserAgreement() { }
    public virtual void openKestrelPrivacy() { }

    public virtual string GetPhoneIDFA() => "";
    public virtual string getSDPath() => "";
    public virtual string getGameDocPath() => "";
    public virtual string getGameResPath() => "";
    public virtual string getGameLibPath() => "";
    public virtual string getOSVersion() => "";
    public virtual string getCPUAPI() => "";
    public virtual string getSystemTTFs() => "";
    public virtual string getPhoneIMEI() => "";
    public virtual string getPhoneMAC() => "";
    public virtual string getPhoneIMSI() => "";
    public virtual string getZipAdler32(string file) => "";
    public virtual string getUpdateCheckUrlEx() => "";
    public virtual string getPQMachineId() => "";
    public virtual string getSubChannel() => "";
    public virtual string getLocaleLanguage() => "";
    public virtual string getAndroidId() => "";
    public virtual string getBrand() => "";
    public virtual string getManufacturer() => "";
    public virtual string getServiceMark() => "";
    public virtual string getCurrChannel() => "";
    public virtual string getExtChannel() => "";
    public virtual string getSdkUserID() => "";
    public virtual string getSDKDeviceID() => "";
    public virtual string getSDKVersionName() => "";
    public virtual string getOperator() => "";
    public virtual string getTimeZone() => "";
    public virtual string getWifiName() => "";
    public virtual string getPhoneIDFV() => "";
    public virtual string getXgAccessId() => "";
    public virtual string getOutSdkUserID() => "";

    public virtual string? getIPv6(string mHost) => null;
    public virtual string? getNotifyURL() => null;
    public virtual string? getBaseVersionJsonStr() => null;
    public virtual string? getExVersionJsonStr() => null;
    public virtual byte[]? loadExternalFileData(string fileName) => null;

    public virtual int installPatch(string patchInfo) => 0;
    public virtual int getNetType() => 0;
    public virtual int getStorageFreeSize() => 0;
    public virtual int getSDKType() => 0;
    public virtual float getAvailMemory() => 0;
    public virtual long getStartTimeStamp() => 0;
    public virtual int getAppID() => 0;
    public virtual long getSdkID() => 0;
    public virtual int isRoot() => 0;
    public virtual int getAPILevel() => 0;
    public virtual Vector2 getNotchSize() => Vector2.Zero;

    public virtual bool joinQQGroup(string num) => false;
    public virtual bool checkBackBtnAction() => false;
    public virtual bool hasNotch() => false;
    public virtual bool isOpenBindMobileActivity() => false;
    public virtual bool isBindMobile() => false;
    public virtual bool checkRecordAudioPermission() => false;

    public virtual string getRunningTasks() => "";
}
