/*
 * Builds the Warden as a Person by turning outlines on a wheel and hanging the shapes on one rig.
 * Make creates the rig first, since body, face, hair and weapon all hang on it, and takes trunk,
 * belt, hair and hammer from the helpers below. The helpers share no state, so sizes that must fit
 * each other are written out in each.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Warden: a wide stoneware jar with a salt glaze, and a hammer.</summary>
internal static class Warden
{
    /// <summary>
    /// Trunk and belt hang by the same function, so they follow the bones alike. Weapon 0 gets the
    /// jar's own glaze, 1 cream and other values the accent; the same number is the hammer's
    /// quality.
    /// </summary>
    public static Person Make(string name, bool girl, Look look)
    {
        var rig = Skeleton.Make(0.305f, 13);
        var (clay, glaze, accent) = (Palette.Ash, Palette.Cobalt, Palette.Ember);
        return new Person(name, rig)
        {
            Animator = PeopleBook.AnimatorOf("Warden"),
            Cues = PeopleCues.Warden,
            Body = Tailor.Dress(look.Coat, Trunk(girl), 16, trunk => trunk.Paint(clay).Glaze(glaze, 1.2f, 0.72f, 10))
                    .Hang(place => Person.Trunk(rig, place))
                + Belt(accent).Hang(place => Person.Trunk(rig, place))
                + new Limbs(rig, clay, glaze, girl ? 0.95f : 1.08f, Coat: look.Coat).All(),
            Face = Heads.Face(rig, clay, look.Eyes ?? Palette.Ink, girl),
            Hair = rig.Hang(Skeleton.Head, Hair(girl, look.Hair ?? glaze, accent)),
            Weapon = rig.Hang(Skeleton.Of("R", "Hand"),
                Hammer(look.WeaponColor, look.Weapon switch { 0 => glaze, 1 => Palette.Cream, _ => accent }, look.Weapon).Scale(look.WeaponSize)),
        };
    }

    private static Vector2[] Trunk(bool girl)
    {
        // Just the two points at 0.74 and 0.94 narrow for a girl, the wider from 0.335 to about
        // 0.315.
        var wide = girl ? 0.94f : 1;
        return Line.Curve(2,
            (0, 0.5f), (0.15f, 0.51f), (0.225f, 0.58f), (0.3f * wide, 0.74f), (0.335f * wide, 0.94f), (0.3f, 1.11f), (0.215f, 1.225f),
            (0.15f, 1.275f), (0.2f, 1.35f), (0.18f, 1.365f), (0, 1.3f));
    }

    /// <summary>
    /// One belt serves both trunks: at height 0.74 their outlines have radius 0.3 or 0.282, while
    /// the belt reaches 0.318.
    /// </summary>
    private static Shape Belt(Color32 color) =>
        Wheel.Turn(Line.Curve(1, (0.285f, 0.68f), (0.312f, 0.695f), (0.318f, 0.72f), (0.312f, 0.745f), (0.29f, 0.755f)), 16).Glaze(color);

    private static Shape Hair(bool girl, Color32 hair, Color32 accent)
    {
        var cap = Heads.Cap(hair, girl ? 0.02f : 0.1f);
        var knob = Wheel.Turn(Line.Curve(2, (0.035f, 0), (0.03f, 0.02f), (0.055f, 0.055f), (0.035f, 0.09f), (0, 0.1f)), 10).Glaze(accent);
        return girl
            ? cap + Bun(hair).Move(-0.17f, 0.36f, -0.04f) + Bun(hair).Move(0.17f, 0.36f, -0.04f)
            : cap + knob.Move(0, 0.42f, 0);
    }

    private static Shape Bun(Color32 hair) => Wheel.Turn(Line.Ball(0.082f, 0.15f), 10).Glaze(hair);

    /// <summary>A hammer along z, held near the end. The second best has a pier on its head, the best a row of battlements.</summary>
    private static Shape Hammer(Color32 clay, Color32 glaze, int quality)
    {
        var shaft = Wheel.Turn(Line.Edges(0.01f, (0, -0.22f), (0.03f, -0.22f), (0.024f, -0.1f), (0.022f, 0.75f), (0, 0.75f)), 8)
            .Paint(Palette.Terracotta);
        var knob = Wheel.Turn(Line.Ball(0.04f, 0.07f, 4), 8).Move(0, -0.23f, 0).Glaze(Palette.Ember);
        var head = Wheel.Turn(Line.Edges(0.018f, (0, -0.2f), (0.125f, -0.2f), (0.135f, -0.12f), (0.1f, -0.09f), (0.1f, 0.09f),
            (0.135f, 0.12f), (0.125f, 0.2f), (0, 0.2f)), 12)
            .Paint(clay).Glaze(glaze, 0.14f, 0.0f, 6).Turn(0, 0, 90).Move(0, 0.68f, 0);
        var tooth = Wheel.Turn(Line.Edges(0.008f, (0, 0), (0.05f, 0), (0.042f, 0.1f), (0, 0.13f)), 6).Glaze(glaze);
        // Teeth join while the head still lies along x, so that they turn with it below. Its
        // middle tops out at 0.68 + 0.1 = 0.78, so a foot at 0.77 sinks in; the thicker ends need
        // 0.79.
        if (quality >= 2)
            head += tooth.Move(0, 0.77f, 0);
        if (quality >= 3)
            head += tooth.Move(-0.15f, 0.79f, 0) + tooth.Move(0.15f, 0.79f, 0);
        return (shaft + knob + head.Turn(0, 90, 0)).Turn(90, 0, 0).Move(0, -0.06f, 0);
    }
}
