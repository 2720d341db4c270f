using System.Numerics;
using Hearth;
using Kiln;

/// <summary>Draws reflections on level water, with a camera from the scene.</summary>
public class WaterControl : Behaviour
{
    public const string reflectionTexName = Mirrors.TextureName;

    private const int DepthBits = 16;

    private static readonly Vector3 _firstAngles = new(0.0001f, 0, 0.001f);

    /// <summary>Prevents endless reflections, in case the reflection camera sees water.</summary>
    private static bool _isRendering;

    [Stored] public Camera? reflectCamera;
    [Stored] public int reflectTextureW = 1280;
    [Stored] public int reflectTextureH = 720;

    /// <summary>Height of the mirror above the object.</summary>
    [Stored] public float reflectionPlaneOffset = 0.07f;

    [Stored] public Material? curWatershaerMat;

    /// <summary>Where nothing is reflected, the texture is transparent instead of black.</summary>
    [Stored] public bool useCameraAlpha = true;

    private RenderTexture? _texture;

    /// <summary>If the camera already has a texture, it keeps it and the material is not changed.</summary>
    public void Initialized()
    {
        curWatershaerMat = GetComponent<Renderer>()?.SharedMaterial;
        if (!reflectCamera.IsAlive())
            return;
        (reflectCamera.Clear, reflectCamera.Background) = (CameraClear.Color, useCameraAlpha ? Color.Clear : Color.Black);
        Mirrors.MakePlain(reflectCamera);
        reflectCamera.Transform.SetPose(Vector3.Zero, Rotations.FromEuler(_firstAngles));
        if (reflectCamera.Target.IsAlive())
            return;
        RenderTexture.Release(_texture);
        reflectCamera.Target = _texture = RenderTexture.GetTemporary(reflectTextureW, reflectTextureH, DepthBits);
        _texture.Mipmaps = true;
        curWatershaerMat?.SetTexture(Mirrors.TextureId, _texture);
    }

    public void OnWillReflectionCamera(Camera cam) => RenderReflectionTexture(cam, reflectCamera);

    public void RenderReflectionTexture(Camera cam, Camera? refl)
    {
        if (_isRendering || !refl.IsAlive())
            return;
        _isRendering = true;
        try
        {
            Mirrors.Render(cam, refl, Mirrors.PlaneAt(Transform.Position, Vector3.UnitY, reflectionPlaneOffset));
        }
        finally
        {
            _isRendering = false;
        }
    }

    public static void CalculateReflectionMatrix(out Matrix4x4 matrix, Plane plane) => matrix = Matrix4x4.CreateReflection(plane);

    /// <param name="sideSign">1 keeps the normal's side, -1 the other.</param>
    public Plane CameraSpacePlane(Camera cam, Vector3 pos, Vector3 normal, float sideSign)
    {
        var plane = Mirrors.InView(Mirrors.PlaneAt(pos, normal, reflectionPlaneOffset), cam.WorldToCamera);
        return new Plane(plane.Normal * sideSign, plane.D * sideSign);
    }

    public static Matrix4x4 CalculateObliqueMatrix(Matrix4x4 projection, Plane clipPlane) => Matrices.WithNearPlane(projection, clipPlane);

    protected override void OnEnabled() => Initialized();

    protected override void OnStart() => Initialized();

    /// <summary>While disabled, the camera has no texture and would draw on the screen.</summary>
    protected override void OnBeforeDrawn(Camera camera)
    {
        if (Enabled)
            RenderReflectionTexture(camera, reflectCamera);
    }

    protected override void OnDisabled()
    {
        reflectCamera?.Target = null;
        RenderTexture.Release(_texture);
        _texture = null;
    }
}
