namespace zr;

/// <summary>An actor's fighting: its target and its casts. Not built yet.</summary>
public partial class AttackCtrl(Actor? owner) : BaseCtrl(owner)
{
    /// <summary>Null without a target.</summary>
    public ActorComp? CurSelectActor;

    public static void RegisterAllMessage()
    {
    }

    /// <summary>Whether the owner's state forbids the skill.</summary>
    public virtual bool IsAttackDisable(uint skillId) => false;

    public bool IsUseCD = true;

    public bool IsUseMP = true;

    public uint LastSkillID;

    public uint LastTargetId { get; set; }

    public bool IsExchangeMountToBattleProcessing => false;

    public ActorComp? mCurSelectActor => CurSelectActor;

    public static float MaxTargetRange => 11;

    public float LeaveRange => 11;

    public bool Attack(uint skill_id, bool is_ai_trigger = false, bool is_rock_command_trigger = false) => false;

    public bool IsSkillCanCast(Skill? kSkill, int iActionIndex) => false;

    public bool IsMpEnough(uint skillId) => false;

    public bool IsInSkillActionEndingStage() => false;

    public void ClearCacheSkill()
    {
    }

    public void AutoFindTarget(float var_PrepearAutoSelectSearchRadius)
    {
    }

    public void SetSelectEffect()
    {
    }

    public void SetCurSelectActor(ActorComp? actor, bool isHandleSelect, bool isPrepearAutoSelect)
    {
    }
}
