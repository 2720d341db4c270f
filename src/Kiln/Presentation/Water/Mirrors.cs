using System.Numerics;
using Hearth;

namespace Kiln;

/// <summary>Calculates flat mirrors for all surfaces that draw a reflection.</summary>
internal static class Mirrors
{
    public const string TextureName = "_ReflectionTex";

    public static readonly int TextureId = ShaderProperty.Id(TextureName);

    /// <summary>The plane at this distance from the point, along the normal.</summary>
    public static Plane PlaneAt(Vector3 point, Vector3 normal, float offset) => new(normal, -Vector3.Dot(normal, point) - offset);

    /// <summary>The plane in the coordinates of a camera with this view.</summary>
    public static Plane InView(Plane plane, in Matrix4x4 worldToCamera)
    {
        var normal = Vector3.Normalize(Vector3.TransformNormal(plane.Normal, worldToCamera));
        return PlaneAt(Vector3.Transform(plane.Normal * -plane.D, worldToCamera), normal, 0);
    }

    /// <summary>Sets up a camera to draw only on request, as cheaply as possible.</summary>
    public static void MakePlain(Camera camera)
    {
        (camera.Enabled, camera.AllowHdr, camera.AllowMultisampling, camera.OcclusionCulling) = (false, false, false, false);
        (camera.DepthTextureMode, camera.RenderingPath) = (DepthTextureMode.None, 0);
    }

    /// <summary>Draws the scene as the viewer sees it in the mirror, without anything behind the mirror.</summary>
    public static void Render(Camera viewer, Camera reflection, Plane mirror)
    {
        var mirrored = Matrix4x4.CreateReflection(mirror);
        reflection.WorldToCamera = mirrored * viewer.WorldToCamera;
        reflection.Projection = Matrices.WithNearPlane(viewer.Projection, InView(mirror, reflection.WorldToCamera));
        var angles = viewer.Transform.EulerAngles;
        reflection.Transform.Position = Vector3.Transform(viewer.Transform.Position, mirrored);
        reflection.Transform.EulerAngles = angles with { X = -angles.X };
        RenderInverted(reflection);
    }

    /// <summary>A mirror reverses the corner order of all triangles, and a mirror in a mirror restores it.</summary>
    public static void RenderInverted(Camera reflection)
    {
        var rendering = Application.Rendering;
        var before = rendering.InvertsCulling;
        rendering.InvertsCulling = !before;
        reflection.Render();
        rendering.InvertsCulling = before;
    }
}
