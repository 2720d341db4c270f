using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes the small pictures that repeat over the ground, for the shader "Hearth/Ground".</summary>
/// <remarks>For grass and earth, the value 0.5 leaves the plain colour.</remarks>
internal static class GroundDetail
{
    private const int Side = 512;

    /// <summary>Grass, painted in short strokes.</summary>
    public static byte[] Meadow() => Make(Dabs(seed: 1, count: 2600, length: 13, width: 3.4f, strength: 0.16f));

    /// <summary>Cracked glaze, for ground without grass.</summary>
    public static byte[] Crackle()
    {
        var values = Dabs(seed: 3, count: 500, length: 14, width: 12, strength: 0.04f);
        for (var i = 0; i < values.Length; i++)
        {
            var (large, small) = (CellAt(i, 5, 0.5f), CellAt(i, 13, 0.5f));
            values[i] += (large.Chance - 0.5f) * 0.2f + (small.Chance - 0.5f) * 0.08f
                - 0.42f * Noise.Soft(1.3f - large.Inside / 2.2f) - 0.16f * Noise.Soft(1.2f - small.Inside / 1.4f);
        }
        return Make(values);
    }

    private static byte[] Make(float[] growth)
    {
        var earth = Dabs(seed: 2, count: 700, length: 22, width: 14, strength: 0.045f);
        var grit = Dabs(seed: 4, count: 420, length: 4.2f, width: 3.2f, strength: 0.3f);
        var picture = new Texture(Side, Side);
        for (var i = 0; i < growth.Length; i++)
        {
            var (inside, chance) = CellAt(i, 16, 0.3f);
            var stone = Noise.Soft((inside - 0.5f) / 4) * (0.72f + 0.2f * (chance * 17 % 1)) + (earth[i] - 0.5f) * 0.6f;
            picture.Pixels[i] = new Color(growth[i], earth[i] + grit[i] - 0.5f, stone, chance);
        }
        return picture.EncodePng();
    }

    /// <summary>Lighter and darker ovals, one over the other. Sizes are half axes in pixels.</summary>
    private static float[] Dabs(int seed, int count, float length, float width, float strength)
    {
        var (values, chance) = (new float[Side * Side], new Random(seed));
        Array.Fill(values, 0.5f);
        for (var dab = 0; dab < count; dab++)
        {
            var (x, y, size) = (chance.Next(Side), chance.Next(Side), 0.5f + chance.NextSingle() * 0.5f);
            var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.PI);
            var tone = 0.5f + (chance.NextSingle() * 2 - 1) * strength;
            for (var down = -(int)length; down <= length; down++)
            {
                for (var aside = -(int)length; aside <= length; aside++)
                {
                    var away = new Vector2((aside * cos + down * sin) / length, (down * cos - aside * sin) / width).Length() / size;
                    ref var value = ref values[((y + down) & (Side - 1)) * Side + ((x + aside) & (Side - 1))];
                    value = float.Lerp(value, tone, Math.Clamp((1 - away) * 3, 0, 1));
                }
            }
        }
        return values;
    }

    /// <summary>
    /// Divides the picture into cells with round corners. Returns a pixel's distance from its cell's edge, and the cell's random number, 0 to 1.
    /// </summary>
    /// <param name="disorder">How uneven the cells are; 0 gives squares.</param>
    private static (float Inside, float Chance) CellAt(int pixel, int cells, float disorder)
    {
        var place = new Vector2(pixel % Side, pixel / Side) * cells / Side;
        var (first, second, third, chance) = (9f, 9f, 9f, 0f);
        for (var i = 0; i < 9; i++)
        {
            var (column, row) = ((int)place.X + i % 3 - 1, (int)place.Y + i / 3 - 1);
            var (x, y) = ((column + cells) % cells, (row + cells) % cells);
            var away = Vector2.Distance(
                place, new Vector2(column + 0.5f, row + 0.5f) + new Vector2(Noise.Chance(x, y, 1), Noise.Chance(x, y, 2)) * disorder);
            if (away < first)
                chance = Noise.Chance(x, y, 3) / 2 + 0.5f;
            (first, second, third) = (Math.Min(first, away), Math.Clamp(away, first, second), Math.Clamp(away, second, third));
        }
        var rounding = Math.Max(0.3f - (third - second), 0);
        return ((second - first - rounding * rounding * 0.9f) / 2 * Side / cells, chance);
    }
}
