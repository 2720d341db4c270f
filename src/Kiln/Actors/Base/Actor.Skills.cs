/*
 * Gives access to an actor's skills and cooldowns while keeping little state itself. Skill data
 * comes from the SkillInfoBehavior and cooldowns from CDCtrl; if either is absent, queries return
 * neutral values and commands do nothing. The current skill is only held here: the actor's update
 * steps it while the actor lives and the skill bit of its update mask is set.
 */
using zr;

/// <remarks>The actor's skills and their cooldowns.</remarks>
public partial class Actor
{
    /// <summary>
    /// Shared buffer, refilled by each GetSkillList call, so a caller that keeps the result must
    /// copy it.
    /// </summary>
    private readonly List<Skill?> _skillList = [];
    private readonly List<uint> _castableSkillIds = [];
    private Skill? _curSkill;

    public uint NormalAttackID => Skills?.NormalAttackID ?? 0;

    private SkillInfoBehavior? Skills => GetBehavior<SkillInfoBehavior>();

    /// <summary>Starts casting one of the actor's own skills.</summary>
    public bool Attack(uint skillId)
    {
        // The lookup comes first, so an unknown id never sends the attack event to the state
        // machine. The skill begins only if the state machine accepts that event.
        if (GetSelfSkill(skillId) is not { } skill || FSM?.React((uint)ActorMachine.EFSMEvent.DE_NormalAttack) != true)
            return false;

        skill.Begin();
        return true;
    }

    public Skill? GetCurSkill() => _curSkill;

    public void SetCurSkill(Skill? skill) => _curSkill = skill;

    public bool IsInSkillActionEndingStage() => AttackCtrl?.IsInSkillActionEndingStage() ?? false;

    public void FinishCastingReadyStage()
    {
        if (!IsDead())
            _curSkill?.CurAction?.FinishCastingReadyStage();
    }

    public void AddSkillCastInfo(uint id, uint rate) => Skills?.AddSkillCastInfo(id, rate);

    public void SetSkillCastInfo(List<uint> ids) => Skills?.SetSkillCastInfo(ids);

    public int GetSkillCount() => Skills?.GetSkillCount() ?? 0;

    public SkillCastInfo? GetSkillCastInfo(uint skillId) => Skills?.GetSkillCastInfo(skillId);

    public SkillCastInfo? GetSkillIDByIndex(int index) => Skills?.GetSkillIDByIndex(index);

    public Skill? GetSelfSkill(uint skillId) => Skills?.GetSelfSkill(skillId);

    /// <summary>The skills, one entry for each slot. The next call reuses the list.</summary>
    public List<Skill?> GetSkillList()
    {
        _skillList.Clear();
        // A missing slot converts to uint.MaxValue for the lookup. A null result is still added,
        // so that list positions match slot indexes.
        for (var i = 0; i < GetSkillCount(); i++)
            _skillList.Add(GetSelfSkill(GetSkillIDByIndex(i)));
        return _skillList;
    }

    /// <summary>The ids of the skills that can be cast now. The next call reuses the list.</summary>
    public List<uint> GetAvaliableSkillIdList()
    {
        _castableSkillIds.Clear();
        for (var i = 0; i < GetSkillCount(); i++)
        {
            // Empty slots and skills whose next action is cooling down drop out before AttackCtrl
            // is asked. Without an AttackCtrl the list stays empty. Positions here do not match
            // slots.
            if (GetSelfSkill(GetSkillIDByIndex(i)) is { } skill && !skill.IsNextActionInCD()
                && AttackCtrl?.IsSkillCanCast(skill, 0) == true)
            {
                _castableSkillIds.Add(skill.SkillID);
            }
        }
        return _castableSkillIds;
    }

    public void UpdateFollowActorSkillCastInfo() => mFollowUnitCtrl?.UpdateSkillCastInfo();

    public virtual void StartSkillCD(uint skillId)
    {
        if (CooldownOf(skillId) is { } cooldown)
            CDCtrl!.StartCD(cooldown);
    }

    public virtual void RemoveSkillCD(uint skillId)
    {
        if (CooldownOf(skillId) is { } cooldown)
            CDCtrl!.RemoveCD(cooldown);
    }

    /// <param name="reduceTime">Milliseconds.</param>
    public virtual void ReduceSkillCD(uint skillId, uint reduceTime)
    {
        if (CooldownOf(skillId) is { } cooldown)
            CDCtrl!.ReduceCD(cooldown, reduceTime);
    }

    /// <summary>
    /// False also when the skill has no cooldown entry or the actor has no CDCtrl.
    /// </summary>
    public virtual bool IsSkillInCD(uint skillId) => CooldownOf(skillId) is { } cooldown && CDCtrl!.IsInCD(cooldown);

    public virtual CooldownCtrl.CDInstance? GetSkillCDIns(uint skillId) =>
        CooldownOf(skillId) is { } cooldown ? CDCtrl!.GetCDInstance(cooldown) : null;

    /// <summary>
    /// Returns null without a CDCtrl, which is why callers may use CDCtrl! after a non-null result.
    /// </summary>
    private CDInfo? CooldownOf(uint skillId) => CDCtrl == null ? null : SkillCooldownHelper.GetClientCfgCDInfo(skillId);
}
