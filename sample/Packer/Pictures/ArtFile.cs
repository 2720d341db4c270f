/*
 * Loads interface art as a Texture together with its scale, border and pivot. Read sends anything
 * but SVG straight to Decode; an SVG is loaded twice, as XML for its data attributes and through
 * Skia for the drawing, which Draw turns into pixels. Failures surface as a PackMistake that
 * starts with the file's name.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Xml.Linq;
using Hearth;
using SkiaSharp;
using Svg.Skia;

namespace Packer.Pictures;

/// <summary>One drawn piece of interface art, with what its file says about its use.</summary>
/// <remarks>An SVG may have data-border="left bottom right top", the widths that do not stretch, and data-pivot="x y".</remarks>
internal sealed record ArtFile(Texture Picture, float Scale, Vector4 Border, Vector2? Pivot)
{
    /// <summary>Pixels per interface unit at which vector art is drawn.</summary>
    private const float SvgScale = 2;

    public static ArtFile Read(string path)
    {
        if (!path.EndsWith(".svg", StringComparison.OrdinalIgnoreCase))
            return Decode(path, File.ReadAllBytes(path));
        using var svg = new SKSvg();
        try
        {
            var root = XDocument.Load(path).Root!;
            using var drawing = svg.Load(path) ?? throw Damaged(path, "nothing to draw");
            return new ArtFile(Draw(drawing), SvgScale, ReadBorder(root), ReadPivot(root));
        }
        catch (Exception failure) when (failure is not PackMistake)
        {
            throw Damaged(path, failure.Message);
        }
    }

    /// <summary>
    /// The path only serves the message. Bitmaps get scale 1, no border and no pivot.
    /// </summary>
    public static ArtFile Decode(string path, byte[] file)
    {
        var picture = new Texture(1, 1);
        return picture.Decode(file) ? new ArtFile(picture, 1, default, null) : throw Damaged(path, "no picture");
    }

    private static Texture Draw(SKPicture drawing)
    {
        // Sizes are rounded up so that no edge is cut: a width of 24.3 gives 48.6 and so 49
        // pixels.
        var (width, height) = ((int)MathF.Ceiling(drawing.CullRect.Width * SvgScale), (int)MathF.Ceiling(drawing.CullRect.Height * SvgScale));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(SvgScale);
        // Moves the drawing's upper left corner to pixel (0, 0), as its bounds need not start
        // there.
        surface.Canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
        surface.Canvas.DrawPicture(drawing);

        var texture = new Texture(width, height);
        var straight = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var pixels = new SKBitmap(straight);
        // Reading into an unpremultiplied layout makes Skia divide the colors by alpha: (128, 128,
        // 128, 128) becomes (255, 255, 255, 128).
        surface.ReadPixels(straight, pixels.GetPixels(), straight.RowBytes, 0, 0);
        var rows = MemoryMarshal.Cast<byte, Color32>(pixels.GetPixelSpan());
        // Skia's first row is the top one and goes last in the texture; with a height of 3, row 0
        // lands at 2 * width.
        for (var y = 0; y < height; y++)
            rows.Slice(y * width, width).CopyTo(texture.Pixels.AsSpan((height - 1 - y) * width));
        return texture;
    }

    /// <summary>
    /// Borders are scaled to the drawn pixels, so "4 4 4 4" gives 8 on each side. Any other count
    /// of numbers means no border.
    /// </summary>
    private static Vector4 ReadBorder(XElement root) =>
        Numbers(root, "data-border") is [var left, var bottom, var right, var top] ? new Vector4(left, bottom, right, top) * SvgScale : default;

    private static Vector2? ReadPivot(XElement root) => Numbers(root, "data-pivot") is [var x, var y] ? new Vector2(x, y) : null;

    /// <summary>
    /// A missing attribute gives an empty array, which matches neither pattern above.
    /// </summary>
    private static float[] Numbers(XElement root, string attribute) => ((string?)root.Attribute(attribute) ?? "")
        .Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(number => float.Parse(number, CultureInfo.InvariantCulture))
        .ToArray();

    private static PackMistake Damaged(string path, string fault) => new($"{Path.GetFileName(path)}: {fault}");
}
