using Hearth;
using zr;

/// <summary>Base of pets and mercenaries, which nobody can target. Their speeds follow their owner's, and they share his cooldowns.</summary>
[ScriptVisible]
public class FollowActor : Monster
{
    /// <summary>The ids of the follower's fury skills.</summary>
    public List<uint> ExtendSkillIdList { get; } = [];

    public virtual List<uint> CommonSkillIds { get; } = [];

    public static bool CheckSkillIdInIdList(uint skillId, List<uint>? ids) => ids?.Contains(skillId) == true;

    public bool CheckSkillIdIsInExSkillIdList(uint skillId) => ExtendSkillIdList.Contains(skillId);

    public bool CheckSkillIdIsInCommonSkillIdList(uint skillId) => CommonSkillIds.Contains(skillId);

    public override bool CanBeChoosed() => false;

    public override void InitAOIData(UnitCacheInfo info)
    {
        base.InitAOIData(info);
        if (CreateParamInfo is not { } param)
            return;

        ParentActor = ActorManager.Instance?.GetActor(param.master);
        if (ParentActor is { } owner)
            ActorAttribute.Camp = owner.Camp;
        else
            GameDebug.LogError("FollowActor's parent is null, UID: " + UID.obj_idx);
        HPProgressBarIsActive = false;
        UpdateBattleAttribute();
    }

    /// <summary>Sets the follower up. Only the first call has an effect.</summary>
    public sealed override void AfterCreate()
    {
        if (HasPlace)
            return;

        base.AfterCreate();
        SetUp();
    }

    public override bool Relive()
    {
        if (!base.Relive())
            return false;

        ActiveAI(true);
        return true;
    }

    /// <summary>Does nothing: a dead follower neither dissolves nor counts as a dead monster.</summary>
    public override void AfterKill()
    {
    }

    public override void StartSkillCD(uint skillId) => ParentActor?.StartSkillCD(skillId);

    public override void RemoveSkillCD(uint skillId) => ParentActor?.RemoveSkillCD(skillId);

    public override void ReduceSkillCD(uint skillId, uint reduceTime) => ParentActor?.ReduceSkillCD(skillId, reduceTime);

    public override bool IsSkillInCD(uint skillId) => ParentActor?.IsSkillInCD(skillId) == true;

    public override CooldownCtrl.CDInstance? GetSkillCDIns(uint skillId) => ParentActor?.GetSkillCDIns(skillId);

    public void SetToOwnerPosition()
    {
        if (ParentActor is { Trans: not null } owner)
            Trans?.Position = ActorHelper.GetActorFollowTargetRandomPos(owner);
    }

    public virtual void UpdateBattleAttribute()
    {
        if (ParentActor is not { ActorAttribute: var owners } owner)
            return;

        AttackSpeed = owner.AttackSpeed * (1 + owners.SummonAttackSpeedAdd);
        (ActorAttribute.MoveSpeedScale, ActorAttribute.MoveSpeedAdd) = (owners.MoveSpeedScale, owners.MoveSpeedAdd);
        if (GetWalkAniOptions() is not { } walk || owner.GetWalkAniOptions() is not { } ownersWalk)
            return;

        walk.Speed = ownersWalk.Speed;
        SetMoveSpeedScale(owners.MoveSpeedScale * GlobalConst.AttrConvert, owners.MoveSpeedAdd);
    }

    public virtual void UpdateSkillCastInfo()
    {
    }

    /// <summary>Applies the display option for other players' companions, which are never seen without their owner.</summary>
    internal void FollowDisplayOption(bool visible)
    {
        mVisibleCtrl?.SetActorVisible(visible, VisiblePriority.CULL);
        if (ParentActor?.mFollowUnitCtrl?.IsHideFollowActor() == true)
            mVisibleCtrl?.SetActorVisible(false, VisiblePriority.NORMAL);
    }

    /// <summary>Makes the follower report its casts to the server, and nothing else.</summary>
    public virtual void ResetCtrls()
    {
        AttackCtrl?.SetRole(sends: true, receives: false);
        BeattackedCtrl?.SetRole(sends: false, receives: false);
        MoveCtrl?.SetRole(sends: false, receives: false);
    }

    protected static uint SubSkillOf(uint allSkillId) => Fight.Catalogue?.GetSubSkillIdByAllSkillId(allSkillId) ?? 0;

    protected virtual void SetUp()
    {
        UpdateBattleAttribute();
        ResetCtrls();
        ActiveAI(true);
        if (ParentActor is { Trans: not null } owner)
            SetPosition(ActorHelper.GetActorFollowTargetRandomPos(owner));
        Is_Show_Name = false;
    }

    /// <summary>Makes another player's follower only receive. If it sent, every viewer would repeat its casts in the owner's name.</summary>
    protected void ListenOnly()
    {
        AttackCtrl?.SetRole(sends: false, receives: true);
        BeattackedCtrl?.SetRole(sends: false, receives: true);
    }

    protected void EmptyNamePlate()
    {
        NamePlate?.ClearNameText();
        NamePlate?.NameText = "";
    }
}
