using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes heads: small pots with a face of a few simple parts, and a lid of glaze for hair.</summary>
public static class Heads
{
    private const int Facets = 14;

    /// <summary>Head, eyes, brows and mouth.</summary>
    /// <param name="lashes">Adds a lash to the outer corner of each eye.</param>
    public static Shape Face(Rig rig, Color32 clay, Color32 eyes, bool lashes)
    {
        var head = Wheel.Turn(Line.Curve(2, (0, -0.015f), (0.12f, -0.005f), (0.185f, 0.07f), (0.208f, 0.18f), (0.19f, 0.3f), (0, 0.4f)), Facets);
        return Shape.Join(
            rig.Hang(Skeleton.Head, head.Paint(corner => Blush(clay, corner.Place))),
            Both(side => rig.Hang(Skeleton.Eyes, Eye(side, eyes, lashes))),
            Both(side => rig.Hang(Skeleton.Brows, Brow(side))),
            rig.Hang(Skeleton.Mouth, Mouth()));
    }

    /// <summary>A cap of glaze that ends above the eyes and runs down behind the ears.</summary>
    public static Shape Cap(Color32 hair, float length)
    {
        var cap = Wheel.Turn(Line.Curve(2, (0.2f, 0.03f), (0.222f, 0.13f), (0.215f, 0.26f), (0.15f, 0.38f), (0, 0.435f)), Facets);
        return cap.Bend(place =>
        {
            // The edge is higher at the front than at the neck.
            var front = Math.Clamp(place.Z / 0.2f + 0.35f, 0, 1);
            var edge = float.Lerp(length, 0.275f, front);
            return place with { Y = edge + (place.Y - 0.03f) * (0.435f - edge) / 0.405f };
        }).Paint(hair).Glaze(hair);
    }

    /// <summary>Warm cheeks, a little redder than the clay.</summary>
    private static Color32 Blush(Color32 clay, Vector3 place)
    {
        var way = Vector3.Distance(place with { X = Math.Abs(place.X) }, new Vector3(0.125f, 0.105f, 0.155f));
        return Color.Lerp(clay, Palette.Terracotta, 0.45f * Math.Clamp(1.5f - way / 0.055f, 0, 1));
    }

    private static Shape Both(Func<float, Shape> make) => make(-1) + make(1);

    private static Shape Eye(float side, Color32 color, bool lashes)
    {
        var eye = Disc(0.03f, 0.016f).Glaze(color);
        if (color != Palette.Ink)
            eye += Disc(0.014f, 0.006f).Move(0, 0, 0.0065f).Paint(Palette.Ink);
        var spark = Wheel.Turn(Line.Ball(0.009f, 0.008f, 2), 6, 0).Turn(90, 0, 0).Move(0.009f, 0.018f, 0.007f).Glaze(Palette.Cream);
        var shape = eye + spark;
        if (lashes)
            shape += Wheel.Turn(Line.Ball(0.006f, 0.04f, 3), 5, 0).Turn(0, 0, -side * 62).Move(side * 0.034f, 0.036f, 0.002f).Paint(Palette.Ink);
        return shape.Turn(0, side * 21, 0).Move(side * 0.078f, 0, -0.004f);

        static Shape Disc(float radius, float depth) => Wheel.Turn(Line.Ball(radius, depth, 4), 9, 0).Turn(90, 0, 0).Scale(0.92f, 1.5f, 1);
    }

    private static Shape Brow(float side) => Wheel.Turn(Line.Ball(0.0085f, 0.062f, 4), 6, 0)
        .Turn(0, 0, 90 - side * 8).Turn(0, side * 22, 0).Move(side * 0.082f, -0.022f, -0.013f).Paint(Palette.Ink);

    private static Shape Mouth() => Wheel.Turn(Line.Ball(0.0065f, 0.07f, 6), 6, 0).Turn(0, 0, 90)
        .Bend(place => place with { Y = place.Y + place.X * place.X * 9, Z = place.Z - place.X * place.X * 2.5f })
        .Move(0, 0, -0.008f).Paint(Palette.Ink);
}
