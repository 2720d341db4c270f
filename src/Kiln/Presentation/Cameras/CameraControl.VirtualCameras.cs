using System.Numerics;
using Hearth;
using VirtualCamEx;

public partial class CameraControl
{
    private const float AreaCullDistance = 30;

    /// <summary>Null if no brain was showing a virtual camera when the rig started. The rig then never switches a brain on or off.</summary>
    private CameraBrain? _brain;

    private List<VirtualCamera>? _virtualCameras;
    private EVirtualCameraMode _virtualCameraMode = EVirtualCameraMode.CM_STATIC;
    private VirtualCamera? _areaCamera;
    private bool _areaChangesCullDistance;

    /// <summary>Which target of the scene's virtual cameras the player becomes.</summary>
    [ScriptVisible]
    public enum EVirtualCameraMode
    {
        CM_LOOK_AT = 0,
        CM_FOLLOW = 1,
        CM_LOOK_AT_AND_FOLLOW = 2,
        CM_STATIC = 3,
    }

    /// <summary>Virtual cameras place the camera instead of the rig.</summary>
    public bool VirtualCameraControl { get; private set; }

    /// <summary>Every assignment also sets <see cref="Mode"/>.</summary>
    public EVirtualCameraMode VirtualCameraMode
    {
        get => _virtualCameraMode;
        set
        {
            Mode = value == EVirtualCameraMode.CM_STATIC ? EMode.CM_STATIC : EMode.CM_FOLLOW;
            if (value == _virtualCameraMode)
                return;
            _virtualCameraMode = value;
            if (Services?.GetLocalPlayerTransform() is { } player)
                HandOutTarget(player);
        }
    }

    /// <summary>When switched off, the rig continues from the virtual camera's pose.</summary>
    public void EnabledVirtualCamBrain(bool b)
    {
        if (!_brain.IsAlive())
            return;

        _brain.Enabled = VirtualCameraControl = b;
        if (b || Target == null || RealCamera == null)
            return;

        FollowDistance = Vector3.Distance(Target.Position, Transform.Position);
        FollowOffset = Transform.Position - Target.Position + WantedForward * FollowDistance;
        LerpFollowOffset = FollowOffset;
        _distance = FollowDistance + RestartGap;
        _wantedFov = RealCamera.FieldOfView;
    }

    /// <summary>An area's camera is in control.</summary>
    public bool IsInVCCtrl() => _areaCamera.IsAlive();

    /// <summary>Called when the player has entered an area.</summary>
    public void OnVirtulCamCtrlStart(bool ChangeCullDis, CameraBlend blend_style, float blend_time)
    {
        if (_brain.IsAlive())
            (_brain.BlendStyle, _brain.BlendTime, _areaChangesCullDistance) = (blend_style, blend_time, ChangeCullDis);
    }

    /// <summary>Called while the player is in the area of <paramref name="virtual_camera"/>.</summary>
    public void OnVirtulCamCtrlStay(VirtualCamera? virtual_camera)
    {
        if (!virtual_camera.IsAlive() || (IsInVCCtrl() && KeepsAreaPicture()))
            return;

        _areaCamera = virtual_camera;
        _brain?.Enabled = true;
        virtual_camera.Priority = VirtualCamExConfig.ActivePriority;
        if (_areaChangesCullDistance)
            Services?.ChangeOrResetCamerCullDistance(false, AreaCullDistance);
        New3DControl?.ChangeState(E_CameraStateChangeEvent.E_VC_Use);
    }

    /// <summary>Called when the player has left the area. Lowers the current camera's priority, or during a cut-scene the area camera's.</summary>
    public void OnVirtulCamCtrlEnd()
    {
        var left = _brain?.ActiveCamera;
        if (left?.GetComponent<VirtualCamVCActivePriority>() is not null)
            left = _areaCamera;
        _areaCamera = null;
        if (left.IsAlive())
            left.Priority = Math.Max(left.DefaultPriority, 0);
        if (_areaChangesCullDistance)
            Services?.ChangeOrResetCamerCullDistance(true, AreaCullDistance);
        New3DControl?.ChangeState(E_CameraStateChangeEvent.E_VC_Stop);
    }

    /// <summary>False if the brain shows no camera any more, or the free camera has taken over from the area's.</summary>
    private bool KeepsAreaPicture()
    {
        var isStale = _brain is { ActiveCamera: null };
        if (VirtualCameraControl)
            _brain?.Enabled = true;
        return !isStale && !(CheckIsUsing3DCamera() && !New3DControl!.IsInFreezeState());
    }

    private void KeepLiveBrain()
    {
        _brain = GetComponent<CameraBrain>() is { Enabled: true, ActiveCamera: not null } live ? live : null;
        VirtualCameraControl = _brain != null;
    }

    private void HandOutTarget(Transform player)
    {
        if (_virtualCameras == null)
            SceneObject.FindAll(_virtualCameras = []);

        var both = _virtualCameraMode == EVirtualCameraMode.CM_LOOK_AT_AND_FOLLOW;
        foreach (var camera in _virtualCameras)
        {
            camera.LookAt = both || _virtualCameraMode == EVirtualCameraMode.CM_LOOK_AT ? player : null;
            camera.Follow = both || _virtualCameraMode == EVirtualCameraMode.CM_FOLLOW ? player : null;
        }
    }
}
