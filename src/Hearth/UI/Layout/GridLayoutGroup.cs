/*
 * Arranges children line by line in equal cells, starting from a chosen corner.
 * MeasureHorizontally collects the children and requests a width, LayoutHorizontally sets the cell
 * size, MeasureVertically requests a height and LayoutVertically places the cells. The order
 * matters: the later passes reuse the collected children, and a flexible grid derives its rows
 * from the width that the group has by then.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Corner of a grid's first cell; templates store the numbers.</summary>
public enum GridCorner
{
    UpperLeft,
    UpperRight,
    LowerLeft,
    LowerRight,
}

/// <summary>Direction in which a grid fills its first line.</summary>
public enum GridAxis
{
    Horizontal,
    Vertical,
}

/// <summary>Whether a grid has a fixed number of columns or rows.</summary>
public enum GridConstraint
{
    Flexible,
    ColumnCount,
    RowCount,
}

/// <summary>Arranges children in cells of equal size.</summary>
public class GridLayoutGroup : LayoutGroup
{
    /// <summary>Tolerance, so that rounding does not add or remove a line.</summary>
    private const float Rounding = 0.001f;

    private Vector2 _cellSize = new(100, 100);
    private Vector2 _spacing;
    private GridCorner _startCorner;
    private GridAxis _startAxis;
    private GridConstraint _constraint;
    private int _constraintCount = 2;

    [Stored]
    public Vector2 CellSize
    {
        get => _cellSize;
        set => Write(ref _cellSize, value);
    }

    [Stored]
    public Vector2 Spacing
    {
        get => _spacing;
        set => Write(ref _spacing, value);
    }

    [Stored]
    public GridCorner StartCorner
    {
        get => _startCorner;
        set => Write(ref _startCorner, value);
    }

    [Stored]
    public GridAxis StartAxis
    {
        get => _startAxis;
        set => Write(ref _startAxis, value);
    }

    [Stored]
    public GridConstraint Constraint
    {
        get => _constraint;
        set => Write(ref _constraint, value);
    }

    [Stored]
    public int ConstraintCount
    {
        get => _constraintCount;
        // At least 1, because line counts and cell positions are found by dividing by it.
        set => Write(ref _constraintCount, Math.Max(value, 1));
    }

    public override void MeasureHorizontally()
    {
        CollectChildren();
        var count = Children.Count;
        // A flexible grid can shrink to one column but prefers a nearly square shape: 10 children
        // give a root of about 3.16, so 4 columns.
        var (least, best) = _constraint switch
        {
            GridConstraint.ColumnCount => (_constraintCount, _constraintCount),
            GridConstraint.RowCount => (Lines(count, _constraintCount), Lines(count, _constraintCount)),
            _ => (1, (int)MathF.Ceiling(MathF.Sqrt(count))),
        };
        SetSizes(0, LengthOf(0, least) + Padding.Horizontal, LengthOf(0, best) + Padding.Horizontal, -1);
    }

    public override void MeasureVertically()
    {
        // The flexible case reads the group's actual width, so that width must be settled before
        // this pass.
        var rows = _constraint switch
        {
            GridConstraint.ColumnCount => Lines(Children.Count, _constraintCount),
            GridConstraint.RowCount => _constraintCount,
            _ => Lines(Children.Count, CellsThatFit(0)),
        };
        var height = LengthOf(1, rows) + Padding.Vertical;
        SetSizes(1, height, height, -1);
    }

    /// <summary>Only sizes the cells; the vertical pass, which knows rows and columns, places them.</summary>
    public override void LayoutHorizontally()
    {
        foreach (var child in Children)
        {
            // With both anchors on one point, SizeDelta is the whole size of the child.
            child.AnchorMin = child.AnchorMax = new Vector2(0, 1);
            child.SizeDelta = _cellSize;
        }
    }

    public override void LayoutVertically()
    {
        var count = Children.Count;
        // Besides having nothing to place, an empty grid would make Math.Clamp below throw, as its
        // maximum could be 0.
        if (count == 0)
            return;
        var (columns, rows) = _constraint switch
        {
            GridConstraint.ColumnCount => (_constraintCount, Lines(count, _constraintCount)),
            GridConstraint.RowCount => (Lines(count, _constraintCount), _constraintCount),
            _ => (CellsThatFit(0), CellsThatFit(1)),
        };
        var inRows = _startAxis == GridAxis.Horizontal;
        var perLine = inRows ? columns : rows;
        // Counts only columns that the children can fill, so that alignment works on the visible
        // block: 3 children in a row with room for 5 are aligned as 3 columns. This also cuts down
        // the int.MaxValue that CellsThatFit may give.
        var usedColumns = Math.Clamp(columns, 1, inRows ? count : Lines(count, perLine));
        var usedRows = Math.Clamp(rows, 1, inRows ? Lines(count, perLine) : count);
        var start = new Vector2(StartOffset(0, LengthOf(0, usedColumns)), StartOffset(1, LengthOf(1, usedRows)));
        for (var i = 0; i < count; i++)
        {
            var (line, place) = (i / perLine, i % perLine);
            var (x, y) = inRows ? (place, line) : (line, place);
            // Mirrors the column within the used block, so of 3 columns 0 becomes 2.
            if (RunsFromRight(i, columns))
                x = usedColumns - 1 - x;
            if (_startCorner is GridCorner.LowerLeft or GridCorner.LowerRight)
                y = usedRows - 1 - y;
            PlaceChild(Children[i], 0, start.X + (_cellSize.X + _spacing.X) * x, _cellSize.X);
            PlaceChild(Children[i], 1, start.Y + (_cellSize.Y + _spacing.Y) * y, _cellSize.Y);
        }
    }

    /// <summary>Whether the column of a cell counts from the right.</summary>
    protected virtual bool RunsFromRight(int index, int columns) => _startCorner is GridCorner.UpperRight or GridCorner.LowerRight;

    /// <summary>
    /// Rounds up, so 7 cells at 3 per line need 3 lines and 6 need 2. The result is at least 1,
    /// even without children, and int.MaxValue means that one line holds everything.
    /// </summary>
    private static int Lines(int count, int perLine) =>
        perLine == int.MaxValue ? 1 : Math.Max((int)MathF.Ceiling(count / (float)perLine - Rounding), 1);

    private float LengthOf(int axis, int cells) => cells * _cellSize[axis] + Math.Max(cells - 1, 0) * _spacing[axis];

    private int CellsThatFit(int axis)
    {
        var step = _cellSize[axis] + _spacing[axis];
        // Cells that take up no room fit without limit; returning here also avoids a division by
        // zero.
        if (step <= 0)
            return int.MaxValue;
        var room = Rect.Rect.Size[axis] - (axis == 0 ? Padding.Horizontal : Padding.Vertical);
        // The last cell needs no spacing after it, so one spacing is added to the room: cells of
        // 100 with spacing 10 fit 3 times in 320, as 330 / 110 = 3.
        return Math.Max(1, (int)MathF.Floor((room + _spacing[axis] + Rounding) / step));
    }
}
