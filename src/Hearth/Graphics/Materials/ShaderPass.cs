namespace Hearth;

/// <summary>How a surface blends with the picture behind it.</summary>
public enum BlendMode
{
    None,
    Alpha,
    Add,
}

/// <summary>Which side of triangles is not drawn.</summary>
public enum CullMode
{
    Back,
    Front,
    None,
}

/// <summary>One pass over the triangles; a shader has one or more, drawn in order.</summary>
/// <param name="source">Name of the shader source file.</param>
/// <param name="features">Parts of that source that are enabled.</param>
internal sealed class ShaderPass(
    string source, string[] features, BlendMode blend, CullMode cull, bool depthTest, bool depthWrite)
{
    private static int _count;

    /// <summary>Unique number of the pass, by which a device finds its programs.</summary>
    public int Number { get; } = Interlocked.Increment(ref _count) - 1;

    public string Source { get; } = source;

    public string[] Features { get; } = features;

    public bool IsClay { get; } = features.Contains("CLAY");

    /// <summary>Whether light maps can light the pass's surface.</summary>
    public bool IsLit { get; } = features.Contains("CLAY") || features.Contains("LIT");

    /// <summary>Whether the pass repaints a camera's finished picture.</summary>
    public bool IsEffect { get; } = source == "Effect";

    /// <summary>The switches that the pass's source supports.</summary>
    public ShaderVariant Switches { get; } =
        source == "Water" ? ShaderVariant.Simple | ShaderVariant.Still | ShaderVariant.Waves | ShaderVariant.SoftEdges
        : source is "Ground" or "Grass" || features.Contains("CLAY") || features.Contains("LIT") ? ShaderVariant.Toned | ShaderVariant.LookUp
        : ShaderVariant.Plain;

    /// <summary>The usual variants, compiled ahead; others are compiled on first use.</summary>
    public IEnumerable<ShaderVariant> Variants =>
        Source == "Interface" ? [ShaderVariant.Plain, ShaderVariant.Cut]
        : Source != "Surface" ? [ShaderVariant.Plain]
        : IsClay ? [ShaderVariant.Plain, ShaderVariant.Glazed, ShaderVariant.Skinned, ShaderVariant.Skinned | ShaderVariant.Glazed]
        : [ShaderVariant.Plain, ShaderVariant.Skinned];

    public BlendMode Blend { get; } = blend;

    public CullMode Cull { get; } = cull;

    public bool DepthTest { get; } = depthTest;

    public bool DepthWrite { get; } = depthWrite;
}

/// <summary>Type of a shader property.</summary>
internal enum ShaderParameterKind
{
    Float,
    Vector,
    Matrix,
    Texture,
}

/// <summary>A property that a shader declares, with its default.</summary>
/// <param name="Picture">For a texture, the name of its built-in default.</param>
internal sealed record ShaderParameter(string Name, ShaderParameterKind Kind, float[] Default, string Picture = "")
{
    public int Id { get; } = ShaderProperty.Id(Name);

    /// <summary>The name as shader sources write it.</summary>
    public string Symbol => Name.Replace(" ", "");
}
