using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Cuts coats to measure: cloth along a body's line, and what is sewn onto it.</summary>
/// <param name="line">The body's line. Heights are those of the standing person.</param>
internal sealed class Tailor(Vector2[] line)
{
    /// <summary>The height of the shoulders, where collars begin.</summary>
    private const float Shoulders = 1.15f;

    /// <param name="facets">Number of the body's facets.</param>
    /// <param name="bare">Colours a body without a coat.</param>
    public static Shape Dress(Coat coat, Vector2[] line, int facets, Func<Shape, Shape> bare)
    {
        var body = Wheel.Turn(line, facets);
        return coat == Coat.None ? bare(body) : Cover(body, coat) + new Tailor(line).Trim(coat);
    }

    /// <summary>Covers a part of the body with cloth; only what sheds water shines.</summary>
    public static Shape Cover(Shape part, Coat coat) => coat switch
    {
        Coat.LinenSmock => Striped(part, Palette.Cream, Palette.Cobalt),
        Coat.PottersCoat => part.Paint(Palette.Celadon),
        Coat.LakeCoat => part.Glaze(Color.Lerp(Palette.Cobalt, Palette.Cream, 0.15f)),
        _ => part.Paint(Palette.Plum),
    };

    public static Shape Trousers(Shape leg, Coat coat) => coat == Coat.LinenSmock ? leg.Paint(Palette.Cobalt) : Cover(leg, coat);

    /// <summary>Weaves level stripes into the cloth. Plain linen has the colour of bare clay.</summary>
    private static Shape Striped(Shape part, Color32 cloth, Color32 stripes)
    {
        const float Step = 0.13f, Width = 0.045f;
        var (first, last) = ((int)MathF.Floor(part.Corners.Min(corner => corner.Place.Y) / Step), part.Corners.Max(corner => corner.Place.Y) / Step);
        return Shape.Join(Enumerable.Range(first, (int)MathF.Ceiling(last) - first).SelectMany(i => new[]
        {
            Between(i * Step, i * Step + Width).Paint(stripes), Between(i * Step + Width, (i + 1) * Step).Paint(cloth),
        }));

        Shape Between(float low, float high) => part.Keep(place => place.Y - low).Keep(place => high - place.Y);
    }

    private Shape Trim(Coat coat) => coat switch
    {
        Coat.LinenSmock => Cord(Shoulders, Palette.Terracotta) + HoledPocket(),
        Coat.PottersCoat => ButtonsAndPockets(),
        Coat.LakeCoat => Cord(0.8f, Palette.Cream, ripple: 0.014f) + Cord(0.89f, Palette.Cream, ripple: 0.014f),
        _ => Plates(),
    };

    private Shape HoledPocket()
    {
        var hole = Patch(0.032f, 0.032f, 0.012f).Move(0.01f, -0.015f, 0.008f).Paint(Palette.Ink);
        return Sew(Patch(0.12f, 0.11f, 0.018f).Paint(Palette.Terracotta) + hole, 24, 0.94f);
    }

    /// <summary>An edge down the front, buttons beside it, and as many pockets as there is room for.</summary>
    private Shape ButtonsAndPockets()
    {
        var edge = Forms.Along(part => On(0, float.Lerp(0.57f, Shoulders, part)), 0.011f, 10, 5).Paint(Palette.Cream);
        var button = Wheel.Turn(Line.Ball(0.02f, 0.02f, 4), 8, 0).Turn(90, 0, 0).Glaze(Palette.Ember);
        var pocket = Patch(0.11f, 0.1f, 0.012f).Paint(Palette.Celadon) + Patch(0.12f, 0.032f, 0.018f).Move(0, 0.045f, 0).Paint(Palette.Cream);
        return Shape.Join(
        [
            edge, Sew(button, 10, 0.84f), Sew(button, 10, 0.95f), Sew(button, 10, 1.06f), Sew(pocket.Scale(0.8f), -36, 1.05f),
            .. new[] { -105, -38, 42, 105, 180 }.Select(turn => Sew(pocket, turn, 0.86f)),
        ]);
    }

    /// <summary>Rows of small plates, each over the gaps of the row below.</summary>
    private Shape Plates()
    {
        const int Rows = 4, Around = 12;
        const float Lowest = 0.8f, Step = 0.085f, Point = 0.016f;
        return Shape.Join(Enumerable.Range(0, Rows).Select(row =>
        {
            var low = Lowest + row * Step;
            Vector2[] plates = [Above(low, 0), Above(low, 0.02f), Above(low + 0.6f * Step, 0.014f), Above(low + 1.2f * Step, 0.002f)];
            return Wheel.Turn(plates, 2 * Around, 0)
                .Bend(place => place.Y > low ? place : place with { Y = low - Point * MathF.Cos(Around * MathF.Atan2(place.X, place.Z)) })
                .Turn(0, row % 2 * 180f / Around, 0).Glaze(row % 2 == 0 ? Palette.Plum : Color.Lerp(Palette.Plum, Palette.Cream, 0.2f));
        }));

        Vector2 Above(float height, float cloth) => new(RadiusAt(height) + cloth, height);
    }

    /// <param name="ripple">Height of the cord's waves; 0 for a straight cord.</param>
    private Shape Cord(float height, Color32 color, float ripple = 0) => Forms.Ring(RadiusAt(height) + 0.004f, 0.022f, ripple > 0 ? 48 : 16)
        .Bend(place => place with { Y = place.Y + ripple * MathF.Sin(8 * MathF.Atan2(place.X, place.Z)) }).Move(0, height, 0).Glaze(color);

    /// <summary>A flat piece with soft corners that faces z.</summary>
    private static Shape Patch(float width, float height, float depth) =>
        Wheel.Turn(Line.Edges(0.008f, (0, -depth / 2), (1, -depth / 2), (1, depth / 2), (0, depth / 2)), Wheel.Plank(width, height, 0.02f), 0)
        .Turn(90, 0, 0);

    /// <summary>Lays a flat piece onto the cloth.</summary>
    /// <param name="turn">Degrees from the front.</param>
    private Shape Sew(Shape piece, float turn, float height)
    {
        const float Near = 0.03f;
        var lean = float.RadiansToDegrees(MathF.Atan2(RadiusAt(height - Near) - RadiusAt(height + Near), 2 * Near));
        return piece.Bend(place => place with { Z = place.Z - place.X * place.X / (2 * RadiusAt(height)) })
            .Turn(-lean, 0, 0).Turn(0, turn, 0).Move(On(turn, height));
    }

    private Vector3 On(float turn, float height) => Wheel.At(turn, RadiusAt(height), height);

    /// <summary>The body's radius at a height between hem and collar.</summary>
    private float RadiusAt(float height)
    {
        var hem = Array.FindIndex(line, point => point.X > 0.1f);
        var above = Array.FindIndex(line, hem, point => point.Y >= height);
        var (low, high) = (line[above - 1], line[above]);
        return float.Lerp(low.X, high.X, (height - low.Y) / (high.Y - low.Y));
    }
}
