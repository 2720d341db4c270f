/*
 * Describes one villager to the base class Villager through overrides: how he stands, what he does
 * in idle moments, and the shapes of body, face, hair and tools. The poses all start from Rest, so
 * a change there carries into Habit and Telling. The shapes are fitted to each other by their
 * numbers, and the cap and its lantern share Droop.
 */
using System.Numerics;
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>The storyteller: fired once and never glazed, in a long scarf, round glasses and a cap that ends in a lantern.</summary>
internal sealed class Bisque() : Villager(0.21f, 11)
{
    private static readonly Color32 _clay = Mix(Palette.Cream, Palette.Terracotta, 0.2f);
    private static readonly Color32 _wool = Mix(Palette.Plum, new Color32(200, 50, 70), 0.45f);

    /// <summary>
    /// The left arm is set only here, so the hand with the book keeps its place while Habit moves
    /// the right arm, head and trunk.
    /// </summary>
    protected override Pose Rest => new()
    {
        Waist = new(-3, 0, 0),
        Head = new(0, -6, -4),
        ArmL = new(24, 2, 14),
        ElbowL = new(74, 0, 0),
        ArmR = new(16, 22, -26),
        ElbowR = new(104, 0, 0),
        FootR = new(0, 0, 0.1f),
        StepL = new(0, 14, 0),
        StepR = new(0, 26, 0),
        Face = new(0, -0.6f, 0),
    };

    /// <summary>Finds the place in the book, and shows how large it all was.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.5f, Rest with { Waist = new(8, 0, 0), Head = new(22, -16, 0), ArmR = new(40, -6, 40), ElbowR = new(70, 0, 0) }),
        (1.1f, Rest with { Hips = new(0, -0.07f, 0), Waist = new(12, 0, 0), Head = new(18, -10, 0), ArmR = new(40, -8, 44), ElbowR = new(64, 0, 0) }),
        (1.5f, Telling),
        (1.8f, Telling with { Head = new(-10, 16, 0), Face = new(0, -1, 0.2f) }),
        (2.2f, Telling with { ArmR = new(50, 96, 0), Chest = new(-10, 14, 0) }),
    ];

    /// <summary>
    /// The rings follow the pot's outline, about 0.27 wide at height 0.29. The scarf's end is six
    /// planks 0.11 high and 0.105 apart, so they overlap slightly.
    /// </summary>
    protected override Shape Body => OnSkirt(
        Pot((0, 0.2f), (0.24f, 0.17f), (0.29f, 0.21f), (0.22f, 0.5f), (0.185f, 0.85f), (0.195f, 1.08f), (0.14f, 1.22f), (0.08f, 1.3f), (0, 1.33f))
            .Paint(_clay),
        Forms.Ring(0.272f, 0.035f).Move(0, 0.29f, 0).Paint(Palette.Cobalt), Forms.Ring(0.248f, 0.025f).Move(0, 0.38f, 0).Paint(Palette.Cobalt))
        + OnTrunk(
            Forms.Ring(0.15f, 0.12f).Move(0, 1.25f, 0).Paint(_wool), Forms.Ring(0.125f, 0.09f).Turn(8, 0, 0).Move(0, 1.32f, 0).Paint(Palette.Ember),
            Shape.Join(Enumerable.Range(0, 6).Select(i =>
                Forms.Plank(0.13f, 0.11f, 0.045f).Move(0.07f + i * 0.004f, 1.22f - i * 0.105f, 0.205f + i * 0.004f)
                .Paint(i % 2 == 0 ? _wool : Palette.Ember))))
        + new Limbs(Rig, _clay, _wool, 0.76f, 0.1f).All();

    protected override Shape Face => Heads.Face(Rig, _clay, Palette.Ink, lashes: false);

    /// <summary>
    /// The lantern is placed by sending the cap's tip through Droop as well. The tip lands near
    /// (0.56, 0.39), then 0.31 higher with the cap; the lantern, only 0.12 higher and 0.18 tall,
    /// hangs right under it.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Heads.Cap(Palette.Ash, 0.08f),
        Wheel.Turn(Line.Curve(3, (0.23f, 0), (0.2f, 0.14f), (0.1f, 0.36f), (0.05f, 0.6f), (0.02f, 0.85f), (0, 0.86f)), 12)
            .Bend(Droop).Move(0, 0.31f, -0.01f).Paint(_wool),
        Forms.Ring(0.225f, 0.085f).Turn(-8, 0, 0).Move(0, 0.32f, -0.005f).Paint(Palette.Ember),
        Things.LanternPaper().Scale(0.34f).Move(Droop(new(0, 0.86f, 0)) + new Vector3(0, 0.12f, -0.01f)).Glaze(Palette.Ember),
        Both(side => Forms.Ring(0.064f, 0.014f, 12).Turn(90, side * 16, 0).Move(side * 0.078f, 0.19f, 0.212f).Paint(Palette.Ink)));

    /// <summary>
    /// Each half is moved out by half its width before it is turned, so the two hinge at the spine.
    /// </summary>
    protected override Shape Tools => Held("L", Both(side =>
        (Forms.Plank(0.2f, 0.02f, 0.3f).Paint(Palette.Cobalt)
            + Forms.Plank(0.18f, 0.035f, 0.27f).Move(-side * 0.006f, 0.034f, 0).Paint(Palette.Cream))
            .Move(side * 0.1f, 0, 0).Turn(0, 0, side * 14)).Turn(-32, 0, 0).Move(0.02f, 0.1f, 0.05f));

    private Pose Telling => Rest with
    {
        Chest = new(-10, 0, 0),
        Head = new(-12, 0, 0),
        ArmR = new(70, 110, 0),
        ElbowR = new(20, 0, 0),
        Face = new(0, -1, 0.9f),
    };

    /// <summary>Bends the cap over to one side, along an arc.</summary>
    private static Vector3 Droop(Vector3 place)
    {
        const float Arc = 0.34f;
        // The angle grows with height and is 0 at the brim, where points stay in place and the cap
        // still fits the head. At 0.86 it is about 130 degrees. X must stay below Arc, or the
        // inner side would fold over.
        var (sin, cos) = MathF.SinCos(place.Y / Arc * 0.9f);
        return new Vector3(Arc - (Arc - place.X) * cos, (Arc - place.X) * sin + place.Y * 0.15f, place.Z);
    }
}
