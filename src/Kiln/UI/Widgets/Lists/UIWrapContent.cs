/*
 * Shows a long or endless list with a small set of children that are moved and refilled while
 * scrolling. OnStart finds the scroll view, lays out the children and then listens for scrolling;
 * a changed setting or a larger view lays them out again. ResetChildPosition measures the item,
 * fills _children and puts them in the first places, and WrapContent, which depends on that, moves
 * them to where the view is. No entry index is stored: it is calculated from a child's position,
 * so position and index cannot drift apart.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>A list of equal items with only a few children, which leave at one end and return at the other.</summary>
[ScriptVisible]
public class UIWrapContent : Behaviour
{
    public delegate void OnItemInit(SceneObject item, int childIndex);
    /// <summary>
    /// childIndex is the child's place among the reused children, realIndex the entry it now shows,
    /// which can be negative in an endless list.
    /// </summary>
    public delegate void OnItemRefresh(SceneObject item, int childIndex, int realIndex);

    /// <summary>
    /// Covers the fraction lost in rounding down and the items cut off at the edges. A view of 590
    /// with a step of 100 gets 5 + 3 = 8 children, while at most 7 can be visible.
    /// </summary>
    private const int SpareChildren = 3;

    [Stored] public Padding m_Padding;
    [Stored] public int m_Spacing;

    /// <summary>0 or less for an endless list.</summary>
    [Stored] public int m_ItemCount;
    [Stored] public RectTransform? Content;
    public OnItemInit? onItemInit;
    public OnItemRefresh? onItemRefresh;

    private readonly List<RectTransform> _children = [];
    private ScrollView? _scroll;
    private Vector2 _itemSize;
    /// <summary>
    /// 0 for x and 1 for y, used as an index into vectors.
    /// </summary>
    private int _axis;
    private int _slots;
    /// <summary>
    /// Count of children that have had their first callback. It does not go down, so a new layout
    /// initialises just the children added since.
    /// </summary>
    private int _initialised;

    /// <summary>
    /// These properties lay the list out again; writing to the fields behind them does not.
    /// </summary>
    public Padding padding { get => m_Padding; set => Change(ref m_Padding, value); }
    public int spacing { get => m_Spacing; set => Change(ref m_Spacing, value); }
    public int itemCount { get => m_ItemCount; set => Change(ref m_ItemCount, value); }

    private float Step => _itemSize[_axis] + m_Spacing;

    /// <summary>Number of children that fill the view, and a few to spare.</summary>
    private int SlotsInView => (int)(_scroll!.Transform.Rect!.Rect.Size[_axis] / MathF.Max(Step, 1)) + SpareChildren;

    public void ResetContent()
    {
        if (Content is null || _scroll is null)
            return;
        // The children go to the start of the list first, and WrapContent then brings them back to
        // the visible part, so the scroll position survives a reset.
        ResetChildPosition();
        WrapContent();
    }

    public bool CacheScrollView()
    {
        Content ??= UICommonTools.FindChildInHierarchy(Transform, "Content")?.Rect;
        // The list needs one direction, so a view that scrolls both ways or not at all is refused.
        if (GetComponentInParent<ScrollView>() is not { } scroll || scroll.Horizontal == scroll.Vertical)
            return false;
        (_scroll, _axis) = (scroll, scroll.Horizontal ? 0 : 1);
        return true;
    }

    /// <summary>The view also reports that it has grown, and then needs more children.</summary>
    public void OnScrollRectMove(Vector2 position)
    {
        if (_scroll is not null && SlotsInView > _slots)
            ResetContent();
        else
            WrapContent();
    }

    public virtual void ResetChildPosition()
    {
        if (_scroll is null || Content is not { Transform.ChildCount: > 0 })
            return;

        // The first child is the model for size and copies, so the content needs at least one
        // child.
        _itemSize = Content.Transform.GetChild(0).Rect!.SizeDelta;
        var view = _scroll.Viewport;
        // The number of slots is measured on the scroll view itself, so a separate viewport is
        // stretched to the same area.
        if (view.Transform != _scroll.Transform)
            (view.AnchorMin, view.AnchorMax, view.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        _slots = SlotsInView;
        if (m_ItemCount > 0)
        {
            var size = _itemSize;
            // No gap follows the last item: 10 items of 100 with a spacing of 10 take 110 * 10 -
            // 10 = 1090.
            size[_axis] = Step * m_ItemCount - m_Spacing;
            Content.SizeDelta = size + new Vector2(m_Padding.Horizontal, m_Padding.Vertical);
        }

        CellNames.Prepare(m_ItemCount);
        GetChildren(Content.Transform);
        // Has to come before UpdateItem, which reads the entry index from the position.
        LineUp();
        for (var i = 0; i < _children.Count; i++)
        {
            InitItem(_children[i], i);
            UpdateItem(_children[i], i);
        }
    }

    public virtual void WrapContent()
    {
        if (_scroll is null || Content is null)
            return;

        var centre = Content.Transform.PointToLocal(_scroll.Viewport.WorldCentre())[_axis];
        var span = Step * _children.Count;
        for (var i = 0; i < _children.Count; i++)
        {
            // Children that stay still show the right entry and need no refresh.
            if (Wrap(_children[i], centre, span))
                UpdateItem(_children[i], i);
        }
    }

    protected override void OnStart()
    {
        if (!CacheScrollView())
            return;
        ResetContent();
        // Subscribed after the first layout, so that changes made by it do not call back into the
        // list.
        _scroll!.Changed.Add(OnScrollRectMove);
    }

    protected virtual void InitItem(RectTransform child, int index)
    {
        if (index < _initialised)
            return;
        // Counted before the callback, so that a callback which changes a setting, and so resets
        // the list, does not initialise this child again.
        _initialised++;
        if (onItemInit is { } init)
            Guard.Run(static (init, entry) => init(entry.SceneObject, entry.Index), init, (child.SceneObject, Index: index));
    }

    protected virtual void UpdateItem(RectTransform child, int index)
    {
        var real = IndexAt(child.Transform.LocalPosition, child.Pivot);
        child.SceneObject.Name = CellNames.Of(real);
        if (onItemRefresh is { } refresh)
            Guard.Run(
                static (refresh, item) => refresh(item.Cell, item.Index, item.Real), refresh, (Cell: child.SceneObject, Index: index, Real: real));
    }

    private void Change<T>(ref T setting, T value)
    {
        setting = value;
        ResetContent();
    }

    /// <summary>Moves a child by whole rounds towards the middle of the view, as far as there is data; false if it stays.</summary>
    private bool Wrap(RectTransform child, float centre, float span)
    {
        var from = child.Transform.LocalPosition;
        // With 8 children and a step of 100, a round is 800. A child at 50 with the centre at 1000
        // is 950 away, so it moves one round to 850. Up to half a round away it stays where it is.
        for (var rounds = span > 0 ? (int)MathF.Round((centre - from[_axis]) / span) : 0; rounds != 0; rounds -= Math.Sign(rounds))
        {
            var place = from;
            place[_axis] += rounds * span;
            var index = IndexAt(place, child.Pivot);
            // Past either end of the data a round less is tried, until the place has an entry or
            // no rounds are left.
            if (m_ItemCount > 0 && (index < 0 || index >= m_ItemCount))
                continue;
            child.Transform.LocalPosition = place;
            return true;
        }

        return false;
    }

    /// <summary>Puts the children in the first places: new copies overlap, and old children may be beyond the end of a shorter list.</summary>
    private void LineUp()
    {
        for (var i = 0; i < _children.Count; i++)
        {
            // Positions refer to the pivot. With padding 10, step 110, width 100 and pivot 0.5,
            // child 2 is at 10 + 220 + 50 = 280, and IndexAt gets back (280 - 10 - 50) / 110 = 2.
            // Vertical places count downwards and are negative.
            var (child, pivot) = (_children[i].Transform, _children[i].Pivot);
            child.LocalPosition = _axis == 0
                ? child.LocalPosition with { X = m_Padding.Left + i * Step + pivot.X * _itemSize.X }
                : child.LocalPosition with { Y = -m_Padding.Top - i * Step - (1 - pivot.Y) * _itemSize.Y };
        }
    }

    /// <summary>The index of the entry at a child's place; the reverse of <see cref="LineUp"/>.</summary>
    private int IndexAt(Vector3 place, Vector2 pivot) => (int)MathF.Round(
        (_axis == 0 ? place.X - m_Padding.Left - pivot.X * _itemSize.X : -place.Y - m_Padding.Top - (1 - pivot.Y) * _itemSize.Y) / Step);

    private void GetChildren(Transform content)
    {
        // A list shorter than the view uses one child per entry.
        var used = m_ItemCount > 0 ? Math.Min(m_ItemCount, _slots) : _slots;
        while (content.ChildCount < used)
            Clone(content.GetChild(0).SceneObject, content);
        _children.Clear();
        // For a short list the loop also visits the surplus children: with 3 entries and 8
        // children, the last 5 are switched off but kept for when the list grows.
        for (var i = 0; i < (used < _slots ? content.ChildCount : used); i++)
        {
            content.GetChild(i).SceneObject.SetActive(i < used);
            if (i < used)
                _children.Add(content.GetChild(i).Rect!);
        }
    }
}
