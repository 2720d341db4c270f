using System.Globalization;
using Hearth;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>The client for the operator's control server: registers the device, fetches names, redeems gift codes and sends reports.</summary>
/// <remarks>Each request carries its own callback, so several of one kind may run at once.</remarks>
[ScriptVisible]
public partial class ControlServerLogHelper : Singleton<ControlServerLogHelper>
{
    private static GlobalConfig Config => GlobalConfig.Instance;

    private static GlobalConfig.LoginInfoStruct Login => Config.LoginInfo;

    private static IBridge Bridge => PQOSManager.getOSBridge();

    /// <summary>Text that explains an error code to the player; a general one for unknown codes.</summary>
    public string GetErrorMsg(uint code) =>
        TextHelper.GetConstText("CS_ERROR_CODE_" + code) is { Length: > 0 } text ? text : TextHelper.GetConstText("CS_ERROR_CODE");

    /// <summary>Registers the device; the callback receives true if that worked.</summary>
    public void PostDeviceInit(Action<bool>? callback) => Post("deviceInit", new()
    {
        ["game_mark"] = Config.GameMark,
        ["provider"] = Config.SDKName,
        ["os"] = Config.PlatformName,
        ["os_ver"] = Bridge.getOSVersion(),
        ["imei"] = Bridge.GetPhoneIDFA(),
        ["mac"] = Bridge.getPhoneMAC(),
        ["imsi"] = Bridge.getPhoneIMSI(),
        ["brand"] = "",
        ["mobile"] = Bridge.getPhoneModel(),
        ["app_ver"] = Bridge.getAppVersion(),
        ["cpu_t"] = Bridge.getCPUAPI(),
        ["device_mark"] = Config.DeviceMark,
        ["did"] = Bridge.getSDKDeviceID(),
        ["net"] = Text(Bridge.getNetType()),
        ["ram"] = Bridge.getAvailMemory().ToString("G7", CultureInfo.InvariantCulture),
        ["rom"] = Text(Bridge.getStorageFreeSize()),
    }, OnPostDeviceInitFinished, callback);

    public void OnPostDeviceInitFinished(string url, Dictionary<string, string> data, string? error, string reply, object? userData)
    {
        var answer = ControlServerReply.Read(reply);
        var device = answer.Succeeded ? answer.Args as JObject : null;
        if (device?["device_mark"] is { } mark)
            KeepDeviceMark(mark.ToString());
        (userData as Action<bool>)?.Invoke(device != null);
    }

    private static void KeepDeviceMark(string mark)
    {
        if (mark == Config.DeviceMark)
            return;

        Config.DeviceMark = mark;
        UserPlayerPrefs.Instance.SetString("DeviceMark", mark);
        UserPlayerPrefs.Instance.Save();
    }

    /// <summary>Does nothing before the first scene, because no object that could send exists yet.</summary>
    private static void Post(string endpoint, Dictionary<string, string> form, HttpRequest.POSTCB? finished = null, object? userData = null) =>
        HttpRequest.Instance?.POST(Config.CSURLV + endpoint, form, finished, userData);

    private static string Text(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);
}
