using Hearth;

namespace zr;

public partial class QualitySetting
{
    // Values of UseScore.
    private const int ByScore = 0;
    private const int ByModel = 1;
    private const int ByChip = 2;
    private const int ByWeakHardware = 3;

    private const int NotListed = -1;
    private const int LeastCores = 3;
    private const int LeastMegabytes = 1025;
    private const float HighScore = 8;
    private const float MidScore = 5.5f;

    /// <summary>The graphics level that suits the device; set at the start.</summary>
    public static int AdviceGraphicLevel;

    /// <summary>What decided <see cref="AdviceGraphicLevel"/>.</summary>
    public static int UseScore;

    private static float? _deviceScore;

    /// <summary>Sets the graphics level at the start, at most the advised one, and those dependent options that the player has not chosen.</summary>
    public static void DeviceAdaptation()
    {
        AdviceGraphicLevel = GetAdviceGraphicLevel();
        GameDebug.Log($"AdviceGraphicLevel: {AdviceGraphicLevel}");

        var (options, saved) = (GlobalSettings.Instance, UserPlayerPrefs.Instance);
        var level = saved.Contain("GraphicLevel") ? Math.Min(options.GraphicLevel, AdviceGraphicLevel)
            : AuditManager.Instance.AuditAndIOS() ? Low : AdviceGraphicLevel;
        GraphicLevel = level;

        if (!saved.Contain("MaxPlayerCount"))
            options.MaxPlayerCount = AdviceMaxPlayerCount;
        if (!saved.Contain("AAOption"))
            options.AAOption = level < Acme ? 0 : _acmeAntiAliasing;
        if (!saved.Contain("ActorOutline"))
            options.ActorOutline = level <= _outlineLevel;
        if (!saved.Contain("DynamicBone"))
            options.DynamicBone = level <= _dynamicBoneLevel;
        options.Save();
    }

    /// <summary>Uses the lists of models and chips if they contain the device, otherwise its hardware.</summary>
    public static int GetAdviceGraphicLevel()
    {
        var (device, lists, score) = (Application.Device, DBDeviceList.Instance, GetDeviceScore());
        (UseScore, var level) =
            lists.GetGLLevelByDevice(device.Model) is not NotListed and var ofModel ? (ByModel, ofModel)
            : lists.GetGLLevelByChip(device.Graphics.Name) is not NotListed and var ofChip ? (ByChip, ofChip)
            : device.ProcessorCount < LeastCores || device.MemoryMegabytes < LeastMegabytes ? (ByWeakHardware, Low)
            : (ByScore, LevelOfScore(score, WithoutCoreCount(device.Graphics.Name)));
        return level;
    }

    /// <summary>The highest level allowed for the device's chip.</summary>
    public static int GetDeviceMaxGraphLevel() => LimitOf(Application.Device.Graphics.Name) ?? Acme;

    /// <summary>Score from 0 to 10: a fifth for the number of cores, three tenths for their speed, half for the graphics memory.</summary>
    public static float GetDeviceScore()
    {
        if (_deviceScore is { } known)
            return known;

        var device = Application.Device;
        var cores = device.ProcessorCount switch { <= 2 => 2, <= 4 => 6, _ => 10 };
        var speed = device.ProcessorMegahertz switch { 0 => 6, <= 1000 => 2, <= 2000 => 6, _ => 10 };
        var memory = (float)device.Graphics.MemoryMegabytes switch
        {
            <= 512 and var size => size / 256,
            <= 1024 and var size => 2 + (size - 512) / 128,
            var size => 6 + 4 * Math.Min((size - 1024) / 1024, 1),
        };

        var score = (2 * cores + 3 * speed + 5 * memory) / 10;
        GameDebug.Log($"""
            --------------------
            device score:{(int)score}
            processorCount:{device.ProcessorCount}, get score:{cores}
            processorFrequency:{device.ProcessorMegahertz}, get score:{speed}
            graphicsMemorySize:{device.Graphics.MemoryMegabytes}, get score:{memory}
            deviceModel:{device.Model}
            graphicsDeviceName:{device.Graphics.Name}
            --------------------
            """);
        _deviceScore = score;
        return score;
    }

    private static int LevelOfScore(float score, string chip) => score switch
    {
        >= HighScore => LimitOf(chip) ?? Acme,
        >= MidScore => Math.Max(LimitOf(chip) ?? Mid, Mid),
        _ => Low,
    };

    private static int? LimitOf(string chip) => DBDeviceList.Instance.GetGLMaxLevelByChip(chip) is >= Low and var limit ? limit : null;

    /// <summary>Mali-G72 MP12 is listed as Mali-G72.</summary>
    private static string WithoutCoreCount(string chip) =>
        chip.Contains("Mali", StringComparison.Ordinal) && chip.IndexOf("MP", StringComparison.Ordinal) is >= 0 and var suffix
            ? chip[..suffix].Trim()
            : chip;
}
