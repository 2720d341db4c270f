/*
 * Builds a Shard from turned profiles and ties each shape to the bones that move it. Make chooses
 * colours and measures from the Look and the gender, then puts together body, face, hair and
 * weapon. Body shapes are drawn at the heights of the standing person, because the bone weights
 * are worked out from those heights; crest, tail and blade are drawn around their own origin and
 * then hung on a bone.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Shard: a slim porcelain vase with a celadon glaze, and two blades of broken porcelain.</summary>
internal static class Shard
{
    public static Person Make(string name, bool girl, Look look)
    {
        var rig = Skeleton.Make(0.215f, 7);
        var (clay, glaze, accent) = (Palette.Cream, Palette.Celadon, Palette.Cobalt);
        // Quality 0 has cream clay, a cobalt grip and celadon glaze. Quality 2, for example, has
        // cobalt clay, grip and glaze in cream, and 1.12 times the size.
        var blade = (look.Weapon == 0 ? Blade(clay, accent, glaze, 0) : Blade(look.WeaponColor, clay, clay, look.Weapon)).Scale(look.WeaponSize);
        return new Person(name, rig)
        {
            Animator = PeopleBook.AnimatorOf("Shard"),
            Cues = PeopleCues.Shard,
            Body = Tailor.Dress(look.Coat, Vase(girl), 14, vase => vase.Paint(clay).Glaze(glaze, 1.18f, 0.7f, 9))
                    .Hang(place => Person.Skirt(rig, place))
                + Sash(accent).Hang(place => Person.Trunk(rig, place))
                + new Limbs(rig, clay, glaze, girl ? 0.74f : 0.8f, Coat: look.Coat).All(),
            Face = Heads.Face(rig, clay, look.Eyes ?? Palette.Ink, girl),
            Hair = girl ? Tail(rig, look.Hair ?? accent) : rig.Hang(Skeleton.Head, Crest(look.Hair ?? accent)),
            Weapon = rig.Hang(Skeleton.Of("R", "Hand"), blade) + rig.Hang(Skeleton.Of("L", "Hand"), blade.Turn(0, 165, 0)),
        };
    }

    /// <summary>
    /// Pairs of radius and height, from the underside to the neck. Both ends lie on the axis to
    /// close the shape. Tailor looks up radii along this line, so heights must rise from hem to
    /// collar.
    /// </summary>
    private static Vector2[] Vase(bool girl)
    {
        var hem = girl ? 0.25f : 0.215f;
        return Line.Curve(2,
            (0, 0.52f), (hem * 0.9f, 0.475f), (hem, 0.49f), (0.2f, 0.62f), (0.125f, 0.755f), (0.185f, 0.97f), (0.205f, 1.1f),
            (0.16f, 1.2f), (0.085f, 1.275f), (0.125f, 1.325f), (0, 1.32f));
    }

    /// <summary>
    /// The belt stands out to 0.148 around a waist of 0.125, and the hanging end starts just before
    /// it at 0.15. That end reaches down to about 0.5, where Trunk gives it wholly to the hips.
    /// </summary>
    private static Shape Sash(Color32 color) =>
        Wheel.Turn(Line.Curve(1, (0.125f, 0.73f), (0.148f, 0.742f), (0.148f, 0.772f), (0.127f, 0.785f)), 14).Glaze(color)
        + Wheel.Turn(Line.Curve(1, (0, -0.24f), (0.028f, -0.23f), (0.018f, 0), (0, 0.01f)), 6).Scale(1, 1, 0.4f).Turn(-10, 0, 6)
        .Move(0.04f, 0.74f, 0.15f).Glaze(color);

    private static Shape Crest(Color32 hair)
    {
        // The bend pulls both tips back, the upper one by about 0.08. It counts height from the
        // crest's own middle, so it has to come before the turn and the move.
        var crest = Wheel.Turn(Line.Curve(2, (0, -0.2f), (0.055f, -0.14f), (0.075f, 0), (0.05f, 0.13f), (0, 0.215f)), 8)
            .Bend(place => place with { Z = place.Z * 1.5f - place.Y * place.Y * 1.8f }).Turn(-38, 0, 0).Move(0, 0.4f, -0.03f);
        return Heads.Cap(hair, 0.09f) + crest.Glaze(hair);
    }

    /// <summary>A tail of hair that is a small vase itself.</summary>
    private static Shape Tail(Rig rig, Color32 hair)
    {
        var tail = Wheel.Turn(Line.Curve(2, (0, -0.42f), (0.045f, -0.36f), (0.085f, -0.2f), (0.06f, -0.04f), (0.035f, 0.02f), (0, 0.04f)), 9)
            .Bend(place => place with { Z = place.Z + place.Y * place.Y * 0.5f });
        var ring = Wheel.Turn(Line.Curve(1, (0.04f, -0.02f), (0.062f, 0), (0.04f, 0.02f)), 9).Glaze(Palette.Ember);
        // The first Hang brings the tail to its bone; the second then shares it between two bones,
        // and needs the places that the first has set.
        var swinging = rig.Hang(Skeleton.Hair, (tail.Glaze(hair) + ring).Turn(38, 0, 0)).Hang(place =>
        {
            // Up to 0.1 from the root all weight is on the first bone, at 0.2 it is halved, and
            // from 0.3 on all is on the second.
            var lower = Math.Clamp(Vector3.Distance(place, rig.PlaceOf(Skeleton.Hair)) / 0.2f - 0.5f, 0, 1);
            return new BoneWeights(rig[Skeleton.HairEnd], rig[Skeleton.Hair], 0, 0, new Vector4(lower, 1 - lower, 0, 0));
        });
        // The cap stays on the head bone, so it keeps still while the tail swings.
        return rig.Hang(Skeleton.Head, Heads.Cap(hair, 0.06f)) + swinging;
    }

    /// <summary>A blade along z: a broken piece with a wrapped grip. Better ones have a guard, and curve more and more.</summary>
    private static Shape Blade(Color32 clay, Color32 accent, Color32 glaze, int quality)
    {
        var grip = Wheel.Turn(Line.Curve(1, (0, -0.1f), (0.026f, -0.095f), (0.02f, 0), (0.024f, 0.09f), (0, 0.1f)), 7).Paint(accent);
        // The edge starts at 0.08, inside the grip that ends at 0.1, so no gap shows. The bend
        // grows with the square of the height: the tip moves aside by 0.06 at quality 0 and by
        // 0.19 at quality 3.
        var edge = Wheel.Turn(Line.Edges(0.01f, (0, 0.08f), (0.05f, 0.085f), (0.07f, 0.2f), (0.052f, 0.42f), (0, 0.66f)),
            Wheel.Plank(2, 0.34f, 0.16f), 0.03f)
            .Bend(place => place with { X = place.X + place.Y * place.Y * (0.14f + 0.1f * quality) }).Paint(clay).Glaze(glaze, 0.5f, 0.15f, 4);
        if (quality > 0)
            grip += Wheel.Turn(Line.Ball(0.045f + 0.012f * quality, 0.035f, 4), 8).Move(0, 0.085f, 0).Glaze(Palette.Ember);
        // The blade is drawn upright because the bend needs its height along y; only now is it
        // laid along z, rolled, and lowered into the hand.
        return (grip + edge).Turn(90, 0, 0).Turn(0, 0, 90).Move(0, -0.06f, 0);
    }
}
