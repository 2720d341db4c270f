using System.Numerics;
using Hearth;
using Kiln;

/// <summary>Base of surfaces whose template has a camera that draws the scene again, into a texture of their material.</summary>
/// <typeparam name="TSelf">The class itself: while one surface is drawing, no other surface of the same class draws.</typeparam>
public abstract class SimplePlanarSurface<TSelf>(string textureName, string propertyName) : Behaviour
{
    private const int TextureSize = 1024;

    private static bool _isRendering;

    private readonly int _property = ShaderProperty.Id(propertyName);
    private RenderTexture? _texture;
    private Material? _material;

    /// <summary>If null, nothing is drawn.</summary>
    protected abstract Camera? OwnCamera { get; }

    protected abstract void Render(Camera viewer, Camera own, RenderTexture texture);

    protected override void OnBeforeDrawn(Camera camera)
    {
        if (_isRendering || !OwnCamera.IsAlive())
            return;
        _isRendering = true;
        try
        {
            if (_texture is null)
            {
                _texture = RenderTexture.GetTemporary(TextureSize, TextureSize);
                _texture.Name = textureName;
            }
            Render(camera, OwnCamera, _texture);
            (_material ??= GetComponent<Renderer>()?.SharedMaterial)?.SetTexture(_property, _texture);
        }
        finally
        {
            _isRendering = false;
        }
    }

    protected override void OnDestroyed()
    {
        OwnCamera?.Target = null;
        RenderTexture.Release(_texture);
    }
}

/// <summary>A cheap mirror: it also shows objects behind it.</summary>
public class SimplePlanarReflection() : SimplePlanarSurface<SimplePlanarReflection>("ReflectionRT", Mirrors.TextureName)
{
    [Stored] public Camera? reflectionCamera;

    protected override Camera? OwnCamera => reflectionCamera;

    protected override void Render(Camera viewer, Camera own, RenderTexture texture)
    {
        texture.Mipmaps = true;
        own.CopyLensFrom(viewer);
        (own.Target, own.AllowMultisampling, own.Enabled) = (texture, false, false);
        own.WorldToCamera = Matrix4x4.CreateReflection(Mirrors.PlaneAt(Transform.Position, Transform.Up, 0)) * viewer.WorldToCamera;
        Mirrors.RenderInverted(own);
    }
}

/// <summary>Gives its material a picture of what is behind it, for distortion. Belongs on the layer "TransparentFX".</summary>
public class SimplePlanarDistortion() : SimplePlanarSurface<SimplePlanarDistortion>("DistortionRT", "_DistortionRT")
{
    [Stored] public Camera? subCamera;

    private int _cullingMask;

    protected override Camera? OwnCamera => subCamera;

    protected override void OnEnabled() => _cullingMask = ~Layers.MaskOf(Layers.TransparentFX) & (Camera.Main?.CullingMask ?? -1);

    protected override void Render(Camera viewer, Camera own, RenderTexture texture)
    {
        own.CopyFrom(viewer);
        (own.Target, own.AllowMultisampling, own.CullingMask, own.Enabled) = (texture, false, _cullingMask, false);
        own.Render();
    }
}
