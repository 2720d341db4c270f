/*
 * Keeps the registered canvases and gives a camera's draw list those it shows, lowest first.
 * AddCanvases filters the entries by camera and layer, sorts them with IsAbove and passes them on.
 * The list of shown canvases is scratch space, refilled on each call.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Collects the canvases that a camera sees, in drawing order.</summary>
public sealed partial class RenderSystem
{
    private readonly List<CanvasEntry> _canvases = [];
    private readonly List<CanvasEntry> _shownCanvases = [];

    internal void Add(ICanvasDrawing canvas) => _canvases.Add(new CanvasEntry(canvas));

    internal void Remove(ICanvasDrawing canvas)
    {
        var place = _canvases.FindIndex(entry => entry.Drawing == canvas);
        if (place < 0)
            return;
        // The device's copy is reached through the entry, so it has to be freed before the entry
        // is dropped.
        _canvases[place].DeviceCopy?.Dispose();
        _canvases[place].DeviceCopy = null;
        _canvases.RemoveAt(place);
    }

    private void AddCanvases(Camera camera, DrawList list)
    {
        _shownCanvases.Clear();
        foreach (var canvas in _canvases)
        {
            var drawing = canvas.Drawing;
            var shown = drawing.OnlyCamera is null || drawing.OnlyCamera == camera;
            if (shown && (camera.CullingMask & (1 << (drawing.LayerOwner.Layer & 31))) != 0)
                _shownCanvases.Add(canvas);
        }
        // Few and nearly sorted: insertion sort is stable and allocates nothing.
        for (var i = 1; i < _shownCanvases.Count; i++)
        {
            var canvas = _shownCanvases[i];
            var at = i;
            // Sorting orders 2, 0, 1 become 0, 2, 1 and then 0, 1, 2. Equal canvases stay put
            // because IsAbove is false for them.
            for (; at > 0 && IsAbove(_shownCanvases[at - 1].Drawing, canvas.Drawing, camera); at--)
                _shownCanvases[at] = _shownCanvases[at - 1];
            _shownCanvases[at] = canvas;
        }
        foreach (var canvas in _shownCanvases)
            list.AddCanvas(canvas);
    }

    internal static bool IsAbove(ICanvasDrawing a, ICanvasDrawing b, Camera camera)
    {
        var (layerA, layerB) = (SortingLayers.IndexOf(a.SortingLayer), SortingLayers.IndexOf(b.SortingLayer));
        if (layerA != layerB)
            return layerA > layerB;
        if (a.SortingOrder != b.SortingOrder)
            return a.SortingOrder > b.SortingOrder;
        var forward = camera.Transform.Forward;
        // Positive when a is nearer: looking along z, a at 2 and b at 5 give 3, so a covers b.
        // Differences up to 0.001 count as equal and leave the choice to the tree order.
        var nearer = Vector3.Dot(b.LocalToWorld.Translation - a.LocalToWorld.Translation, forward);
        if (Math.Abs(nearer) > 1e-3f)
            return nearer > 0;
        return TreeOrder.Compare(a.SceneObject.Transform, b.SceneObject.Transform) > 0;
    }
}
