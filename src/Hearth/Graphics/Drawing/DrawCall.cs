using System.Numerics;
using System.Runtime.CompilerServices;

namespace Hearth;

/// <summary>One call to the device: a run of triangles, drawn once for each record.</summary>
internal struct DrawCall
{
    public ShaderPass Pass;
    public Shader Shader;

    /// <summary>A <see cref="Mesh"/>, a <see cref="CanvasEntry"/>, or null for the list's own shapes.</summary>
    public object? Source;

    public int FirstIndex;
    public int IndexCount;

    /// <summary>Start of the records in the list's data.</summary>
    public int FirstRecord;

    public int Instances;
    public ShaderVariant Variant;

    /// <summary>Whether the triangles' corner order is reversed, by a negative scale or in a mirror's picture.</summary>
    public bool Mirrored;

    /// <summary>Clears the depth first, so that everything from here on appears above a canvas.</summary>
    public bool ClearsDepth;

    /// <summary>Channels to write: red 8, green 4, blue 2, alpha 1.</summary>
    public byte ColorMask;

    public MaskStep MaskStep;
    public int MaskDepth;
    public TextureSet Textures;

    /// <summary>Usually null; if set, the call draws one object.</summary>
    public Texture? Lightmap;

    public Vector4 LightmapPlace;
}

/// <summary>The textures of a draw call; null means the shader's default.</summary>
[InlineArray(Shader.MostTextures)]
internal struct TextureSet
{
    private Texture? _first;
}
