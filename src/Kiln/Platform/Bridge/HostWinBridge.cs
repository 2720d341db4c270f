using Kiln.Protocol;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>The bridge of builds without a publisher's SDK, with fixed answers.</summary>
public class HostWinBridge : ComputerBridge
{
    private static PlatformSettings Settings => KilnSettings.Current.Platform;

    protected override string ResourceFolder => getGameDocPath() + "Resources/";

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

    /// <summary>Only asks the scripts; nothing is ever paid.</summary>
    public override void pay(string payInfo)
    {
        GameDebug.Log("Pay info: " + payInfo);
        PQOSManager.getPQOSManager().IsCanSDKPay(payInfo);
    }

    public override string getPhoneModel() => "Windows";

    public override string getAppVersion() => "0.0.1";

    public override int getNetType() => 1;

    public override int getStorageFreeSize() => 1024;

    public override string getSDKName() => "undefined";

    public override string getSubChannel() => "6727";

    public override string getPQMachineId() => "WinMachineId";

    public override string getUpdateCheckUrl() =>
        $"{Settings.TestServer}/Marshal/v2/servlet/updateCheck?platform=android_ot&app_v=1.6.3&mobile={Settings.TestDeviceName}"
        + "&lib_v=0.0.0&marked=724395956890558&cpu=armeabi-v7a&game_mark=q3-daily&device_mark=e120d305-9d53-92cd-e6fa-962516eda8f3"
        + $"&brand={Settings.TestBrand}&time_stamp=1457424640692&res_v=999999&res_v=999999";

    public override string? getBaseVersionJsonStr() =>
        $$"""{ "size":"11029817","version":"42","md5":"{{Settings.BaseVersionMd5}}"}""";

    public override string? getExVersionJsonStr() =>
        $$"""[{"adler32":"adler32","index":1,"isZip":false,"md5":"{{Settings.ExtraVersionMd5}}","size":2204330,"target":"x_cf.uass","version":42}]""";
}
