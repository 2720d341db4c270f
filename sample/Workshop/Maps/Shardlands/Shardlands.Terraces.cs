/*
 * Turns lists of corners into stacks of uneven plates. Terrace chips its corners into a closed
 * rim, gives Floor a flat top, lets Plates build the stack below it and keeps the rim in _rims.
 * Mesa also goes through Chipped and Plates, but calls no Floor and keeps no rim. FromRims
 * measures against the kept rims, so a Terrace must come first: Min throws on an empty list.
 * Shapes draw from Chance in turn, so an added call changes those after it.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Builds the terraces: stacks of broken plates, the topmost of them glazed.</summary>
internal sealed partial class Shardlands
{
    private static readonly Color32[] _layers =
        [Tints.Brick, Palette.Terracotta, Color.Lerp(Tints.Brick, Palette.Plum, 0.5f),
            Tints.Sand, Tints.Brick, Color.Lerp(Palette.Terracotta, Tints.Sand, 0.4f)];

    private readonly List<Trail> _rims = [];

    /// <param name="corners">Corners, clockwise as seen from above. The whole edge must be in view from their middle.</param>
    private void Terrace(float foot, float top, params (float X, float Z)[] corners)
    {
        var middle = corners.Aggregate(Vector2.Zero, (sum, corner) => sum + new Vector2(corner.X, corner.Z)) / corners.Length;
        // Widened pushes points away from zero, and the profiles below are shares of the rim. So
        // the rim is held relative to the middle and only moved into place afterwards.
        var rim = Chipped([.. corners.Select(corner => new Vector2(corner.X, corner.Z) - middle)], 2.6f);
        var place = new Vector3(middle.X, 0, middle.Y);
        // Keeps the rings less than 2.2 apart, so that Paint has corners enough to vary the
        // colour: a rim 20 away at most gives 9 + 1 = 10 rings.
        var rings = (int)(rim.Max(point => point.Length()) / 2.2f) + 1;
        var surface = Wheel.Turn([.. Enumerable.Range(0, rings + 1).Select(i => new Vector2(1 - i / (float)rings, top))], rim, 0).Move(place);
        Floor(surface.Paint(corner => Paint(corner.Place, 1)),
            Wheel.Turn([new(1, foot), new(1, top), new(0, top)], rim, 0).Move(place), natural: true);
        Add(Plates(rim, foot, top, 1.5f).Move(place));
        _rims.Add(new Trail(0, [.. rim.Select(point => (point.X + middle.X, point.Y + middle.Y))]));
    }

    /// <summary>A terrace that nobody can reach.</summary>
    private void Mesa(float x, float z, float radius, float top)
    {
        var rim = Chipped([.. Wheel.Round(7)[..^1].Select(way => way * radius * (0.7f + Chance.NextSingle() * 0.5f))], radius / 2);
        Add((Plates(rim, -1, top, 2.2f + top / 10) + Wheel.Turn([new(1, top), new(0, top)], rim, 0).Paint(_dark)).Move(x, 0, z));
    }

    /// <summary>Cuts the edge into pieces of about one length, none of them quite in line. It ends where it begins.</summary>
    private Vector2[] Chipped(Vector2[] corners, float piece)
    {
        var rim = corners.SelectMany((from, i) =>
        {
            var to = corners[(i + 1) % corners.Length];
            // Rounds down, so pieces are no shorter than asked unless the side itself is: 10 long
            // at 2.6 gives 3 pieces of 3.33. At least 1, or a short side would lose its corner.
            // The far end is left to the next side.
            var count = Math.Max((int)(Vector2.Distance(from, to) / piece), 1);
            return Enumerable.Range(0, count).Select(j => Vector2.Lerp(from, to, j / (float)count));
        }).Select(point => Widened(point, (Chance.NextSingle() - 0.5f) * 0.9f)).ToArray();
        return [.. rim, rim[0]];
    }

    private Shape Plates(Vector2[] rim, float foot, float top, float thickness)
    {
        // Profiles count in shares of the rim, and lip turns a length into such a share. With a
        // mean radius of 20 it is 0.05, so 0.6 inwards becomes 0.97.
        var (plates, lip) = (new List<Shape>(), 1 / rim.Average(point => point.Length()));
        var drips = (int)(rim.Zip(rim[1..], Vector2.Distance).Sum() / (thickness * 0.8f));
        for (var (i, upper) = (0, top); upper > foot; i++)
        {
            var (lower, number) = (upper - thickness * (0.7f + Chance.NextSingle() * 0.7f), Chance.Next(100));
            // The top plate keeps the rim as it is, to meet the floor. Lower ones jut out further:
            // plate 3 at thickness 1.5 by 0.77, before the noise.
            var own = i == 0
                ? rim
                : [.. rim.Select(point => Widened(point, thickness * (i * 0.17f + 0.4f * Noise.At(point.X * 0.2f, point.Y * 0.2f, number))))];
            // Runs from the bottom up. The foot dips 0.1 into the plate below, and the ledge of a
            // lower plate reaches 1.4 thicknesses inwards, so that no gap shows under the narrower
            // plate above.
            var plate = Wheel.Turn(
                [new(1 - lip * thickness * 0.4f, lower - 0.1f), new(1 + lip * 0.2f, float.Lerp(lower, upper, 0.6f)),
                    new(1 + lip * 0.2f, upper - 0.12f), new(1, upper - 0.01f),
                    new(1 - lip * thickness * (i == 0 ? 0.1f : 1.4f), upper - 0.03f)], own, 0)
                .Paint(_layers[i % _layers.Length])
                .Change(corner => corner with { Clay = corner.Clay with { A = (byte)(corner.Place.Y < lower ? 110 : 255) } });
            plates.Add(i == 0 ? plate.Glaze(Tints.Plaster, upper - 0.1f, lower - 0.2f, drips) : plate);
            upper = lower;
        }
        return Shape.Join(plates);
    }

    /// <summary>Distance of a place from the nearest edge of a terrace, seen from above.</summary>
    private float FromRims(Vector3 place) => _rims.Min(rim => rim.Beside(place.X, place.Z));

    private static Vector2 Widened(Vector2 point, float by) => point + Vector2.Normalize(point) * by;
}
