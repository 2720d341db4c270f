/*
 * Draws a mirrored view into a texture whenever a camera is about to draw this object, and hands
 * it to the object's material. Each viewer has its own reflection camera, created at first use,
 * but all share one texture, which is drawn again for each viewer. Disabling the object destroys
 * the texture and cameras; the next draw creates them anew.
 */
using Hearth;
using Kiln;

/// <summary>A floor that reflects the objects on it, for example under a figure in a window.</summary>
public class PlaneReflection : Behaviour
{
    private const int DepthBits = 16;

    /// <summary>Prevents reflecting floors from reflecting each other.</summary>
    private static bool _isRendering;

    [Stored] public bool disablePixelLights = true;

    /// <summary>Side of the square texture.</summary>
    [Stored] public int textureSize = 512;

    /// <summary>Height of the mirror above the object.</summary>
    [Stored] public float clipPlaneOffset = 0.07f;

    /// <summary>
    /// -1 sets every bit and so selects all layers; Render takes the water layer out again.
    /// </summary>
    [Stored] public int reflectLayers = -1;

    private readonly Dictionary<Camera, Camera> _camerasByViewer = [];
    private RenderTexture? _texture;
    /// <summary>
    /// Side with which _texture was made; a different textureSize makes Render replace the texture.
    /// </summary>
    private int _textureSize;

    protected override void OnBeforeDrawn(Camera camera)
    {
        if (!Enabled || _isRendering || GetComponent<Renderer>() is not { Enabled: true, SharedMaterial: { } material })
            return;
        var quality = Application.Rendering.Quality;
        var lights = quality.LightsPerPixel;
        _isRendering = true;
        // The light count is a setting shared beyond this object, and the flag blocks all
        // reflecting floors, so both are put back even if drawing throws.
        try
        {
            if (disablePixelLights)
                quality.LightsPerPixel = 0;
            Render(camera, ReflectionCameraFor(camera));
            material.SetTexture(Mirrors.TextureId, _texture);
        }
        finally
        {
            (quality.LightsPerPixel, _isRendering) = (lights, false);
        }
    }

    protected override void OnDisabled()
    {
        Destroy(_texture);
        _texture = null;
        foreach (var camera in _camerasByViewer.Values.Where(camera => camera.IsAlive()))
            Destroy(camera.SceneObject);
        _camerasByViewer.Clear();
    }

    private void Render(Camera viewer, Camera reflection)
    {
        if (!_texture.IsAlive() || _textureSize != textureSize)
        {
            Destroy(_texture);
            _texture = new RenderTexture(textureSize, textureSize, DepthBits) { Name = $"__WaterReflection{InstanceId}" };
            _textureSize = textureSize;
        }
        reflection.CopyLensFrom(viewer);
        // A viewer that clears only depth draws over an existing picture; the reflection has none
        // beneath it, so its colour is cleared as well.
        if (viewer.Clear == CameraClear.DepthOnly)
            reflection.Clear = CameraClear.Color;
        reflection.SkyMaterial = viewer.Clear == CameraClear.Sky ? viewer.SkyMaterial : null;
        // Objects are culled by the viewer's own view and projection, not by the mirrored ones.
        reflection.CullingMatrix = viewer.WorldToCamera * viewer.Projection;
        (reflection.CullingMask, reflection.Target) = (reflectLayers & ~Layers.MaskOf(Layers.Water), _texture);
        // For a level floor at height 2 and an offset of 0.07, the mirror is the plane y = 2.07.
        Mirrors.Render(viewer, reflection, Mirrors.PlaneAt(Transform.Position, Transform.Up, clipPlaneOffset));
        // The picture is already drawn, so this only moves the camera object from its mirrored
        // position to the viewer's.
        reflection.Transform.Position = viewer.Transform.Position;
    }

    private Camera ReflectionCameraFor(Camera viewer)
    {
        // A remembered camera may have been destroyed in the meantime; a new one then takes over
        // its entry.
        if (_camerasByViewer.TryGetValue(viewer, out var camera) && camera.IsAlive())
            return camera;
        camera = new SceneObject($"Water Refl Camera id{InstanceId} for {viewer.InstanceId}").AddComponent<Camera>();
        Mirrors.MakePlain(camera);
        camera.Transform.SetPose(Transform.Position, Transform.Rotation);
        return _camerasByViewer[viewer] = camera;
    }
}
