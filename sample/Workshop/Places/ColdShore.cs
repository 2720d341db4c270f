/*
 * Composes the scene from a height function, a paint function and lists of things to place. Make
 * hands HeightAt to the Landscape, which asks it for the ground under each standing thing and for
 * the corners of the ground itself. Spread reckons its shade from what was put before it, so each
 * group of things goes in ahead of its own ground. Node names carry a running count, so a new
 * order also renames nodes.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Cold Shore: a beach with a jetty, the lake, and the island of the Great Kiln. Water lies at height 0.</summary>
internal static class ColdShore
{
    /// <summary>
    /// The vector's Y is the scene's z here and wherever the island's place is used.
    /// </summary>
    private static readonly Vector2 _island = new(0, 120);

    public static Model Make()
    {
        var land = new Landscape("ColdShore", HeightAt);
        Foreground(land);
        land.Spread(new Rect(-38, -26, 76, 36), 0.9f, -1.6f, Paint);
        land.Put("Shore/GreatKiln", new Vector3(_island.X, 2.6f, _island.Y));
        Island(land);
        // Squares of 3 do for the distant island, against 0.9 on the beach. Whole squares alone
        // are laid: a width of 80 holds 26, so this ground ends at x = 38.
        land.Spread(new Rect(_island.X - 40, _island.Y - 36, 80, 66), 3, -2, Paint);
        foreach (var (x, z, width, height) in new[] { (-150f, 215f, 95f, 27f), (-78, 245, 66, 16), (-30, 290, 60, 12), (62, 280, 70, 14),
            (112, 240, 66, 19), (185, 215, 92, 32) })
            land.Add(Hill(x, z, width, height));
        return land.ToModel();
    }

    private static float HeightAt(float x, float z)
    {
        // This is the z of the waterline at x; land lies at smaller z. The two Soft terms push it
        // outwards at the left and right, which leaves a bay between.
        var shore = -3.5f + 5.5f * Noise.Soft((-x - 3) / 9) + 3 * Noise.Soft((x - 6) / 7) + 0.7f * Noise.At(x * 0.35f, 3);
        var inland = shore - z;
        // Under water the bed falls by 0.3 per unit, so it passes -1.6, where the beach's ground
        // is cut off, about 5.3 units out.
        var beach = inland < 0 ? inland * 0.3f : 0.95f * Noise.Soft(inland / 7) + inland * 0.03f
            + 0.25f * Noise.Hills(x * 0.3f, z * 0.3f) * Noise.Soft(inland / 4);
        var away = Vector2.Distance(new Vector2(x, z), _island) + 3 * Noise.Hills(x * 0.07f, z * 0.07f, 4);
        // Where Soft gives 0 this is -2.4, lower than the limits of both Spread calls, so open
        // lake gets no ground. The cap of 2.65 below levels the top, just above the kiln's base at
        // 2.6.
        var island = 5.2f * Noise.Soft(1.35f - away / 27) - 2.4f;
        return Math.Max(Math.Max(beach, -3), Math.Min(island, 2.65f));
    }

    /// <summary>Wet stones at the water, then sand, then grass.</summary>
    private static Color32 Paint(Vector3 place, float level)
    {
        var grass = Noise.Soft((place.Y - 0.55f + 0.2f * Noise.Hills(place.X * 0.5f, place.Z * 0.5f, 7)) / 0.35f);
        // Sand dries from dark to pale between heights 0.02 and 0.24, so 0.13 is halfway.
        var sand = Color.Lerp(Color.Lerp(Palette.Ash, Palette.Ink, 0.45f), Palette.Ash, (place.Y - 0.02f) / 0.22f);
        return Color.Lerp(sand, Palette.Celadon, grass * Noise.Soft((level - 0.6f) / 0.25f));
    }

    private static void Foreground(Landscape land)
    {
        // The jetty uses Put with a fixed height over the water, since Stand would set it on the
        // sloping bed.
        land.Put("Shore/Jetty", new Vector3(-2.9f, 0.42f, -5.4f), 9);
        land.Stand("Nature/TallTree", -7.2f, -1.7f, 20, 1.05f, -0.1f);
        land.Stand("Nature/SmallTree", -9.9f, 0.4f, 70, 1.2f);
        land.Stand("Nature/Bush", -6.6f, -3.6f, 30, 0.8f);
        land.Stand("Nature/SmallTree", 9.3f, 0.6f, 10, 1.1f, -0.1f);
        land.Stand("Nature/Bush", 7.4f, -2.3f, 200, 0.9f);
        land.Stand("Nature/Rock", 6.2f, -2.4f, 40, 1.1f, -0.1f);
        land.Stand("Nature/FlatRock", 7.9f, -1.3f, 0, 0.9f, -0.1f);
        land.Stand("Nature/Rock", -5.8f, 0.6f, 200, 0.8f);
        land.Stand("Nature/Reeds", -5.2f, -0.4f, 0, 1.1f);
        land.Stand("Nature/Reeds", -6.6f, 1.9f, 120, 1.2f);
        land.Stand("Nature/Reeds", 5.1f, -1.6f, 60, 1);
        land.Stand("Nature/Reeds", 9.2f, -0.4f, 200, 1.15f);
        land.Stand("Village/BrokenJar", 3.9f, -6, 140);
        land.Stand("Village/Jar", -4.7f, -3.9f, 0, 0.9f);
        land.Stand("Village/TallJar", -5.4f, -3.3f, 0, 0.9f);
    }

    private static void Island(Landscape land)
    {
        land.Stand("Village/House", _island.X - 19, _island.Y - 9, 200);
        land.Stand("Village/TallHouse", _island.X - 24, _island.Y - 2, 170);
        land.Stand("Village/House", _island.X + 19, _island.Y - 10, 150, 0.9f);
        foreach (var (x, z, size) in new[] { (-15f, -17f, 1.5f), (-22, -12, 1.9f), (16, -17, 1.7f), (22, -9, 2.1f), (25, -3, 1.6f),
            (-27, 3, 2), (-13, -20, 1.1f), (13, -20, 1.2f) })
            land.Stand("Nature/TallTree", _island.X + x, _island.Y + z, x * 40, size, -0.2f);
    }

    private static ModelNode Hill(float x, float z, float width, float height)
    {
        // The foot starts at -4, so the hill's edge stays below the water.
        var hill = Wheel.Turn(Line.Curve(2, (width, -4), (width * 0.75f, height * 0.2f), (width * 0.4f, height * 0.75f), (0, height)), 18,
            0.12f).Paint(Palette.Celadon);
        // The name comes from x alone, so hills need different x values.
        var node = Prop.Node($"Hill{x}", hill, Prop.Clay);
        node.Position = new Vector3(x, 0, z);
        return node;
    }
}
