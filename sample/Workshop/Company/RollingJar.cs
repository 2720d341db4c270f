/*
 * Drives a mount whose jar spins under a seat that does not. Jar and Body are both bones without a
 * parent, so the jar's turning does not reach the seat, head or handle. The run only turns bones,
 * and its length ties the spin to the running speed. In idle, Roll also moves both bones, by equal
 * amounts, so that the seat stays over the jar.
 */
using System.Numerics;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Rolling Jar: it lies on its side and rolls, while its handle holds up the lid as a seat.</summary>
internal sealed class RollingJar : Creature
{
    private const string Jar = "Jar";
    private const float Radius = 0.55f;

    protected override (float Height, float Radius) Size => (2.55f, 0.6f);

    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, Radius, 0)), new(Skeleton.Seat, Body, Vector3.Zero), new(Jar, null, new(0, Radius, 0)),
        new(Head, Body, new(0, 1.2f, 0.2f)),
        new(Eyes, Head, new(0, 1.42f, 0.66f)),
    ];

    protected override (string, float)[] Lags => [(Head, 0.08f)];

    protected override IEnumerable<Act> Acts
    {
        get
        {
            // The game plays the movement faster by as much as the rider is faster than on foot.
            const int Turns = 2;
            // Two turns cover 2 * 6.283 * 0.55, about 6.91 units, and dividing by the running
            // speed gives the seconds in which the jar's surface keeps pace with the ground. Turns
            // must stay whole, or the jar would jump where the cycle starts again.
            var run = Act.Cycle("run", Turns * MathF.Tau * Radius / PeopleMovements.RunSpeed, part =>
                Turn(Jar, Turns * 360 * part) + Turn(Body, 1 + 1.5f * Act.Wave(2 * part), 0, 2.5f * Act.Wave(part))
                    + Turn(Head, 4 * Act.Wave(2 * part)));
            var idle = Act.Cycle("idle", 3, part => Roll(0.07f * Act.Wave(part)) + Turn(Head, 0, 10 * Act.Wave(part))) with { Blinks = [2] };
            return [idle, run, run with { Name = "fightrun" }];
        }
    }

    protected override Cue[] Cues => [new("run", 0.1f, "Skill/Dust") { Scale = 0.6f, InWorld = true }];

    /// <summary>Rolls the jar. The seat leans against the movement to keep its balance.</summary>
    private static Stance Roll(float ahead) =>
        Move(Jar, 0, 0, ahead) + Turn(Jar, float.RadiansToDegrees(ahead / Radius)) + Move(Body, 0, 0, ahead) + Turn(Body, -ahead * 50);

    protected override Shape Clay()
    {
        // The jar is shaped upright around the y axis. Its widest point is Radius, so once it is
        // laid on its side and raised by Radius, it touches the ground.
        var jar = Wheel.Turn(Line.Curve(2, (0, -0.5f), (0.24f, -0.49f), (0.43f, -0.28f), (Radius, 0.02f), (0.44f, 0.28f), (0.22f, 0.42f),
            (0.27f, 0.54f), (0.2f, 0.54f), (0, 0.44f)), 18, 0.005f)
            .Paint(Palette.Cream).Glaze(Palette.Cobalt, 0.6f, -0.55f, 8);
        var spots = Enumerable.Range(0, 6).Select(i => Dot(0.085f, i % 2 == 0 ? Palette.Ember : Palette.Cream).At(jar.Spot(i * 60 + 10, 0.16f)));
        var handle = Coil([new(0.45f, Radius, 0, 0.05f), new(0.63f, 0.66f, 0, 0.045f), new(0.5f, 1.05f, -0.14f, 0.04f),
            new(0, 1.18f, -0.12f, 0.045f)]);
        var seat = Wheel.Turn(Line.Curve(1, (0, 1.13f), (0.14f, 1.15f), (0.27f, 1.26f), (0.25f, 1.28f), (0, 1.23f))).Move(0, 0, -0.05f);
        var head = Ball(0.15f, 0.13f, 0.14f).Move(0, 1.4f, 0.55f).Glaze(Palette.Ember);
        // The spots join the jar before it is laid down, since they were placed on the upright
        // shape. For the mouth, the head goes back to the y axis, around which the stroke's
        // degrees run, and then returns.
        return Shape.Join(
            On(Jar, (jar + Shape.Join(spots)).Turn(0, 0, -90).Move(0, Radius, 0)), On(Body, seat.Glaze(Palette.Terracotta)),
            On(Head, head + Coil([new(0, 1.18f, 0.1f, 0.05f), new(0, 1.2f, 0.42f, 0.045f), new(0, 1.34f, 0.54f, 0.05f)]).Glaze(Palette.Terracotta)
                + head.Move(0, 0, -0.55f).Stroke(0.008f, (-16, 1.375f), (0, 1.355f), (16, 1.375f)).Move(0, 0, 0.55f).Paint(Palette.Ink)),
            Mirrored(Shape.Join(
                On(Body, handle.Glaze(Palette.Terracotta)), On(Eyes, Bead(0.03f).At(head.Spot(26, 1.42f, 0.55f))),
                On(Head, Coil([new(0.1f, 1.45f, 0.52f, 0.025f), new(0.22f, 1.54f, 0.45f, 0.022f), new(0.28f, 1.55f, 0.33f, 0.032f)], 6, 2)
                    .Glaze(Palette.Cream)))));
    }
}
