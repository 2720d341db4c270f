namespace Workshop;

/// <summary>A movement of a person, with a pose for every moment. It becomes one clip.</summary>
public sealed record Movement(string Name, float Length, bool Loop, Func<float, Pose> At)
{
    /// <summary>Seconds at which the person blinks.</summary>
    public float[] Blinks { get; init; } = [];

    /// <summary>Seconds that the head lags behind the hips. Hands lag a little more, arms and chest less.</summary>
    public float Lag { get; init; } = 0.05f;

    /// <summary>Moves from pose to pose.</summary>
    public static Movement Keys(string name, bool loop, params (float Time, Pose Pose)[] keys)
    {
        var course = new Course(loop, [.. keys.Select(key => (key.Time, key.Pose.Values))]);
        return new Movement(name, course.Length, loop, time => Pose.From(course.At(time)));
    }
}
