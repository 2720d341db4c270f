using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Shows a text.</summary>
/// <remarks>The mesh is the layout's vertex list: character k owns vertices 4k to 4k + 3, from the top left clockwise.</remarks>
public class Label : Graphic, ILayoutElement
{
    private TextSettings _settings = new() { Color = Color.White };
    private string _text = "";
    private float? _preferredWidth;
    private (float ForWidth, float Height)? _preferredHeight;
    private TextGenerator? _generator;
    private SteadyScale _scale = new();
    private (int Picture, float Scale) _filledFor;

    [Stored]
    public virtual string Text
    {
        get => _text;
        set
        {
            value ??= "";
            if (_text == value)
                return;
            _text = value;
            MarkTextDirty();
        }
    }

    /// <summary>None = the default font, which reading then gives.</summary>
    [Stored]
    public Font Font
    {
        get => _settings.Font ?? Font.Default;
        set => Write(_settings with { Font = value });
    }

    [Stored]
    public float FontSize
    {
        get => _settings.FontSize;
        set => Write(_settings with { FontSize = Math.Max(value, 1) });
    }

    [Stored]
    public FontStyle FontStyle
    {
        get => _settings.Style;
        set => Write(_settings with { Style = value });
    }

    [Stored]
    public TextAnchor Anchor
    {
        get => _settings.Anchor;
        set => Write(_settings with { Anchor = value });
    }

    [Stored]
    public float LineSpacing
    {
        get => _settings.LineSpacing;
        set => Write(_settings with { LineSpacing = value });
    }

    [Stored]
    public bool RichText
    {
        get => _settings.RichText;
        set => Write(_settings with { RichText = value });
    }

    /// <summary>Breaks lines at the rectangle's width; else they run on.</summary>
    [Stored]
    public bool Wrap
    {
        get => _settings.Wrap;
        set => Write(_settings with { Wrap = value });
    }

    /// <summary>Leaves out the lines that do not fit into the rectangle's height.</summary>
    [Stored]
    public bool CutOff
    {
        get => _settings.CutOff;
        set => Write(_settings with { CutOff = value });
    }

    /// <summary>Takes the largest size between the two below that fits the rectangle.</summary>
    [Stored]
    public bool BestFit
    {
        get => _settings.BestFit;
        set => Write(_settings with { BestFit = value });
    }

    [Stored]
    public float BestFitMinSize
    {
        get => _settings.BestFitMinSize;
        set => Write(_settings with { BestFitMinSize = value });
    }

    [Stored]
    public float BestFitMaxSize
    {
        get => _settings.BestFitMaxSize;
        set => Write(_settings with { BestFitMaxSize = value });
    }

    /// <summary>Drawn pixels for one unit; layouts are scaled by it, and dividing undoes that.</summary>
    public float PixelsPerUnit => (Rect.Canvas?.ScaleFactor ?? 1) * _scale.Value;

    public override Texture? MainTexture => Application.UI.Glyphs.Texture;

    /// <summary>Width on one line, in units.</summary>
    public virtual float PreferredWidth
    {
        get
        {
            _preferredWidth ??= SharedLayout.PreferredWidth(ShownText, SettingsFor(Vector2.Zero)) / PixelsPerUnit;
            return _preferredWidth.Value;
        }
    }

    /// <summary>Height at the rectangle's present width, in units.</summary>
    public virtual float PreferredHeight
    {
        get
        {
            var width = Rect.Rect.Width;
            if (_preferredHeight is { } known && known.ForWidth == width)
                return known.Height;
            var height = SharedLayout.PreferredHeight(ShownText, SettingsFor(new Vector2(width, 0))) / PixelsPerUnit;
            _preferredHeight = (width, height);
            return height;
        }
    }

    internal override PixelFit PixelFit => PixelFit.Whole;

    /// <summary>What is laid out, for texts that write something else than they were given.</summary>
    protected virtual string ShownText => Text;

    /// <summary>For texts that build their own mesh: a layout that keeps its result from one fill to the next.</summary>
    protected TextGenerator Generator => _generator ??= new TextGenerator();

    /// <summary>While set, a new glyph picture does not make this text fill its mesh again.</summary>
    protected bool IgnoresNewGlyphPicture { get; set; }

    private static TextGenerator SharedLayout => Application.UI.TextLayout;

    /// <summary>All that a layout of this text needs, for a rectangle of any size.</summary>
    public TextSettings SettingsFor(Vector2 extent) => _settings with
    {
        Color = Color,
        Extent = extent,
        Pivot = Rect.Pivot,
        ScaleFactor = PixelsPerUnit,
    };

    public override void MarkAllDirty()
    {
        ForgetSizes();
        base.MarkAllDirty();
    }

    protected override void FillMesh(UiMesh mesh)
    {
        SharedLayout.Run(ShownText, SettingsFor(Rect.Rect.Size));
        mesh.AddQuads(CollectionsMarshal.AsSpan(SharedLayout.VertexList), 1 / PixelsPerUnit);
        _filledFor = (Application.UI.Glyphs.Generation, PixelsPerUnit);
    }

    protected internal override void OnEnabled()
    {
        Application.UI.Add(this);
        ForgetSizes();
        CatchUp();
        base.OnEnabled();
    }

    internal override void OnAncestorsChanged() => CatchUp();

    protected internal override void OnDisabled()
    {
        Application.UI.Remove(this);
        base.OnDisabled();
    }

    internal override void OnDrawn(float scale)
    {
        if (_scale.Follow(scale))
            Application.UI.WaitForSteadyScale(this);
    }

    /// <summary>Asked once per frame while the label is drawn at a new scale.</summary>
    /// <returns>False as long as the scale may still change.</returns>
    internal bool TakeSteadyScale()
    {
        if (!_scale.TryTake())
            return false;
        MarkMeshDirty();
        return true;
    }

    /// <summary>Glyphs lie elsewhere, or have to be drawn at another size.</summary>
    internal void OnNewGlyphPicture()
    {
        if (!IgnoresNewGlyphPicture)
            MarkMeshDirty();
    }

    /// <summary>While it was away, the glyph picture may have started anew; and another canvas may have another scale.</summary>
    private void CatchUp()
    {
        if (_filledFor != (Application.UI.Glyphs.Generation, PixelsPerUnit))
            OnNewGlyphPicture();
    }

    private void Write(TextSettings settings)
    {
        if (_settings == settings)
            return;
        _settings = settings;
        MarkTextDirty();
    }

    private void MarkTextDirty()
    {
        ForgetSizes();
        MarkMeshDirty();
        MarkLayoutDirty();
    }

    private void ForgetSizes()
    {
        _preferredWidth = null;
        _preferredHeight = null;
    }
}
