/*
 * Times whole engine frames while labels change or a list scrolls. Each measurement creates its
 * own Application, fills a canvas through Fill, and passes a local function that
 * MillisecondsPerFrame and BytesPerFrame call before every step. Its counter runs on through both,
 * so the byte count continues where the timing stopped.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Bench;

/// <summary>Measures rebuilding a full head-up display, and scrolling a long list.</summary>
internal sealed partial class EngineBench
{
    /// <summary>
    /// Lays out entries row by row, each a picture with a label inside, so 150 entries make 300
    /// elements. With cells of 80 by 60 and 15 columns, entry 17 lands in column 2 of row 1, at 160
    /// and 60, and is 78 by 58 large.
    /// </summary>
    private static void Fill(RectTransform parent, int count, Vector2 cell, int columns, List<Label> labels)
    {
        for (var i = 0; i < count; i++)
        {
            var picture = new SceneObject("Cell", parent.Transform).AddComponent<Image>();
            picture.Rect.PlaceFromEdge(0, i % columns * cell.X, cell.X - 2);
            picture.Rect.PlaceFromEdge(1, i / columns * cell.Y, cell.Y - 2);
            var label = new SceneObject("Label", picture.Transform).AddComponent<Label>();
            label.Text = $"Entry {i}";
            labels.Add(label);
        }
    }

    private static Canvas MakeCanvas()
    {
        var canvas = new SceneObject("Canvas").AddComponent<Canvas>();
        canvas.Camera = new SceneObject("Camera").AddComponent<Camera>();
        return canvas;
    }

    private void MeasureInterface()
    {
        MeasureDisplay();
        MeasureList();
    }

    private void MeasureDisplay()
    {
        using var app = new Application();
        Application.Rendering.PreparesLists = true;
        var labels = new List<Label>();
        Fill(MakeCanvas().Transform.Rect!, 150, new Vector2(80, 60), 15, labels);
        // Made beforehand, so that formatting them does not count as the frame's allocation.
        string[] texts = [.. Enumerable.Range(0, 500).Select(value => $"HP {value}")];
        var next = 0;
        TimeAtMost(1, MillisecondsPerFrame(app, 100, ChangeTexts), "ms", "frame in which 30 of 300 interface elements get another text");
        AtMost(0, BytesPerFrame(app, 100, ChangeTexts), "bytes", "allocated in such a frame");

        void ChangeTexts()
        {
            // Label 0 gets texts 0, 30, 60 and so on, so each of the 30 labels changes in every
            // frame.
            for (var i = 0; i < 30; i++)
                labels[i].Text = texts[next++ % texts.Length];
        }
    }

    private void MeasureList()
    {
        using var app = new Application();
        Application.Rendering.PreparesLists = true;
        var view = new SceneObject("List", MakeCanvas().Transform).AddComponent<ScrollView>();
        view.SceneObject.AddComponent<RectMask>();
        view.Rect.SizeDelta = new Vector2(300, 600);
        var content = new SceneObject("Content", view.Transform).AddComponent<RectTransform>();
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0, 1);
        content.SizeDelta = new Vector2(300, 10_000 * 20);
        view.Content = content;
        Fill(content, 10_000, new Vector2(300, 20), 1, []);
        app.Step(Frame);
        var next = 0;
        TimeAtMost(8, MillisecondsPerFrame(app, 30, Scroll), "ms", "frame in which a list of 10,000 entries scrolls");
        AtMost(0, BytesPerFrame(app, 30, Scroll), "bytes", "allocated in such a frame");

        // Moves the list by 77 units a frame, nearly four rows of 20. The remainder keeps the
        // offset below 190,000, within the 200,000 units of content.
        void Scroll() => content.AnchoredPosition = new Vector2(0, next++ * 77 % 190_000);
    }
}
