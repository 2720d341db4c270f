/*
 * Collects the active children of the grid as pages and eases the scroll view to the chosen one in
 * each frame without a drag. The arrow methods and the end of a drag choose a page through
 * SetCurrentPageIndex, which stores the target that OnUpdate follows.
 */
using Hearth;

/// <summary>A pager that eases to the nearest child of a grid after a drag.</summary>
[ScriptVisible]
public class ScrollViewCenter : Behaviour, IBeginDragHandler, IEndDragHandler
{
    [Stored] public float scrollSpeed = 8;
    [Stored] public Transform? UIGrid;

    private readonly HashSet<Transform> _pages = [];
    private int _page;
    private float _target;
    private bool _isDragged;

    private ScrollView Scroll => field ??= GetComponent<ScrollView>()!;

    /// <summary>
    /// Repeated calls add new children without counting known ones twice; pages are never taken
    /// out.
    /// </summary>
    public void InitPageArray() => _pages.UnionWith(UIGrid?.ActiveChildren() ?? []);

    public void ToLeft()
    {
        if (_page >= 1)
            SetCurrentPageIndex(_page - 1);
    }

    public void ToRight()
    {
        if (_page < _pages.Count - 1)
            SetCurrentPageIndex(_page + 1);
    }

    public int GetCurrentPageIndex() => _page;

    /// <summary>
    /// The index is not checked here; callers in this class keep it in range. The target uses the
    /// present page count, so it must be set again after pages are added.
    /// </summary>
    public void SetCurrentPageIndex(int index) => (_page, _target) = (index, ScrollViewTools.PagePosition(index, _pages.Count));

    public int GetTotalPages() => _pages.Count;

    public void OnBeginDrag(PointerEvent pointer) => _isDragged = true;

    public void OnEndDrag(PointerEvent pointer)
    {
        _isDragged = false;
        if (_pages.Count == 0)
            return;
        // Halfway between two pages, the earlier one wins.
        var nearest = (int)MathF.Ceiling(Scroll.PositionAlong(Scroll.Horizontal) * (_pages.Count - 1) - 0.5f);
        // With 5 pages, position 0.375 gives Ceiling(1.5 - 0.5) = 1 and 0.4 gives Ceiling(1.1) =
        // 2. Clamping covers positions beyond either end.
        SetCurrentPageIndex(Math.Clamp(nearest, 0, _pages.Count - 1));
    }

    protected override void OnStart() => InitPageArray();

    protected override void OnUpdate()
    {
        if (_isDragged || !(Scroll.Horizontal || Scroll.Vertical))
            return;
        var now = Scroll.PositionAlong(Scroll.Horizontal);
        Scroll.MoveAlong(Scroll.Horizontal, ScrollViewTools.Ease(now, _target, scrollSpeed * Application.Clock.Delta));
    }
}
