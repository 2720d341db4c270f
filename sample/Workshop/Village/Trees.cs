using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Trees are stacks of glazed bowls, turned upside down.</summary>
public sealed class Trees : IRecipeBook
{
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Nature/Tree", () => Make(1.7f, 4, 11), null, Prop.Block(0.32f)),
        Prop.Recipe("Nature/SmallTree", () => Make(1.2f, 3, 4), null, Prop.Block(0.25f)),
        Prop.Recipe("Nature/TallTree", () => Make(1.9f, 6, 7), null, Prop.Block(0.36f)),
        Prop.Recipe("Nature/Bush", Bush, null, null, 0.8f),
        Prop.Recipe("Nature/Reeds", Reeds, null, null, 0.8f),
        Prop.Recipe("Nature/Rock", () => Rock(1, 3), null, Prop.Block(0.8f)),
        Prop.Recipe("Nature/FlatRock", () => Rock(0.55f, 8), null, Prop.Block(0.8f)),
    ];

    private static Shape Make(float width, int bowls, int seed)
    {
        var chance = new Random(seed);
        var trunk = Wheel.Turn(Line.Curve(1, (width * 0.22f, -0.3f), (width * 0.13f, 0.2f), (width * 0.1f, 1.2f), (width * 0.08f, 1.9f)), 8,
            0.06f).Paint(Palette.Terracotta);
        var crown = new List<Shape> { trunk };
        var (height, size) = (1.35f, width);
        for (var i = 0; i < bowls; i++)
        {
            crown.Add(Bowl(size).Turn(chance.NextSingle() * 14 - 7, chance.NextSingle() * 360, 0).Move(0, height, 0));
            height += size * 0.52f;
            size *= 0.8f;
        }
        return Shape.Join(crown);
    }

    private static Shape Bowl(float radius) => Wheel.Turn(
            Line.Curve(2, (0.05f, radius * 0.36f), (radius * 0.72f, radius * 0.12f), (radius * 0.97f, -0.1f), (radius, 0),
                (radius * 0.86f, radius * 0.34f), (radius * 0.46f, radius * 0.62f), (0, radius * 0.7f)), 13, 0.03f)
        .Paint(Palette.Terracotta).Glaze(Palette.Celadon, radius * 0.3f, -radius * 0.36f, 11);

    private static Shape Bush() => Bowl(0.7f).Move(0, 0.05f, 0) + Bowl(0.5f).Move(0.55f, 0, 0.3f) + Bowl(0.42f).Move(-0.5f, 0, 0.35f);

    private static Shape Reeds()
    {
        var chance = new Random(2);
        return Shape.Join(Enumerable.Range(0, 17).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (away, height) = (0.12f * MathF.Sqrt(i), 1.1f + chance.NextSingle() * 0.9f);
            var lean = new Vector3(sin, 0, cos) * (away * 0.9f + 0.1f);
            var foot = new Vector3(sin * away, -0.3f, cos * away);
            var stalk = Forms.Along(part => foot + lean * (part * part) + new Vector3(0, part * (height + 0.3f), 0), 0.016f, 4, 4)
                .Paint(Palette.Celadon);
            return i % 3 == 0
                ? stalk + Wheel.Turn(Line.Ball(0.045f, 0.28f, 4), 6).Move(foot + lean + new Vector3(0, height + 0.36f, 0)).Paint(Palette.Terracotta)
                : stalk;
        }));
    }

    /// <summary>A lump that broke off a bigger pot: flat faces, one of them still glazed.</summary>
    private static Shape Rock(float height, int seed)
    {
        var chance = new Random(seed);
        var cuts = Enumerable.Range(0, 9)
            .Select(_ => (
                Way: Vector3.Normalize(new(chance.NextSingle() * 2 - 1, chance.NextSingle() * 1.2f - 0.2f, chance.NextSingle() * 2 - 1)),
                Reach: 0.62f + chance.NextSingle() * 0.2f))
            .ToArray();
        return Wheel.Turn(Line.Ball(1, 2, 9), 15, 0).Bend(place =>
        {
            foreach (var (way, reach) in cuts)
            {
                var beyond = Vector3.Dot(place, way) - reach;
                if (beyond > 0)
                    place -= way * beyond;
            }
            return place with { Y = place.Y * height };
        }).Paint(Palette.Ash).Glaze(Palette.Cobalt, 0.66f * height, 0.35f * height, 5);
    }
}
