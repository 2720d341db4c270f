/*
 * Models the lamps, jars, signs, stalls, boats and other props of villages and shores. Recipes
 * hands shape methods to Prop.Recipe, which runs them only when a model is made; fire and lantern
 * paper go in separately as the shining part. Most shapes are profiles of (radius, height) turned
 * on the wheel, then painted, bent and moved, with heights counted from the ground. Random parts
 * use fixed seeds, so a model comes out alike each time. The public shapes also serve other
 * makers, so a change to one shows there too.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes what stands about in villages and on shores.</summary>
public sealed class Things : IRecipeBook
{
    /// <summary>
    /// The arguments after the shape are what shines, what is solid, and reach. A null for solid
    /// leaves the model without collision, as with BrokenJar and Boat.
    /// </summary>
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Village/Lamp", Lamp, () => Flame().Move(0, 2.42f, 0), Prop.Stump(0.2f)),
        Prop.Recipe("Village/Jar", () => Jar(Palette.Terracotta, Palette.Celadon), null, Prop.Stump(0.42f), 0.8f),
        Prop.Recipe("Village/TallJar", () => Jar(Palette.Cream, Palette.Cobalt).Scale(0.8f, 1.5f, 0.8f), null, Prop.Stump(0.38f), 0.8f),
        Prop.Recipe("Village/RoundJar", () => Jar(Tints.Sand, Palette.Ember).Scale(1.25f, 0.8f, 1.25f), null, Prop.Stump(0.5f), 0.8f),
        Prop.Recipe("Village/BrokenJar", BrokenJar, null, null, 0.8f),
        Prop.Recipe("Village/Wheel", PottersWheel, null, Prop.Stump(0.6f), 0.8f),
        Prop.Recipe("Village/Well", Well, null, Prop.Block(1.1f, 0.95f)),
        Prop.Recipe("Village/WellRoof", WellRoof, null, Prop.Stump(0.2f)),
        Prop.Recipe("Village/Kiln", Kiln, () => Flame().Scale(2.2f).Move(0, 0.6f, 1.72f), Prop.Stump(1.9f, 10)),
        Prop.Recipe("Village/Stall", Stall, null, Prop.Bar(2.6f, 1.4f)),
        Prop.Recipe("Village/Fence", Fence, null, Prop.Bar(0.3f, 2.2f, 0.6f)),
        Prop.Recipe("Village/Sign", () => Sign(Jar(Palette.Terracotta, Palette.Cobalt).Scale(0.42f).Move(0, -0.24f, 0)), null, Prop.Stump(0.15f)),
        Prop.Recipe("Shore/Sign", () => Sign(FerryPicture()), null, Prop.Stump(0.15f)),
        Prop.Recipe("Shore/Boat", Boat, null, null, 0.8f),
        Prop.Recipe("Shore/Jetty", () => Jetty(9)),
        Prop.Recipe("Shore/Lantern", LanternFrame, LanternPaper, null, 0.5f),
    ];

    /// <summary>
    /// The profile climbs the outside, goes over the lip at 1.1 and comes down inside to the axis
    /// at 0.7, so the neck has a floor to look at. The foot is at 0, which keeps a scaled jar
    /// standing on the ground.
    /// </summary>
    public static Shape Jar(Color32 clay, Color32 glaze) => Wheel.Turn(Line.Curve(2,
            (0, 0), (0.26f, 0), (0.3f, 0.04f), (0.44f, 0.4f), (0.42f, 0.66f), (0.24f, 0.9f), (0.22f, 1), (0.29f, 1.08f), (0.25f, 1.1f),
                (0.18f, 0.98f), (0, 0.7f)), 14)
        .Paint(clay).Glaze(glaze, 0.8f, 0.15f);

    private static Shape Lamp()
    {
        var post = Wheel.Turn(Line.Curve(1, (0.24f, -0.2f), (0.25f, 0.08f), (0.12f, 0.22f), (0.07f, 0.5f), (0.06f, 1.9f), (0.09f, 2.1f),
            (0.2f, 2.22f), (0.22f, 2.28f), (0, 2.26f)), 10).Paint(Palette.Terracotta);
        var lid = Wheel.Turn(Line.Curve(2, (0.06f, 2.7f), (0.33f, 2.66f), (0.32f, 2.74f), (0.16f, 2.9f), (0.05f, 3), (0.07f, 3.06f),
            (0, 3.1f)), 12).Paint(Palette.Terracotta).Glaze(Palette.Cobalt, 2.8f, 2.55f);
        // Each bar is moved out first and then turned about the post, which spreads the four
        // evenly. They reach from 2.24 to 2.70 and so join the post's cup to the lid, around the
        // flame.
        var bars = Shape.Join(Enumerable.Range(0, 4)
            .Select(i => Forms.Rod(0.018f, 0.46f, 5).Move(0.19f, 2.24f, 0).Turn(0, 45 + i * 90, 0).Paint(Palette.Ink)));
        return post + lid + bars;
    }

    /// <summary>A drop of fire.</summary>
    public static Shape Flame() => Wheel.Turn(Line.Curve(2, (0, -0.12f), (0.11f, -0.06f), (0.12f, 0.04f), (0.06f, 0.16f), (0, 0.28f)), 9, 0.05f)
        .Paint(corner => Color.Lerp(Palette.Cream, Palette.Ember, Math.Clamp(corner.Place.Y * 4 + 0.4f, 0, 1)));

    private static Shape BrokenJar()
    {
        var jar = Jar(Palette.Terracotta, Palette.Plum).Turn(0, 30, 82).Move(0.5f, 0.3f, 0);
        // The pieces take their numbers from this one sequence as Join runs through them. One more
        // or one fewer call to chance changes the pieces that come after it.
        var chance = new Random(4);
        var pieces = Enumerable.Range(0, 5).Select(i => Wheel.Turn(Line.Ball(0.16f, 0.05f, 3), 6, 0.2f)
            .Turn(chance.Next(30), chance.Next(360), 0).Move(-0.3f - chance.NextSingle() * 0.7f, 0.03f, chance.NextSingle() * 1.2f - 0.6f)
            .Paint(Palette.Terracotta).Glaze(i % 2 == 0 ? Palette.Plum : Palette.Terracotta));
        return jar + Shape.Join(pieces);
    }

    /// <summary>A potter's wheel with an unfinished pot on it.</summary>
    public static Shape PottersWheel()
    {
        var foot = Wheel.Turn(Line.Curve(1, (0.5f, -0.05f), (0.46f, 0.05f), (0.16f, 0.14f), (0.13f, 0.42f), (0.3f, 0.5f)), 14)
            .Paint(Palette.Terracotta);
        var head = Wheel.Turn(Line.Edges(0.03f, (0, 0.48f), (0.62f, 0.48f), (0.66f, 0.58f), (0, 0.6f)), 18).Paint(Palette.Ash);
        // The lump starts at 0.58, a little below the top of the head at 0.6, so that no gap shows
        // between them.
        var lump = Wheel.Turn(Line.Curve(2, (0.22f, 0.58f), (0.25f, 0.7f), (0.17f, 0.9f), (0.2f, 1.02f), (0.16f, 1), (0, 0.8f)), 12, 0.03f)
            .Paint(Palette.Ash).Glaze(Palette.Ash);
        return foot + head + lump;
    }

    private static Shape Well()
    {
        var wall = Wheel.Turn(Line.Edges(0.06f, (1.1f, -0.3f), (1.05f, 0.75f), (1.14f, 0.8f), (1.14f, 0.95f), (0.84f, 0.95f),
            (0.84f, 0.1f)), 16).Paint(Palette.Terracotta).Glaze(Palette.Celadon, 0.9f, 0.2f, 12);
        // The disc's radius of 0.86 is a little more than the shaft's 0.84, so its edge is hidden
        // in the wall.
        return wall + Wheel.Turn([new(0.86f, 0.5f), new(0, 0.5f)], 14, 0).Glaze(Palette.Cobalt);
    }

    /// <summary>A thing of its own, since it fades where it hides the player, while the well stays.</summary>
    private static Shape WellRoof()
    {
        // The measures depend on Well, and both models must stand at the same place: the posts
        // start at 0.9, just under the rim at 0.95, and at x 1 they stand on its thickness,
        // between 0.84 and 1.14.
        var posts = (Forms.Rod(0.07f, 1.4f).Move(1, 0.9f, 0) + Forms.Rod(0.07f, 1.4f).Move(-1, 0.9f, 0)).Paint(Palette.Ink);
        // The rod starts at the origin, so after the turn it is moved by half its length to lie
        // from -1.15 to 1.15.
        var beam = Forms.Rod(0.06f, 2.3f).Turn(0, 0, 90).Move(1.15f, 2.1f, 0).Paint(Palette.Ink);
        var roof = Wheel.Turn(Line.Curve(2, (0.3f, 2.35f), (1.5f, 2.2f), (1.48f, 2.3f), (0.8f, 2.75f), (0, 3.05f)), 14)
            .Paint(Palette.Terracotta).Glaze(Palette.Cobalt, 2.5f, 2.0f, 14);
        var bucket = Wheel.Turn(Line.Edges(0.02f, (0, 0), (0.16f, 0), (0.21f, 0.3f), (0.17f, 0.3f), (0.13f, 0.05f), (0, 0.05f)), 10)
            .Move(0, 1.25f, 0).Paint(Palette.Ash);
        return Shape.Join(posts, beam, roof, bucket, Forms.Rod(0.012f, 0.6f, 4).Move(0, 1.5f, 0).Paint(Palette.Ink));
    }

    /// <summary>A small bottle oven with a fire in it.</summary>
    private static Shape Kiln()
    {
        var bottle = Wheel.Turn(Line.Curve(2, (2, -0.3f), (1.9f, 0.3f), (1.85f, 1.3f), (1.3f, 2.6f), (0.7f, 3.6f), (0.5f, 4.8f),
            (0.66f, 5.2f), (0.5f, 5.15f), (0.36f, 4.4f)), 16)
            .Paint(Palette.Terracotta).Glaze(Palette.Ink, 4.8f, 3.2f, 9);
        // The radii are read off the bottle's profile and must follow it. At height 3, between
        // (1.3, 2.6) and (0.7, 3.6), it is 1.3 - 0.4 * 0.6 = 1.06 wide.
        var hoops = Forms.Ring(1.87f, 0.12f, 16).Move(0, 1.2f, 0) + Forms.Ring(1.06f, 0.1f, 16).Move(0, 3, 0);
        var mouth = Wheel.Turn(Line.Ball(0.55f, 0.3f, 4), 14, 0).Turn(90, 0, 0).Scale(1, 1.2f, 1).Move(0, 0.75f, 1.78f).Paint(Palette.Ink);
        var arch = Forms.Ring(0.6f, 0.22f, 14).Turn(90, 0, 0).Scale(1, 1.2f, 1).Move(0, 0.75f, 1.86f).Paint(Palette.Ash);
        return Shape.Join(bottle, hoops.Paint(Palette.Ink), mouth, arch);
    }

    /// <summary>A counter under a striped awning, with pots on it.</summary>
    private static Shape Stall()
    {
        var counter = Forms.Plank(2.4f, 0.12f, 1).Move(0, 0.95f, 0).Paint(Palette.Ash)
            + Forms.Plank(2.2f, 0.85f, 0.8f).Move(0, 0.86f, 0).Paint(Palette.Terracotta);
        // The front posts are shorter since the awning falls towards z by 19 degrees. Half a unit
        // before its middle it has dropped by about 0.17 from 2.28, and the posts of 2.04 end just
        // under it.
        var posts = Shape.Join(new[] { -1.15f, 1.15f }.SelectMany(x => new[] { -0.5f, 0.6f }
            .Select(z => Forms.Rod(0.05f, z > 0 ? 2.04f : 2.43f).Move(x, 0, z).Paint(Palette.Ink))));
        // Seven stripes, 0.37 wide and as far apart, lie edge to edge around x 0. The odd count
        // gives both outer ones the same colour.
        var awning = Shape.Join(Enumerable.Range(0, 7).Select(i => Forms.Plank(0.37f, 0.05f, 1.6f)
            .Bend(place => place with { Y = place.Y + 0.1f * MathF.Cos(place.Z * 2) }).Turn(19, 0, 0).Move(-1.11f + i * 0.37f, 2.28f, 0.1f)
            .Paint(i % 2 == 0 ? Palette.Cream : Palette.Cobalt)));
        var pots = Jar(Palette.Terracotta, Palette.Ember).Scale(0.45f).Move(-0.8f, 0.95f, 0.1f)
            + Jar(Palette.Cream, Palette.Celadon).Scale(0.55f).Move(-0.1f, 0.95f, -0.1f)
            + Jar(Palette.Ash, Palette.Plum).Scale(0.4f).Move(0.5f, 0.95f, 0.15f)
            + Jar(Palette.Cream, Palette.Cobalt).Scale(0.5f).Move(0.9f, 0.95f, -0.05f);
        return Shape.Join(counter, posts, awning, pots);
    }

    /// <summary>
    /// The rail hangs from 0.62 at both ends to 0.62 - 0.35 * 0.25 = 0.53 in the middle. It ends on
    /// the outer posts at z -1 and 1, so fences set 2 apart run on without a gap.
    /// </summary>
    private static Shape Fence() => Shape.Join(
        Forms.Rod(0.07f, 1).Move(0, -0.15f, -1).Paint(Palette.Terracotta),
        Forms.Rod(0.07f, 1).Move(0, -0.15f, 0).Paint(Palette.Terracotta),
        Forms.Rod(0.07f, 1).Move(0, -0.15f, 1).Paint(Palette.Terracotta),
        Forms.Along(part => new Vector3(0, 0.62f - 0.35f * part * (1 - part), part * 2 - 1), 0.028f, 8, 5).Paint(Palette.Ash));

    /// <param name="picture">What the sign leads to, drawn around the origin. It appears flat on both sides of the board.</param>
    private static Shape Sign(Shape picture)
    {
        var side = Forms.Patch([.. Wheel.Round(14)[..^1].Select(way => new Vector3(way * 0.45f, -0.03f))])
            .Scale(1.25f, 0.75f, 1).Glaze(Palette.Cream);
        var rim = Forms.Ring(0.45f, 0.06f, 14).Turn(90, 0, 0).Scale(1.25f, 0.75f, 1).Paint(Palette.Terracotta);
        // The picture is flattened before it is moved; the other way round, the 0.09 that lifts it
        // off the board would shrink as well. The back gets a turned copy, not a mirrored one, so
        // it reads the same way.
        var relief = picture.Scale(1, 1, 0.12f).Move(0, 0, 0.09f);
        return Forms.Rod(0.06f, 1.45f).Move(0, -0.2f, 0).Paint(Palette.Ink)
            + Shape.Join(side, side.Turn(0, 180, 0), rim, relief, relief.Turn(0, 180, 0)).Move(0, 1.45f, 0);
    }

    /// <summary>A boat on two waves.</summary>
    private static Shape FerryPicture()
    {
        // The height also goes into the sine, so the two waves are out of step instead of
        // parallel.
        var waves = Shape.Join(new[] { -0.13f, -0.21f }.Select(height => Forms.Along(part =>
            new Vector3(part * 0.6f - 0.3f, height + 0.02f * MathF.Sin(part * 14 + height * 20), 0), 0.018f, 14, 5))).Paint(Palette.Cobalt);
        return Boat().Glaze(Palette.Terracotta).Turn(0, 90, 0).Scale(0.16f).Move(0, -0.05f, 0) + waves;
    }

    /// <summary>A bowl, drawn out and pointed at both ends, along z.</summary>
    private static Shape Boat()
    {
        static Vector3 Draw(Vector3 place)
        {
            // Runs from about -1 to 1 between the ends of the bowl. At 1 the width falls to 0.45,
            // the rim rises by 0.34 and z goes from 0.75 to 1.95. Abs treats both ends alike and
            // is needed for Pow, which gives NaN for a negative base with the power 2.5.
            var along = place.Z / 0.75f;
            return new Vector3(
                place.X * (1 - 0.55f * MathF.Pow(Math.Abs(along), 3)),
                place.Y + 0.34f * MathF.Pow(Math.Abs(along), 2.5f),
                place.Z * 2.6f);
        }
        // The glaze goes on before the bend, so its heights are those of the round bowl. Seats and
        // oar are added later and keep their straight form.
        var hull = Wheel.Turn(Line.Curve(2, (0, -0.14f), (0.46f, -0.08f), (0.7f, 0.2f), (0.76f, 0.42f), (0.7f, 0.44f), (0.6f, 0.2f),
            (0.36f, 0.13f), (0, 0.12f)), 18).Paint(Palette.Terracotta).Glaze(Palette.Cream, 0.42f, 0.0f, 16).Bend(Draw);
        var seat = Forms.Plank(0.3f, 0.06f, 1.2f).Turn(0, 90, 0);
        var seats = seat.Move(0, 0.3f, 0.55f) + seat.Move(0, 0.3f, -0.65f);
        var oar = (Forms.Rod(0.028f, 2.3f, 6) + Wheel.Turn(Line.Ball(0.13f, 0.6f, 5), 8).Scale(1, 1, 0.25f).Move(0, 2.45f, 0))
            .Turn(74, 12, 0).Move(0.2f, 0.4f, -0.9f);
        return Shape.Join(hull, seats.Paint(Palette.Ash), oar.Paint(Palette.Ink));
    }

    /// <summary>A jetty that leads out along z from the origin, with its boards at height 0.</summary>
    public static Shape Jetty(float length)
    {
        // Boards and posts are lazy and share this sequence, so the order of the two joins below
        // decides which numbers each gets.
        var chance = new Random(9);
        // A length of 9 gives 21 boards, the last at z 8.6, and four pairs of posts, the last at z
        // 8.1. The count is cut down to a whole number, so the boards may end short of the length.
        var boards = Enumerable.Range(0, (int)(length / 0.42f)).Select(i => Forms.Plank(0.38f, 0.09f, 1.9f)
            .Turn(0, 90 + chance.NextSingle() * 5 - 2.5f, 0)
            .Move(chance.NextSingle() * 0.12f - 0.06f, chance.NextSingle() * 0.02f, 0.2f + i * 0.42f).Paint(Palette.Ash));
        var posts = Enumerable.Range(0, (int)(length / 2.6f) + 1).SelectMany(i => new[] { -0.92f, 0.92f }.Select(x =>
            Forms.Rod(0.1f, 2.6f, 8).Move(x, -2.2f + chance.NextSingle() * 0.18f, 0.3f + i * 2.6f).Paint(Palette.Terracotta)));
        return Shape.Join(boards) + Shape.Join(posts);
    }

    /// <summary>
    /// The rings lie on the lower and upper edge of LanternPaper, so frame and paper must be moved
    /// and scaled alike.
    /// </summary>
    public static Shape LanternFrame() =>
        (Forms.Ring(0.17f, 0.03f, 12).Move(0, 0.02f, 0) + Forms.Ring(0.13f, 0.025f, 12).Move(0, 0.52f, 0)).Paint(Palette.Terracotta);

    /// <summary>The lantern's paper, brightest where the fire is.</summary>
    public static Shape LanternPaper() => Wheel.Turn(Line.Curve(2, (0.15f, 0), (0.23f, 0.16f), (0.22f, 0.34f), (0.13f, 0.52f), (0, 0.54f)), 12)
        .Paint(corner => Color.Lerp(Palette.Cream, Palette.Ember, Math.Clamp(corner.Place.Y * 1.7f, 0.1f, 1)));
}
