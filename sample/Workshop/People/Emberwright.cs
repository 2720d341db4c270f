/*
 * Builds one kind of person from shapes that share a single rig. Make picks colours and
 * proportions, joins robe, hem and limbs into the body, and adds the face, the hair or hat, and
 * the staff. The helpers return outlines of radius and height, or shapes turned from them, and
 * Make hangs these on the bones. Nothing is kept between calls.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Emberwright: a tall earthenware bottle under honey glaze, and a staff with a coal in it.</summary>
internal static class Emberwright
{
    public static Person Make(string name, bool girl, Look look)
    {
        var rig = Skeleton.Make(0.225f, 9);
        var (clay, glaze, accent) = (Palette.Terracotta, Palette.Ember, Palette.Ink);
        var hair = look.Hair ?? accent;
        // Robe and hem hang by the same Skirt function, so they move together. The sleeve height
        // of -0.2 counts only without a coat, because Limbs otherwise covers the upper arm through
        // Tailor. A weapon of 0 ignores WeaponColor, takes the ember glaze for its coal and gets
        // no beads.
        return new Person(name, rig)
        {
            Animator = PeopleBook.AnimatorOf("Emberwright"),
            Cues = PeopleCues.Emberwright,
            Height = 2.05f,
            Body = Tailor.Dress(look.Coat, Robe(girl), 14, robe => robe.Paint(clay).Glaze(glaze, 1.12f, 0.42f, 9))
                    .Hang(place => Person.Skirt(rig, place))
                + Hem(girl).Glaze(accent).Hang(place => Person.Skirt(rig, place))
                + new Limbs(rig, clay, glaze, girl ? 0.82f : 0.9f, -0.2f, look.Coat).All(),
            Face = Heads.Face(rig, clay, look.Eyes ?? Palette.Ink, girl),
            Hair = rig.Hang(Skeleton.Head, girl ? Braid(hair, glaze) : Hat(hair, glaze) + Heads.Cap(hair, 0.1f)),
            Weapon = rig.Hang(Skeleton.Of("R", "Hand"),
                Staff(accent, look.Weapon == 0 ? glaze : look.WeaponColor, look.Weapon).Scale(look.WeaponSize)),
        };
    }

    /// <summary>Open below, where the legs come out.</summary>
    private static Vector2[] Robe(bool girl)
    {
        // Widens only the skirt; from 0.74 upwards both robes are alike. Hem scales by the same
        // 1.06, so change both together or the hem leaves the robe's edge.
        var wide = girl ? 1.06f : 1;
        // Runs from the axis down the inside to the edge at 0.34, then up the outside to the neck,
        // which gives the skirt an inner wall.
        return Line.Curve(2,
            (0, 0.52f), (0.19f * wide, 0.5f), (0.262f * wide, 0.34f), (0.285f * wide, 0.34f), (0.265f * wide, 0.52f), (0.235f, 0.74f),
            (0.215f, 0.92f), (0.2f, 1.08f), (0.15f, 1.19f), (0.1f, 1.265f), (0.125f, 1.315f), (0, 1.315f));
    }

    private static Shape Hem(bool girl) =>
        Wheel.Turn(Line.Curve(1, (0.272f, 0.33f), (0.3f, 0.335f), (0.3f, 0.365f), (0.272f, 0.385f)), 14).Scale(girl ? 1.06f : 1, 1, girl ? 1.06f : 1);

    /// <summary>A hat as tall as the neck of a bottle, with a coal for a stopper.</summary>
    internal static Shape Hat(Color32 felt, Color32 band)
    {
        var hat = Wheel.Turn(Line.Curve(1, (0.2f, 0.25f), (0.285f, 0.255f), (0.275f, 0.28f), (0.222f, 0.31f), (0.19f, 0.41f), (0.115f, 0.55f),
            (0.075f, 0.68f), (0.087f, 0.71f), (0, 0.72f)), 14);
        var ring = Wheel.Turn(Line.Curve(1, (0.22f, 0.315f), (0.233f, 0.322f), (0.222f, 0.362f), (0.2f, 0.368f)), 14);
        var tip = Wheel.Turn(Line.Ball(0.055f, 0.12f, 5), 8).Move(0, 0.75f, 0);
        // Joined before the tilt, so that ring and tip keep their place on the felt.
        return (hat.Glaze(felt) + ring.Glaze(band) + tip.Glaze(band)).Turn(-9, 0, 0).Move(0, 0.012f, 0.055f);
    }

    private static Shape Braid(Color32 hair, Color32 ribbon)
    {
        var top = Wheel.Turn(Line.Curve(2, (0.1f, 0), (0.115f, 0.05f), (0.075f, 0.14f), (0.05f, 0.22f), (0, 0.25f)), 10).Glaze(hair);
        var band = Wheel.Turn(Line.Curve(1, (0.1f, -0.02f), (0.125f, 0), (0.1f, 0.025f)), 10).Glaze(ribbon);
        // The beads shrink as they hang lower: the first has radius 0.062 at height 0.02, the last
        // 0.035 at -0.25, in the ribbon's colour.
        var beads = Enumerable.Range(0, 4).Select(i =>
            Wheel.Turn(Line.Ball(0.062f - i * 0.009f, 0.12f, 5), 8).Glaze(i == 3 ? ribbon : hair).Move(0, 0.02f - i * 0.09f, -0.2f - i * 0.012f));
        return Heads.Cap(hair, 0.02f) + (top + band).Turn(-16, 0, 0).Move(0, 0.4f, -0.04f) + Shape.Join(beads);
    }

    /// <summary>A staff along z, held in the middle: a clay cage around a coal at its top, and a bead below it for each step of quality.</summary>
    private static Shape Staff(Color32 wood, Color32 coal, int quality)
    {
        var shaft = Wheel.Turn(Line.Curve(1, (0, -0.62f), (0.022f, -0.62f), (0.018f, -0.2f), (0.021f, 0.2f), (0.018f, 0.6f), (0.03f, 0.66f),
            (0, 0.68f)), 7, 0.06f).Paint(wood);
        var bowl = Wheel.Turn(Line.Curve(1, (0.025f, 0.62f), (0.075f, 0.68f), (0.09f, 0.74f), (0.075f, 0.74f), (0, 0.7f)), 10)
            .Paint(Palette.Terracotta);
        var fire = Wheel.Turn(Line.Curve(1, (0, 0.69f), (0.058f, 0.73f), (0.062f, 0.79f), (0.03f, 0.87f), (0, 0.93f)), 8, 0.1f).Glaze(coal);
        // Quality 2 gives beads at 0.55 and 0.46 with radii 0.05 and 0.044, the first in ember,
        // the second in the coal's colour.
        for (var bead = 0; bead < quality; bead++)
            shaft += Wheel.Turn(Line.Ball(0.05f - 0.006f * bead, 0.07f, 4), 8).Move(0, 0.55f - 0.09f * bead, 0)
                .Glaze(bead % 2 == 0 ? Palette.Ember : coal);
        // Turned first, so that the shift of -0.06 goes down into the palm and not along the
        // staff.
        return (shaft + bowl + fire).Turn(90, 0, 0).Move(0, -0.06f, 0);
    }
}
