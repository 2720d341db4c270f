/*
 * Checks a camera's conversions by sending points there and back and by comparing the results with
 * its own matrices. The constructor makes one camera that is moved, turned and scaled, and the
 * tests then set the lens, viewport or target they need on it. AssertNear compares by distance,
 * because the round trips lose a little to rounding.
 */
using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>Conversions between world and screen, and the main camera.</summary>
public sealed class CameraTests : EngineTest
{
    private readonly Camera _camera;

    public CameraTests()
    {
        _camera = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        _camera.Transform.Position = new Vector3(1, 2, 3);
        _camera.Transform.EulerAngles = new Vector3(20, 130, 0);
        // The scale must not leak into the view: a point asked for at distance 10 has to come back
        // with a distance of 10, whatever this says.
        _camera.Transform.LocalScale = new Vector3(7);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_come_back_from_the_screen(bool orthographic)
    {
        _camera.Orthographic = orthographic;
        _camera.Viewport = new Rect(0.25f, 0, 0.5f, 1);
        foreach (var pixel in new Vector3[] { new(400, 100, 5), new(640, 360, 0.5f), new(900, 700, 80) })
        {
            var world = _camera.ScreenToWorld(pixel);
            AssertNear(pixel, _camera.WorldToScreen(world), 0.01f);
            var ray = _camera.ScreenRay(new Vector2(pixel.X, pixel.Y));
            // The ray starts on the near plane, so a point closer than Near lies behind its origin
            // and the expected direction turns round.
            AssertNear(Vector3.Normalize(world - ray.Origin) * (pixel.Z > _camera.Near ? 1 : -1), ray.Direction, 0.001f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_matrices_project_lies_where_the_conversions_say(bool hasOwnLens)
    {
        if (hasOwnLens)
            _camera.Projection = Matrix4x4.CreatePerspectiveOffCenterLeftHanded(-1, 2, -0.5f, 0.2f, 1, 100);
        var point = _camera.ViewportToWorld(new Vector3(0.75f, 0.25f, 10));
        var clip = Vector4.Transform(new Vector4(point, 1), _camera.WorldToCamera * _camera.Projection);
        // The viewport runs from 0 to 1 and clip space from -1 to 1, so 0.75 * 2 - 1 = 0.5 and
        // 0.25 * 2 - 1 = -0.5; W holds the distance.
        AssertNear(new Vector3(0.5f, -0.5f, 10), new Vector3(clip.X / clip.W, clip.Y / clip.W, clip.W), 0.001f);
    }

    [Fact]
    public void Points_beside_and_behind_the_camera_stay_finite()
    {
        var (place, forward, right) = (_camera.Transform.Position, _camera.Transform.Forward, _camera.Transform.Right);
        // Here the distance is 0, and a perspective division would give no finite number.
        Assert.Equal(Vector3.Zero, _camera.WorldToScreen(place));
        var ahead = _camera.WorldToViewport(place + forward * 4 + right);
        // Both the sideways and the forward part change sign, so their ratio, and with it X, stays
        // the same while Z is negated.
        var behind = _camera.WorldToViewport(place - forward * 4 - right);
        Assert.Equal(-ahead.Z, behind.Z, 3);
        Assert.Equal(ahead.X, behind.X, 3);

        _camera.Orthographic = true;
        AssertNear(new Vector3(640, 360, 0), _camera.WorldToScreen(place), 0.01f);
    }

    [Fact]
    public void The_main_camera_is_usable_and_tagged_and_a_target_gives_its_size()
    {
        Assert.Same(_camera, Camera.Main);
        _camera.Target = RenderTexture.GetTemporary(300, 200);
        Assert.Equal((new Rect(0, 0, 300, 200), 1.5f), (_camera.PixelRect, _camera.Aspect));
        _camera.Enabled = false;
        Assert.Null(Camera.Main);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual, float by) =>
        Assert.True(Vector3.Distance(expected, actual) < by, $"{actual} is not {expected}");
}
