using System.Numerics;
using Hearth;
using Kiln;

/// <summary>The rig on a scene's main camera: it follows the player, or hands control to the free camera or to virtual cameras.</summary>
/// <remarks>Following, the other cameras, shakes and pushes, and taps on the scene have files of their own.</remarks>
[ScriptVisible, LateOrder(LateStep)]
public partial class CameraControl : Behaviour
{
    /// <summary>Rigs place the camera before the virtual cameras' brain runs, and before anything is placed over the picture.</summary>
    internal const int LateStep = -100;

    private static readonly Vector3 _defaultOffset = new(0.8f, 0, 0.8f);

    /// <summary>The most recently started rig.</summary>
    private static CameraControl? _active;

    private Transform? _target;
    private float _startHeight;
    private float _initialFov;
    private float _wantedFov;
    private Quaternion _baseRotation = Quaternion.Identity;
    private Quaternion _wantedRotation = Quaternion.Identity;
    private Vector3 _wantedOffset;

    static CameraControl() => Singletons.Register(() => _active = null);

    /// <summary>The rig's task in its late step.</summary>
    [ScriptVisible]
    public enum EMode
    {
        CM_FOLLOW = 0,

        /// <summary>Moves to <see cref="FollowDistance"/>; with a <see cref="ForceForwardObject"/>, at a fixed height and facing it.</summary>
        CM_FOLLOW_FORCE_FOCUS = 1,

        CM_STATIC = 2,

        /// <summary>The free camera is in control.</summary>
        CM_FREE = 3,
    }

    [Stored] public EMode Mode;

    /// <summary>The wanted distance from the followed point.</summary>
    [Stored] public float FollowDistance = 9;

    /// <summary>The followed point's current offset from the target; it moves towards <see cref="LerpFollowOffset"/>.</summary>
    [Stored] public Vector3 FollowOffset;

    /// <summary>The camera catches up smoothly, until it is within <see cref="FollowInterpolationDistance"/> of its place.</summary>
    [Stored] public bool NeedFollowInterpolation;

    [Stored] public float FollowInterpolationDistance = 0.1f;

    /// <summary>Poses that <see cref="SelectChildCamera"/> chooses from.</summary>
    [Stored] public Transform?[] CameraSelects = [];

    /// <summary>Kept for scripts.</summary>
    [Stored] public float CullDistances = 30;

    public Camera? RealCamera { get; private set; }

    public SceneObject? ForceForwardObject { get; set; }

    public Transform? SelectedChildCamera { get; private set; }

    public Transform? Target
    {
        get => _target.IsAlive() ? _target : null;
        set
        {
            _target = value;
            if (value.IsAlive() && New3DControl is { Enabled: true } free)
                free.TargetSceneObject = value.SceneObject;
        }
    }

    /// <summary>The field of view as a multiple of the original one.</summary>
    public float Zoom
    {
        set => FOV = Math.Clamp(value, 0.1f, 10) * _initialFov;
    }

    public float FOV
    {
        set => (_wantedFov, _wantedRotation) = (value, _baseRotation);
    }

    /// <summary>The wanted rotation. Setting it takes control from the free camera until the rig has reached it.</summary>
    public Quaternion Rotation
    {
        set
        {
            _baseRotation = _wantedRotation = value;
            _easesPosition = true;
            BorrowFromFreeCamera();
        }
    }

    /// <summary>The wanted <see cref="FollowOffset"/>. A new value takes control from the free camera until the rig has reached it.</summary>
    public Vector3 LerpFollowOffset
    {
        get => _wantedOffset;
        set
        {
            _wantedOffset = value;
            if (!Vectors.Near(value, FollowOffset))
                BorrowFromFreeCamera();
        }
    }

    private static IComponentEmployee? Services => AssemblyBridge.Instance.ComponentEmployer;

    /// <summary>Copies the lens and the rotation of another camera.</summary>
    public void CloneCamera(Camera? cam)
    {
        if (!cam.IsAlive() || RealCamera == null)
            return;

        (RealCamera.FieldOfView, RealCamera.Near, RealCamera.Far) = (cam.FieldOfView, cam.Near, cam.Far);
        Transform.Rotation = cam.Transform.Rotation;
        TakePoseAsBase();
    }

    /// <summary>An index without a pose clears the choice.</summary>
    public void SelectChildCamera(int index)
    {
        SelectedChildCamera = CameraSelects.ElementAtOrDefault(index);
        if (SelectedChildCamera.IsAlive())
            Transform.Rotation = SelectedChildCamera.Rotation;
    }

    public void HideLayer(string layerName) => RealCamera?.CullingMask &= ~Layers.MaskOf(layerName);

    public void ShowLayer(string layerName) => RealCamera?.CullingMask |= Layers.MaskOf(layerName);

    protected override void OnCreated()
    {
        New3DControl = SceneObject.GetOrAddComponent<Camera3DControl>();
        New3DControl.Enabled = false;
    }

    protected override void OnStart()
    {
        if (FollowOffset == Vector3.Zero)
            FollowOffset = _defaultOffset;
        LerpFollowOffset = FollowOffset;

        _active = this;
        RealCamera = GetComponent<Camera>();
        RealCamera?.CullingMask &= ~Layers.MaskOf("UI", "UI2", "Hide", "UIPreview");
        TakePoseAsBase();
        NeedFollowInterpolation = false;
        _distance = FollowDistance + RestartGap;

        KeepLiveBrain();
        Services?.SetSceneCameras(this);
        VirtualCameraMode = EVirtualCameraMode.CM_LOOK_AT_AND_FOLLOW;
    }

    protected override void OnUpdate()
    {
        MoveCamera(Application.Input.Axis("Mouse ScrollWheel"));
        if (IsPushing)
            _mover.Update();
    }

    protected override void OnLateUpdate()
    {
        RealCamera?.Subject = Target?.Position + Vector3.UnitY;
        if (Mode != EMode.CM_STATIC && Target == null)
            return;

        if (Mode is EMode.CM_FOLLOW or EMode.CM_FOLLOW_FORCE_FOCUS)
        {
            Place(Target!.Position);
            UpdateShaking();
        }

        ReturnToFreeCamera();
        CheckCover();
        if (!mIs3DPerspective)
            ProcessHitCheck(_tappedLayers, false);
        if (Services?.GetLocalPlayerTransform() != null)
            ExplainStillView();
    }

    protected override void OnDestroyed()
    {
        _push?.Destroy();
        if (_active == this)
            _active = null;
    }

    private void TakePoseAsBase()
    {
        _baseRotation = Transform.Rotation;
        _startHeight = Transform.Position.Y;
        _initialFov = RealCamera?.FieldOfView ?? 0;
        Zoom = 1;
    }
}
