/*
 * Builds a small round bird and flaps it. Flying gives the stance for a part of the cycle; its
 * waves use whole multiples of that part, so the stance at 1 equals the one at 0. Clay draws only
 * the right eye, wing and foot, and Mirrored adds the left ones, moving "Wing R" to the "Wing L"
 * that Pair has set up.
 */
using System.Numerics;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>A clay whistle in the shape of a sparrow, far too round for its wings.</summary>
internal sealed class Sparrow : Flier
{
    protected override Bone[] Bones =>
    [
        new(Body, null, Vector3.Zero), new(Head, Body, new(0, 0.08f, 0.06f)), new(Eyes, Head, new(0, 0.15f, 0.16f)),
        new("Tail", Body, new(0, 0, -0.13f)),
        .. Pair("Wing", Body, 0.12f, 0.04f, 0),
    ];

    /// <summary>
    /// Nine beats a cycle swing the wings between -36 and 60 degrees.
    /// </summary>
    protected override Stance Flying(float part) =>
        TurnBoth("Wing", 0, 0, 12 + 48 * Act.Wave(9 * part)) + Turn(Head, 0, 22 * Act.Wave(part), 10 * Act.Wave(2 * part))
            + Turn("Tail", 14 * Act.Wave(3 * part));

    protected override Shape Clay()
    {
        var head = Ball(0.115f, 0.105f, 0.11f, 12).Move(0, 0.14f, 0.07f).Paint(Palette.Cream).Glaze(Palette.Terracotta, 0.25f, 0.13f, 6);
        // The feather is moved back before it is turned, so its copies fan out from a root near
        // the origin.
        var feather = Ball(0.03f, 0.012f, 0.11f, 6).Move(0, 0, -0.09f).Glaze(Palette.Cobalt);
        return Shape.Join(
            On(Body, Ball(0.15f, 0.135f, 0.175f, 12).Paint(Palette.Cream).Glaze(Palette.Terracotta, 0.14f, -0.08f)),
            On(Head, head + Wheel.Turn([new(0.034f, 0), new(0, 0.075f)], 6, 0).Turn(90, 0, 0).Move(0, 0.125f, 0.168f).Glaze(Palette.Ember)),
            On("Tail", (feather + feather.Turn(0, 20, 0) + feather.Turn(0, -20, 0)).Turn(28, 0, 0).Move(0, 0.02f, -0.13f)),
            Mirrored(Shape.Join(
                On(Eyes, Bead(0.021f).At(head.Spot(36, 0.15f, 0.07f))),
                On("Wing R", (feather.Turn(0, -95, 0) + feather.Turn(0, -72, 0) + feather.Scale(0.85f).Turn(0, -48, 0)).Move(0.12f, 0.04f, 0.02f)),
                On(Body, Ball(0.02f, 0.016f, 0.035f, 5).Move(0.05f, -0.14f, 0.03f).Glaze(Palette.Ember)))));
    }
}
