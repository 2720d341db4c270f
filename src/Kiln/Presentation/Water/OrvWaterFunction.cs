using System.Numerics;
using Hearth;
using Kiln;

/// <summary>A water surface: sets the shader's quality and draws the reflection.</summary>
public class OrvWaterFunction : Behaviour
{
    private const string CameraRoot = "WaterReflectCameraRoot";

    private static readonly int _worldLightDir = ShaderProperty.Id("_WorldLightDir");

    private readonly HashSet<Camera> _reflectedCameras = [];
    private int _frame;
    private Material? _water;
    private Renderer? _renderer;
    private Camera? _reflectionCamera;

    /// <summary>The camera to whose picture the reflection's size is fitted. Other cameras draw into the same texture.</summary>
    private Camera? _viewer;

    public enum QUALITY
    {
        Low,
        Medium,
        Good,
        High,
    }

    [Stored] public QUALITY _WaterQuality = QUALITY.Medium;

    /// <summary>Soft edges, which need the camera's depth texture.</summary>
    [Stored] public bool _EdgeBlend;

    /// <summary>Its forward direction is the light's direction for highlights.</summary>
    [Stored] public Transform? _SpecularLightDir;

    /// <summary>Layers shown in the reflection.</summary>
    [Stored] public int _ReflectionMask;

    [Stored] public bool _ReflectSkybox;

    /// <summary>Side of the square texture; 0 for half the size of the camera's picture.</summary>
    [Stored] public int _ReflectTextureSize;

    [Stored] public Color _ReflectionCameraClearColor = new(0.5f, 0.5f, 0.5f);

    [Stored] public string m_strReflectionTexName = Mirrors.TextureName;

    [Stored] public float _ReflectionPlaneOffset = 0.07f;

    /// <summary>Waves that move the surface itself.</summary>
    [Stored] public bool _EnableGerstner;

    /// <summary>Applies the quality settings again.</summary>
    public void RefreshParam()
    {
        if (_renderer is null || _water is null)
            return;
        var rendering = Application.Rendering;
        if (_water.Shader is { } shader)
            shader.DetailLimit = _WaterQuality switch { >= QUALITY.High => 501, QUALITY.Good => 401, QUALITY.Medium => 301, _ => 201 };
        rendering.SetGlobalKeyword("WATER_REFLECTIVE", _WaterQuality > QUALITY.Medium);
        rendering.SetGlobalKeyword("WATER_SIMPLE", _WaterQuality <= QUALITY.Medium);
        _EdgeBlend &= rendering.SupportsDepthTextures;
        rendering.SetGlobalKeyword("WATER_EDGEBLEND_ON", _EdgeBlend);
        rendering.SetGlobalKeyword("WATER_EDGEBLEND_OFF", !_EdgeBlend);
        rendering.SetGlobalKeyword("WATER_VERTEX_DISPLACEMENT_ON", _EnableGerstner);
        rendering.SetGlobalKeyword("WATER_VERTEX_DISPLACEMENT_OFF", !_EnableGerstner);
        if (_SpecularLightDir.IsAlive())
            _water.SetVector(_worldLightDir, new Vector4(_SpecularLightDir.Forward, 0));
    }

    protected override void OnCreated()
    {
        _renderer = GetComponent<Renderer>();
        if (_renderer is null)
            return;
        _water = _renderer.SharedMaterial;
        SceneObject.Layer = Layers.Water;
        RefreshParam();
    }

    protected override void OnBeforeDrawn(Camera camera)
    {
        camera.DepthTextureMode = _EdgeBlend ? camera.DepthTextureMode | DepthTextureMode.Depth : DepthTextureMode.None;
        // Low and medium water has no reflection, nor has any water at the lowest graphics level.
        if (_WaterQuality <= QUALITY.Medium || Application.Rendering.Quality.Level == 1 || _water is null)
            return;
        if (_frame != Application.Rendering.FrameNumber)
            _reflectedCameras.Clear();
        _frame = Application.Rendering.FrameNumber;
        if (_reflectedCameras.Add(camera))
            Mirrors.Render(camera, ReflectionCameraFor(camera), Mirrors.PlaneAt(Transform.Position, Transform.Up, _ReflectionPlaneOffset));
    }

    protected override void OnDestroyed()
    {
        // The camera may have been destroyed first, with the scene; its texture is released all the same.
        RenderTexture.Release(_reflectionCamera?.Target);
        _reflectionCamera?.Target = null;
        _reflectionCamera = null;
    }

    private Camera ReflectionCameraFor(Camera camera)
    {
        if (!_reflectionCamera.IsAlive())
        {
            var name = $"WRC_{Name}_{camera.Name}";
            var root = SceneObject.Find(CameraRoot) ?? new SceneObject(CameraRoot);
            var owner = root.Transform.Find(name)?.SceneObject ?? new SceneObject(name, root.Transform);
            _reflectionCamera = owner.GetComponent<Camera>() ?? owner.AddComponent<Camera>();
            Mirrors.MakePlain(_reflectionCamera);
        }
        _reflectionCamera.Background = _ReflectionCameraClearColor;
        _reflectionCamera.Clear = _ReflectSkybox ? CameraClear.Sky : CameraClear.Color;
        _reflectionCamera.SkyMaterial = _ReflectSkybox ? camera.SkyMaterial : null;
        _reflectionCamera.CullingMask = _ReflectionMask & ~(1 << Layers.Water | 1 << Layers.UI);
        if (!_reflectionCamera.Target.IsAlive())
            _viewer = camera;
        if (camera == _viewer)
            FitPicture(_reflectionCamera, camera.PixelRect);
        return _reflectionCamera;
    }

    private void FitPicture(Camera reflection, Rect pixels)
    {
        var (width, height) = _ReflectTextureSize > 0
            ? (_ReflectTextureSize, _ReflectTextureSize)
            : (Math.Max((int)(pixels.Width / 2), 1), Math.Max((int)(pixels.Height / 2), 1));
        if (reflection.Target is { } picture && picture.IsAlive() && (picture.Width, picture.Height) == (width, height))
            return;
        RenderTexture.Release(reflection.Target);
        reflection.Target = RenderTexture.GetTemporary(width, height);
        _water!.SetTexture(ShaderProperty.Id(m_strReflectionTexName), reflection.Target);
    }
}
