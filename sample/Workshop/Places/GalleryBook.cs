using Hearth;

namespace Workshop;

/// <summary>Makes pictures that only the gallery needs.</summary>
public sealed class GalleryBook : IRecipeBook
{
    private const int TableSize = 16;

    public IEnumerable<Recipe> Recipes =>
    [
        new PictureRecipe("Assets/Res/Gallery/Surfaces/Evening.png", Evening),
        new PictureRecipe("Assets/Res/Gallery/Surfaces/Glazes.png", Glazes, TextureWrap.Repeat),
    ];

    /// <summary>A table of colours that makes dark ones blue and light ones warm.</summary>
    /// <remarks>Red changes with each pixel, green every 16 pixels, blue with each row.</remarks>
    private static byte[] Evening()
    {
        var table = new Texture(TableSize * TableSize, TableSize);
        for (var i = 0; i < table.Pixels.Length; i++)
        {
            const float Last = TableSize - 1;
            var own = new Color(i % TableSize / Last, i / TableSize % TableSize / Last, i / (TableSize * TableSize) / Last);
            var brightness = (own.R + own.G + own.B) / 3;
            table.Pixels[i] = Color.Lerp(own, Color.Lerp(Palette.Cobalt, Palette.Ember, brightness * 1.4f), 0.4f);
        }
        return table.EncodePng();
    }

    /// <summary>A sheet of two by two glazed dots.</summary>
    private static byte[] Glazes()
    {
        const int Tile = 64, Radius = 24;
        Color32[] glazes = [Palette.Terracotta, Palette.Celadon, Palette.Cobalt, Palette.Ember];
        var sheet = new Texture(2 * Tile, 2 * Tile);
        for (var i = 0; i < sheet.Pixels.Length; i++)
        {
            var (y, x) = Math.DivRem(i, sheet.Width);
            sheet.Pixels[i] = Color.Lerp(
                Palette.Cream, glazes[y / Tile * 2 + x / Tile], Radius - float.Hypot(x % Tile - Tile / 2, y % Tile - Tile / 2));
        }
        return sheet.EncodePng();
    }
}
