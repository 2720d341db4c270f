/*
 * Pages through data by moving a fixed set of cells along a content area that is as long as all
 * pages together. OnCreated clones the cells; the owner then sets LoopItemRefreshData and
 * DataCount and calls BuildLayout, which sizes the content and fills the first cells. After that,
 * ChangePage and drags set _target, OnUpdate eases Progress towards it, and the scroll view's
 * change event makes PlaceCells move and refill cells. _pageCount is the count at the last build,
 * whereas DataCount may already be newer.
 */
using System.Numerics;
using Hearth;

/// <summary>A pager that shows any number of pages in a few reused cells. Vertical pages run from top to bottom.</summary>
[ScriptVisible]
public class ScrollPageEx : Behaviour, IBeginDragHandler, IEndDragHandler
{
    private const float StartDelay = 0.1f;
    private const float SmoothSpeed = 4;

    /// <summary>A drag turns the page if it covers about a page's length divided by this.</summary>
    private const float Sensitivity = 4;
    /// <summary>
    /// Marks a cell that must be filled; it never equals a real page, as those start at 0.
    /// </summary>
    private const int NoPage = -1;

    /// <summary>
    /// Between two pages parts of both are visible, so a view one page long needs at least 2 cells.
    /// </summary>
    [Stored] public int RealTemplateCellCount;
    [Stored] public RectTransform? CellTemplate;

    /// <summary>Fills a cell with a page; the result is ignored.</summary>
    public Func<SceneObject, int, bool>? LoopItemRefreshData;

    /// <summary>Called with the number of pages and the current one.</summary>
    public Action<int, int>? OnPageChanged;
    public Action? PageChangeAction;

    private readonly List<(RectTransform Rect, int Page)> _cells = [];
    private ScrollView _scroll = null!;
    private Vector2 _cellSize;
    private int _pageCount;
    private int _page;
    private float _target;
    private float _startTime;
    private float _dragStart;
    private bool _isDragged;

    /// <summary>
    /// Negative values are ignored, so -1 lasts until the first valid count is set.
    /// </summary>
    public int DataCount { get; set => field = value < 0 ? field : value; } = -1;

    /// <summary>0 at the first page, 1 at the last.</summary>
    private float Progress
    {
        get => _scroll.Vertical ? 1 - _scroll.VerticalPosition : _scroll.HorizontalPosition;
        set => _scroll.MoveAlong(!_scroll.Vertical, _scroll.Vertical ? 1 - value : value);
    }

    /// <summary>Call it after every change of <see cref="DataCount"/>. If the current page no longer exists, the last one is shown.</summary>
    public void BuildLayout()
    {
        // A continued drag would be measured against the old pages.
        _scroll.StopMovement();
        (_isDragged, Progress) = (false, 0);
        _pageCount = Math.Max(DataCount, 0);
        // With page 7 current and 5 pages left, this moves to page 4 and tells the listeners.
        // Without pages ChangePage returns at once and _page is kept.
        ChangePage(Math.Min(_page, _pageCount - 1));
        // ChangePage returns early if the page stays the same, but its position still depends on
        // the new count.
        _target = ScrollViewTools.PagePosition(_page, _pageCount);
        // The data behind a page may have changed even if its index has not, so each cell has to
        // be filled again.
        for (var i = 0; i < _cells.Count; i++)
            _cells[i] = (_cells[i].Rect, NoPage);
        // Vertical content is anchored to both sides of its parent, so a width of 0 here means the
        // parent's width. Five pages of height 400 give a height of 2000.
        _scroll.Content!.SizeDelta = _cellSize * (_scroll.Vertical ? new Vector2(0, _pageCount) : new Vector2(_pageCount, 1));
        _scroll.LayoutHorizontally();
        // Removing the handler first keeps repeated builds from adding it twice.
        _scroll.Changed.Remove(PlaceCells);
        _scroll.Changed.Add(PlaceCells);
        PlaceCells(default);
    }

    public void ChangePage(int page)
    {
        if (_pageCount == 0 || page == _page)
            return;
        _page = Math.Clamp(page, 0, _pageCount - 1);
        _target = ScrollViewTools.PagePosition(_page, _pageCount);
        OnPageChanged?.Invoke(_pageCount, _page);
        PageChangeAction?.Invoke();
    }

    public void OnBeginDrag(PointerEvent pointer) => (_isDragged, _dragStart) = (true, Progress);

    public void OnEndDrag(PointerEvent pointer)
    {
        // BuildLayout ends a running drag, whose release must then not turn a page.
        if (!_isDragged)
            return;
        _isDragged = false;
        var moved = Progress - _dragStart;
        // With 5 pages the limit is 1 / (5 * 4) = 0.05. A drag from 0.50 to 0.56 turns to the next
        // page; one to 0.54 leaves _target alone, and OnUpdate eases back.
        if (MathF.Abs(moved) > 1 / (DataCount * Sensitivity))
            ChangePage(_page + (moved > 0 ? 1 : -1));
    }

    protected override void OnCreated()
    {
        _scroll = GetComponent<ScrollView>()!;
        var content = _scroll.Content!;
        // The size is read once, so resizing the template later has no effect on the cells.
        _cellSize = CellTemplate!.Rect.Size;
        CellTemplate.SceneObject.SetActive(false);
        content.Pivot = ScrollViewTools.TopLeft;
        (content.AnchorMin, content.AnchorMax) = _scroll.Vertical ? (Vector2.UnitY, Vector2.One) : (Vector2.Zero, Vector2.UnitY);
        if (!_scroll.Vertical)
            content.SizeDelta = content.SizeDelta with { Y = 0 };
        for (var i = 0; i < RealTemplateCellCount; i++)
        {
            var cell = Clone(CellTemplate.SceneObject, content.Transform).Transform.Rect!;
            cell.PinAt(_scroll.Vertical ? new Vector2(0.5f, 1) : ScrollViewTools.TopLeft);
            cell.AnchoredPosition = Along(_cellSize[_scroll.Vertical ? 1 : 0] * i);
            _cells.Add((cell, NoPage));
        }
    }

    protected override void OnStart() => _startTime = Application.Clock.Time;

    protected override void OnUpdate()
    {
        if (Application.Clock.Time - _startTime >= StartDelay && !_isDragged && _pageCount > 0)
            Progress = ScrollViewTools.Ease(Progress, _target, Application.Clock.Delta * SmoothSpeed);
    }

    private Vector2 Along(float distance) => _scroll.Vertical ? new Vector2(0, -distance) : new Vector2(distance, 0);

    private void PlaceCells(Vector2 position)
    {
        var place = _scroll.Content!.AnchoredPosition;
        // Content moves up or to the left as the pages advance, so the horizontal sign is flipped
        // to make the distance positive.
        var (scrolled, length) = _scroll.Vertical ? (place.Y, _cellSize.Y) : (-place.X, _cellSize.X);
        // When the content is pulled back beyond the first page, the cells stay as they are.
        if (scrolled < 0 || length <= 0)
            return;

        // Scrolled by 950 with a length of 400, the first page is 2, and three cells show pages 2,
        // 3 and 4.
        var first = (int)(scrolled / length);
        for (var i = 0; i < _cells.Count; i++)
        {
            var (cell, page) = (_cells[i].Rect, first + i);
            cell.SceneObject.SetActive(page < DataCount);
            if (page >= DataCount)
                continue;
            cell.AnchoredPosition = Along(length * first + i * (int)length);
            // Movement within one page refills nothing. Crossing into another page shifts the page
            // of each cell, so the shown ones are filled again.
            if (page == _cells[i].Page)
                continue;
            // The page is recorded even if there is no delegate or the fill fails, so it is not
            // tried again while the cell keeps this page. The delegate therefore has to be set
            // before BuildLayout.
            _cells[i] = (cell, page);
            if (LoopItemRefreshData is { } fill)
                Guard.Run(static (fill, entry) => fill(entry.SceneObject, entry.Page), fill, (cell.SceneObject, Page: page));
        }
    }
}
