using System.Numerics;

namespace Hearth;

/// <summary>Casts the shadows of the layers in its mask, around a target.</summary>
/// <remarks>Only one projector is active at a time, from quality level 2 on. Casters receive no shadow themselves.</remarks>
[LateOrder(100)]
public sealed class ShadowProjector : Behaviour
{
    /// <summary>Half the depth of the area that its camera sees; the picture stores depth in 256 steps.</summary>
    private const float HalfDepth = 16;

    private static readonly Vector3 _fromAbove = new(0.4f, -1, 0.4f);

    private Camera _camera = null!;

    /// <summary>The centre of the shadowed area; null = no shadow.</summary>
    public Transform? FollowTarget { get; set; }

    /// <summary>Direction of the light; zero = that of the scene's sun.</summary>
    [Stored] public Vector3 LightDirection { get; set; }

    [Stored] public int CullingMask { get; set; }

    /// <summary>Half the width of the shadowed area, in world units.</summary>
    [Stored] public float Reach { get; set; } = 10;

    /// <summary>Side of the shadow's picture in pixels, at the default shadow resolution.</summary>
    [Stored] public int Resolution { get; set; } = 1024;

    /// <summary>Factor for the light in full shadow.</summary>
    [Stored] public Color Tint { get; set; } = new(0.66f, 0.68f, 0.8f);

    internal Camera? ActiveCamera => _camera is { Enabled: true } ? _camera : null;

    /// <summary>Called after a change of scene. If the target went with the old scene, so does that scene's light direction.</summary>
    public void OnSceneLoaded()
    {
        if (!FollowTarget.IsAlive())
            LightDirection = default;
    }

    protected internal override void OnCreated()
    {
        _camera = new SceneObject("ShadowCamera", Transform).AddComponent<Camera>();
        _camera.Enabled = false;
        (_camera.Orthographic, _camera.Near, _camera.Far) = (true, 0, 2 * HalfDepth);
        (_camera.Clear, _camera.Background, _camera.Depth) = (CameraClear.Color, Color.Clear, float.MinValue);
        (_camera.ReplacementShader, _camera.SeesOnlyCasters) = (Shader.Find("Hearth/Depth"), true);
    }

    protected internal override void OnEnabled() => Application.Rendering.Shadow = this;

    protected internal override void OnDisabled()
    {
        _camera.Enabled = false;
        if (Application.Rendering.Shadow == this)
            Application.Rendering.Shadow = null;
    }

    protected internal override void OnDestroyed() => Destroy(_camera.Target);

    protected internal override void OnLateUpdate()
    {
        var rendering = Application.Rendering;
        _camera.Enabled = FollowTarget.IsAlive() && rendering.Draws && rendering.Quality is { Level: > 1, Shadows: > 0 };
        if (!_camera.Enabled)
            return;
        var side = Math.Clamp((Resolution << Math.Clamp(rendering.Quality.ShadowResolution, 0, 3)) / 4, 1, Texture.LargestSide);
        if (_camera.Target?.Width != side)
        {
            Destroy(_camera.Target);
            _camera.Target = new RenderTexture(side, side);
        }
        (_camera.CullingMask, _camera.OrthographicSize) = (CullingMask, Reach);
        Aim(FollowTarget!.Position, LightDirection != default ? LightDirection : rendering.SunDirection ?? _fromAbove);
    }

    /// <summary>The camera moves by whole pixels of its picture, so that the shadows of resting objects do not crawl.</summary>
    private void Aim(Vector3 target, Vector3 direction)
    {
        var turn = Rotations.Look(direction);
        var pixel = 2 * Reach / _camera.Target!.Width;
        var seen = Vector3.Round(Vector3.Transform(target, Quaternion.Conjugate(turn)) / pixel) * pixel;
        _camera.Transform.SetPose(Vector3.Transform(seen - Vector3.UnitZ * HalfDepth, turn), turn);
    }
}
