using System.Numerics;

namespace Hearth;

/// <summary>Up to four bones that move a vertex; unused ones weigh 0.</summary>
public readonly record struct BoneWeights(int Bone0, int Bone1, int Bone2, int Bone3, Vector4 Weights);

/// <summary>Triangles with what their corners carry; a corner order seen clockwise faces the viewer.</summary>
public partial class Mesh : Asset
{
    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Vector2[] Uv { get; set; } = [];

    public Color32[] Colors { get; set; } = [];

    public int[] Triangles { get; set; } = [];

    /// <summary>First index and count of each material's triangles; empty = one material for all.</summary>
    public (int First, int Count)[] Parts { get; set; } = [];

    /// <summary>One for each vertex of a skinned mesh, else empty.</summary>
    public BoneWeights[] Weights { get; set; } = [];

    /// <summary>From mesh space to the space of each bone, by bone index.</summary>
    public Matrix4x4[] BindPoses { get; set; } = [];

    public Bounds Bounds { get; set; }

    /// <summary>Makes written arrays visible and measures the bounds.</summary>
    public void Apply() => throw new NotImplementedException();
}
