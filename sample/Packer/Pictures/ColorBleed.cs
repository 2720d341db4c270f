/*
 * Spreads colour outwards from visible pixels, one pixel per round, changing the picture in place.
 */
using Hearth;

namespace Packer.Pictures;

/// <summary>Gives clear pixels the colour of their neighbours; without it, smoothing would draw a dark line around shapes.</summary>
internal static class ColorBleed
{
    private const int Rounds = 2;

    public static void Apply(Texture picture)
    {
        var (width, height, pixels) = (picture.Width, picture.Height, picture.Pixels);
        var known = Array.ConvertAll(pixels, pixel => pixel.A > 0);
        for (var round = 0; round < Rounds; round++)
        {
            // The copy limits a round to one step; reading the live array would smear colour along
            // the scan direction.
            var before = (bool[])known.Clone();
            for (var at = 0; at < pixels.Length; at++)
            {
                if (before[at])
                    continue;
                var (x, y) = (at % width, at / width);
                // The first known neighbour wins, in the order left, right, previous row, next
                // row.
                var from = x > 0 && before[at - 1] ? at - 1
                    : x < width - 1 && before[at + 1] ? at + 1
                    : y > 0 && before[at - width] ? at - width
                    : y < height - 1 && before[at + width] ? at + width
                    : -1;
                if (from < 0)
                    continue;
                // Alpha stays 0, so the shape itself does not grow.
                pixels[at] = pixels[from] with { A = 0 };
                known[at] = true;
            }
        }
    }
}
