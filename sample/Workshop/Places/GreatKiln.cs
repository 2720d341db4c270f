using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Great Kiln: a bottle of bricks as high as a hill, gone cold but for one ember.</summary>
internal static class GreatKiln
{
    public const float Height = 36;

    /// <summary>Distance of the mouth from the middle.</summary>
    private const float Mouth = 14.1f;

    /// <summary>Colour of the bricks, which old fires have blackened.</summary>
    private static readonly Color32 _brick = Color.Lerp(Palette.Terracotta, Palette.Ink, 0.5f);

    private static readonly Color32 _crust = Color.Lerp(Palette.Terracotta, Palette.Ink, 0.75f);
    private static readonly Color32 _heat = Color.Lerp(Palette.Terracotta, Palette.Ember, 0.4f);

    /// <summary>The kiln itself. Its mouth faces -z, towards the shore.</summary>
    public static Shape Body()
    {
        var bottle = Wheel.Turn(Line.Curve(2,
            (11.4f, -1), (12, 0.6f), (13.7f, 5), (13.9f, 9), (12.2f, 14), (9, 19), (5.9f, 24), (4.4f, 29), (4.1f, 33), (4.9f, 35.4f),
                (4.7f, Height), (3.6f, 35.5f), (3, 30)), 28, 0.015f)
            .Paint(_brick).Glaze(Palette.Ink, 34, 22, 18);
        var hoops = new (float Height, float Radius)[] { (4, 13.4f), (9.4f, 13.85f), (14.6f, 11.9f), (19.8f, 8.45f), (25.4f, 5.4f) }
            .Select(hoop => Forms.Ring(hoop.Radius, 0.8f, 28).Move(0, hoop.Height, 0).Paint(Palette.Terracotta));
        return Shape.Join(bottle, Shape.Join(hoops).Keep(place => Vector3.Distance(place, new(0, 3.6f, -Mouth)) - 2.9f),
            Bricks(bottle), Arch(), Steps());
    }

    /// <summary>The last coals on the sill of the mouth, and what has crumbled from them.</summary>
    public static Shape Ember()
    {
        var crumbs = Enumerable.Range(0, 9).Select(i =>
            Coal(0.12f + i % 4 * 0.05f, i).Move((i % 2 * 2 - 1) * (1.1f + i * 0.11f), 0, -0.25f + i * 5 % 9 * 0.06f));
        return (Coal(1.15f, 40) + Coal(0.6f, 20).Move(-1.1f, 0, -0.1f) + Coal(0.45f, 30).Move(1.15f, 0, -0.2f) + Shape.Join(crumbs))
            .Move(0, 0.2f, -Mouth - 0.85f);
    }

    /// <summary>A lump that still glows from below and through the cracks of its dark crust.</summary>
    private static Shape Coal(float radius, int seed) => Lumps.Ball(radius, radius * 0.85f, radius * 0.65f, 8 + (int)(radius * 16))
        .Thumbed(seed + 5, radius * 0.6f, radius * 0.12f)
        .Paint(corner =>
        {
            var crack = Noise.At(corner.Place.X / radius * 3, (corner.Place.Y + corner.Place.Z) / radius * 3, seed);
            var heat = Noise.Soft(0.45f - corner.Normal.Y * 0.45f + crack * 0.9f);
            return Color.Lerp(Color.Lerp(_crust, _heat, heat), Palette.Ember, heat * 2 - 1);
        })
        .Move(0, radius * 0.8f, 0);

    /// <summary>The kiln's bricks. Here and there a few of them stand out of the wall.</summary>
    private static Shape Bricks(Shape wall)
    {
        var (chance, tree, bricks) = (new Random(5), wall.ToTree(), new List<Shape>());
        for (var i = 0; i < 330; i++)
        {
            var (turn, height) = (i / 3 * Wheel.GoldenTurn + i % 3 * 3.4f, 0.6f + i / 3 * 7 % 36 * 0.6f + i % 3 % 2 * 0.6f);
            var inwards = new Ray(Wheel.At(turn, 20, height), -Wheel.At(turn, 1));
            if (!tree.Meets(inwards, 20, out var distance, out var normal) || Vector3.Distance(inwards.At(distance), new(0, 3, -Mouth)) < 5)
                continue;
            bricks.Add(Forms.Slab(1.25f * (1 - height / 50), 0.48f, 0.3f).Turn(Rotations.Look(normal)).Move(inwards.At(distance))
                .Paint(Color.Lerp(_brick, Palette.Terracotta, 0.15f + chance.NextSingle() * 0.5f)));
        }
        return Shape.Join(bricks);
    }

    private static Shape Arch()
    {
        var dark = Wheel.Turn(Line.Ball(2.7f, 0.8f, 5), 18, 0).Turn(90, 0, 0).Scale(1, 1.35f, 1).Paint(Palette.Ink);
        var stones = Enumerable.Range(0, 15).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(-112 + i * 16));
            return Forms.Plank(0.85f, 0.95f, 2).Move(0, 0.5f, 0).Turn(0, 0, 112 - i * 16).Move(sin * 3.05f, cos * 4.05f, 0)
                .Paint(i % 2 == 0 ? Palette.Ash : _brick);
        });
        return dark.Move(0, 2.2f, -Mouth) + Shape.Join(stones).Move(0, 2.2f, -Mouth + 0.3f);
    }

    /// <summary>Steps down to the water, each wider than the last.</summary>
    private static Shape Steps() => Shape.Join(Enumerable.Range(0, 9).Select(i =>
        Forms.Plank(6.4f + i * 0.5f, 0.8f, 1.5f).Move(0, 0.25f - i * 0.42f, -Mouth - 1.2f - i * 1.1f).Paint(Palette.Ash)));
}
