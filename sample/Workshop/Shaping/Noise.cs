namespace Workshop;

/// <summary>Makes soft lumps over the land, -1 to 1.</summary>
public static class Noise
{
    public static float At(float x, float z, int seed = 0)
    {
        var (column, row) = (MathF.Floor(x), MathF.Floor(z));
        var (u, v) = (Soft(x - column), Soft(z - row));
        var (i, j) = ((int)column, (int)row);
        return float.Lerp(float.Lerp(Chance(i, j, seed), Chance(i + 1, j, seed), u),
            float.Lerp(Chance(i, j + 1, seed), Chance(i + 1, j + 1, seed), u), v);
    }

    /// <summary>Lumps of three sizes.</summary>
    public static float Hills(float x, float z, int seed = 0) =>
        At(x, z, seed) * 0.6f + At(x * 2.1f, z * 2.1f, seed + 1) * 0.28f + At(x * 4.3f, z * 4.3f, seed + 2) * 0.12f;

    public static float Soft(float part)
    {
        part = Math.Clamp(part, 0, 1);
        return part * part * (3 - 2 * part);
    }

    /// <summary>A random number that stays the same for one square, and differs from its neighbours'.</summary>
    public static float Chance(int x, int z, int seed)
    {
        var hash = unchecked((uint)(x * 374761393 + z * 668265263 + seed * 1274126177));
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) & 0xFFFF) / 32767.5f - 1;
    }
}
