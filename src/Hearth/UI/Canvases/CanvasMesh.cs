/*
 * Gathers the graphics of a canvas into one vertex array in canvas space and passes each as a part
 * to the batches, which supply the indices and draw runs. Fill starts over and walks the tree's
 * nodes in drawing order; Add copies one graphic's vertices, then places, tints and trims the
 * copy, so the graphic's own mesh stays unchanged. A stack holds the shape masks that are open at
 * the current node. LeaveMasks closes them as the walk passes their last descendant.
 */
using System.Numerics;

namespace Hearth;

/// <summary>The vertices of a canvas, in its own space, and the runs in which they are drawn.</summary>
internal sealed class CanvasMesh
{
    private readonly CanvasBatches _batches = new();
    /// <summary>
    /// Open masks, innermost on top; End is the index after the last node below the mask.
    /// </summary>
    private readonly Stack<(int End, Graphic Graphic, int Node)> _masks = new();
    private UiVertex[] _vertices = [];
    private int _vertexCount;

    public int Version { get; private set; }

    public ReadOnlySpan<UiVertex> Vertices => _vertices.AsSpan(0, _vertexCount);

    public ReadOnlySpan<int> Indices => _batches.Indices;

    public ReadOnlySpan<CanvasBatch> Batches => _batches.Batches;

    public void Fill(CanvasTree tree, Canvas canvas)
    {
        _vertexCount = 0;
        _batches.Begin();
        _masks.Clear();
        var nodes = tree.Nodes;
        for (var i = 0; i < nodes.Length; i++)
        {
            // Masks that ended before this node must be closed first, or the node would be drawn
            // inside them.
            LeaveMasks(nodes, canvas, i);
            ref var node = ref nodes[i];
            if (node.ShapeMask is { } mask && node.Graphic is { } shape)
            {
                if (mask.ShowsGraphic)
                    Add(node, canvas, shape, MaskStep.Draw);
                // The mask is pushed after its own parts are added, so these carry the depth
                // outside it and only later nodes count it.
                Add(node, canvas, shape, MaskStep.Enter);
                _masks.Push((node.End, shape, i));
            }
            else if (node.Graphic is { } graphic && node.Alpha > 0)
            {
                Add(node, canvas, graphic, MaskStep.Draw);
            }
        }
        // No End exceeds the node count, so this closes the masks still open.
        LeaveMasks(nodes, canvas, nodes.Length);
        _batches.End();
        Version++;
    }

    private void LeaveMasks(Span<CanvasTree.Node> nodes, Canvas canvas, int index)
    {
        // A mask at node 2 with End 5 covers nodes 3 and 4 and is left at index 5. Several nested
        // masks can end at one index, innermost first.
        while (_masks.TryPeek(out var mask) && index >= mask.End)
        {
            // Popping first gives the leaving part the same depth as the entering one.
            _masks.Pop();
            Add(nodes[mask.Node], canvas, mask.Graphic, MaskStep.Leave);
        }
    }

    private void Add(in CanvasTree.Node node, Canvas canvas, Graphic graphic, MaskStep step)
    {
        var mesh = graphic.Mesh;
        if (mesh.VertexCount == 0 || mesh.IndexCount == 0)
            return;
        var box = node.Pose.BoxOf(mesh.Box);
        if (node.Clip.Rect is { } clip && !clip.Overlaps(box))
            return;
        var first = _vertexCount;
        var added = Take(mesh.Vertices);
        var fit = canvas.Mode == CanvasMode.World ? PixelFit.None : graphic.PixelFit;
        var pixels = new PixelGrid(canvas);
        var origin = node.Pose.Origin + node.DrawOffset;
        // EvenScale is 0 for rotated or stretched poses, so these keep their exact origin.
        if (fit == PixelFit.Whole && node.Pose.EvenScale > 0)
            origin = pixels.Nearest(origin);
        if (node.Pose.IsShift)
            Shift(added, origin);
        else
            Transform(added, node.Pose.Matrix with { Translation = origin });
        if (fit == PixelFit.Edges && node.Pose.IsShift)
            pixels.FitQuads(added);
        graphic.OnDrawn(node.Pose.EvenScale);
        // Group alpha fades only what is drawn; the mask steps keep the graphic's own tint.
        var tint = graphic.StateTint;
        if (step == MaskStep.Draw)
            tint.A *= node.Alpha;
        if (tint != Color.White)
            Tint(added, tint);
        if (mesh.HasUv1)
            Trim(added, canvas.Channels);
        _batches.Add(new CanvasPart(
            graphic.Material, graphic.MainTexture, node.Clip.Rect, step, _masks.Count, box, first, mesh));
    }

    /// <summary>
    /// The returned span points into the shared array, so finish with it before the next call,
    /// which may replace the array. Capacity at least doubles: 300 vertices, then 100 more, give
    /// 300 and then 600.
    /// </summary>
    private Span<UiVertex> Take(ReadOnlySpan<UiVertex> source)
    {
        if (_vertexCount + source.Length > _vertices.Length)
            Array.Resize(ref _vertices, Math.Max(_vertexCount + source.Length, Math.Max(256, _vertices.Length * 2)));
        var target = _vertices.AsSpan(_vertexCount, source.Length);
        source.CopyTo(target);
        _vertexCount += source.Length;
        return target;
    }

    private static void Shift(Span<UiVertex> vertices, Vector3 shift)
    {
        foreach (ref var vertex in vertices)
            vertex.Position += shift;
    }

    private static void Transform(Span<UiVertex> vertices, in Matrix4x4 pose)
    {
        foreach (ref var vertex in vertices)
            vertex.Position = Vector3.Transform(vertex.Position, pose);
    }

    private static void Tint(Span<UiVertex> vertices, Color tint)
    {
        foreach (ref var vertex in vertices)
        {
            // Adding 0.5 before the cast rounds to nearest: 255 at tint 0.5 becomes 128.
            ref var color = ref vertex.Color;
            color = new Color32(
                (byte)(color.R * tint.R + 0.5f), (byte)(color.G * tint.G + 0.5f), (byte)(color.B * tint.B + 0.5f),
                (byte)(color.A * tint.A + 0.5f));
        }
    }

    /// <summary>Clears vertex values that the canvas does not pass to the shader.</summary>
    private static void Trim(Span<UiVertex> vertices, VertexChannels channels)
    {
        if ((channels & VertexChannels.Uv1) != 0)
            return;
        foreach (ref var vertex in vertices)
            vertex.Uv1 = default;
    }
}
