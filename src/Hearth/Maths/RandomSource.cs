using System.Numerics;

namespace Hearth;

/// <summary>The engine's source of random numbers; seed it for repeatable runs.</summary>
public sealed class RandomSource
{
    private Random _random = new();

    public void Seed(int seed) => _random = new Random(seed);

    /// <summary>A number in [0, 1].</summary>
    public float Unit() => _random.Next(1 << 24) / (float)((1 << 24) - 1);

    /// <summary>A number in [from, to], both ends included.</summary>
    public float Range(float from, float to) => from + (to - from) * Unit();

    /// <summary>An integer in [from, to); from if both are equal.</summary>
    public int Range(int from, int to) => from == to ? from : _random.Next(Math.Min(from, to), Math.Max(from, to));

    /// <summary>A point on the surface of the sphere of radius 1.</summary>
    public Vector3 OnSphere()
    {
        // Slices of a sphere with equal height have equal surface areas.
        var height = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        var radius = MathF.Sqrt(1 - height * height);
        return new Vector3(radius * cos, height, radius * sin);
    }

    /// <summary>A point inside the sphere of radius 1.</summary>
    public Vector3 InBall() => OnSphere() * MathF.Cbrt(Unit());
}
