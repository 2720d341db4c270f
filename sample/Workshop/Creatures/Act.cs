namespace Workshop;

/// <summary>A stance for every moment; becomes one clip.</summary>
internal sealed record Act(string Name, float Length, bool Loop, Func<float, Stance> At)
{
    /// <summary>Seconds at which the eyes shut for a moment.</summary>
    public float[] Blinks { get; init; } = [];

    public static Act Once(string name, params (float Time, Stance Stance)[] keys) => new(name, keys[^1].Time, false, Stance.Through(false, keys));

    /// <summary>From the last stance it goes back to the first.</summary>
    public static Act Looping(string name, float seconds, params (float Time, Stance Stance)[] keys) =>
        new(name, seconds, true, Stance.Through(true, [.. keys, (seconds, keys[0].Stance)]));

    /// <param name="at">The stance for a part of the cycle, 0 to 1.</param>
    public static Act Cycle(string name, float seconds, Func<float, Stance> at) => new(name, seconds, true, time => at(time / seconds));

    /// <summary>With more on top, such as a tail that wags all the while.</summary>
    /// <param name="more">For a part of its length, 0 to 1.</param>
    public Act With(Func<float, Stance> more) => this with { At = time => At(time) + more(time / Length) };

    /// <summary>Once from 0 to 1, -1 and back to 0 as the part goes from 0 to 1.</summary>
    public static float Wave(float part) => MathF.Sin(part * MathF.Tau);
}
