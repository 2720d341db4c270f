/*
 * Checks that two lists which reuse their rows scroll through 10,000 entries without allocating
 * memory. Run needs no game: it builds a canvas, gives each list a scroll view of its own and
 * passes both to Scroll. Both lists call Fill for a row that comes into view, and Fill only
 * assigns a text prepared beforehand.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace Kiln.Bench;

/// <summary>Measures two kinds of lists that reuse their rows, scrolled from the first of many entries to the last.</summary>
internal sealed class WindowsListsBench : BenchGroup
{
    /// <summary>
    /// A pass takes 10,000 / 2 = 5000 frames of 2 * 40 = 80 units, 400,000 units in all, which is
    /// the height of all the rows together.
    /// </summary>
    private const int Entries = 10_000, RowHeight = 40, RowsInFrame = 2;
    private const float Frame = 1 / 60f;

    private static readonly string[] _texts = [.. Enumerable.Range(0, Entries).Select(index => "Pot " + index)];

    public override void Run()
    {
        using var app = new Application(new ApplicationOptions());
        Application.Rendering.PreparesLists = true;
        var canvas = new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>();

        var view = AddView(canvas);
        // The view is ten rows high, so a pool of 12 leaves two rows to spare.
        var heights = view.SceneObject.AddComponent<DynamicScorll>();
        (heights.template, heights.poolSize, heights.onSetFunc) = (AddRect(canvas.Transform, RowHeight).SceneObject, 12, Fill);
        // Fill expects a label on each row, so the template gets its label before the count is
        // set.
        heights.template.AddComponent<Label>();
        heights.totalCount = Entries;
        Scroll(app, view, nameof(DynamicScorll));

        view = AddView(canvas);
        // This list gets its row as a child of the content, not as a separate template.
        AddRect(view.Content!.Transform, RowHeight).SceneObject.AddComponent<Label>();
        var wrapping = view.SceneObject.AddComponent<UIWrapContent>();
        (wrapping.Content, wrapping.itemCount, wrapping.onItemRefresh) = (view.Content, Entries, (row, _, index) => Fill(index, row));
        Scroll(app, view, nameof(UIWrapContent));
    }

    private static void Fill(int index, SceneObject row) => row.GetComponent<Label>()!.Text = _texts[index];

    private static RectTransform AddRect(Transform parent, float height)
    {
        var rect = new SceneObject("Rect", parent) { Layer = Layers.UI }.AddComponent<RectTransform>();
        // UnitY is (0, 1), the top left corner. The content therefore hangs from the top of the
        // view, and a growing Y moves later rows into sight.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.UnitY;
        rect.SizeDelta = new Vector2(300, height);
        return rect;
    }

    private static ScrollView AddView(Canvas canvas)
    {
        var view = AddRect(canvas.Transform, 10 * RowHeight).SceneObject.AddComponent<ScrollView>();
        (view.Horizontal, view.Content) = (false, AddRect(view.Transform, 0));
        return view;
    }

    private void Scroll(Application app, ScrollView view, string kind)
    {
        // Each run starts at the top again. The check for the last text shows that the list really
        // moved, as one that stood still would also allocate nothing.
        var allocated = Allocations.Allocated(Pass, runs: 3);
        if (!view.GetComponentsInChildren<Label>().Any(label => label.Text == _texts[^1]))
            throw new InvalidOperationException($"{kind} did not reach its last entry");
        AtMost(0, allocated, "bytes", $"{kind} scrolls through {Entries:N0} entries");

        void Pass()
        {
            view.VerticalPosition = 1;
            for (var i = 0; i < Entries / RowsInFrame; i++)
            {
                view.Content!.AnchoredPosition += new Vector2(0, RowsInFrame * RowHeight);
                app.Step(Frame);
            }
        }
    }
}
