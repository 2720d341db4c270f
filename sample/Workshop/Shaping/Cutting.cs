using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Cuts shapes apart.</summary>
public static class Cutting
{
    /// <summary>Keeps what lies inside. Triangles on the border are cut, so that the edge has no teeth.</summary>
    /// <param name="depth">Above 0 inside, growing evenly with the distance from the border.</param>
    public static Shape Keep(this Shape shape, Func<Vector3, float> depth)
    {
        var depths = shape.Corners.Select(corner => depth(corner.Place)).ToArray();
        var (corners, triangles, kept) = (shape.Corners.ToList(), new List<int>(), new List<int>());
        for (var first = 0; first < shape.Triangles.Count; first += 3)
        {
            kept.Clear();
            for (var side = 0; side < 3; side++)
            {
                var (a, b) = (shape.Triangles[first + side], shape.Triangles[first + (side + 1) % 3]);
                if (depths[a] > 0)
                    kept.Add(a);
                if (depths[a] > 0 == depths[b] > 0)
                    continue;
                kept.Add(corners.Count);
                corners.Add(Between(corners[a], corners[b], depths[a] / (depths[a] - depths[b])));
            }
            for (var i = 2; i < kept.Count; i++)
                triangles.AddRange(kept[0], kept[i - 1], kept[i]);
        }
        return Used(corners, triangles);
    }

    /// <summary>Leaves out the triangles whose corners are all hidden.</summary>
    public static Shape Without(this Shape shape, Func<Vector3, bool> isHidden) =>
        Used(shape.Corners,
            shape.Triangles.Chunk(3).Where(three => !three.All(index => isHidden(shape.Corners[index].Place))).SelectMany(three => three));

    /// <summary>Splits a shape into groups of whole triangles, by where their middles lie.</summary>
    public static IEnumerable<(T Key, Shape Piece)> Split<T>(this Shape shape, Func<Vector3, T> keyAt) => shape.Triangles.Chunk(3)
        .GroupBy(three => keyAt((shape.Corners[three[0]].Place + shape.Corners[three[1]].Place + shape.Corners[three[2]].Place) / 3))
        .Select(group => (group.Key, Used(shape.Corners, group.SelectMany(three => three))));

    /// <summary>A shape of these triangles, without the corners that none of them needs.</summary>
    public static Shape Used(IReadOnlyList<Corner> corners, IEnumerable<int> triangles)
    {
        var (numbers, used, renumbered) = (new Dictionary<int, int>(), new List<Corner>(), new List<int>());
        foreach (var index in triangles)
        {
            if (numbers.TryAdd(index, used.Count))
                used.Add(corners[index]);
            renumbered.Add(numbers[index]);
        }
        return new Shape(used, renumbered);
    }

    private static Corner Between(Corner a, Corner b, float part) => a with
    {
        Place = Vector3.Lerp(a.Place, b.Place, part),
        Normal = Vectors.Normalize(Vector3.Lerp(a.Normal, b.Normal, part)),
        Uv = Vector2.Lerp(a.Uv, b.Uv, part),
        Clay = Color.Lerp(a.Clay, b.Clay, part),
        Glaze = Color.Lerp(a.Glaze, b.Glaze, part),
    };
}
