using Hearth;

namespace DesignerTasks;

/// <summary>An action of the actor that runs the tree; it fails without one.</summary>
public abstract class ActorAction : ActionTask
{
    protected BehaviourAI? mTreeDataAI;

    public float MaxAttackDistance => mTreeDataAI?.AIFunction.MaxAttackDistance ?? 0;

    public float MinAttackDistance => mTreeDataAI?.AIFunction.MinAttackDistance ?? 1;

    protected override void OnWoken() => mTreeDataAI = TreeDataAIManager.Instance.GetTreeDataAIByUuid(Tree.Uuid);

    protected override TreeTaskStatus OnTick() =>
        mTreeDataAI is { RunningProperty.SelfActor: not null } && Act(mTreeDataAI) ? TreeTaskStatus.Success : TreeTaskStatus.Failure;

    /// <returns>Whether it has succeeded.</returns>
    protected abstract bool Act(BehaviourAI ai);
}

/// <summary>A condition about the actor that runs the tree; it fails without one.</summary>
public abstract class ActorCondition : ConditionalTask
{
    protected BehaviourAI? mTreeDataAI;

    protected override void OnWoken() => mTreeDataAI = TreeDataAIManager.Instance.GetTreeDataAIByUuid(Tree.Uuid);

    protected override TreeTaskStatus OnTick() =>
        mTreeDataAI is { RunningProperty.SelfActor: not null } && Holds(mTreeDataAI) ? TreeTaskStatus.Success : TreeTaskStatus.Failure;

    protected abstract bool Holds(BehaviourAI ai);
}
