using System.Runtime.InteropServices;
using Hearth;
using Kiln.Protocol;
using zr;

/// <summary>The bridge in use: this machine's real facts, and a login that needs no publisher.</summary>
/// <remarks>What fails is logged and answers the neutral value.</remarks>
public partial class DesktopBridge : HostWinBridge
{
    private const int Megabyte = 1 << 20;

    public override bool isBridgeEnable() => true;

    /// <summary>Starts the program anew when this one ends.</summary>
    public override void reboot() => Try(nameof(reboot), () =>
    {
        Application.Quit();
        Application.Program.StartAgain();
    });

    public override void pay(string payInfo) => Try(nameof(pay), () => base.pay(payInfo));

    public override void doAction2SDK(string msg) => Try(nameof(doAction2SDK), () => base.doAction2SDK(msg));

    public override string getPhoneModel() => Ask(nameof(getPhoneModel), () => Application.Device.Model, "");

    public override string getAppVersion() => Application.Program.Version;

    public override string getOSVersion() => Application.Device.OperatingSystem;

    public override string getCPUAPI() => RuntimeInformation.ProcessArchitecture.ToString();

    public override string getPQMachineId() => Ask(nameof(getPQMachineId), () => Application.Device.UniqueId, "");

    public override int getNetType() => Ask(nameof(getNetType), () => (int)Application.Device.Reachability, 0);

    public override int getStorageFreeSize() => Ask(nameof(getStorageFreeSize), () =>
        (int)Math.Min(new DriveInfo(getGameDocPath()).AvailableFreeSpace / Megabyte, int.MaxValue), 0);

    public override float getAvailMemory() => Ask(nameof(getAvailMemory), () =>
    {
        var memory = GC.GetGCMemoryInfo();
        return Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes);
    }, 0f);

    public override float getBattery() => Ask(nameof(getBattery), () => Application.Device.BatteryLevel, 0);

    public override bool checkRecordAudioPermission() => Application.Device.MayRecord;

    public override void copyTextToClipboard(string text) => Try(nameof(copyTextToClipboard), () => base.copyTextToClipboard(text));

    public override void setLocaleLanguage(string lan) => Try(nameof(setLocaleLanguage), () => base.setLocaleLanguage(lan));

    public override string getGameDocPath() => Ask(nameof(getGameDocPath), base.getGameDocPath, "");

    public override string getGameResPath() => Ask(nameof(getGameResPath), base.getGameResPath, "");

    public override string getUpdateCheckUrl() =>
        $"{CommonTools.ConvertUrlToHttps(KilnSettings.Current.Platform.UpdateCheckAddress)}?platform={GlobalConfig.Instance.PlatformName}"
        + $"&app_v={getAppVersion()}&device_mark={getPQMachineId()}";

    public override string getUpdateCheckUrlEx() =>
        $"{getUpdateCheckUrl()}&res_v={zpatch.ZPatchManager.Instance.LocalVersion}&res_v=0"
        + $"&server_id={GrayServerManager.Instance.GetLoginServer()}";

    private static void Try(string operation, Action action) => Ask(operation, () =>
    {
        action();
        return true;
    }, false);

    private static T Ask<T>(string operation, Func<T> answer, T neutral)
    {
        try
        {
            return answer();
        }
        catch (Exception e)
        {
            GameDebug.LogError($"{operation} error: {e.Message}");
            return neutral;
        }
    }
}
