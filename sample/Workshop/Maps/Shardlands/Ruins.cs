/*
 * Shapes the broken pottery of the Shardlands: a ruined tower, shards, stacked dishes, an urn, a
 * brazier and embers. Most pieces are a profile turned on a wheel; Broken then pulls the part
 * above a jagged edge down into that edge. Shard builds its curved plate from a grid of points
 * instead. TowerEmbers shapes the tower a second time and shoots rays at it, so its glowing cracks
 * follow any change to the wall.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>What was broken in the Shardlands long ago, and never swept up.</summary>
public sealed class Ruins : IRecipeBook
{
    /// <summary>
    /// Shapes are passed as functions, and the second one adds fire or glow; null stands for a ruin
    /// without any.
    /// </summary>
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Ruins/Tower", Tower, TowerEmbers, Prop.Block(8.6f, 9), 4),
        Prop.Recipe("Ruins/BlueShard", () => Shard(Palette.Cobalt, 1.5f, 2.3f, 3.1f, 2.3f, 2.45f, 1.3f, 0.7f), null, Prop.Bar(1.9f, 0.8f)),
        Prop.Recipe("Ruins/GreenShard", () => Shard(Tints.Pine, 0.6f, 1.2f, 1.7f, 1.55f, 2.3f, 2.1f, 1.9f), null, Prop.Bar(1.9f, 0.8f)),
        Prop.Recipe("Ruins/PlumShard", () => Shard(Palette.Plum, 2.6f, 2.4f, 1.7f, 1.9f, 1.2f, 0.5f), null, Prop.Bar(1.9f, 0.8f)),
        Prop.Recipe("Ruins/Stack", () => Stack(7, 1), null, Prop.Block(1.2f, 4)),
        Prop.Recipe("Ruins/LowStack", () => Stack(3, 2), null, Prop.Stump(1.2f)),
        Prop.Recipe("Ruins/Urn", () =>
            Broken(Line.Curve(2, (0.5f, -0.2f), (1, 0.5f), (1.15f, 1.3f), (0.9f, 2.1f), (0.78f, 2.1f), (1, 1.3f), (0.8f, 0.6f), (0, 0.3f)), 14, 0.5f)
            .Paint(Tints.Sand).Glaze(Palette.Plum, 1.3f, 0.1f), null, Prop.Stump(1.1f)),
        Prop.Recipe("Ruins/Brazier", Brazier, () => Things.Flame().Scale(2.4f).Move(0, 1.35f, 0), Prop.Stump(0.5f), 0.8f),
        Prop.Recipe("Ruins/Embers", () => Wheel.Turn(Line.Ball(0.6f, 0.3f, 4), 7, 0.2f).Paint(Tints.Soot), Embers, null, 0.5f),
    ];

    /// <summary>The rest of the vase whose top was Old Craquelure.</summary>
    private static Shape Tower()
    {
        // The profile climbs the outside to 21, then comes down the inside to a floor at height 2.
        // Broken needs both sides to find the middle of the wall, and the floor has to stay below
        // its lowest break, here 3.
        var wall = Broken(Line.Curve(3, (7.2f, -1), (6.6f, 1.5f), (8, 5.5f), (7.6f, 10),
            (5.2f, 14.5f), (4.6f, 18), (5.6f, 21), (4.9f, 21), (3.9f, 18), (4.5f, 14.5f), (6.8f, 10), (7.1f, 5.5f),
                (5.5f, 2), (0, 2)), 26, 3)
            .Paint(Tints.Plaster).Glaze(Palette.Cobalt, 10, 2, 16);
        var foot = Wheel.Turn(Line.Edges(0.12f, (9, -1), (8.8f, 0.6f), (8, 0.7f), (7.9f, 1.5f), (6.8f, 1.6f)), 24).Paint(Palette.Terracotta);
        return wall + foot;
    }

    /// <summary>Cracks up the tower's wall, in which the old fire still glows.</summary>
    private static Shape TowerEmbers()
    {
        // The tree answers where a ray meets the tower. The fixed seed gives the same cracks each
        // time.
        var (wall, chance) = (Tower().ToTree(), new Random(3));
        return Shape.Join(Enumerable.Range(0, 9).Select(crack =>
        {
            // Cracks start 40 degrees apart, and each point strays by up to 12. Nine turns are
            // drawn even though only 4 to 6 are used, so changing one crack's length leaves the
            // others as they are.
            var turns = Enumerable.Range(0, 9).Select(_ => crack * 40 + chance.Next(13)).ToArray();
            var places = turns.Take(4 + crack % 3).Select((turn, i) =>
            {
                var outwards = Wheel.At(turn, 1);
                // Starts 12 from the axis, outside the foot's radius of 9, and looks straight
                // inwards. Points climb by 0.85 from height 1.6, so the highest is at 5.85.
                var inwards = new Ray(outwards * 12 + new Vector3(0, 1.6f + i * 0.85f, 0), -outwards);
                // A ray that meets nothing falls back to 8 from the axis, about where the wall is
                // at that height.
                return wall.Meets(inwards, 12, out var distance, out _) ? inwards.At(distance) : inwards.At(4);
            }).ToArray();
            // Each piece is thinner than the one below it. The radius would drop below 0 at the
            // eighth piece; the longest crack has five.
            return Shape.Join(places.Zip(places[1..]).Select(
                (piece, i) => Forms.Along(part => Vector3.Lerp(piece.First, piece.Second, part), 0.12f - i * 0.018f, 1, 4)));
        })).Paint(Palette.Ember);
    }

    /// <summary>A pot whose wall has broken off above a height, with a jagged edge that is lowest towards -z and -x.</summary>
    private static Shape Broken(Vector2[] line, int facets, float above) => Wheel.Turn(line, facets).Bend(place =>
    {
        // Atan2 gives half a turn either way, so facets is added to keep the remainder from being
        // negative: with 14 facets, one step to the left is -1 + 14 = 13. The number has to match
        // the one given to Wheel.Turn, so that a whole column of corners shares one break height.
        var facet = (int)MathF.Round(MathF.Atan2(place.X, place.Z) / MathF.Tau * facets + facets) % facets;
        // Share of the height above the lower limit that is still standing. Before the noise it
        // swings between 0.22 and 0.94, which puts the tower's edge between about 7 and 20.
        var left = 0.58f + 0.36f * MathF.Cos(facet * MathF.Tau / facets - 0.7f) + 0.09f * Noise.Chance(facet, 0, 1);
        var top = float.Lerp(above, line.Max(point => point.Y), left);
        if (place.Y <= top)
            return place;
        // Whatever was higher moves into the break, to the middle of the wall.
        var radius = line.OrderBy(point => Math.Abs(point.Y - top)).Take(2).Average(point => point.X);
        // All corners above the break in one facet land on the same point, so the faces between
        // them shrink to nothing and the rim closes.
        return (Vectors.Normalize(place with { Y = 0 }) * radius) with { Y = top };
    });

    /// <summary>A piece of a giant's pot, stuck in the ground: glazed on its round side, paler inside, and bare where it broke.</summary>
    /// <param name="teeth">Heights of the broken edge at even steps from one side to the other.</param>
    private static Shape Shard(Color32 glaze, params float[] teeth)
    {
        const int Rows = 5;
        const float Thickness = 0.2f;
        // Point of a grid over the shard: columns run from side to side, rows from below the
        // ground up to the tooth. Depth shifts the whole sheet, so front and back share one form.
        Vector3 At(int column, int row, float depth)
        {
            var y = float.Lerp(-0.4f, teeth[column], row / (float)Rows);
            // Columns spread evenly from -1 to 1, then widen with height. At least two teeth are
            // needed, as one would divide 0 by 0.
            var x = (column / (teeth.Length - 1f) * 2 - 1) * (0.85f + y * 0.16f);
            // Falls back with the square of x and of the distance from height 1, which bends the
            // sheet both ways like the wall of a pot.
            return new Vector3(x + y * 0.1f, y, depth - x * x * 0.26f - (y - 1) * (y - 1) * 0.13f + 0.15f);
        }
        var last = teeth.Length - 1;
        // Seven teeth give 6 columns of squares and 30 squares in all; the remainder is the
        // column, the quotient the row.
        var squares = Enumerable.Range(0, last * Rows).Select(i => (Column: i % last, Row: i / last)).ToArray();
        Shape Face(float depth) => Shape.Join(squares.Select(s => Forms.Patch(At(s.Column, s.Row, depth), At(s.Column + 1, s.Row, depth),
            At(s.Column + 1, s.Row + 1, depth), At(s.Column, s.Row + 1, depth)))).Smooth()
                .Change(corner => corner with { Uv = new Vector2(corner.Place.X * 0.35f + 1, 0) });
        (int Column, int Row)[] edge =
            [.. Enumerable.Range(0, Rows).Select(row => (0, row)), .. Enumerable.Range(0, last).Select(column => (column, Rows)),
                .. Enumerable.Range(0, Rows + 1).Select(row => (last, Rows - row))];
        // The edge goes up one side, along the teeth and down the other, and each strip bridges
        // front and back. The bottom stays open because it is 0.4 below the ground. Unlike the
        // faces, the strips are not smoothed, so the break looks sharp.
        var broken = edge.Zip(edge[1..], (a, b) =>
            Forms.Patch(At(a.Column, a.Row, 0), At(b.Column, b.Row, 0), At(b.Column, b.Row, -Thickness), At(a.Column, a.Row, -Thickness)));
        // Both faces are made with the same order of corners, so the back one has to be turned
        // inside out to be seen from behind.
        return Shape.Join(Face(0).Paint(Tints.Plaster).Glaze(glaze, 1.5f, 0),
            Face(-Thickness).InsideOut().Paint(Tints.Sand).Glaze(Tints.Lighter(glaze, 0.35f), 2, 0.6f),
            Shape.Join(broken).Paint(Tints.Plaster));
    }

    /// <summary>Dishes that nobody has washed up.</summary>
    private static Shape Stack(int count, int seed)
    {
        Color32[] glazes = [Tints.Plaster, Palette.Plum, Tints.Sand, Palette.Terracotta];
        // The seed sets the sizes and tilts and also the first glaze, so two stacks differ in
        // both. The height starts below 0 to sink the lowest dish into the ground.
        var (chance, dishes, height) = (new Random(seed), new List<Shape>(), -0.15f);
        for (var i = 0; i < count; i++)
        {
            // Dishes get smaller by 0.09 on average towards the top, though chance can make one
            // wider than the dish beneath it.
            var (radius, depth) = (1.45f - i * 0.09f + chance.NextSingle() * 0.25f, 0.5f + chance.NextSingle() * 0.55f);
            dishes.Add(Wheel.Turn(Line.Edges(0.05f, (radius * 0.5f, -0.15f), (radius * 0.88f, depth * 0.5f),
                (radius, depth), (radius * 0.88f, depth), (0, depth * 0.6f)), 12, 0.04f)
                .Paint(Tints.Brick).Glaze(glazes[(i + seed) % glazes.Length], depth * 0.9f, -0.1f, 10)
                .Turn(chance.Next(8), chance.Next(360), 0).Move(MathF.Sin(i * 0.9f) * 0.25f, height, 0));
            // Less than the full depth, so that the next dish sits inside this one and not on its
            // rim.
            height += depth * 0.82f;
        }
        return Shape.Join(dishes);
    }

    /// <summary>
    /// The bowl's floor ends at height 1.1 on the axis. Recipes sets the flame at 1.35, so a change
    /// to the bowl has to move the flame too.
    /// </summary>
    private static Shape Brazier() => Wheel.Turn(
        Line.Curve(1, (0.42f, -0.2f), (0.36f, 0.1f), (0.14f, 0.4f), (0.16f, 0.8f), (0.5f, 1.1f), (0.54f, 1.25f), (0.44f, 1.22f), (0, 1.1f)), 10)
        .Paint(Tints.Soot).Glaze(Tints.Plaster, 1.2f, 0.75f);

    /// <summary>Splinters of glaze that have not cooled yet.</summary>
    private static Shape Embers() => Shape.Join(Enumerable.Range(0, 5).Select(i =>
        Wheel.Turn([new(0.1f, 0), new(0.15f, 0.5f), new(0, 0.8f)], 4, 0)
            .Paint(corner => Color.Lerp(Palette.Terracotta, Tints.Lighter(Palette.Ember, 0.4f), corner.Place.Y * 1.4f))
            .Scale(1.15f - i * 0.15f).Turn(i == 0 ? 4 : 30, 0, 0).Move(0, 0, i == 0 ? 0 : 0.18f).Turn(0, i * 95, 0)));
}
