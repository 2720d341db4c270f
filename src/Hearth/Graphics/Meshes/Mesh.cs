using System.Numerics;

namespace Hearth;

/// <summary>Up to four bones that move a vertex; unused ones have weight 0.</summary>
public readonly record struct BoneWeights(int Bone0, int Bone1, int Bone2, int Bone3, Vector4 Weights);

/// <summary>Triangles and the values of their vertices. Triangles face the side from which their corners run clockwise.</summary>
/// <remarks>Lists of vertex values are as long as the positions, or empty.</remarks>
public sealed class Mesh : Asset
{
    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Vector2[] Uv { get; set; } = [];

    /// <summary>Texture coordinates for a light map.</summary>
    public Vector2[] LightUv { get; set; } = [];

    /// <summary>Colour of the bare surface. Alpha is opacity, or for clay how open the place is to the sky.</summary>
    public Color32[] Colors { get; set; } = [];

    /// <summary>Colour of the glaze on clay. Alpha falls from 255 where it was poured to 0 where it
    /// never reaches; its drips end around the middle.</summary>
    public Color32[] Glazes { get; set; } = [];

    public int[] Triangles { get; set; } = [];

    /// <summary>First index and count of each material's triangles; empty = one material for all.</summary>
    public (int First, int Count)[] Parts { get; set; } = [];

    /// <summary>Bones of each vertex of a skinned mesh, else empty.</summary>
    public BoneWeights[] Weights { get; set; } = [];

    /// <summary>Matrices from mesh space to the space of each bone, by bone index.</summary>
    public Matrix4x4[] BindPoses { get; set; } = [];

    public Bounds Bounds { get; set; }

    /// <summary>Grows with every <see cref="Apply"/>, so that the device updates its copy only then.</summary>
    internal int Version { get; private set; } = 1;

    /// <summary>The device's copy, destroyed with the mesh.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    internal bool HasLightUv => LightUv.Length > 0 && LightUv.Length == Positions.Length;

    internal int PartCount => Math.Max(1, Parts.Length);

    /// <summary>Makes changes to the lists visible and updates the bounds. Renderers that have the mesh may keep the old bounds.</summary>
    public void Apply()
    {
        Version++;
        Bounds = Bounds.Around(Positions);
    }

    /// <summary>Sets smooth normals from the triangles.</summary>
    public void ComputeNormals()
    {
        var normals = new Vector3[Positions.Length];
        for (var i = 0; i + 2 < Triangles.Length; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var face = Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
            normals[a] += face;
            normals[b] += face;
            normals[c] += face;
        }
        for (var i = 0; i < normals.Length; i++)
            normals[i] = normals[i].LengthSquared() > 1e-20f ? Vector3.Normalize(normals[i]) : Vector3.UnitY;
        Normals = normals;
    }

    /// <summary>An upright square of size 1 around the origin, facing a viewer who looks along z.</summary>
    public static Mesh Quad()
    {
        var mesh = new Mesh
        {
            Name = "Quad",
            Positions = [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)],
            Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        mesh.Apply();
        return mesh;
    }

    private protected override void OnReleased()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }

    /// <summary>The copy has its own lists, so that changes to one mesh do not affect the other.</summary>
    private protected override EngineObject CreateCopy() => new Mesh
    {
        Name = Name,
        Positions = [.. Positions],
        Normals = [.. Normals],
        Uv = [.. Uv],
        LightUv = [.. LightUv],
        Colors = [.. Colors],
        Glazes = [.. Glazes],
        Triangles = [.. Triangles],
        Parts = [.. Parts],
        Weights = [.. Weights],
        BindPoses = [.. BindPoses],
        Bounds = Bounds,
    };

    internal (int First, int Count) PartAt(int index) => Parts.Length == 0 ? (0, Triangles.Length) : Parts[index];
}
