using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>How a lump of clay moves: it squashes and stretches, and everything is a hop.</summary>
public sealed partial class Clodling
{
    /// <summary>How it stands at one moment, as ways from standing at ease.</summary>
    private sealed record Lumpy
    {
        public Vector3 Place { get; init; }

        /// <summary>Degrees: x nods, y turns to its right, z leans to its left.</summary>
        public Vector3 Turn { get; init; }

        public Vector3 Nod { get; init; }

        /// <summary>X: taller above 0, flatter below. Y shuts the eyes, z opens the mouth, both 0 to 1.</summary>
        public Vector3 Stretch { get; init; }

        /// <summary>X lifts the arms forwards, y and z lift the left and the right one sideways.</summary>
        public Vector3 Arms { get; init; }

        public Vector3 FootL { get; init; }

        public Vector3 FootR { get; init; }

        public Vector3[] Values => [Place, Turn, Nod, Stretch, Arms, FootL, FootR];

        public static Lumpy From(Vector3[] v) =>
            new() { Place = v[0], Turn = v[1], Nod = v[2], Stretch = v[3], Arms = v[4], FootL = v[5], FootR = v[6] };
    }

    private static IEnumerable<(string Name, bool Loop, (float Time, Lumpy Pose)[] Keys)> Movements
    {
        get
        {
            var rest = new Lumpy();
            var flat = new Lumpy { Stretch = new(-0.22f, 0, 0), Arms = new(0, 24, 24) };
            var leap = new Lumpy
            {
                Place = new(0, 0.24f, 0),
                Stretch = new(0.16f, 0, 0.4f),
                Arms = new(10, 70, 70),
                FootL = new(0, 0.2f, 0),
                FootR = new(0, 0.17f, 0)
            };
            var puddle = new Lumpy { Stretch = new(-0.82f, 1, 0), Arms = new(0, 70, 70), Nod = new(10, 0, 6) };
            yield return ("idle", true,
            [
                (0, rest), (0.8f, new() { Stretch = new(0.035f, 0, 0), Turn = new(0, 0, 2), Nod = new(-2, 4, 2) }),
                (1.5f, new() { Stretch = new(-0.04f, 0, 0), Nod = new(4, -10, -3) }),
                (1.56f, new() { Stretch = new(-0.04f, 1, 0), Nod = new(4, -10, -3) }),
                (1.64f, new() { Stretch = new(-0.035f, 0, 0), Nod = new(4, -10, -3) }),
                (2.3f, new() { Stretch = new(0.03f, 0, 0.2f), Turn = new(0, 0, -2), Nod = new(-3, -14, 0) }), (3, rest),
            ]);
            yield return ("fightidle", true,
                [(0, flat with { Turn = new(6, 0, 0) }), (0.3f, rest with { Stretch = new(0.08f, 0, 0.3f), Arms = new(30, 40, 40) }),
                (0.6f, flat with { Turn = new(6, 0, 0) })]);
            yield return ("walk", true, Waddle(0.9f, 0.09f, 0.15f));
            yield return ("run", true, Waddle(0.5f, 0.16f, 0.22f));
            yield return ("fightrun", true, Waddle(0.5f, 0.16f, 0.22f));
            yield return ("attack_1", false,
            [
                (0, rest), (0.3f, flat with { Turn = new(-16, 0, 0), Place = new(0, 0, -0.08f), Arms = new(-20, 50, 50) }),
                (0.44f, leap with { Place = new(0, 0.16f, 0.3f), Turn = new(34, 0, 0), Stretch = new(0.24f, 0, 1) }),
                (0.54f, flat with { Place = new(0, 0, 0.26f), Turn = new(12, 0, 0), Stretch = new(-0.3f, 0, 0.3f) }),
                (0.72f, rest with
                {
                    Place = new(0, 0.06f, 0.12f), Stretch = new(0.1f, 0, 0), FootL = new(0, 0.06f, 0.06f), FootR = new(0, 0.06f, 0.06f),
                }),
                (0.86f, flat with { Stretch = new(-0.1f, 0, 0) }), (1, rest),
            ]);
            yield return ("behit", false,
            [
                (0, rest), (0.06f, rest with { Place = new(0, 0, -0.1f), Turn = new(-22, 8, 0), Stretch = new(-0.14f, 1, 1), Nod = new(-20, 0, 8) }),
                (0.2f, rest with { Turn = new(10, 0, 0), Stretch = new(0.1f, 0.6f, 0), Nod = new(12, 0, -4) }),
                (0.32f, rest with { Turn = new(-4, 0, 0), Stretch = new(-0.05f, 0, 0) }), (0.42f, rest),
            ]);
            yield return ("die", false,
            [
                (0, rest),
                (0.12f, rest with { Stretch = new(0.16f, 0, 1), Turn = new(-10, 0, 0), Arms = new(0, 80, 80) }),
                (0.5f, flat with { Stretch = new(-0.45f, 0.7f, 0.2f) }),
                (0.8f, puddle), (0.92f, puddle with { Stretch = new(-0.76f, 1, 0) }), (1.05f, puddle), (1.5f, puddle),
            ]);
            yield return ("stun", true, [.. Enumerable.Range(0, 9).Select(i => (i * 0.2f, Dazed(i * MathF.Tau / 8)))]);
            yield return ("floating", true, [(0, leap with { Turn = new(-40, 0, 8) }),
                (0.35f, leap with { Turn = new(-40, 0, -8), Stretch = new(0.08f, 0, 1) }), (0.7f, leap with { Turn = new(-40, 0, 8) })]);
            yield return ("falling", true, [(0, leap with { Turn = new(-60, 0, 6) }), (0.3f, leap with { Turn = new(-60, 0, -6) }),
                (0.6f, leap with { Turn = new(-60, 0, 6) })]);
            yield return ("falldown", false,
                [(0, leap with { Turn = new(-40, 0, 0) }), (0.12f, flat with { Stretch = new(-0.6f, 1, 0) }),
                (0.3f, flat with { Stretch = new(-0.3f, 1, 0) }), (0.7f, flat with { Stretch = new(-0.4f, 1, 0) }),
                (1, leap with { Place = new(0, 0.1f, 0) }), (1.14f, flat), (1.4f, rest)]);
        }
    }

    private static Lumpy Dazed(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn);
        return new() { Turn = new(8 * cos, 0, 8 * sin), Nod = new(12 * cos, 0, 12 * sin), Stretch = new(-0.06f, 0.5f, 0.4f) };
    }

    /// <summary>From foot to foot; it hops over the one that stands.</summary>
    private static (float Time, Lumpy Pose)[] Waddle(float seconds, float lift, float reach)
    {
        Lumpy Over(float side, float up) => new()
        {
            Place = new(side * 0.03f, up, 0),
            Turn = new(4, -side * 6, side * 9),
            Nod = new(2, 0, -side * 5),
            Arms = new(0, 26 - side * 14, 26 + side * 14),
            Stretch = new(up > 0.01f ? 0.08f : -0.12f, 0, 0),
            FootL = side > 0 ? new(0, lift, 0) : Vector3.Zero,
            FootR = side > 0 ? Vector3.Zero : new(0, lift, 0),
        };
        Lumpy Both(float side) => new()
        {
            Stretch = new(-0.12f, 0, 0),
            Turn = new(6, -side * 8, 0),
            Arms = new(0, 18, 18),
            FootL = new(0, 0, -side * reach / 2),
            FootR = new(0, 0, side * reach / 2),
        };
        return [(0, Both(1)), (seconds / 4, Over(1, lift * 0.5f)), (seconds / 2, Both(-1)), (seconds * 3 / 4, Over(-1, lift * 0.5f)),
            (seconds, Both(1))];
    }

    private static AnimationClip ToClip((string Name, bool Loop, (float Time, Lumpy Pose)[] Keys) movement)
    {
        var course = new Course(movement.Loop, [.. movement.Keys.Select(key => (key.Time, key.Pose.Values))]);
        return ClipMaker.Make(movement.Name, course.Length, movement.Loop, _rig, time => BonesAt(Lumpy.From(course.At(time))));
    }

    private static Dictionary<string, BonePose> BonesAt(Lumpy pose)
    {
        // What it loses in height it gains in width.
        var tall = 1 + pose.Stretch.X;
        var wide = MathF.Min(1 / MathF.Sqrt(tall), 1.55f);
        BonePose At(string bone, Vector3 way) => BonePose.Identity with { Position = _rig.Bones[_rig[bone]].Place + way };
        return new()
        {
            [Body] = At(Body, pose.Place - new Vector3(0, 0.08f * (1 - MathF.Min(tall, 1)), 0)) with
            {
                Rotation = Rotations.FromEuler(pose.Turn),
                Scale = new(wide, tall, wide),
            },
            [Top] = BonePose.Identity with { Rotation = Rotations.FromEuler(pose.Nod) },
            [Eyes] = BonePose.Identity with { Scale = new(1, 1 - 0.9f * Math.Clamp(pose.Stretch.Y, 0, 1), 1) },
            [Jaw] = BonePose.Identity with { Scale = new(1 - 0.3f * pose.Stretch.Z, 1 + 2 * pose.Stretch.Z, 1) },
            ["Arm L"] = BonePose.Identity with { Rotation = Rotations.FromEuler(new(-pose.Arms.X, 0, -pose.Arms.Y)) },
            ["Arm R"] = BonePose.Identity with { Rotation = Rotations.FromEuler(new(-pose.Arms.X, 0, pose.Arms.Z)) },
            ["Foot L"] = At("Foot L", pose.FootL),
            ["Foot R"] = At("Foot R", pose.FootR),
        };
    }
}
