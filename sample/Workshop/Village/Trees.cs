/*
 * Models trees, bushes, reeds, rocks and a cloud, mostly by heaping up bowls. Recipes pairs each
 * shape with what is solid about it, and Prop.Recipe makes the shapes later. Bowl and Cup give the
 * crowns, Trunk and Bough the wood. Parts around a trunk are usually laid out along z and then
 * turned about the y axis, so the order of Move and Turn matters. Chance comes from Random with a
 * fixed seed; another seed, or another order of calls, gives another plant.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes trees of glazed bowls that are turned upside down, and bushes, reeds, rocks and clouds.</summary>
public sealed class Trees : IRecipeBook
{
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Nature/Tree", () => Make(1.7f, 4, 11, Palette.Celadon), null, Prop.Stump(0.32f)),
        Prop.Recipe("Nature/SmallTree", () => Make(1.2f, 3, 4, Palette.Celadon), null, Prop.Stump(0.25f)),
        Prop.Recipe("Nature/TallTree", () => Make(1.9f, 6, 7, Palette.Celadon), null, Prop.Stump(0.36f)),
        Prop.Recipe("Nature/Bush", () => Bush(Palette.Celadon, Palette.Cream), null, null, 0.8f),
        Prop.Recipe("Nature/DarkBush", () => Bush(Tints.Pine, Palette.Ember), null, null, 0.8f),
        Prop.Recipe("Nature/BlossomBush", () => Bush(Tints.DeepGrass, Tints.Blossom), null, null, 0.8f),
        Prop.Recipe("Nature/Pine", () => Make(1.9f, 5, 9, Tints.Pine), null, Prop.Stump(0.36f)),
        Prop.Recipe("Nature/BroadTree", () => Broad(Tints.Lime, 1), null, Prop.Stump(0.4f)),
        Prop.Recipe("Nature/BlossomTree", () => Broad(Tints.Blossom, 2), null, Prop.Stump(0.4f)),
        Prop.Recipe("Nature/AmberTree", () => Broad(Tints.Amber, 3), null, Prop.Stump(0.4f)),
        Prop.Recipe("Nature/Cypress", Cypress, null, Prop.Stump(0.6f)),
        Prop.Recipe("Nature/Willow", Willow, null, Prop.Stump(0.45f)),
        Prop.Recipe("Nature/ScorchedTree", Scorched, null, Prop.Stump(0.3f)),
        Prop.Recipe("Nature/Boulder", () => Rock(0.9f, 5).Glaze(Tints.Grass, 0.95f, 0.5f, 6), null, Prop.Stump(0.8f)),
        Prop.Recipe("Nature/RedRock", () =>
            Rock(0.9f, 12).Paint(Tints.Lighter(Tints.Brick, 0.15f)).Glaze(Tints.Sand, 0.95f, 0.5f, 5), null, Prop.Stump(0.8f)),
        Prop.Recipe("Nature/WhiteRock", () => Rock(1.1f, 21).Paint(Tints.Plaster).Glaze(Color.White, 0.9f, 0.2f), null, Prop.Stump(0.75f)),
        Prop.Recipe("Nature/Cloud", Cloud, null, null, 0.2f),
        Prop.Recipe("Nature/Reeds", Reeds, null, null, 0.8f),
        Prop.Recipe("Nature/Rock", () => Rock(1, 3), null, Prop.Stump(0.8f)),
        Prop.Recipe("Nature/FlatRock", () => Rock(0.55f, 8), null, Prop.Stump(0.8f)),
    ];

    /// <summary>
    /// Stacks ever smaller bowls on one trunk, each a little lighter than the one below and tilted
    /// by up to 7 degrees.
    /// </summary>
    private static Shape Make(float width, int bowls, int seed, Color32 glaze)
    {
        var chance = new Random(seed);
        var trunk = Wheel.Turn(Line.Curve(1, (width * 0.22f, -0.3f), (width * 0.13f, 0.2f), (width * 0.1f, 1.2f), (width * 0.08f, 1.9f)), 8,
            0.06f).Paint(Palette.Terracotta);
        var crown = new List<Shape> { trunk };
        var (height, size) = (1.35f, width);
        for (var i = 0; i < bowls; i++)
        {
            crown.Add(Bowl(size, Tints.Lighter(glaze, i * 0.035f))
                .Turn(chance.NextSingle() * 14 - 7, chance.NextSingle() * 360, 0).Move(0, height, 0));
            // The step uses the size of the bowl just placed, so it must come before the
            // shrinking. Width 1.7 puts bowls at 1.35, 2.23, 2.94 and 3.51. A bowl is 0.7 of its
            // radius high and the step only 0.52, so the next one covers its top.
            height += size * 0.52f;
            size *= 0.8f;
        }
        return Shape.Join(crown);
    }

    /// <summary>
    /// The profile starts inside near the axis, goes down to the rim and comes back over the
    /// outside to the top, which gives the bowl an underside to be seen from below.
    /// </summary>
    private static Shape Bowl(float radius, Color32 glaze) => Wheel.Turn(
            Line.Curve(2, (0.05f, radius * 0.36f), (radius * 0.72f, radius * 0.12f), (radius * 0.97f, -0.1f), (radius, 0),
                (radius * 0.86f, radius * 0.34f), (radius * 0.46f, radius * 0.62f), (0, radius * 0.7f)), 13, 0.03f)
        .Paint(Palette.Terracotta).Glaze(glaze, radius * 0.3f, -radius * 0.36f, 11);

    /// <summary>A heap of small bowls with buds on it.</summary>
    private static Shape Bush(Color32 glaze, Color32 bud)
    {
        // The first cup sits on top in the middle. The other five are tilted, moved out by 0.45
        // and only then turned about the middle, 72 degrees apart.
        var leaves = Enumerable.Range(0, 6).Select(i => i == 0
            ? Cup(0.5f, Tints.Lighter(glaze, 0.12f)).Move(0, 0.42f, 0)
            : Cup(0.36f + i % 3 * 0.06f, Tints.Lighter(glaze, i % 2 * 0.06f)).Turn(16, 0, 0).Move(0, 0.12f + i % 2 * 0.1f, 0.45f).Turn(0, i * 72, 0));
        var heap = Shape.Join(leaves);
        // Built from the leaves alone, so buds never land on other buds. Twelve rays start at
        // height 1, above the heap's top near 0.77, and fall at most 1, which is down to the
        // ground. They spread as a spiral, the last 0.2 * sqrt(12) = 0.69 from the middle; a ray
        // that meets nothing leaves no bud.
        var tree = heap.ToTree();
        var buds = Enumerable.Range(1, 12).Select(
            i => new Ray(new Vector3(MathF.Sin(i * 2.4f), 0, MathF.Cos(i * 2.4f)) * (0.2f * MathF.Sqrt(i)) + Vector3.UnitY, -Vector3.UnitY))
            .Select(down => tree.Meets(down, 1, out var fall, out _)
                ? Wheel.Turn(Line.Ball(0.065f, 0.11f, 3), 5).Glaze(bud).Move(down.At(fall))
                : Shape.Nothing);
        return Shape.Join([heap, .. buds]);
    }

    /// <summary>A bowl with few corners, for things made of many bowls.</summary>
    private static Shape Cup(float radius, Color32 glaze) => Wheel.Turn(
            [new(0, radius * 0.1f), new(radius * 0.93f, radius * -0.08f), new(radius, radius * 0.06f),
                new(radius * 0.84f, radius * 0.38f), new(radius * 0.48f, radius * 0.62f),
                new(0, radius * 0.7f)], 10, 0.05f)
        .Paint(Tints.Lighter(glaze, -0.4f)).Glaze(glaze, radius * 0.36f, -radius * 0.2f, 9);

    /// <summary>Bowls on boughs, lighter towards the top.</summary>
    private static Shape Broad(Color32 glaze, int seed)
    {
        const int Count = 15;
        var chance = new Random(seed);
        var parts = new List<Shape> { Trunk(0.3f, 4.4f) };
        for (var i = 0; i < Count; i++)
        {
            // Goes from 0 to 1. The f makes the division a fraction; with whole numbers it would
            // be 0 until the last crown.
            var rise = i / (Count - 1f);
            // The reach shrinks to 0 at the top, so the last crown sits over the trunk at 5.2. X
            // has to stay 0, as Bough uses only Y and Z of its end.
            var end = new Vector3(0, 2.7f + 2.5f * rise, (1.75f + chance.NextSingle() * 0.4f) * MathF.Sqrt(1 - rise) * (1 - 0.2f * rise));
            var crown = Cup(0.85f + chance.NextSingle() * 0.35f, Tints.Lighter(glaze, rise * 0.3f - 0.1f)).Turn(14 * (1 - rise), 0, 0).Move(end);
            // Bough and crown are joined before the turn, so they stay together. Only the five
            // lowest crowns get a bough, which ends 0.2 above the crown's origin to be hidden in
            // it.
            parts.Add((i < 5 ? Bough(1.4f + i * 0.2f, end + new Vector3(0, 0.2f, 0), 0.09f) + crown : crown).Turn(0, i * Wheel.GoldenTurn, 0));
        }
        return Shape.Join(parts);
    }

    /// <summary>A cloud for the far sky: a heap of white bowls.</summary>
    private static Shape Cloud() => Shape.Join(
        new (float Aside, float Radius)[] { (0, 1), (-1.1f, 0.7f), (1.2f, 0.78f), (2.05f, 0.45f), (-1.85f, 0.4f), (0.5f, 0.6f) }
        .Select((lump, i) => Cup(lump.Radius, Color.White).Glaze(Color.White).Move(lump.Aside, i == 5 ? 0.4f : 0, i % 2 * 0.3f)));

    /// <summary>A slim bottle.</summary>
    private static Shape Cypress() => Trunk(0.2f, 1) + Wheel.Turn(
            Line.Curve(2, (0, 0.55f), (0.55f, 0.62f), (0.85f, 1.6f), (0.72f, 3), (0.36f, 4.5f), (0, 5.6f)), 11, 0.05f)
        .Paint(Palette.Terracotta).Glaze(Tints.Pine, 1.5f, 0.1f, 9);

    /// <summary>A willow, whose glaze hangs down in long strings.</summary>
    private static Shape Willow()
    {
        var chance = new Random(6);
        var parts = new List<Shape> { Trunk(0.36f, 4.6f) };
        foreach (var (radius, height, aside) in new[] { (2.5f, 3.9f, 0f), (1.6f, 5.1f, 0.4f) })
        {
            var glaze = Tints.Lighter(Tints.Lime, aside * 0.3f);
            parts.Add(Bowl(radius, glaze).Glaze(glaze).Move(aside, height, 0));
            // The strings grow in number with the rim: 22 for the radius 2.5 and 14 for 1.6.
            for (var (i, count) = (0, (int)(radius * 9)); i < count; i++)
            {
                // From 0.35 to 1 times the radius, so the longest string of the lower bowl ends at
                // 3.9 - 2.5 = 1.4 above the ground. The profile below needs a length over 0.28 to
                // keep its points in rising order; the shortest here is 0.56.
                var length = radius * (0.35f + chance.NextSingle() * 0.65f);
                // Turned about the bowl's own axis first and moved aside with the bowl after that;
                // the other order would swing the upper strings around the trunk.
                parts.Add(Wheel.Turn([new(0, -length), new(0.12f, 0.14f - length), new(0.06f, -length * 0.5f), new(0.15f, 0.05f)], 5, 0).Glaze(glaze)
                    .Move(0, 0, radius * 0.88f).Turn(0, i * 360f / count, 0).Move(aside, height, 0));
            }
        }
        return Shape.Join(parts);
    }

    /// <summary>A tree burnt black, with a few saucers left on it.</summary>
    private static Shape Scorched()
    {
        // The ends lie along z because Bough ignores X, and the turn by 130 degrees spreads them.
        // Each saucer is lowered by 0.1, so that its flattened underside comes close to the tip of
        // the bough.
        var boughs = new Vector3[] { new(0, 2.5f, 1.5f), new(0, 3.3f, 1.2f), new(0, 4.1f, 0.5f) }.Select((end, i) =>
            (Bough(1.1f + i * 0.5f, end, 0.08f).Paint(Tints.Soot)
                + Bowl(1.1f - i * 0.1f, Palette.Ember).Scale(1, 0.45f, 1).Move(end with { Y = end.Y - 0.1f }))
            .Turn(0, i * 130, 0));
        return Trunk(0.24f, 2.3f).Paint(Tints.Soot) + Shape.Join(boughs);
    }

    /// <summary>
    /// The top lies at height + 0.4, not at height: 4.4 gives a trunk up to 4.8. The foot reaches
    /// 0.4 into the ground.
    /// </summary>
    private static Shape Trunk(float radius, float height) => Wheel.Turn(
        [new(radius * 1.9f, -0.4f), new(radius * 1.15f, 0.25f), new(radius * 0.85f, height * 0.5f), new(radius * 0.5f, height + 0.4f)],
        8, 0.08f).Paint(Tints.Bark);

    /// <param name="from">Height at which the bough leaves the trunk.</param>
    private static Shape Bough(float from, Vector3 end, float radius) =>
        Forms.Along(part => new Vector3(0, float.Lerp(from, end.Y, part * (0.4f + 0.6f * part)), end.Z * part * (1.5f - 0.5f * part)),
            radius, 4, 5).Paint(Tints.Bark);

    private static Shape Reeds()
    {
        var chance = new Random(2);
        return Shape.Join(Enumerable.Range(0, 17).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (away, height) = (0.12f * MathF.Sqrt(i), 1.1f + chance.NextSingle() * 0.9f);
            var lean = new Vector3(sin, 0, cos) * (away * 0.9f + 0.1f);
            var foot = new Vector3(sin * away, -0.3f, cos * away);
            // The square keeps the stalk upright near its foot and leans it outwards towards the
            // top. The added 0.3 makes up for the foot below ground, so the tip ends at height.
            var stalk = Forms.Along(part => foot + lean * (part * part) + new Vector3(0, part * (height + 0.3f), 0), 0.016f, 4, 4)
                .Paint(Palette.Celadon);
            return i % 3 == 0
                ? stalk + Wheel.Turn(Line.Ball(0.045f, 0.28f, 4), 6).Move(foot + lean + new Vector3(0, height + 0.36f, 0)).Paint(Palette.Terracotta)
                : stalk;
        }));
    }

    /// <summary>A lump that broke off a bigger pot, with flat faces and some glaze left on top.</summary>
    private static Shape Rock(float height, int seed)
    {
        var chance = new Random(seed);
        // Each cut is a plane given by a direction and its distance from the middle. Y is drawn
        // from -0.2 to 1, so most cuts come from above. ToArray is needed: without it the query
        // would run again for each point and draw new planes every time.
        var cuts = Enumerable.Range(0, 14)
            .Select(_ => (
                Way: Vector3.Normalize(new(chance.NextSingle() * 2 - 1, chance.NextSingle() * 1.2f - 0.2f, chance.NextSingle() * 2 - 1)),
                Reach: 0.5f + chance.NextSingle() * 0.25f))
            .ToArray();
        return Wheel.Turn(Line.Ball(1, 2, 9), 15, 0).Bend(place =>
        {
            foreach (var (way, reach) in cuts)
            {
                // How far the point lies outside the plane. At 0.9 along way with a reach of 0.6,
                // it is pulled back by 0.3 onto the plane, which makes the flat face. This holds
                // only because way has length 1.
                var beyond = Vector3.Dot(place, way) - reach;
                if (beyond > 0)
                    place -= way * beyond;
            }
            // Height is scaled after the cuts, so a seed gives the same planes for a flat rock and
            // a high one.
            return place with { Y = place.Y * height };
        }).Paint(Palette.Ash).Glaze(Tints.Lake, 0.8f * height, 0.45f * height, 5);
    }
}
