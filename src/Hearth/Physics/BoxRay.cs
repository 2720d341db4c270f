using System.Numerics;

namespace Hearth;

/// <summary>A ray prepared for many tests against axis-aligned boxes.</summary>
internal readonly struct BoxRay(Vector3 origin, Vector3 direction)
{
    /// <summary>Widens the boxes a little, so that a ray along a side still meets the box.</summary>
    public const float Margin = 1e-3f;

    private readonly Vector3 _fromMin = origin + new Vector3(Margin);
    private readonly Vector3 _fromMax = origin - new Vector3(Margin);

    // Finite even for directions along an axis, because 0 times infinity would be NaN.
    private readonly Vector3 _inverse = new(Invert(direction.X), Invert(direction.Y), Invert(direction.Z));

    /// <summary>Whether any part of the ray up to the limit is in the box.</summary>
    public bool Meets(Vector3 min, Vector3 max, float limit)
    {
        var a = (min - _fromMin) * _inverse;
        var b = (max - _fromMax) * _inverse;
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        var entry = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        var exit = MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, limit));
        return entry <= exit;
    }

    private static float Invert(float value) =>
        MathF.Abs(value) > 1e-15f ? 1 / value : MathF.CopySign(1e15f, value);
}
