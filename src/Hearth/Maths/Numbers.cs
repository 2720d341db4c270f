namespace Hearth;

/// <summary>Number functions missing in MathF.</summary>
public static class Numbers
{
    /// <summary>Whether two numbers differ by less than a millionth of the larger one.</summary>
    public static bool Near(float a, float b) =>
        a == b || MathF.Abs(a - b) < 1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b));

    /// <summary>Blends from a at 0 to b at 1; t is clamped.</summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0f, 1f);

    public static float MoveTowards(float from, float to, float most) =>
        MathF.Abs(to - from) <= most ? to : from + MathF.Sign(to - from) * most;
}
