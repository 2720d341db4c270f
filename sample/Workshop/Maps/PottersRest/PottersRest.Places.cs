/*
 * Furnishes the places outside the houses: yards, the court of statues, the herb bed, the harbour
 * and the island. Build calls Yards, which ends with Statues and HerbBed, and later Harbour and
 * KilnIsland. Positions are mostly x and z written out by hand, so a thing has to be moved
 * together with the spot, path or fence that repeats its numbers.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Where people work, the harbour, and the island of the Great Kiln.</summary>
internal sealed partial class PottersRest
{
    private void Yards()
    {
        // Luma's tea table
        Level(-6.2f, -15.4f, 3, SquareHeight + 0.25f);
        // The function gets the numbers of ring and stone: in ring 2 celadon and plaster take
        // turns, and all other rings are plaster.
        Court(-6.2f, -15.4f, 3.4f, (ring, stone) => ring == 2 && stone % 2 == 0 ? Palette.Celadon : Tints.Plaster);
        Stand("Village/TeaTable", -6.6f, -17.2f, 0, 1, 2);
        Stand("Nature/BlossomTree", 9.2f, -13f, 30, 0.95f, 2);
        Stand("Village/Bench", 5, -11.6f, 330);
        FlowerBed(Tints.Amber, (2.9f, -26), (2.9f, -15));
        FlowerBed(Tints.Blossom, (-2.9f, -27), (-2.9f, -19.5f));
        FlowerBed(Tints.Lake, (-3, 12.5f), (-3.4f, 19));
        Fence((4.2f, -23), (4.2f, -15));

        // Maro's wheel and shelves, and the practice yard behind his house
        Stand("Village/Wheel", -9.7f, 1.2f);
        Stand("Village/Shelves", -12.3f, -1.6f, 80);
        Stand("Village/Shelves", -21, 1, 250);
        Fence((-13.6f, 5.2f), (-13.6f, 9.4f));
        Fence((-13.6f, 9.4f), (-19.8f, 9.4f));
        Fence((-19.8f, 9.4f), (-19.8f, 3.2f));
        FlowerBed(Tints.Amber, (-14.8f, 8), (-18.6f, 8));
        // The height is read at the yard's own middle before the call, so the yard becomes flat
        // without rising or sinking there.
        Level(-30, 7, 5, HeightAt(-30, 7));
        // A trail of width 10 between two points so close together is nearly a round patch.
        Path(10, (-30, 7), (-30.5f, 7.5f));
        Fence((-33, 1.5f), (-37, 4), (-37, 11), (-32, 14), (-28.5f, 13.6f));
        Stand("Village/BrokenJar", -34.6f, 9, 40);
        Stand("Village/Bench", -25.5f, 3, 310);

        // Wenna's stall
        Stand("Village/Stall", 9.4f, 5.4f, 235, 1.1f);
        Stand("Village/Vat", 12.6f, 2.6f);
        Stand("Village/Shelves", 18.5f, 12, 30);

        // Corra's smithy
        Stand("Village/Anvil", 11f, -5.2f, 30);
        Found("Village/Kiln", 27.2f, -19.4f, 315, 2);
        Spot("SmallKiln", 27.2f, -19.4f);
        Stand("Village/Shelves", 20.5f, -18.5f, 10);

        // Bisque's tree
        Stand("Nature/AmberTree", -9.6f, 13, 80, 1.2f, 2);
        Stand("Village/Bench", -7.4f, 14, 150);

        Statues();
        HerbBed();
    }

    private void Statues()
    {
        Court(7.5f, 16, 3.2f, (ring, _) => ring == 2 ? Tints.Sand : Tints.Stone);
        // A statue of the court stops whoever comes near it, so no way elsewhere may lead through the court.
        Fence((3.2f, 13.6f), (3.2f, 19.8f));
        // The three fences run just outside the court, whose edge is 3.2 from its middle, and
        // leave it open only on the side of smaller z.
        Fence((3.2f, 19.8f), (11.6f, 19.8f));
        Fence((11.8f, 19.8f), (11.8f, 13.2f));
        Spot("Statue1", 8.1f, 17.6f, 190);
        Spot("Statue2", 5f, 16.6f, 170);
        Spot("Statue3", 9.9f, 14.8f, 215);
    }

    private void HerbBed()
    {
        Color32[] herbs = [Tints.Pine, Tints.Lime, Tints.Lighter(Palette.Plum, 0.35f), Tints.DeepGrass];
        for (var row = 0; row < 6; row++)
        {
            // Rows lie at z = 25 to 33. With six rows and four herbs, the last two rows repeat the
            // first two herbs.
            var z = 25 + row * 1.6f;
            // Path lays the soil and returns its trail. A row of 9.5 has 11 places, the first half
            // a step from its end, at x = -19.575; about one in seven stays empty.
            foreach (var (x, _, _) in Path(1.1f, (-20, z), (-10.5f, z)).Every(0.85f).Where(_ => Chance.Next(7) > 0))
                Plant(Growth.Herb(herbs[row % herbs.Length]), PlaceAt(x, z), 45);
        }
        Fence((-12, 23), (-22, 23));
        Fence((-22, 23), (-22, 31));
        Fence((-21, 35), (-13, 35));
    }

    private void Harbour()
    {
        Boardwalk(PlaceAt(-21, 45) + new Vector3(0, 0.05f, 0), new Vector3(-23, 0.55f, 58), 3.2f);
        Boat(-19.2f, 55, -8, 1.25f);
        Boat(-33, 57, 50);
        Boat(23, 43, 70);
        KeepClear(23, 43, 2);
        Stand("Village/Lamp", -18.6f, 45.4f);
        Stand("Village/RoundJar", -24.6f, 45.4f);
        Stand("Village/TallJar", -25.3f, 46.3f);
        // Rushes grow from just under the waterline to just above it, lily pads in deeper water.
        // The two ranges overlap between -0.35 and -0.3, so the belts meet without a gap.
        Sow(Middle, 14000, place => place.Y is > -0.35f and < 0.1f ? Patches(place, 7, 8) : 0, _ => Growth.Rushes(Chance), 60);
        Sow(Middle, 3000, place => place.Y is > -0.9f and < -0.3f ? Patches(place, 6, 9) : 0, _ => Growth.LilyPad(Chance), 60);
    }

    private void KilnIsland()
    {
        Found("Shore/GreatKiln", _kiln.X, _kiln.Y, 0, 14, 0.76f);
        Court(_kiln.X, 66.5f, 4.6f, (ring, stone) => ring == 3 || (ring == 1 && stone % 2 == 0) ? Tints.Brick : Tints.Stone);
        // Side mirrors both the offset from the kiln and the turn, so the urns stand at x = 5.1
        // and 14.9.
        foreach (var side in new[] { -1, 1 })
        {
            Stand("Village/Urn", _kiln.X + side * 4.9f, 69.2f, 0, 1.4f);
            Stand("Nature/Cypress", _kiln.X + side * 9.5f, 70.5f, side * 50, 1.3f);
            Stand("Nature/Cypress", _kiln.X + side * 12.5f, 73.5f, side * 90, 1.05f);
            Stand("Nature/Pine", _kiln.X + side * 16, 79, side * 20, 1.3f);
        }
    }
}
