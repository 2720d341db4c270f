/*
 * Shapes a shallow lake with islets and fills it. HillsAt makes the ground from the tables of
 * islets, banks and puddles, and much of the rest asks for that height: Walk to meet the shores,
 * Islets to set lanterns, Plants to choose what grows at which depth. Build places spots, ways,
 * houses and far scenery first and strews plants last. Paths and boards join at shared coordinates
 * into one round, so a moved islet or bank needs its ways, spots and trees moved too.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Slipmere at a misty noon: a ring of islets in a wide shallow lake, under the Old Ewer.</summary>
/// <remarks>The camera never turns and stops at nothing, so all is laid out to be seen along z, and the tallest things stand on far shores.</remarks>
internal sealed class Slipmere : FieldMap
{
    /// <summary>
    /// Height of the boards over open water. Ends on a shore take the height of the ground instead.
    /// </summary>
    private const float Boards = 0.5f;

    /// <summary>
    /// Height is what an islet levels out towards, not what it reaches. Trees, huts and spots
    /// elsewhere are placed on these by plain coordinates.
    /// </summary>
    private static readonly (float X, float Z, float Radius, float Height)[] _islets =
    [
        (0, -40, 11, 0.9f), (-26, -15, 14, 0.6f), (-16, 17, 8, 0.7f), (27, -3, 17, 1.9f), (8, 33, 9, 1),
        // Nobody can reach the islets from here on.
        (-4.5f, -1, 4, 0.8f), (-44, 22, 7, 1.2f), (42, 36, 8, 1.5f), (-20, 52, 7, 1.2f), (24, 72, 12, 2), (-62, -18, 9, 1.5f), (66, 4, 10, 2),
    ];

    /// <summary>Puddles shallow enough to wade through.</summary>
    private static readonly (float X, float Z, float Radius)[] _puddles = [(-27, -12, 2.2f), (-31, -20, 1.4f), (-24, -22, 1)];

    /// <summary>
    /// Sandbanks that carry the two stretches of path in Ways which cross water without boards.
    /// </summary>
    private static readonly Trail[] _banks = [new(5, (5, -37), (17, -31), (24, -15)), new(4.5f, (-26, -6), (-26, 5), (-18, 14))];

    public override Color32 Water => new(110, 164, 168);

    protected override Vector2 Sun => new(52, 60);

    protected override Rect Middle => new(-55, -62, 110, 120);

    protected override bool HasFixedCamera => true;

    public override void Build()
    {
        Spots();
        Ways();
        Landing();
        Islets();
        Distances();
        Plants();
    }

    /// <summary>
    /// Passes zero at height 0.15 and grows towards the water: 1.65 at height 0.
    /// </summary>
    public override float BareAt(Vector3 place) => (0.15f - place.Y) * 11;

    protected override float HillsAt(float x, float z)
    {
        // One noise is shared by islets, banks and puddles, so that their shores fray together
        // where they meet.
        var ragged = 3.4f * Noise.Hills(x * 0.12f, z * 0.12f, 6);
        var height = -1.25f + 0.55f * Noise.At(x * 0.07f, z * 0.07f, 2);
        foreach (var (atX, atZ, radius, top) in _islets)
        {
            // Positive on the islet, negative off it. The slope is 0.15 on both sides of the
            // shore, so there is no kink. On land it flattens towards top: 11 inland with top 0.9
            // gives 0.9 * (1 - 0.16) = 0.76. Max lets the highest islet win, so their order does
            // not matter.
            var inland = radius - Distance(x, z, atX, atZ) + ragged;
            height = Math.Max(height, inland < 0 ? inland * 0.15f : top * (1 - MathF.Exp(-inland * 0.15f / top)));
        }
        // Below zero is on the bank: -5 gives 0.45 * (1 - 0.22) = 0.35. Away from it the value
        // falls steeply, and the cap at 5 stops it near -1.57 instead of letting the exponential
        // run off.
        foreach (var bank in _banks)
            height = Math.Max(height, 0.45f * (1 - MathF.Exp(Math.Min(bank.Beside(x, z) - ragged * 0.4f, 5) * 0.3f)));
        // Must come last: puddles lower the ground, and a later Max would fill them again. They
        // sink to -0.1 and blend back over 3 units. Plants looks for that depth to set their lily
        // pads.
        foreach (var (atX, atZ, radius) in _puddles)
            height = float.Lerp(-0.1f, height, Noise.Soft((Distance(x, z, atX, atZ) + ragged * 0.5f - radius) / 3));
        return height;
    }

    /// <summary>
    /// Distance left to a circle of 54 around (0, -4), negative beyond it. Distances plants its
    /// trees where this is under -4, so more than 58 from that point.
    /// </summary>
    protected override float Inside(float x, float z) => 54 - Distance(x, z, 0, -4);

    protected override Color32 Paint(Vector3 place, float level) => Color.Lerp(Meadow(place, level), Palette.Celadon, 0.35f);

    private void Spots()
    {
        Spot("Start", 0, -42, 0, 4);
        Spot("Osk", 2.4f, -35, 200);
        Spot("Frogs", -26, -17, 0, 7);
        Spot("Frogs2", -23, -10, 0, 4);
        Spot("Reeds", -16, 19, 180);
        Spot("ByTheReeds", -16, 17.5f);
        Spot("Stags", 26, -6, 0, 7);
        Spot("Stags2", 30, 2, 0, 5);
        Spot("Lookout", 8, 36, 0, 3);

        // Whoever talks to Osk stands here.
        KeepClear(1.8f, -36.8f, 2);
    }

    /// <summary>The way once round the ring, over sandbanks and boards.</summary>
    private void Ways()
    {
        Path(2.2f, (0, -47), (0, -38), (-5, -35.5f));
        Path(2, (0, -40), (7, -37), (17, -31), (23, -17), (22, -4), (25, 9));
        Path(1.6f, (-19, -23), (-21, -21), (-18, -15), (-21, -9), (-25, -6));
        Path(1.8f, (-25, -6), (-26, 5), (-19, 14), (-12, 20));
        Path(2, (3, 31), (8, 33), (13, 29));
        // Each walk starts and ends on the end of a path above, which closes the round. Change
        // such a point in both places.
        Walk((-5, -35.5f), (-10, -29), (-16, -28), (-19, -23));
        Walk((-12, 20), (-7, 27), (-1, 27), (3, 31));
        Walk((13, 29), (20, 25), (20.5f, 16), (25, 9));
    }

    /// <summary>Boards that go from shore to shore in a zigzag, with a round landing at each bend.</summary>
    private void Walk(params (float X, float Z)[] corners)
    {
        // The first and last corner rest 0.06 above the ground, and those between lie at the
        // height of the boards. Needs at least two corners; with just two there is no bend and no
        // landing.
        var places = corners.Select((corner, i) =>
            new Vector3(corner.X, i == 0 || i == corners.Length - 1 ? HeightAt(corner.X, corner.Z) + 0.06f : Boards, corner.Z)).ToArray();
        // Stops boards 1.5 short of a bend, so that they end under the rim of the landing, about 2
        // in radius, and do not cross on it. Ends on a shore keep their full length.
        Vector3 End(Vector3 own, Vector3 other) => own == places[0] || own == places[^1] ? own : own + Vector3.Normalize(other - own) * 1.5f;
        foreach (var (from, to) in places.Zip(places[1..]))
            Boardwalk(End(from, to), End(to, from), 2.6f);
        foreach (var bend in places[1..^1])
        {
            var stone = Wheel.Turn(Line.Edges(0.05f, (1.9f, -2), (2.05f, 0.05f), (0, 0.05f)), 14).Paint(Tints.Stone);
            Floor((stone + Works.Flagstones(1.2f, 1.95f, 12, _ => Weathered(Tints.Sand)).Move(0, 0.07f, 0)).Move(bend), stone.Move(bend));
            // Two points 0.01 apart make a path that is in effect a round spot under the landing.
            Path(4.2f, (bend.X, bend.Z), (bend.X, bend.Z + 0.01f));
        }
    }

    /// <summary>The landing where Osk ties up.</summary>
    private void Landing()
    {
        Boardwalk(PlaceAt(0, -34.5f) + new Vector3(0, 0.06f, 0), new Vector3(1, Boards, -24), 2.4f);
        Path(2.2f, (0, -39), (0, -34));
        Boat(3.9f, -26, 8, 1.25f);
        Stand("Village/Lamp", 3.9f, -34);
        Stand("Shore/Sign", -3, -36.6f, 170);
        Stand("Village/RoundJar", 4.9f, -34.6f);
        Stand("Village/TallJar", 4.6f, -33.3f);
        Stand("Nature/Willow", -8.5f, -39, 30, 0.9f);
        Hut("SandHouse", 11, -21, 235);
    }

    /// <summary>
    /// The deck's top is at 1.2, so the house stands at 1.25, just clear of it. The cleared 4
    /// covers the deck's radius of 3.7.
    /// </summary>
    private void Hut(string house, float x, float z, float turn)
    {
        Put("Lake/Stilts", new Vector3(x, 0, z), turn);
        Put($"Village/{house}", new Vector3(x, 1.25f, z), turn, 0.9f);
        KeepClear(x, z, 4);
    }

    private void Islets()
    {
        Stand("Nature/BlossomTree", -5.5f, -0.5f, 40, 1.15f);
        FlowerBed(Tints.Lake, (2.2f, -47), (2.4f, -42));
        FlowerBed(Tints.Blossom, (-2.2f, -45), (-2.4f, -39));
        Court(8, 36, 3, (ring, _) => ring == 2 ? Tints.Sand : Tints.Stone);
        Stand("Village/Bench", 4.2f, 37.5f, 40);
        // The turn is worked out from x, not drawn, so willows differ from each other yet stay as
        // they are when other random draws change.
        foreach (var (x, z,
            size) in new[] { (-37f, -7f, 1.1f), (-33, -2.5f, 0.85f), (-21.5f, 22, 1), (15, 38, 1), (40, 6, 1.15f), (-44, 22, 1.3f), (-19, 52, 1.3f) })
            Stand("Nature/Willow", x, z, x * 31, size, 2.5f);
        foreach (var (x, z, model) in new[]
        {
            (33f, 11f, "BlossomTree"),
            (15, 6.5f, "BroadTree"),
            (42, -2, "BroadTree"),
            (41, 35, "BlossomTree"),
            (45, 39, "Pine"),
            (-23, 55, "Pine"),
        })
            Stand($"Nature/{model}", x, z, z * 47, 1.1f, 2.5f);
        // On land a lantern stands on the ground, over water at height 0, so that it is not
        // drowned where the lake is deep.
        foreach (var (x, z) in new[]
        {
            (-12.5f, -25.5f),
            (-7, -28),
            (-9.5f, 29),
            (1.5f, 24),
            (17, 21),
            (23.5f, 27),
            (-29.5f, 4),
            (11.5f, 39),
            (4.8f, 40),
            (20.5f, -31),
            (-4, -6),
        })
            Put("Lake/StoneLantern", new Vector3(x, Math.Max(HeightAt(x, z), 0), z), x * 20);
        foreach (var (x, z, turn, size) in new[]
        {
            (-11f, -15f, 140f, 3.6f),
            (6, 13, 220, 4.6f),
            (-34, 12, 120, 3),
            (33, 24, 200, 3.4f),
            (-2, 50, 150, 4),
            (-19, -37, 100, 2.2f),
        })
            Put("Lake/SunkenJar", new Vector3(x, 0, z), turn, size);
        foreach (var (x, z, turn, size) in new[] { (-8f, 10f, 20f, 2.4f), (30, -27, 170, 2), (-42, -27, 0, 2.6f), (22, 47, 200, 3) })
            Put("Lake/SunkenCup", new Vector3(x, 0, z), turn, size);
        foreach (var (x, z, size) in new[] { (33f, -9f, 1.7f), (35, -7, 1), (17, -4, 1.4f), (18.4f, -2.4f, 0.8f), (30, 9, 1.5f), (37, 1, 1.2f) })
            Stand("Nature/WhiteRock", x, z, x * 77, size);
        FlowerBed(Palette.Cream, (26, -13), (30, -10), (29, -3), (33, 3));
        FlowerBed(Tints.Amber, (19, -11), (19.5f, -6), (18, 1));
        Hut("CreamHouse", -31, 35, 150);
        Hut("House", -40, 42, 170);
        Boat(-25, 31, 60);
        Boat(8, 2, 115);
    }

    /// <summary>The Old Ewer, and crags that pale into the mist, row behind row.</summary>
    private void Distances()
    {
        Put("Lake/OldEwer", new Vector3(10, 0, 80), 12, 0.95f);
        Spot("OldEwer", 10, 80, 12, 13);
        Scatter(Around(0, 20, 80), 900, 2.5f, 1.2f, place =>
            place.Y > 0.5f && Inside(place.X, place.Z) < -4 ? 1 : 0, "Nature/Pine", "Nature/Willow", "Nature/BroadTree");
        // Farther rows are larger, so that they rise behind the nearer ones. Step stays a whole
        // number because turn counts in whole degrees.
        foreach (var (away, step, size) in new[] { (92f, 13, 4.6f), (125, 11, 7.5f), (165, 9, 11) })
        {
            for (var turn = -100; turn <= 100; turn += step + Chance.Next(5))
            {
                var place = Wheel.At(turn, away + Chance.Next(18));
                // Leaves a gap ahead for the Old Ewer. Dividing by the distance keeps it about 38
                // wide to either side in each row: 24 degrees at 92, 13 at 165. A crag left out
                // has still drawn its distance from Chance.
                if (Math.Abs(turn - 2) > 2200 / away)
                    Put(Chance.Next(2) == 0 ? "Lake/Crag" : "Lake/LowCrag", place, Chance.Next(360), size * (0.7f + Chance.NextSingle() * 0.6f));
            }
        }
    }

    private void Plants()
    {
        // Weight 1 strictly between two ground heights, else 0. The calls below use it to sort
        // plants by depth, from bushes on dry land to lily pads in deeper water.
        float Between(Vector3 place, float lowest, float highest) => place.Y > lowest && place.Y < highest ? 1 : 0;
        // No dark bushes: players would take them for frogs.
        Scatter(Middle, 700, 1, 1, place => Between(place, 0.25f, 3) * Patches(place, 6, 6), "Nature/Bush", "Nature/BlossomBush");
        Scatter(Middle, 500, 1.4f, 0.85f, place => Between(place, -0.25f, 0.2f) * 0.6f, "Nature/Boulder", "Nature/Boulder", "Nature/FlatRock");
        Scatter(Middle, 130, 2, 1, place => Between(place, -0.35f, -0.15f), "Lake/Heron");
        Sow(Middle, 12000, place => Between(place, -0.4f, 0.05f) * Patches(place, 6, 8), _ => Growth.Rushes(Chance), 70);
        // A thicker stand of rushes by the Reeds spot. The 3.4 around the islet's middle stays
        // free, so that there is room to stand at ByTheReeds.
        Sow(Around(-16, 23, 6), 300, place => Distance(place.X, place.Z, -16, 17) > 3.4f ? Between(place, -0.5f, 1) : 0, _ =>
            Growth.Rushes(Chance).Scale(1.25f), 70);
        Sow(Middle, 5000, place => Between(place, -1, -0.3f) * Patches(place, 5, 9) * Patches(place, 12, 10), _ => Growth.LilyPad(Chance), 70);
        // Small pads for the puddles alone: the narrow band of heights fits the -0.1 to which
        // HillsAt sinks them.
        Sow(Around(-27, -16, 8), 260, place => Between(place, -0.11f, -0.05f), _ => Growth.LilyPad(Chance).Scale(0.7f));
        SowMeadow(Palette.Cream, Tints.Blossom, Palette.Cream, Tints.Amber);
    }
}
