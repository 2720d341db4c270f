using System.Collections;
using Hearth;
using zr;
using zr.Dungeon;

/// <summary>A person or a usable thing on a map. It shares the code of players without being one.</summary>
[ScriptVisible]
public partial class NpcPlayer : Player
{
    private const string FollowAIFile = "AI/normal_npc_follow.json";

    /// <summary>Whether the model, once loaded, stays even far from the player or off screen.</summary>
    public bool ShouldNotBeCull;

    private NpcDefine? _define;
    private string _aiFile = "";

    /// <summary>The speed for which the person's walk clip was made.</summary>
    private float _ownWalkSpeed;

    private float _escortAnimationSpeed = 1;

    /// <summary>The person's node in the level data.</summary>
    public Tessel.NPC? NpcData { get; private set; }

    public NpcDefine? Define => _define ??= NpcData == null ? null : NpcHelper.MakeNpcDefine(NpcData.ExcelId);

    /// <summary>The id of the person's level node.</summary>
    public uint NodeId => (uint)(NpcData?.Id ?? 0);

    /// <summary>The id of the person's row in the npc table.</summary>
    public uint ExcelId => NpcData?.ExcelId ?? 0;

    public bool IsEscortNPC => Define?.Function == NpcDefine.EFunction.ESCORT;

    public override bool AutoActiveTextName => IsEscortNPC;

    public override bool CanBeChoosed() => false;

    public override bool IsPlayer() => false;

    public override bool IsNpc() => true;

    public override void InitAOIData(UnitCacheInfo info)
    {
        base.InitAOIData(info);
        ParentActor = info.ParentActor;

        // Set from the start, since the model's layer and the name plate depend on them.
        (NpcData, _define) = (info.ClientNpc, info.ClientNpcDefine);
    }

    /// <summary>Sets the person up, on the first call that finds the model's parent.</summary>
    public override void AfterCreate()
    {
        if (HasPlace)
            return;

        base.AfterCreate();
        if (!HasPlace || NpcData is not { } node || Define is not { } define)
            return;

        InitNPCData(node);
        NpcManager.Instance.AddNpc(this);
        LevelManager.Instance.SetAreaClose(node.Mark);
        NameAnimations(define);
        _ownWalkSpeed = GetWalkAniOptions()?.OriSpeed ?? 0;
        StopWhenIdle();
        UpdateInteractEffect();
        UpdateBattleAttribute();
        if (IsEscortNPC)
            GetBehavior<TextNameBehavior>()?.Active(GetModelParent());
        StartRelaxing(define);
    }

    public void InitNPCData(Tessel.NPC node)
    {
        NpcData = node;
        Trans?.SceneObject.Layer = Layers.Npc;
        CanClickNPC = true;
        Stand();
        _originalDirection = ForwardDir;
    }

    public override void OnResLoaded()
    {
        base.OnResLoaded();
        LeadPlayerToNewcomer();
        if (IsEscortNPC)
        {
            ActiveFollowAI(true);
            SetAnimationSpeed(_escortAnimationSpeed);
        }
        PlayCreation();
    }

    public override void Update()
    {
        base.Update();
        if (NpcData != null && !IsDead())
            WatchTouchArea();
    }

    public override bool Kill()
    {
        var killed = base.Kill();
        if (Define is { DelAni.Length: > 0 } define)
            Play(define.DelAni);
        StopAnimationSwitches();
        return killed;
    }

    /// <summary>Destroys the person, after a farewell animation if there is one. The end of the scene leaves no time for it.</summary>
    public override void Destroy()
    {
        _farewell?.Stop();
        var sceneGoes = SceneLoader.Instance is { IsLoading: true } || SceneHelp.Instance.IsDestroyingSceneData;
        if (!sceneGoes && Define is { DelAni.Length: > 0 } define && MainGame.HeartBehavior is { } heart)
            _farewell = heart.StartRoutine(Farewell(define.DelAni));
        else
            FinishDestroy();
    }

    public override int GetModelLayer() => Define?.LightMode == NpcDefine.ELightMode.ROLE ? base.GetModelLayer() : Layers.Default;

    public override string GetColorName(string name) =>
        string.IsNullOrEmpty(OverridingName) ? $"<color=#FFFF00>{name}</color>" : OverridingName;

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        StopWhenIdle();
    }

    public override void SetHeadIcons(EHeadIcon type)
    {
        base.SetHeadIcons(type);
        GetBehavior<NpcHeadBehavior>()?.BuildIcons();
    }

    public override void OnBecomeVisible(bool visible)
    {
    }

    public override void OnTriggerEnter(Collider other)
    {
    }

    public override void OnTriggerExit(Collider other)
    {
    }

    public override void ActiveAI(bool active)
    {
        if (!active)
            SetAI(null);
        else if (GetAI() == null)
            StartAI(new BehaviourNpcAI(this, _aiFile));
    }

    public void ActiveFollowAI(bool active)
    {
        _aiFile = FollowAIFile;
        ActiveAI(active);
    }

    /// <summary>Makes a companion keep up with the player whom he follows.</summary>
    public void UpdateBattleAttribute()
    {
        if (ParentActor is not { } parent)
            return;

        var walk = GetWalkAniOptions();
        walk?.OriSpeed = parent.GetWalkAniOptions()?.OriSpeed ?? walk.OriSpeed;
        if (ActorAttribute is { } own && parent.ActorAttribute is { } followed)
        {
            (own.MoveSpeedScale, own.MoveSpeedAdd) = (followed.MoveSpeedScale, followed.MoveSpeedAdd);
            SetMoveSpeedScale(own.MoveSpeedScale * GlobalConst.AttrConvert, own.MoveSpeedAdd);
        }
        if (!IsEscortNPC || walk == null)
            return;

        _escortAnimationSpeed = walk.OriSpeed == 0 ? 1 : _ownWalkSpeed / walk.OriSpeed;
        SetAnimationSpeed(_escortAnimationSpeed);
    }

    public override void InitBehaviors()
    {
        AddBehavior(new NpcHeadBehavior(this));
        base.InitBehaviors();
    }

    /// <summary>Leads the player to a person whom a task has just added, unless the player is busy.</summary>
    private void LeadPlayerToNewcomer()
    {
        if (NpcData is not { SpawnDirectly: false } node || InstanceManager.Instance.IsOnHook || TargetPathManager.Instance.IsNavigating)
            return;

        if (NpcManager.Instance.NpcCanGuide(node.Id))
            TaskHelper.TaskNpcGuide(this);
        else
            NpcManager.Instance.RemoveNpcInDoNotGuideList(node.Id);
    }

    private IEnumerator Farewell(string animation)
    {
        CrossFade(animation);
        yield return new WaitForSeconds(GetAnimationLength(animation));
        FinishDestroy();
    }

    private void FinishDestroy()
    {
        NpcManager.Instance.RemoveNpc(this);
        if (IsEscortNPC && ParentActor is Player escorted && escorted.CurrentEscortNPC == UID)
            escorted.CurrentEscortNPC = null;
        base.Destroy();
        LevelManager.Instance.SetAreaOpen(NpcData?.Mark ?? 0);
        StopAnimationSwitches();
    }
}
