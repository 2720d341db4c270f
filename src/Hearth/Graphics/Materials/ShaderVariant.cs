namespace Hearth;

/// <summary>What a mesh provides and what is enabled, so that shaders skip absent features.</summary>
/// <remarks>The sources know each by its name in capitals.</remarks>
[Flags]
internal enum ShaderVariant
{
    Plain = 0,
    Skinned = 1,
    Glazed = 2,

    /// <summary>A scene has published tones for its light.</summary>
    Toned = 4,

    /// <summary>It has published a table of colours.</summary>
    LookUp = 8,

    /// <summary>Water mirrors nothing but the sky.</summary>
    Simple = 16,

    /// <summary>Water has no ripples.</summary>
    Still = 32,

    /// <summary>Waves move its surface.</summary>
    Waves = 64,

    /// <summary>It fades where things stand in it.</summary>
    SoftEdges = 128,

    /// <summary>Baked light falls on it.</summary>
    Lightmapped = 256,

    /// <summary>The clay has a picture on it, which is rare.</summary>
    Textured = 512,

    /// <summary>A rectangle cuts an interface picture.</summary>
    Cut = 1024,
}

/// <summary>What switches the variants.</summary>
internal static class ShaderVariants
{
    private const int DetailForRipples = 300;
    private const int DetailForMirror = 400;

    public static ShaderVariant SwitchedBy(string keyword) => keyword switch
    {
        "WATER_SIMPLE" => ShaderVariant.Simple,
        "WATER_VERTEX_DISPLACEMENT_ON" => ShaderVariant.Waves,
        "WATER_EDGEBLEND_ON" => ShaderVariant.SoftEdges,
        _ => ShaderVariant.Plain,
    };

    public static ShaderVariant SwitchedBy(int detailLimit) => detailLimit switch
    {
        < DetailForRipples => ShaderVariant.Simple | ShaderVariant.Still,
        < DetailForMirror => ShaderVariant.Simple,
        _ => ShaderVariant.Plain,
    };
}
