using Hearth;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr;

/// <summary>The bridge of builds without a publisher's SDK: fixed answers, and folders below the player's data.</summary>
public class HostWinBridge : NeutralBridge
{
    private const string LanguageKey = "PlayerSetLang";

    private bool _hasTables;

    private static PlatformSettings Settings => KilnSettings.Current.Platform;

    protected virtual string ResourceFolder => getGameDocPath() + "Resources/";

    public static HostWinBridge getInstance() => zr.Singleton<HostWinBridge>.Instance;

    public override bool isBridgeEnable() => false;

    public override string getLoginMsg() => new JObject
    {
        ["version"] = "2",
        ["os"] = "2",
        ["sid"] = Settings.SessionId,
        ["serverid"] = "0",
        ["_LoginAction_"] = "ot",
        ["gameid"] = Settings.GameId,
    }.ToString(Formatting.None);

    public override void logout() => PlatformMessage.Send("FinishedLogout");

    public override void userCenter() => GameDebug.LogError("userCenter");

    public override void vibrate(int milliseconds) => GameDebug.Log("vibrate: " + milliseconds);

    /// <summary>Only asks the scripts; nothing is ever paid.</summary>
    public override void pay(string payInfo)
    {
        GameDebug.Log("Pay info: " + payInfo);
        PQOSManager.getPQOSManager().IsCanSDKPay(payInfo);
    }

    /// <summary>The action "bind" succeeds at once; all others do nothing.</summary>
    public override void doAction2SDK(string msg)
    {
        GameDebug.Log(msg);
        if (JsonText.ParseObject(msg)?["action"] is not JValue { Value: "bind" })
            return;

        GlobalConfig.Instance.BindMobileState = 1;
        ClientEventMgr.Instance.FireEvent(ClientEvent.CE_SDK_BIND_MOBILE_SUC, null);
    }

    public override string getPhoneModel() => "Windows";

    public override string getAppVersion() => "0.0.1";

    public override int getNetType() => 1;

    public override int getStorageFreeSize() => 1024;

    public override string getSDKName() => "undefined";

    public override string getSubChannel() => "6727";

    public override string getPQMachineId() => "WinMachineId";

    public override void copyTextToClipboard(string text) => Application.Device.Clipboard = text;

    public override string getLocaleLanguage() => Application.Preferences.GetText(LanguageKey);

    public override void setLocaleLanguage(string lan)
    {
        Application.Preferences.SetText(LanguageKey, lan);
        Application.Preferences.Save();
    }

    public override string getSDPath() => getGameDocPath();

    public override string getGameDocPath() => Folder(Const.persistentDataPath + "/doc/");

    /// <summary>Brings the tables along when it is first asked for, and again while that fails.</summary>
    public override string getGameResPath()
    {
        var folder = Folder(ResourceFolder);
        _hasTables = _hasTables || BridgeGuard.Try(() => PackagedTables.Install(folder));
        return folder;
    }

    /// <summary>A file beside the program, or none.</summary>
    public override byte[]? loadExternalFileData(string fileName)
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

    public override string getUpdateCheckUrl() =>
        $"{Settings.TestServer}/Marshal/v2/servlet/updateCheck?platform=android_ot&app_v=1.6.3&mobile={Settings.TestDeviceName}"
        + "&lib_v=0.0.0&marked=724395956890558&cpu=armeabi-v7a&game_mark=q3-daily&device_mark=e120d305-9d53-92cd-e6fa-962516eda8f3"
        + $"&brand={Settings.TestBrand}&time_stamp=1457424640692&res_v=999999&res_v=999999";

    public override string? getBaseVersionJsonStr() =>
        $$"""{ "size":"11029817","version":"42","md5":"{{Settings.BaseVersionMd5}}"}""";

    public override string? getExVersionJsonStr() =>
        $$"""[{"adler32":"adler32","index":1,"isZip":false,"md5":"{{Settings.ExtraVersionMd5}}","size":2204330,"target":"x_cf.uass","version":42}]""";

    private static string Folder(string path)
    {
        Directory.CreateDirectory(path);
        return path;
    }
}
