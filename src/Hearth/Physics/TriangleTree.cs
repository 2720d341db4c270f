using System.Numerics;

namespace Hearth;

/// <summary>The triangles of a mesh, sorted into nested boxes once, so that a ray meets few of them.</summary>
internal sealed class TriangleTree
{
    private const int MostInLeaf = 4;

    /// <summary>Below this depth triangles are split by number, so that the walk's stack is always deep enough.</summary>
    private const int MostUnevenSplits = 36;

    /// <summary>Widens each triangle a little, so that no ray slips through between neighbours.</summary>
    private const float EdgeTolerance = 1e-5f;

    private readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C)
    {
        public Vector3 Min => Vector3.Min(A, Vector3.Min(B, C));

        public Vector3 Max => Vector3.Max(A, Vector3.Max(B, C));

        public Vector3 Middle => (Min + Max) * 0.5f;
    }

    /// <param name="First">Of a leaf its first triangle, else the second of two children; the first one follows.</param>
    /// <param name="Count">Triangles of a leaf, else 0.</param>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count);

    private readonly Triangle[] _triangles;
    private readonly List<Node> _building = [];
    private readonly Node[] _nodes;

    public TriangleTree(ReadOnlySpan<Vector3> positions, ReadOnlySpan<int> indices)
    {
        _triangles = new Triangle[indices.Length / 3];
        for (var i = 0; i < _triangles.Length; i++)
            _triangles[i] = new Triangle(positions[indices[i * 3]], positions[indices[i * 3 + 1]], positions[indices[i * 3 + 2]]);
        Build(0, _triangles.Length, 0);
        _nodes = _building.ToArray();
        _building = [];
    }

    public Bounds Bounds => Bounds.FromMinMax(_nodes[0].Min, _nodes[0].Max);

    /// <summary>The nearest triangle that the ray meets from its front, before a distance in lengths of its direction.</summary>
    public bool Meets(in Ray ray, float limit, out float distance, out Vector3 normal)
    {
        var boxRay = new BoxRay(ray.Origin, ray.Direction);
        Span<int> waiting = stackalloc int[64];
        var count = 1;
        var nearest = -1;
        distance = limit;
        while (count > 0)
        {
            var index = waiting[--count];
            ref readonly var node = ref _nodes[index];
            if (!boxRay.Meets(node.Min, node.Max, distance))
                continue;
            if (node.Count == 0)
            {
                waiting[count++] = node.First;
                waiting[count++] = index + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                if (Meets(ray, _triangles[i], ref distance))
                    nearest = i;
            }
        }
        normal = nearest < 0 ? default : NormalOf(_triangles[nearest]);
        return nearest >= 0;
    }

    /// <summary>Whether any triangle, moved into the world, overlaps a shape.</summary>
    /// <param name="area">The shape's box in the mesh's own space.</param>
    public bool Overlaps(in ConvexShape shape, in Bounds area, in Matrix4x4 toWorld)
    {
        var (min, max) = (area.Min, area.Max);
        Span<int> waiting = stackalloc int[64];
        var count = 1;
        while (count > 0)
        {
            var index = waiting[--count];
            ref readonly var node = ref _nodes[index];
            if (Vector3.GreaterThanAny(node.Min, max) || Vector3.LessThanAny(node.Max, min))
                continue;
            if (node.Count == 0)
            {
                waiting[count++] = node.First;
                waiting[count++] = index + 1;
                continue;
            }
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

    private void Build(int first, int count, int depth)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var (lowest, highest) = (min, max);
        foreach (var triangle in _triangles.AsSpan(first, count))
        {
            (min, max) = (Vector3.Min(min, triangle.Min), Vector3.Max(max, triangle.Max));
            (lowest, highest) = (Vector3.Min(lowest, triangle.Middle), Vector3.Max(highest, triangle.Middle));
        }
        var index = _building.Count;
        _building.Add(new Node(min, max, first, count));
        if (count <= MostInLeaf)
            return;
        var half = depth < MostUnevenSplits ? Split(first, count, lowest, highest) : count / 2;
        Build(first, half, depth + 1);
        _building[index] = new Node(min, max, _building.Count, 0);
        Build(first + half, count - half, depth + 1);
    }

    /// <summary>Moves the triangles of the lower half of space to the front, along the longest side.</summary>
    private int Split(int first, int count, Vector3 lowest, Vector3 highest)
    {
        var size = highest - lowest;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var middle = (lowest[axis] + highest[axis]) * 0.5f;
        var part = _triangles.AsSpan(first, count);
        var lower = 0;
        for (var i = 0; i < part.Length; i++)
        {
            if (part[i].Middle[axis] >= middle)
                continue;
            (part[i], part[lower]) = (part[lower], part[i]);
            lower++;
        }
        // Triangles in one spot cannot be told apart by place.
        return lower == 0 || lower == count ? count / 2 : lower;
    }

    private static bool Meets(in Ray ray, in Triangle triangle, ref float distance)
    {
        var (ab, ac) = (triangle.B - triangle.A, triangle.C - triangle.A);
        var normal = Vector3.Cross(ab, ac);
        var approach = -Vector3.Dot(normal, ray.Direction);
        if (approach <= 0)
            return false;
        var start = ray.Origin - triangle.A;
        var time = Vector3.Dot(normal, start) / approach;
        if (time < 0 || time > distance)
            return false;
        var turn = Vector3.Cross(start, ray.Direction);
        var v = Vector3.Dot(ac, turn) / approach;
        var w = -Vector3.Dot(ab, turn) / approach;
        if (v < -EdgeTolerance || w < -EdgeTolerance || v + w > 1 + EdgeTolerance)
            return false;
        distance = time;
        return true;
    }

    private static Vector3 NormalOf(in Triangle triangle) =>
        Vector3.Cross(triangle.B - triangle.A, triangle.C - triangle.A);
}
