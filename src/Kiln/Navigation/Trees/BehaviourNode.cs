using System.Globalization;
using Hearth;
using Newtonsoft.Json.Linq;

namespace BehaviourTree;

/// <summary>Base of a tree's nodes. Plain options must be JSON strings; a number, for example, counts as absent.</summary>
public abstract class BehaviourNode(IBehaviourEmployee? employee)
{
    public string Comment = "";

    protected IBehaviourEmployee? mEmployee = employee;
    protected BehaviourReturnCode mReturnCode = BehaviourReturnCode.Success;

    /// <summary>Creates a node with its whole subtree; null for an unknown type.</summary>
    public static BehaviourNode? CreateNode(JObject? options, IBehaviourEmployee? employee)
    {
        if (options == null)
            return null;

        BehaviourNode? node = Option(options, "type") switch
        {
            "Sequence" => new BehaviourSequenceNode(options, employee),
            "Selector" => new BehaviourSelectorNode(options, employee),
            "Action" => new BehaviourActionNode(options, employee),
            "Conditional" => new BehaviourConditionalNode(options, employee),
            "Inverter" => new BehaviourInverterNode(options, employee),
            "Random" => new BehaviourRandomNode(options, employee),
            _ => null,
        };
        node?.Comment = Option(options, "comment");
        return node;
    }

    public virtual void Reset(IBehaviourEmployee? employee) => mEmployee = employee;

    public abstract BehaviourReturnCode Run();

    protected static string Option(JObject options, string key) => options[key] is JValue { Value: string text } ? text : "";

    protected static BehaviourNode? Child(JObject options, string key, IBehaviourEmployee? employee) =>
        CreateNode(options[key] as JObject, employee);

    protected static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>The bounds of "a~b"; null for any other text.</summary>
    protected static (float From, float To)? Bounds(string text) =>
        text.Split('~') is [var from, var to] ? (Number(from) ?? 0, Number(to) ?? 0) : null;

    /// <summary>The number "a", or a random number for "a~b".</summary>
    protected static float Draw(string text) => Bounds(text) is var (from, to) ? Application.Random.Range(from, to) : Number(text) ?? 0;
}
