using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>A vertex of a mesh, in the device's layout.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct MeshVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;
    public Color32 Color;
    public Color32 Glaze;
}

/// <summary>The bones of a vertex, in the device's layout.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct SkinVertex
{
    public ushort Bone0, Bone1, Bone2, Bone3;
    public Vector4 Weights;
}

/// <summary>Interleaves the lists of a mesh for the device; missing lists get neutral values.</summary>
internal static class MeshPacking
{
    public static MeshVertex[] Vertices(Mesh mesh)
    {
        var vertices = new MeshVertex[mesh.Positions.Length];
        for (var i = 0; i < vertices.Length; i++)
        {
            vertices[i] = new MeshVertex
            {
                Position = mesh.Positions[i],
                Normal = At(mesh.Normals, i, Vector3.UnitY),
                Uv = At(mesh.Uv, i, default),
                Color = At(mesh.Colors, i, new Color32(255, 255, 255)),
                Glaze = At(mesh.Glazes, i, default),
            };
        }
        return vertices;
    }

    /// <summary>The mesh's indices; empty if any is invalid, because a driver would read arbitrary memory for it.</summary>
    public static int[] SoundTriangles(Mesh mesh)
    {
        foreach (var index in mesh.Triangles)
        {
            if ((uint)index < mesh.Positions.Length)
                continue;
            Log.Error($"mesh {mesh.Name} has a triangle with corner {index} of {mesh.Positions.Length}");
            return [];
        }
        return mesh.Triangles;
    }

    /// <summary>Bones by vertex, the heaviest first, since shaders stop at the first weight of 0.</summary>
    public static SkinVertex[] Skin(Mesh mesh)
    {
        var skin = new SkinVertex[mesh.Positions.Length];
        for (var i = 0; i < skin.Length; i++)
            skin[i] = Pack(At(mesh.Weights, i, new BoneWeights(0, 0, 0, 0, Vector4.UnitX)), mesh.BindPoses.Length);
        return skin;
    }

    private static SkinVertex Pack(BoneWeights from, int boneCount)
    {
        Span<(float Weight, int Bone)> pairs =
        [
            (from.Weights.X, from.Bone0), (from.Weights.Y, from.Bone1),
            (from.Weights.Z, from.Bone2), (from.Weights.W, from.Bone3),
        ];
        pairs.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        var sum = pairs[0].Weight + pairs[1].Weight + pairs[2].Weight + pairs[3].Weight;
        if (!(sum > 0))
            (pairs[0].Weight, sum) = (1, 1);
        return new SkinVertex
        {
            Bone0 = Checked(pairs[0].Bone),
            Bone1 = Checked(pairs[1].Bone),
            Bone2 = Checked(pairs[2].Bone),
            Bone3 = Checked(pairs[3].Bone),
            Weights = new Vector4(pairs[0].Weight, pairs[1].Weight, pairs[2].Weight, pairs[3].Weight) / sum,
        };

        ushort Checked(int bone) => (ushort)Math.Clamp(bone, 0, Math.Max(0, boneCount - 1));
    }

    private static T At<T>(T[] list, int index, T otherwise) => index < list.Length ? list[index] : otherwise;
}
