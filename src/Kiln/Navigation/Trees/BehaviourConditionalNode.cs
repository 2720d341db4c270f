/*
 * Parses a text such as "hp < 50|!IsBusy" into conditions once, at construction. Run takes the
 * combined result from Evaluate, which has Holds check one condition at a time, by DetectResult or
 * by a call to the employee, and then runs the child chosen by it. With caching on, a recent true
 * result spares the checks, but the child still runs each time.
 */
using System.Text.RegularExpressions;
using Hearth;
using Newtonsoft.Json.Linq;

namespace BehaviourTree;

/// <summary>Runs one of two children, depending on named conditions and comparisons.</summary>
public partial class BehaviourConditionalNode : BehaviourWithParametersNode
{
    /// <summary>
    /// An absolute margin: above 16, neighbouring floats lie further apart than this, so equality
    /// is exact there.
    /// </summary>
    private const float Tolerance = 1e-6f;

    private readonly Condition[] _conditions;
    private readonly EOperator _operator;
    private readonly BehaviourNode? _whenTrue;
    private readonly BehaviourNode? _whenFalse;

    /// <summary>Seconds for which a true result is reused; a false one is always checked again.</summary>
    private readonly float _refreshTime;

    private float _lastExecutionTime;
    private bool _holds;

    public BehaviourConditionalNode(JObject options, IBehaviourEmployee? employee) : base(employee)
    {
        var items = Option(options, "condition").Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        _conditions = Array.ConvertAll(items, ReadCondition);
        _operator = Says("operator", "or") ? EOperator.Or : EOperator.And;
        _whenTrue = Child(options, "true", employee);
        _whenFalse = Child(options, "false", employee);
        // Drawn once, so "2~4" gives the node one fixed time; without caching it is 0, and no
        // result counts as fresh.
        _refreshTime = Says("cache", "true") ? Draw(Option(options, "refresh")) : 0;
        ParseParamters(options);

        bool Says(string key, string word) => Option(options, key).Equals(word, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>How the conditions of a node are combined.</summary>
    public enum EOperator { And = 0, Or = 1 }

    /// <summary>The kind of a condition: a name that the employee evaluates, or a comparison.</summary>
    public enum EConditionType { Function = 0, Expression = 1, Null = 2 }

    public static bool IsNumeric(string text) => Number(text) != null;

    public static bool DetectResult(float left, string comparison, float right) => comparison switch
    {
        ">" => left > right,
        "<" => left < right,
        ">=" => left >= right,
        "<=" => left <= right,
        "==" => Math.Abs(left - right) <= Tolerance,
        "!=" or "<>" or "><" => Math.Abs(left - right) > Tolerance,
        _ => false,
    };

    public float GetFloat(string text) => Number(text) ?? mEmployee?.RunGetProperty(text) ?? 0;

    public override void Reset(IBehaviourEmployee? employee)
    {
        base.Reset(employee);
        _whenTrue?.Reset(employee);
        _whenFalse?.Reset(employee);
        (_lastExecutionTime, _holds) = (0, false);
    }

    public override BehaviourReturnCode Run()
    {
        var now = Application.Clock.Time;
        // With a refresh time of 2, a true result found at 10 is reused until just before 12;
        // reuse does not prolong it.
        var isFresh = _holds && _lastExecutionTime > 0 && now - _lastExecutionTime < _refreshTime;
        if (!isFresh)
            (_lastExecutionTime, _holds) = (now, Evaluate());

        // If the chosen child is absent, the result itself is returned, so a node without children
        // can guard a sequence.
        return mReturnCode = _holds ? _whenTrue?.Run() ?? BehaviourReturnCode.Success : _whenFalse?.Run() ?? BehaviourReturnCode.Failure;
    }

    [GeneratedRegex(@"(.+?)\s*([!<>=]+)\s*(.+)")]
    private static partial Regex Comparison();

    /// <summary>
    /// The pattern needs text before the operator, so "!IsBusy" becomes a negated name, while "hp
    /// &gt;= 50" gives "hp", "&gt;=" and "50". Empty items were dropped before, so item[0] exists.
    /// </summary>
    private static Condition ReadCondition(string item) => Comparison().Match(item) is { Success: true, Groups: var parts }
        ? new() { Type = EConditionType.Expression, LeftValue = parts[1].Value, Operator = parts[2].Value, RightValue = parts[3].Value }
        : new() { Type = EConditionType.Function, IsNot = item[0] == '!', FunctorByString = item[0] == '!' ? item[1..] : item };

    private bool Evaluate()
    {
        // The value that settles the outcome at once, false for And and true for Or; later
        // conditions are then not called. With no conditions, And holds and Or does not.
        var deciding = _operator == EOperator.Or;
        for (var i = 0; i < _conditions.Length; i++)
        {
            if (Holds(_conditions[i], i) == deciding)
                return deciding;
        }
        return !deciding;
    }

    /// <summary>
    /// The index counts comparisons too: in "hp &gt; 3|IsNear", IsNear gets the second group of
    /// arguments. Without an employee a plain name is false and a negated one true.
    /// </summary>
    private bool Holds(Condition item, int index) => item.Type == EConditionType.Expression
        ? DetectResult(GetFloat(item.LeftValue), item.Operator, GetFloat(item.RightValue))
        : (mEmployee?.RunCondition(item.FunctorByString, PackInvokeParamters(index)) == true) != item.IsNot;

    /// <summary>One condition of a node, as written in its options.</summary>
    public class Condition
    {
        public EConditionType Type = EConditionType.Null;
        public string FunctorByString = "";
        public bool IsNot;
        public string LeftValue = "", Operator = "", RightValue = "";
    }
}
