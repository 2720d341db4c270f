using System.Numerics;
using Hearth;
using static Hearth.Rotations;

namespace Workshop;

/// <summary>Turns people's poses into rotations of their bones. Feet stay where the pose puts them.</summary>
internal static class PersonClips
{
    /// <summary>Degrees that a leg swings inside a skirt before it moves the hem.</summary>
    private const float SkirtRoom = 20;

    private static readonly Rig _rig = Skeleton.Make(0.3f, 0);

    private static readonly Vector3 _brows = _rig.Bones[_rig[Skeleton.Brows]].Place;

    public static AnimationClip Make(Movement movement) =>
        ClipMaker.Make(movement.Name, movement.Length, movement.Loop, _rig, time => FrameAt(movement, time));

    /// <summary>How a hand is turned in a pose, in the model's space.</summary>
    /// <param name="side">"L" or "R".</param>
    public static Quaternion HandTurn(Rig rig, Pose pose, string side)
    {
        var bones = FrameAt(new Movement("", 1, false, _ => pose), 0);
        return rig.PathOf(Skeleton.Of(side, "Hand")).Split('/').Aggregate(Quaternion.Identity, (turn, bone) =>
            turn * (bones.TryGetValue(bone, out var posed) ? posed.Rotation : FromEuler(rig.Bones[rig[bone]].Turn)));
    }

    /// <summary>Poses of the bones at one moment. Loose parts lag a little behind those that carry them.</summary>
    private static Dictionary<string, BonePose> FrameAt(Movement movement, float time)
    {
        Pose Before(float part) => movement.At(Wrap(movement, time - movement.Lag * part));
        var (now, chest, head, arms, hands) = (movement.At(time), Before(0.5f), Before(1), Before(0.7f), Before(1.2f));
        var bones = new Dictionary<string, BonePose>();
        var pelvis = FromEuler(now.Pelvis);
        bones[Skeleton.Root] = new BonePose(new Vector3(0, Skeleton.HipHeight, 0) + now.Hips, pelvis, Vector3.One);
        Add(Skeleton.Waist, FromEuler(now.Waist));
        Add(Skeleton.Chest, FromEuler(chest.Chest));
        Add(Skeleton.Head, FromEuler(head.Head));
        bones[Skeleton.Eyes] = BonePose.Identity with { Scale = new Vector3(1, ClipMaker.OpenEyes(time, now.Face.X, movement.Blinks), 1) };
        bones[Skeleton.Brows] = BonePose.Identity with { Position = _brows - new Vector3(0, now.Face.Y * 0.014f, 0) };
        bones[Skeleton.Mouth] = BonePose.Identity with { Scale = new Vector3(1 - now.Face.Z * 0.35f, 1 + now.Face.Z * 5, 1) };
        AddArm("L", -1, arms.ArmL, arms.ElbowL, hands.HandL);
        AddArm("R", 1, arms.ArmR, arms.ElbowR, hands.HandR);
        AddLeg("L", -1, now.FootL, now.StepL);
        AddLeg("R", 1, now.FootR, now.StepR);
        AddHem();
        return bones;

        void Add(string bone, Quaternion turn) => bones[bone] = BonePose.Identity with { Rotation = turn };

        void AddArm(string side, float x, Vector3 arm, Vector3 elbow, Vector3 hand)
        {
            Add(Skeleton.Of(side, "UpperArm"), About(Vector3.UnitX, -arm.X) * About(Vector3.UnitZ, x * arm.Y) * About(Vector3.UnitY, -x * arm.Z));
            Add(Skeleton.Of(side, "Forearm"), About(Vector3.UnitX, -elbow.X) * About(Vector3.UnitY, -x * elbow.Y));
            Add(Skeleton.Of(side, "Hand"), About(Vector3.UnitX, -hand.X) * About(Vector3.UnitY, -x * hand.Y) * About(Vector3.UnitZ, x * hand.Z));
        }

        void AddLeg(string side, float x, Vector3 way, Vector3 step)
        {
            var hip = bones[Skeleton.Root].Position + Vector3.Transform(Skeleton.HipJoint with { X = x * Skeleton.HipJoint.X }, pelvis);
            var ankle = new Vector3(x * Skeleton.HipJoint.X, Skeleton.AnkleHeight, 0) + way;
            var (thigh, calf) = Leg(hip, ankle, About(Vector3.UnitY, x * (step.Y * 0.5f + step.Z)));
            var foot = About(Vector3.UnitY, x * step.Y) * About(Vector3.UnitX, step.X);
            Add(Skeleton.Of(side, "Thigh"), Quaternion.Conjugate(pelvis) * thigh);
            Add(Skeleton.Of(side, "Calf"), Quaternion.Conjugate(thigh) * calf);
            Add(Skeleton.Of(side, "Foot"), Quaternion.Conjugate(calf) * foot);
        }

        // The foremost knee lifts a skirt ahead, and the hindmost heel lifts it behind.
        void AddHem()
        {
            var (ahead, behind) = (SkirtRoom, SkirtRoom);
            foreach (var side in (ReadOnlySpan<string>)["L", "R"])
            {
                var thigh = bones[Skeleton.Of(side, "Thigh")].Rotation;
                var knee = Vector3.Transform(new(0, -Skeleton.ThighLength, 0), thigh);
                var heel = knee + Vector3.Transform(new(0, -Skeleton.CalfLength, 0), thigh * bones[Skeleton.Of(side, "Calf")].Rotation);
                ahead = Math.Max(ahead, Forwards(knee));
                behind = Math.Max(behind, -Forwards(heel));
            }
            Add(Skeleton.HemAhead, About(Vector3.UnitX, SkirtRoom - ahead));
            Add(Skeleton.HemBehind, About(Vector3.UnitX, behind - SkirtRoom));
        }
    }

    /// <summary>Degrees from straight down.</summary>
    private static float Forwards(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.Z, -way.Y));

    /// <summary>Turns thigh and calf, in the model's space, so that the ankle reaches its place.</summary>
    private static (Quaternion Thigh, Quaternion Calf) Leg(Vector3 hip, Vector3 ankle, Quaternion knee)
    {
        const float Thigh = Skeleton.ThighLength, Calf = Skeleton.CalfLength;
        var reach = Math.Clamp((ankle - hip).Length(), 0.08f, (Thigh + Calf) * 0.999f);
        var way = Vectors.Normalize(ankle - hip);
        var ahead = Vector3.Transform(Vector3.UnitZ, knee);
        ahead = Vectors.Normalize(ahead - way * Vector3.Dot(ahead, way));
        var cos = Math.Clamp((Thigh * Thigh + reach * reach - Calf * Calf) / (2 * Thigh * reach), -1, 1);
        var bend = hip + (way * cos + ahead * MathF.Sqrt(1 - cos * cos)) * Thigh;
        return (Stand(hip - bend, ahead), Stand(bend - (hip + way * reach), ahead));
    }

    /// <summary>The rotation whose up axis lies exactly along one direction, and whose forward axis lies as near as possible to the other.</summary>
    private static Quaternion Stand(Vector3 up, Vector3 ahead)
    {
        up = Vector3.Normalize(up);
        return Look(ahead - up * Vector3.Dot(ahead, up), up);
    }

    private static float Wrap(Movement movement, float time) =>
        movement.Loop && time < 0 ? time + movement.Length : Math.Max(time, 0);
}
