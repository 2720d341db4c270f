namespace Workshop;

/// <summary>A pose for every moment; becomes one clip.</summary>
public sealed record Movement(string Name, float Length, bool Loop, Func<float, Pose> At)
{
    /// <summary>Seconds at which the eyes shut for a moment.</summary>
    public float[] Blinks { get; init; } = [];

    /// <summary>Seconds by which loose parts come behind: the hands most, the chest least.</summary>
    public float Lag { get; init; } = 0.05f;

    /// <summary>Goes from pose to pose.</summary>
    public static Movement Keys(string name, bool loop, params (float Time, Pose Pose)[] keys)
    {
        var course = new Course(loop, [.. keys.Select(key => (key.Time, key.Pose.Values))]);
        return new Movement(name, course.Length, loop, time => Pose.From(course.At(time)));
    }
}
