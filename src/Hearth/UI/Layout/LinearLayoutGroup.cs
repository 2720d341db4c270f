/*
 * Arranges children in one line along Direction and aligns them individually across it. For each
 * axis, Measure first combines the children's sizes into the group's own request, and Arrange then
 * divides the actual room using those stored totals. Both take child sizes from SizesOf, which
 * decides between requested and current size. The two subclasses differ only in Direction.
 */
namespace Hearth;

/// <summary>Arranges children in one row or column.</summary>
public abstract class LinearLayoutGroup : LayoutGroup
{
    private float _spacing;
    private bool _controlsWidth;
    private bool _controlsHeight;
    private bool _stretchesWidth;
    private bool _stretchesHeight;

    [Stored]
    public float Spacing
    {
        get => _spacing;
        set => Write(ref _spacing, value);
    }

    /// <summary>Whether children get the width that they request; otherwise they keep their own.</summary>
    [Stored]
    public bool ControlsChildWidth
    {
        get => _controlsWidth;
        set => Write(ref _controlsWidth, value);
    }

    [Stored]
    public bool ControlsChildHeight
    {
        get => _controlsHeight;
        set => Write(ref _controlsHeight, value);
    }

    /// <summary>Whether the children are spread over the whole width.</summary>
    [Stored]
    public bool StretchesWidth
    {
        get => _stretchesWidth;
        set => Write(ref _stretchesWidth, value);
    }

    [Stored]
    public bool StretchesHeight
    {
        get => _stretchesHeight;
        set => Write(ref _stretchesHeight, value);
    }

    /// <summary>The axis along which the children are arranged: 0 = width, 1 = height.</summary>
    private protected abstract int Direction { get; }

    public override void MeasureHorizontally()
    {
        // Children are collected only here, so the other passes work on this list and must come
        // later.
        CollectChildren();
        Measure(0);
    }

    public override void MeasureVertically() => Measure(1);

    public override void LayoutHorizontally() => Arrange(0);

    public override void LayoutVertically() => Arrange(1);

    private void Measure(int axis)
    {
        float min = 0, preferred = 0, flexible = 0;
        foreach (var child in Children)
        {
            var sizes = SizesOf(child, axis);
            if (axis == Direction)
            {
                // Adds a spacing after every child, including the last; the surplus one is taken
                // off below. Three children of 50 with spacing 10 make 180, then 170.
                min += sizes.Min + _spacing;
                preferred += sizes.Preferred + _spacing;
                flexible += sizes.Flexible;
            }
            else
            {
                min = Math.Max(min, sizes.Min);
                preferred = Math.Max(preferred, sizes.Preferred);
                flexible = Math.Max(flexible, sizes.Flexible);
            }
        }
        var room = PaddingOn(axis) - (axis == Direction && Children.Count > 0 ? _spacing : 0);
        SetSizes(axis, min + room, Math.Max(min, preferred) + room, flexible);
    }

    private void Arrange(int axis)
    {
        if (axis == Direction)
            ArrangeInLine(axis);
        else
            ArrangeAcross(axis);
    }

    /// <summary>Children grow from their minimum to their preferred size, then share the remaining space.</summary>
    private void ArrangeInLine(int axis)
    {
        // These totals come from Measure and already include padding and spacing.
        var (min, preferred, flexible) = axis == 0
            ? (MinWidth, PreferredWidth, FlexibleWidth)
            : (MinHeight, PreferredHeight, FlexibleHeight);
        var room = Rect.Rect.Size[axis];
        // Share of the way from minimum to preferred size: a minimum of 100, a preferred 200 and a
        // room of 150 give 0.5. Below the minimum it stays 0, so the children overflow instead of
        // shrinking further.
        var growth = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 0;
        var spare = Math.Max(room - preferred, 0);
        // Space per unit of weight: a spare 60 over weights 1 and 2 gives 20 and 40.
        var share = flexible > 0 ? spare / flexible : 0;
        // If flexible children use up the spare space, or there is none, the line starts at the
        // padding. Otherwise the whole block is aligned; StartOffset subtracts the padding itself,
        // so it is taken out of the length here.
        var at = flexible > 0 || spare == 0 ? BeforeOn(axis) : StartOffset(axis, preferred - PaddingOn(axis));
        foreach (var child in Children)
        {
            var sizes = SizesOf(child, axis);
            var size = sizes.Min + (sizes.Preferred - sizes.Min) * growth + sizes.Flexible * share;
            PlaceInCell(child, axis, at, size);
            at += size + _spacing;
        }
    }

    private void ArrangeAcross(int axis)
    {
        var room = Math.Max(Rect.Rect.Size[axis] - PaddingOn(axis), 0);
        foreach (var child in Children)
        {
            var sizes = SizesOf(child, axis);
            // Flexible children fill the room, others stop at their preferred size, and none gets
            // less than its minimum. With a minimum of 20 and a preferred 60, a room of 100 gives
            // 60 and a room of 10 gives 20. The inner Math.Max keeps the upper limit from dropping
            // below the lower one, for which Math.Clamp would throw.
            var size = Math.Clamp(room, sizes.Min, Math.Max(sizes.Min, sizes.Flexible > 0 ? room : sizes.Preferred));
            PlaceInCell(child, axis, StartOffset(axis, size), size);
        }
    }

    private void PlaceInCell(RectTransform child, int axis, float start, float size)
    {
        var controls = axis == 0 ? _controlsWidth : _controlsHeight;
        // A child whose size is not controlled keeps it and is aligned within its cell: 60 in a
        // centred cell of 100 moves by 20.
        var own = controls ? size : child.Rect.Size[axis];
        PlaceChild(child, axis, start + (size - own) * AlignmentOn(axis), own);
    }

    private LayoutSizes SizesOf(RectTransform child, int axis)
    {
        var (controls, stretches) = axis == 0 ? (_controlsWidth, _stretchesWidth) : (_controlsHeight, _stretchesHeight);
        var own = child.Rect.Size[axis];
        // The current size serves as both minimum and preferred size, so the cell of an
        // uncontrolled child never shrinks below it.
        var sizes = controls ? LayoutSizes.Of(child.SceneObject, axis) : new LayoutSizes(own, own, 0);
        // A weight of at least 1 lets every cell take spare space; uncontrolled children are then
        // spread out rather than enlarged.
        return stretches ? sizes with { Flexible = Math.Max(sizes.Flexible, 1) } : sizes;
    }

    private int PaddingOn(int axis) => axis == 0 ? Padding.Horizontal : Padding.Vertical;

    private int BeforeOn(int axis) => axis == 0 ? Padding.Left : Padding.Top;
}

/// <summary>Arranges children in a row.</summary>
public sealed class HorizontalLayoutGroup : LinearLayoutGroup
{
    private protected override int Direction => 0;
}

/// <summary>Arranges children in a column.</summary>
public sealed class VerticalLayoutGroup : LinearLayoutGroup
{
    private protected override int Direction => 1;
}
