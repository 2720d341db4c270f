using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>A leg that follows its foot. The knee bends as it does at rest, and if the leg is too short, its wet clay stretches.</summary>
/// <param name="Name">Name of the foot's bone, which stances move.</param>
/// <param name="Carrier">The bone that carries the hip.</param>
internal sealed record Leg(string Name, string Carrier, Vector3 Hip, Vector3 Knee, Vector3 Foot)
{
    public string Thigh => Name + " Thigh";

    public string Calf => Name + " Calf";

    /// <summary>The leg's three bones. None has a parent, so that a foot stays where it is put.</summary>
    public Bone[] Bones => [new(Thigh, null, Hip), new(Calf, null, Knee), new(Name, null, Foot)];

    /// <summary>A leg "name R" as given, and "name L" as its mirror image.</summary>
    public static Leg[] Pair(string name, string carrier, Vector3 hip, Vector3 knee, Vector3 foot)
    {
        var mirror = new Vector3(-1, 1, 1);
        return [new(name + " R", carrier, hip, knee, foot), new(name + " L", carrier, hip * mirror, knee * mirror, foot * mirror)];
    }

    /// <summary>Poses the leg's three bones.</summary>
    /// <param name="carry">Moves places at rest to where the carrier has brought them.</param>
    /// <param name="carried">0 leaves the foot in the model's space, 1 moves it along with the carrier.</param>
    public void Follow(Dictionary<string, BonePose> poses, Matrix4x4 carry, float carried)
    {
        var turn = Rotations.Look(Vector3.TransformNormal(Vector3.UnitZ, carry), Vector3.TransformNormal(Vector3.UnitY, carry));
        var set = poses[Name];
        var hip = Vector3.Transform(Hip, carry);
        var foot = Vectors.Lerp(set.Position, Vector3.Transform(set.Position, carry), carried);
        var knee = KneeBetween(hip, foot, Vector3.Transform(Vector3.Cross(Knee - Hip, Foot - Hip), turn));

        Quaternion Along(Vector3 atRest, Vector3 now) => Rotations.Between(Vector3.Transform(atRest, turn), now) * turn;
        poses[Thigh] = new BonePose(hip, Along(Knee - Hip, knee - hip), Vector3.One);
        poses[Calf] = new BonePose(knee, Along(Foot - Knee, foot - knee), Vector3.One);
        poses[Name] = set with { Position = foot, Rotation = Rotations.Slerp(Quaternion.Identity, turn, carried) * set.Rotation };
    }

    private Vector3 KneeBetween(Vector3 hip, Vector3 foot, Vector3 hinge)
    {
        var (upper, lower, reach) = (Vector3.Distance(Hip, Knee), Vector3.Distance(Knee, Foot), Vector3.Distance(hip, foot));
        if (reach >= upper + lower)
            return Vector3.Lerp(hip, foot, upper / (upper + lower));
        var way = Vectors.Normalize(foot - hip);
        var cos = Math.Clamp((upper * upper + reach * reach - lower * lower) / (2 * upper * reach), -1, 1);
        return hip + (way * cos + Vectors.Normalize(Vector3.Cross(way, hinge)) * MathF.Sqrt(1 - cos * cos)) * upper;
    }
}
