using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Samples movements into clips of even steps.</summary>
internal static class ClipMaker
{
    private const float StepsPerSecond = 30;
    private const float BlinkTime = 0.09f;

    /// <param name="poseAt">Poses of the bones that the clip moves, by name. Every moment has the same bones.</param>
    public static AnimationClip Make(string name, float length, bool loop, Rig rig, Func<float, Dictionary<string, BonePose>> poseAt)
    {
        var steps = Math.Max(1, (int)MathF.Round(length * StepsPerSecond));
        var frames = Enumerable.Range(0, steps + 1).Select(step => poseAt(length * step / steps)).ToArray();
        return new AnimationClip
        {
            Name = name,
            Length = length,
            Loop = loop,
            Bones = [.. frames[0].Keys.Select(bone => Track(rig, bone, [.. frames.Select(frame => frame[bone])]))],
        };
    }

    /// <summary>How far eyes are open, 0.1 to 1.</summary>
    /// <param name="shut">How far the pose itself shuts them, 0 to 1.</param>
    public static float OpenEyes(float time, float shut, float[] blinks)
    {
        foreach (var blink in blinks)
            shut = Math.Max(shut, 1 - Math.Abs(time - blink) / BlinkTime);
        return 1 - 0.9f * Math.Clamp(shut, 0, 1);
    }

    private static BoneTrack Track(Rig rig, string bone, BonePose[] poses) => new()
    {
        Path = rig.PathOf(bone),
        // Bones posed at zero store no place, and stay where their own figure has them.
        Positions = poses.All(pose => pose.Position == Vector3.Zero) ? [] : Shortest(poses.Select(pose => pose.Position)),
        Rotations = Shortest(poses.Select(pose => pose.Rotation)),
        Scales = poses.All(pose => pose.Scale == Vector3.One) ? [] : Shortest(poses.Select(pose => pose.Scale)),
    };

    /// <summary>Keeps a single value for whatever stands still.</summary>
    private static T[] Shortest<T>(IEnumerable<T> values)
    {
        var all = values.ToArray();
        return all.Distinct().Count() == 1 ? [all[0]] : all;
    }
}
