/*
 * Builds the two nodes that View puts around the rooms: the vault with its stoke holes, and the
 * pit of coals and pots. Each has a child for the parts that glow, which are not passed through
 * Gloom. Heat ties the pit together: it colours the bed, decides how likely a coal is to glow, and
 * also warms what Gloom tints. Shapes are stretched along z before Heat or Gloom sees them, since
 * both go by final places.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>What surrounds the rooms and is only seen from them: the kiln's wall, and the coals with great pots in them.</summary>
internal static partial class KilnInside
{
    /// <summary>
    /// Also sets how deep the rooms' plinths reach and where Gloom starts to fade the light of the
    /// coals.
    /// </summary>
    private const float CoalBed = -1;
    private const float VaultRadius = 36;

    /// <summary>The kiln's length over its width.</summary>
    private const float Stretch = 1.85f;

    /// <summary>How much the coals still glow at a place, 0 to 1.</summary>
    private static float Heat(Vector3 place) => Noise.Soft(0.55f + Noise.Hills(place.X * 0.09f, place.Z * 0.09f, 7) * 1.7f);

    private static ModelNode Vault()
    {
        const int Ribs = 22;
        var line = Line.Curve(3, (VaultRadius - 1, CoalBed - 1), (VaultRadius, 5),
            (VaultRadius - 1, 14), (VaultRadius - 7, 26), (17, 38), (6, 46), (5, 56));
        // Turned inside out because it is seen from within. Two segments to each rib keep the wall
        // in step with the ribs.
        var wall = Wheel.Turn(line, 2 * Ribs, 0.005f).Paint(Tints.Brick).Glaze(Tints.Soot, 20, 6, 60).InsideOut();
        var rib = Forms.Along(part => Inset(line, part), 1.1f, 10, 5).Paint(Palette.Terracotta);
        var hoops = new[] { 9f, 17 }.Select(
            height => Forms.Ring(VaultRadius - (height - 7) * 0.2f, 1.2f, 2 * Ribs).Move(0, height, 0).Paint(Palette.Terracotta));
        // The middle corner is ember and the rim, at 1.3, is brick, so the glow fades outwards.
        var hole = Wheel.Turn([new(1.3f, 0), new(0, 0)], 12, 0)
            .Paint(corner => corner.Place.Length() > 1 ? Tints.Brick : Palette.Ember).Turn(-90, 0, 0).Scale(0.8f, 1.5f, 1);
        var node = Prop.Node("Vault", Gloom(Shape.Join([wall, .. hoops, .. AllRound(rib, 0)]).Scale(1, 1, Stretch)), Prop.Clay);
        // The half step puts the holes midway between ribs, the first at 8.2 degrees.
        node.Add(Prop.Node("StokeHoles", Shape.Join(AllRound(hole.Move(0, 4.5f, VaultRadius - 0.8f), 0.5f)).Scale(1, 1, Stretch), Prop.Glow));
        return node;

        static IEnumerable<Shape> AllRound(Shape part, float first) =>
            Enumerable.Range(0, Ribs).Select(i => part.Turn(0, (i + first) * 360 / Ribs, 0));
    }

    /// <summary>A point just inside the wall, in the z direction from the middle.</summary>
    private static Vector3 Inset(Vector2[] line, float part)
    {
        // Part runs from 0 to 1. With five points, 0.625 gives 2.5, halfway between points 2 and
        // 3. At 1 the upper index is held at the last point; anything larger would fail.
        var at = part * (line.Length - 1);
        var point = Vector2.Lerp(line[(int)at], line[Math.Min((int)at + 1, line.Length - 1)], at % 1);
        return new Vector3(0, point.Y, point.X - 0.3f);
    }

    /// <summary>The bed that glows by itself, and the coals and great pots that lie on it.</summary>
    private static ModelNode Pit()
    {
        var chance = new Random(14);
        // Colours are set per corner, so the many rings are what lets patches of heat show. Ember
        // starts to mix in at a heat of about 0.64, just after brick has fully replaced ink.
        var bed = Wheel.Turn([.. Enumerable.Range(0, 25).Select(i => new Vector2(VaultRadius * (1 - i / 24f), CoalBed))], 96, 0).Scale(1, 1, Stretch)
            .Paint(corner => Color.Lerp(Color.Lerp(Palette.Ink, Tints.Brick, Math.Min(Heat(corner.Place) * 1.6f, 1)),
                Palette.Ember, Math.Max(Heat(corner.Place) * 2.2f - 1.4f, 0)));
        // The lookup is filled at once, so all places are drawn before any coal is made. At most
        // about one in ten glows. The -2 lets coals lie under the rooms' edges.
        var places = InThePit(chance, 4200, -2).ToLookup(place => chance.NextSingle() < Heat(place) * 0.1f);
        var coals = places[false].Select(place => Coal(chance, 0.95f, glows: false).Move(place));
        var node = Prop.Node("Pit", Gloom(Shape.Join([.. coals, .. GreatPots(chance)])), Prop.Clay);
        node.Add(Prop.Node("Glow", Shape.Join([bed, .. places[true].Select(place => Coal(chance, 0.6f, glows: true).Move(place))]), Prop.Glow));
        return node;
    }

    private static List<Shape> GreatPots(Random chance)
    {
        const float Apart = 7.5f;
        var (taken, pots) = (new List<Vector3>(), new List<Shape>());
        // Tests must stay lazy: each place is checked against the pots taken so far, and a list
        // made beforehand would find none. The 260 are tries, not pots.
        foreach (var place in InThePit(chance, 260, 5)
            .Where(place => Math.Abs(place.X) > 9 && taken.TrueForAll(other => Vector3.Distance(place, other) > Apart)))
        {
            taken.Add(place);
            pots.Add(WheelHouse.Pot(chance).Scale(4.5f + Math.Abs(place.X) * 0.12f + chance.NextSingle() * 2)
                .Turn(chance.Next(9), chance.Next(360), 0).Move(place));
        }
        return pots;
    }

    /// <param name="clear">Distance that the places keep from the rooms.</param>
    private static IEnumerable<Vector3> InThePit(Random chance, int tries, float clear) => Enumerable.Range(0, tries)
        .Select(_ => new Vector2(chance.NextSingle() * 2 - 1, chance.NextSingle() * 2 - 1))
        .Where(part => part.Length() < 0.94f)
        .Select(part => new Vector3(part.X * VaultRadius, CoalBed, part.Y * VaultRadius * Stretch))
        .Where(place => _rooms.All(room => Vector3.Distance(place with { Y = room.Middle.Y }, room.Middle) > room.Radius + clear));

    /// <summary>
    /// Painted before scaling and turning, so the colour follows the coal's own height: a glowing
    /// one is brightest at its top, a dead one is brick below 0 and soot above.
    /// </summary>
    private static Shape Coal(Random chance, float size, bool glows) => Wheel.Turn([new(1, -0.2f), new(0.72f, 0.5f), new(0, 0.7f)], 5, 0.2f)
        .Paint(corner => glows ? Color.Lerp(Palette.Terracotta, Tints.Lighter(Palette.Ember, 0.3f), corner.Place.Y + 0.3f)
            : corner.Place.Y < 0 ? Tints.Brick : Tints.Soot)
        .Scale(size * (0.6f + chance.NextSingle() * 0.8f)).Turn(chance.Next(18), chance.Next(360), 0);
}
