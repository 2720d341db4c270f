using System.Globalization;
using Hearth;
using Newtonsoft.Json.Linq;

namespace BehaviourTree;

/// <summary>A node that passes arguments to its calls: '|' separates the calls, and ',' the arguments of one call.</summary>
public abstract class BehaviourWithParametersNode(IBehaviourEmployee? employee) : BehaviourNode(employee)
{
    protected readonly Dictionary<int, List<object?>> mParameters = [];

    /// <summary>Converts the arguments; one of an unknown type, or without a value, becomes null.</summary>
    public static List<object?> StringToParametersList(IReadOnlyList<string> types, IReadOnlyList<string> values) =>
        [.. types.Select((type, i) => i < values.Count ? Argument(type, values[i]) : null)];

    public void ParseParamters(JObject? options)
    {
        if (options == null)
        {
            GameDebug.LogError("BehaviourWithParametersComponent::ParseParamters error,options is null");
            return;
        }

        var groups = Option(options, "parametertype").Split('|').Zip(Option(options, "parametervalue").Split('|'));
        foreach (var (index, (types, values)) in groups.Index())
        {
            if (types.Length > 0 && values.Length > 0)
                mParameters[index] = StringToParametersList(types.Split(','), values.Split(','));
        }
    }

    /// <summary>Caches even the empty list of a call without arguments, so that a run allocates nothing.</summary>
    public List<object?> PackInvokeParamters(int functorIndex) =>
        mParameters.TryGetValue(functorIndex, out var arguments) ? arguments : mParameters[functorIndex] = [];

    private static object? Argument(string type, string value) => type.ToLowerInvariant() switch
    {
        "int" => Integer(value),
        "float" => Number(value) ?? 0,
        "bool" => bool.TryParse(value, out var flag) && flag,
        "string" => value,
        "intrandom" => value.Split('~') is [var from, var to] ? Application.Random.Range(Integer(from), Integer(to)) : Integer(value),
        "floatrandom" => Draw(value),
        _ => null,
    };

    private static int Integer(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
