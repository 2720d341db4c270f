using System.Numerics;

namespace Hearth;

/// <summary>Position of a text in its rectangle; templates store the numbers.</summary>
public enum TextAnchor
{
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
}

/// <summary>Everything that the layout of a text depends on, except its characters.</summary>
public record struct TextSettings()
{
    /// <summary>The font; null = the default one.</summary>
    public Font? Font { get; set; }

    public float FontSize { get; set; } = 16;

    public FontStyle Style { get; set; }

    public Color Color { get; set; } = Color.White;

    public TextAnchor Anchor { get; set; }

    /// <summary>Distance between lines, as a multiple of the font's own.</summary>
    public float LineSpacing { get; set; } = 1;

    public bool RichText { get; set; } = true;

    /// <summary>Whether lines break at the extent's width.</summary>
    public bool Wrap { get; set; } = true;

    /// <summary>Whether lines that exceed the extent's height are left out; the first line always stays.</summary>
    public bool CutOff { get; set; }

    /// <summary>Whether to use the largest size from <see cref="BestFitMinSize"/> to <see cref="BestFitMaxSize"/> that fits.</summary>
    public bool BestFit { get; set; }

    public float BestFitMinSize { get; set; } = 10;

    public float BestFitMaxSize { get; set; } = 40;

    /// <summary>Size of the rectangle in units, before the scale factor.</summary>
    public Vector2 Extent { get; set; }

    /// <summary>The point of the rectangle to which positions are relative.</summary>
    public Vector2 Pivot { get; set; }

    /// <summary>Pixels per unit: glyphs are drawn at this scale, and all results are multiplied by it.</summary>
    public float ScaleFactor { get; set; } = 1;
}
