using System.Numerics;

namespace Workshop;

/// <summary>The Chipping Ring, where players fight each other. It has a terrace of its own, so that nobody enters by chance.</summary>
internal sealed partial class Shardlands
{
    private const float RingRadius = 7;

    private void FightingRing()
    {
        var middle = new Vector2(35, -28);
        Court(middle.X, middle.Y, RingRadius, (ring, stone) =>
            ring == 6 ? Palette.Plum : ring == 0 || (ring == 3 && stone % 3 == 0) ? Palette.Ember : Tints.Sand);
        Boardwalk(new Vector3(14.4f, Low + 0.1f, -28), new Vector3(20.4f, Low - 0.25f, -28), 2.8f, 1.25f);
        Boardwalk(new Vector3(20.4f, Low - 0.25f, -28), new Vector3(26.4f, Low + 0.1f, -28), 2.8f, 1.25f);
        Path(2, (-2, -29), (6, -27), (14.4f, -28));

        // Old dishes as seats for onlookers, all round except at the way in.
        for (var turn = -60; turn <= 240; turn += 20)
        {
            var place = Wheel.At(turn, RingRadius + 1.3f);
            var (x, z) = (middle.X + place.X, middle.Y + place.Z);
            if (turn % 60 == 0)
                Stand("Ruins/Brazier", x, z);
            else
                Stand("Ruins/LowStack", x, z, turn * 7, 0.45f);
        }
    }
}
