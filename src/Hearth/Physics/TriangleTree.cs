/*
 * Answers ray and overlap queries against a copy of a mesh's triangles, kept in the mesh's own
 * space. The constructor boxes the triangles, builds a hierarchy and stores them in its order, so
 * that a leaf node covers one unbroken run of _triangles. Meets sends rays that go straight down
 * to the grid of FindBelow and others through the nodes in FindAlong; both return an index, or -1,
 * and shorten the distance on a hit. Overlaps walks the same nodes with a box and tests the
 * triangles it reaches in world space.
 */
using System.Numerics;

namespace Hearth;

/// <summary>The triangles of a mesh, sorted into nested boxes once, so that a ray has to test only a few.</summary>
public sealed partial class TriangleTree
{
    /// <summary>Widens each triangle a little, so that no ray slips between neighbours.</summary>
    private const float EdgeTolerance = 1e-5f;

    private readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C)
    {
        public (Vector3 Min, Vector3 Max) Box => (Vector3.Min(A, Vector3.Min(B, C)), Vector3.Max(A, Vector3.Max(B, C)));
    }

    private readonly Triangle[] _triangles;
    private readonly BoxHierarchy.Node[] _nodes;

    public TriangleTree(ReadOnlySpan<Vector3> positions, ReadOnlySpan<int> indices)
    {
        // Indices left over after the last full three are ignored: 8 indices give 2 triangles.
        var boxes = new Bounds[indices.Length / 3];
        for (var i = 0; i < boxes.Length; i++)
        {
            var (min, max) = TriangleAt(positions, indices, i).Box;
            boxes[i] = Bounds.FromMinMax(min, max);
        }
        var hierarchy = new BoxHierarchy(boxes);
        _nodes = hierarchy.Nodes;
        _triangles = new Triangle[boxes.Length];
        for (var i = 0; i < boxes.Length; i++)
            _triangles[i] = TriangleAt(positions, indices, hierarchy.Order[i]);
        Bounds = hierarchy.Bounds;
    }

    public Bounds Bounds { get; }

    /// <summary>Finds the nearest triangle that the ray hits from the front. Distances count in lengths of the ray's direction.</summary>
    public bool Meets(in Ray ray, float limit, out float distance, out Vector3 normal)
    {
        // On a miss the distance stays at the limit.
        distance = limit;
        var nearest = ray.Direction is { X: 0, Y: < 0, Z: 0 } ? FindBelow(ray, ref distance) : FindAlong(ray, ref distance);
        // This normal is not of unit length; MeshCollider normalizes it after turning it to world
        // space.
        normal = nearest < 0 ? default : NormalOf(_triangles[nearest]);
        return nearest >= 0;
    }

    /// <summary>Whether any triangle, moved to world space, overlaps a shape.</summary>
    /// <param name="area">The shape's box in the mesh's own space.</param>
    internal bool Overlaps(in ConvexShape shape, in Bounds area, in Matrix4x4 toWorld)
    {
        var (min, max) = (area.Min, area.Max);
        var search = new BoxSearch(stackalloc int[BoxHierarchy.StackSize]);
        while (search.Next(out var index))
        {
            ref readonly var node = ref _nodes[index];
            // A node whose box misses the area is dropped with all below it; triangles are tested
            // only where Open returns false.
            if (!node.Touches(min, max) || search.Open(index, node))
                continue;
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                var (a, b, c) = _triangles[i];
                var triangle = ConvexShape.Triangle(
                    Vector3.Transform(a, toWorld), Vector3.Transform(b, toWorld), Vector3.Transform(c, toWorld));
                if (Overlap.Test(shape, triangle))
                    return true;
            }
        }
        return false;
    }

    private int FindAlong(in Ray ray, ref float distance)
    {
        var boxRay = new BoxRay(ray.Origin, ray.Direction);
        var search = new BoxSearch(stackalloc int[BoxHierarchy.StackSize]);
        var nearest = -1;
        while (search.Next(out var index))
        {
            ref readonly var node = ref _nodes[index];
            // Each hit shortens the distance, so boxes beyond the nearest hit so far are skipped.
            if (!boxRay.Meets(node.Min, node.Max, distance) || search.Open(index, node))
                continue;
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                if (Meets(ray, _triangles[i], ref distance))
                    nearest = i;
            }
        }
        return nearest;
    }

    private static bool Meets(in Ray ray, in Triangle triangle, ref float distance)
    {
        var (ab, ac) = (triangle.B - triangle.A, triangle.C - triangle.A);
        var normal = Vector3.Cross(ab, ac);
        var approach = -Vector3.Dot(normal, ray.Direction);
        // Zero means a ray parallel to the plane or a triangle without area, below zero a ray from
        // behind. Leaving here also keeps the divisions below from dividing by zero.
        if (approach <= 0)
            return false;
        var start = ray.Origin - triangle.A;
        var time = Vector3.Dot(normal, start) / approach;
        // Time counts in lengths of the direction: from 2 above the plane, direction (0, -1, 0)
        // gives 2 and (0, -2, 0) gives 1. A hit exactly at the limit counts.
        if (time < 0 || time > distance)
            return false;
        var turn = Vector3.Cross(start, ray.Direction);
        // The hit point is A + v * ab + w * ac, so it lies inside if neither weight is negative
        // and their sum is at most 1. Weights 0.25 and 0.25 are inside, 0.75 and 0.5 outside.
        var v = Vector3.Dot(ac, turn) / approach;
        var w = -Vector3.Dot(ab, turn) / approach;
        if (v < -EdgeTolerance || w < -EdgeTolerance || v + w > 1 + EdgeTolerance)
            return false;
        distance = time;
        return true;
    }

    private static Triangle TriangleAt(ReadOnlySpan<Vector3> positions, ReadOnlySpan<int> indices, int index) =>
        new(positions[indices[index * 3]], positions[indices[index * 3 + 1]], positions[indices[index * 3 + 2]]);

    /// <summary>
    /// The order of the corners decides which side is the front; swapping two of them flips it. The
    /// length is twice the triangle's area.
    /// </summary>
    private static Vector3 NormalOf(in Triangle triangle) =>
        Vector3.Cross(triangle.B - triangle.A, triangle.C - triangle.A);
}
