using System.Numerics;
using Hearth;

/// <summary>A water surface: sets the shader's quality and draws what the water mirrors.</summary>
public partial class OrvWaterFunction : Behaviour
{
    private const string CameraRoot = "WaterReflectCameraRoot";

    private static readonly int s_WorldLightDir = ShaderProperty.Id("_WorldLightDir");

    private readonly HashSet<Camera> m_mapReflectionCamera = [];
    private Material? m_matWaterShare;
    private Renderer? m_kR;
    private Camera? m_kReflectionCamera;

    public enum QUALITY
    {
        Low,
        Medium,
        Good,
        High,
    }

    [Stored] public QUALITY _WaterQuality = QUALITY.Medium;

    /// <summary>Soft edges, which need the camera's depth picture.</summary>
    [Stored] public bool _EdgeBlend;

    /// <summary>Its forward direction is that of the light in the highlights.</summary>
    [Stored] public Transform? _SpecularLightDir;

    /// <summary>Layers that are mirrored.</summary>
    [Stored] public int _ReflectionMask;

    [Stored] public bool _ReflectSkybox;

    /// <summary>Side of the square picture; 0 = half the camera's own size.</summary>
    [Stored] public int _ReflectTextureSize;

    [Stored] public Color _ReflectionCameraClearColor = new(0.5f, 0.5f, 0.5f);

    [Stored] public string m_strReflectionTexName = "_ReflectionTex";

    [Stored] public float _ReflectionPlaneOffset = 0.07f;

    /// <summary>Waves that move the surface itself.</summary>
    [Stored] public bool _EnableGerstner;

    /// <summary>Applies the quality settings again.</summary>
    public void RefreshParam()
    {
        if (m_kR is null || m_matWaterShare is null)
            return;
        var rendering = Application.Rendering;
        if (m_matWaterShare.Shader is { } shader)
            shader.DetailLimit = _WaterQuality switch { >= QUALITY.High => 501, QUALITY.Good => 401, QUALITY.Medium => 301, _ => 201 };
        rendering.SetGlobalKeyword("WATER_REFLECTIVE", _WaterQuality > QUALITY.Medium);
        rendering.SetGlobalKeyword("WATER_SIMPLE", _WaterQuality <= QUALITY.Medium);
        _EdgeBlend &= rendering.SupportsDepthTextures;
        rendering.SetGlobalKeyword("WATER_EDGEBLEND_ON", _EdgeBlend);
        rendering.SetGlobalKeyword("WATER_EDGEBLEND_OFF", !_EdgeBlend);
        rendering.SetGlobalKeyword("WATER_VERTEX_DISPLACEMENT_ON", _EnableGerstner);
        rendering.SetGlobalKeyword("WATER_VERTEX_DISPLACEMENT_OFF", !_EnableGerstner);
        if (_SpecularLightDir.IsAlive())
            m_matWaterShare.SetVector(s_WorldLightDir, new Vector4(_SpecularLightDir.Forward, 0));
    }

    protected override void OnCreated()
    {
        m_kR = GetComponent<Renderer>();
        if (m_kR is null)
            return;
        m_matWaterShare = m_kR.SharedMaterial;
        SceneObject.Layer = Layers.Water;
        RefreshParam();
    }

    protected override void OnBeforeDrawn(Camera camera)
    {
        camera.DepthTextureMode = _EdgeBlend ? camera.DepthTextureMode | DepthTextureMode.Depth : DepthTextureMode.None;
        // The cheapest pictures do without a second one.
        if (_WaterQuality <= QUALITY.Medium || Application.Rendering.Quality.Level == 1 || m_matWaterShare is null)
            return;
        if (m_mapReflectionCamera.Add(camera))
            RenderReflection(camera, ReflectionCameraFor(camera));
    }

    protected override void OnLateUpdate() => m_mapReflectionCamera.Clear();

    protected override void OnDestroyed()
    {
        if (m_kReflectionCamera.IsAlive())
            RenderTexture.Release(m_kReflectionCamera.Target);
        m_kReflectionCamera = null;
    }

    private Camera ReflectionCameraFor(Camera camera)
    {
        if (!m_kReflectionCamera.IsAlive())
        {
            var name = $"WRC_{Name}_{camera.Name}";
            var root = SceneObject.Find(CameraRoot) ?? new SceneObject(CameraRoot);
            var owner = root.Transform.Find(name)?.SceneObject ?? new SceneObject(name, root.Transform);
            m_kReflectionCamera = owner.GetComponent<Camera>() ?? owner.AddComponent<Camera>();
            (m_kReflectionCamera.Enabled, m_kReflectionCamera.AllowHdr, m_kReflectionCamera.AllowMultisampling) = (false, false, false);
            m_kReflectionCamera.OcclusionCulling = false;
        }
        m_kReflectionCamera.Background = _ReflectionCameraClearColor;
        m_kReflectionCamera.Clear = _ReflectSkybox ? CameraClear.Sky : CameraClear.Color;
        m_kReflectionCamera.CullingMask = _ReflectionMask & ~(1 << Layers.Water | 1 << Layers.UI);
        if (!m_kReflectionCamera.Target.IsAlive())
        {
            var pixels = camera.PixelRect;
            var (width, height) = _ReflectTextureSize > 0
                ? (_ReflectTextureSize, _ReflectTextureSize)
                : ((int)(pixels.Width / 2), (int)(pixels.Height / 2));
            m_kReflectionCamera.Target = RenderTexture.GetTemporary(width, height);
            m_matWaterShare!.SetTexture(ShaderProperty.Id(m_strReflectionTexName), m_kReflectionCamera.Target);
        }
        return m_kReflectionCamera;
    }

    /// <summary>The scene as it looks from below the surface, without what really lies there.</summary>
    private void RenderReflection(Camera camera, Camera reflection)
    {
        var up = Transform.Up;
        var surface = Transform.Position + up * _ReflectionPlaneOffset;
        var mirror = Matrix4x4.CreateReflection(new Plane(up, -Vector3.Dot(up, surface)));
        reflection.WorldToCamera = mirror * camera.WorldToCamera;
        var normal = Vector3.Normalize(Vector3.TransformNormal(up, reflection.WorldToCamera));
        var point = Vector3.Transform(surface, reflection.WorldToCamera);
        reflection.Projection = Matrices.WithNearPlane(camera.Projection, new Plane(normal, -Vector3.Dot(point, normal)));
        var angles = camera.Transform.EulerAngles;
        reflection.Transform.Position = Vector3.Transform(camera.Transform.Position, mirror);
        reflection.Transform.EulerAngles = angles with { X = -angles.X };
        Application.Rendering.InvertsCulling = true;
        reflection.Render();
        Application.Rendering.InvertsCulling = false;
    }
}
