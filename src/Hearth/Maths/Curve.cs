namespace Hearth;

/// <summary>A point of a curve, with the slopes before and after it.</summary>
/// <param name="TangentMode">How an editor treats the slopes; only stored.</param>
public record struct CurveKey(
    [property: Stored] float Time,
    [property: Stored] float Value,
    [property: Stored] float InTangent = 0,
    [property: Stored] float OutTangent = 0,
    [property: Stored] int TangentMode = 0);

/// <summary>What a curve does before its first and after its last key.</summary>
public enum CurveWrap
{
    Hold,
    Loop,
    PingPong,
}

/// <summary>A smooth curve of a value over time, given by keys in order of time.</summary>
public sealed class Curve
{
    public Curve()
    {
    }

    public Curve(params CurveKey[] keys) => Keys = keys;

    /// <summary>A new straight curve from 0 at time 0 to 1 at time 1.</summary>
    public static Curve Linear => new(new CurveKey(0, 0, 0, 1), new CurveKey(1, 1, 1, 0));

    [Stored] public CurveKey[] Keys { get; set; } = [];

    [Stored] public CurveWrap WrapBefore { get; set; }

    [Stored] public CurveWrap WrapAfter { get; set; }

    /// <summary>Time of the last key; 0 without keys.</summary>
    public float Length => Keys.Length == 0 ? 0 : Keys[^1].Time;

    /// <summary>The value at a time; 0 without keys.</summary>
    public float Evaluate(float time)
    {
        if (Keys.Length < 2)
            return Keys.Length == 0 ? 0 : Keys[0].Value;
        time = Wrap(time);
        var next = 1;
        while (next < Keys.Length - 1 && Keys[next].Time <= time)
            next++;
        return Between(Keys[next - 1], Keys[next], time);
    }

    private float Wrap(float time)
    {
        var (first, last) = (Keys[0].Time, Keys[^1].Time);
        if (time >= first && time <= last)
            return time;
        var length = last - first;
        var wrap = time < first ? WrapBefore : WrapAfter;
        if (wrap == CurveWrap.Hold || length <= 0)
            return Math.Clamp(time, first, last);
        var turns = (time - first) / length;
        var part = turns - MathF.Floor(turns);
        var isOdd = ((int)MathF.Floor(turns) & 1) != 0;
        return first + length * (wrap == CurveWrap.PingPong && isOdd ? 1 - part : part);
    }

    /// <summary>Cubic Hermite interpolation, in a form that keeps straight lines exact.</summary>
    private static float Between(CurveKey a, CurveKey b, float time)
    {
        var span = b.Time - a.Time;
        if (span <= 0)
            return b.Value;
        if (float.IsInfinity(a.OutTangent) || float.IsInfinity(b.InTangent))
            return time < b.Time ? a.Value : b.Value;
        var t = (time - a.Time) / span;
        var rise = b.Value - a.Value;
        var (start, end) = (a.OutTangent * span, b.InTangent * span);
        return a.Value + t * (start + t * (3 * rise - 2 * start - end + t * (start + end - 2 * rise)));
    }
}
