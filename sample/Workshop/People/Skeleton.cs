using System.Numerics;

namespace Workshop;

/// <summary>The bones that all people share. Only the width of the shoulders and the angle of the arms differ.</summary>
public static class Skeleton
{
    /// <summary>A bone that stays at the feet, whatever the body does. Effects hang on it.</summary>
    public const string Ground = "root_node";

    /// <summary>The bone of a person where the game hangs hats, and that of a mount where it seats the rider.</summary>
    public const string HeadLink = "head_link", Seat = "mount_link";

    public const string Root = "Bip001";
    public const string Waist = "Bip001 Spine";
    public const string Chest = "Bip001 Spine1";
    public const string Head = "Bip001 Head";
    public const string Eyes = "Bip001 Eyes";
    public const string Brows = "Bip001 Brows";
    public const string Mouth = "Bip001 Mouth";

    /// <summary>The two bones of a tail of hair. No clip moves them: they swing by themselves.</summary>
    public const string Hair = "Bip001 Hair", HairEnd = "Bip001 Hair1";

    /// <summary>The two bones of a skirt's hem. Clips swing them out as far as the legs reach.</summary>
    public const string HemAhead = "Bip001 Hem", HemBehind = "Bip001 Hem1";

    public const float HipHeight = 0.66f;
    public const float AnkleHeight = 0.1f;
    public const float ThighLength = 0.27f;
    public const float CalfLength = 0.26f;
    public const float UpperArmLength = 0.23f;
    public const float ForearmLength = 0.21f;

    internal static readonly Vector3 HipJoint = new(0.12f, -0.03f, 0);

    /// <param name="side">"L" or "R".</param>
    public static string Of(string side, string bone) => $"Bip001 {side} {bone}";

    /// <param name="shoulders">Half the distance between the arms.</param>
    /// <param name="spread">Degrees by which the arms keep away from a wide body.</param>
    public static Rig Make(float shoulders, float spread) => new(
    [
        new(Root, null, new(0, HipHeight, 0)),
        new(Waist, Root, new(0, 0.1f, 0)),
        new(Chest, Waist, new(0, 0.22f, 0)),
        new(Head, Chest, new(0, 0.36f, 0)),
        new(Eyes, Head, new(0, 0.19f, 0.2f)),
        new(Brows, Head, new(0, 0.29f, 0.2f)),
        new(Mouth, Head, new(0, 0.09f, 0.2f)),
        new(Hair, Head, new(0, 0.4f, -0.15f)),
        new(HairEnd, Hair, new(0, -0.18f, -0.11f)),
        new(HemAhead, Root, Vector3.Zero),
        new(HemBehind, Root, Vector3.Zero),
        .. Limbs("L", -1, shoulders, spread),
        .. Limbs("R", 1, shoulders, spread),
        new(HeadLink, Head, new(0, 0.4f, 0)),
        new("wing_link", Chest, new(0, 0.1f, -0.2f)),
        new(Ground, null, Vector3.Zero),
        new("zh_link", Ground, Vector3.Zero),
        new("spirit_link", Ground, new(0.75f, 1.5f, -0.35f)),
        new("spirit_link01", Ground, new(-0.75f, 1.5f, -0.35f)),
    ]);

    private static Bone[] Limbs(string side, float x, float shoulders, float spread) =>
    [
        new(Of(side, "Clavicle"), Chest, new(x * shoulders, 0.2f, 0), new(0, 0, x * spread)),
        new(Of(side, "UpperArm"), Of(side, "Clavicle"), Vector3.Zero),
        new(Of(side, "Forearm"), Of(side, "UpperArm"), new(0, -UpperArmLength, 0)),
        new(Of(side, "Hand"), Of(side, "Forearm"), new(0, -ForearmLength, 0)),
        new(Of(side, "Thigh"), Root, HipJoint with { X = x * HipJoint.X }),
        new(Of(side, "Calf"), Of(side, "Thigh"), new(0, -ThighLength, 0)),
        new(Of(side, "Foot"), Of(side, "Calf"), new(0, -CalfLength, 0)),
    ];
}
