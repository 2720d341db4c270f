using System.Numerics;
using Hearth;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr;

/// <summary>The bridge of builds without a publisher's SDK: fixed answers, and folders below the player's data.</summary>
public partial class HostWinBridge : IBridge
{
    private const string LanguageKey = "PlayerSetLang";

    private string? _resourceFolder;

    private static PlatformSettings Settings => KilnSettings.Current.Platform;

    public static HostWinBridge getInstance() => zr.Singleton<HostWinBridge>.Instance;

    public virtual int getInitSDKState() => 1;

    public virtual bool isBridgeEnable() => false;

    public virtual string getLoginMsg() => new JObject
    {
        ["version"] = "2",
        ["os"] = "2",
        ["sid"] = Settings.SessionId,
        ["serverid"] = "0",
        ["_LoginAction_"] = "ot",
        ["gameid"] = Settings.GameId,
    }.ToString(Formatting.None);

    public virtual void logout() => TellCore("FinishedLogout");

    public virtual void userCenter() => GameDebug.LogError("userCenter");

    /// <summary>Only asks the scripts; nothing is ever paid.</summary>
    public virtual void pay(string payInfo)
    {
        GameDebug.Log("Pay info: " + payInfo);
        PQOSManager.getPQOSManager().IsCanSDKPay(payInfo);
    }

    /// <summary>The action "bind" succeeds at once; all others do nothing.</summary>
    public virtual void doAction2SDK(string msg)
    {
        GameDebug.Log(msg);
        if (JsonText.ParseObject(msg)?["action"] is not JValue { Value: "bind" })
            return;

        GlobalConfig.Instance.BindMobileState = 1;
        ClientEventMgr.Instance.FireEvent(ClientEvent.CE_SDK_BIND_MOBILE_SUC, null);
    }

    public virtual string getPhoneModel() => "Windows";

    public virtual string getAppVersion() => "0.0.1";

    public virtual int getNetType() => 1;

    public virtual int getStorageFreeSize() => 1024;

    public virtual string getSDKName() => "undefined";

    public virtual string getSubChannel() => "6727";

    public virtual string getPQMachineId() => "WinMachineId";

    public virtual float getBattery() => 1;

    public virtual int getWindowWidth() => Application.Screen.Width;

    public virtual int getWindowHeigh() => Application.Screen.Height;

    public virtual Vector2 getNotchSize() => Vector2.Zero;

    public virtual string getLocalIpAddress() => NetworkManager.Instance.GetIpAddress();

    public virtual void copyTextToClipboard(string text) => Application.Device.Clipboard = text;

    public virtual string getLocaleLanguage() => Application.Preferences.GetText(LanguageKey);

    public virtual void setLocaleLanguage(string lan)
    {
        Application.Preferences.SetText(LanguageKey, lan);
        Application.Preferences.Save();
    }

    public virtual string getSDPath() => getGameDocPath();

    public virtual string getGameDocPath() => Folder(Const.persistentDataPath + "/doc/");

    /// <summary>Brings the tables along when it is first asked for.</summary>
    public virtual string getGameResPath()
    {
        if (_resourceFolder == null)
        {
            var folder = Folder(getGameDocPath() + "Resources/");
            PackagedTables.Install(folder);
            _resourceFolder = folder;
        }

        return _resourceFolder;
    }

    public virtual string getPackageResourcePath() => Application.Folders.Packaged + Const.BUNDLE_FOLDER + "/";

    /// <summary>A file beside the program, or none.</summary>
    public virtual byte[]? loadExternalFileData(string fileName)
    {
        try
        {
            return Folders.Find(Application.Folders.Data + "/..", fileName) is { } path ? File.ReadAllBytes(path) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public virtual string getUpdateCheckUrl() =>
        $"{Settings.TestServer}/Marshal/v2/servlet/updateCheck?platform=android_ot&app_v=1.6.3&mobile={Settings.TestDeviceName}"
        + "&lib_v=0.0.0&marked=724395956890558&cpu=armeabi-v7a&game_mark=q3-daily&device_mark=e120d305-9d53-92cd-e6fa-962516eda8f3"
        + $"&brand={Settings.TestBrand}&time_stamp=1457424640692&res_v=999999&res_v=999999";

    public virtual string? getBaseVersionJsonStr() =>
        $$"""{ "size":"11029817","version":"42","md5":"{{Settings.BaseVersionMd5}}"}""";

    public virtual string? getExVersionJsonStr() =>
        $$"""[{"adler32":"adler32","index":1,"isZip":false,"md5":"{{Settings.ExtraVersionMd5}}","size":2204330,"target":"x_cf.uass","version":42}]""";

    /// <summary>Platform messages reach the game through its root object; scenes may have others of that name.</summary>
    protected static void TellCore(string message) =>
        (MainGame.CoreObject ?? SceneObject.Find("Core"))?.SendMessage("SystemMessage", message);

    private static string Folder(string path)
    {
        Directory.CreateDirectory(path);
        return path;
    }
}
