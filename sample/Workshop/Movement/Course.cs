/*
 * Interpolates arrays of vectors between timed keys with cubic Hermite curves. At blends the two
 * keys around a time, using tangents that Slope draws from the neighbouring Steep gradients. Key
 * times must rise strictly.
 */
using System.Numerics;

namespace Workshop;

/// <summary>Moves values softly from key to key: level where they turn round, and never past a key.</summary>
public sealed class Course(bool loop, IReadOnlyList<(float Time, Vector3[] Values)> keys)
{
    public float Length => keys[^1].Time;

    public Vector3[] At(float time)
    {
        if (time >= Length)
            return keys[^1].Values;
        var next = 1;
        // Stops at the last key at the latest, since time is below Length here.
        while (keys[next].Time <= time)
            next++;
        var span = keys[next].Time - keys[next - 1].Time;
        // Times before the first key clamp to 0, giving its values.
        var part = Math.Clamp((time - keys[next - 1].Time) / span, 0, 1);
        var (t2, t3) = (part * part, part * part * part);
        return [.. keys[next].Values.Select((to, i) =>
            (2 * t3 - 3 * t2 + 1) * keys[next - 1].Values[i] + (t3 - 2 * t2 + part) * span * Slope(next - 1, i)
            + (3 * t2 - 2 * t3) * to + (t3 - t2) * span * Slope(next, i))];
    }

    private Vector3 Slope(int key, int value)
    {
        var last = keys.Count - 1;
        if (!loop && (key == 0 || key == last))
            return Vector3.Zero;
        // A loop's first and last key share one slope, so motion crosses the seam smoothly.
        var (before, after) = (Steep(key == 0 ? last - 1 : key - 1, value), Steep(key == last ? 0 : key, value));
        return new Vector3(Gentler(before.X, after.X), Gentler(before.Y, after.Y), Gentler(before.Z, after.Z));
    }

    private Vector3 Steep(int key, int value) =>
        (keys[key + 1].Values[value] - keys[key].Values[value]) / (keys[key + 1].Time - keys[key].Time);

    /// <summary>
    /// Gradients 1 and 4 give 2, twice the smaller, not their mean 2.5; opposite signs give 0.
    /// </summary>
    private static float Gentler(float before, float after) => before * after <= 0
        ? 0
        : MathF.CopySign(Math.Min(Math.Min(Math.Abs(before), Math.Abs(after)) * 2, Math.Abs(before + after) / 2), before);
}
