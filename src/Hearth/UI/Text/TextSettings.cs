using System.Numerics;

namespace Hearth;

/// <summary>Where a text stands in its rectangle; the numbers are those of templates.</summary>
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

/// <summary>All that the layout of a text depends on beside its characters.</summary>
public record struct TextSettings()
{
    /// <summary>None = the default font.</summary>
    public Font? Font { get; set; }

    public float FontSize { get; set; } = 16;

    public FontStyle Style { get; set; }

    public Color Color { get; set; } = Color.White;

    public TextAnchor Anchor { get; set; }

    /// <summary>Distance of lines as a multiple of the font's own.</summary>
    public float LineSpacing { get; set; } = 1;

    public bool RichText { get; set; } = true;

    /// <summary>Breaks lines at the extent's width; else they run on.</summary>
    public bool Wrap { get; set; } = true;

    /// <summary>Leaves out the lines that do not fit into the extent's height, but never the first.</summary>
    public bool CutOff { get; set; }

    /// <summary>Takes the largest size between the two below that fits the extent.</summary>
    public bool BestFit { get; set; }

    public float BestFitMinSize { get; set; } = 10;

    public float BestFitMaxSize { get; set; } = 40;

    /// <summary>Size of the rectangle in units, before the scale factor.</summary>
    public Vector2 Extent { get; set; }

    /// <summary>Point of the rectangle that positions are relative to.</summary>
    public Vector2 Pivot { get; set; }

    /// <summary>Pixels for one unit: glyphs are drawn at this scale, and all results are multiplied by it.</summary>
    public float ScaleFactor { get; set; } = 1;
}
