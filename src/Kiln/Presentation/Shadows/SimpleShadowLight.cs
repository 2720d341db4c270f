using Hearth;

/// <summary>A cheap shadow: an orthographic camera on a light draws the figures into a texture, which receivers draw over themselves.</summary>
public class SimpleShadowLight : Behaviour
{
    private const string UsualTexture = "core/textures/SimpleShadowTexture";

    /// <summary>A depth below that of every camera that shows the shadow, so that the shadow is from the same frame.</summary>
    private const float DrawnFirst = -100;

    private static readonly int _textureId = ShaderProperty.Id("_ShadowTexture");
    private static readonly int _projectionId = ShaderProperty.Id("_LightCameraMVP");

    private static Camera? _lastCamera;

    [Stored] public RenderTexture? ShadowTexture;

    /// <summary>Half the height of the area seen by the light's camera.</summary>
    [Stored] public float LightCameraSize = 8;

    private Camera? _camera;

    static SimpleShadowLight() => Kiln.Singletons.Register(() => _lastCamera = null);

    /// <summary>The material with which receivers are drawn a second time; null without a light or a texture.</summary>
    public Material? ShadowMaterial { get; private set; }

    public bool Enable
    {
        get => _camera is { Enabled: true };
        set => _camera?.Enabled = value;
    }

    /// <summary>Camera of the light that was set up last.</summary>
    public static Camera? GetLightShadowCamera() => _lastCamera.IsAlive() ? _lastCamera : null;

    protected override void OnCreated()
    {
        if (!ShadowTexture.IsAlive())
            ShadowTexture = Application.Assets.LoadBuiltIn<RenderTexture>(UsualTexture);
        if (GetComponent<Light>() is null || ShadowTexture is null)
            return;

        var camera = _lastCamera = _camera = SceneObject.GetOrAddComponent<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Target) = (true, LightCameraSize, ShadowTexture);
        (camera.Clear, camera.Background, camera.Depth) = (CameraClear.Color, Color.Clear, DrawnFirst);
        camera.CullingMask = Layers.MaskOf(Layers.Player) | Layers.MaskOf(Layers.Default);
        camera.ReplacementShader = Shader.Find("Custom/SShadow_Replace");
        ShadowMaterial = new Material("Custom/SShadow");
        ShadowMaterial.SetTexture(_textureId, ShadowTexture);
    }

    protected override void OnLateUpdate()
    {
        if (_camera.IsAlive())
            ShadowMaterial?.SetMatrix(_projectionId, _camera.WorldToCamera * _camera.Projection);
    }
}
