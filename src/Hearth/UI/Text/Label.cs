using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Shows a text.</summary>
/// <remarks>Character k has the vertices 4k to 4k + 3 of the mesh, clockwise from the top left.</remarks>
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

    /// <summary>The font; null sets the default one, which is then returned.</summary>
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

    /// <summary>Whether lines break at the rectangle's width.</summary>
    [Stored]
    public bool Wrap
    {
        get => _settings.Wrap;
        set => Write(_settings with { Wrap = value });
    }

    /// <summary>Whether lines that exceed the rectangle's height are left out; the first one always stays.</summary>
    [Stored]
    public bool CutOff
    {
        get => _settings.CutOff;
        set => Write(_settings with { CutOff = value });
    }

    /// <summary>Whether to use the largest size from <see cref="BestFitMinSize"/> to <see cref="BestFitMaxSize"/> that fits.</summary>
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

    /// <summary>Drawn pixels per unit. Layout results are multiplied by it.</summary>
    public float PixelsPerUnit => (Rect.Canvas?.ScaleFactor ?? 1) * _scale.Value;

    public override Texture? MainTexture => Application.UI.Glyphs.Texture;

    /// <summary>Width of the text without line breaks at the edge, in units.</summary>
    public virtual float PreferredWidth
    {
        get
        {
            _preferredWidth ??= SharedLayout.PreferredWidth(ShownText, SettingsFor(Vector2.Zero)) / PixelsPerUnit;
            return _preferredWidth.Value;
        }
    }

    /// <summary>Height at the rectangle's current width, in units.</summary>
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

    /// <summary>The text to lay out, for labels that show something other than <see cref="Text"/>.</summary>
    protected virtual string ShownText => Text;

    /// <summary>The label's own layout, for labels that build their own mesh and need the result later.</summary>
    protected TextGenerator Generator => _generator ??= new TextGenerator();

    /// <summary>If true, the mesh is not filled again when the glyph picture has changed.</summary>
    protected bool IgnoresNewGlyphPicture { get; set; }

    private static TextGenerator SharedLayout => Application.UI.TextLayout;

    /// <summary>The settings for laying out this text in a rectangle of the given size.</summary>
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

    /// <summary>Called once per frame while the label is drawn at a new scale.</summary>
    /// <returns>False while the scale may still change.</returns>
    internal bool TakeSteadyScale()
    {
        if (!_scale.TryTake())
            return false;
        MarkMeshDirty();
        return true;
    }

    /// <summary>Called when glyphs have moved in their texture, or need another size.</summary>
    internal void OnNewGlyphPicture()
    {
        if (!IgnoresNewGlyphPicture)
            MarkMeshDirty();
    }

    /// <summary>While the label was disabled, the glyph picture may have been cleared; and a new canvas may have another scale.</summary>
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
