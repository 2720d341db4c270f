/*
 * Renders a second, orthographic camera into the preview camera's target just before that camera
 * draws. While enabled, it listens to BeforeCulling; for the camera on its own object it looks up
 * the components, creates the background camera if needed, aligns both and renders the backdrop.
 * Disabling unsubscribes and destroys the background camera, so a later render builds a new one.
 */
using System.Numerics;
using Hearth;

/// <summary>Draws the flat backdrop of the layer "UI2" into a model preview's picture, before the model.</summary>
public class DrawBackground : Behaviour
{
    private const float HalfHeight = 2;
    private const float Reach = 10;

    private static readonly int _backgroundMask = Layers.MaskOf(Layers.UI2);

    private Camera? _previewCamera;
    private UIPreviewTexture? _preview;

    /// <summary>Never enabled: the camera renders only on request.</summary>
    private Camera? _backgroundCamera;

    public void Init()
    {
        if (_previewCamera == null || _preview == null)
            (_previewCamera, _preview) = (GetComponent<Camera>(), GetComponent<UIPreviewTexture>());
    }

    public void CreateBackgroundCamera()
    {
        // After OnDisabled the field still holds a destroyed camera, so IsAlive decides here, not
        // a null test.
        if (_backgroundCamera.IsAlive())
            return;

        var camera = _backgroundCamera = new SceneObject("Background Camera").AddComponent<Camera>();
        camera.Enabled = false;
        camera.Transform.SetPose(Transform.Position, Quaternion.Identity);
        (camera.Clear, camera.Background, camera.CullingMask, camera.Depth) = (CameraClear.Color, default, _backgroundMask, -1);
        (camera.Orthographic, camera.OrthographicSize, camera.Near, camera.Far) = (true, HalfHeight, -Reach, Reach);
    }

    public void SetCameraModes()
    {
        if (!_previewCamera.IsAlive() || !_preview.IsAlive() || !_backgroundCamera.IsAlive())
            return;

        // The preview camera stops drawing the backdrop's layer and clears only depth, which keeps
        // the colours already in the shared target.
        _previewCamera.CullingMask &= ~_backgroundMask;
        (_previewCamera.Depth, _previewCamera.Clear) = (0, CameraClear.DepthOnly);
        _backgroundCamera.Transform.Position = _preview.Position;
        _backgroundCamera.Target = _previewCamera.Target;
    }

    public void OnPreRenderObject()
    {
        Init();
        if (!Enabled)
            return;
        CreateBackgroundCamera();
        SetCameraModes();
        _backgroundCamera!.Render();
    }

    protected override void OnEnabled() => Application.Rendering.BeforeCulling += OnBeforeCulling;

    protected override void OnDisabled()
    {
        Application.Rendering.BeforeCulling -= OnBeforeCulling;
        if (_backgroundCamera.IsAlive())
            DestroyNow(_backgroundCamera.SceneObject);
    }

    private void OnBeforeCulling(Camera camera)
    {
        // The background camera sits on another object, so its own Render cannot re-enter here.
        if (camera.SceneObject == SceneObject)
            OnPreRenderObject();
    }
}
