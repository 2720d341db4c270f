using System.Numerics;

namespace Workshop;

/// <summary>A pose for every moment; becomes one clip.</summary>
public sealed record Movement(string Name, float Length, bool Loop, Func<float, Pose> At)
{
    /// <summary>Seconds at which the eyes shut for a moment.</summary>
    public float[] Blinks { get; init; } = [];

    /// <summary>Seconds by which loose parts come behind: the head most, the waist least.</summary>
    public float Lag { get; init; } = 0.05f;

    /// <summary>Goes softly from pose to pose, without passing them.</summary>
    public static Movement Keys(string name, bool loop, params (float Time, Pose Pose)[] keys)
    {
        var times = keys.Select(key => key.Time).ToArray();
        var values = keys.Select(key => key.Pose.Values).ToArray();
        return new Movement(name, times[^1], loop, time => Between(times, values, loop, time));
    }

    private static Pose Between(float[] times, Vector3[][] values, bool loop, float time)
    {
        var next = Math.Clamp(Array.FindIndex(times, key => key > time), 1, times.Length - 1);
        if (time >= times[^1])
            return Pose.From(values[^1]);
        var span = times[next] - times[next - 1];
        var part = Math.Clamp((time - times[next - 1]) / span, 0, 1);
        var (t2, t3) = (part * part, part * part * part);
        var mixed = new Vector3[values[0].Length];
        for (var i = 0; i < mixed.Length; i++)
        {
            var (a, b) = (values[next - 1][i], values[next][i]);
            var (start, end) = (Slope(times, values, loop, next - 1, i) * span, Slope(times, values, loop, next, i) * span);
            mixed[i] = (2 * t3 - 3 * t2 + 1) * a + (t3 - 2 * t2 + part) * start + (3 * t2 - 2 * t3) * b + (t3 - t2) * end;
        }
        return Pose.From(mixed);
    }

    private static Vector3 Slope(float[] times, Vector3[][] values, bool loop, int key, int value)
    {
        var last = times.Length - 1;
        if (!loop && (key == 0 || key == last))
            return Vector3.Zero;
        var before = Steep(times, values, key == 0 ? last - 1 : key - 1, value);
        var after = Steep(times, values, key == last ? 0 : key, value);
        return new Vector3(Gentler(before.X, after.X), Gentler(before.Y, after.Y), Gentler(before.Z, after.Z));
    }

    private static Vector3 Steep(float[] times, Vector3[][] values, int key, int value) =>
        (values[key + 1][value] - values[key][value]) / (times[key + 1] - times[key]);

    /// <summary>Level where the value turns round.</summary>
    private static float Gentler(float before, float after) =>
        before * after <= 0 ? 0 : MathF.CopySign(Math.Min(Math.Min(Math.Abs(before), Math.Abs(after)) * 2, Math.Abs(before + after) / 2), before);
}
