using System.Numerics;

namespace Hearth;

/// <summary>Converts between rectangle, world and screen.</summary>
public sealed partial class RectTransform
{
    /// <summary>Gives the corners in world space: bottom-left, top-left, top-right, bottom-right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var matrix = Transform.LocalToWorld;
        corners[0] = Vector3.Transform(new Vector3(_rect.X, _rect.Y, 0), matrix);
        corners[1] = Vector3.Transform(new Vector3(_rect.X, _rect.YMax, 0), matrix);
        corners[2] = Vector3.Transform(new Vector3(_rect.XMax, _rect.YMax, 0), matrix);
        corners[3] = Vector3.Transform(new Vector3(_rect.XMax, _rect.Y, 0), matrix);
    }

    /// <summary>Finds the point on this rectangle's plane that a camera sees at a screen point.</summary>
    /// <param name="screen">The screen point, in drawing pixels from the lower left.</param>
    /// <param name="camera">If null, screen points are world points, as on an overlay without a camera.</param>
    /// <param name="world">The point in world space, or zero.</param>
    /// <returns>False if the camera looks along the plane or away from it.</returns>
    public bool ScreenToWorld(Vector2 screen, Camera? camera, out Vector3 world)
    {
        var ray = camera.IsAlive()
            ? camera.ScreenRay(screen)
            : new Ray(new Vector3(screen, Transform.Position.Z - 1), Vector3.UnitZ);
        var normal = Transform.Forward;
        var steepness = Vector3.Dot(ray.Direction, normal);
        world = default;
        if (MathF.Abs(steepness) < 1e-6f)
            return false;
        var point = ray.At(Vector3.Dot(Transform.Position - ray.Origin, normal) / steepness);
        // A canvas may be closer than the near plane, where the ray starts.
        if (camera is { Orthographic: false } && Vector3.Dot(point - camera.Transform.Position, camera.Transform.Forward) <= 0)
            return false;
        world = point;
        return true;
    }

    /// <summary>Finds the point at a screen point, in this rectangle's own coordinates.</summary>
    public bool ScreenToLocal(Vector2 screen, Camera? camera, out Vector2 local)
    {
        local = default;
        if (!ScreenToWorld(screen, camera, out var world))
            return false;
        var point = Transform.PointToLocal(world);
        local = new Vector2(point.X, point.Y);
        return true;
    }

    public bool ContainsScreenPoint(Vector2 screen, Camera? camera) =>
        ScreenToLocal(screen, camera, out var local) && _rect.Contains(local);

    /// <summary>The box around this rectangle and all active ones below it, in another object's coordinates.</summary>
    public Bounds BoundsIn(Transform space)
    {
        var toSpace = space.WorldToLocal;
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        Include(Transform, toSpace, ref min, ref max);
        return Bounds.FromMinMax(min, max);
    }

    private static void Include(Transform node, in Matrix4x4 toSpace, ref Vector3 min, ref Vector3 max)
    {
        if (node.Rect is { } rect)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            rect.GetWorldCorners(corners);
            foreach (var corner in corners)
            {
                var point = Vector3.Transform(corner, toSpace);
                min = Vector3.Min(min, point);
                max = Vector3.Max(max, point);
            }
        }
        foreach (var child in node.Children)
            if (child.SceneObject.ActiveSelf)
                Include(child, toSpace, ref min, ref max);
    }
}
