using System.Runtime.InteropServices;
using Hearth;
using Kiln.Protocol;
using zr;
using static BridgeGuard;

/// <summary>The usual bridge: this machine's real facts, and a login that needs no publisher.</summary>
/// <remarks>A failed operation is logged and returns the neutral value.</remarks>
public partial class DesktopBridge : HostWinBridge
{
    private const int Megabyte = 1 << 20;

    public override bool isBridgeEnable() => true;

    /// <summary>Ends this program and starts it again.</summary>
    public override void reboot() => Try(() =>
    {
        Application.Quit();
        Application.Program.StartAgain();
    });

    public override void doAction2SDK(string msg) => Try(() => base.doAction2SDK(msg));

    public override string getPhoneModel() => Ask(() => Application.Device.Model, "");

    public override string getAppVersion() => Application.Program.Version;

    public override string getOSVersion() => Application.Device.OperatingSystem;

    public override string getCPUAPI() => RuntimeInformation.ProcessArchitecture.ToString();

    public override string getPQMachineId() => Ask(() => Application.Device.UniqueId, "");

    public override int getNetType() => Ask(() => (int)Application.Device.Reachability, 0);

    public override int getStorageFreeSize() => Ask(() =>
        (int)Math.Min(new DriveInfo(getGameDocPath()).AvailableFreeSpace / Megabyte, int.MaxValue), 0);

    public override float getAvailMemory() => Ask(() => Application.Device.FreeMemory, 0f);

    public override float getBattery() => Ask(() => Application.Device.BatteryLevel, 0);

    public override bool checkRecordAudioPermission() => Application.Device.MayRecord;

    public override void copyTextToClipboard(string text) => Try(() => base.copyTextToClipboard(text));

    public override void setLocaleLanguage(string lan) => Try(() => base.setLocaleLanguage(lan));

    public override string getGameDocPath() => Ask(base.getGameDocPath, "");

    public override string getGameResPath() => Ask(base.getGameResPath, "");

    public override string getUpdateCheckUrl() =>
        $"{CommonTools.ConvertUrlToHttps(KilnSettings.Current.Platform.UpdateCheckAddress)}?platform={GlobalConfig.Instance.PlatformName}"
        + $"&app_v={getAppVersion()}&device_mark={getPQMachineId()}";

    public override string getUpdateCheckUrlEx() =>
        $"{getUpdateCheckUrl()}&res_v={zpatch.ZPatchManager.Instance.LocalVersion}&res_v=0"
        + $"&server_id={GrayServerManager.Instance.GetLoginServer()}";
}
