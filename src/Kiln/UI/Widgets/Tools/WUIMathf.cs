using System.Numerics;
using Hearth;

/// <summary>Calculates flat boxes around interface objects and everything below them, and finds the object at a point.</summary>
[ScriptVisible]
public static class WUIMathf
{
    public static Bounds calculateWorldBounds(RectTransform? content)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        getRect(content, ref min, ref max);
        return Bounds.FromMinMax(new Vector3(min, 0), new Vector3(max, 0));
    }

    /// <summary>Extends a box by an object and everything below it.</summary>
    public static void getRect(RectTransform? content, ref Vector2 min, ref Vector2 max)
    {
        if (!content.IsAlive())
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        content.GetWorldCorners(corners);
        var (a, b) = (new Vector2(corners[0].X, corners[0].Y), new Vector2(corners[2].X, corners[2].Y));
        min = Vector2.Min(min, Vector2.Min(a, b));
        max = Vector2.Max(max, Vector2.Max(a, b));
        for (var i = 0; i < content.Transform.ChildCount; i++)
            getRect(content.Transform.GetChild(i).Rect, ref min, ref max);
    }

    public static Bounds calculateRelativeBounds(RectTransform content) => calculateRelativeBounds(content.Transform.Parent, content);

    /// <summary>Centre and size are both converted to the space of <paramref name="relativeTo"/> as points.</summary>
    public static Bounds calculateRelativeBounds(Transform? relativeTo, RectTransform? content)
    {
        var bounds = calculateWorldBounds(content);
        return relativeTo is null ? bounds : new Bounds(relativeTo.PointToLocal(bounds.Center), relativeTo.PointToLocal(bounds.Size));
    }

    public static SceneObject? GetRaycastObj(Vector2 inPos, PointerEvent eventDataCurrentPosition, List<SceneObject>? exclude) =>
        AssemblyBridge.Instance.ComponentEmployer?.GetRaycastObj(inPos, eventDataCurrentPosition, exclude);
}
