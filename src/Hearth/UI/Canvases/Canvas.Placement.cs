using System.Numerics;

namespace Hearth;

/// <summary>Keeps a root canvas in front of its camera, so that its rectangle fills the picture.</summary>
public sealed partial class Canvas
{
    /// <summary>Smallest distance from a perspective camera, whose picture has no size at distance 0.</summary>
    private const float NearestDistance = 0.01f;

    /// <summary>Places the canvas; called after changes and once per frame. Canvases in world mode stay where they are.</summary>
    internal void Place()
    {
        if (!IsRunning || !IsRoot || _mode == CanvasMode.World || Transform.Rect is not { } rect)
            return;
        var camera = EventCamera;
        if (!camera.IsAlive())
        {
            var screen = new Vector2(Application.Screen.Width, Application.Screen.Height);
            Fit(rect, screen / _scaleFactor);
            MoveTo(new Vector3(screen / 2, 0), Quaternion.Identity, _scaleFactor);
            return;
        }
        var size = camera.PixelRect.Size / _scaleFactor;
        if (size.X <= 0 || size.Y <= 0)
            return;
        Fit(rect, size);
        var distance = camera.Orthographic ? _planeDistance : Math.Max(_planeDistance, NearestDistance);
        var center = camera.ViewportToWorld(new Vector3(0.5f, 0.5f, distance));
        var top = camera.ViewportToWorld(new Vector3(0.5f, 1, distance));
        var cameraPose = (camera.Transform.Position, camera.Transform.Rotation);
        if (MoveTo(center, camera.Transform.Rotation, Vector3.Distance(center, top) * 2 / size.Y) &&
            camera.Transform.IsBelow(Transform))
            camera.Transform.SetPose(cameraPose.Position, cameraPose.Rotation);
    }

    private static void Fit(RectTransform rect, Vector2 size)
    {
        rect.AnchorMin = rect.AnchorMax = Vector2.Zero;
        rect.Pivot = new Vector2(0.5f);
        rect.SizeDelta = size;
    }

    /// <returns>False if the canvas was already in this place, except for rounding.</returns>
    private bool MoveTo(Vector3 position, Quaternion rotation, float scale)
    {
        var above = Transform.Parent?.WorldScale ?? Vector3.One;
        var localScale = Vectors.Divide(new Vector3(scale), above);
        var near = Math.Max(1, position.Length()) * 1e-6f;
        if (Vector3.Distance(position, Transform.Position) <= near &&
            Vector3.Distance(localScale, Transform.LocalScale) <= localScale.Length() * 1e-5f &&
            MathF.Abs(Quaternion.Dot(rotation, Transform.Rotation)) > 0.9999999f)
            return false;
        Transform.LocalScale = localScale;
        Transform.SetPose(position, rotation);
        return true;
    }

    private Camera? FindOverlayCamera()
    {
        Camera? found = null;
        var cameras = Application.Rendering.Cameras;
        for (var i = 0; i < cameras.Count; i++)
        {
            var sees = (cameras[i].CullingMask & 1 << SceneObject.Layer) != 0;
            if (sees && !(cameras[i].Depth < found?.Depth))
                found = cameras[i];
        }
        return found;
    }
}
