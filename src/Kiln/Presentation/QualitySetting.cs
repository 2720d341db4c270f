using Hearth;

namespace zr;

/// <summary>Grades the device into graphics levels, 1 lowest to 4 highest.</summary>
[ScriptVisible]
public partial class QualitySetting
{
    public static int GraphicLevel { get; set; } = 2;

    public static bool IsUseMobilePostProcessing => false;

    /// <summary>Once in a process: the level that suits the device.</summary>
    public static void DeviceAdaptation()
    {
    }

    /// <summary>No scene differs by level yet.</summary>
    public static void SetSceneGL(int level)
    {
    }
}
