/*
 * Makes a ring of six glazed drops, each on its own bone under a body that turns once per loop;
 * PlaceOf gives both bone and clay their place, so the two always agree.
 */
using System.Numerics;
using static Workshop.Stance;

namespace Workshop;

/// <summary>Drops of three glazes that dance in a ring round somebody's feet.</summary>
internal sealed class Beads : Creature
{
    private const int Count = 6;
    private const float Radius = 0.85f;

    protected override string Folder => "Company/";

    protected override (float Height, float Radius) Size => (0.5f, Radius);

    protected override Bone[] Bones => [new(Body, null, Vector3.Zero), .. Numbers.Select(i => new Bone($"Bead{i}", Body, PlaceOf(i)))];

    /// <summary>
    /// The sum starts with the body's turn and gains a bob and a stretch per bead. The phase i / 3
    /// repeats after three, so opposite beads such as 0 and 3 rise together.
    /// </summary>
    protected override IEnumerable<Act> Acts => [Act.Cycle("idle", 5, part => Numbers.Aggregate(Turn(Body, 0, 360 * part), (all, i) =>
        all + Move($"Bead{i}", 0, 0.12f * Act.Wave(3 * part + i / 3f), 0) + Stretch($"Bead{i}", 0.15f * Act.Wave(3 * part + i / 3f + 0.25f))))];

    private static IEnumerable<int> Numbers => Enumerable.Range(0, Count);

    /// <summary>
    /// The quarter added for Z turns the wave into its cosine, which makes a circle.
    /// </summary>
    private static Vector3 PlaceOf(int bead) => new(Radius * Act.Wave(bead / (float)Count), 0.25f, Radius * Act.Wave(bead / (float)Count + 0.25f));

    protected override Model Finish(Model model) => model;

    protected override Shape Clay()
    {
        var drop = Wheel.Turn(Line.Curve(1, (0, -0.07f), (0.055f, -0.05f), (0.07f, 0), (0.035f, 0.07f), (0, 0.14f)), 8);
        return Shape.Join(Numbers.Select(i => On($"Bead{i}", drop.Move(PlaceOf(i))
            .Glaze(new[] { Palette.Cobalt, Palette.Ember, Palette.Cream }[i % 3]))));
    }
}
