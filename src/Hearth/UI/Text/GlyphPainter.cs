using SkiaSharp;

namespace Hearth;

/// <summary>Draws single glyphs at their exact pixel size.</summary>
internal sealed class GlyphPainter
{
    private const float Slant = -0.2f;

    /// <summary>Alpha by coverage; slightly strengthened at soft edges, so that thin stems keep their contrast.</summary>
    private static readonly byte[] _strength =
        [.. Enumerable.Range(0, 256).Select(c => (byte)MathF.Round(255 * MathF.Pow(c / 255f, 0.8f)))];

    private readonly SKPaint _paint = new() { Color = SKColors.Black, IsAntialias = true };
    private SKBitmap _bitmap = CreateBitmap(64, 64);
    private SKCanvas? _canvas;
    private int _width;
    private int _height;

    /// <summary>Draws a glyph into the painter's own bitmap, which covers the glyph's whole width and the line's height.</summary>
    /// <returns>Its size, and its lower left corner relative to the pen; the position in the atlas is not set.</returns>
    public GlyphImage Draw(Glyph glyph, float size, float shift, bool italic)
    {
        var face = glyph.Face;
        using var font = new SKFont(face.Typeface, size)
        {
            Subpixel = true,
            LinearMetrics = true,
            Hinting = SKFontHinting.Slight,
            Edging = SKFontEdging.Antialias,
            Embolden = face.SynthesizeBold,
            SkewX = italic ? Slant : 0,
        };
        var positions = Array.ConvertAll(glyph.Offsets, o => new SKPoint(o.X * size + shift, o.Y * size));
        var ink = Measure(font, glyph.Ids, positions);
        var left = (int)MathF.Floor(Math.Min(ink.Left, 0));
        var right = (int)MathF.Ceiling(Math.Max(ink.Right, shift + glyph.Advance * size));
        var top = (int)MathF.Floor(Math.Min(ink.Top, -face.Ascent * size));
        var bottom = (int)MathF.Ceiling(Math.Max(ink.Bottom, face.Descent * size));
        (_width, _height) = (right - left, bottom - top);

        var canvas = Prepare();
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(glyph.Ids, font, positions);
        using var blob = builder.Build();
        if (blob is not null)
            canvas.DrawText(blob, -left, -top, _paint);
        canvas.Flush();
        return new GlyphImage(0, 0, _width, _height, left, -bottom);
    }

    /// <summary>Copies the last glyph into a texture, whose rows run from the bottom.</summary>
    public void CopyTo(Texture target, int x, int y)
    {
        var coverage = _bitmap.GetPixelSpan();
        var pixels = target.Pixels;
        for (var row = 0; row < _height; row++)
        {
            var from = coverage.Slice(row * _bitmap.RowBytes, _width);
            var to = pixels.AsSpan((y + _height - 1 - row) * target.Width + x, _width);
            for (var i = 0; i < from.Length; i++)
                to[i] = new Color32(255, 255, 255, _strength[from[i]]);
        }
    }

    private static SKRect Measure(SKFont font, ushort[] ids, SKPoint[] positions)
    {
        var boxes = new SKRect[ids.Length];
        font.GetGlyphWidths(ids, new float[ids.Length], boxes);
        var ink = SKRect.Empty;
        for (var i = 0; i < boxes.Length; i++)
        {
            if (boxes[i].IsEmpty)
                continue;
            boxes[i].Offset(positions[i]);
            ink = ink.IsEmpty ? boxes[i] : SKRect.Union(ink, boxes[i]);
        }
        // Adds one pixel on each side for the soft edge.
        return ink.IsEmpty ? ink : SKRect.Inflate(ink, 1, 1);
    }

    private SKCanvas Prepare()
    {
        if (_width > _bitmap.Width || _height > _bitmap.Height)
        {
            var bigger = CreateBitmap(Math.Max(_width, _bitmap.Width), Math.Max(_height, _bitmap.Height));
            _canvas?.Dispose();
            _canvas = null;
            _bitmap.Dispose();
            _bitmap = bigger;
        }
        _canvas ??= new SKCanvas(_bitmap);
        _canvas.Clear(SKColors.Transparent);
        return _canvas;
    }

    private static SKBitmap CreateBitmap(int width, int height) =>
        new(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
}
