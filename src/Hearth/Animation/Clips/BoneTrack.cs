using System.Numerics;

namespace Hearth;

/// <summary>Local pose of a bone.</summary>
public record struct BonePose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static readonly BonePose Identity = new(Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>Blends two poses, turning the shorter way round.</summary>
    public static BonePose Mix(in BonePose from, in BonePose to, float part) => new(
        Vector3.Lerp(from.Position, to.Position, part),
        MixRotations(from.Rotation, to.Rotation, part),
        Vector3.Lerp(from.Scale, to.Scale, part));

    private static Quaternion MixRotations(Quaternion from, Quaternion to, float part)
    {
        var (a, b) = (from.AsVector4(), to.AsVector4());
        var mixed = Vector4.Lerp(a, Vector4.Dot(a, b) < 0 ? -b : b, part);
        return Vector4.Normalize(mixed).AsQuaternion();
    }
}

/// <summary>Poses of one bone at even steps of time. A list with a single item is a constant; an empty one sets nothing.</summary>
public sealed class BoneTrack
{
    /// <summary>Path below the animated object, "A/B/C"; empty = the object itself.</summary>
    public required string Path { get; init; }

    public Vector3[] Positions { get; init; } = [];

    /// <summary>Unit quaternions, with signs chosen so that neighbours blend the shorter way round.</summary>
    public Quaternion[] Rotations { get; init => field = Smooth(value); } = [];

    public Vector3[] Scales { get; init; } = [];

    internal void Sample(ref ClipMoment moment, ref BonePose pose)
    {
        if (Positions.Length > 0)
            pose.Position = Sample(Positions, ref moment);
        if (Rotations.Length > 0)
            pose.Rotation = Sample(Rotations, ref moment);
        if (Scales.Length > 0)
            pose.Scale = Sample(Scales, ref moment);
    }

    private static Vector3 Sample(Vector3[] values, ref ClipMoment moment)
    {
        if (values.Length == 1)
            return values[0];
        moment.FindIn(values.Length);
        return Vector3.Lerp(values[moment.Before], values[moment.After], moment.Between);
    }

    private static Quaternion Sample(Quaternion[] values, ref ClipMoment moment)
    {
        if (values.Length == 1)
            return values[0];
        moment.FindIn(values.Length);
        var mixed = Vector4.Lerp(values[moment.Before].AsVector4(), values[moment.After].AsVector4(), moment.Between);
        return Vector4.Normalize(mixed).AsQuaternion();
    }

    private static Quaternion[] Smooth(Quaternion[] rotations)
    {
        var smooth = Array.ConvertAll(rotations, Hearth.Rotations.Normalize);
        for (var i = 1; i < smooth.Length; i++)
        {
            if (Quaternion.Dot(smooth[i - 1], smooth[i]) < 0)
                smooth[i] = -smooth[i];
        }
        return smooth;
    }
}
