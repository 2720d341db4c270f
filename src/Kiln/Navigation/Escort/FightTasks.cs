using BehaviourTree;
using zr;
using static BehaviourMachine;

namespace DesignerTasks;

/// <summary>Attacks a target in range; otherwise chases it and fails.</summary>
public class ActionAttack : ActorAction
{
    protected override bool Act(BehaviourAI ai)
    {
        if (!ai.AIFunction.ConditionTargetIsInAttackRange())
        {
            ai.Machine.SwitchToState(State.CHASETARGET);
            return false;
        }

        if (!ai.Machine.IsAttacking)
            ai.AIFunction.ActionAttack();
        return true;
    }
}

/// <summary>Sends the actor on patrol.</summary>
public class ActionPatrol : ActorAction
{
    protected override bool Act(BehaviourAI ai)
    {
        ai.Machine.SwitchToState(State.PATROL);
        return true;
    }
}

/// <summary>Chooses one of the local player's skills, unless one is already chosen.</summary>
public class ActionSetAvailableSkill : ActorAction
{
    protected override bool Act(BehaviourAI ai) =>
        ai.RunningProperty.TargetSkillId != 0 || (ai.RunningProperty.TargetSkillId = SkillManager.Instance.GetAvailableSkill()) != 0;
}

/// <summary>Keeps a living target, or takes the nearest monster.</summary>
public class ActionSetMonsterToTarget : ActorAction
{
    protected override bool Act(BehaviourAI ai) =>
        ai.RunningProperty.TargetActor?.IsDead() == false || ai.AIFunction.ActionSetMonsterToTarget() == BehaviourReturnCode.Success;
}

/// <summary>Succeeds if the actor has a target.</summary>
public class ConditionIsSeeTarget : ActorCondition
{
    protected override bool Holds(BehaviourAI ai) => ai.IsHaveTarget;
}

/// <summary>Succeeds if the actor is walking without a target.</summary>
public class ConditionIsWalking : ActorCondition
{
    protected override bool Holds(BehaviourAI ai) => !ai.IsHaveTarget && ai.AIFunction.ConditionIsWalking();
}

/// <summary>Succeeds if the target is within range of the chosen skill.</summary>
public class ConditionTargetIsInAttackRange : ActorCondition
{
    public float MaxAttackDistance => mTreeDataAI?.AIFunction.MaxAttackDistance ?? 0;

    public float MinAttackDistance => mTreeDataAI?.AIFunction.MinAttackDistance ?? 1;

    protected override bool Holds(BehaviourAI ai) => ai.AIFunction.ConditionTargetIsInAttackRange();
}
