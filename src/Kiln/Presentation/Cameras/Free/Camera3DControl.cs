using System.Numerics;
using Hearth;
using Kiln;
using VirtualCamEx;

/// <summary>The free camera: one finger turns it around the player, two change its distance, and solid objects keep it in front of them.</summary>
/// <remarks>Enabled and disabled by the rig beside it.</remarks>
[ScriptVisible, LateOrder(CameraControl.LateStep)]
public partial class Camera3DControl : Behaviour
{
    private const float FovEase = 0.2f;
    private const float DefaultFov = 60;
    private const float BehindPitch = 20;
    private const float BehindEase = 0.1f;

    /// <summary>In an automatic turn, this distance keeps the one that the player has chosen.</summary>
    private const float KeepDistance = -1;

    public CameraRuntimeData RuntimeInputData;

    [Stored] public Vector3 InitEulerAngles;
    [Stored] public float InitFollowDis = 10;

    /// <summary>Offset of the point that the camera looks at, from the target.</summary>
    [Stored] public Vector3 CameraOffset = Vector3.UnitY;

    /// <summary>Degrees per pixel of a drag.</summary>
    [Stored] public float RotateBaseSpeed = 0.8f;

    /// <summary>Units per frame of a pinch, however far the fingers move.</summary>
    [Stored] public float FollowDistanceUpdateSpeed = 2.4f;

    [Stored] public float MinCameraFollowDis = 3;
    [Stored] public float MaxCameraFollowDis = 10;

    // Limits of the pitch, in degrees.
    [Stored] public float MaxYRotate = 85;
    [Stored] public float MinYRotate = -5;

    [Stored] public bool IsVerticalReverse;

    /// <summary>Dragging does not change the pitch.</summary>
    [Stored] public bool IsYRotateFreeze;

    private CameraAutoCtrlData _autoTurn;
    private CameraBrain? _brain;

    /// <summary>A child of the real camera: while it has the highest priority, the brain shows this component's view.</summary>
    private VirtualCamera? _ownCamera;

    private CameraControl? _rig;
    private SceneObject? _target;
    private Camera? _camera;
    private bool _useFog = true;

    /// <summary>Time at which the last cut-scene ended; the largest possible value during a cut-scene.</summary>
    private float _cutSceneEnd = float.MinValue;

    static Camera3DControl() => Singletons.Register(() => Instance = null);

    /// <summary>The most recently created free camera.</summary>
    public static Camera3DControl? Instance { get; private set; }

    public Camera3DStateMachine StateMachine { get; } = new();

    public CameraControl? CameraControl => _rig ??= GetComponent<CameraControl>();

    public SceneObject? TargetSceneObject
    {
        get => _target.IsAlive() ? _target : _target = Camera3DHelper.FindTargetActor();
        set => _target = value;
    }

    public Camera? MainCamera
    {
        get => _camera.IsAlive() ? _camera : _camera = Camera3DHelper.FindCamera();
        set => _camera = value;
    }

    /// <summary>View distance for small map objects; applied when the component is next enabled.</summary>
    [Stored] public float CameraSplitSceneCullDistance { get; set; } = 120;

    /// <summary>Applied when the component is next enabled.</summary>
    [Stored] public float CameraFarClip { get; set; } = 120;

    public bool UseFog
    {
        get => _useFog;
        set => Application.Scenes.Active.Surroundings.Fog = _useFog = value;
    }

    /// <summary>A cut-scene's view is shown, or the way back from it.</summary>
    internal bool IsInCutScene => Application.Clock.Time < _cutSceneEnd + (_brain?.BlendTime ?? 0);

    /// <summary>Ignored while the component is disabled.</summary>
    public void ChangeState(E_CameraStateChangeEvent changeEvent)
    {
        if (!IsUsable)
            return;
        StateMachine.ReactState(changeEvent);
        if (changeEvent == E_CameraStateChangeEvent.E_VC_Stop && _cutSceneEnd == float.MaxValue)
            StateMachine.ReactState(E_CameraStateChangeEvent.E_StopCtrl);
    }

    /// <summary>Called when a cut-scene starts.</summary>
    public void Stop3DControl()
    {
        _cutSceneEnd = float.MaxValue;
        ChangeState(E_CameraStateChangeEvent.E_StopCtrl);
    }

    /// <summary>Called when the cut-scene has ended.</summary>
    public void Reset3DControl()
    {
        _cutSceneEnd = Application.Clock.Time;
        ChangeState(E_CameraStateChangeEvent.E_ResumeCtrl);
    }

    public bool IsUsingAutoTrans() => StateMachine.CurState is Camera3DAutoTransState;

    public bool IsInFreezeState() => StateMachine.CurState is Camera3DFreezeState;

    public bool CheckIsShaking() => CameraControl?.IsShaking() == true;

    public void SetInitAngleAndDis(Vector3 initAngle, float initDis)
    {
        (InitEulerAngles, InitFollowDis) = (initAngle, initDis);
        SetAnglesAndDistance(initAngle, initDis);
    }

    /// <summary>Turns the camera automatically until the player or a virtual camera takes over.</summary>
    /// <param name="newDistance">-1 keeps the distance.</param>
    /// <param name="lerpTime">Share of the remaining turn completed per frame.</param>
    public void SetAutoCtrlData(float rotate_x, float rotate_y, float newDistance, float lerpTime)
    {
        _autoTurn = new CameraAutoCtrlData
        {
            NewSet_AngleX = Camera3DHelper.CalAutoNewAngle(RuntimeInputData.CurCameraAngle_X, rotate_x),
            NewSet_AngleY = Camera3DHelper.CalAutoNewAngle(RuntimeInputData.CurCameraAngle_Y, rotate_y),
            NewSet_Dis = newDistance == KeepDistance ? RuntimeInputData.NewCameraFollowDis : newDistance,
            NewSet_LerpTime = lerpTime,
        };
        ChangeState(E_CameraStateChangeEvent.E_EnterAutoMove);
    }

    public CameraAutoCtrlData GetAutoCtrlData() => _autoTurn;

    public void RotateToActorBehind()
    {
        if (TargetSceneObject is { } target)
            SetAutoCtrlData(BehindPitch, target.Transform.EulerAngles.Y, KeepDistance, BehindEase);
    }

    public void SetRuntimeData(CameraRuntimeData runtimeData) => RuntimeInputData = runtimeData;

    /// <summary>Continues from the camera's current pose, but at the last distance if the player has meanwhile been put out of its range.</summary>
    public void ResetCurInputData()
    {
        if (MainCamera?.Transform is not { } pose)
        {
            SetAnglesAndDistance(Vector3.Zero, 0);
            return;
        }
        var distance = Vector3.Distance(GetTargetPosWithOffset(), pose.Position);
        SetAnglesAndDistance(pose.EulerAngles, distance == ClampDistance(distance) ? distance : RuntimeInputData.CurCameraFollowDis);
    }

    public void SetFov(float fov, bool lerpSet)
    {
        foreach (var camera in (ReadOnlySpan<Camera?>)[_brain?.ActiveCamera?.GetComponent<Camera>(), MainCamera])
            camera?.FieldOfView = lerpSet ? Numbers.Lerp(camera.FieldOfView, fov, FovEase) : fov;
    }

    public Vector3 GetTargetPosWithOffset() => TargetSceneObject is { } target ? target.Transform.Position + CameraOffset : Vector3.Zero;

    public void SetCameraPos(Vector3 pos) => MainCamera?.Transform.Position = pos;

    public void SetCameraRotation(Quaternion quaternion) => MainCamera?.Transform.Rotation = quaternion;

    public void SetCameraRotationLerp(Quaternion quaternion, float lerpVal) =>
        MainCamera?.Transform.Rotation = Rotations.Lerp(MainCamera.Transform.Rotation, quaternion, lerpVal);

    public Vector3 GetCameraForwardDirection() => MainCamera?.Transform.Forward ?? Vector3.UnitZ;

    public Vector3 GetCameraLocalEulerAngles() => MainCamera?.Transform.LocalEulerAngles ?? Vector3.Zero;

    public float GetCurCameraFOV() => MainCamera?.FieldOfView ?? DefaultFov;

    public void SetMainCamera(Camera? cam) => MainCamera = cam;

    /// <summary>Deactivates the free camera's own virtual camera, which the first call creates. Does nothing without a brain.</summary>
    public void ResetVirtualCamera()
    {
        if (MainCamera is not { } camera || !_brain.IsAlive())
            return;

        if (!_ownCamera.IsAlive())
            _ownCamera = new SceneObject("FreeCtrlCam", camera.Transform).AddComponent<VirtualCamera>();
        _ownCamera.SceneObject.SetActive(false);
        (_ownCamera.Priority, _ownCamera.LookAt, _ownCamera.Follow) = (0, null, null);
    }

    /// <summary>Gives the free camera's own virtual camera the highest priority, with a cut.</summary>
    public void TryActiveVirtualCam()
    {
        if (!_ownCamera.IsAlive() || !_brain.IsAlive())
            return;

        _ownCamera.SceneObject.SetActive(true);
        _ownCamera.FieldOfView = GetCurCameraFOV();
        _ownCamera.Priority = VirtualCamExConfig.ActivePriority;
        (_brain.BlendStyle, _brain.BlendTime) = (CameraBlend.Cut, 0);
    }

    protected override void OnCreated()
    {
        Instance = this;
        _brain = GetComponent<CameraBrain>();
        BuildStates();
    }

    protected override void OnEnabled()
    {
        // The rig adds this component and disables it at once, which must not change the scene's camera.
        if (CameraControl is { IsHandedOver: false })
            return;

        ResetVirtualCamera();
        if (_brain?.ActiveCamera is { Priority: > VirtualCamExConfig.DefaultActivePriority })
            ChangeState(E_CameraStateChangeEvent.E_VC_Use);
        else
            ChangeState(IsInFreezeState() ? E_CameraStateChangeEvent.E_VC_Stop : E_CameraStateChangeEvent.E_CommonCtrl);
        ApplyCulling();
    }

    protected override void OnDisabled()
    {
        if (_ownCamera.IsAlive())
            _ownCamera.SceneObject.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        if (TargetSceneObject == null || MainCamera == null)
            return;
        if (CameraControl is not { IsPushing: true })
            StateMachine.Update();
        CameraControl?.UpdateShaking();
    }

    private void SetAnglesAndDistance(Vector3 angles, float distance)
    {
        // A pitch of 355 degrees means -5: otherwise the limits would turn it into the steepest one.
        (RuntimeInputData.CurCameraAngle_X, RuntimeInputData.CurCameraAngle_Y) = (Camera3DHelper.GetCalculateAngle(angles.X), angles.Y);
        RuntimeInputData.CurCameraFollowDis = RuntimeInputData.NewCameraFollowDis = distance;
    }

    private void BuildStates()
    {
        var common = new Camera3DCommonState(this, StateMachine);
        var autoTurn = new Camera3DAutoTransState(this, StateMachine);
        var freeze = new Camera3DFreezeState(this, StateMachine);
        var stop = new Camera3DStopState(this, StateMachine);

        common.AddTransition(E_CameraStateChangeEvent.E_CommonCtrl, common);
        common.AddTransition(E_CameraStateChangeEvent.E_EnterAutoMove, autoTurn);
        common.AddTransition(E_CameraStateChangeEvent.E_VC_Use, freeze);
        common.AddTransition(E_CameraStateChangeEvent.E_StopCtrl, stop);
        autoTurn.AddTransition(E_CameraStateChangeEvent.E_CommonCtrl, common);
        autoTurn.AddTransition(E_CameraStateChangeEvent.E_VC_Use, freeze);
        stop.AddTransition(E_CameraStateChangeEvent.E_ResumeCtrl, common);
        stop.AddTransition(E_CameraStateChangeEvent.E_VC_Use, freeze);
        freeze.AddTransition(E_CameraStateChangeEvent.E_VC_Stop, common);
        StateMachine.SetDefaultState(common);
    }

    private void ApplyCulling()
    {
        if (MainCamera is not { } camera)
            return;

        var distances = camera.CullDistances?.ToArray() ?? new float[32];
        distances[Layers.SplitScene] = distances[Layers.SplitSceneFar] = CameraSplitSceneCullDistance;
        (camera.CullDistances, camera.SphericalCulling, camera.Far) = (distances, false, CameraFarClip);
        SetFov(camera.FieldOfView, false);
    }
}
