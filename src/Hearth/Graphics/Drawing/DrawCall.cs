using System.Numerics;
using System.Runtime.CompilerServices;

namespace Hearth;

/// <summary>One order to the device: a run of triangles, drawn once for each record.</summary>
internal struct DrawCall
{
    public ShaderPass Pass;
    public Shader Shader;

    /// <summary>A <see cref="Mesh"/>, a <see cref="CanvasEntry"/>, or none for the list's own shapes.</summary>
    public object? Source;

    public int FirstIndex;
    public int IndexCount;

    /// <summary>Where the records begin in the list's data.</summary>
    public int FirstRecord;

    public int Instances;
    public ShaderVariant Variant;

    /// <summary>A negative scale turns the triangles' corner order round.</summary>
    public bool Mirrored;

    /// <summary>Wipes the depth first: what follows stands above a canvas.</summary>
    public bool ClearsDepth;

    /// <summary>Red 8, green 4, blue 2, alpha 1.</summary>
    public byte ColorMask;

    public MaskStep MaskStep;
    public int MaskDepth;
    public TextureSet Textures;

    /// <summary>Usually null; if set, the call draws one object.</summary>
    public Texture? Lightmap;

    public Vector4 LightmapPlace;
}

/// <summary>The pictures of a draw call; none stands for the shader's default.</summary>
[InlineArray(Shader.MostTextures)]
internal struct TextureSet
{
    private Texture? _first;
}
