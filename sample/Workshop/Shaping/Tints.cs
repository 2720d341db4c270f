/*
 * Holds fixed scenery colours and mixes any colour towards one of two palette colours. Lighter
 * takes the direction from the sign of part and the share from its size: 0.25 goes a quarter of
 * the way to Palette.Cream, -0.25 a quarter of the way to Palette.Ink, and 0 keeps the colour. The
 * fields need nothing from Palette, but Lighter does, so a palette that cannot load fails there.
 */
using Hearth;

namespace Workshop;

/// <summary>Colours of the scenery, between those of the palette. All are quieter than the figures' glazes.</summary>
internal static class Tints
{
    public static readonly Color32 Grass = new(140, 180, 124);
    public static readonly Color32 SunnyGrass = new(178, 194, 122);
    public static readonly Color32 DeepGrass = new(108, 160, 120);
    public static readonly Color32 Pine = new(74, 132, 116);
    public static readonly Color32 Lime = new(156, 186, 104);
    public static readonly Color32 Blossom = new(236, 170, 164);
    public static readonly Color32 Amber = new(232, 172, 84);
    public static readonly Color32 Bark = new(138, 88, 66);
    public static readonly Color32 Wood = new(176, 138, 104);
    public static readonly Color32 Sand = new(222, 184, 140);
    public static readonly Color32 Plaster = new(238, 222, 196);
    public static readonly Color32 Stone = new(206, 194, 174);
    public static readonly Color32 Brick = new(172, 78, 56);
    public static readonly Color32 Soot = new(72, 52, 60);
    public static readonly Color32 FarHills = new(84, 128, 140);
    public static readonly Color32 Lake = new(92, 146, 176);

    /// <param name="part">Share of cream; less than 0 for ink.</param>
    public static Color32 Lighter(Color32 color, float part) => Color.Lerp(color, part < 0 ? Palette.Ink : Palette.Cream, Math.Abs(part));
}
