namespace Hearth;

/// <summary>How a picture mixes with what is already there.</summary>
public enum BlendMode
{
    None,
    Alpha,
    Add,
}

/// <summary>Which side of triangles is left out.</summary>
public enum CullMode
{
    Back,
    Front,
    None,
}

/// <summary>One way of drawing the triangles; a shader has one or more, drawn one after the other.</summary>
/// <param name="source">Name of the shader source file.</param>
/// <param name="features">Parts of that source that are switched on.</param>
internal sealed class ShaderPass(
    string source, string[] features, BlendMode blend, CullMode cull, bool depthTest, bool depthWrite)
{
    private static int _count;

    /// <summary>Counts all passes of the process, so that a device can keep its programs in a list.</summary>
    public int Number { get; } = Interlocked.Increment(ref _count) - 1;

    public string Source { get; } = source;

    public string[] Features { get; } = features;

    public bool IsClay { get; } = features.Contains("CLAY");

    /// <summary>It takes light as a surface does, and so light maps too.</summary>
    public bool IsLit { get; } = features.Contains("CLAY") || features.Contains("LIT");

    /// <summary>It paints a camera's finished picture anew.</summary>
    public bool IsEffect { get; } = source == "Effect";

    /// <summary>The switches that its source heeds.</summary>
    public ShaderVariant Switches { get; } =
        source == "Water" ? ShaderVariant.Simple | ShaderVariant.Still | ShaderVariant.Waves | ShaderVariant.SoftEdges
        : source is "Ground" or "Grass" || features.Contains("CLAY") || features.Contains("LIT") ? ShaderVariant.Toned | ShaderVariant.LookUp
        : ShaderVariant.Plain;

    /// <summary>What is usually asked of it; any other is compiled when it is first drawn.</summary>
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

/// <summary>What a material stores for a property, and so how it is handed to the shader.</summary>
internal enum ShaderParameterKind
{
    Float,
    Vector,
    Matrix,
    Texture,
}

/// <summary>A property that a shader declares, with its default.</summary>
/// <param name="Picture">Default of a texture: the name of a built-in picture.</param>
internal sealed record ShaderParameter(string Name, ShaderParameterKind Kind, float[] Default, string Picture = "")
{
    public int Id { get; } = ShaderProperty.Id(Name);

    /// <summary>As the sources write it.</summary>
    public string Symbol => Name.Replace(" ", "");
}
