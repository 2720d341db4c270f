using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes simple parts that many things have.</summary>
public static class Forms
{
    /// <summary>A ring that lies flat.</summary>
    public static Shape Ring(float radius, float thickness, int facets = 14)
    {
        var (r, t) = (radius, thickness / 2);
        return Wheel.Turn([new(r - t, 0), new(r, -t), new(r + t, 0), new(r, t), new(r - t, 0)], facets);
    }

    /// <summary>An upright rod with soft ends.</summary>
    public static Shape Rod(float radius, float height, int facets = 7) => Wheel.Turn(
        [new(0, 0), new(radius * 0.8f, 0), new(radius, radius * 0.5f), new(radius * 0.94f, height / 2), new(radius, height - radius * 0.5f),
            new(radius * 0.8f, height), new(0, height)], facets, 0.03f);

    /// <summary>A plank that lies along z, its top at height 0.</summary>
    public static Shape Plank(float width, float thickness, float length) => Wheel.Turn(
            Line.Edges(Math.Min(width, thickness) * 0.12f, (0, -length / 2), (1, -length / 2), (1, length / 2), (0, length / 2)),
                Wheel.Plank(width, thickness, Math.Min(width, thickness) * 0.12f), 0.01f)
        .Turn(90, 0, 0).Move(0, -thickness / 2, 0);

    /// <summary>A plank with sharp edges and few corners, for things with many planks.</summary>
    public static Shape Slab(float width, float thickness, float length) =>
        Shape.Join(Side(width, length, 0, thickness / 2), Side(width, length, 180, thickness / 2), Side(width, thickness, 90, length / 2),
            Side(width, thickness, 270, length / 2), Side(thickness, length, 0, width / 2).Turn(0, 0, 90),
            Side(thickness, length, 0, width / 2).Turn(0, 0, 270))
        .Move(0, -thickness / 2, 0);

    /// <summary>A flat piece whose corners run clockwise as the viewer sees it.</summary>
    public static Shape Patch(params Vector3[] corners)
    {
        var normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        return new Shape(
            [.. corners.Select(place => new Corner(place, normal, default, Color.White, default, default))],
            [.. Enumerable.Range(2, corners.Length - 2).SelectMany(i => new[] { 0, i - 1, i })]);
    }

    /// <summary>A rod along a curve.</summary>
    /// <param name="way">The curve's point for 0 to 1.</param>
    public static Shape Along(Func<float, Vector3> way, float radius, int pieces = 8, int facets = 6)
    {
        var rod = Wheel.Turn([new(0, 0), .. Enumerable.Range(0, pieces + 1).Select(i => new Vector2(radius, i / (float)pieces)), new(0, 1)],
            facets, 0);
        return rod.Bend(place =>
        {
            var part = Math.Clamp(place.Y, 0, 1);
            var along = way(Math.Min(part + 0.01f, 1)) - way(Math.Max(part - 0.01f, 0));
            var turn = Rotations.Between(Vector3.UnitY, along);
            return way(part) + Vector3.Transform(place with { Y = 0 }, turn);
        });
    }

    private static Shape Side(float width, float length, float tilt, float away) =>
        Patch(new(-width / 2, away, -length / 2), new(-width / 2, away, length / 2),
            new(width / 2, away, length / 2), new(width / 2, away, -length / 2)).Turn(tilt, 0, 0);
}
