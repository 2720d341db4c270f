namespace Hearth;

/// <summary>What a mesh provides and what is enabled, so that shaders skip absent features.</summary>
/// <remarks>Shader sources use each name in capitals.</remarks>
[Flags]
internal enum ShaderVariant
{
    Plain = 0,
    Skinned = 1,
    Glazed = 2,

    /// <summary>The scene has tones for its light.</summary>
    Toned = 4,

    /// <summary>The scene has a table of colours.</summary>
    LookUp = 8,

    /// <summary>Water reflects only the sky.</summary>
    Simple = 16,

    /// <summary>Water has no ripples.</summary>
    Still = 32,

    /// <summary>Waves move the water's surface.</summary>
    Waves = 64,

    /// <summary>Water fades around things that stand in it.</summary>
    SoftEdges = 128,

    /// <summary>The mesh has baked light.</summary>
    Lightmapped = 256,

    /// <summary>The clay has a texture, which is rare.</summary>
    Textured = 512,

    /// <summary>A rectangle clips an interface graphic.</summary>
    Cut = 1024,
}

/// <summary>Maps keywords and detail limits to shader variants.</summary>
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
