using Hearth;

namespace zr;

/// <summary>Chooses between the fixed rig and the free camera for each instance, and sets the free camera's limits.</summary>
[ScriptVisible]
public class CameraCtrlMgr : Singleton<CameraCtrlMgr>
{
    private const int DefaultConfigId = 1;

    private bool _isFirstEnter = true;
    private E_CAMERA_TYPE _globalType;

    public CameraCtrlMgr()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_FINISH_SWITCHSCENE, _ => OnSceneSwitched());
        events.SubscribeClientEvent(ClientEvent.CE_TIMELINE_FINISH, _ => FreeRig?.Reset3DContronl());
        events.SubscribeClientEvent(ClientEvent.CE_TIMELINE_START, _ => FreeRig?.Stop3DControl());
        events.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_CREATED, _ => UpdateCameraActive(true));
        events.SubscribeClientEvent(ClientEvent.CE_FIRST_ENTER_SCENE, _ => _isFirstEnter = false);
    }

    /// <summary>Whether the player can turn the camera.</summary>
    [ScriptVisible]
    public enum E_CAMERA_TYPE
    {
        Fixed = 0,
        Free = 1,
    }

    /// <summary>Only stored here; <see cref="UpdateCameraActive"/> applies it.</summary>
    public E_CAMERA_TYPE CameraType { get; set; }

    /// <summary>The type in every instance that does not require the free camera; chosen in the developer tools.</summary>
    public E_CAMERA_TYPE GlobalCameraType
    {
        get => _globalType;
        set
        {
            _globalType = value;
            if (!_isFirstEnter)
                ResetCameraTypeWithInstanceInfo();
        }
    }

    /// <summary>Below 1 if the instance has no camera configuration.</summary>
    private static int ConfigId => InstanceManager.Instance.InstanceInfo?.mCameraConfig ?? 0;

    private CameraControl? FreeRig => IsFreeType() ? Game.Instance.CameraControl : null;

    public bool IsFreeType() => CameraType == E_CAMERA_TYPE.Free;

    public void ChangeCurCameraType() => CameraType = IsFreeType() ? E_CAMERA_TYPE.Fixed : E_CAMERA_TYPE.Free;

    public void ResetCurTypeToGlobalType() => CameraType = _globalType;

    public void Reset() => _isFirstEnter = true;

    public void ReSetCameraCfgWithCurInstanceInfo() => ResetCameraTypeWithInstanceInfo();

    /// <summary>Chooses the free camera if the instance or the global type requires it.</summary>
    public void ResetCameraTypeWithInstanceInfo()
    {
        var instance = InstanceManager.Instance;
        if (instance.InstanceInfo == null || (ConfigId <= 0 && _globalType != E_CAMERA_TYPE.Free))
            return;

        if (Game.Instance.CameraControl is { } rig && !instance.IsPlanesInstance())
        {
            if (rig.GetComponent<Camera3DControl>() is not { } free)
                return;
            var table = DBManager.Instance.GetDB<DBDragenCameraCfg>();
            if ((table?.GetCameraConfig(Math.Max(ConfigId, DefaultConfigId)) ?? table?.GetDefaultCameraCfg()) is { } config)
                Configure(free, config);
        }

        CameraType = E_CAMERA_TYPE.Free;
    }

    /// <summary>Gives control to the camera of the current type, unless a cut-scene has it.</summary>
    /// <param name="needResetCameraData">Whether the free camera starts at the rig's angle and distance, unless the instance sets its own.</param>
    public void UpdateCameraActive(bool needResetCameraData)
    {
        if (Game.Instance.CameraControl is not { } rig || TimelineManager.Instance.IsPlaying())
            return;
        rig.Enabled3DControl(IsFreeType(), IsFreeType() && needResetCameraData && ConfigId <= 0);
        ClientEventMgr.Fire(ClientEvent.CE_3DCAMERA_TYPE_CHANGE);
    }

    private static void Configure(Camera3DControl free, DBDragenCameraCfg.CameraConfig config)
    {
        free.CameraOffset = config.CameraOffset;
        free.RotateBaseSpeed = config.RotateBaseSpeed;
        free.FollowDistanceUpdateSpeed = config.FollowDistanceUpdateSpeed;
        free.MinCameraFollowDis = config.MinFollowDistance;
        free.MaxCameraFollowDis = config.MaxFollowDistance;
        free.MaxYRotate = config.MaxYRotate;
        free.MinYRotate = config.MinYRotate;
        free.IsVerticalReverse = config.IsVerticalReverse;
        free.IsYRotateFreeze = config.IsYRotateFreeze;
        free.CameraFarClip = config.CameraFarClip;
        free.CameraSplitSceneCullDistance = config.CameraSplitSceneCullDistance;
        free.UseFog = config.UseFog;
        if (ConfigId > 0)
            free.SetInitAngleAndDis(config.InitEulerAngles, config.InitFollowDis);
    }

    private void OnSceneSwitched()
    {
        ResetCurTypeToGlobalType();
        ResetCameraTypeWithInstanceInfo();
        UpdateCameraActive(true);
    }
}
