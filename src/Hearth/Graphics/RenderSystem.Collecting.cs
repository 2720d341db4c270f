using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>What the cameras see: one draw list for each, and the callbacks of what comes into view or leaves it.</summary>
public sealed partial class RenderSystem
{
    private readonly List<Camera> _seeing = [];
    private readonly List<CanvasEntry> _shownCanvases = [];
    private readonly List<Renderer> _visible = [];
    private readonly List<Renderer> _visibleBefore = [];
    private readonly List<DrawList> _lists = [];
    private readonly DrawList _onRequest = new();
    private int _listCount;

    private static readonly Comparison<Camera> s_byDepth = (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.InstanceId.CompareTo(b.InstanceId);

    /// <summary>Draw lists are made only for a device that draws, unless somebody wants to look at them.</summary>
    internal bool PreparesLists { get; set; }

    /// <summary>Counts the collected frames.</summary>
    internal int FrameNumber { get; private set; }

    /// <summary>Of the last frame, in drawing order.</summary>
    internal ReadOnlySpan<DrawList> Lists => CollectionsMarshal.AsSpan(_lists)[.._listCount];

    /// <summary>Visibility callbacks and the draw lists of all cameras; runs headless, too.</summary>
    internal void Collect()
    {
        FrameNumber++;
        _listCount = 0;
        DropStopped();
        _visibleBefore.Clear();
        _visibleBefore.AddRange(_visible);
        _visible.Clear();
        _seeing.Clear();
        _seeing.AddRange(_cameras);
        CollectionsMarshal.AsSpan(_seeing).Sort(s_byDepth);
        foreach (var camera in _seeing)
        {
            if (camera.Target is not { Destroyed: true })
                Look(camera, NextList(), _visible);
        }
        TellVisibility();
    }

    /// <summary>One picture at once, without a part in what counts as visible.</summary>
    internal void RenderNow(Camera camera)
    {
        Look(camera, _onRequest, null);
        if (Draws)
            Device.Draw(_onRequest);
    }

    /// <summary>Somebody looks at what is collected.</summary>
    internal bool Draws => PreparesLists || Device is not NullGraphicsDevice;

    private DrawList NextList()
    {
        if (_listCount == _lists.Count)
            _lists.Add(new DrawList());
        return _lists[_listCount++];
    }

    /// <param name="visible">Takes what is seen for the first time in this frame.</param>
    private void Look(Camera camera, DrawList list, List<Renderer>? visible)
    {
        var view = ViewOf(camera, list.LightsOfLayer);
        list.Begin(camera, view);
        if (Draws)
            AddCanvases(camera, list);
        foreach (var renderer in CollectionsMarshal.AsSpan(_renderers))
        {
            if (!renderer.IsRunning || !Sees(camera, list.Frustum, renderer))
                continue;
            if (visible is not null && renderer.SeenInFrame != FrameNumber)
            {
                renderer.SeenInFrame = FrameNumber;
                visible.Add(renderer);
            }
            renderer.TakePose(FrameNumber);
            if (Draws)
                renderer.AddTo(list);
        }
        list.Finish();
    }

    private void DropStopped()
    {
        var kept = 0;
        for (var i = 0; i < _renderers.Count; i++)
        {
            var renderer = _renderers[i];
            if (renderer.IsRunning)
                _renderers[kept++] = renderer;
            else
                renderer.IsListed = false;
        }
        _renderers.RemoveRange(kept, _renderers.Count - kept);
    }

    private static bool Sees(Camera camera, in Frustum frustum, Renderer renderer)
    {
        var layer = renderer.SceneObject.Layer & 31;
        if ((camera.CullingMask & (1 << layer)) == 0)
            return false;
        var bounds = renderer.Bounds;
        if (!frustum.Touches(bounds))
            return false;
        if (camera.CullDistances is not { } distances || layer >= distances.Length || distances[layer] <= 0)
            return true;
        var away = bounds.Center - camera.Transform.Position;
        var distance = camera.SphericalCulling ? away.Length() : Vector3.Dot(away, camera.Transform.Forward);
        return distance - bounds.Extents.Length() <= distances[layer];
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
        // Few and nearly sorted: insertion keeps equal ones in their order without allocating.
        for (var i = 1; i < _shownCanvases.Count; i++)
        {
            var canvas = _shownCanvases[i];
            var at = i;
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
        var nearer = Vector3.Dot(b.LocalToWorld.Translation - a.LocalToWorld.Translation, forward);
        if (Math.Abs(nearer) > 1e-3f)
            return nearer > 0;
        return TreeOrder.Compare(a.SceneObject.Transform, b.SceneObject.Transform) > 0;
    }

    private void TellVisibility()
    {
        foreach (var renderer in _visibleBefore)
        {
            if (renderer.SeenInFrame != FrameNumber)
                Tell(renderer, false);
        }
        // By index: a callback may draw a camera at once, which adds to the list.
        for (var i = 0; i < _visible.Count; i++)
        {
            if (!_visible[i].IsVisible)
                Tell(_visible[i], true);
        }
    }

    private static void Tell(Renderer renderer, bool visible)
    {
        renderer.IsVisible = visible;
        if (!renderer.IsAlive())
            return;
        var components = renderer.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (visible)
                Guard.Run(static component => component.OnBecameVisible(), components[i]);
            else
                Guard.Run(static component => component.OnBecameInvisible(), components[i]);
        }
    }
}
