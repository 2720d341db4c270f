using System.Numerics;
using Hearth;

/// <summary>Shows a model over a window at this widget's place, drawn by its own camera; a drag turns it.</summary>
[ScriptVisible]
public class UIShowWorldObjects : Behaviour
{
    private const float RayLength = 100;

    [Stored] public Transform? TargetModel;
    [Stored] public Camera? TargetCamera;

    /// <summary>Layer of a wall behind the model, on which the widget's position is found.</summary>
    [Stored] public string RayCastMask = "";
    [Stored] public bool CanRotate = true;

    /// <summary>The area in which a drag must start.</summary>
    [Stored] public RectTransform? TriggerRect;

    /// <summary>Whether the finger must also be on the object of <see cref="TriggerRect"/>.</summary>
    [Stored] public bool m_CheckUI;

    private SceneObject? _stage;
    private Camera? _interfaceCamera;
    private int _layerMask;
    private bool _needsPlace = true;
    private DragTurn _drag;

    private Camera? CanvasCamera => GetComponentInParent<Canvas>()?.Camera;

    /// <param name="rootNode">The parent of camera and model, which is destroyed with this widget.</param>
    /// <param name="model">The object to place and turn.</param>
    public void SetSceneObject(SceneObject? rootNode, SceneObject? model)
    {
        if (!rootNode.IsAlive() || !model.IsAlive())
            return;
        _stage = rootNode;
        TargetModel = model.Transform;
        TargetCamera = rootNode.GetComponentInChildren<Camera>();
        _needsPlace |= TargetCamera is not null;
        _interfaceCamera ??= CanvasCamera;
    }

    /// <summary>Moves the model to the widget.</summary>
    public void UpdateTargetPosition()
    {
        if (!TargetModel.IsAlive() || !TargetCamera.IsAlive() || !_interfaceCamera.IsAlive())
            return;
        _needsPlace = false;
        TargetCamera.Depth = _interfaceCamera.Depth + 1;
        var ray = TargetCamera.ScreenRay(_interfaceCamera.WorldToScreen(Transform.Position).AsVector2());
        if (Application.Physics.Raycast(ray, RayLength, _layerMask, out var hit))
            TargetModel.Position = hit.Point with { Z = TargetModel.Position.Z };
    }

    /// <summary>Moves the widget to the model.</summary>
    public void RepositionByTarget()
    {
        if (!TargetModel.IsAlive() || !TargetCamera.IsAlive() || Transform.Parent?.Rect is not { } parent)
            return;
        if (parent.ScreenToLocal(TargetCamera.WorldToScreen(TargetModel.Position).AsVector2(), CanvasCamera, out var place))
            GetComponent<RectTransform>()?.AnchoredPosition = place;
    }

    public void Destroy()
    {
        if (_stage is null)
            return;
        DestroyNow(_stage);
        (_stage, TargetModel, TargetCamera) = (null, null, null);
    }

    protected override void OnCreated()
    {
        _interfaceCamera = CanvasCamera;
        _layerMask = Layers.MaskOf(Layers.IndexOf(RayCastMask));
    }

    protected override void OnLateUpdate()
    {
        if (_needsPlace)
            UpdateTargetPosition();
        if (CanRotate && TargetModel.IsAlive() && _interfaceCamera.IsAlive())
            FollowDrag(TargetModel, _interfaceCamera);
    }

    protected override void OnDestroyed() => Destroy();

    private void FollowDrag(Transform model, Camera camera)
    {
        if (!Application.Input.PointerIsHeld || m_CheckUI && !DragTurn.IsHeldOn(TriggerRect?.SceneObject))
            _drag.End();
        else if (_drag.IsRunning || DragTurn.IsIn(TriggerRect, camera))
            model.Turn(new Vector3(0, _drag.Step(), 0));
    }
}
