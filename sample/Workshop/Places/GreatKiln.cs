using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Great Kiln: a bottle of bricks as high as a hill, gone cold but for one ember.</summary>
internal static class GreatKiln
{
    public const float Height = 36;
    private const float Foot = 12.5f;

    /// <summary>The mouth looks along -z, towards the shore.</summary>
    public static Shape Body()
    {
        var bottle = Wheel.Turn(Line.Curve(2,
            (Foot + 0.6f, -1), (Foot, 0.5f), (12.2f, 6), (11.4f, 11), (9.2f, 16.5f), (6.2f, 21.5f), (4.4f, 26), (3.7f, 31), (3.9f, 34), (4.7f, 35.4f), (4.5f, Height), (3.4f, 35.5f), (3, 30)), 24, 0.02f)
            .Paint(Palette.Terracotta).Glaze(Palette.Ink, 33, 19, 18);
        var hoops = new[] { (4f, 12.45f), (9.2f, 11.95f), (14.6f, 10.35f), (20.2f, 7.05f), (26.8f, 4.35f) }
            .Select(hoop => Forms.Ring(hoop.Item2, 0.5f, 24).Scale(1, 1.5f, 1).Move(0, hoop.Item1, 0).Paint(Palette.Ink));
        var ribs = Enumerable.Range(0, 10).Select(i => Rib().Turn(0, 18 + i * 36, 0));
        return Shape.Join(bottle, Shape.Join(hoops), Shape.Join(ribs), Mouth(), Steps());
    }

    /// <summary>The last coal, deep in the mouth.</summary>
    public static Shape Ember() => Wheel.Turn(Line.Ball(0.95f, 1.1f, 6), 9, 0.12f).Move(0, 1.5f, -Foot - 0.6f)
        .Paint(corner => Color.Lerp(Palette.Ember, Palette.Terracotta, Math.Clamp((corner.Place.Y - 1.6f) * 1.2f, 0, 0.7f)));

    /// <summary>Buttresses lean against the lower half.</summary>
    private static Shape Rib() => Forms.Along(part => new Vector3(0, part * 13 - 1, 12.9f - part * part * 3), 0.55f, 6, 6).Scale(1.2f, 1, 1).Paint(Palette.Terracotta);

    private static Shape Mouth()
    {
        var dark = Wheel.Turn(Line.Ball(2.7f, 0.8f, 5), 18, 0).Turn(90, 0, 0).Scale(1, 1.35f, 1).Paint(Palette.Ink);
        var stones = Enumerable.Range(0, 15).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(-112 + i * 16));
            return Forms.Plank(0.85f, 0.95f, 2).Move(0, 0.5f, 0).Turn(0, 0, 112 - i * 16).Move(sin * 3.05f, cos * 4.05f, 0).Paint(i % 2 == 0 ? Palette.Ash : Palette.Terracotta);
        });
        return dark.Move(0, 2.2f, -Foot - 0.05f) + Shape.Join(stones).Move(0, 2.2f, -Foot - 0.1f);
    }

    /// <summary>Down to the water, wider with every step.</summary>
    private static Shape Steps() => Shape.Join(Enumerable.Range(0, 9).Select(i =>
        Forms.Plank(6.4f + i * 0.5f, 0.8f, 1.5f).Move(0, 0.25f - i * 0.42f, -Foot - 1.6f - i * 1.1f).Paint(Palette.Ash)));
}
