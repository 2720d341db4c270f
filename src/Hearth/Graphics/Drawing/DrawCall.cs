using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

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
}

/// <summary>The pictures of a draw call; none stands for the shader's default.</summary>
[InlineArray(Shader.MostTextures)]
internal struct TextureSet
{
    private Texture? _first;
}

/// <summary>A corner of a mesh as the device keeps it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct MeshVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;
    public Color32 Color;
    public Color32 Glaze;
}

/// <summary>One light as the shaders read it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct LightValues
{
    /// <summary>Direction towards the light, or its place; w = 0 for a direction, else 1 / range.</summary>
    public Vector4 Place;

    /// <summary>In linear light.</summary>
    public Vector4 Color;
}

/// <summary>What is the same for everything that one camera draws; laid out as the shaders' common block.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct ViewValues
{
    public const int MostLights = 8;

    public Matrix4x4 ViewProjection;

    /// <summary>w = seconds of game time, wrapped.</summary>
    public Vector4 Eye;

    /// <summary>w = 1 for an orthographic camera, which looks along one direction everywhere.</summary>
    public Vector4 Forward;

    /// <summary>w = fog on.</summary>
    public Vector4 FogColor;

    /// <summary>Start, 1 / length, and the size of a pixel in clip units.</summary>
    public Vector4 FogRange;

    public Vector4 AmbientSky;
    public Vector4 AmbientGround;
    public Vector4 SkyTop;
    public Vector4 SkyHorizon;
    public LightArray Lights;

    [InlineArray(MostLights)]
    public struct LightArray
    {
        private LightValues _first;
    }
}
