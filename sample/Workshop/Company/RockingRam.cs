/*
 * Builds a toy ram on curved rockers that travels by rocking. Idle and run both feed Rock a sine
 * wave of degrees, and run adds a hop. Rock shifts the body by exactly the arc it has rolled, so
 * the rockers do not slip: 13 degrees give 1.3 * 0.227, about 0.295 units. Clay draws in the
 * model's space, with the ground at height 0, and binds each shape to a bone.
 */
using System.Numerics;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Rocking Ram: a nursery toy that has found out how to get somewhere.</summary>
internal sealed class RockingRam : Creature
{
    /// <summary>Radius of the rockers. The body turns about the middle of their curve.</summary>
    private const float Arc = 1.3f;

    /// <summary>Seconds of one bound at a person's running speed. At the ram's own 7 units a second, a bound takes 0.6 s.</summary>
    private const float Bound = 0.6f * 7 / PeopleMovements.RunSpeed;

    protected override (float Height, float Radius) Size => (2.25f, 0.55f);

    /// <remarks>The seat is at ground height, since the tables count a rider's place from there.</remarks>
    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, Arc, 0)), new(Skeleton.Seat, Body, Vector3.Zero), new(Head, Body, new(0, 0.88f, 0.45f)),
        new(Eyes, Head, new(0, 1.12f, 0.8f)),
        new("Tail", Body, new(0, 0.8f, -0.55f)), new("Bell", Body, new(0, 0.72f, 0.62f)),
    ];

    protected override (string, float)[] Lags => [(Head, 0.05f), ("Tail", 0.1f), ("Bell", 0.12f)];

    protected override IEnumerable<Act> Acts
    {
        get
        {
            // The hop is above zero only from part 0.38 to 0.88, with its peak of 0.3 at 0.63.
            // Math.Max cuts off the other half of the wave, which would push the rockers into the
            // ground.
            var run = Act.Cycle("run", Bound, part => Rock(13 * Act.Wave(part)) + Move(Body, 0, 0.3f * Math.Max(0, Act.Wave(part - 0.38f)), 0));
            return [Act.Cycle("idle", 3, part => Rock(3.5f * Act.Wave(part))) with { Blinks = [1.1f] }, run, run with { Name = "fightrun" }];
        }
    }

    /// <summary>
    /// The dust rises at the landing, part 0.88 of the bound, so this share must change together
    /// with the 0.38 in the run's hop.
    /// </summary>
    protected override Cue[] Cues => [new("run", 0.88f * Bound, "Skill/Dust") { Scale = 0.7f, InWorld = true }];

    /// <summary>Rolls the rockers on the ground.</summary>
    private static Stance Rock(float degrees) => Turn(Body, degrees) + Move(Body, 0, 0, Arc * float.DegreesToRadians(degrees))
        + Turn(Head, -degrees * 0.7f) + Turn("Tail", degrees * 2.5f) + Turn("Bell", -degrees * 3);

    protected override Shape Clay()
    {
        // The integer division i / 6 makes three rings of six balls, at z -0.42, -0.02 and 0.38.
        // Each ring is turned 30 degrees further, so its balls sit over the gaps of the one
        // before.
        var fleece = Enumerable.Range(0, 18).Select(i =>
            Ball(0.15f, 0.15f, 0.16f, 7).Move(0, 0.15f, 0).Turn(0, 0, i * 60 + i / 6 * 30).Move(0, 0.68f, i / 6 * 0.4f - 0.42f));
        var saddle = Ball(0.32f, 0.3f, 0.3f, 12).Keep(place => place.Y + 0.02f).Move(0, 0.7f, -0.04f).Paint(Palette.Ember)
            .Glaze(Palette.Cobalt, 0.92f, 0.62f, 10);
        var head = Coil([new(0, 1.1f, 0.62f, 0.19f), new(0, 1.05f, 0.76f, 0.16f), new(0, 0.98f, 0.88f, 0.115f)], 10, 2).Glaze(Palette.Terracotta);
        // Here i / 6f keeps its fraction, so eight points make 7/6 of a turn. The two waves are a
        // quarter apart, which gives a circle; its radius shrinks from 0.2 to 0.081 while x
        // carries it outwards.
        var horn = Enumerable.Range(0, 8).Select(i => new Vector4(
            new Vector3(0.12f + i * 0.036f, 1.1f, 0.53f) + new Vector3(0, Act.Wave(0.18f + i / 6f),
                Act.Wave(0.43f + i / 6f)) * (0.2f - i * 0.017f), 0.085f - i * 0.008f));
        // The middle point, i = 0, lies at height 0.05 and the rod's radius is 0.05, so the
        // underside just touches the ground.
        var rocker = Coil([.. Enumerable.Range(-3, 7).Select(i => new Vector4(0.27f, Arc - (Arc - 0.05f) * MathF.Cos(i * 0.23f),
            Arc * MathF.Sin(i * 0.23f), 0.05f))], 6, 2);
        Shape Post(float ahead) => Coil([new(0.15f, 0.55f, ahead * 0.3f, 0.075f), new(0.27f, 0.14f, ahead * 0.46f, 0.05f)], 7, 1);
        return Shape.Join(
            On(Body, (Ball(0.25f, 0.25f, 0.55f).Move(0, 0.68f, 0) + Shape.Join(fleece)).Paint(Palette.Cream) + saddle),
            On(Head, head + (Ball(0.2f, 0.22f, 0.2f, 8).Move(0, 0.9f, 0.5f) + Ball(0.14f, 0.1f, 0.14f, 7).Move(0, 1.27f, 0.66f))
                .Paint(Palette.Cream)
                + Ball(0.045f, 0.03f, 0.025f, 6).Move(0, 1, 0.985f).Glaze(Palette.Ink)),
            On("Tail", Ball(0.1f, 0.1f, 0.13f, 7).Move(0, 0.84f, -0.66f).Paint(Palette.Cream)),
            On("Bell", Wheel.Turn(Line.Curve(1, (0, -0.16f), (0.085f, -0.15f), (0.055f, -0.06f), (0, 0.02f)), 8).Move(0, 0.72f, 0.66f)
                .Glaze(Palette.Ember)),
            Mirrored(Shape.Join(
                On(Body, rocker.Glaze(Palette.Cobalt) + (Post(1) + Post(-1)).Glaze(Palette.Terracotta)),
                On(Head, Coil([.. horn], 7, 2).Glaze(Palette.Ember)),
                On(Eyes, Eye(0.055f, (Palette.Terracotta, 40, -6)).Move(0, 0, -0.015f).At(head.Spot(42, 1.12f, 0.68f), 0.55f)))));
    }
}
