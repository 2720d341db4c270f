namespace Hearth;

/// <summary>Quality settings of the picture.</summary>
public sealed class QualitySettings
{
    private int _level = 3;

    /// <summary>From 1 (cheap shaders without smoothed edges, for software drawing) to 4 (everything).</summary>
    public int Level
    {
        get => Math.Max(_level, LowestLevel);
        set => _level = Math.Clamp(value, 1, 4);
    }

    /// <summary>Minimum for <see cref="Level"/>, for pictures that may take longer.</summary>
    public int LowestLevel { get; set; } = 1;

    /// <summary>Samples per pixel, which smooth edges: 0 = by level, -1 or 1 = none, else 2, 4 or 8.</summary>
    public int Multisampling { get; set; }

    internal int EffectiveSamples => Multisampling switch
    {
        0 => Level == 1 ? 1 : 4,
        < 2 => 1,
        _ => Multisampling,
    };

    /// <summary>Factor of the distances at which meshes get coarser and small things disappear.</summary>
    internal float DetailRange => Level switch
    {
        1 => 0.6f,
        2 => 1,
        3 => 1.4f,
        _ => 2.5f,
    };

    /// <summary>Upper limit for the <see cref="Shader.DetailLimit"/> of all shaders. It does not count while
    /// <see cref="LowestLevel"/> raises the level.</summary>
    public int ShaderDetailLimit { get; set; } = int.MaxValue;

    internal int EffectiveDetailLimit => LowestLevel > _level ? int.MaxValue : ShaderDetailLimit;

    /// <summary>Projected shadows: 0 none, 1 with hard edges, 2 with soft ones.</summary>
    public int Shadows { get; set; } = 2;

    /// <summary>0 to 3; each step doubles the side of the shadow's picture. At 2 it has the projector's own resolution.</summary>
    public int ShadowResolution { get; set; } = 2;

    /// <summary>Distance from the camera by which shadows have faded out.</summary>
    public float ShadowDistance { get; set; } = 150;

    // The settings from here on are only stored; the picture depends on the level.

    /// <summary>0 to 2.</summary>
    public int Index { get; set; } = 2;

    /// <summary>0 to 2.</summary>
    public int GraphicsTier { get; set; } = 2;

    public int LightsPerPixel { get; set; } = 4;

    public int ShadowMaskMode { get; set; }
}
