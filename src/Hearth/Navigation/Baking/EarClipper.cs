using System.Numerics;

namespace Hearth;

/// <summary>Cuts simple polygons into triangles.</summary>
internal static class EarClipper
{
    /// <param name="outline">Indices of vertices, clockwise seen from above. The method removes those that it has cut off.</param>
    public static void Cut(List<int> outline, IReadOnlyList<Vector3> vertices, List<int[]> triangles)
    {
        while (outline.Count >= 3)
        {
            var ear = FindEar(outline, vertices);
            // Simplified outlines may cross themselves a little, so that nothing is left to cut.
            if (ear < 0)
                return;
            triangles.Add([At(outline, ear - 1), outline[ear], At(outline, ear + 1)]);
            outline.RemoveAt(ear);
        }
    }

    /// <summary>Finds the corner that forms the best-shaped triangle with its neighbours, without another corner inside.</summary>
    /// <remarks>However thin the last ones are, they count: a polygon beside one may have no other edge in common with the next.</remarks>
    private static int FindEar(List<int> outline, IReadOnlyList<Vector3> vertices)
    {
        var (best, quality) = (-1, 0f);
        for (var i = 0; i < outline.Count; i++)
        {
            var (a, b, c) = (Flat(vertices[At(outline, i - 1)]), Flat(vertices[outline[i]]), Flat(vertices[At(outline, i + 1)]));
            var surface = -NavMesh.Side(b - a, c - a);
            var longest = MathF.Max(Vector2.DistanceSquared(a, b), MathF.Max(Vector2.DistanceSquared(b, c), Vector2.DistanceSquared(a, c)));
            if (surface <= quality * longest || HoldsCorner(outline, vertices, i, a, b, c))
                continue;
            (best, quality) = (i, surface / longest);
        }
        return best;
    }

    private static bool HoldsCorner(List<int> outline, IReadOnlyList<Vector3> vertices, int ear, Vector2 a, Vector2 b, Vector2 c)
    {
        for (var i = 2; i < outline.Count - 1; i++)
        {
            var point = Flat(vertices[At(outline, ear + i)]);
            if (NavMesh.Side(b - a, point - a) <= 0 && NavMesh.Side(c - b, point - b) <= 0 && NavMesh.Side(a - c, point - c) <= 0)
                return true;
        }
        return false;
    }

    private static int At(List<int> outline, int index) => outline[(index + outline.Count) % outline.Count];

    private static Vector2 Flat(Vector3 value) => NavMesh.Flat(value);
}
