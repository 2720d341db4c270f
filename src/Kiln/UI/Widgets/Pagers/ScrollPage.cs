/*
 * Turns pages by easing a scroll view towards the position of the current page. OnStart prepares
 * the children, and a drag or a caller then picks the page through ChangePage, which also starts a
 * repeating call of UpdatePosition. A new drag cancels that call, and the end of the drag goes
 * through ChangePage again, which restarts it.
 */
using System.Numerics;
using Hearth;

/// <summary>A pager whose pages are the children of the content; a drag turns one page.</summary>
[ScriptVisible]
public class ScrollPage : Behaviour, IBeginDragHandler, IEndDragHandler
{
    /// <summary>Drag in screen pixels that turns a page.</summary>
    private const float TurningDrag = 50;
    private const float StepSeconds = 0.033f;
    private const float SmallestStep = 0.00001f;

    [Stored] public int CurrentPageIndex = -1;
    [Stored] public float SmoothSpeed = 4;

    // Size of the pages that have no layout element.
    [Stored] public int Width = 300;
    [Stored] public int Height = 300;

    [Stored] public int PageCount;
    [Stored] public bool isHorizontal = true;

    // Kept for the scripts.
    [Stored] public int Sensitivity = 4;
    [Stored] public int SceneObjCount;
    [Stored] public int Spacing;

    /// <summary>Called with the number of pages and the current one.</summary>
    public Action<int, int>? OnPageChanged;
    public Action? PageChangeAction;

    private int _pages;
    private bool _isDragged;
    private Vector2 _dragStart;

    private ScrollView Scroll => field ??= GetComponent<ScrollView>()!;

    public void InitLayout()
    {
        // ChangePage does not use this number; it counts the active children itself.
        PageCount = Scroll.Content!.Transform.ChildCount;
        // Pages that already have a layout element keep their own size.
        foreach (var page in Scroll.Content.Transform.ActiveChildren().Where(page => page.GetComponent<LayoutElement>() is null))
        {
            var element = page.SceneObject.AddComponent<LayoutElement>();
            (element.PreferredWidth, element.PreferredHeight) = (Width, Height);
        }
    }

    public void ChangePage(int page)
    {
        // If no child is active, the count from an earlier call stays in use.
        if (Scroll.Content!.Transform.ActiveChildren().Count() is > 0 and var active)
            _pages = active;
        if (_pages == 0)
            return;

        // This comes before the early return below, because a drag too short to turn the page must
        // still ease back after OnBeginDrag has cancelled the call.
        if (!IsCallPending(nameof(UpdatePosition)))
            CallRepeatedly(nameof(UpdatePosition), 0, StepSeconds);
        // Asking for the current page again calls no listeners, unless that page no longer exists.
        if (page == CurrentPageIndex && page < _pages)
            return;
        (CurrentPageIndex, _isDragged) = (Math.Clamp(page, 0, _pages - 1), false);
        OnPageChanged?.Invoke(_pages, CurrentPageIndex);
        PageChangeAction?.Invoke();
    }

    public void UpdatePosition()
    {
        // ChangePage can restart the repeating call during a drag and then return early. The flag
        // keeps the easing from pulling against the pointer.
        if (_isDragged || _pages == 0)
            return;
        var now = Scroll.PositionAlong(isHorizontal);
        var next = ScrollViewTools.Ease(now, ScrollViewTools.PagePosition(Math.Max(CurrentPageIndex, 0), _pages), SmoothSpeed * StepSeconds);
        if (MathF.Abs(next - now) > SmallestStep)
            Scroll.MoveAlong(isHorizontal, next);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        (_dragStart, _isDragged) = (pointer.Position, true);
        CancelCall(nameof(UpdatePosition));
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        _isDragged = false;
        var moved = (pointer.Position - _dragStart)[isHorizontal ? 0 : 1];
        // On page 2 a horizontal move of -60 pixels gives 2 - (-1) = 3, while -40 stays on page 2.
        // The lower bound also turns the initial index of -1 into page 0.
        ChangePage(Math.Max(CurrentPageIndex - (MathF.Abs(moved) > TurningDrag ? MathF.Sign(moved) : 0), 0));
    }

    protected override void OnStart()
    {
        InitLayout();
        // Inertia would keep moving the content after the release, while UpdatePosition is easing
        // it.
        Scroll.Inertia = false;
        Scroll.MoveAlong(isHorizontal, 0);
    }
}
