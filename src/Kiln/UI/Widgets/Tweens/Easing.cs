/*
 * Turns the linear progress of a tween into an eased factor. Apply picks the curve by method and
 * returns the progress unchanged for a method without a case. Each curve starts at 0 and ends at
 * 1, up to rounding, and the bounces ignore the steeper flag.
 */
namespace zr.ui.wui;

/// <summary>The curves by which tweens speed up and slow down.</summary>
internal static class Easing
{
    private const float QuarterTurn = MathF.PI / 2;

    /// <param name="value">From 0 to 1.</param>
    /// <param name="steeper">Whether to speed up and slow down more.</param>
    public static float Apply(UITweener.Method method, float value, bool steeper) => method switch
    {
        UITweener.Method.EaseIn => EaseIn(value, steeper),
        UITweener.Method.EaseOut => EaseOut(value, steeper),
        UITweener.Method.EaseInOut => EaseInOut(value, steeper),
        UITweener.Method.BounceIn => Bounce(value),
        UITweener.Method.BounceOut => 1 - Bounce(1 - value),
        _ => value,
    };

    private static float EaseIn(float value, bool steeper)
    {
        // Halfway gives 1 - sin(45°), about 0.29, and the steeper square lowers that to about
        // 0.09.
        value = 1 - MathF.Sin(QuarterTurn * (1 - value));
        return steeper ? value * value : value;
    }

    private static float EaseOut(float value, bool steeper)
    {
        value = MathF.Sin(QuarterTurn * value);
        return steeper ? 1 - (1 - value) * (1 - value) : value;
    }

    private static float EaseInOut(float value, bool steeper)
    {
        // At 0.25 this gives 0.25 - 0.159, about 0.091. The steeper form then squares the distance
        // to the nearer end, which gives about 0.017.
        value -= MathF.Sin(value * MathF.Tau) / MathF.Tau;
        if (!steeper)
            return value;
        var centered = value * 2 - 1;
        var rest = 1 - MathF.Abs(centered);
        return MathF.CopySign(1 - rest * rest, centered) * 0.5f + 0.5f;
    }

    /// <summary>Falls, then bounces three times, each time lower.</summary>
    private static float Bounce(float value) => value switch
    {
        < 0.363636f => 7.5685f * value * value,
        < 0.727272f => Arc(value - 0.545454f) + 0.75f,
        < 0.90909f => Arc(value - 0.818181f) + 0.9375f,
        _ => Arc(value - 0.9545454f) + 0.984375f,
    };

    /// <summary>
    /// A parabola with its low point at 0. Bounce shifts it, so the second arc dips to 0.75 at
    /// 0.5454 and is back at 1 about 0.1818 to either side.
    /// </summary>
    private static float Arc(float value) => 7.5625f * value * value;
}
