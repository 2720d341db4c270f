using System.Numerics;

namespace Hearth;

/// <summary>What a camera clears its picture with before it draws.</summary>
public enum CameraClear
{
    Sky,
    Color,
    DepthOnly,
    Nothing,
}

/// <summary>Which depth pictures a camera provides to shaders.</summary>
[Flags]
public enum DepthTextureMode
{
    None = 0,
    Depth = 1,
    DepthNormals = 2,
}

/// <summary>Draws the scene, as seen from its object, on the screen or into a texture.</summary>
public sealed partial class Camera : Component
{
    private float _aspect;

    /// <summary>The first enabled and active camera whose object has the tag "MainCamera".</summary>
    public static Camera? Main => Application.Rendering.MainCamera;

    /// <summary>Vertical angle in degrees.</summary>
    [Stored] public float FieldOfView { get; set; } = 60;

    [Stored] public float Near { get; set; } = 0.3f;

    [Stored] public float Far { get; set; } = 1000;

    [Stored] public bool Orthographic { get; set; }

    /// <summary>Half the height of an orthographic picture, in world units.</summary>
    [Stored] public float OrthographicSize { get; set; } = 5;

    /// <summary>Cameras draw in ascending order.</summary>
    [Stored] public float Depth { get; set; }

    [Stored] public int CullingMask { get; set; } = -1;

    [Stored] public CameraClear Clear { get; set; }

    [Stored] public Color Background { get; set; } = new(0.19f, 0.3f, 0.47f, 0);

    /// <summary>Part of the target that the picture covers, 0 to 1 from the lower left.</summary>
    [Stored] public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>The texture to draw into; null = the screen.</summary>
    [Stored] public RenderTexture? Target { get; set; }

    /// <summary>Whether edges in the target texture are smoothed, if the quality level smooths any.</summary>
    [Stored] public bool AllowMultisampling { get; set; } = true;

    /// <summary>With a depth picture, water can fade around things that stand in it.</summary>
    [Stored] public DepthTextureMode DepthTextureMode { get; set; }

    /// <summary>A material of the shader "Hearth/Sky" that replaces the scene's sky.</summary>
    [Stored] public Material? SkyMaterial { get; set; }

    /// <summary>Fog, sky and ambient light in this camera's picture; null = those of the scene.</summary>
    [Stored] public Surroundings? Surroundings { get; set; }

    /// <summary>A point that must stay in sight: "Hearth/Thinning" surfaces turn transparent in front of it.</summary>
    public Vector3? Subject { get; set; }

    /// <summary>Materials that repaint the finished picture, one after the other.</summary>
    public List<Material> Effects { get; } = [];

    /// <summary>A shader that replaces those of all renderers; null = none.</summary>
    public Shader? ReplacementShader
    {
        get => Replacement?.Shader;
        set => Replacement = value is null ? null : new Material(value);
    }

    internal Material? Replacement { get; private set; }

    /// <summary>Leaves out renderers that are transparent or cast no shadow.</summary>
    internal bool SeesOnlyCasters { get; set; }

    /// <summary>Greatest distance drawn for each layer; 0 or missing = up to the far plane.</summary>
    public float[]? CullDistances { get; set; }

    /// <summary>Whether cull distances are measured from the camera's position instead of along its view.</summary>
    public bool SphericalCulling { get; set; }

    /// <summary>Width divided by height; follows the picture's pixels until it is set.</summary>
    public float Aspect
    {
        get
        {
            if (_aspect > 0)
                return _aspect;
            var pixels = PixelRect;
            return pixels.Height > 0 ? pixels.Width / pixels.Height : 1;
        }
        set => _aspect = value;
    }

    /// <summary>Area of the picture, in pixels of the screen or of the target texture.</summary>
    public Rect PixelRect
    {
        get
        {
            var (width, height) = Target.IsAlive()
                ? (Target.Width, Target.Height)
                : (Application.Screen.Width, Application.Screen.Height);
            return new Rect(Viewport.X * width, Viewport.Y * height, Viewport.Width * width, Viewport.Height * height);
        }
    }

    /// <summary>Draws one picture at once, even while the camera is disabled.</summary>
    public void Render() => Application.Rendering.RenderNow(this);

    /// <summary>Copies the other camera's lens and clearing.</summary>
    public void CopyLensFrom(Camera other)
    {
        (Clear, Background, Near, Far) = (other.Clear, other.Background, other.Near, other.Far);
        (Orthographic, OrthographicSize, FieldOfView, Aspect) = (other.Orthographic, other.OrthographicSize, other.FieldOfView, other.Aspect);
    }

    /// <summary>Copies the other camera's pose and settings, but not its effects and replacement shader.</summary>
    public void CopyFrom(Camera other)
    {
        CopyLensFrom(other);
        Transform.SetPose(other.Transform.Position, other.Transform.Rotation);
        (_worldToCamera, _projection, _cullingMatrix) = (other._worldToCamera, other._projection, other._cullingMatrix);
        (Depth, Viewport, Target, Subject) = (other.Depth, other.Viewport, other.Target, other.Subject);
        (SkyMaterial, Surroundings) = (other.SkyMaterial, other.Surroundings);
        (CullingMask, CullDistances, SphericalCulling) = (other.CullingMask, other.CullDistances, other.SphericalCulling);
        (AllowMultisampling, DepthTextureMode) = (other.AllowMultisampling, other.DepthTextureMode);
        (AllowHdr, OcclusionCulling, RenderingPath) = (other.AllowHdr, other.OcclusionCulling, other.RenderingPath);
    }

    protected internal override void OnEnabled() => Application.Rendering.Add(this);

    protected internal override void OnDisabled() => Application.Rendering.Remove(this);
}
