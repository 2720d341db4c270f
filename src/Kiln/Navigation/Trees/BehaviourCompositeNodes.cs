using Hearth;
using Newtonsoft.Json.Linq;
using static BehaviourTree.BehaviourReturnCode;

namespace BehaviourTree;

/// <summary>Runs its children in order for as long as they return a given result. Invalid children are left out.</summary>
public abstract class BehaviourQueueNode(JObject options, IBehaviourEmployee? employee, BehaviourReturnCode goesOnAt) : BehaviourNode(employee)
{
    private readonly BehaviourNode[] _children =
        [.. (options["queue"] as JArray ?? []).Select(child => CreateNode(child as JObject, employee)).OfType<BehaviourNode>()];

    public override void Reset(IBehaviourEmployee? employee)
    {
        base.Reset(employee);
        foreach (var child in _children)
            child.Reset(employee);
    }

    public override BehaviourReturnCode Run()
    {
        foreach (var child in _children)
        {
            if (child.Run() is var code && code != goesOnAt)
                return mReturnCode = code;
        }
        return mReturnCode = goesOnAt;
    }
}

/// <summary>Runs its children until one does not succeed.</summary>
public class BehaviourSequenceNode(JObject options, IBehaviourEmployee? employee) : BehaviourQueueNode(options, employee, Success);

/// <summary>Runs its children until one does not fail.</summary>
public class BehaviourSelectorNode(JObject options, IBehaviourEmployee? employee) : BehaviourQueueNode(options, employee, Failure);

/// <summary>A node around a single child; without the child it fails.</summary>
public abstract class BehaviourDecoratorNode(JObject options, IBehaviourEmployee? employee) : BehaviourNode(employee)
{
    protected readonly BehaviourNode? mChild = Child(options, "child", employee);

    public override void Reset(IBehaviourEmployee? employee)
    {
        base.Reset(employee);
        mChild?.Reset(employee);
    }
}

/// <summary>Swaps success and failure.</summary>
public class BehaviourInverterNode(JObject options, IBehaviourEmployee? employee) : BehaviourDecoratorNode(options, employee)
{
    public override BehaviourReturnCode Run() => mChild?.Run() switch
    {
        Failure => Success,
        Running => Running,
        _ => Failure,
    };
}

/// <summary>Runs its child with a given probability.</summary>
public class BehaviourRandomNode(JObject options, IBehaviourEmployee? employee) : BehaviourDecoratorNode(options, employee)
{
    private readonly float _probability = Number(Option(options, "probability")) ?? 1;

    public override BehaviourReturnCode Run() => Application.Random.Unit() <= _probability ? mChild?.Run() ?? Failure : Failure;
}
