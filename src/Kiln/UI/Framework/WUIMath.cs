using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Where things of the interface are.</summary>
[ScriptVisible]
public static class WUIMath
{
    /// <summary>Centres a rectangle on its anchors and gives it the size of another one.</summary>
    public static void SetWidgetSize(RectTransform? target, RectTransform source)
    {
        if (!target.IsAlive())
            return;
        target.AnchorMin = target.AnchorMax = new Vector2(0.5f);
        target.OffsetMin = target.OffsetMax = Vector2.Zero;
        target.SizeDelta = source.Rect.Size;
    }

    /// <summary>The box around a rectangle in the world.</summary>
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

    /// <summary>True also for one and the same object.</summary>
    public static bool ContainWidget(SceneObject? parent, SceneObject? widget) =>
        parent.IsAlive() && widget.IsAlive() && (widget == parent || widget.Transform.IsBelow(parent.Transform));

    /// <summary>The topmost interface object under a point of the screen.</summary>
    /// <param name="pos">Pixels from the lower left.</param>
    /// <param name="eventData">Takes the position.</param>
    /// <param name="exclude">Objects that do not count.</param>
    /// <param name="excludeChildren">Nor does what lies below them.</param>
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

    /// <summary>False also for what is no number.</summary>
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
