/*
 * Applies random changes to a random tree and compares the outcome of partial updates with that of
 * a full one. For each seed, `Make` grows the tree, then every round calls `Change` twice, runs
 * frames and takes a text from `Describe`. Marking everything as changed and running one more
 * frame must give the same text. Every random choice comes from `_random`, so a seed reported by a
 * failure repeats its sequence.
 */
using System.Globalization;
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Canvases update only what has changed. Tests that the result is the same as updating everything.</summary>
public sealed class RandomChangeTests : UiTest
{
    private readonly List<SceneObject> _objects = [];
    /// <summary>
    /// Carries on across seeds; only the last six entries go into the failure message.
    /// </summary>
    private readonly List<string> _changes = [];
    private Random _random = null!;

    [Fact]
    public void Pictures_and_hits_after_any_changes_are_those_of_a_fresh_start()
    {
        for (var seed = 0; seed < 30; seed++)
        {
            _random = new Random(seed);
            // The test's own canvas is the first possible parent. New parents come from this list
            // too, so the whole tree stays below the canvas and `DestroyChildren` can remove it
            // after each seed.
            _objects.Add(Canvas.SceneObject);
            for (var i = 0; i < 14; i++)
                Make("O" + i);
            for (var round = 0; round < 30; round++)
            {
                Change();
                Change();
                // Texts follow a new scale only after some frames.
                Step(7);
                var grown = Describe();
                foreach (var item in _objects)
                {
                    // Forces the meshes and canvas trees to be built again, whatever the partial
                    // updates took to be current.
                    item.GetComponent<Graphic>()?.MarkMeshDirty();
                    item.GetComponent<Canvas>()?.MarkTree();
                }
                Step();
                Assert.True(grown == Describe(), $"seed {seed}: {string.Join(", ", _changes.TakeLast(6))}");
            }
            Canvas.Transform.DestroyChildren();
            Step();
            _objects.Clear();
        }
    }

    private SceneObject Pick() => _objects[_random.Next(_objects.Count)];

    /// <summary>Creates an object; some have no rectangle.</summary>
    private void Make(string name)
    {
        // The parent is picked before the new object joins the list, so an object can't become its
        // own parent.
        var item = new SceneObject(name, Pick().Transform) { Layer = Layers.UI };
        _objects.Add(item);
        Type[] classes = [typeof(Image), typeof(Image), typeof(Label), typeof(RectMask), typeof(Canvas), typeof(CanvasGroup), typeof(Transform)];
        var chosen = classes[_random.Next(classes.Length)];
        // `Transform` stands for adding nothing, which gives a plain object in the middle of the
        // tree.
        if (chosen != typeof(Transform))
            item.AddComponent(chosen);
        if (item.GetComponent<Label>() is { } label)
            label.Text = name;
        if (item.GetComponent<Canvas>() is not { } canvas)
            return;
        canvas.OverrideSorting = _random.Next(2) == 0;
        item.AddComponent<GraphicRaycaster>();
    }

    private void Change()
    {
        var (item, other) = (Pick(), Pick());
        // The root canvas must stay as it is, since it holds the tree and is used again for the
        // next seed. It may still be picked as `other`, and so become a new parent.
        if (item == Canvas.SceneObject)
            return;
        var (kind, transform) = (_random.Next(12), item.Transform);
        switch (kind)
        {
            case 0 or 1: item.SetActive(!item.ActiveSelf); break;
            // The guard prevents a cycle, in which an object would move below its own descendant.
            // When a guard fails, nothing changes, but the attempt is still recorded.
            case 2 when !other.Transform.IsBelow(transform): transform.SetParent(other.Transform, _random.Next(2) == 0); break;
            case 3: transform.SiblingIndex = _random.Next(4); break;
            case 4: transform.LocalPosition = new Vector3(_random.Next(-50, 50), _random.Next(-50, 50), 0); break;
            case 5: transform.LocalScale = new Vector3(_random.Next(1, 4) / 2f); break;
            case 6: transform.LocalEulerAngles = new Vector3(0, 0, _random.Next(3) * 30); break;
            case 7 when transform.Rect is { } rect: rect.SizeDelta = new Vector2(_random.Next(200), _random.Next(200)); break;
            case 8 when item.GetComponent<CanvasGroup>() is { } group: group.Alpha = _random.Next(3) / 2f; break;
            case 9 when item.GetComponent<Canvas>() is { } canvas: canvas.OverrideSorting = !canvas.OverrideSorting; break;
            case 10: item.Components[^1].Enabled = !item.Components[^1].Enabled; break;
            case 11 when transform.Rect is { } rect: rect.DrawOffset = new Vector2(_random.Next(3), _random.Next(3)); break;
        }
        _changes.Add($"{item.Name} {kind} {other.Name}");
    }

    private string Describe()
    {
        var lines = new List<string>();
        foreach (var canvas in Canvas.GetComponentsInChildren<Canvas>())
        {
            // Skips hidden canvases and those whose surface is another canvas.
            if (!canvas.IsShown || canvas.Surface != canvas)
                continue;
            ICanvasDrawing drawing = canvas;
            lines.Add(canvas.Name);
            foreach (var vertex in drawing.Vertices)
                lines.Add($"{Round(vertex.Position.X)} {Round(vertex.Position.Y)} {vertex.Color.A}");
            foreach (var batch in drawing.Batches)
                lines.Add($"{batch.IndexCount} {Round(batch.Clip?.X ?? 0)} {Round(batch.Clip?.YMax ?? 0)}");
        }
        var hits = new List<UiHit>();
        // Five points on a diagonal from (560, 280) through the screen's centre (640, 360) to
        // (720, 440). New rectangles are centred on their parents and move by 50 at most per axis,
        // so many lie near it.
        for (var x = 560; x <= 720; x += 40)
            Events.Raycast(new PointerEvent { Position = new Vector2(x, x - 280) }, hits);
        lines.AddRange(hits.Select(hit => hit.SceneObject.Name));
        return string.Join('\n', lines);
    }

    /// <summary>
    /// Adding 0 turns negative zero into zero. Otherwise -0.04 would become "-0" and differ from
    /// "0" in the compared text.
    /// </summary>
    private static string Round(float value) => (MathF.Round(value, 1) + 0f).ToString(CultureInfo.InvariantCulture);
}
