/*
 * Shapes the land of the village map and decides in which order it is filled. HillsAt gives the
 * bare ground from formulas, Inside tells how far a place is from the bounds, and Build then
 * levels, places and plants on that ground. The other parts of the class supply the houses,
 * square, lanes, yards and harbour. Woods uses height and Inside to choose where trees and rocks
 * may grow.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Potter's Rest on a clear morning: a village on a slope, which looks down on the lake and the Great Kiln.</summary>
/// <remarks>The well stands at the origin; the lake lies ahead, along z.</remarks>
internal sealed partial class PottersRest : FieldMap
{
    private const float SquareHeight = 8;
    private const float SquareRadius = 11;

    /// <summary>
    /// Y holds the z of the kiln. HillsAt puts the island round this point, and Inside measures the
    /// island's bounds from it.
    /// </summary>
    private static readonly Vector2 _kiln = new(10, 81.4f);
    /// <summary>
    /// HillsAt raises the ground along this line, and the paved lane in Lanes follows it with
    /// corners of its own, so the two have to move together.
    /// </summary>
    private static readonly Trail _causeway = new(6, (5, 42), (7, 54), (10, 66));

    protected override Vector2 Sun => new(40, 52);

    protected override Rect Middle => new(-60, -42, 120, 140);

    public override void Build()
    {
        // What has a fixed place comes before Woods and SowMeadow, which scatter over the whole
        // middle of the map.
        Level(0, 0, SquareRadius + 2, SquareHeight);
        People();
        Houses();
        Yards();
        Square();
        Lanes();
        Harbour();
        KilnIsland();
        Woods();
        Clouds();
        SowMeadow(Palette.Cream, Tints.Amber, Palette.Cream, Tints.Blossom, Tints.Lake);
    }

    /// <summary>
    /// Reaches 0 at height 0.5 and 1 at about 0.36, so the ground turns bare within a narrow belt
    /// above the water.
    /// </summary>
    public override float BareAt(Vector3 place) => (0.5f - place.Y) * 7;

    protected override float HillsAt(float x, float z)
    {
        // In the far east, the shore bends towards the mountains, so that the lake does not end in a corner.
        var bend = 22 * Noise.Soft((x - 75) / 80);
        // Distance from the shoreline, more than 0 on land and less over the lake. The waves and
        // noise keep the shore from being straight.
        var inland = 47 + 4 * MathF.Sin(x * 0.06f + 2.4f) + 2 * Noise.At(x * 0.11f, 5) + bend - z;
        // The lake bed falls by 0.16 per unit down to -3. On land, the beach's 0.8 and the hill's
        // 7.2 add up to 8, the height of the square.
        var slope = inland < 0 ? Math.Max(inland * 0.16f, -3) : Math.Min(inland, 8) * 0.1f + 7.2f * Noise.Soft((inland - 3) / 36);
        var behind = 2.4f * Noise.Soft((-z - 11) / 21) + 15 * Noise.Soft((-z - 36) / 50);
        var sides = 17 * Noise.Soft((Math.Abs(x) - 42) / 55) * Noise.Soft((inland + 6) / 40);
        // The last factor starts to grow 40 from the well, which keeps the ground gentle in the
        // village and rough outside.
        var lumps = Noise.Hills(x * 0.045f, z * 0.045f, 3) * Noise.Soft(inland / 20) * (1 + 4 * Noise.Soft((Distance(x, z, 0, 0) - 40) / 60));
        // Flat at 1.3 in the middle, falling to 0 about 22 from the kiln.
        var island = Math.Min(1.3f, (22 - Distance(x, z, _kiln.X, _kiln.Y) + 2 * Noise.At(x * 0.13f, z * 0.13f)) * 0.28f);
        // The trail's edge lies at 0.7 and its middle is capped at 0.9; the bank meets height 0 at
        // 1.75 beyond the edge.
        var causeway = Math.Min(0.9f, 0.7f - _causeway.Beside(x, z) * 0.4f);
        // Taking the greater height lets island and causeway rise from the lake without piling up
        // on the land where they meet it.
        return Math.Max(slope + behind + sides + lumps + Mountains(x, z, 140, 20), Math.Max(island, causeway));
    }

    /// <summary>
    /// The nearest bound decides, and less than 0 is outside. At the well the result is 36, from
    /// the bound at z = -36; past z = 50 the bounds narrow to the island.
    /// </summary>
    protected override float Inside(float x, float z) => z > 50
        ? Math.Min(34 - Math.Abs(x - _kiln.X), 96 - z)
        : Math.Min(50 - Math.Abs(x), z + 36);

    protected override Color32 Paint(Vector3 place, float level) => Meadow(place, level);

    private void People()
    {
        Spot("Start", 0, -19, 0, 4);
        Spot("Luma", -4.2f, -14.6f, 140);
        Spot("Maro", -8, 2.8f, 130);
        Spot("Wenna", 8.2f, 3.8f, 230);
        Spot("Corra", 11.8f, -7f, 235);
        Spot("Bisque", -7, 13, 160);
        Spot("Pim", 20, 24, 230);
        Spot("Pom", 35, 6, 270);
        Spot("Cat", 25, -17, 300);
        Spot("ByTheCat", 23.9f, -16.4f);
        Spot("Well", 0.9f, -2, 160);
        Spot("ByTheWell", 0.4f, -3.3f);
        Spot("Yard", -30, 7, 0, 6);
        Spot("Pot1", -33, 6, 90);
        Spot("Pot2", -32, 9.4f, 130);
        Spot("Pot3", -29, 10.8f, 170);
        Spot("HerbBed", -15, 29, 0, 7);
        Spot("Herb1", -24, 25);
        Spot("Herb2", -23, 33);
        Spot("Herb3", -6, 33);
        Spot("Osk", -22.4f, 47.6f, 150);
        Spot("Ferry", -21.2f, 46.2f, 140);
        Spot("Square", 0, 0, 0, SquareRadius);
        Spot("Tessera", 15.8f, 66.2f, 240);
        Spot("KilnMouth", 10, 68.6f, 180);
        Spot("ByTheKilnMouth", 9, 66);
        Spot("KilnDoor", 13.4f, 67.2f);
    }

    private void Woods()
    {
        float Dry(Vector3 place) => place.Y > 0.7f ? 1 : 0;
        // Begins 5 inside the bounds and is full 1 outside them, so the woods close the map off.
        // Tame is what Wild leaves of the dry land.
        float Wild(Vector3 place) => Dry(place) * Noise.Soft((5 - Inside(place.X, place.Z)) / 6);
        float Tame(Vector3 place) => Dry(place) * (1 - Wild(place));
        // Keeps the view from the square down to the Kiln open.
        float Aside(Vector3 place) => Math.Abs(place.X - place.Z * 0.12f) > 13 ? 1 : 0;
        Scatter(Middle.Grown(8), 900, 3.2f, 1.25f, Wild, "Nature/Pine", "Nature/Pine",
            "Nature/Pine", "Nature/Tree", "Nature/BroadTree", "Nature/AmberTree");
        Scatter(Around(0, 0, 110), 800, 4, 1.7f, place => Wild(place) * Patches(place, 22, 1), "Nature/Pine", "Nature/Pine", "Nature/TallTree");
        // Aside follows the line x = 0.12 z, which at the kiln's z of 81.4 gives 9.8, close to its
        // x of 10.
        Scatter(Middle, 230, 4.2f, 1, place => Tame(place) * Aside(place), "Nature/BroadTree",
            "Nature/BroadTree", "Nature/BlossomTree", "Nature/Pine", "Nature/Cypress");
        Scatter(Middle, 900, 1, 1, place => Dry(place) * Patches(place, 7, 6) * 0.6f,
            "Nature/DarkBush", "Nature/DarkBush", "Nature/Bush", "Nature/BlossomBush");
        // Rocks gather at the waterline, on both sides of it. Between heights 0.4 and 0.7 there
        // are none, as Dry is still 0 there.
        Scatter(Middle, 900, 1.4f, 0.9f, place =>
            Math.Abs(place.Y) < 0.4f ? 0.55f : Dry(place) * 0.06f, "Nature/Boulder", "Nature/Boulder", "Nature/FlatRock");
    }
}
