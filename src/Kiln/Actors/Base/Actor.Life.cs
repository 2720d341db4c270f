/*
 * Takes an actor through its life in stages. OnCreate reads the unit's record, sets up behaviours
 * and controllers, loads the table row and starts the state machine. AfterCreate finishes the
 * actor once transform exists, and OnResLoaded follows up when a model is there. mCreateInfo
 * carries the record from the first stage to the second, where its waiting buffs are applied.
 * Destroy ends the battle states, gives up the controllers and the state machine, and clears the
 * data.
 */
using Hearth;
using Net;
using zr;

/// <remarks>Creates an actor from the unit's record, and destroys it.</remarks>
public partial class Actor
{
    /// <summary>The camp of neutral actors.</summary>
    public const uint NoCamp = uint.MaxValue;

    private const uint EmptySkillSlot = 0xFFFF;

    protected UnitCacheInfo? mCreateInfo;

    /// <summary>
    /// Set before BEFORE_ACTOR_DESTROY is fired, while IsDestroy is set after it. Listeners thus
    /// still see a live actor, and a nested Destroy returns at once.
    /// </summary>
    private bool _isEnding;

    public Monster.CreateParam? CreateParamInfo { get; private set; }

    public void OnCreate(UnitCacheInfo info, Monster.CreateParam? param)
    {
        mCreateInfo = info;
        CreateParamInfo = param;
        InitAOIData(info);
        InitBehaviors();
        InitCtrl();
        // Needs the TypeIdx that InitAOIData has read. Without a row it returns null;
        // InitActionMaps then only warns, and the actor has no walk clips.
        var row = LoadActorData();
        SyncCtrlInfo(info, param);
        InitActionMaps(row);
        InitStateMachine();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SETTING_QUALITY_CHANGED, OnSettingQualityChanged);
    }

    /// <summary>Takes identity and values from the record. At the actor's creation, controllers and behaviours do not exist yet.</summary>
    public virtual void InitAOIData(UnitCacheInfo info)
    {
        UID = info.UnitID;
        UnitType = info.UnitType;
        switch (info.UnitType)
        {
            case EUnitType.UNITTYPE_PLAYER:
                ReadPlayer(info.AOIPlayer!);
                break;
            case EUnitType.UNITTYPE_MONSTER:
                ReadUnit(info.AOIMonster!.type_idx, info.AOIMonster.hp, info.AOIMonster.level, info.AOIMonster.camp);
                break;
            case EUnitType.UNITTYPE_PET or EUnitType.UNITTYPE_MERCENARY:
                ReadUnit(RoleHelp.GetActorId(info), hp: 0, level: 0, camp: 0);
                break;
            case EUnitType.UNITTYPE_NPC when info.ClientNpc is { } npc:
                ReadUnit(NpcHelper.GetNpcActorId(npc.ExcelId), hp: 0, level: 1, NoCamp);
                // Set in the field, so the name keeps its markup, which the UserName property
                // would remove.
                _userName = npc.SceneObjectName ?? "";
                break;
        }

        UpdateAOIAttrElement(info.AttrElements);
        // The last match is also the one that stays after the loop in UpdateAOIAttrElement: with
        // maximum health listed as 100 and then 120, both end up with 120.
        if (info.AttrElements?.FindLast(element => element.attr == GameConst.AR_MAX_HP) is { } maxHp)
            ActorAttribute.OriInitHpMax = maxHp.value;
        ActorAttribute.MP = ActorAttribute.MPMax;
    }

    public void UpdateAOIAttrElement(List<PkgAttrElm>? elements)
    {
        for (var i = 0; i < elements?.Count; i++)
            ActorAttribute.Attribute[elements[i].attr].Value = elements[i].value;
    }

    /// <summary>Copies the values of the actor's row in the actor table. Returns null if there is no such row.</summary>
    public DBActor.ActorData? LoadActorData()
    {
        if (RoleHelp.FindRow(TypeIdx) is not { } row)
        {
            GameDebug.LogError(UID is null ? "[LoadActorData] UID is null" : "actor table does't exist. type_id:" + TypeIdx);
            return null;
        }

        Name = row.name;
        VocationID = (EVocationType)row.vocation;
        SexType = (SexType)row.gender;
        // From here on, the table's type replaces the one from the record.
        UnitType = (EUnitType)row.type;
        _bossBubbleId = row.boss_bubble_id;
        SpawnTimeline = row.spawn_timeline;
        CanBeForceAttack = row.canBeForceAttack;
        for (var i = 0; i < row.skill_count; i++)
        {
            // Both 0 and EmptySkillSlot mean no skill, so slots 0, 501 and 0xFFFF add only 501.
            // The rate is taken from the same index, so cast_rate needs an entry for each used
            // slot.
            if (row.skill_idx![i] is not (0 or EmptySkillSlot))
                AddSkillCastInfo(row.skill_idx[i], row.cast_rate![i]);
        }

        ActorAttribute.TakeTableFields(row);
        // Pets and mercenaries get level 0 from InitAOIData and so take the table's level; a
        // client NPC gets 1 there and keeps it.
        if (ActorAttribute.Level == 0)
            ActorAttribute.Level = row.level;
        if (row.motion_radius != 0)
            ActorAttribute.DefaultMotionRadius = row.motion_radius;
        return row;
    }

    public void InitStateMachine()
    {
        ActorMachine = new ActorMachine(this);
        ActorMachine.Init();
    }

    /// <summary>Completes the actor once its model's parent exists. Later calls do nothing in this base class.</summary>
    public virtual void AfterCreate()
    {
        if (HasPlace || transform is not { } place)
            return;

        _place = place;
        SetHeadIcons(EHeadIcon.ALL);
        MoveImplement = new MoveImpl(this);
        // The speed is the scaled run speed plus an addition: MoveSpeedScale 10000, MoveSpeedAdd
        // 50 and a run speed of 5 give 1 * 5 + 0.5 = 5.5. Without a table row there is no walk
        // clip, and the speed is set to 0.
        ApplyMoveSpeedAttributes();

        // Culling decides whether players are shown.
        if (this is not Player or NpcPlayer)
            mVisibleCtrl?.SetActorVisible(true, VisiblePriority.NORMAL);
        FireActorEvent(ActorEvent.AFTER_CREATE);
        ActorMachine?.AfterCreate();

        SetNameStyle();
        SetNameText();
        if (AutoActiveTextName)
            NamePlate?.Active(place.SceneObject);
        // Comes last, so that the buffs act on an actor that already has its place, speed and name
        // plate.
        PostprocessAOIData(mCreateInfo);
    }

    /// <summary>Applies the buffs received while the unit waited in the queue.</summary>
    public void PostprocessAOIData(UnitCacheInfo? info)
    {
        var buffs = info?.AOIPlayer?.leave_buff_id_list ?? info?.AOIMonster?.leave_buff_id_list;
        for (var i = 0; i < buffs?.Count; i++)
        {
            var buff = buffs[i];
            if (info!.AOIPlayer != null)
                buff.no_tips = 1;
            // The record's time is divided by 1000, so 2500 is passed on as 2.5.
            BuffCtrl?.AddBuff_out(buff.id, buff.time / 1000f, buff.layer, buff.no_tips, 0);
        }
    }

    public virtual void OnResLoaded()
    {
        MoveImplement?.OnResLoaded();
        ActorMachine?.OnResLoaded();
        IsResLoaded = true;
        ResetHeadInfoUI(false);
        FireActorEvent(ActorEvent.RES_LOADED_CHANGE);
        // Plays the last clip requested even if an earlier model has already played it, so that a
        // new model takes up the same action.
        PlayLastAnimation_real();
    }

    /// <summary>Destroys the actor. Listeners to BEFORE_ACTOR_DESTROY may call this again, without effect.</summary>
    public virtual void Destroy()
    {
        if (IsDestroy || _isEnding)
            return;

        _isEnding = true;
        FireActorEvent(ActorEvent.BEFORE_ACTOR_DESTROY);
        sceneObject?.SetLayerOfTree(Layers.Default);
        IsDestroy = true;
        NoUpdate = false;
        CreateTime = 0;
        if (_isFrozen)
            UnFreeze();
        _battleState?.Reset();

        // The model returns to a pool, and its next user expects it to be visible.
        mVisibleCtrl?.RecoverPriority();
        mVisibleCtrl?.SetActorVisible(true, VisiblePriority.CULL);
        mAvatarCtrl?.UpdateVisibleState();
        CullManager.Instance.RemoveActor(this);

        SonActors.Clear();
        ParentActor?.SonActors.Remove(this);
        UnInitBehaviors();
        DestoryCtrls();
        ActorMachine?.Destroy();
        ActorMachine = null;
        Array.Clear(m_AnimationMaps);
        ActorAttribute.Clear();
        // Pairs with the subscription in OnCreate; left in place, it would go on calling a
        // destroyed actor.
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SETTING_QUALITY_CHANGED, OnSettingQualityChanged);
    }

    private void ReadUnit(uint typeId, long hp, uint level, uint camp)
    {
        TypeIdx = typeId;
        ActorAttribute.HP = hp;
        ActorAttribute.Level = level;
        ActorAttribute.Camp = camp;
    }

    private void ReadPlayer(UnitEnterAOI._Player player)
    {
        ReadUnit(player.type_idx, player.hp, (uint)player.level, player.camp);
        UserName = player.name;
        NameColor = player.name_color;
        MateInfo = player.mate_info;

        var values = ActorAttribute;
        // For the local player, the health already known to LocalPlayerManager replaces the value
        // just read from the record.
        if (IsLocalPlayer && LocalPlayerManager.Instance.LocalActorAttribute is { } known)
            (values.HP, values.HPMax) = (known.HP, known.HPMax);
        values.TeamId = player.team_id;
        values.EscortId = player.escort_id;
        values.State = player.state;
        values.GuildName = player.guild_name;
        values.GuildId = player.guild_id;
        values.Honor = player.honor_id;
        values.Title = player.title_id;
        values.TransferLv = player.transfer_lv;
        values.AssistUUID = player.assist_uuid;

        // The rest is for scripts, which may give an existing actor a new record. At creation, the parts to update do not exist yet.
        UpdateAssistIcon();
        SetHeadIcons(EHeadIcon.PEAK);
        // A player's record can also belong to an actor of another class, which is finished here.
        if (this is not Player owner)
            return;

        owner.UpdatePetId(player.pet_id);
        owner.UpdateMercenaryId(player.mercenaryShapePair);
        MountSkinId = player.mount_skin_id;
    }
}
