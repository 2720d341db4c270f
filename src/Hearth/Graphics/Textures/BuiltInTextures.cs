namespace Hearth;

/// <summary>Small textures for materials that set none.</summary>
internal static class BuiltInTextures
{
    private static readonly Texture _white = Make("white", 1, 1, (_, _) => new Color32(255, 255, 255));

    private static readonly Dictionary<string, Texture> _all = new()
    {
        ["white"] = _white,
        ["clear"] = Make("clear", 1, 1, (_, _) => default),
        // A normal map without bumps.
        ["flat"] = Make("flat", 1, 1, (_, _) => new Color32(128, 128, 255)),
        ["soft"] = Make("soft", 64, 64, (x, y) => White(Fade(MathF.Sqrt(x * x + y * y)))),
        ["ribbon"] = Make("ribbon", 1, 32, (_, y) => White(Fade(Math.Abs(y)))),
    };

    /// <summary>Finds a texture; white for an unknown name.</summary>
    public static Texture Find(string name) => _all.GetValueOrDefault(name, _white);

    /// <summary>Falls smoothly from 1 in the middle to 0 at distance 1.</summary>
    private static float Fade(float away)
    {
        var near = Math.Clamp(1 - away, 0, 1);
        return near * near * (3 - 2 * near);
    }

    private static Color32 White(float alpha) => new(255, 255, 255, (byte)(alpha * 255));

    /// <param name="pixel">Gives the colour at a place whose coordinates run from -1 to 1.</param>
    private static Texture Make(string name, int width, int height, Func<float, float, Color32> pixel)
    {
        var texture = new Texture(width, height) { Name = name };
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                texture.SetPixel(x, y, pixel((x + 0.5f) / width * 2 - 1, (y + 0.5f) / height * 2 - 1));
        }
        return texture;
    }
}
