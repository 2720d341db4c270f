/*
 * Hosts an object that a script hands over, without ever destroying it. SetSceneObject hangs it
 * under a ModelParent child made on first use, so the object keeps its own offset while drags turn
 * the parent. OnUpdate then repeats the layer change at intervals and applies drags. Destroy only
 * drops the reference, so the caller must dispose of the object.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>Shows a script's model among a window's widgets, drawn by the interface's camera.</summary>
[ScriptVisible]
public class UIPreviewModel : Behaviour
{
    private const int BehindWindow = -100;

    [Stored] public SceneObject? mSceneObject;
    [Stored] public Vector3 ModelLocalEulerAngles;
    [Stored] public Vector3 ModelLocalPosition;
    [Stored] public Vector3 ModelLocalScale = Vector3.One;
    [Stored] public Vector3 ModelParentLocalEulerAngles;
    [Stored] public Vector3 ModelParentLocalPos;

    /// <summary>The area in which a drag turns the model; if null, it never turns.</summary>
    [Stored] public RectTransform? m_FixedTouchTransform;

    [Stored] public bool CanRotate = true;

    private Transform? _parent;
    private RenderqueueComponent? _sorter;
    private bool _isVisible = true;
    /// <summary>
    /// The sorter's order from before hiding: if it was 5, hiding stores 5 and sets -100, and
    /// showing writes 5 back.
    /// </summary>
    private int _shownOrder;
    private float _nextSweep;
    private DragTurn _drag;

    private Transform Parent => _parent ??= PreviewObjects.NewChild("ModelParent", Transform);

    private RenderqueueComponent? Sorter => _sorter ??= GetComponent<RenderqueueComponent>();

    public void SetSceneObject(SceneObject? sceneObject)
    {
        if (!sceneObject.IsAlive())
        {
            GameDebug.LogError("UIPreviewModel::SetSceneObject error,sceneobject go is null!");
            return;
        }
        // Logged, but the switch goes on: the old object stays under the parent until its owner
        // removes it.
        if (mSceneObject.IsAlive())
            GameDebug.LogError("UIPreviewModel::SetSceneObject, old sceneObject is not destroyed");

        mSceneObject = sceneObject;
        sceneObject.Transform.SetParent(Parent);
        // Placed relative to the parent, whose own pose is then set again, so turns from dragging
        // an earlier model do not carry over.
        PreviewObjects.Place(sceneObject.Transform, ModelLocalPosition, ModelLocalEulerAngles, ModelLocalScale);
        (Parent.LocalEulerAngles, Parent.LocalPosition) = (ModelParentLocalEulerAngles, ModelParentLocalPos);
        sceneObject.Layer = Layers.UI;
        PreviewObjects.MoveToLayer(sceneObject, Layers.UI, includeInactive: false);
        PreviewObjects.AlwaysAnimate(sceneObject);
        ActorHelper.UpdatePreviewLight(sceneObject);
        UpdateQueue();
    }

    /// <summary>Forgets the model, but leaves it to its owner.</summary>
    public void Destroy() => mSceneObject = null;

    public void ResetParent() => PreviewObjects.Place(Parent, Vector3.Zero, Vector3.Zero, Vector3.One);

    public void UpdateQueue() => Sorter?.LastIncreaseOrder = -1;

    /// <summary>Shows the model, or hides it while something else covers it.</summary>
    public void SetEffectVisiable(bool is_visiable)
    {
        // A second hide in a row would otherwise store -100 as the order to return to.
        if (_isVisible == is_visiable)
            return;
        _isVisible = is_visiable;
        if (Sorter is not { } sorter)
            return;
        if (!is_visiable)
            _shownOrder = sorter.AddPanelOrder;
        UpdateQueue();
        sorter.AddPanelOrder = is_visiable ? _shownOrder : BehindWindow;
        // Searches from this component's object, so renderers beside the model are switched too.
        foreach (var renderer in SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true))
            renderer.Enabled = is_visiable;
    }

    protected override void OnUpdate()
    {
        if (!mSceneObject.IsAlive())
            return;
        // The layer change skips inactive children, and others may be attached later, so it is
        // repeated. _nextSweep starts at 0, so the first update with a model sweeps at once.
        if (Application.Clock.Time >= _nextSweep)
        {
            _nextSweep = Application.Clock.Time + PreviewObjects.SweepPeriod;
            PreviewObjects.MoveToLayer(mSceneObject, Layers.UI, includeInactive: false);
        }

        // Letting go, clearing CanRotate or losing the touch area ends the drag.
        if (CanRotate && m_FixedTouchTransform.IsAlive() && DragTurn.IsHeldOn(m_FixedTouchTransform.SceneObject))
            Parent.Turn(new Vector3(0, _drag.Step(), 0));
        else
            _drag.End();
    }
}
