using System.Numerics;
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Cinder Moth: four painted plates for wings, and a belly that has never quite gone out.</summary>
internal sealed class CinderMoth : Beast
{
    private const string Belly = "Belly";
    private const float Hover = 1.25f;

    private static readonly Color32 _fur = new(236, 226, 214);

    protected override (float Height, float Radius) Size => (1.85f, 0.5f);

    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, Hover, 0)), new(Head, Body, new(0, 1.38f, 0.08f)), new(Eyes, Head, new(0, 1.48f, 0.24f)),
        new(Belly, Body, new(0, 1.12f, -0.05f)),
        .. Pair("Wing", Body, 0.08f, 1.3f, -0.12f), .. Pair("Hindwing", Body, 0.08f, 1.2f, -0.14f), .. Pair("Feeler", Head, 0.06f, 1.6f, 0.14f),
    ];

    protected override (string, float)[] Lags => [("Hindwing", 0.04f), ("Feeler", 0.09f), (Belly, 0.08f)];

    protected override Stance Wary => Turn(Body, 10) + Turn(Belly, -25) + TurnBoth("Feeler", 25);

    protected override Act Idle => Act.Cycle("idle", 2.4f,
        part => Flutter(5 * part) + Move(Body, 0.06f * Act.Wave(part), 0.06f * Act.Wave(2 * part), 0)
        + Turn(Body, 0, 0, -5 * Act.Wave(part + 0.2f)) + Turn(Head, 0, 14 * Act.Wave(part))) with
    { Blinks = [1.5f] };

    protected override Act Ready => Act.Cycle("fightidle", 0.8f, part => Wary + Flutter(2 * part) + Move(Body, 0.04f * Act.Wave(part), 0, 0));

    protected override Act Run => Act.Cycle("run", 0.8f, part =>
        Flutter(3 * part) + Turn(Body, 42, 0, 6 * Act.Wave(part)) + Turn(Head, -32) + TurnBoth("Feeler", -35)
            + Move(Body, 0, 0.05f * Act.Wave(part), 0));

    protected override Act Flinch => base.Flinch.With(Flutter);

    protected override Act Reel => base.Reel.With(part => Flutter(3 * part)
        + Move(Body, 0.12f * Act.Wave(part), -0.2f, 0.12f * Act.Wave(part + 0.25f)));

    /// <summary>The moth comes down like a leaf.</summary>
    protected override Act Die => Act.Once("die", (0, Rest), (0.15f, Move(Body, 0, 0.15f, 0) + Wings(-50) + EyesShut),
        (0.5f, Sinking(0.3f, 0.3f)), (0.85f, Sinking(0.65f, -0.25f)), (1.2f, Sinking(1, 0)), (1.32f, Sinking(0.95f, 0) + Wings(25)),
        (1.6f, Sinking(1, 0)));

    protected override Act[] Others =>
    [
        Act.Once("attack_1", (0, Wary), (0.11f, Wings(62) + Turn(Body, -10) + Turn(Belly, 35) + Move(Body, 0, 0.12f, -0.1f)),
            (0.21f, Wings(-62) + Turn(Body, -28) + Turn(Head, 26) + Turn(Belly, -65) + Grow(Belly, 0.25f, 0.2f, 0.25f)
                + Move(Body, 0, 0.05f, 0.1f)),
            (0.38f, Wings(45) + Turn(Body, -18) + Turn(Belly, -30) + Move(Body, 0, 0, -0.25f)), (0.54f, Wings(-35) + Move(Body, 0, 0, -0.1f)),
            (0.68f, Wary + Wings(35)), (0.8f, Wary)),
    ];

    private static Stance Wings(float back) => TurnBoth("Wing", 0, back, back * 0.15f) + TurnBoth("Hindwing", 0, back * 0.8f);

    private static Stance Flutter(float part) =>
        Wings(36 * Act.Wave(part)) + Move(Body, 0, -0.025f * Act.Wave(part), 0) + Turn(Belly, 7 * Act.Wave(part))
            + TurnBoth("Feeler", 7 * Act.Wave(part));

    private static Stance Sinking(float part, float aside) =>
        Move(Body, aside, (0.2f - Hover) * part, 0) + Turn(Body, -84 * part, 50 * part, aside * 70)
        + EyesShut + Turn(Belly, -28 * part) + Grow(Belly, -0.2f * part, 0, -0.2f * part) + Wings(-8);

    protected override Model Finish(Model model)
    {
        model.Root.Components["StateTriggerSetting"] = new
        {
            TriggerSettings = new[] { new { EffectPath = Actors.Effects + "Beast/Cinders", BindBone = model.Root[Belly] } },
        };
        return base.Finish(model);
    }

    protected override Shape Clay()
    {
        var ruff = Enumerable.Range(0, 8).Select(i => Ball(0.095f, 0.085f, 0.095f, 7).Move(0, 1.31f, 0.13f).Turn(0, i * 45, 0).Move(0, 0, 0.03f));
        var head = Ball(0.19f, 0.16f, 0.165f, 12).Move(0, 1.48f, 0.1f).Glaze(Tints.Soot);
        var hoops = new (float Radius, float Height)[] { (0.17f, 0), (0.19f, -0.13f), (0.15f, -0.26f) }
            .Select(hoop => Forms.Ring(hoop.Radius, 0.075f, 10).Move(0, hoop.Height, 0));
        var feeler = Coil([new(0.05f, 1.6f, 0.14f, 0.012f), new(0.1f, 1.72f, 0.19f, 0.01f)], 4, 1).Glaze(Tints.Soot)
            + Ball(0.055f, 0.14f, 0.014f, 8).Turn(14, 0, -32).Move(0.165f, 1.82f, 0.22f).Glaze(_fur);
        Shape Leg(float height) => Coil([new(0.1f, height, 0.12f, 0.025f), new(0.14f, height - 0.05f, 0.24f, 0.02f),
            new(0.07f, height - 0.07f, 0.29f, 0.024f)], 5, 2);
        return Shape.Join(
            On(Body, Ball(0.165f, 0.17f, 0.16f).Move(0, 1.2f, 0).Glaze(Tints.Soot) + Shape.Join(ruff).Paint(_fur)), On(Head, head),
            On(Belly, Hung(Shape.Join(hoops).Glaze(Tints.Soot))),
            Mirrored(Shape.Join(
                On(Eyes, Eye(0.075f).Move(0, 0, -0.025f).At(head.Spot(30, 1.49f, 0.1f), 0.35f)), On("Feeler R", feeler),
                On(Body, (Leg(1.22f) + Leg(1.13f)).Glaze(Tints.Soot)),
                On("Wing R", Plate(0.37f, Palette.Cobalt).Turn(0, 0, 24).Move(0.08f, 1.3f, -0.13f)),
                On("Hindwing R", Plate(0.25f, Palette.Plum).Turn(0, 0, -36).Move(0.08f, 1.2f, -0.17f)))));
    }

    protected override Shape Embers() => On(Belly,
        Hung(Wheel.Turn(Line.Curve(1, (0, -0.44f), (0.1f, -0.35f), (0.165f, -0.19f), (0.17f, -0.06f), (0, 0.05f)), 10)
        .Paint(corner => Color.Lerp(Palette.Ember, new Color32(255, 232, 150), -corner.Place.Y * 2.4f))));

    private static Shape Hung(Shape belly) => belly.Turn(18, 0, 0).Move(0, 1.06f, -0.05f);

    /// <summary>A wing, painted in rings like an eye on both sides. It narrows towards the origin, where it is held.</summary>
    private static Shape Plate(float radius, Color32 color)
    {
        (float From, float To, Color32 Color)[] rings =
            [(1, 0.86f, color), (0.86f, 0.56f, _fur), (0.56f, 0.4f, Palette.Ember), (0.4f, 0.16f, color), (0.16f, 0, _fur)];
        static Vector2 Rim(float part) => new(part, part == 1 ? 0 : 0.045f);
        var side = Shape.Join(rings.Select(ring => Wheel.Turn([Rim(ring.From), Rim(ring.To)], 14, 0).Glaze(ring.Color)));
        return (side + side.Scale(1, -1, 1)).Turn(90, 0, 0)
            .Bend(place => new Vector3((place.X + 0.95f) * 1.15f, place.Y * (0.85f + 0.25f * place.X), place.Z) * radius);
    }
}
