/*
 * Groups the parts of a canvas's mesh into batches with equal settings, and builds the index list
 * that these batches share. A caller runs Begin, then Add for the parts, then End; until End, the
 * batches and indices stay empty. Add only links parts into runs, and End turns each run into one
 * batch.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>One graphic's part of its canvas's mesh.</summary>
internal readonly record struct CanvasPart(
    Material Material, Texture? Texture, Rect? Clip, MaskStep Step, int MaskDepth, Rect Box, int FirstVertex, UiMesh Mesh);

/// <summary>Joins graphics with equal settings into few runs, without changing which appear above others.</summary>
internal sealed class CanvasBatches
{
    /// <summary>Number of boxes to compare a graphic with before it starts a new run.</summary>
    private const int LongestSearch = 400;

    private readonly List<CanvasPart> _parts = [];
    /// <summary>
    /// Links the parts of a run by index; -1 ends the chain. If parts 0 and 2 share a run and part
    /// 1 has its own, this holds 2, -1, -1.
    /// </summary>
    private readonly List<int> _nextInRun = [];
    private readonly List<Run> _runs = [];
    private readonly List<CanvasBatch> _batches = [];
    private readonly List<int> _indices = [];

    private record struct Run(int First, int Last, Rect Box);

    /// <summary>
    /// The span shows the list's own memory, so get it again after Begin or End.
    /// </summary>
    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(_indices);

    public ReadOnlySpan<CanvasBatch> Batches => CollectionsMarshal.AsSpan(_batches);

    public void Begin()
    {
        _parts.Clear();
        _nextInRun.Clear();
        _runs.Clear();
        _batches.Clear();
        _indices.Clear();
    }

    /// <summary>Adds a part; parts must come in drawing order.</summary>
    public void Add(in CanvasPart part)
    {
        var index = _parts.Count;
        _parts.Add(part);
        _nextInRun.Add(-1);
        var at = FindRun(part);
        if (at < 0)
        {
            _runs.Add(new Run(index, index, part.Box));
            return;
        }
        // The reference points into the list's memory, so nothing may be added to the runs while
        // it is in use. The old last part must be linked before the run is replaced.
        ref var run = ref CollectionsMarshal.AsSpan(_runs)[at];
        _nextInRun[run.Last] = index;
        run = new Run(run.First, index, Union(run.Box, part.Box));
    }

    public void End()
    {
        foreach (var run in _runs)
        {
            var first = _indices.Count;
            for (var i = run.First; i >= 0; i = _nextInRun[i])
                AddIndices(_parts[i]);
            var look = _parts[run.First];
            _batches.Add(new CanvasBatch(
                look.Material, look.Texture, first, _indices.Count - first, look.Clip, look.Step, look.MaskDepth));
        }
    }

    /// <summary>Finds the latest run with the same settings, if nothing drawn after it is below the part.</summary>
    private int FindRun(in CanvasPart part)
    {
        var steps = LongestSearch;
        for (var i = _runs.Count - 1; i >= 0 && steps > 0; i--, steps--)
        {
            var run = _runs[i];
            var look = _parts[run.First];
            // Needs no overlap test, as the part goes to the run's end and is still drawn after
            // its members.
            if (look.Material == part.Material && look.Texture == part.Texture && look.Clip == part.Clip &&
                look.Step == part.Step && look.MaskDepth == part.MaskDepth)
                return i;
            // Nothing moves across a mask step, even where the boxes don't touch.
            if (look.Step != MaskStep.Draw || part.Step != MaskStep.Draw)
                return -1;
            if (run.Box.Overlaps(part.Box) && OverlapsAny(run, part.Box, ref steps))
                return -1;
        }
        return -1;
    }

    private bool OverlapsAny(Run run, Rect box, ref int steps)
    {
        // The run's box may cover gaps between its parts, so they are tested singly. With no steps
        // left, an overlap is assumed, which costs a batch but keeps the order.
        for (var i = run.First; i >= 0; i = _nextInRun[i], steps--)
            if (steps <= 0 || _parts[i].Box.Overlaps(box))
                return true;
        return false;
    }

    private void AddIndices(in CanvasPart part)
    {
        var source = part.Mesh.Indices;
        var first = _indices.Count;
        // Resize before taking the span, since growth may move the memory. Indices 0, 1, 2 with
        // first vertex 8 become 8, 9, 10.
        CollectionsMarshal.SetCount(_indices, first + source.Length);
        var target = CollectionsMarshal.AsSpan(_indices)[first..];
        for (var i = 0; i < source.Length; i++)
            target[i] = source[i] + part.FirstVertex;
    }

    private static Rect Union(Rect a, Rect b) =>
        Rect.FromMinMax(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max));
}
