using Hearth;

namespace zr;

/// <summary>Decides for each instance between the fixed rig and the free camera, and gives the free one its limits.</summary>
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

    /// <summary>Setting it only stores it; <see cref="UpdateCameraActive"/> acts on it.</summary>
    public E_CAMERA_TYPE CameraType { get; set; }

    /// <summary>What every scene begins with; a developer's setting.</summary>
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

    /// <summary>Below 1 when the instance names none.</summary>
    private static int ConfigId => InstanceManager.Instance.InstanceInfo?.mCameraConfig ?? 0;

    private CameraControl? FreeRig => IsFreeType() ? Game.Instance.CameraControl : null;

    public bool IsFreeType() => CameraType == E_CAMERA_TYPE.Free;

    public void ChangeCurCameraType() => CameraType = IsFreeType() ? E_CAMERA_TYPE.Fixed : E_CAMERA_TYPE.Free;

    public void ResetCurTypeToGlobalType() => CameraType = _globalType;

    public void Reset() => _isFirstEnter = true;

    public void ReSetCameraCfgWithCurInstanceInfo() => ResetCameraTypeWithInstanceInfo();

    /// <summary>Chooses the free camera where the instance or the global type asks for it.</summary>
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

    /// <summary>Hands the camera to whoever the type names, unless a cut-scene has it.</summary>
    /// <param name="needResetCameraData">Where the instance names no angle, the free camera begins at the rig's.</param>
    public void UpdateCameraActive(bool needResetCameraData)
    {
        if (Game.Instance.CameraControl is not { } rig || TimelineManager.Instance.IsPlaying())
            return;
        rig.Enabled3DControl(IsFreeType(), IsFreeType() && needResetCameraData && ConfigId <= 0);
        ClientEventMgr.Instance.FireEvent(ClientEvent.CE_3DCAMERA_TYPE_CHANGE);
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
