using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Forms clay by hand instead of on the wheel: balls, coils, and what is pressed onto them.</summary>
internal static class Lumps
{
    /// <summary>A ball, by half its length along each axis.</summary>
    public static Shape Ball(float x, float y, float z, int facets = 10) =>
        Wheel.Turn(Line.Ball(x, 2 * y, Math.Max(3, facets * 3 / 5)), facets, 0.02f).Scale(1, 1, z / x);

    /// <summary>A rolled coil with round ends that runs through points, each with its radius. Texture coordinate y runs along it.</summary>
    public static Shape Coil(Vector4[] points, int facets = 7, int pieces = 3)
    {
        var course = Enumerable.Range(0, (points.Length - 1) * pieces + 1).Select(i => Through(points, i / (float)pieces)).ToList();
        course = [.. Cap(course[0], course[1]).Reverse(), .. course, .. Cap(course[^1], course[^2])];

        var turns = new Quaternion[course.Count];
        var (turn, before) = (Quaternion.Identity, Vector3.UnitY);
        for (var i = 0; i < course.Count; i++)
        {
            var ahead = (course[Math.Min(i + 1, course.Count - 1)] - course[Math.Max(i - 1, 0)]).AsVector3();
            turns[i] = turn = Rotations.Between(before, Vector3.Normalize(ahead)) * turn;
            before = Vector3.Normalize(ahead);
        }
        return Wheel.Turn([.. course.Select((point, i) => new Vector2(point.W, i))], facets, 0)
            .Bend(place => course[(int)place.Y].AsVector3() + Vector3.Transform(place with { Y = 0 }, turns[(int)place.Y]));
    }

    /// <summary>Presses hollows into the clay, as fingers do.</summary>
    public static Shape Thumbed(this Shape shape, int marks, float width, float depth)
    {
        var chance = new Random(marks);
        var presses = Enumerable.Range(0, marks).Select(_ => shape.Corners[chance.Next(shape.Corners.Count)]).ToArray();
        return shape.Bend(place => presses.Aggregate(place,
            (moved, press) => moved - press.Normal * depth * Noise.Soft(Math.Max(0, 1 - Vector3.Distance(place, press.Place) / width))));
    }

    /// <summary>The point of the clay's surface at a height, in a direction from an upright axis.</summary>
    /// <param name="around">Degrees to the right of the front.</param>
    /// <param name="axis">How far along z the axis stands.</param>
    public static (Vector3 Place, Vector3 Normal) Spot(this Shape clay, float around, float height, float axis = 0)
    {
        const float Far = 10;
        var outwards = Wheel.At(around, 1);
        var ray = new Ray(new Vector3(0, height, axis) + outwards * Far, -outwards);
        return clay.ToTree().Meets(ray, 2 * Far, out var distance, out var normal)
            ? (ray.At(distance), Vector3.Normalize(normal))
            : throw new ArgumentException($"there is no clay at {around} degrees and height {height}");
    }

    /// <summary>Lays a thing that faces z onto a spot of other clay.</summary>
    /// <param name="flat">1 to lie flat on the clay, 0 to go on facing z.</param>
    public static Shape At(this Shape thing, (Vector3 Place, Vector3 Normal) spot, float flat = 1) =>
        thing.Turn(Rotations.Look(Vector3.Lerp(Vector3.UnitZ, spot.Normal, flat))).Move(spot.Place);

    /// <summary>A line drawn on the clay, from spot to spot.</summary>
    public static Shape Stroke(this Shape clay, float radius, params (float Around, float Height)[] spots) =>
        Coil([.. spots.Select(spot => new Vector4(clay.Spot(spot.Around, spot.Height).Place, radius))], 4, 1);

    /// <summary>A flat round mark that faces z.</summary>
    public static Shape Dot(float radius, Color32 color) =>
        Wheel.Turn([new(radius, -radius * 0.15f), new(radius * 0.8f, radius * 0.14f), new(0, radius * 0.24f)], 8, 0.04f).Turn(90, 0, 0)
            .Glaze(color);

    /// <summary>An eye that faces z: a white pebble with a dark middle.</summary>
    /// <param name="lid">The lid's colour, how many degrees it hangs, and how many it slopes towards the nose of a right eye.</param>
    public static Shape Eye(float radius, (Color32 Color, float Droop, float Scowl)? lid = null)
    {
        var eye = Ball(1, 1, 1).Glaze(Palette.Cream) + Ball(0.56f, 0.64f, 0.3f, 8).Move(-0.08f, -0.05f, 0.8f).Glaze(Palette.Ink)
            + Ball(0.15f, 0.15f, 0.08f, 5).Move(0.08f, 0.14f, 1.08f).Glaze(Palette.Cream);
        if (lid is var (color, droop, scowl))
        {
            eye += Wheel.Turn(Line.Curve(1, (0.9f, 0), (1.17f, 0.02f), (1.04f, 0.5f), (0.62f, 0.94f), (0, 1.12f)), 10, 0)
                .Turn(droop - 60, 0, 0).Turn(0, 0, scowl).Glaze(color);
        }
        return eye.Scale(radius);
    }

    /// <summary>An eye for gentle creatures: a dark bead with a glint.</summary>
    public static Shape Bead(float radius) =>
        (Ball(0.85f, 1.15f, 0.55f, 8).Glaze(Palette.Ink) + Ball(0.26f, 0.28f, 0.15f, 5).Move(0.2f, 0.45f, 0.45f).Glaze(Palette.Cream))
            .Scale(radius);

    private static Vector4[] Cap(Vector4 end, Vector4 next)
    {
        var outwards = Vector3.Normalize((end - next).AsVector3()) * end.W;
        return [new(end.AsVector3() + outwards * 0.65f, end.W * 0.7f), new(end.AsVector3() + outwards, 0)];
    }

    private static Vector4 Through(Vector4[] points, float at)
    {
        var i = Math.Min((int)at, points.Length - 2);
        var (a, b, t) = (points[i], points[i + 1], at - i);
        var start = i > 0 ? (b - points[i - 1]) / 2 : b - a;
        var end = i + 2 < points.Length ? (points[i + 2] - a) / 2 : b - a;
        return Vector4.Lerp(a, b, Noise.Soft(t)) + t * (1 - t) * ((1 - t) * start - t * end);
    }
}
