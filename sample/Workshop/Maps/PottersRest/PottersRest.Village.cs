/*
 * Lays out the heart of the village. Houses puts each building on its ground and adds a door path
 * and pots, Square paves the round place and rings it with lamps and flags, and Lanes joins
 * everything with paths and plants along them. Build calls them in that order, with Yards between
 * the first two. The square is drawn with steps but walked on as slopes, and both come from one
 * profile.
 */
using Hearth;

namespace Workshop;

/// <summary>The square, the houses around it, and the lanes between them.</summary>
internal sealed partial class PottersRest
{
    /// <summary>
    /// Radius of the sunken hub. The four rings of stones in Square reach from 1 to 3.8 in steps of
    /// 0.7, so they have to change with this number.
    /// </summary>
    private const float HubRadius = 3.8f;
    private const float StepDown = 0.2f;
    private const float Tread = 0.7f;

    /// <summary>The square, paved like a wheel with eight spokes. Two steps lead down to its hub, the well.</summary>
    private void Square()
    {
        // Heights are 8.08 for the square and 7.68 for the hub, two steps of 0.2 lower. Seven
        // rings of about 0.93 fill the way from 4.5 to the rim at 11.
        const float Top = SquareHeight + 0.08f, Hub = Top - 2 * StepDown, Inner = HubRadius + Tread, Ring = (SquareRadius - Inner) / 7;
        Level(0, 0, SquareRadius + 0.5f, SquareHeight);
        // Sinks the ground to 7.48, just under the hub's paving; left at 8 it would cover the
        // well's floor and the lower step.
        Level(0, 0, Inner + 1, Hub - 0.2f);
        // Feet walk on slopes in place of the steps, so that the camera does not jerk.
        Shape Bed(float slope) => Wheel.Turn(Line.Edges(0.01f, (SquareRadius + 0.05f, Top - 0.3f), (SquareRadius, Top), (Inner + slope, Top),
            (Inner - slope, Top - StepDown), (HubRadius + slope, Top - StepDown), (HubRadius - slope, Hub), (0, Hub)), 48, 0).Move(0, -0.02f, 0);
        // The drawn bed has slope 0, which gives upright steps, and shows as dark joints because
        // it lies 0.02 below the stones. A slope has to stay under half of Tread, 0.35, or the two
        // ramps would cross.
        var stones = new List<Shape>
        {
            Bed(0).Paint(Tints.Lighter(Tints.Sand, -0.25f)),
            Works.Flagstones(HubRadius, Inner, 32, _ => Weathered(Tints.Plaster)).Move(0, Top - StepDown, 0),
        };
        for (var ring = 0; ring < 7; ring++)
        {
            // The integer division adds stones every second ring: 32, 32, 40, 40, 48, 48, 56. Each
            // count has to be a multiple of 8 for the spokes to fit.
            var (count, isRim) = (32 + ring / 2 * 8, ring is 0 or 6);
            // Every (count / 8)th stone is a spoke, for example each fifth of 40. That makes eight
            // to a ring at turns of 45 degrees, so the spokes line up from ring to ring.
            Color32 ColorOf(int stone) => isRim || stone % (count / 8) == 0 ? Color.Lerp(Palette.Terracotta, Tints.Sand, 0.35f) : Tints.Stone;
            stones.Add(Works.Flagstones(Inner + ring * Ring, Inner + (ring + 1) * Ring, count, stone => Weathered(ColorOf(stone))).Move(0, Top, 0));
        }
        for (var ring = 0; ring < 4; ring++)
        {
            Color32 ColorOf(int stone) => ring == 2 && stone % 2 == 0 ? Tints.Lake : ring == 0 ? Palette.Celadon : Tints.Plaster;
            // Rings have 12, 18, 24 and 30 stones, and each is turned by half a stone more than
            // the one inside it.
            stones.Add(Works.Flagstones(1 + ring * 0.7f, 1.7f + ring * 0.7f, 12 + ring * 6, stone =>
                Weathered(ColorOf(stone)), ring * 0.5f).Move(0, Hub, 0));
        }
        // The stones are what is seen; the bed with slope 0.25 is what feet meet, where each step
        // becomes a ramp 0.5 long.
        Floor(Shape.Join(stones), Bed(0.25f));
        // With its two points almost in one place, the trail is a disc of radius 11.8 that reaches
        // a little past the paving. The points still differ because Trail.Every divides by the
        // length between them.
        Path(2 * SquareRadius + 1.6f, (0, 0), (0, 0.01f));
        Stand("Village/Well", 0, 0, 20);
        Stand("Village/WellRoof", 0, 0, 20);
        // Flags join only lamps of the same call. The gaps between calls keep ways open, such as
        // the lane to the lake between -22 and 22.
        LampsAndFlags(22, 52);
        // Flags up to here would hang into Wenna's awning.
        LampsAndFlags(78);
        LampsAndFlags(-22, -52, -86);
        // Flags up to here would hang before Maro's face.
        LampsAndFlags(-118);
        LampsAndFlags(135, 162);
        LampsAndFlags(-162);
    }

    /// <param name="turns">Directions of places on the square's rim; 0 is towards the lake.</param>
    private void LampsAndFlags(params float[] turns)
    {
        var feet = turns.Select(turn => Wheel.At(turn, SquareRadius + 0.5f, SquareHeight)).ToArray();
        // ToArray makes Stand run once for each foot, here and now. A call with a single turn
        // therefore still gets its lamp, though no flags.
        var lamps = feet.Select(foot => Stand("Village/Lamp", foot.X, foot.Z, 0, 1.15f)).ToArray();
        // Flags needs at least 1 between the lamps, or its count of flags turns negative and Range
        // throws. Lamps 30 degrees apart are about 6 apart and get 9 flags.
        for (var i = 1; i < feet.Length; i++)
            Hang(Works.Flags(feet[i - 1], feet[i]).Move(0, 3.45f, 0), lamps[i - 1], lamps[i]);
    }

    private void Houses()
    {
        House("WheelHouse", 0, -37, 0, 5.5f);
        House("Teahouse", -12, -15, 70, 4.2f);
        House("House", -16.5f, 3, 100, 2.8f);
        House("CreamHouse", 15.5f, 7, 245, 3);
        House("WideHouse", 17.5f, -6.5f, 285, 3.7f);
        House("TallHouse", 10.5f, -18, 300, 2.2f);
        House("RedRoofHouse", -17.5f, -6, 70, 2.4f);
        House("SandHouse", -14.5f, 15, 140, 2.6f);
        House("RedRoofHouse", 26, 21, 280, 2.4f);
        House("House", 19, 33, 250, 2.8f);
        House("SandHouse", 30, 12.5f, 190, 2.6f);
        House("CreamHouse", -31, 23, 100, 3);
        House("TallHouse", -35, -7, 50, 2.2f);
        House("House", 33, -8, 320, 2.8f);
        House("CreamHouse", -31, 41, 90, 3);
        House("Mill", 41, 24, 235, 2.6f);
        Spot("Mill", 41, 24, 235);
        Spot("Teahouse", -12, -15, 70);
        Spot("MarosHouse", -16.5f, 3, 100);
    }

    /// <summary>A house on level ground, with trodden earth before its door and pots and bushes at its wall.</summary>
    private void House(string model, float x, float z, float turn, float radius)
    {
        // The radius has to fit the model: At measures from this circle, with 0 degrees straight
        // ahead of the house, and so decides where the door path and the pots lie.
        Found($"Village/{model}", x, z, turn, radius);
        (float X, float Z) At(float degrees, float away) =>
            (x + float.SinPi((turn + degrees) / 180) * (radius + away), z + float.CosPi((turn + degrees) / 180) * (radius + away));
        // Starts a little inside the wall, so that no gap shows at the door. For the WheelHouse it
        // runs from z = -32 to -28.9.
        Path(1.8f, At(0, -0.5f), At(0, 2.6f));
        var things = new[]
        {
            ("Village/Jar", 30f),
            ("Village/TallJar", -34),
            ("Nature/DarkBush", 140),
            ("Nature/BlossomBush", -62),
            ("Nature/DarkBush", 215),
            ("Village/RoundJar", 48),
        };
        // Each thing has three chances in four to be there, so houses of one model still look
        // different.
        foreach (var (thing, degrees) in things.Where(_ => Chance.Next(4) > 0))
            Stand(thing, At(degrees, 0.55f).X, At(degrees, 0.55f).Z, Chance.Next(360), 0.8f + Chance.NextSingle() * 0.3f);
    }

    private void Lanes()
    {
        Pave(3.8f, (0, -32), (0, -10));
        // Both paved lanes end at 10 from the well, inside the square's radius of 11, so that the
        // paving overlaps.
        var toTheLake = Pave(3.8f, (0, 10), (-1, 19), (6, 29), (4, 40), (7, 54), (10, 64));
        // Pairs the places right and left of the lane into one numbered row: even numbers are
        // right, odd ones left. Skip(2) drops the first pair, which is close to the square's own
        // lamps.
        foreach (var (i, (x, z, _)) in toTheLake.Every(9, 2.6f).Zip(toTheLake.Every(9, -2.6f))
            .SelectMany(pair => new[] { pair.First, pair.Second }).Index().Skip(2))
        {
            // Up to z = 44 the lamps change sides, as numbers 2, 5, 6 and 9 are right, left,
            // right, left. Farther out, both sides are lit.
            if (z > 44 || i % 4 is 1 or 2)
                Stand("Village/Lamp", x, z);
        }
        Path(2.4f, (-10, 5), (-13, 10.6f), (-20, 10.8f), (-24, 8.5f), (-29, 7));
        Path(2.4f, (1, 22), (-6, 25), (-9, 35), (-16, 41), (-21, 45));
        Path(2.2f, (-28, 9), (-25, 17), (-27, 24), (-26, 36), (-22, 44));
        Path(2.4f, (3, 24), (12, 27), (20, 24), (24, 15), (23, 2), (11, 0));
        Path(2.2f, (23, 4), (33, 5), (39, 11), (38, 21));
        Path(2.2f, (9, -6), (14, -13), (24, -14), (29, -5), (25, 3));
        Path(2, (-9, -7), (-14, -10), (-24, -10), (-31, -3), (-29, 6));
        Path(2.4f, (0, -15), (-4, -15));
        (float, float)[] cypresses =
            [(-6.5f, -26f), (6.5f, -26), (-6.5f, -31), (6.5f, -31), (-19, 17.5f), (15.5f, 18), (24, 30), (-20.5f, 13.6f), (13.5f, 13)];
        foreach (var (x, z) in cypresses)
            Stand("Nature/Cypress", x, z, x * 40, 0.9f + Chance.NextSingle() * 0.3f);
        FlowerBed(Tints.Blossom, (1.6f, 28), (1.8f, 34), (1.4f, 40));
        FlowerBed(Tints.Amber, (8.2f, 33), (7.6f, 41));
        // Ware dries in rows on the sunny slope.
        for (var i = 0; i < 8; i++)
            Stand(i % 3 == 0 ? "Village/RoundJar" : i % 3 == 1 ? "Village/Jar" : "Village/TallJar",
                11 + i % 4 * 1.2f, 36 + i / 4 * 1.5f + i % 4 * 0.3f, i * 50, 0.85f);
        Stand("Nature/BlossomTree", -4, 40, 10, 0.8f);
        Stand("Village/Sign", -3.6f, 21, 160);
        Stand("Village/Cart", 10, 30.5f, 70, 1, 2);
    }
}
