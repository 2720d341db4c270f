/*
 * Enter casts the skill chosen on the blackboard, Update carries on a combo and watches for a
 * newly chosen skill, and Exit clears the choice. The state keeps its own copy of the skill id and
 * compares it with the blackboard's to notice a change. It asks to finish once the actor neither
 * attacks nor walks.
 */
using zr;

/// <summary>Casts the chosen skill, with all steps of a combo, and then lets the tree choose again.</summary>
public class BehaviourAttackFiniteState(AIRunningProperty blackboard) : BehaviourFiniteState(BehaviourMachine.State.ATTACK, blackboard)
{
    private uint _skillId;

    public int CurrentComboAttackCount { get; private set; }

    public Skill? TargetSkill => _skillId == 0 ? null : Self?.GetSelfSkill(_skillId);

    public override void Enter()
    {
        base.Enter();
        CurrentComboAttackCount = 0;
        // Without both a skill and a target, or in the middle of an attack, nothing is cast on
        // entry.
        if (mRunningProperty is not { TargetSkill: not null, TargetActor: not null } || Self!.IsAttacking())
            return;

        _skillId = mRunningProperty.TargetSkillId;
        if (mRunningProperty.AI.DoAttack() && mRunningProperty.TargetSkill?.IsMultiAction() == true)
            CurrentComboAttackCount = 1;
    }

    public override void Update()
    {
        base.Update();
        // The tree may choose another skill while this state runs. It is cast at once, and copying
        // the id keeps it from being cast again on the next update.
        if (_skillId != mRunningProperty.TargetSkillId)
        {
            mRunningProperty.AI.DoAttack();
            _skillId = mRunningProperty.TargetSkillId;
        }

        if (TargetSkill is { } skill && skill.IsMultiAction())
            CarryOnCombination(skill);
        FinishWhenAtRest();
        if (TargetSkill?.IsInBeforeSkillActionEndingStage() == false)
            ForgetSkill();
    }

    /// <summary>
    /// Leaves that choose a skill keep an id other than zero, so it must be cleared here for a new
    /// choice to be made.
    /// </summary>
    public override void Exit() => (mRunningProperty.TargetSkillId, CurrentComboAttackCount) = (0, 0);

    /// <summary>
    /// With three steps, Enter counts 1 and two further casts bring the count to 3. Only then may
    /// the combo finish, and the count returns to 0.
    /// </summary>
    private void CarryOnCombination(Skill skill)
    {
        // The next step is cast only while the skill accepts one in advance; otherwise the count
        // waits for a later update.
        if (skill.IsCanCacheNext())
        {
            mRunningProperty.AI.DoAttack();
            CurrentComboAttackCount++;
        }
        if (CurrentComboAttackCount < skill.GetSkillActionCount())
            return;

        FinishWhenAtRest();
        if (skill.IsCanCacheNext())
            ForgetSkill();
        CurrentComboAttackCount = 0;
    }

    private void FinishWhenAtRest()
    {
        if (Self is { } self && !self.IsAttacking() && !self.IsWalking())
            Finish();
    }

    private void ForgetSkill() => mRunningProperty.TargetSkillId = _skillId = 0;
}
