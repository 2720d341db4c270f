/*
 * Makes a small hovering companion with one looping movement. The spoons' bone is a child of Body,
 * so they bob and tilt with the pot while they spin. Finish hands the model back unchanged, which
 * leaves out the base's AsActor step with its height, radius and cues.
 */
using System.Numerics;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The teapot that flies beside the walking kiln, on two spoons that whirl on its lid.</summary>
internal sealed class Teapot : Creature
{
    private const string Spoons = "Spoons";

    protected override string Folder => "Mecha/";

    protected override (float Height, float Radius) Size => (0.4f, 0.2f);

    protected override Bone[] Bones => [new(Body, null, Vector3.Zero), new(Spoons, Body, new(0, 0.2f, 0))];

    /// <summary>
    /// Five full turns in two seconds end where they began, so the spoons do not jump when the
    /// cycle repeats.
    /// </summary>
    protected override IEnumerable<Act> Acts =>
        [Act.Cycle("idle", 2, part => Move(Body, 0, 0.05f * Act.Wave(part), 0) + Turn(Body, 8, 0, 6 * Act.Wave(part + 0.25f))
            + Turn(Spoons, 0, 5 * 360 * part))];

    protected override Model Finish(Model model) => model;

    protected override Shape Clay()
    {
        var spout = Coil([new(0, -0.03f, 0.1f, 0.04f), new(0, 0, 0.19f, 0.028f), new(0, 0.08f, 0.24f, 0.02f)], 6, 2);
        // The handle starts at the origin, so the spoon and its half-turned copy meet there.
        // Raised by 0.2, that point lies on the Spoons bone, the centre of the whirl.
        var spoon = Coil([new(0, 0, 0, 0.01f), new(0.16f, 0, 0, 0.008f)], 4, 1) + Ball(0.06f, 0.01f, 0.038f, 7).Move(0.2f, 0, 0);
        return On(Body, Ball(0.14f, 0.115f, 0.14f, 12).Paint(Palette.Cream).Glaze(Palette.Celadon, 0.1f, -0.1f)
                + (spout + Forms.Ring(0.065f, 0.03f, 9).Turn(0, 0, 90).Move(0, 0.01f, -0.16f) + Forms.Rod(0.018f, 0.11f).Move(0, 0.1f, 0))
                .Glaze(Palette.Celadon))
            + On(Spoons, (spoon + spoon.Turn(0, 180, 0)).Move(0, 0.2f, 0).Glaze(Palette.Ember));
    }
}
