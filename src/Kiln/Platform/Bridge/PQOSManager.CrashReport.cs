using System.Globalization;
using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;

public partial class PQOSManager
{
    /// <summary>Versions of the resources that came with the program; "0" before the crash reporter is set up.</summary>
    public string Res1Version { get; private set; } = "0";
    public string Res2Version { get; private set; } = "0";

    /// <summary>Called once, at the start of the program.</summary>
    public void InitCrashReportSDK()
    {
        CrashReporter.SwitchOn();
        CrashReporter.Fact("crash reporter is on");
        ReadVersions();
        foreach (var (key, value) in DeviceFacts())
            CrashReporter.Fact($"{key}:{value}");
    }

    public void SetUserId(string user_id) => CrashReporter.UserId = user_id;

    private void ReadVersions()
    {
        if (JsonText.ParseObject(_bridge.getBaseVersionJsonStr()) is { } main)
            Res1Version = (string?)main["version"] ?? "0";
        if (JsonText.ParseArray(_bridge.getExVersionJsonStr()) is [JObject extra, ..]
            && extra["version"] is { Type: JTokenType.Integer or JTokenType.Float } version)
            Res2Version = ((long)(double)version).ToString(CultureInfo.InvariantCulture);
    }

    private (string, object)[] DeviceFacts()
    {
        var device = Application.Device;
        var graphics = device.Graphics;
        return
        [
            ("solution", $"{Application.Screen.Width}x{Application.Screen.Height}"),
            ("deviceModel", device.Model),
            ("deviceName", device.Name),
            ("deviceType", device.HasTouches ? "Handheld" : "Desktop"),
            ("deviceUId", device.UniqueId),
            ("systemMemorySize", device.MemoryMegabytes),
            ("gDeviceID", graphics.Id),
            ("gDeviceName", graphics.Name),
            ("gDeviceType", graphics.Type),
            ("gDeviceVendor", graphics.Vendor),
            ("gDeviceVendorID", graphics.VendorId),
            ("gDeviceVersion", graphics.Version),
            ("gMemorySize", graphics.MemoryMegabytes),
            ("gShaderLevel", graphics.ShaderLevel),
            ("processorCount", device.ProcessorCount),
            ("processorFrequency", device.ProcessorMegahertz),
            ("processorType", device.ProcessorType),
            ("res1_version", Res1Version),
            ("res2_version", Res2Version),
            ("sceneName", Application.Scenes.Active.Name),
        ];
    }
}
