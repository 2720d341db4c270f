using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Calculates positions and sizes in the interface, and finds what lies under a point.</summary>
[ScriptVisible]
public static class WUIMath
{
    /// <summary>Puts a rectangle's pivot at its parent's centre, and gives the rectangle another one's size.</summary>
    public static void SetWidgetSize(RectTransform? target, RectTransform source)
    {
        if (!target.IsAlive())
            return;
        target.AnchorMin = target.AnchorMax = new Vector2(0.5f);
        target.OffsetMin = target.OffsetMax = Vector2.Zero;
        target.SizeDelta = source.Rect.Size;
    }

    /// <summary>The box around a rectangle, in world coordinates.</summary>
    public static Bounds CalculateAbsoluteBounds(RectTransform? rect_trans)
    {
        if (!rect_trans.IsAlive() || rect_trans.Transform.Parent is null)
        {
            GameDebug.LogError("[CalculateAbsoluteBounds]rect_trans is null");
            return default;
        }
        Span<Vector3> corners = stackalloc Vector3[4];
        rect_trans.GetWorldCorners(corners);
        return Bounds.FromMinMax(corners[0], corners[2]);
    }

    /// <summary>Whether the widget is the parent itself or anywhere below it.</summary>
    public static bool ContainWidget(SceneObject? parent, SceneObject? widget) =>
        parent.IsAlive() && widget.IsAlive() && (widget == parent || widget.Transform.IsBelow(parent.Transform));

    /// <summary>The topmost interface object under a point of the screen.</summary>
    /// <param name="pos">Position in pixels, from the lower left.</param>
    /// <param name="eventData">Receives the position.</param>
    /// <param name="exclude">Objects to ignore.</param>
    /// <param name="excludeChildren">Whether to ignore everything below the excluded objects, too.</param>
    public static SceneObject? GetRaycastObj(Vector3 pos, PointerEvent eventData, List<SceneObject>? exclude, bool excludeChildren = false)
    {
        var point = new Vector2(pos.X, pos.Y);
        if (UIMainCtrl.MainCam is not { IsUsable: true } camera || EventSystem.Current is not { } events || !IsSeen(camera, point))
            return null;

        eventData.Position = point;
        var hits = KilnEngine.Pool<UiHit>.List.New();
        events.Raycast(eventData, hits);
        SceneObject? found = null;
        foreach (var hit in hits)
        {
            if (IsExcluded(hit.SceneObject, exclude, excludeChildren))
                continue;
            found = hit.SceneObject;
            break;
        }
        KilnEngine.Pool<UiHit>.List.Free(hits);
        return found;
    }

    /// <summary>Whether the point is in the camera's picture; false if a coordinate is not a number.</summary>
    private static bool IsSeen(Camera camera, Vector2 point)
    {
        var place = (point - camera.PixelRect.Min) / camera.PixelRect.Size;
        return place is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
    }

    private static bool IsExcluded(SceneObject hit, List<SceneObject>? exclude, bool excludeChildren)
    {
        if (exclude is null)
            return false;
        foreach (var excluded in exclude)
            if (hit == excluded || excludeChildren && ContainWidget(excluded, hit))
                return true;
        return false;
    }
}
