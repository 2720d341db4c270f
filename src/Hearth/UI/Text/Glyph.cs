using SkiaSharp;

namespace Hearth;

/// <summary>What one character, or a letter with its marks, looks like in one face; sizes are in em.</summary>
internal sealed class Glyph(FontFace face, ushort[] ids, SKPoint[] offsets, float advance, bool isEmpty = false)
{
    private static int _lastKey;

    /// <summary>Names the glyph in the picture that holds the drawn ones.</summary>
    public int Key { get; } = Interlocked.Increment(ref _lastKey);

    public FontFace Face => face;

    public ushort[] Ids => ids;

    /// <summary>Of each part from the pen, y down.</summary>
    public SKPoint[] Offsets => offsets;

    public float Advance => advance;

    /// <summary>Takes room but has no outline, as blanks do.</summary>
    public bool IsEmpty => isEmpty;
}
