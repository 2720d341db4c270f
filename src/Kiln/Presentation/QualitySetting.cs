namespace zr;

/// <summary>The graphics level and what depends on it.</summary>
public partial class QualitySetting : Singleton<QualitySetting>
{
    /// <summary>1 lowest to 4 highest.</summary>
    public static int GraphicLevel { get; set; } = 4;
}
