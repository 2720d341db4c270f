using System.Numerics;
using Hearth;

/// <summary>Shows any number of entries with a few reused objects; a callback fills them.</summary>
/// <remarks>
/// Its object needs a scroll view whose content has one child, the template entry. Lines of entries run across the scrolling
/// direction; when a line leaves the view, its objects are reused for the next line that enters.
/// </remarks>
[ScriptVisible]
public partial class ScrollViewEx : Behaviour
{
    /// <summary>Fills an object with an entry, counted from 0; the last line may request more entries than there are.</summary>
    public delegate bool RefreshData(SceneObject cell, int index);

    /// <summary>Entries per line in a list that scrolls sideways.</summary>
    [Stored] public int rowNum = 1;

    /// <summary>Entries per line in a list that scrolls up and down.</summary>
    [Stored] public int colNum = 1;
    [Stored] public Vector2 spacing;

    /// <summary>Minimum number of objects.</summary>
    [Stored] public int poolSize;

    public RefreshData? LoopItemRefreshData;

    /// <summary>Objects by the index of their entry.</summary>
    private readonly Dictionary<int, RectTransform> _cells = [];
    private readonly ListSpan _span = new();
    private ScrollView? _view;
    private RectTransform? _content;
    private RectTransform? _model;
    private UIMaskEffect? _effects;
    private Vector2 _oldPosition;
    private int _dataCount = -1;
    private int _lastTarget = -1;
    private bool _ordersSiblings;
    private bool _scrollsExactly;
    private bool _clipsEffects;

    /// <summary>Setting it rebuilds the list from its beginning.</summary>
    public int dataCount
    {
        get => _dataCount;
        set
        {
            if (_view is null && !Init())
                return;
            _dataCount = value;
            if (value > 0)
            {
                (rowNum, colNum) = (Math.Max(rowNum, 1), Math.Max(colNum, 1));
                Rebuild(makesNew: true);
                return;
            }
            DestroyCells();
            _oldPosition = Vector2.Zero;
        }
    }

    private int PerLine => _span.IsVertical ? colNum : rowNum;

    /// <summary>Fills all objects again after entries have changed.</summary>
    public void ReloadData()
    {
        foreach (var (index, cell) in _cells.ToArray())
            Refresh(cell, index);
    }

    /// <summary>The object of an entry, whose number counts from 1; null while the entry has no object.</summary>
    public SceneObject? GetCellByIdx(int index) => _cells.GetValueOrDefault(index - 1)?.SceneObject;

    public int GetVisualStartIdx() => _span.FirstSeen * PerLine;

    public int GetVisualEndIdx() => _span.LastSeen * PerLine;

    public int GetCellsNum() => _cells.Count;

    /// <param name="force">Whether <paramref name="enable"/> decides; otherwise the list scrolls only if it is longer than its view.</param>
    public void EnabledScroll(bool force, bool enable)
    {
        if (_view is not null)
            _view.Enabled = force ? enable : _dataCount > 0 && _span.ViewLength < _span.CellLength * _span.Lines;
    }

    /// <summary>Sets whether the objects keep the order of their entries among the content's children.</summary>
    public void SetAtOrderValue(bool value) => _ordersSiblings = value;

    /// <summary>Sets whether <see cref="ScrollToItem"/> scrolls even to an entry that is visible at the beginning of the list.</summary>
    public void SetCustomMove(bool value) => _scrollsExactly = value;

    /// <summary>Does nothing; kept for design tools.</summary>
    public void PreviewInit()
    {
    }

    protected override void OnCreated() => Init();

    protected override void OnUpdate()
    {
        if (_view is null || _content is null)
            return;
        if (_clipsEffects || Transform.HasChanged)
        {
            _effects?.UpdateClip();
            _clipsEffects = Transform.HasChanged = false;
        }
        if (_dataCount <= 0 || _span.LengthOf(_view.Viewport.Rect.Size) == _span.ViewLength)
            return;
        Rebuild(makesNew: _lastTarget >= 0);
        if (_lastTarget >= 0)
            ScrollToItem(_lastTarget);
    }

    private bool Init()
    {
        _view = GetComponent<ScrollView>();
        _content = _view?.Content;
        _model = _content is { Transform.ChildCount: > 0 } ? _content.Transform.GetChild(0).Rect : null;
        if (_view is null || _content is null || _model is null)
        {
            GameDebug.LogError("[OnInit]Cannot find cell node.");
            _view = null;
            return false;
        }
        _view.Changed.Remove(OnScrolled);
        _view.Changed.Add(OnScrolled);
        _effects = GetComponent<UIMaskEffect>();
        _contentStart = _content.Transform.LocalPosition;
        _span.IsVertical = _view.Vertical;
        _model.SceneObject.SetActive(false);
        return true;
    }

    private void Rebuild(bool makesNew)
    {
        _oldPosition = _content!.AnchoredPosition;
        _span.CellSize = _model!.Rect.Size + spacing;
        _span.Measure(_view!.Viewport.Rect.Size, _dataCount, PerLine, poolSize);
        _content.AnchorMin = _content.AnchorMax = _content.Pivot = new Vector2(0, 1);
        _content.SizeDelta = _span.ContentSize(_view.Viewport.Rect.Size, spacing);
        _content.AnchoredPosition = Vector2.Zero;
        _view.StopMovement();
        _lastDistance = 0;
        CellNames.Prepare(_span.Lines * PerLine);
        if (makesNew || _cells.Count != _span.CellCount)
        {
            DestroyCells();
            for (var i = 0; i < _span.CellCount; i++)
                AddCell(i);
        }
        else
        {
            ReuseFromStart();
        }
        _clipsEffects = true;
    }

    /// <summary>Moves the objects back to the beginning, and fills them again.</summary>
    private void ReuseFromStart()
    {
        var cells = _cells.Values.ToArray();
        _cells.Clear();
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].AnchoredPosition = _span.PlaceOf(i, PerLine);
            _cells[i] = cells[i];
            Refresh(cells[i], i);
        }
    }

    private void AddCell(int index)
    {
        var cell = Clone(_model!, _content!.Transform);
        cell.AnchorMin = cell.AnchorMax = cell.Pivot = new Vector2(0, 1);
        cell.SizeDelta = _model!.Rect.Size;
        cell.AnchoredPosition = _span.PlaceOf(index, PerLine);
        _cells[index] = cell;
        Refresh(cell, index);
    }

    private void Refresh(RectTransform cell, int index)
    {
        if (!cell.IsAlive())
        {
            GameDebug.LogError("[RefreshCellData]cell is nulll.");
            return;
        }
        cell.SceneObject.Name = CellNames.Of(index);
        var isUsed = index < _span.Lines * PerLine;
        cell.SceneObject.SetActive(isUsed);
        if (isUsed && LoopItemRefreshData is { } fill)
            Guard.Run(static (fill, entry) => fill(entry.SceneObject, entry.Index), fill, (cell.SceneObject, Index: index));
    }

    private void DestroyCells()
    {
        foreach (var cell in _cells.Values)
            DestroyNow(cell.SceneObject);
        _cells.Clear();
    }
}
