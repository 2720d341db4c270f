using System.Numerics;
using Hearth;
using zr;

/// <remarks>The model and its parent object, which has the position and collider. A destroyed actor has neither.</remarks>
public partial class Actor
{
    public const string SlotHeadName = "Bip001 Head";
    public const string SlotRootName = "root_node";

    /// <summary>Runs once, after the next change to a new model.</summary>
    public Action? OnModelChangedCallBack;

    /// <summary>The full scale of the model's parent, for monsters that wait for their entrance at scale zero.</summary>
    public Vector3 m_actorScale;

    private Transform? _place;
    private Dictionary<string, SlotBoneItemData>? _slotBones;

    public SceneObject? sceneObject => GetModelParent();

    public Transform? transform => GetModelParent()?.Transform;

    /// <summary>The transform of the model's parent, but null before <see cref="AfterCreate"/>.</summary>
    public Transform? Trans => IsDestroy ? null : _place;

    /// <summary>The transform used for distances and effects: the rider's while the actor is mounted.</summary>
    public Transform? ActorTrans
    {
        get
        {
            if (mRideCtrl?.Rider is not { } rider)
                return Trans;
            return rider.SkillEffectPlayer.IsAlive() ? rider.SkillEffectPlayer.Transform : rider.transform;
        }
    }

    public Collider? collider => GetComponent<Collider>();

    public SkillEffectPlayer? SkillEffectPlayer { get; private set; }

    public StateEffectPlayer? StateEffectPlayer { get; private set; }

    public float Radius => MoveImplement?.CharacterRadius ?? 0;

    public float CharacterHeight => MoveImplement?.CharacterHeight ?? 0;

    /// <summary>Visible height in the world, including the scale of the actor's kind.</summary>
    public float Height => CharacterHeight * RoleHelp.ScaleOf(RoleHelp.FindRow(TypeIdx));

    /// <summary>Whether <see cref="AfterCreate"/> has found the model's parent.</summary>
    protected bool HasPlace => _place != null;

    public SceneObject? GetModelParent() => IsDestroy ? null : mAvatarCtrl?.GetModelParent();

    public virtual SceneObject? GetModel() => IsDestroy ? null : mAvatarCtrl?.GetModel();

    public ActorComp? GetActorComp() => GetComponent<ActorComp>();

    [ScriptHidden]
    public T? GetComponent<T>() where T : class => GetModelParent()?.GetComponent<T>();

    [ScriptHidden]
    public T? GetModelComponent<T>() where T : class => GetModel()?.GetComponent<T>();

    [ScriptHidden]
    public T[]? GetComponentsInChildren<T>() where T : class => GetModelParent()?.GetComponentsInChildren<T>();

    public int GetLayer()
    {
        if (IsPlayer())
            return Layers.Player;
        if (IsNpc())
            return Layers.Npc;
        if (IsMonster())
            return IsPet() || IsMercenary() ? Layers.Pet : Layers.Monster;
        return this is ClientModel { IsRidePlayer: true } ? Layers.Player : Layers.Default;
    }

    public virtual int GetModelLayer() => GetLayer();

    /// <summary>A bone by name, or the actor's own transform for an empty name; null if the model lacks the bone.</summary>
    public Transform? GetSlotTransform(string bone)
    {
        if (transform is not { } root)
            return null;
        if (string.IsNullOrEmpty(bone))
            return root;

        _slotBones ??= [];
        if (!_slotBones.TryGetValue(bone, out var slot))
            _slotBones[bone] = slot = new SlotBoneItemData(bone);
        if (!slot.m_boneTransform.IsAlive() || !slot.m_boneTransform.IsBelow(root))
            slot.m_boneTransform = ModelHelper.FindChildInHierarchy(root, bone);
        return slot.m_boneTransform;
    }

    public void SetAvatarParent(Transform parent, Vector3 localScale, Vector3 localPos, Vector3 localAngles) =>
        mAvatarCtrl?.SetParent(parent, localScale, localPos, localAngles);

    /// <summary>Called for each new model, also for the empty object that stands in while none is loaded.</summary>
    public virtual void OnModelChanged()
    {
        if (IsDestroy)
            return;

        var model = GetModel();
        if (model != null)
        {
            ModelNodes.ClearTrails(model);
            AnimationCtrl = model.GetComponent<AnimationController>();
        }
        PrepareAnimation(model);
        if (model != null)
            TakeEffectPlayers(model);
        MoveImplement?.OnResLoaded();
        FireActorEvent(ActorEvent.MODEL_CHANGE);
        if (model == null)
            return;

        // These springs are too costly for a crowd; they swing only where roles are chosen.
        model.Transform.Find("DynamicBone")?.SceneObject.SetActive(!Game.Instance.IsEnterGame);
        Callbacks.CallOnce(ref OnModelChangedCallBack);
    }

    /// <summary>Clears the effects of the model's two effect players, and enables or disables both.</summary>
    internal void SwitchEffectPlayers(bool enable)
    {
        if (SkillEffectPlayer.IsAlive())
        {
            SkillEffectPlayer.ClearEffects(false);
            SkillEffectPlayer.IsEnable = enable;
        }
        if (StateEffectPlayer.IsAlive())
        {
            StateEffectPlayer.ClearEffects();
            StateEffectPlayer.IsEnable = enable;
        }
    }

    /// <summary>Names the model's parent after the unit, to make the scene's tree readable.</summary>
    protected void NameSceneObject(string kind) => sceneObject?.Name = $"{kind}_{UID.obj_idx}_{ActorId}";

    private void TakeEffectPlayers(SceneObject model)
    {
        SkillEffectPlayer = model.GetComponent<SkillEffectPlayer>();
        StateEffectPlayer = model.GetComponent<StateEffectPlayer>();
        SkillEffectPlayer?.SetOwner(this);
        StateEffectPlayer?.SetOwner(this);
    }

    private void ReleaseEffectPlayers()
    {
        SwitchEffectPlayers(true);

        // The model stays in a pool, and must not keep its last actor alive there.
        if (SkillEffectPlayer?.Owner == this)
            SkillEffectPlayer.Owner = null;
        if (StateEffectPlayer?.Owner == this)
            StateEffectPlayer.Owner = null;
        SkillEffectPlayer = null;
        StateEffectPlayer = null;
    }
}
