using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Fills in the four vertices of every character, with its place in the glyph picture.</summary>
public sealed partial class TextGenerator
{
    /// <summary>Gap between the letters of neighbouring lines, whose boxes would otherwise touch.</summary>
    private const float LineGap = 1 / 64f;

    /// <summary>Letters above this size are placed at whole pixels; smaller ones at quarters, for even spacing.</summary>
    private const float LargestFineSize = 32;

    /// <summary>Larger letters are drawn at this size and enlarged.</summary>
    private const float LargestDrawnSize = 200;

    private void FillVertices()
    {
        var atlas = Application.UI.Glyphs;
        int generation;
        do
        {
            // If a new glyph does not fit, the picture is cleared, and all earlier places become invalid.
            generation = atlas.Generation;
            CollectionsMarshal.SetCount(_vertices, _lines.Count == 0 ? 0 : _lines[^1].End * 4);
            for (var i = 0; i < _lines.Count; i++)
                FillLine(atlas, i);
        }
        while (generation != atlas.Generation);
    }

    private void FillLine(GlyphAtlas atlas, int index)
    {
        var line = _lines[index];
        var top = index == 0 ? float.PositiveInfinity : line.Top;
        var bottom = index == _lines.Count - 1 ? float.NegativeInfinity : line.Bottom + LineGap;
        for (var i = line.Start; i < line.End; i++)
        {
            ref var cell = ref _cells[i];
            var quad = CollectionsMarshal.AsSpan(_vertices).Slice(i * 4, 4);
            var run = _runs[cell.Run];
            var pen = line.Left + cell.Pen;
            if (cell.Glyph is null)
                Fill(quad, new Vector4(pen, line.Baseline, pen, line.Baseline), default, run.Color);
            else if (cell.Glyph.IsEmpty)
                FillBlank(quad, cell, run.Color, new Vector2(pen, line.Baseline), top, bottom);
            else
                FillGlyph(quad, atlas, cell, run, new Vector2(pen, line.Baseline), top, bottom);
        }
    }

    private static void FillBlank(Span<UiVertex> quad, in Cell cell, Color32 color, Vector2 pen, float top, float bottom)
    {
        var face = cell.Glyph!.Face;
        var low = Math.Max(pen.Y - face.Descent * cell.Size, bottom);
        var high = Math.Min(pen.Y + face.Ascent * cell.Size, top);
        Fill(quad, new Vector4(pen.X, low, pen.X + cell.Advance, high), default, color);
    }

    private static void FillGlyph(Span<UiVertex> quad, GlyphAtlas atlas, in Cell cell, in TextRun run, Vector2 pen, float top, float bottom)
    {
        var drawnSize = Math.Min(cell.Size, LargestDrawnSize);
        var growth = cell.Size / drawnSize;
        var quarters = (int)MathF.Round(cell.Size <= LargestFineSize ? pen.X * 4 : MathF.Round(pen.X) * 4);
        var image = atlas.Find(cell.Glyph!, drawnSize, quarters & 3, (run.Style & FontStyle.Italic) != 0);

        var left = (quarters >> 2) + image.Left * growth;
        var low = pen.Y + image.Bottom * growth;
        var box = new Vector4(
            left, Math.Max(low, bottom), left + image.Width * growth, Math.Min(low + image.Height * growth, top));
        var uv = new Vector4(
            image.X, image.Y + (box.Y - low) / growth, image.X + image.Width, image.Y + (box.W - low) / growth);
        uv /= atlas.Texture.Width;
        Fill(quad, box, uv, run.Color);
    }

    /// <param name="box">The quad's edges: left, bottom, right, top.</param>
    /// <param name="uv">The quad's edges in the glyph picture.</param>
    /// <param name="color">Colour of all corners.</param>
    private static void Fill(Span<UiVertex> quad, Vector4 box, Vector4 uv, Color32 color)
    {
        quad[0] = Vertex(box.X, box.W, uv.X, uv.W, color);
        quad[1] = Vertex(box.Z, box.W, uv.Z, uv.W, color);
        quad[2] = Vertex(box.Z, box.Y, uv.Z, uv.Y, color);
        quad[3] = Vertex(box.X, box.Y, uv.X, uv.Y, color);
    }

    private static UiVertex Vertex(float x, float y, float u, float v, Color32 color) => new()
    {
        Position = new Vector3(x, y, 0),
        Color = color,
        Uv0 = new Vector4(u, v, 0, 0),
    };
}
