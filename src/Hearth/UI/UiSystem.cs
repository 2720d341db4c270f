namespace Hearth;

/// <summary>Runs the interface's part of a frame: events in two halves, then layout and meshes.</summary>
internal sealed partial class UiSystem
{
    private readonly List<Canvas> _canvases = [];
    private readonly List<Graphic> _waiting = [];
    private readonly List<Graphic> _filling = [];
    private readonly List<Label> _labels = [];
    private readonly List<Label> _rescaled = [];
    private readonly List<RectTransform> _activated = [];
    private bool _followsScreen;
    private int _glyphGeneration;

    public GlyphAtlas Glyphs { get; } = new();

    public Font DefaultFont => field ??= Font.FindDefault();

    public Gui Gui { get; } = new();

    public LayoutQueue Layouts { get; } = new();

    /// <summary>Shared by texts that need the layout only while they fill their mesh.</summary>
    public TextGenerator TextLayout { get; } = new();

    /// <summary>All enabled canvases, even those of inactive cameras.</summary>
    public List<Canvas> Canvases => _canvases;

    public void Add(Canvas canvas)
    {
        _canvases.Add(canvas);
        if (_followsScreen)
            return;
        _followsScreen = true;
        Application.Screen.Resized += PlaceCanvases;
    }

    public void Remove(Canvas canvas)
    {
        _canvases.Remove(canvas);
        canvas.Refresh();
    }

    /// <summary>Makes a graphic fill its mesh in this frame's interface step.</summary>
    public void Add(Graphic graphic) => _waiting.Add(graphic);

    public void Add(Label label) => _labels.Add(label);

    public void Remove(Label label) => _labels.Remove(label);

    /// <summary>Redraws the texts of a root canvas whose scale has changed.</summary>
    public void MarkTexts(Canvas root)
    {
        foreach (var label in _labels)
            if (label.Canvas?.Root == root)
                label.OnNewGlyphPicture();
    }

    /// <summary>Refills a label's mesh once its new scale has settled.</summary>
    public void WaitForSteadyScale(Label label) => _rescaled.Add(label);

    /// <summary>Sends one resize callback to an object that was activated under a canvas.</summary>
    public void TellResizedLater(RectTransform rect) => _activated.Add(rect);

    public void LayoutAndMeshes()
    {
        PlaceCanvases();
        TellActivated();
        Layouts.RebuildWaiting();
        for (var i = _rescaled.Count - 1; i >= 0; i--)
            if (_rescaled[i].TakeSteadyScale())
                _rescaled.RemoveAt(i);
        FillMeshes();
        for (var i = 0; i < _canvases.Count; i++)
            Guard.Run(static canvas => canvas.Refresh(), _canvases[i]);
        Glyphs.Apply();
    }

    private void PlaceCanvases()
    {
        for (var i = 0; i < _canvases.Count; i++)
        {
            if (!_canvases[i].IsRoot)
                continue;
            _canvases[i].GetComponent<CanvasScaler>()?.Apply();
            _canvases[i].Place();
        }
    }

    private void TellActivated()
    {
        for (var i = 0; i < _activated.Count; i++)
            if (_activated[i] is { IsRunning: true, Canvas: not null } rect)
                rect.TellResized();
        _activated.Clear();
    }

    /// <summary>Fills outdated meshes in rounds: filling one may outdate others, and a new glyph picture outdates all texts.</summary>
    private void FillMeshes()
    {
        const int mostRounds = 8;
        for (var i = 0; i < mostRounds && (_waiting.Count > 0 || _glyphGeneration != Glyphs.Generation); i++)
        {
            if (_glyphGeneration != Glyphs.Generation)
            {
                _glyphGeneration = Glyphs.Generation;
                foreach (var label in _labels)
                    label.OnNewGlyphPicture();
            }
            _filling.AddRange(_waiting);
            _waiting.Clear();
            foreach (var graphic in _filling)
                graphic.RebuildInTurn();
            _filling.Clear();
        }
    }
}
