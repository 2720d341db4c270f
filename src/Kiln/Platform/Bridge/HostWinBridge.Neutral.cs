/// <remarks>This half is what such a build does not serve: neutral answers.</remarks>
public partial class HostWinBridge
{
    public virtual void vibrate(int milliseconds) => GameDebug.Log("vibrate: " + milliseconds);
    public virtual void onTDLogin(string accoundID) => GameDebug.Log("onTDLogin : " + accoundID);
    public virtual void onTDCreateRole(string roleName) => GameDebug.Log("onTDCreateRole : " + roleName);
    public virtual void openWebView(string url) => GameDebug.Log("openWebView   : " + url);
    public virtual void registerPush() => GameDebug.Log("int register Push ");
    public virtual void setTag(string tag) => GameDebug.Log("setTag   : " + tag);
    public virtual void registerPush(string account) => GameDebug.Log("registerPush & account   : " + account);

    public virtual void login() { }
    public virtual void initSDK() { }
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
    public virtual string getGameLibPath() => "";
    public virtual string getOSVersion() => "";
    public virtual string getCPUAPI() => "";
    public virtual string getSystemTTFs() => "";
    public virtual string getPhoneIMEI() => "";
    public virtual string getPhoneMAC() => "";
    public virtual string getPhoneIMSI() => "";
    public virtual string getZipAdler32(string file) => "";
    public virtual string getUpdateCheckUrlEx() => "";
    public virtual string? getIPv6(string mHost) => null;
    public virtual string? getNotifyURL() => null;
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

    public virtual int installPatch(string patchInfo) => 0;
    public virtual int getSDKType() => 0;
    public virtual float getAvailMemory() => 0;
    public virtual long getStartTimeStamp() => 0;
    public virtual int getAppID() => 0;
    public virtual long getSdkID() => 0;
    public virtual int isRoot() => 0;
    public virtual int getAPILevel() => 0;

    public virtual bool joinQQGroup(string num) => false;
    public virtual bool checkBackBtnAction() => false;
    public virtual bool hasNotch() => false;
    public virtual bool isOpenBindMobileActivity() => false;
    public virtual bool isBindMobile() => false;
    public virtual bool checkRecordAudioPermission() => false;

    public virtual string getRunningTasks() => "";
}
