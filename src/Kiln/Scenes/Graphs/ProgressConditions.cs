using zr;

namespace Loom.Runtime;

/// <summary>Holds if the instance is in this phase.</summary>
public class IsInstancePhaseCondition : ICondition
{
    public uint Phase;

    public override bool Check() => InstanceManager.Instance.InstancePhase == Phase;
}

/// <summary>Holds if the role has not yet changed scenes on an automatic walk.</summary>
public class IsFirstNavigatingJumpToSceneCondition : ICondition
{
    public override bool Check() => TargetPathManager.Instance.IsFirstNavigatingJumpToScene;
}

/// <summary>Holds if the story is past this main task.</summary>
public class MainTaskIsPassedCondition : ICondition
{
    public uint TaskId;

    public override bool Check() => TaskHelper.MainTaskIsPassed(TaskId);
}

/// <summary>Holds if the player has the task, in this state.</summary>
public class TaskIsInStateCondition : ICondition
{
    public uint TaskId;
    public uint State;

    public override bool Check() => TaskManager.Instance.GetTask(TaskId)?.State == State;
}
