namespace Hearth;

/// <summary>Area of a drawn glyph in the glyph picture, and its offset from the pen; in pixels, with y upwards.</summary>
internal readonly record struct GlyphImage(int X, int Y, int Width, int Height, int Left, int Bottom);

/// <summary>One texture with all drawn glyphs of all fonts.</summary>
/// <remarks>When full, it is cleared, or enlarged if that happens too often; texts then fill their
/// meshes again. Letters that do not fit even into the largest texture stay blank. If a frame needs too
/// many new letters, the rest follow in later frames.</remarks>
internal sealed class GlyphAtlas
{
    private const int FirstSize = 1024;
    private const int LargestSize = 4096;

    /// <summary>The lowest row stays empty, because blanks use it.</summary>
    private const int FirstRow = 1;

    /// <summary>A second restart within this many frames means the screen's glyphs do not fit.</summary>
    private const int TooOften = 300;

    /// <summary>Most new letters drawn in one frame; more would cause a noticeable pause.</summary>
    private const int MostDrawn = 1000;

    private readonly Dictionary<ulong, GlyphImage> _images = [];
    private readonly List<Shelf> _shelves = [];
    private readonly GlyphPainter _painter = new();
    private int _top = FirstRow;
    private int _startedAt = -TooOften;
    private (int From, int To) _newRows;
    private int _drawn;

    private record struct Shelf(int Y, int Height, int X);

    public Texture Texture { get; private set; } = CreateTexture(FirstSize);

    /// <summary>Grows whenever texts must fill their meshes again, because the texture was cleared or letters were left out.</summary>
    public int Generation { get; private set; }

    /// <param name="glyph">The glyph to draw.</param>
    /// <param name="size">Font size in pixels per em.</param>
    /// <param name="quarter">Offset of the pen to the right of a whole pixel, in quarters of a pixel.</param>
    /// <param name="italic">Whether the glyph is slanted.</param>
    public GlyphImage Find(Glyph glyph, float size, int quarter, bool italic)
    {
        var steps = (ulong)Math.Clamp(MathF.Round(size * 4), 1, 4095);
        var key = (ulong)glyph.Key << 16 | steps << 4 | (ulong)quarter << 1 | (italic ? 1ul : 0);
        if (_images.TryGetValue(key, out var image))
            return image;
        if (_drawn++ >= MostDrawn)
            return default;
        var drawn = _painter.Draw(glyph, steps / 4f, quarter / 4f, italic);
        if (Place(drawn.Width, drawn.Height) is var (x, y))
        {
            _painter.CopyTo(Texture, x, y);
            AddNewRows(y, y + drawn.Height);
            image = drawn with { X = x, Y = y };
        }
        _images.Add(key, image);
        return image;
    }

    /// <summary>Makes newly drawn glyphs visible.</summary>
    public void Apply()
    {
        if (_newRows.To > 0)
            Texture.Apply(_newRows.From, _newRows.To - _newRows.From);
        _newRows = default;

        // Makes texts with missing letters request them again.
        if (_drawn > MostDrawn)
            Generation++;
        _drawn = 0;
    }

    private void AddNewRows(int from, int to) =>
        _newRows = _newRows.To == 0 ? (from, to) : (Math.Min(_newRows.From, from), Math.Max(_newRows.To, to));

    private (int X, int Y)? Place(int width, int height)
    {
        if (width > Texture.Width || FirstRow + height > Texture.Height)
            return null;
        for (var i = 0; i < _shelves.Count; i++)
        {
            var shelf = _shelves[i];
            if (height > shelf.Height || height * 4 < shelf.Height * 3 || shelf.X + width > Texture.Width)
                continue;
            _shelves[i] = shelf with { X = shelf.X + width + 1 };
            return (shelf.X, shelf.Y);
        }
        if (_top + height > Texture.Height && !TryStartAnew())
            return null;
        _shelves.Add(new Shelf(_top, height, width + 1));
        _top += height + 1;
        return (0, _top - height - 1);
    }

    private bool TryStartAnew()
    {
        var now = Application.Clock.FrameCount;
        var isTooSmall = now - _startedAt < TooOften;
        if (isTooSmall && Texture.Width == LargestSize)
            return false;
        if (isTooSmall)
            Texture = CreateTexture(Texture.Width * 2);
        else
            Array.Clear(Texture.Pixels);
        AddNewRows(0, Texture.Height);
        _startedAt = now;
        _images.Clear();
        _shelves.Clear();
        _top = FirstRow;
        Generation++;
        return true;
    }

    private static Texture CreateTexture(int size) => new(size, size) { Name = "glyphs", Filter = TextureFilter.Linear };
}
