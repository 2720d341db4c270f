using System.Numerics;
using Hearth;
using zr;

/// <summary>The login scene's two stages, for creating and choosing roles, and their cameras.</summary>
public partial class CreateSelectActorSceneTool : Behaviour
{
    /// <summary>Where the stage for new roles is parked while roles are chosen.</summary>
    private static readonly Vector3 _farPosition = new(10000, 0, 0);

    private static readonly Vector3 _initPosition = Vector3.Zero;
    private static readonly Vector3 _defaultLightDir = new(0, -1, -1);

    public static CreateSelectActorSceneTool? Instance { get; private set; }

    /// <summary>Shows the whole line-up.</summary>
    [Stored] public SceneObject? DefaultCameraFar;

    /// <summary>Shows one role.</summary>
    [Stored] public SceneObject? DefaultCameraNear;

    /// <summary>Shows a face while it is being changed.</summary>
    [Stored] public Transform? AmplifyCamera;

    [Stored] public Transform? ReduceCamera;

    [Stored] public Transform? CreateActorsNode;

    [Stored] public Transform? SelectActorsNode;

    /// <summary>Places the stages for the current state of the login.</summary>
    public void UpdateCreateActorsNodeState()
    {
        switch (Game.Instance.CurLoginSceneState)
        {
            case Game.LoginSceneState.SelectActor:
                Move(CreateActorsNode, _farPosition);
                if (SelectActorsNode.IsAlive())
                    SetRealShadow(SelectActorsNode);
                break;
            case Game.LoginSceneState.CreateActor when CreateActorsNode.IsAlive():
                Move(CreateActorsNode, _initPosition);
                SetRealShadow(CreateActorsNode);
                break;
        }
    }

    public void SetCameraFar(bool is_far)
    {
        Show(DefaultCameraFar, is_far);
        Show(DefaultCameraNear, !is_far);
    }

    /// <summary>Returns to the picture behind the login window, which has its own camera.</summary>
    public void LeaveStages()
    {
        Show(DefaultCameraFar, false);
        Show(DefaultCameraNear, false);
    }

    public bool IsCameraNear() => DefaultCameraNear.IsAlive()
        ? DefaultCameraNear.ActiveSelf
        : Game.Instance.CurLoginSceneState == Game.LoginSceneState.CreateActor;

    /// <summary>Moves the camera close to a face, or away from it.</summary>
    public void AmplifyReduceCamera(bool is_amplify, Vector3 pos)
    {
        if (!AmplifyCamera.IsAlive() || !ReduceCamera.IsAlive())
            return;
        Move(is_amplify ? AmplifyCamera : ReduceCamera, pos);
        Show(ReduceCamera.SceneObject, !is_amplify);
        Show(AmplifyCamera.SceneObject, is_amplify);
    }

    public void HideAmplifyReduceCamera()
    {
        Show(AmplifyCamera?.SceneObject, false);
        Show(ReduceCamera?.SceneObject, false);
    }

    /// <summary>Casts a real shadow for the figures on a node; null ends it.</summary>
    public void SetRealShadow(Transform? node)
    {
        var light = node.IsAlive() ? node.GetComponent<ShadowLightInfo>()?.LightDir : null;
        ShadowManager.Instance.SetRealShadow(node, light ?? _defaultLightDir, Layers.MaskOf("UIPreview"));
    }

    protected override void OnCreated()
    {
        Instance = this;
        if (!CreateActorsNode.IsAlive())
            GameDebug.LogError("CreateActrosNode is null");
        if (!SelectActorsNode.IsAlive())
            GameDebug.LogError("SelectActorsNode is null");
        UpdateCreateActorsNodeState();
        if (Game.Instance.CurLoginSceneState != Game.LoginSceneState.Other)
            SetCameraFar(Game.Instance.CurLoginSceneState == Game.LoginSceneState.CreateActor);
    }

    protected override void OnDestroyed()
    {
        Instance = null;
        SetRealShadow(null);
    }

    private static void Move(Transform? node, Vector3 place)
    {
        if (node.IsAlive() && !Vectors.Near(node.Position, place))
            node.Position = place;
    }

    private static void Show(SceneObject? thing, bool shown)
    {
        if (thing.IsAlive())
            thing.SetActive(shown);
    }
}
