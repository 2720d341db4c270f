/*
 * Shows a petrified copy of a model under a root object that exists from the start, while the
 * model is loaded by a coroutine. Callers may set label, style, collider, place and visibility
 * before loading ends: the values are kept in fields, and InitEmptyModel or SetModel applies them
 * later. Making the model visible freezes it at the end of its death animation, for which the root
 * spends a moment at a far-off point before TakePlace brings it back. OnCreate comes before
 * CreateModel, and Destroy ends the object for good, even during loading.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Links the root object of an <see cref="InterObject"/> back to it.</summary>
[ScriptVisible]
public class InterObjectComp : Behaviour
{
    public InterObject? BindObject;

    protected override void OnDestroyed() => BindObject = null;
}

/// <summary>A model turned to stone in the last pose of its death, with a label and a collider for taps.</summary>
[ScriptVisible]
public class InterObject
{
    private const float ColliderHeight = 2.6f;

    /// <summary>
    /// Far from any place a stone is given, so that the jump into the death pose is not seen.
    /// </summary>
    private static readonly Vector3 _parked = new(100000, 100000, 0);

    /// <summary>Null while there is no model.</summary>
    public UI3DText? mNameComponent;

    /// <summary>Style for the name plate, applied when it is created.</summary>
    public UI3DText.StyleInfo? m_StyleInfo;

    private string _label = "";
    private bool _isVisible = true;
    private Vector3 _place;
    /// <summary>
    /// While true, a new place is only stored in _place; ComeBack applies it.
    /// </summary>
    private bool _isParked;
    private float _colliderRadius = 0.66f;
    /// <summary>
    /// Half the height, 1.3 of 2.6, so that the capsule's lower end is at the root's origin.
    /// </summary>
    private Vector3 _colliderCentre = new(0, ColliderHeight / 2, 0);
    private bool _isDestroyed;

    /// <summary>
    /// Destroy has to undo this subscription, or the event would go on reaching a destroyed object.
    /// </summary>
    public InterObject() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_FINISH_SWITCHSCENE, OnSceneLoaded);

    public string ResPath { get; private set; } = "";

    public SceneObject? Model { get; private set; }

    /// <summary>The root object, which outlives scenes until it is destroyed.</summary>
    public SceneObject? ModelParent { get; private set; }

    /// <summary>If set before the model has loaded, it applies from then on.</summary>
    public bool IsVisible
    {
        set
        {
            // Stored first, because without a root or model nothing else happens here and SetModel
            // reads the value later.
            _isVisible = value;
            if (!ModelParent.IsAlive() || !Model.IsAlive())
                return;
            ModelParent.SetActive(value);
            if (value)
                Freeze(ModelParent, Model);
        }
    }

    public virtual void OnCreate() => m_StyleInfo = new UI3DText.StyleInfo();

    public void CreateModel(string resPath, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // The root must exist before loading starts, since LoadModel gives up without one.
        InitEmptyModel(position, rotation, scale);
        ResPath = resPath;
        ResourceLoader.Instance?.StartRoutine(LoadModel(resPath));
    }

    public void InitEmptyModel(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // A second call changes nothing: the living root keeps its place, rotation and scale.
        if (ModelParent.IsAlive())
            return;

        ModelParent = new SceneObject("InterObjectParent") { KeptAcrossScenes = true };
        SetPosAndQuaternion(position, rotation);
        ModelParent.Transform.LocalScale = scale;
        ResetLayer();
        SetCollider(_colliderCentre, _colliderRadius);
        ModelParent.AddComponent<InterObjectComp>().BindObject = this;
    }

    public IEnumerator LoadModel(string resPath)
    {
        var loaded = new AssetResource();
        yield return ResourceLoader.Instance!.load_asset(resPath, typeof(EngineObject), loaded);
        if (loaded.asset_ is not { } asset)
        {
            GameDebug.LogError($"the res {resPath} does not exist");
            yield break;
        }
        // The object may have been destroyed while the asset loaded. The root is tested as well,
        // because DestroyModle removes it without setting _isDestroyed. The asset is then released
        // here, as there is no root to hand it to.
        if (_isDestroyed || !ModelParent.IsAlive())
        {
            loaded.destroy();
            yield break;
        }

        ResourceUtilEx.Instance?.host_res_to_gameobj(ModelParent, loaded);
        if (asset is SceneObject template)
            SetModel(EngineObject.Clone(template));
    }

    public void SetModel(SceneObject model)
    {
        Model = model;
        // The local pose is reset after attaching, so that place, rotation and scale come from the
        // root alone.
        model.Transform.SetParent(ModelParent?.Transform);
        (model.Transform.LocalPosition, model.Transform.LocalRotation, model.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

        mNameComponent ??= model.AddComponent<UI3DText>();
        mNameComponent.ResetStyleInfo(m_StyleInfo, null);
        mNameComponent.SetHeadTrans(ModelHelper.FindChildInHierarchy(model.Transform, "Bip001 Head"));
        mNameComponent.Text = _label;

        foreach (var renderer in model.GetComponentsInChildren<Renderer>(includeInactive: true))
            MaterialEffectCtrl.TurnToStone(renderer);
        foreach (var part in model.GetComponentsInChildren<Transform>(includeInactive: true).Where(part => part.SceneObject.Name == "EF_BOSS_LINK"))
            part.SceneObject.SetActive(false);
        // Repeated here because the first call, in InitEmptyModel, ran before the root had a
        // child.
        ResetLayer();
        // Not a plain self-assignment: the setter applies the stored value now that there is a
        // model, and freezes it if visible. It comes last so that the model is complete by then.
        IsVisible = _isVisible;
    }

    public void SetPosAndQuaternion(Vector3 position, Quaternion rotation)
    {
        if (!ModelParent.IsAlive())
            return;

        // The height is not used: for (10, 50, 20), TakePlace asks PhysicsHelp for a position at X
        // 10 and Z 20. The rotation takes effect at once, even while parked.
        _place = position;
        if (!_isParked)
            TakePlace();
        ModelParent.Transform.Rotation = rotation;
    }

    /// <summary>Puts the model on the ground.</summary>
    public void FixPos()
    {
        if (ModelParent.IsAlive() && ModelParent.Transform is var root)
            root.Position = PhysicsHelp.GetPosition(root.Position.X, root.Position.Z);
    }

    public void OnSceneLoaded(CEventBaseArgs? args) => FixPos();

    public void SetCollider(Vector3 center, float radius)
    {
        (_colliderCentre, _colliderRadius) = (center, radius);
        if (!ModelParent.IsAlive())
            return;

        var capsule = ModelParent.GetOrAddComponent<CapsuleCollider>();
        (capsule.Radius, capsule.Height, capsule.Center, capsule.IsTrigger) = (radius, ColliderHeight, center, true);
    }

    public void SetNameLabel(string text)
    {
        _label = text;
        mNameComponent?.Text = text;
    }

    /// <summary>Root and model receive taps; everything below is drawn like a monster.</summary>
    public void ResetLayer()
    {
        if (!ModelParent.IsAlive())
            return;

        ModelParent.Layer = Layers.InterObject;
        for (var i = 0; i < ModelParent.Transform.ChildCount; i++)
        {
            var child = ModelParent.Transform.GetChild(i).SceneObject;
            // The order matters: this call sets the whole tree, the child included, and the next
            // line gives the child itself its tap layer back.
            child.SetLayerOfTree(Layers.Monster);
            child.Layer = Layers.InterObject;
        }
    }

    public virtual void Destroy()
    {
        // A repeated call does nothing. LoadModel also reads this flag to drop a model that
        // arrives too late.
        if (_isDestroyed)
            return;

        EngineObject.Destroy(mNameComponent);
        (mNameComponent, _isDestroyed) = (null, true);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_FINISH_SWITCHSCENE, OnSceneLoaded);
        DestroyModle();
    }

    public void DestroyModle() => EngineObject.Destroy(ModelParent);

    /// <summary>The model is parked out of sight for the one frame in which it jumps to its pose.</summary>
    private void Freeze(SceneObject root, SceneObject model)
    {
        // Playing from time 1 jumps to the end of the animation, and speed 0 holds it there.
        // Culling is off because the model is out of view when the pose has to be computed.
        foreach (var animator in model.GetComponentsInChildren<Animator>())
        {
            (animator.Speed, animator.Culling) = (0, AnimatorCulling.Always);
            animator.Play("die", 0, 1);
        }

        // Without a host to run ComeBack the root would stay parked, so in that case it is not
        // moved at all.
        if (ActorManager.Instance is not { } host)
            return;
        (root.Transform.Position, _isParked) = (_parked, true);
        host.StartRoutine(ComeBack());
    }

    private IEnumerator ComeBack()
    {
        yield return Wait.EndOfFrame;
        // Cleared before TakePlace, so that later calls of SetPosAndQuaternion move the root
        // directly again.
        _isParked = false;
        TakePlace();
    }

    private void TakePlace()
    {
        // The root may have been destroyed during the wait in ComeBack.
        if (ModelParent.IsAlive())
            ModelParent.Transform.Position = PhysicsHelp.GetPosition(_place.X, _place.Z);
    }
}
