using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Great Kiln: a bottle of bricks as high as a hill, gone cold but for one ember.</summary>
internal static class GreatKiln
{
    public const float Height = 36;

    /// <summary>Distance of the mouth from the middle.</summary>
    public const float Mouth = 14.1f;

    /// <summary>Colour of the bricks, which old fires have blackened.</summary>
    private static readonly Color32 _brick = Color.Lerp(Palette.Terracotta, Palette.Ink, 0.5f);

    /// <summary>Places and radii of the last coals, along the sill of the mouth.</summary>
    private static readonly (float X, float Z, float Radius)[] _coals =
        [(0, 0, 1.05f), (-1.45f, -0.1f, 0.62f), (1.35f, -0.2f, 0.5f), (-2.1f, -0.45f, 0.28f), (-0.75f, -0.8f, 0.24f), (1.95f, -0.5f, 0.32f)];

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
            Bricks(bottle), Arch(), Steps(), Coals(Crust));
    }

    /// <summary>What glows through the cracks of the last coals.</summary>
    public static Shape Ember() => Coals(_ => Lumps.Ball(0.92f, 0.79f, 0.83f, 9).Paint(corner =>
        Color.Lerp(Palette.Ember, corner.Normal.Y < 0 ? Palette.Cream : Palette.Terracotta, Math.Abs(corner.Normal.Y) * 0.6f)));

    private static Shape Coals(Func<int, Shape> make) => Shape.Join(_coals.Select((coal, i) =>
        make(i).Move(0, 0.75f, 0).Scale(coal.Radius).Move(coal.X, 0.2f, coal.Z - Mouth - 0.85f)));

    /// <summary>A coal's dark crust with ash on top. It has cracked into plates, whose rims sink into the coal.</summary>
    private static Shape Crust(int seed)
    {
        const int Plates = 11;
        const float Rim = 0.1f, Depth = 0.2f;
        var ball = Lumps.Ball(1, 0.86f, 0.9f, 12).Paint(corner => Color.Lerp(Tints.Soot, Palette.Ash, corner.Normal.Y * 0.7f));
        var middles = Enumerable.Range(0, Plates).Select(i =>
        {
            var height = 1 - (i + 0.5f) * 2 / Plates;
            return Wheel.At(i * Wheel.GoldenTurn + seed * 50, MathF.Sqrt(1 - height * height), height);
        }).ToArray();
        return Shape.Join(middles.Select(middle =>
        {
            float Inside(Vector3 place) =>
                middles.Where(other => other != middle).Min(other => Vector3.Dot(place, Vector3.Normalize(middle - other)));
            var plate = ball.Keep(Inside);
            return (plate.Keep(place => Inside(place) - Rim) + plate.Keep(place => Rim - Inside(place)))
                .Bend(place => place * (1 - Depth * Math.Clamp(1 - Inside(place) / Rim, 0, 1)));
        }));
    }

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
