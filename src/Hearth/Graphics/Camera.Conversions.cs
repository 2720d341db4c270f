using System.Numerics;

namespace Hearth;

/// <summary>Converts between world, screen (pixels from the lower left) and viewport (0 to 1).</summary>
public sealed partial class Camera
{
    private Matrix4x4? _worldToCamera;
    private Matrix4x4? _projection;
    private Matrix4x4? _cullingMatrix;

    /// <summary>Converts world space to camera space, with z pointing into the picture. Ignores the object's scale.</summary>
    /// <remarks>A matrix set here replaces the object's pose until <see cref="ResetMatrices"/>, except in conversions to world space.</remarks>
    public Matrix4x4 WorldToCamera
    {
        get
        {
            if (_worldToCamera is { } own)
                return own;
            var turned = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            turned.Translation = Vector3.TransformNormal(-Transform.Position, turned);
            return turned;
        }
        set => _worldToCamera = value;
    }

    /// <summary>Depth runs from 0 at the near plane to 1 at the far plane. A matrix set here replaces the lens.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            if (_projection is { } own)
                return own;
            if (Orthographic)
            {
                var height = Math.Max(OrthographicSize * 2, 1e-4f);
                return Matrix4x4.CreateOrthographicLeftHanded(height * Aspect, height, Near, Math.Max(Far, Near + 0.01f));
            }
            var near = Math.Max(Near, 0.001f);
            return Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(
                float.DegreesToRadians(Math.Clamp(FieldOfView, 0.01f, 179f)), Aspect, near, Math.Max(Far, near + 0.01f));
        }
        set => _projection = value;
    }

    /// <summary>Only renderers inside this matrix's frustum are drawn. Defaults to the camera's own.</summary>
    public Matrix4x4 CullingMatrix
    {
        get => _cullingMatrix ?? WorldToCamera * Projection;
        set => _cullingMatrix = value;
    }

    /// <summary>Restores the object's pose and the lens.</summary>
    public void ResetMatrices() => (_worldToCamera, _projection, _cullingMatrix) = (null, null, null);

    /// <summary>Gives pixels from the lower left of the screen or target texture; z = distance in front of the camera's plane.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var inView = WorldToViewport(point);
        if (HasNoPictureAt(inView.Z))
            return Vector3.Zero;
        var pixels = PixelRect;
        return new Vector3(pixels.X + inView.X * pixels.Width, pixels.Y + inView.Y * pixels.Height, inView.Z);
    }

    /// <summary>Gives 0 to 1 inside the picture, not clamped; zero for a point in the plane of a perspective camera.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, WorldToCamera);
        if (HasNoPictureAt(seen.Z))
            return Vector3.Zero;
        var shown = Vector4.Transform(seen, Projection);
        return new Vector3(shown.X / shown.W * 0.5f + 0.5f, shown.Y / shown.W * 0.5f + 0.5f, seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var lens = Projection;
        var (z, w) = (point.Z, point.Z * lens.M34 + lens.M44);
        var seen = new Vector3(
            ((point.X * 2 - 1) * w - z * lens.M31 - lens.M41) / lens.M11, ((point.Y * 2 - 1) * w - z * lens.M32 - lens.M42) / lens.M22, z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    /// <param name="point">Pixels, with z = distance in front of the camera's plane.</param>
    public Vector3 ScreenToWorld(Vector3 point) =>
        ViewportToWorld(new Vector3(ScreenToViewport(new Vector2(point.X, point.Y)), point.Z));

    public Vector2 ScreenToViewport(Vector2 point)
    {
        var pixels = PixelRect;
        return new Vector2(
            (point.X - pixels.X) / Math.Max(pixels.Width, 1e-6f), (point.Y - pixels.Y) / Math.Max(pixels.Height, 1e-6f));
    }

    /// <summary>A ray from the near plane through a pixel into the scene.</summary>
    public Ray ScreenRay(Vector2 point) => ViewportRay(ScreenToViewport(point));

    public Ray ViewportRay(Vector2 point)
    {
        var start = ViewportToWorld(new Vector3(point, Near));
        var direction = Orthographic ? Transform.Forward : ViewportToWorld(new Vector3(point, Near + 1)) - start;
        return new Ray(start, Vector3.Normalize(direction));
    }

    /// <summary>A perspective picture has no size at distance 0. An orthographic one does, and the topmost canvases are there.</summary>
    private bool HasNoPictureAt(float distance) => distance == 0 && !Orthographic;
}
