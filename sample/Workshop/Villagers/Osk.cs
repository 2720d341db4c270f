/*
 * Describes the ferryman through Villager's overrides, with two shapes bent point by point after
 * turning: the hat's brim and the hem of each cape tier. The habit takes Peering for the lookout
 * and plain Rest for the yawn, so the raised arm belongs to the first and is set again for the
 * second. Cape makes one tier from a radius, a hem height and a colour, and Body stacks three of
 * them over a dark inner pot.
 */
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>The ferryman: a funnel of a rain cape under a yellow storm hat, with an oar, the post, and a moustache like a walrus.</summary>
internal sealed class Osk() : Villager(0.225f, 14)
{
    private static readonly Color32 _clay = Mix(Palette.Cream, Palette.Terracotta, 0.36f);
    private static readonly Color32 _straw = Mix(Palette.Ember, Palette.Cream, 0.42f);
    private static readonly Color32 _oilskin = Mix(Palette.Ember, new Color32(255, 215, 60), 0.7f);

    protected override Pose Rest => new()
    {
        Hips = new(0.02f, 0, 0),
        Waist = new(0, 0, -3),
        Head = new(-7, 0, 4),
        ArmL = new(4, 10, 0),
        ElbowL = new(20, 0, 0),
        ArmR = new(22, 34, -44),
        ElbowR = new(80, 0, 0),
        FootL = new(-0.03f, 0, 0.05f),
        StepL = new(0, 24, 0),
        StepR = new(0, 12, 0),
    };

    /// <summary>Looks out over the water, finds nothing, and yawns.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.6f, Peering with { Chest = new(6, -18, 0), Head = new(-14, -20, 0) }),
        (1.7f, Peering with { Chest = new(6, 14, 0), Head = new(-14, 22, 0) }),
        (2.5f, Rest with { Chest = new(-10, 0, 0), Head = new(-20, 0, 0), ArmL = new(150, 40, 0), Face = new(1, -1, 1) }),
        (3, Rest with { Chest = new(-11, 0, 0), Head = new(-22, 0, 0), ArmL = new(160, 30, 0), Face = new(1, -1, 0.8f) }),
    ];

    /// <summary>
    /// Each tier ends 0.3 above its hem, so the lowest reaches 0.82 and tucks under the next hem at
    /// 0.76; hems set more than 0.3 apart would show the pot between them. Cape moves just the
    /// points within 0.01 of the hem. Its cosine makes ten waves a round, so 20 even steps of 18
    /// degrees from angle 0 go up and down in turn, and the two numbers belong together.
    /// </summary>
    protected override Shape Body => OnTrunk(
        Pot((0, 0.5f), (0.19f, 0.51f), (0.21f, 0.7f), (0.2f, 1), (0.1f, 1.3f), (0, 1.33f)).Paint(Palette.Ink),
        Cape(0.33f, 0.52f, Palette.Cobalt), Cape(0.31f, 0.76f, Mix(Palette.Cobalt, Palette.Cream, 0.22f)), Cape(0.29f, 1, Palette.Cobalt),
        Forms.Ring(0.125f, 0.085f).Move(0, 1.29f, 0).Glaze(Palette.Terracotta),
        Forms.Plank(0.1f, 0.2f, 0.26f).Turn(0, 24, 0).Move(-0.29f, 0.76f, 0.17f).Paint(Palette.Terracotta),
        Forms.Plank(0.02f, 0.1f, 0.16f).Turn(14, 24, 0).Move(-0.29f, 0.83f, 0.17f).Paint(Palette.Cream))
        + new Limbs(Rig, _clay, Palette.Cobalt, 0.8f, -0.22f).All();

    protected override Shape Face => Heads.Face(Rig, _clay, Palette.Ink, lashes: false);

    /// <summary>
    /// The bend works about the hat's own axis, so it comes before the move up to the head. At the
    /// brim, 0.385 out, the height changes by 0.385 * 0.385 * 0.75 = 0.11: up in front, down
    /// behind. The back also grows to 0.48 while the front shrinks to 0.37. Both results use the
    /// old place, so their order does not matter.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Pot((0, 0.1f), (0.22f, 0.03f), (0.37f, -0.05f), (0.385f, -0.02f), (0.25f, 0.07f), (0.21f, 0.18f), (0.12f, 0.25f), (0, 0.27f))
            .Bend(place => place with { Y = place.Y + place.Z * Math.Abs(place.Z) * 0.75f, Z = place.Z * (place.Z < 0 ? 1.25f : 0.95f) })
            .Glaze(_oilskin).Move(0, 0.27f, 0),
        Both(side => Ball(0.05f, 0.19f).Turn(0, 0, side * 58).Move(side * 0.07f, 0.095f, 0.195f).Paint(Palette.Ash)),
        Both(side => Ball(0.06f, 0.22f).Move(side * 0.19f, 0.16f, 0).Paint(Palette.Ash)),
        Ball(0.042f, 0.08f).Move(0, 0.15f, 0.22f).Paint(Palette.Terracotta));

    /// <summary>
    /// The shaft ends at 1.85 - 1.02 = 0.83 and the blade begins at 0.7, so they overlap. The scale
    /// flattens the blade alone.
    /// </summary>
    protected override Shape Tools => Held("R", Shape.Join(
        Forms.Rod(0.024f, 1.85f).Move(0, -1.02f, 0).Paint(_straw),
        Pot((0, 0.7f), (0.06f, 0.8f), (0.14f, 1), (0.15f, 1.25f), (0.1f, 1.38f), (0, 1.4f)).Paint(_straw).Glaze(Palette.Terracotta, 1.25f, 0.9f)
            .Scale(1, 1, 0.22f)));

    /// <summary>
    /// Chest and head add up in the habit: from -18 - 20 = -38 to 14 + 22 = 36 degrees, a sweep of
    /// 74 in 1.1 seconds.
    /// </summary>
    private Pose Peering => Rest with { Waist = new(8, 0, 0), ArmL = new(112, 26, 50), ElbowL = new(84, 0, 0), Face = new(0.4f, 1, 0) };

    /// <summary>One tier of the cape, with a ragged hem.</summary>
    private static Shape Cape(float radius, float hem, Color32 color) =>
        Wheel.Turn(Line.Curve(1, (0.15f, hem + 0.03f), (radius, hem), (radius - 0.05f, hem + 0.16f), (radius - 0.15f, hem + 0.3f)), 20)
            .Bend(place => place with { Y = place.Y + (place.Y < hem + 0.01f ? 0.025f * MathF.Cos(MathF.Atan2(place.X, place.Z) * 10) : 0) })
            .Paint(color);
}
