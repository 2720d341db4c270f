using BehaviourTree;
using zr;
using static BehaviourMachine;

namespace DesignerTasks;

/// <summary>Strikes a target in range; otherwise it chases, and fails.</summary>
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

/// <summary>Walks about.</summary>
public class ActionPatrol : ActorAction
{
    protected override bool Act(BehaviourAI ai)
    {
        ai.Machine.SwitchToState(State.PATROL);
        return true;
    }
}

/// <summary>Chooses one of the local player's skills, unless one is chosen.</summary>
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

/// <summary>There is a target.</summary>
public class ConditionIsSeeTarget : ActorCondition
{
    protected override bool Holds(BehaviourAI ai) => ai.IsHaveTarget;
}

/// <summary>The actor walks, and has no target.</summary>
public class ConditionIsWalking : ActorCondition
{
    protected override bool Holds(BehaviourAI ai) => !ai.IsHaveTarget && ai.AIFunction.ConditionIsWalking();
}

/// <summary>The chosen skill reaches the target.</summary>
public class ConditionTargetIsInAttackRange : ActorCondition
{
    public float MaxAttackDistance => mTreeDataAI?.AIFunction.MaxAttackDistance ?? 0;

    public float MinAttackDistance => mTreeDataAI?.AIFunction.MinAttackDistance ?? 1;

    protected override bool Holds(BehaviourAI ai) => ai.AIFunction.ConditionTargetIsInAttackRange();
}
