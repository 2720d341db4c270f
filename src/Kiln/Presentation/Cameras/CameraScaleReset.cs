using Hearth;

/// <summary>Suspends a camera's <see cref="CameraScale"/> while any component of this kind is active for it.</summary>
public class CameraScaleReset : Behaviour
{
    /// <summary>Null for the camera of the canvas above.</summary>
    [Stored] public Camera? mCamera;

    [Stored] public Rect mViewRect = new(0, 0, 1, 1);

    /// <summary>The component that this one suspends; null if there is none.</summary>
    private CameraScale? _scale;

    protected override void OnEnabled()
    {
        mCamera = mCamera.IsAlive() ? mCamera : GetComponentInParent<Canvas>()?.Camera;
        _scale = mCamera?.GetComponent<CameraScale>();
        if (_scale == null)
            return;
        _scale.ActiveResets++;
        Apply();
    }

    protected override void OnDisabled()
    {
        if (_scale == null)
            return;
        if (--_scale.ActiveResets < 1)
            Apply();
        _scale = null;
    }

    protected override void OnLateUpdate() => Apply();

    private void Apply()
    {
        if (!_scale.IsAlive())
            return;

        _scale.Enabled = _scale.ActiveResets < 1;
        if (_scale.Enabled)
            _scale.SetCameraViewPort();
        else
            mCamera!.Viewport = mViewRect;
    }
}
