using System.Numerics;

namespace Hearth;

/// <summary>Finds the graphics below a screen point that take hits, with the canvases in their current state.</summary>
internal static class UiRaycast
{
    /// <summary>Adds all hits, topmost first. Canvases without a camera cannot be hit.</summary>
    public static void FindAll(Vector2 screenPoint, List<UiHit> hits)
    {
        using var canvases = new Snapshot<Canvas>();
        foreach (var canvas in Application.UI.Canvases)
            if (canvas.IsShown && canvas.Surface == canvas && canvas.HasTargets && canvas.EventCamera is not null)
                Insert(canvases.Items, canvas);
        foreach (var canvas in canvases.Items)
            FindIn(canvas, canvas.EventCamera!, screenPoint, hits);
    }

    /// <summary>Inserts a canvas, keeping the topmost first.</summary>
    private static void Insert(List<Canvas> canvases, Canvas canvas)
    {
        var at = canvases.Count;
        while (at > 0 && IsAbove(canvas, canvases[at - 1]))
            at--;
        canvases.Insert(at, canvas);
    }

    private static bool IsAbove(Canvas a, Canvas b)
    {
        var (camera, other) = (a.EventCamera!, b.EventCamera!);
        return camera.Depth != other.Depth ? camera.Depth > other.Depth : RenderSystem.IsAbove(a, b, camera);
    }

    private static void FindIn(Canvas canvas, Camera camera, Vector2 screenPoint, List<UiHit> hits)
    {
        if (!camera.PixelRect.Contains(screenPoint) ||
            !canvas.Transform.Rect!.ScreenToLocal(screenPoint, camera, out var point))
            return;
        var tree = canvas.Tree;
        var targets = tree.Targets;
        for (var i = targets.Length - 1; i >= 0; i--)
        {
            ref var node = ref tree.Nodes[targets[i]];
            if (node.Alpha > 0 && Holds(node, point) && Accepts(node.Graphic!, screenPoint, camera))
                hits.Add(new UiHit(node.Graphic!, camera));
        }
    }

    private static bool Holds(in CanvasTree.Node node, Vector2 point)
    {
        if (node.Clip.Rect is { } clip && !clip.Contains(point))
            return false;
        return node.Pose.Holds(node.Transform.Rect!.Rect, point);
    }

    /// <summary>Whether every filter on the object and above it, up to the canvas, accepts the point.</summary>
    private static bool Accepts(Graphic graphic, Vector2 screenPoint, Camera camera)
    {
        var top = graphic.Canvas;
        for (var at = graphic.Transform; at is not null; at = at.Parent)
        {
            var components = at.SceneObject.Components;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is IRaycastFilter filter && components[i].IsUsable && !filter.AcceptsPoint(screenPoint, camera))
                    return false;
            if (at == top?.Transform)
                break;
        }
        return true;
    }
}
