/*
 * Paints a five-second film without any scene: each pixel's colour is computed from its place and
 * the time. Draw turns the frame number into progress values for rising, firing, glazing and
 * fading, then finds for each row the half width of the jar or wheel, and colours what lies inside
 * it as a round body before the backdrop. No state is kept between frames, so they can be drawn in
 * any order.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The sample's film: a lump on a wheel rises into a jar, is fired, and comes out glazed.</summary>
public static class PotFilm
{
    public const int Width = 640;
    public const int Height = 360;
    public const int FrameRate = 30;
    public const int FrameCount = 5 * FrameRate;

    /// <summary>Pixels of one unit of the drawing, whose origin is the middle of the wheel's head.</summary>
    private const float Unit = Height * 0.56f;

    private const float JarHeight = 1.05f;

    /// <summary>The film's sound, as a WAV file.</summary>
    public static byte[] Sound() =>
        (Sources.Wet(2, 9) * 0.5f + (2.1f, Sources.Breath(200, 700, 1.4f, 0.8f)) + (2.2f, Sources.Crackle(1.3f, 40) * 0.6f)
        + (3.5f, Sources.Clay(523, 1, 0.7f)) + (3.7f, Sources.Clay(784, 1.2f, 0.7f))).Level(0.4f).ToWav();

    /// <param name="pixels">Rows from the top.</param>
    public static void Draw(int frame, Color32[] pixels)
    {
        var time = frame / (float)FrameRate;
        var risen = Noise.Soft((time - 0.2f) / 1.9f);
        var heat = Noise.Soft((time - 2.1f) / 0.6f) * Noise.Soft((3.9f - time) / 0.7f);
        var glazed = Noise.Soft((time - 2.7f) / 1.1f);
        // The 5 is the film's length in seconds and has to agree with FrameCount.
        var shown = Noise.Soft(time / 0.4f) * Noise.Soft((5 - time) / 0.4f);
        for (var row = 0; row < Height; row++)
        {
            var y = (Height * 0.78f - row) / Unit;
            var radius = y >= 0 ? JarRadius(y, risen) : WheelRadius(y);
            for (var column = 0; column < Width; column++)
            {
                var x = (column - Width / 2f) / Unit;
                var color = Backdrop(x, y, heat);
                // Cover is the distance inside the outline in pixels, so a pixel 0.3 inside takes
                // 30% of the surface's colour, which smooths the edge. A radius of 0 never passes,
                // which also keeps x / radius from dividing by zero.
                if ((radius - Math.Abs(x)) * Unit is > 0 and var cover)
                    color = Color.Lerp(color, Surface(x / radius, y, time, glazed, heat), cover);
                pixels[row * Width + column] = Color.Lerp(Palette.Ink, color, shown);
            }
        }
    }

    private static float JarRadius(float y, float risen)
    {
        // Share of the current height, which grows from 0.36 to JarHeight. From 1 up there is no
        // clay, and the root below would be NaN.
        var part = y / Numbers.Lerp(0.36f, JarHeight, risen);
        if (part >= 1)
            return 0;
        var lump = 0.46f * MathF.Sqrt(1 - part * part);
        // The sine makes the belly, widest at part 0.41 with 0.2 + 0.22 = 0.42. The last term
        // flares the lip above part 5/6.
        var jar = 0.2f + 0.22f * MathF.Sin(Math.Min(part / 0.82f, 1) * MathF.PI) - 0.06f * Noise.Soft(part * 2 - 0.8f)
            + 0.08f * Noise.Soft(part * 6 - 5);
        return Numbers.Lerp(lump, jar, Noise.Soft(risen * 1.4f - 0.4f));
    }

    private static float WheelRadius(float y) => y > -0.08f ? 0.66f + y * 0.4f : 0.12f + 0.3f * MathF.Exp((y + 0.08f) * 22);

    private static Color Backdrop(float x, float y, float heat)
    {
        var near = Noise.Soft(1 - new Vector2(x * 0.8f, y - 0.5f).Length() / 1.5f);
        return Color.Lerp(Palette.Ink, Color.Lerp(Palette.Plum, Palette.Ember, heat), near * (0.55f + 0.25f * heat));
    }

    /// <param name="across">Place from edge to edge, -1 to 1.</param>
    private static Color Surface(float across, float y, float time, float glazed, float heat)
    {
        var angle = MathF.Asin(Math.Clamp(across, -1, 1));
        // Marks follow this angle and slow down with the wheel, while light and shine use the
        // unturned one and stay in place.
        var turned = angle + 16 * (1 - MathF.Exp(-time * 0.55f));
        // Lower edge of the glaze: it starts at the jar's top and sinks to about 0.5. Whole
        // multiples of the angle let the drips join up all the way round.
        var drips = JarHeight - glazed * (0.55f + 0.07f * MathF.Sin(turned * 7) + 0.05f * MathF.Sin(turned * 3));
        var glaze = Noise.Soft((y - drips) * 90);
        var clay = y < 0 ? Color.Lerp(Palette.Ash, Palette.Cobalt, Noise.Soft(MathF.Sin(turned * 6) * 8 - 6) * Noise.Soft((y + 0.08f) * 90))
            : Color.Lerp(Palette.Terracotta, Palette.Cream, 0.05f + 0.05f * MathF.Sin(y * 70 + turned));
        var lit = Color.Lerp(Palette.Ink, Color.Lerp(clay, Palette.Celadon, glaze), 0.4f + 0.6f * Math.Max(MathF.Cos(angle + 0.55f), 0));
        var shine = glaze * 0.6f * MathF.Exp(-30 * (angle + 0.55f) * (angle + 0.55f));
        return Color.Lerp(Color.Lerp(lit, Palette.Cream, shine), Palette.Ember, y < 0 ? 0 : heat * 0.6f);
    }
}
