/*
 * Builds the village as one Landscape, which gathers the models, the paving and the ground before
 * ToModel turns them into the result. The ground gets its height from HeightAt and its colour from
 * Paint, and both follow the same winding line for the path to the south. Houses, Things and Trees
 * place nearly everything by direction and distance from the well, through Around. All of them
 * leave the south open, near turn 180, where the path runs.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>A small village to try things in: a square like a wheel, the well for its hub, pots of houses around it.</summary>
internal static class VillageSquare
{
    /// <summary>
    /// HeightAt, Paint, Paving and the lamps all measure from this radius, so the level ground, the
    /// sand and the stones change together.
    /// </summary>
    private const float Rim = 10;
    private const float Size = 68;

    public static Model Make()
    {
        var land = new Landscape("VillageSquare", HeightAt);
        // Well and roof stand at 0.14, the height of the edge of the round step that Paving lays
        // under them.
        land.Put("Village/Well", new Vector3(0, 0.14f, 0));
        land.Put("Village/WellRoof", new Vector3(0, 0.14f, 0));
        Houses(land);
        Things(land);
        Trees(land);
        land.Add(Paving());
        // The ground reaches 34 from the well along each axis, and the trees stay less than 32
        // away, so none stands past its edge.
        land.Spread(new Rect(-Size / 2, -Size / 2, Size, Size), 1.1f, -3, Paint, solid: true);
        return land.ToModel();
    }

    /// <summary>Level in the square, then hills; a hollow in the south, where the path leads out.</summary>
    private static float HeightAt(float x, float z)
    {
        var away = MathF.Sqrt(x * x + z * z);
        // The argument is 0 at 11 from the well and 1 at 33, so the hills grow in between. The
        // level square relies on Soft giving 0 for anything below 0.
        var outside = Noise.Soft((away - Rim - 1) / 22);
        // The path's middle lies at x = -2 sin(0.12 z). The first argument falls from 1 at 2 units
        // beside it to 0 at 6, and the second factor brings the hollow in between z = 0 and z =
        // -12.
        var path = Noise.Soft(1.5f - Math.Abs(x + 2 * MathF.Sin(z * 0.12f)) / 4) * Noise.Soft(-z / 12);
        // The slope rises to the north and sinks to the south, and both halves are 0 at z = 0, so
        // they meet without a step. The path takes away 70 percent of the hills but all of the
        // outer rise that starts at 27, which leaves a way out.
        return outside * (1.2f * Noise.Hills(x * 0.06f, z * 0.06f, 3) + 1.1f * (z > 0 ? z / 24 : z / 40)) * (1 - 0.7f * path)
            + 4.5f * Noise.Soft((away - 27) / 12) * (1 - path);
    }

    private static Color32 Paint(Vector3 place, float level)
    {
        var away = new Vector2(place.X, place.Z).Length();
        var square = Noise.Soft((Rim + 1.6f - away + 0.5f * Noise.Hills(place.X * 0.6f, place.Z * 0.6f)) / 0.8f);
        // The winding line must match the one in HeightAt, or the sand leaves its hollow. The
        // sharp cut at z = 0 doesn't show, because the square's own sand covers it there.
        var path = Noise.Soft(2.2f - Math.Abs(place.X + 2 * MathF.Sin(place.Z * 0.12f)) / 0.9f) * (place.Z < 0 ? 1 : 0);
        var sand = Color.Lerp(Palette.Ash, Palette.Terracotta, 0.25f);
        var grass = Color.Lerp(Palette.Celadon, Palette.Ash, Noise.Soft((0.86f - level) / 0.12f));
        return Color.Lerp(grass, sand, Math.Max(square, path));
    }

    /// <summary>Rim, hub and spokes of the wheel, low enough to walk over.</summary>
    private static ModelNode Paving()
    {
        var rings = Forms.Ring(Rim - 0.4f, 0.9f, 40).Scale(1, 0.11f, 1) + Forms.Ring(3.6f, 0.7f, 26).Scale(1, 0.14f, 1);
        // Moving comes before turning, so each plank swings around the hub. Its length of 5.2
        // around 6.55 spans 3.95 to 9.15, the gap between the two rings. The extra 22.5 degrees
        // keep the spokes off the directions 0 and 180.
        var spokes = Shape.Join(Enumerable.Range(0, 8)
            .Select(i => Forms.Plank(0.62f, 0.12f, 5.2f).Move(0, 0.035f, 6.55f).Turn(0, 22.5f + i * 45, 0)));
        var step = Wheel.Turn(Line.Edges(0.04f, (2.1f, -0.1f), (2.1f, 0.14f), (0, 0.15f)), 24).Paint(Palette.Cream);
        var paving = Prop.Node("Paving", SkyLight.Fall(rings.Paint(Palette.Terracotta) + spokes.Paint(Palette.Terracotta) + step, 0.6f), Prop.Clay);
        paving.Add(new ModelNode("Stones") { Collision = paving.Mesh });
        // A solid hub keeps everybody away from the exact middle of the world.
        paving.Add(new ModelNode("Solid") { Collision = Wheel.Turn([new(2.1f, -1), new(2.1f, 2), new(0, 2)], 16, 0).ToMesh("hub") });
        return paving;
    }

    /// <summary>
    /// No house stands between turns 128 and 232, which keeps the way south clear.
    /// </summary>
    private static void Houses(Landscape land)
    {
        (string Model, float Turn, float Away, float Size)[] houses =
        [
            ("House", 20, 14.8f, 1), ("TallHouse", 52, 15.5f, 1), ("WideHouse", 88, 16.6f, 0.95f), ("House", 128, 15.2f, 0.9f),
            ("TallHouse", 232, 15.5f, 0.95f), ("WideHouse", 272, 16.8f, 1), ("House", 312, 15, 1), ("TallHouse", 342, 16, 1.1f),
        ];
        foreach (var (model, turn, away, size) in houses)
            Around(land, $"Village/{model}", turn, away, size);
    }

    private static void Things(Landscape land)
    {
        Around(land, "Village/Kiln", 0, 17.5f, 1.25f);
        Around(land, "Village/Stall", 108, 8.2f, 1);
        Around(land, "Village/Stall", 250, 8.4f, 1);
        // At 10.9 the lamps stand just inside the level ground, which ends at 11.
        foreach (var turn in new[] { 35, 70, 150, 210, 290, 327 })
            Around(land, "Village/Lamp", turn, Rim + 0.9f, 1);
        foreach (var (model, turn, away) in new[] { ("Jar", 28f, 12f), ("TallJar", 31, 12.4f), ("Jar", 101, 9.2f), ("Jar", 262, 9),
            ("TallJar", 280, 12.6f), ("BrokenJar", 140, 12), ("Wheel", 8, 13.2f), ("Wheel", 352, 13.4f) })
            Around(land, $"Village/{model}", turn, away, 1);
        Around(land, "Village/Sign", 163, 13.4f, 1);
        for (var i = 0; i < 5; i++)
        {
            // Both rows shift by 0.25 for every 2.1 to the south, a slant of about 7 degrees, and
            // the look of -7 follows it.
            land.Stand("Village/Fence", -4.4f + 0.25f * i, -13.5f - i * 2.1f, -7);
            land.Stand("Village/Fence", 3.6f + 0.25f * i, -13.5f - i * 2.1f, -7);
        }
    }

    private static void Trees(Landscape land)
    {
        // The fixed seed gives the same wood on each run. A skipped tree uses one draw and a
        // planted one three, so a wider or narrower gap also changes the trees after it.
        var chance = new Random(77);
        for (var i = 0; i < 46; i++)
        {
            var (turn, away) = (i * Wheel.GoldenTurn % 360, 21 + chance.NextSingle() * 11);
            if (Math.Abs(turn - 180) < 16)
                continue;
            // The first match wins: 12 is a bush although 3 divides it, and 15 a small tree
            // although 5 does.
            Around(land, i % 4 == 0 ? "Nature/Bush" : i % 3 == 0 ? "Nature/SmallTree" : i % 5 == 0 ? "Nature/TallTree"
                : "Nature/Tree", turn, away, 0.85f + chance.NextSingle() * 0.45f, chance.NextSingle() * 360);
        }
        foreach (var (turn, away) in new[] { (45f, 20.5f), (160, 17), (205, 19), (300, 21) })
            Around(land, "Nature/Rock", turn, away, 0.9f, turn * 7);
    }

    /// <param name="turn">Direction of the thing's place on the circle; 0 is ahead along z.</param>
    /// <param name="look">Direction in which the thing faces; by default towards the well.</param>
    private static void Around(Landscape land, string model, float turn, float away, float size, float? look = null)
    {
        // Turn 90 lies along x. A thing at turn 0 and distance 17.5 stands at (0, 17.5) and by
        // default looks towards 180, back at the well.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
        land.Stand(model, sin * away, cos * away, look ?? turn + 180, size);
    }
}
