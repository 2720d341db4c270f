/*
 * Joins all primitives of a glTF mesh into shared vertex lists, mirrored to the engine's
 * handedness, with a range of triangle corners for each primitive. The lists run in parallel, so
 * Read pads whatever a primitive lacks to its number of positions. Once all are joined, optional
 * data that is zero throughout is dropped, and normals are computed if any is missing.
 */
using System.Numerics;
using Hearth;
using SharpGLTF.Schema2;

namespace Packer.Models;

/// <summary>Turns the primitives of a glTF mesh into one mesh with a part for each.</summary>
internal static class GltfMeshes
{
    public static Hearth.Mesh Read(SharpGLTF.Schema2.Mesh source)
    {
        var (positions, normals, uv, colors, weights) =
            (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<Color32>(), new List<BoneWeights>());
        var lightUv = new List<Vector2>();
        var triangles = new List<int>();
        var parts = new List<(int First, int Count)>();
        foreach (var primitive in source.Primitives)
        {
            // Corners count from 0 within each primitive, so they are shifted by the vertices
            // already present: with 100 before it, corner 2 becomes 102.
            var start = positions.Count;
            positions.AddRange(Values(primitive, "POSITION", accessor => accessor.AsVector3Array()).Select(GltfReader.Mirror));
            var count = positions.Count - start;
            normals.AddRange(Padded(Values(primitive, "NORMAL", accessor => accessor.AsVector3Array()).Select(GltfReader.Mirror), count));
            uv.AddRange(Padded(ReadUv(primitive, "TEXCOORD_0"), count));
            lightUv.AddRange(Padded(ReadUv(primitive, "TEXCOORD_1"), count));
            // Missing colours become white, because the default value would be zero in all
            // channels.
            colors.AddRange(
                Padded(Values(primitive, "COLOR_0", accessor => accessor.AsColorArray(1)).Select(ToColor), count, new Color32(255, 255, 255)));
            weights.AddRange(Padded(ReadWeights(primitive), count));

            // Negating x already reverses the corners' winding, so their order stays.
            var first = triangles.Count;
            foreach (var (a, b, c) in primitive.GetTriangleIndices())
                triangles.AddRange([start + a, start + b, start + c]);
            // The range counts corners, three to a triangle, not triangles.
            parts.Add((first, triangles.Count - first));
        }
        // Light coordinates and weights count as absent when every entry is zero, which is what
        // padding leaves if no primitive had them. A single part is left out too, as it would span
        // the whole mesh.
        var mesh = new Hearth.Mesh
        {
            Name = source.Name ?? "mesh",
            Positions = [.. positions],
            Uv = [.. uv],
            LightUv = lightUv.Exists(place => place != Vector2.Zero) ? [.. lightUv] : [],
            Colors = [.. colors],
            Triangles = [.. triangles],
            Parts = parts.Count > 1 ? [.. parts] : [],
            Weights = weights.Exists(weight => weight.Weights != Vector4.Zero) ? [.. weights] : [],
        };
        // One zero normal, such as the padding of a primitive without normals, is enough to have
        // the normals of the whole mesh computed anew.
        if (normals.Exists(normal => normal == Vector3.Zero))
            mesh.ComputeNormals();
        else
            mesh.Normals = [.. normals];
        return mesh;
    }

    private static IEnumerable<T> Values<T>(MeshPrimitive primitive, string name, Func<Accessor, IEnumerable<T>> read) =>
        primitive.GetVertexAccessor(name) is { } accessor ? read(accessor) : [];

    /// <summary>Fills in values that a primitive lacks, since the mesh's other primitives may have them.</summary>
    private static IEnumerable<T> Padded<T>(IEnumerable<T> values, int count, T missing = default!)
    {
        // A list of the wrong length is replaced as a whole, not topped up, so the result has
        // exactly the asked count.
        var list = values.ToList();
        return list.Count == count ? list : Enumerable.Repeat(missing, count);
    }

    /// <summary>
    /// Turns the vertical axis round, since glTF measures it from the top of the picture: 0.25
    /// becomes 0.75.
    /// </summary>
    private static IEnumerable<Vector2> ReadUv(MeshPrimitive primitive, string name) =>
        Values(primitive, name, accessor => accessor.AsVector2Array()).Select(place => place with { Y = 1 - place.Y });

    /// <summary>
    /// Pairs joints with weights by vertex. If either is missing the result is empty, and the
    /// caller pads it with zero weights.
    /// </summary>
    private static IEnumerable<BoneWeights> ReadWeights(MeshPrimitive primitive)
    {
        var joints = Values(primitive, "JOINTS_0", accessor => accessor.AsVector4Array());
        var weights = Values(primitive, "WEIGHTS_0", accessor => accessor.AsVector4Array());
        return joints.Zip(weights, (joint, weight) => new BoneWeights((int)joint.X, (int)joint.Y, (int)joint.Z, (int)joint.W, weight));
    }

    private static Color32 ToColor(Vector4 color) => new Color(color.X, color.Y, color.Z, color.W);
}
