using Newtonsoft.Json.Linq;

namespace BehaviourTree;

/// <summary>The result of running a node.</summary>
public enum BehaviourReturnCode : byte
{
    Failure = 0,
    Success = 1,
    Running = 2,
}

/// <summary>The owner of a tree, which performs what its leaves name.</summary>
public interface IBehaviourEmployee
{
    BehaviourReturnCode RunAction(string action, List<object?> parameters);

    bool RunCondition(string condition, List<object?> parameters);

    float RunGetProperty(string property);
}

/// <summary>The nodes of one tree file. Every run begins at the root.</summary>
public class BehaviourTree(string name, JObject? options, IBehaviourEmployee? employee)
{
    private readonly BehaviourNode? _root = BehaviourNode.CreateNode(options, employee);

    public string GetName() => name;

    public BehaviourReturnCode Run() => _root?.Run() ?? BehaviourReturnCode.Success;

    /// <summary>Hands the tree to another owner; random values drawn at build time stay.</summary>
    public void Reset(IBehaviourEmployee? newEmployee) => _root?.Reset(newEmployee);
}
