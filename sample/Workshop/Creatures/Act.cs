namespace Workshop;

/// <summary>A movement of a creature, with a stance for every moment. It becomes one clip.</summary>
internal sealed record Act(string Name, float Length, bool Loop, Func<float, Stance> At)
{
    /// <summary>Seconds at which the creature blinks.</summary>
    public float[] Blinks { get; init; } = [];

    public static Act Once(string name, params (float Time, Stance Stance)[] keys) => new(name, keys[^1].Time, false, Stance.Through(false, keys));

    /// <summary>Loops through the stances, from the last back to the first.</summary>
    public static Act Looping(string name, float seconds, params (float Time, Stance Stance)[] keys) =>
        new(name, seconds, true, Stance.Through(true, [.. keys, (seconds, keys[0].Stance)]));

    /// <param name="at">The stance for a part of the cycle, 0 to 1.</param>
    public static Act Cycle(string name, float seconds, Func<float, Stance> at) => new(name, seconds, true, time => at(time / seconds));

    /// <summary>The same act with more on top, such as a tail that wags all the while.</summary>
    /// <param name="more">The stance to add, for a part of the act, 0 to 1.</param>
    public Act With(Func<float, Stance> more) => this with { At = time => At(time) + more(time / Length) };

    /// <summary>A sine wave: goes from 0 to 1, to -1 and back to 0 while the part goes from 0 to 1.</summary>
    public static float Wave(float part) => MathF.Sin(part * MathF.Tau);
}
