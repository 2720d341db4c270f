using HarfBuzzSharp;
using SkiaSharp;

namespace Hearth;

/// <summary>One face of a font file: its metrics, glyphs and kerning.</summary>
internal sealed class FontFace
{
    /// <summary>Units per em in the shaper's results.</summary>
    private const int ShapingScale = 1 << 14;

    private static readonly Feature[] _noLigatures = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0)];

    private readonly Dictionary<uint, float> _kerning = [];
    private readonly SKFont _measure;
    private HarfBuzzSharp.Font? _shaper;
    private HarfBuzzSharp.Buffer? _buffer;

    /// <param name="typeface">The typeface, which is never disposed: faces live as long as the process.</param>
    /// <param name="synthesizeBold">Whether outlines are thickened, because the file has no bold face.</param>
    public FontFace(SKTypeface typeface, bool synthesizeBold)
    {
        Typeface = typeface;
        SynthesizeBold = synthesizeBold;
        _measure = new SKFont(typeface, ShapingScale) { LinearMetrics = true, Hinting = SKFontHinting.None };
        var metrics = _measure.Metrics;
        Ascent = -metrics.Ascent / ShapingScale;
        Descent = metrics.Descent / ShapingScale;
    }

    public SKTypeface Typeface { get; }

    public bool SynthesizeBold { get; }

    /// <summary>Height above the baseline, in em.</summary>
    public float Ascent { get; }

    /// <summary>Depth below the baseline, in em, as a positive number.</summary>
    public float Descent { get; }

    public bool Has(int codePoint) => _measure.GetGlyph(codePoint) != 0;

    /// <summary>The glyph of one character, regardless of its neighbours.</summary>
    public Glyph Single(int codePoint)
    {
        var id = _measure.GetGlyph(codePoint);
        Span<float> width = stackalloc float[1];
        Span<SKRect> ink = stackalloc SKRect[1];
        _measure.GetGlyphWidths([id], width, ink);
        return new Glyph(this, [id], [default], width[0] / ShapingScale, ink[0].IsEmpty);
    }

    /// <summary>The glyph of a letter with its marks, placed as the font specifies.</summary>
    public Glyph Cluster(ReadOnlySpan<char> text)
    {
        var buffer = Shape(text);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var ids = new ushort[infos.Length];
        var offsets = new SKPoint[infos.Length];
        var pen = 0;
        for (var i = 0; i < infos.Length; i++)
        {
            ids[i] = (ushort)infos[i].Codepoint;
            offsets[i] = new SKPoint(
                (pen + positions[i].XOffset) / (float)ShapingScale, -positions[i].YOffset / (float)ShapingScale);
            pen += positions[i].XAdvance;
        }
        return new Glyph(this, ids, offsets, pen / (float)ShapingScale);
    }

    /// <summary>Change of the distance between two neighbours, in em; negative = closer.</summary>
    public float Kerning(char left, char right)
    {
        var pair = (uint)left << 16 | right;
        if (_kerning.TryGetValue(pair, out var value))
            return value;
        var positions = Shape([left, right]).GetGlyphPositionSpan();
        var advance = 0;
        foreach (var position in positions)
            advance += position.XAdvance;
        value = advance / (float)ShapingScale - Single(left).Advance - Single(right).Advance;
        return _kerning[pair] = MathF.Abs(value) < 0.001f ? 0 : value;
    }

    private HarfBuzzSharp.Buffer Shape(ReadOnlySpan<char> text)
    {
        _shaper ??= CreateShaper();
        _buffer ??= new HarfBuzzSharp.Buffer();
        _buffer.ClearContents();
        _buffer.AddUtf16(text);
        _buffer.GuessSegmentProperties();
        _shaper.Shape(_buffer, _noLigatures);
        return _buffer;
    }

    private HarfBuzzSharp.Font CreateShaper()
    {
        using var stream = Typeface.OpenStream(out var index);
        using var data = SKData.Create(stream);
        using var blob = new Blob(data.Data, (int)data.Size, MemoryMode.Duplicate);
        using var face = new Face(blob, index);
        var shaper = new HarfBuzzSharp.Font(face);
        shaper.SetFunctionsOpenType();
        shaper.SetScale(ShapingScale, ShapingScale);
        return shaper;
    }
}
