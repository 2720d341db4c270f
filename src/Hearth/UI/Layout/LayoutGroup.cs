namespace Hearth;

/// <summary>Base of components that arrange the children of their object.</summary>
/// <remarks>Each pass may also be called directly: width before height, and measuring before layout.</remarks>
public abstract class LayoutGroup : UiBehaviour, ILayoutElement, ILayoutController
{
    private readonly List<RectTransform> _children = [];
    private readonly LayoutSizes[] _sizes = new LayoutSizes[2];
    private Padding _padding;
    private TextAnchor _childAlignment;

    [Stored]
    public Padding Padding
    {
        get => _padding;
        set => Write(ref _padding, value);
    }

    [Stored]
    public TextAnchor ChildAlignment
    {
        get => _childAlignment;
        set => Write(ref _childAlignment, value);
    }

    public float MinWidth => _sizes[0].Min;

    public float MinHeight => _sizes[1].Min;

    public float PreferredWidth => _sizes[0].Preferred;

    public float PreferredHeight => _sizes[1].Preferred;

    public float FlexibleWidth => _sizes[0].Flexible;

    public float FlexibleHeight => _sizes[1].Flexible;

    /// <summary>The active children that do not ignore the layout, in sibling order.</summary>
    protected IReadOnlyList<RectTransform> Children => _children;

    /// <summary>Finds the children and measures the group's width.</summary>
    public virtual void MeasureHorizontally() => CollectChildren();

    public abstract void MeasureVertically();

    public abstract void LayoutHorizontally();

    public abstract void LayoutVertically();

    protected void CollectChildren()
    {
        _children.Clear();
        foreach (var child in Transform.Children)
        {
            if (child.Rect is { } rect && child.SceneObject.ActiveSelf &&
                rect.GetComponent<LayoutElement>() is not { IsUsable: true, IgnoresLayout: true })
                _children.Add(rect);
        }
    }

    /// <summary>Sets the group's own sizes along an axis (0 = width, 1 = height), including padding.</summary>
    protected void SetSizes(int axis, float min, float preferred, float flexible) =>
        _sizes[axis] = new LayoutSizes(min, preferred, flexible);

    /// <summary>Distance from the left or top edge at which content of a given length starts.</summary>
    protected float StartOffset(int axis, float requiredLength)
    {
        var (before, padding) = axis == 0 ? (_padding.Left, _padding.Horizontal) : (_padding.Top, _padding.Vertical);
        var left = Rect.Rect.Size[axis] - padding - requiredLength;
        return before + left * AlignmentOn(axis);
    }

    /// <summary>Alignment along an axis: 0 = left or top, 1 = right or bottom.</summary>
    protected float AlignmentOn(int axis) => (axis == 0 ? (int)_childAlignment % 3 : (int)_childAlignment / 3) / 2f;

    /// <summary>Places a child along an axis, at a distance from the left or top edge.</summary>
    protected static void PlaceChild(RectTransform child, int axis, float distance, float size) =>
        child.PlaceFromEdge(axis, distance, size);

    protected void MarkLayoutDirty()
    {
        if (IsRunning)
            Application.UI.Layouts.Mark(Rect);
    }

    protected void Write<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkLayoutDirty();
    }

    protected internal override void OnEnabled()
    {
        Rect.Group = this;
        MarkLayoutDirty();
    }

    protected internal override void OnDisabled()
    {
        Rect.Group = null;
        Application.UI.Layouts.Mark(Rect);
    }
}
