/*
 * Works out how the bones stand at one moment of an act. PosesAt reads the act's stance, and an
 * earlier one for lagging bones, and makes poses relative to the parents. Only then can it correct
 * the Hard bones and set the legs, since both need the poses of the bones above, which ScaleAbove
 * and InModel gather by climbing the parents.
 */
using System.Numerics;
using Hearth;
using static Workshop.Stance;

namespace Workshop;

/// <summary>Turns stances into the poses of bones.</summary>
internal abstract partial class Creature
{
    private Dictionary<string, BonePose> PosesAt(Act act, float time)
    {
        var now = act.At(time) + Grow(Eyes, 0, ClipMaker.OpenEyes(time, 0, act.Blinks) - 1, 0);
        // A looping act wraps round: with a lag of 0.1 s, time 0 of a 3 s act reads 2.9 s. Other
        // acts hold their first stance until the lag has passed.
        var late = Lags.Select(lag => (lag.Bone, Stance: act.At(act.Loop ? (time - lag.Seconds + act.Length) % act.Length : Math.Max(0,
            time - lag.Seconds))))
            .ToArray();
        var poses = Rig.Bones.Where(bone => bone.Name != Skeleton.Ground && !bone.Name.Contains("_link")).ToDictionary(bone => bone.Name, bone =>
        {
            // The first lag whose name begins the bone's name wins, and a bone without one uses
            // the present stance. The floor of 0.01 on the scale leaves no zero for the Hard
            // bones' division.
            var stance = late.FirstOrDefault(lag => bone.Name.StartsWith(lag.Bone, StringComparison.Ordinal)).Stance ?? now;
            return new BonePose(
                bone.Place + stance[bone.Name, Way.Move], Rotations.FromEuler(stance[bone.Name, Way.Turn]),
                Vector3.Max(Vector3.One + stance[bone.Name, Way.Grow], new Vector3(0.01f)));
        });
        foreach (var bone in Hard)
            poses[bone] = poses[bone] with { Scale = poses[bone].Scale / ScaleAbove(bone, poses) };
        foreach (var leg in Legs)
            leg.Follow(poses, Matrix4x4.CreateTranslation(-Rig.PlaceOf(leg.Carrier)) * InModel(leg.Carrier, poses), now[AllFeet, Way.Move].X);
        return poses;
    }

    private Vector3 ScaleAbove(string bone, Dictionary<string, BonePose> poses) =>
        Rig.Bones[Rig[bone]].Parent is { } parent ? poses[parent].Scale * ScaleAbove(parent, poses) : Vector3.One;

    private Matrix4x4 InModel(string bone, Dictionary<string, BonePose> poses)
    {
        var pose = poses[bone];
        var own = Matrices.FromPose(pose.Position, pose.Rotation, pose.Scale);
        return Rig.Bones[Rig[bone]].Parent is { } parent ? own * InModel(parent, poses) : own;
    }
}
