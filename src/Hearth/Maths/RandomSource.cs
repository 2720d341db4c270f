using System.Numerics;

namespace Hearth;

/// <summary>The one generator of chance; seed it for a repeatable run.</summary>
public sealed class RandomSource
{
    private Random _random = new();

    public void Seed(int seed) => _random = new Random(seed);

    /// <summary>In [0, 1].</summary>
    public float Unit() => _random.Next(1 << 24) / (float)((1 << 24) - 1);

    /// <summary>In [from, to], both ends possible.</summary>
    public float Range(float from, float to) => from + (to - from) * Unit();

    /// <summary>In [from, to); from when both are equal.</summary>
    public int Range(int from, int to) => from == to ? from : _random.Next(Math.Min(from, to), Math.Max(from, to));

    /// <summary>On the surface of the ball of radius 1.</summary>
    public Vector3 OnSphere()
    {
        // Equal slices of a sphere have equal surfaces.
        var height = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        var radius = MathF.Sqrt(1 - height * height);
        return new Vector3(radius * cos, height, radius * sin);
    }

    /// <summary>Inside the ball of radius 1.</summary>
    public Vector3 InBall() => OnSphere() * MathF.Cbrt(Unit());
}
