/*
 * Converts between encoded pictures and the bottom-up pixel arrays that textures hold, using
 * SkiaSharp. Decode checks the size in the header before it allocates, lets Fill write the pixels,
 * then turns the rows over with FlipRows. EncodePng flips a copy and encodes that. No state is
 * kept between calls.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Hearth;

/// <summary>Decodes PNG, JPEG and WebP pictures, and encodes PNG. Rows run from the top in files, from the bottom in textures.</summary>
internal static class PictureCodec
{
    /// <summary>Reads only the header. Null if the bytes are no picture, or one too large.</summary>
    public static (int Width, int Height)? ReadSize(ReadOnlySpan<byte> picture)
    {
        using var data = SKData.CreateCopy(picture);
        using var codec = SKCodec.Create(data);
        return codec is not null && IsSensible(codec.Info) ? (codec.Info.Width, codec.Info.Height) : null;
    }

    /// <summary>Null if the bytes are no picture, or one too large.</summary>
    public static (int Width, int Height, Color32[] Pixels)? Decode(ReadOnlySpan<byte> picture)
    {
        using var data = SKData.CreateCopy(picture);
        using var codec = SKCodec.Create(data);
        if (codec is null || !IsSensible(codec.Info))
            return null;
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        // IsSensible has bounded both sides, so the product is at most 8192 * 8192 = 67,108,864
        // and cannot overflow an int.
        var pixels = new Color32[width * height];
        if (!Fill(codec, info, pixels))
            return null;
        FlipRows(pixels, width, height);
        return (width, height, pixels);
    }

    public static byte[] EncodePng(int width, int height, ReadOnlySpan<Color32> pixels)
    {
        // FlipRows works in place, so the copy keeps the caller's pixels in their order.
        var flipped = pixels.ToArray();
        FlipRows(flipped, width, height);
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(flipped.AsSpan()));
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    public static void FlipRows(Span<Color32> pixels, int width, int height)
    {
        var row = new Color32[width];
        // Swaps rows from both ends inwards: with height 5, rows 0 and 4 and then 1 and 3 change
        // places, while row 2 stays.
        for (var y = 0; y < height / 2; y++)
        {
            var lower = pixels.Slice(y * width, width);
            var upper = pixels.Slice((height - 1 - y) * width, width);
            lower.CopyTo(row);
            upper.CopyTo(lower);
            row.CopyTo(upper);
        }
    }

    private static bool IsSensible(SKImageInfo info) =>
        info.Width is > 0 and <= Texture.LargestSide && info.Height is > 0 and <= Texture.LargestSide;

    private static unsafe bool Fill(SKCodec codec, SKImageInfo info, Color32[] pixels)
    {
        // Pinned, so that the garbage collector cannot move the array while native code writes to
        // it. A picture that ends too early still counts as decoded.
        fixed (Color32* start = pixels)
            return codec.GetPixels(info, (nint)start) is SKCodecResult.Success or SKCodecResult.IncompleteInput;
    }
}
