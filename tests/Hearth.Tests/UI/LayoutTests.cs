/*
 * Checks where layout groups put their children and how fitted sizes spread through nested groups.
 * Each test builds a small tree, lets `Step` or `RebuildLayout` arrange it, and compares
 * rectangles. `BoxOf` measures a child from its parent's upper left corner, so expected heights
 * are negative, and `Wish` creates children with preferred and flexible widths.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Rows, columns, grids and objects that fit their content.</summary>
public sealed class LayoutTests : UiTest
{
    [Fact]
    public void A_row_gives_children_their_wishes_and_shares_what_is_left()
    {
        var row = Add<HorizontalLayoutGroup>(Canvas, "Row", 0, 0, 300, 50);
        (row.Padding, row.Spacing, row.ControlsChildWidth, row.ControlsChildHeight) = (new Padding(10, 20, 5, 5), 10, true, true);
        var fixedWidth = Wish(row, 60, -1);
        var flexible = Wish(row, 40, 1);
        // Were this child counted, its wish for 500 would leave the others no room to grow.
        Wish(row, 500, -1).IgnoresLayout = true;
        Step();

        // Padding and one gap leave 300 - 30 - 10 = 260. The wishes take 60 + 40, and the
        // remaining 160 go to the flexible child, which becomes 200 wide and starts at 10 + 60 +
        // 10 = 80.
        Assert.Equal((new Rect(10, -45, 60, 40), new Rect(80, -45, 200, 40)), (BoxOf(fixedWidth), BoxOf(flexible)));

        row.Rect.SizeDelta = new Vector2(100, 50);
        Step();
        // Now 100 - 30 - 10 = 60 are left for wishes of 100, so the children must shrink. The
        // tolerance accepts a first child between 24 and 36 wide.
        Assert.Equal(60 / 2f + 10, BoxOf(flexible).X - BoxOf(fixedWidth).X, 6f);
    }

    [Fact]
    public void A_column_aligns_children_of_their_own_size()
    {
        var column = Add<VerticalLayoutGroup>(Canvas, "Column", 0, 0, 100, 200);
        (column.ChildAlignment, column.Spacing) = (TextAnchor.MiddleRight, 10);
        var (first, second) = (Add<Image>(column, "A", 0, 0, 40, 30), Add<Image>(column, "B", 0, 0, 60, 30));
        Step();
        // The children and their gap are 70 high, so they start (200 - 70) / 2 = 65 below the top.
        // The first ends at 95, the second at 95 + 10 + 30 = 135.
        Assert.Equal((new Rect(60, -95, 40, 30), new Rect(40, -135, 60, 30)), (BoxOf(first), BoxOf(second)));

        second.Transform.SetAsFirstSibling();
        first.Transform.LocalScale = new Vector3(2);
        Step();
        Assert.True(BoxOf(second).Y > BoxOf(first).Y);
        second.SceneObject.SetActive(false);
        Step();
        // The inactive child takes no room. The other is centred with its unscaled height of 30,
        // 100 + 15 = 115 down, although its scale is 2.
        Assert.Equal(-115, BoxOf(first).Y);
    }

    [Theory]
    [InlineData(GridCorner.UpperLeft, GridAxis.Horizontal, GridConstraint.ColumnCount, 3, "0,0 1,0 2,0 0,1 1,1")]
    [InlineData(GridCorner.LowerRight, GridAxis.Horizontal, GridConstraint.ColumnCount, 3, "2,1 1,1 0,1 2,0 1,0")]
    [InlineData(GridCorner.UpperLeft, GridAxis.Vertical, GridConstraint.RowCount, 2, "0,0 0,1 1,0 1,1 2,0")]
    [InlineData(GridCorner.UpperRight, GridAxis.Horizontal, GridConstraint.Flexible, 1, "3,0 2,0 1,0 0,0 3,1")]
    public void A_grid_fills_its_lines_from_the_chosen_corner(
        GridCorner corner, GridAxis axis, GridConstraint constraint, int count, string cells)
    {
        var grid = Add<GridLayoutGroup>(Canvas, "Grid", 0, 0, 230, 200);
        (grid.CellSize, grid.Spacing) = (new Vector2(50, 40), new Vector2(10, 20));
        (grid.StartCorner, grid.StartAxis, grid.Constraint, grid.ConstraintCount) = (corner, axis, constraint, count);
        var children = Enumerable.Range(0, 5).Select(_ => Add<Image>(grid, "Cell", 0, 0, 1, 1)).ToArray();
        Step();

        // Cells repeat every 50 + 10 across and 40 + 20 down, so dividing by 60 gives column and
        // row. Subtracting from 0 rather than negating avoids "-0" in the text. In the flexible
        // case, 4 * 50 + 3 * 10 = 230 fills the width with four columns.
        Assert.Equal(cells, string.Join(' ', children.Select(c => $"{BoxOf(c).X / 60},{0 - BoxOf(c).YMax / 60}")));
        Assert.Equal((new Vector2(0, 1), new Vector2(50, 40)), (children[0].Rect.AnchorMin, children[0].Rect.Rect.Size));
    }

    [Fact]
    public void Nested_groups_that_fit_their_content_settle_within_one_call()
    {
        var panel = Add<VerticalLayoutGroup>(Canvas, "Panel", 0, 0, 400, 10);
        (panel.ControlsChildWidth, panel.ControlsChildHeight, panel.StretchesWidth) = (true, true, true);
        panel.SceneObject.AddComponent<ContentSizeFitter>().Vertical = SizeFit.Preferred;
        var row = Add<HorizontalLayoutGroup>(panel, "Row", 0, 0, 10, 10);
        (row.ControlsChildWidth, row.ControlsChildHeight, row.StretchesWidth) = (true, true, true);
        var label = Add<Label>(row, "Text", 0, 0, 10, 10);
        label.Text = "Wenna mixes the glazes, and Corra makes what breaks the least of all the things in Potter's Rest.";
        // The text's height depends on its width, so a single call has to pass the width of 400
        // down to the label before the heights can go back up to the panel.
        panel.Rect.RebuildLayout();

        var lines = Font.Default.LineHeight * 16 * 2;
        Assert.Equal((lines, lines), (panel.Rect.Rect.Height, label.Rect.Rect.Height));
        Assert.Equal(400, label.Rect.Rect.Width, 0.01f);

        Step();
        label.Text = "Short.";
        Step();
        // One line is left of two, and an ordinary frame has to notice the new text without a call
        // to `RebuildLayout`.
        Assert.Equal(lines / 2, panel.Rect.Rect.Height, 0.01f);
    }

    [Fact]
    public void A_column_fits_texts_that_fit_themselves()
    {
        var column = Add<VerticalLayoutGroup>(Canvas, "Column", 0, 0, 100, 10);
        column.SceneObject.AddComponent<ContentSizeFitter>().Vertical = SizeFit.Preferred;
        var label = Add<Label>(column, "Text", 0, 0, 100, 10);
        label.SceneObject.AddComponent<ContentSizeFitter>().Vertical = SizeFit.Preferred;
        Step();
        label.Text = "A text that needs more lines than the one before it.";
        // Within one frame the label has to take its new height before the column can fit itself
        // around it.
        Step();
        Assert.Equal((label.PreferredHeight, label.PreferredHeight), (label.Rect.Rect.Height, column.Rect.Rect.Height));
    }

    private static LayoutElement Wish(LayoutGroup group, float width, float flexible)
    {
        // A flexible width of -1 gives the child no share of spare room. The flexible height of 1
        // lets it fill the row, despite being created 10 high.
        var element = Add<LayoutElement>(group, "Child", 0, 0, 10, 10);
        (element.PreferredWidth, element.FlexibleWidth, element.FlexibleHeight) = (width, flexible, 1);
        return element;
    }

    /// <summary>The child's rectangle, relative to its parent's upper left corner.</summary>
    private static Rect BoxOf(UiBehaviour child)
    {
        var (rect, parent) = (child.Rect.Rect, child.Transform.Parent!.Rect!.Rect);
        var corner = child.Transform.LocalPosition;
        // The local position is that of the child's pivot and `rect` is relative to the pivot, so
        // their sum is the lower left corner in the parent's space. Scale and rotation are not
        // considered.
        return rect with { X = corner.X + rect.X - parent.X, Y = corner.Y + rect.Y - parent.YMax };
    }
}
