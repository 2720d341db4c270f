using zr;

namespace Loom.Runtime;

/// <summary>The instance is in that phase.</summary>
public class IsInstancePhaseCondition : ICondition
{
    public uint Phase;

    public override bool Check() => InstanceManager.Instance.InstancePhase == Phase;
}

/// <summary>The role has not yet jumped to another scene on an automatic walk.</summary>
public class IsFirstNavigatingJumpToSceneCondition : ICondition
{
    public override bool Check() => TargetPathManager.Instance.IsFirstNavigatingJumpToScene;
}

/// <summary>The story is past that main task.</summary>
public class MainTaskIsPassedCondition : ICondition
{
    public uint TaskId;

    public override bool Check() => TaskHelper.MainTaskIsPassed(TaskId);
}

/// <summary>The player holds the task, in that state.</summary>
public class TaskIsInStateCondition : ICondition
{
    public uint TaskId;
    public uint State;

    public override bool Check() => TaskManager.Instance.GetTask(TaskId)?.State == State;
}
