using System.Numerics;

namespace Hearth;

/// <summary>One line of a text layout; positions are scaled and relative to the pivot, with y upwards.</summary>
public readonly record struct TextLine(int Start, int End, float Left, float Width, float Top, float Bottom, float Baseline);

/// <summary>Lays out a text into four vertices per character, kept until the next run.</summary>
/// <remarks>The corners are top-left, top-right, bottom-right, bottom-left. Invisible characters, such as tags and line
/// breaks, have size zero at the pen's position; blanks keep their width.</remarks>
public sealed partial class TextGenerator
{
    /// <summary>Most characters in a layout; no screen has room for more.</summary>
    private const int LongestText = 16_000;

    private readonly List<TextLine> _lines = [];
    private readonly List<UiVertex> _vertices = [];
    private TextSettings _settings;
    private string _text = "";
    private Vector2 _size;

    public IReadOnlyList<UiVertex> Vertices => _vertices;

    internal List<UiVertex> VertexList => _vertices;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>Number of characters before the text was cut off, including tags.</summary>
    public int VisibleCharacters => _vertices.Count / 4;

    /// <summary>Scaled size of all lines of the last run.</summary>
    public Vector2 Size => _size;

    /// <summary>Font size in units; differs from the settings only with best fit.</summary>
    public float FontSize { get; private set; }

    public void Run(string text, in TextSettings settings)
    {
        Arrange(text, settings, settings.Wrap ? settings.Extent.X : float.PositiveInfinity);
        FillVertices();
    }

    /// <summary>Scaled width of the text without line breaks at the edge.</summary>
    public float PreferredWidth(string text, in TextSettings settings)
    {
        Arrange(text, settings with { BestFit = false, CutOff = false }, float.PositiveInfinity);
        return _size.X;
    }

    /// <summary>Scaled height of the text at the extent's width; 0 = unlimited width.</summary>
    public float PreferredHeight(string text, in TextSettings settings)
    {
        var width = settings.Wrap && settings.Extent.X > 0 ? settings.Extent.X : float.PositiveInfinity;
        Arrange(text, settings with { BestFit = false, CutOff = false }, width);
        return _size.Y;
    }

    /// <summary>Scaled distance from the pivot to the pen before a character of the last run.</summary>
    public float PenAt(int character)
    {
        if (_lines.Count == 0)
            return 0;
        var line = _lines[LineAt(character)];
        return line.Left + (character < line.End ? _cells[character].Pen : line.Width);
    }

    /// <summary>Index of the line with a character; the text's end belongs to the last line.</summary>
    public int LineAt(int character)
    {
        for (var i = 0; i < _lines.Count; i++)
            if (character < _lines[i].End)
                return i;
        return Math.Max(_lines.Count - 1, 0);
    }

    private void Arrange(string text, in TextSettings settings, float width)
    {
        _text = text.Length <= LongestText ? text : text[..LongestText];
        _settings = settings;
        _vertices.Clear();
        FontSize = settings.FontSize;
        _richText.Split(_text, settings.RichText, settings.Style, settings.FontSize, settings.Color, _runs);
        if (settings.BestFit)
            FontSize = FindBestSize(width);
        ArrangeAt(FontSize / settings.FontSize, width);
    }

    private void ArrangeAt(float growth, float width)
    {
        Measure(growth * _settings.ScaleFactor);
        BreakLines(width * _settings.ScaleFactor);
        PlaceLines();
    }

    private float FindBestSize(float width)
    {
        var (low, high) = ((int)_settings.BestFitMinSize, (int)_settings.BestFitMaxSize);
        var room = _settings.Extent * _settings.ScaleFactor + new Vector2(Tolerance);
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            ArrangeAt(middle / _settings.FontSize, width);
            if (_size.X <= room.X && _size.Y <= room.Y && !_brokeWord)
                low = middle;
            else
                high = middle - 1;
        }
        return Math.Max(low, 1);
    }
}
