using Hearth;

namespace zr;

/// <summary>The graphics level in use, 1 lowest to 4 highest. Grading the device is not built yet.</summary>
[ScriptVisible]
public partial class QualitySetting
{
    /// <summary>The level that suits the device, and whether its score decided that; set when the device is graded.</summary>
    public static int AdviceGraphicLevel;
    public static int UseScore;

    public static int GraphicLevel { get; set; } = 2;

    public static bool IsUseMobilePostProcessing => false;

    /// <summary>Once in a process: the level that suits the device.</summary>
    public static void DeviceAdaptation()
    {
    }

    /// <summary>0 until the device is graded.</summary>
    public static float GetDeviceScore() => 0;

    /// <summary>No scene differs by level yet.</summary>
    public static void SetSceneGL(int level)
    {
    }
}
