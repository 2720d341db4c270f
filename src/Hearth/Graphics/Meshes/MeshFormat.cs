/*
 * Turns a mesh into a block of bytes and back. Write puts a head and then the lists in a fixed
 * order; Decode reads them in the same order, lets Check reject contradictory ones and has Apply
 * measure the bounds, which are not stored. Create passes the decoded mesh on unchanged.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Reads and writes meshes for bundles: the lists of a mesh, one after the other.</summary>
public sealed class MeshFormat : AssetFormat<Mesh, Mesh>
{
    private const uint Magic = 0x4853454D; // "MESH"
    private const int Version = 2;

    public override AssetKind Kind => AssetKind.Mesh;

    public static byte[] Write(Mesh mesh)
    {
        var writer = new DataWriter(Magic, Version);
        writer.WriteList<Vector3>(mesh.Positions);
        writer.WriteList<Vector3>(mesh.Normals);
        writer.WriteList<Vector2>(mesh.Uv);
        writer.WriteList<Vector2>(mesh.LightUv);
        writer.WriteList<Color32>(mesh.Colors);
        writer.WriteList<Color32>(mesh.Glazes);
        writer.WriteList<int>(mesh.Triangles);
        // Parts become a flat list: (0, 6) and (6, 3) are written as 0, 6, 6, 3, and Decode pairs
        // the numbers up again.
        writer.WriteList<int>([.. mesh.Parts.SelectMany(part => new[] { part.First, part.Count })]);
        writer.WriteList<SkinVertex>(mesh.Weights.Length > 0 ? MeshPacking.Skin(mesh) : []);
        writer.WriteList<Matrix4x4>(mesh.BindPoses);
        return writer.ToArray();
    }

    protected override Mesh Decode(ReadOnlyMemory<byte> bytes)
    {
        var reader = new DataReader(bytes.Span);
        reader.ReadHead(Magic, Version);
        // Initialisers run from top to bottom, so the order of these properties is the order of
        // reading and has to match Write.
        var mesh = new Mesh
        {
            Positions = reader.ReadList<Vector3>(),
            Normals = reader.ReadList<Vector3>(),
            Uv = reader.ReadList<Vector2>(),
            LightUv = reader.ReadList<Vector2>(),
            Colors = reader.ReadList<Color32>(),
            Glazes = reader.ReadList<Color32>(),
            Triangles = reader.ReadList<int>(),
            Parts = [.. reader.ReadList<int>().Chunk(2).Select(pair => (pair[0], pair[^1]))],
            Weights = [.. reader.ReadList<SkinVertex>().Select(v => new BoneWeights(v.Bone0, v.Bone1, v.Bone2, v.Bone3, v.Weights))],
            BindPoses = reader.ReadList<Matrix4x4>(),
        };
        Check(mesh);
        mesh.Apply();
        return mesh;
    }

    protected override Mesh Create(Mesh decoded, IAssetReferences references) => decoded;

    private static void Check(Mesh mesh)
    {
        var count = mesh.Positions.Length;
        int[] lengths = [mesh.Normals.Length, mesh.Uv.Length, mesh.LightUv.Length, mesh.Colors.Length, mesh.Glazes.Length, mesh.Weights.Length];
        foreach (var length in lengths)
        {
            if (length != 0 && length != count)
                throw new InvalidDataException("the lists of the mesh differ in length");
        }
        // The cast turns a negative index into a huge one, -1 into 4294967295, so one comparison
        // covers both ends.
        if (mesh.Triangles.Any(index => (uint)index >= count))
            throw new InvalidDataException("a triangle names a corner that is not there");
        // Subtracting avoids the overflow that First + Count could cause. With 9 indices, (6, 3)
        // passes because 6 > 6 is false, while (7, 3) fails.
        if (mesh.Parts.Any(part => part.First < 0 || part.Count < 0 || part.First > mesh.Triangles.Length - part.Count))
            throw new InvalidDataException("a part lies outside the triangles");
        // Unused bones count too: even with weight 0, their index has to lie below the number of
        // bind poses.
        if (mesh.Weights.Any(w => Math.Max(Math.Max(w.Bone0, w.Bone1), Math.Max(w.Bone2, w.Bone3)) >= mesh.BindPoses.Length))
            throw new InvalidDataException("a corner hangs on a bone that is not there");
    }
}
