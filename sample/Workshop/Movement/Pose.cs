using System.Numerics;

namespace Workshop;

/// <summary>How a person stands at one moment, as offsets from standing at ease: lengths in units, angles in degrees.</summary>
/// <remarks>For trunk and head, x nods forwards, y turns to the person's right, z leans to the left.</remarks>
public sealed record Pose
{
    public Vector3 Hips { get; init; }

    public Vector3 Pelvis { get; init; }

    public Vector3 Waist { get; init; }

    public Vector3 Chest { get; init; }

    public Vector3 Head { get; init; }

    /// <summary>X lifts the arm forwards, y outwards, z turns it inwards about its own length.</summary>
    public Vector3 ArmL { get; init; }

    public Vector3 ArmR { get; init; }

    /// <summary>X bends the elbow, y turns the forearm inwards.</summary>
    public Vector3 ElbowL { get; init; }

    public Vector3 ElbowR { get; init; }

    /// <summary>X bends the hand forwards, y turns it inwards, z lifts its thumb side.</summary>
    public Vector3 HandL { get; init; }

    public Vector3 HandR { get; init; }

    /// <summary>Offset of the ankle from its place at rest; the leg follows.</summary>
    public Vector3 FootL { get; init; }

    public Vector3 FootR { get; init; }

    /// <summary>X presses the toes down, y turns them outwards, z turns the knee outwards.</summary>
    public Vector3 StepL { get; init; }

    public Vector3 StepR { get; init; }

    /// <summary>X shuts the eyes from 0 to 1, y lowers the brows, z opens the mouth.</summary>
    public Vector3 Face { get; init; }

    internal Vector3[] Values =>
    [
        Hips, Pelvis, Waist, Chest, Head, ArmL, ArmR, ElbowL, ElbowR, HandL, HandR, FootL, FootR, StepL, StepR, Face,
    ];

    /// <summary>The same pose with left and right swapped.</summary>
    public Pose Mirrored()
    {
        static Vector3 Way(Vector3 v) => v with { X = -v.X };
        static Vector3 Turn(Vector3 v) => new(v.X, -v.Y, -v.Z);
        return new Pose
        {
            Hips = Way(Hips),
            Pelvis = Turn(Pelvis),
            Waist = Turn(Waist),
            Chest = Turn(Chest),
            Head = Turn(Head),
            ArmL = ArmR,
            ArmR = ArmL,
            ElbowL = ElbowR,
            ElbowR = ElbowL,
            HandL = HandR,
            HandR = HandL,
            FootL = Way(FootR),
            FootR = Way(FootL),
            StepL = StepR,
            StepR = StepL,
            Face = Face,
        };
    }

    internal static Pose From(Vector3[] v) => new()
    {
        Hips = v[0],
        Pelvis = v[1],
        Waist = v[2],
        Chest = v[3],
        Head = v[4],
        ArmL = v[5],
        ArmR = v[6],
        ElbowL = v[7],
        ElbowR = v[8],
        HandL = v[9],
        HandR = v[10],
        FootL = v[11],
        FootR = v[12],
        StepL = v[13],
        StepR = v[14],
        Face = v[15],
    };
}
