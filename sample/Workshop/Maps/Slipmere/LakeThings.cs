/*
 * Lists the lake's props as recipes, each pairing a name with a function that makes its shape.
 * Most shapes are profiles of radius and height spun by Wheel.Turn, then coloured, moved and
 * joined with rods and rings. Slipmere asks for them by name and sets many at height 0, so parts
 * below zero are those meant to sink.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes what stands in the water of Slipmere.</summary>
public sealed class LakeThings : IRecipeBook
{
    /// <summary>
    /// The names must match those that Slipmere gives to Put and Scatter. The shape methods are
    /// handed over uncalled, so reading this list builds no shape. Crag serves two recipes with
    /// different heights, and only the lantern has a second shape, its flame.
    /// </summary>
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Lake/OldEwer", OldEwer, null, null, 5),
        Prop.Recipe("Lake/Crag", () => Crag(3.2f), null, null, 0.5f),
        Prop.Recipe("Lake/LowCrag", () => Crag(1.7f), null, null, 0.5f),
        Prop.Recipe("Lake/StoneLantern", StoneLantern, () => Things.Flame().Scale(1.1f).Move(0, 1.42f, 0), Prop.Stump(0.45f), 0.8f),
        Prop.Recipe("Lake/SunkenJar", () =>
            Things.Jar(Tints.Sand, Palette.Celadon).Turn(48, 0, 0).Move(0, -0.12f, -0.4f), null, Prop.Stump(0.5f), 0.8f),
        Prop.Recipe("Lake/SunkenCup", SunkenCup, null, Prop.Stump(0.8f), 0.8f),
        Prop.Recipe("Lake/Stilts", Stilts, null, Prop.Stump(3.6f)),
        Prop.Recipe("Lake/Heron", Heron, null, null, 0.5f),
    ];

    /// <summary>A teapot as high as a hill, a little sunk and tipped to the left. The lake came out of its spout.</summary>
    private static Shape OldEwer()
    {
        // Used twice: to tip and sink the pot at the end, and to find where its lip ends up.
        const float Tip = 11, Sunk = 1.8f;
        var body = Wheel.Turn(Line.Curve(3, (7, -5), (10.4f, 0), (11.2f, 4.5f), (9.4f, 9.5f), (5.6f, 12.4f), (5.9f, 13.2f)), 28, 0.02f)
            .Paint(Tints.Plaster).Glaze(Palette.Cobalt, 11, 1, 20);
        var lid = Wheel.Turn(Line.Curve(2, (5.4f, 13), (6.4f, 13.2f), (4.6f, 14.8f), (1, 15.7f), (1.5f, 17), (0, 17.9f)), 20)
            .Paint(Palette.Terracotta).Glaze(Tints.Plaster, 14.6f, 12.4f, 12);
        // Made as a straight tube, then bent. Height along the tube sets the place and tilt of
        // each ring: 0 stays at (-8.2, 3.5) turned by 25, 12 goes to (-16.6, 13.7) turned by 61.
        // Glaze comes before Bend because its heights are those of the straight tube.
        var spout = Wheel.Turn(Line.Curve(3, (3.2f, 0), (2.3f, 4), (1.4f, 9), (1.7f, 12), (1.2f, 11.9f), (0, 11)), 14)
            .Paint(Tints.Plaster).Glaze(Palette.Cobalt, 11, 5, 7)
            .Bend(place => Vector3.Transform(place with { Y = 0 }, Rotations.About(Vector3.UnitZ, 25 + place.Y * 3))
                + new Vector3(-8.2f - place.Y * (0.4f + place.Y * 0.025f), 3.5f + place.Y * (1.15f - place.Y * 0.025f), 0));
        var handle = Forms.Ring(3.7f, 1.7f, 18).Turn(90, 0, 0).Move(12, 6.8f, 0).Glaze(Palette.Cobalt);
        // The slip falls straight down and is not tipped with the pot, so the lip is turned and
        // sunk here in the same way. It comes to about (-18.6, 8.2).
        var lip = Vector3.Transform(new Vector3(-16.3f, 13.4f, 0), Rotations.About(Vector3.UnitZ, Tip)) - new Vector3(0, Sunk, 0);
        // At part 1 the lip's height cancels out and leaves 0.8 - 1.5 = -0.7, so the stream ends
        // below the water however high the lip is. It crosses height 0 about 4 out, where the
        // splash lies.
        var slip = Forms.Along(part =>
            lip + new Vector3(-4.2f * part, 0.8f * part - (lip.Y + 1.5f) * part * part, 0), 0.85f, 10, 8).Glaze(Color.White);
        var splash = Forms.Ring(1.7f, 1.1f, 12).Scale(1, 0.6f, 1).Move(lip.X - 4, 0, 0).Glaze(Color.White);
        // Turned before it is lowered, the order used for the lip. Slip and splash are added
        // after, since they are already in their final places.
        return Shape.Join(body, lid, spout, handle).Turn(0, 0, Tip).Move(0, -Sunk, 0) + slip + splash;
    }

    /// <summary>A hill like an upturned jar, green on top. Its radius is about 1, to be enlarged as the view needs.</summary>
    private static Shape Crag(float height) => Wheel.Turn(
            Line.Curve(2, (1.25f, -0.2f), (0.95f, height * 0.14f), (0.82f, height * 0.5f), (0.6f, height * 0.84f), (0, height)), 12, 0.13f)
        .Paint(Tints.Lighter(Tints.FarHills, 0.35f)).Glaze(Tints.Pine, height * 0.75f, height * 0.1f, 9);

    /// <summary>
    /// The foot goes 1.2 below zero, since Slipmere never sets a lantern lower than 0, even over
    /// deeper ground.
    /// </summary>
    private static Shape StoneLantern()
    {
        var foot = Wheel.Turn(
            Line.Curve(1, (0.5f, -1.2f), (0.45f, 0.1f), (0.2f, 0.35f), (0.17f, 0.95f), (0.42f, 1.2f), (0, 1.25f)), 9).Paint(Tints.Stone);
        // Moved outwards first and turned after, which spreads the posts to four corners. The
        // other way round they would all stand in one place.
        var posts = Enumerable.Range(0, 4).Select(i => Forms.Rod(0.05f, 0.55f, 4).Move(0.28f, 1.2f, 0).Turn(0, 45 + i * 90, 0).Paint(Tints.Stone));
        var roof = Wheel.Turn(Line.Curve(2, (0, 1.75f), (0.66f, 1.7f), (0.4f, 1.92f), (0.08f, 2.1f), (0.1f, 2.22f), (0, 2.3f)), 9)
            .Paint(Tints.Stone).Glaze(Palette.Terracotta, 1.9f, 1.5f);
        return Shape.Join([foot, roof, .. posts]);
    }

    /// <summary>
    /// The profile climbs the outside and comes down the inside to 0.2 above the bottom, which
    /// gives the cup its thickness. It is tilted before it is sunk.
    /// </summary>
    private static Shape SunkenCup() =>
        (Wheel.Turn(Line.Curve(2, (0, 0), (0.45f, 0.02f), (0.72f, 0.4f), (0.8f, 0.85f), (0.72f, 0.84f), (0.6f, 0.4f), (0, 0.2f)))
            .Paint(Tints.Plaster).Glaze(Tints.Blossom, 0.8f, 0.2f)
            + Forms.Ring(0.22f, 0.11f, 10).Turn(90, 0, 0).Move(0.9f, 0.5f, 0).Glaze(Tints.Blossom)).Turn(-16, 0, 18).Move(0, -0.25f, 0);

    /// <summary>A round deck for a house, at height 1.2.</summary>
    private static Shape Stilts() => Shape.Join(
    [
        Wheel.Turn(Line.Edges(0.04f, (0, 1), (3.7f, 1), (3.7f, 1.2f), (0, 1.2f)), 16).Paint(Tints.Wood),
        .. Enumerable.Range(0, 9).Select(i => Forms.Rod(0.13f, 3.3f).Move(0, -1.4f, 3.45f).Turn(0, 20 + i * 40, 0).Paint(Tints.Bark)),
    ]);

    /// <summary>A porcelain heron on one leg.</summary>
    private static Shape Heron() => Shape.Join(
        Forms.Rod(0.02f, 1.6f, 4).Move(0, -0.8f, 0).Paint(Palette.Ink),
        Wheel.Turn(Line.Curve(2, (0, -0.55f), (0.14f, -0.2f), (0.19f, 0.1f), (0, 0.34f)), 8).Turn(62, 0, 0).Move(0, 0.92f, 0).Glaze(Color.White),
        Forms.Along(part => new Vector3(0, 1 + 0.62f * part, 0.22f + 0.09f * MathF.Sin(part * 6)), 0.045f, 6, 5).Glaze(Color.White),
        Wheel.Turn(Line.Ball(0.075f, 0.15f, 4), 7).Move(0, 1.64f, 0.22f).Glaze(Palette.Terracotta),
        Wheel.Turn([new(0.035f, 0), new(0, 0.32f)], 4).Turn(102, 0, 0).Move(0, 1.64f, 0.26f).Paint(Palette.Ember));
}
