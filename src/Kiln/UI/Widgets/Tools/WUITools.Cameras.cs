using System.Numerics;
using Hearth;

/// <summary>Finds cameras and their visible areas, and does a little arithmetic.</summary>
public static partial class WUITools
{
    /// <summary>Returned by <see cref="GetSides"/> and <see cref="GetWorldCorners"/>, and refilled by each call.</summary>
    private static readonly Vector3[] _sides = new Vector3[4];

    public static Vector2 screenSize => new(Application.Screen.Width, Application.Screen.Height);

    /// <summary>The main camera if it draws the layer, otherwise the first one that does.</summary>
    public static Camera? FindCameraForLayer(int layer)
    {
        var mask = 1 << layer;
        if (Camera.Main is { } main && (main.CullingMask & mask) != 0)
            return main;
        foreach (var camera in Application.Rendering.Cameras)
            if ((camera.CullingMask & mask) != 0)
                return camera;
        return null;
    }

    /// <summary>Rounds each part to the nearest whole number, and halves to the even one.</summary>
    public static Vector3 Round(Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));

    /// <summary>Multiplies a colour by its alpha.</summary>
    public static Color ApplyPMA(Color c) => c.A == 1 ? c : new Color(c.R * c.A, c.G * c.A, c.B * c.A, c.A);

    /// <summary>The middles of the left, top, right and bottom side of an orthographic camera's view.</summary>
    /// <param name="depth">Distance from the camera; if null, halfway between its planes.</param>
    /// <param name="relativeTo">If set, the points are in this object's space.</param>
    public static Vector3[] GetSides(Camera cam, float? depth = null, Transform? relativeTo = null) =>
        FillSides(cam, depth, relativeTo, new(-1, 0), new(0, 1), new(1, 0), new(0, -1));

    /// <summary>The corners of the view, clockwise from the lower left.</summary>
    public static Vector3[] GetWorldCorners(Camera cam, float? depth = null, Transform? relativeTo = null) =>
        FillSides(cam, depth, relativeTo, new(-1, -1), new(-1, 1), new(1, 1), new(1, -1));

    private static Vector3[] FillSides(Camera cam, float? depth, Transform? relativeTo, params ReadOnlySpan<Vector2> places)
    {
        var view = cam.Viewport;
        var aspect = screenSize.X / screenSize.Y * (view.Width / view.Height);
        var half = new Vector2(aspect, 1) * cam.OrthographicSize;
        for (var i = 0; i < _sides.Length; i++)
        {
            var local = new Vector3(places[i] * half, depth ?? (cam.Near + cam.Far) / 2);
            var point = cam.Transform.Position + Vector3.Transform(local, cam.Transform.Rotation);
            _sides[i] = relativeTo?.PointToLocal(point) ?? point;
        }
        return _sides;
    }
}
