using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The potter's wheel: turns a line round the y axis into a shape.</summary>
public static class Wheel
{
    /// <summary>Degrees from one thing to the next that spread any number of things evenly, like the seeds of a sunflower.</summary>
    public const float GoldenTurn = 137.5f;

    /// <summary>How far hands miss a perfect circle, as a share of the radius.</summary>
    private const float Wobble = 0.015f;

    /// <summary>A place round the axis.</summary>
    /// <param name="turn">Degrees from the z axis.</param>
    public static Vector3 At(float turn, float away, float height = 0) =>
        Vector3.Transform(new Vector3(0, height, away), Rotations.About(Vector3.UnitY, turn));

    /// <summary>Where the corners of a ring lie, for a radius of 1.</summary>
    public static Vector2[] Round(int facets) =>
        [.. Enumerable.Range(0, facets + 1).Select(i => (Vector2)new(MathF.Sin(i * MathF.Tau / facets), MathF.Cos(i * MathF.Tau / facets)))];

    /// <summary>A plank's cross-section, with its corners cut off.</summary>
    public static Vector2[] Plank(float width, float depth, float bevel)
    {
        var (x, z) = (width / 2, depth / 2);
        var b = Math.Min(bevel, Math.Min(x, z) * 0.9f);
        return [new(x - b, z), new(x, z - b), new(x, b - z), new(x - b, -z), new(b - x, -z), new(-x, b - z), new(-x, z - b), new(b - x, z),
            new(x - b, z)];
    }

    public static Shape Turn(Vector2[] line, int facets = 14, float wobble = Wobble) => Turn(line, Round(facets), wobble);

    /// <param name="line">Radius and height of each ring, from the foot up. A radius of 0 closes the shape.</param>
    public static Shape Turn(Vector2[] line, Vector2[] ring, float wobble = Wobble)
    {
        var hands = new Hands(line, wobble);
        var (corners, triangles) = (new List<Corner>(), new List<int>());
        var last = ring.Length - 1;
        for (var i = 0; i < line.Length; i++)
        {
            for (var j = 0; j <= last; j++)
            {
                var radius = line[i].X * hands.At(j % last / (float)last, line[i].Y);
                var place = new Vector3(ring[j].X * radius, line[i].Y, ring[j].Y * radius);
                corners.Add(new Corner(place, default, new Vector2(j / (float)last, i / (line.Length - 1f)), new Color32(255, 255, 255),
                    default, default));
                if (i == 0 || j == 0)
                    continue;
                var here = corners.Count - 1;
                var below = here - ring.Length;
                if (line[i - 1].X > 0)
                    triangles.AddRange([below - 1, below, here]);
                if (line[i].X > 0)
                    triangles.AddRange([below - 1, here, here - 1]);
            }
        }
        return new Shape(corners, triangles).Smooth();
    }

    /// <summary>Slow waves around and along a pot. The same line always gives the same waves.</summary>
    private sealed class Hands
    {
        private readonly float _wobble;
        private readonly float _height;
        private readonly float[] _chances;

        public Hands(Vector2[] line, float wobble)
        {
            _wobble = wobble;
            _height = Math.Max(line.Max(point => point.Y) - line.Min(point => point.Y), 1e-3f);
            var seed = line.Aggregate(17, (sum, point) => unchecked(sum * 31 + (int)(point.X * 5000) * 7 + (int)(point.Y * 5000)));
            var chance = new Random(seed);
            _chances = [.. Enumerable.Range(0, 4).Select(_ => chance.NextSingle() * MathF.Tau)];
        }

        public float At(float around, float height)
        {
            var (turn, way) = (around * MathF.Tau, height / _height * 4);
            return 1 + _wobble * (0.6f * MathF.Sin(turn + way + _chances[0]) + 0.4f * MathF.Sin(2 * turn - way * 1.7f + _chances[1])
                + 0.3f * MathF.Sin(3 * turn + _chances[2]) + 0.3f * MathF.Sin(way * 2.3f + _chances[3]));
        }
    }
}
