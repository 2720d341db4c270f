using SkiaSharp;

namespace Hearth;

/// <summary>The shape of one character, or of a letter with its marks, in one face; sizes are in em.</summary>
internal sealed class Glyph(FontFace face, ushort[] ids, SKPoint[] offsets, float advance, bool isEmpty = false)
{
    private static int _lastKey;

    /// <summary>Unique number, by which the <see cref="GlyphAtlas"/> finds the glyph.</summary>
    public int Key { get; } = Interlocked.Increment(ref _lastKey);

    public FontFace Face => face;

    public ushort[] Ids => ids;

    /// <summary>Offset of each part from the pen, with y downwards.</summary>
    public SKPoint[] Offsets => offsets;

    public float Advance => advance;

    /// <summary>Whether the glyph has a width but no outline, like a blank.</summary>
    public bool IsEmpty => isEmpty;
}
