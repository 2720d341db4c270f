/*
 * Keeps the preview's camera at a set offset from the shown object, and the mirror in step with
 * it. InitCamera sets the camera up, SetSceneObject places it at once through Aim, and
 * OnLateUpdate then calls Follow while the object lives. Follow glides or jumps; a glide hides the
 * mirror, and the closing jump shows it again.
 */
using System.Numerics;
using Hearth;

/// <remarks>The camera and the mirror, which follow the object.</remarks>
public partial class UIPreviewTexture
{
    private const float BeforeAllCameras = -999;

    /// <summary>Seconds that the camera may take to glide to a moved object.</summary>
    private const float GlideTime = 1;

    private Camera? _camera;
    private Vector3 _reflectionOffset;
    private bool _glides;
    private float _glideEnd;
    private float _nextSweep;

    /// <summary>Whether the camera glides to a moved object. Each assignment restarts the glide's time.</summary>
    public bool IsLerpMove
    {
        get => _glides;
        set => (_glides, _glideEnd) = (value, Application.Clock.Time + GlideTime);
    }

    private int PlaneId => SceneObject.InstanceId;

    public void Refresh()
    {
        // Read before the outer parent moves, because the object hangs below it and Position would
        // change too. Without object or slot this is (0, -1000, 0) - (50, 0, 0) = (-50, -1000, 0).
        var position = Position;
        if (_outer.IsAlive())
            _outer.Position = position;
        Transform.Position = position + CameraPosOffset;
        if (IsReflection)
            ShowPlane();
        else
            Services?.HideReflectionPlane(PlaneId);
    }

    /// <summary>
    /// Call it after SetSceneObject, which resets the offset to zero. ShowPlane applies the kept
    /// offset again after a glide.
    /// </summary>
    public void SetReflectionOffset(float x, float y, float z)
    {
        if (!IsReflection)
            return;
        _reflectionOffset = new Vector3(x, y, z);
        Services?.RefreshReflectionPlanePos(PlaneId, Position + _reflectionOffset);
    }

    public void SetReflectionScale(float x, float y, float z)
    {
        if (IsReflection)
            Services?.SetReflectionArea(PlaneId, new Vector3(x, y, z));
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnDisabled()
    {
        if (IsReflection)
            Services?.HideReflectionPlane(PlaneId);
    }

    protected override void OnLateUpdate()
    {
        if (!mSceneObject.IsAlive())
            return;
        // A drag turns the inner parent, which swings an object placed off its axis; the outer one
        // stays still, and so does the camera.
        Follow(NeedCreateObjParent && _outer.IsAlive() ? _outer : mSceneObject.Transform);
        _camera?.FieldOfView = ViewField;
        if (Application.Clock.Time < _nextSweep)
            return;
        _nextSweep = Application.Clock.Time + PreviewObjects.SweepPeriod;
        // Repeated because Prepare skips inactive children, and others may join later.
        PreviewObjects.MoveToLayer(mSceneObject, Layers.UIPreview, includeInactive: true, GetExtendLayer());
    }

    private void InitCamera()
    {
        if ((_camera = GetComponent<Camera>()) is null)
            return;
        SceneObject.Layer = Layers.UIPreview;
        _camera.CullingMask = Layers.MaskOf(Layers.UIPreview) | (GetExtendLayer() is >= 0 and var extra ? Layers.MaskOf(extra) : 0);
        (_camera.Background, _camera.Depth) = (new Color(0, 0, 0, 0), BeforeAllCameras);
        ConnectTexture();
    }

    private void Aim(Vector3 anchor)
    {
        Transform.SetPose(anchor + CameraPosOffset, Rotations.FromEuler(CameraRotate));
        _camera?.FieldOfView = ViewField;
    }

    private void Follow(Transform anchor)
    {
        var (position, rotation) = (anchor.Position + CameraPosOffset, Rotations.FromEuler(CameraRotate));
        var left = _glideEnd - Application.Clock.Time;
        if (Transform.Position == position && Transform.Rotation == rotation)
        {
            // Arrival ends the glide's time, so later moves jump. To glide, assign IsLerpMove in
            // the same frame as the move.
            _glideEnd = 0;
        }
        else if (_glides && left > 0)
        {
            // A share of the distance still left, not of the whole way: 0.25 with 0.75 s to go,
            // 0.75 with 0.25 s.
            var share = Math.Clamp(1 - left / GlideTime, 0, 1);
            Transform.SetPose(Vector3.Lerp(Transform.Position, position, share), Quaternion.Lerp(Transform.Rotation, rotation, share));
            Services?.HideReflectionPlane(PlaneId);
        }
        else
        {
            Transform.SetPose(position, rotation);
            if (IsReflection)
                ShowPlane();
        }
    }

    private void ShowPlane() => Services?.ShowReflectionPlane(PlaneId, Position + _reflectionOffset, null);
}
