namespace Loom.Runtime;

/// <summary>An action that a script class carries out.</summary>
public class LuaHotfixAction : IAction
{
    public string? ClassName;
    public string? Args;

    private readonly LuaNode _script = new();

    public override void OnInit() => _script.Create(isCondition: false, ClassName, Args);

    /// <summary>The lowest byte of the script's answer is the status.</summary>
    public override NodeStatus Execute() => _script.Call(nameof(Execute)) is { } answer ? (NodeStatus)(byte)answer : NodeStatus.FAIL;

    public override void OnDestroy() => _script.Call(nameof(OnDestroy));
}

/// <summary>A condition that a script class checks; it holds when the script answers 1.</summary>
public class LuaHotfixCondition : ICondition
{
    public string? ClassName;
    public string? Args;

    private readonly LuaNode _script = new();

    public override void OnInit() => _script.Create(isCondition: true, ClassName, Args);

    public override bool Check() => _script.Call(nameof(Check)) == 1;

    public override void OnDestroy() => _script.Call(nameof(OnDestroy));
}

/// <summary>The script object that stands for a node, by the number that the scripts gave it.</summary>
internal sealed class LuaNode
{
    private int _id;

    private static LuaScriptMgr? Scripts => LuaScriptMgr.Instance.IsLoaded() ? LuaScriptMgr.Instance : null;

    public void Create(bool isCondition, string? className, string? arguments) =>
        _id = Scripts?.LoomHotfixInit(isCondition, className, arguments) ?? 0;

    /// <summary>None while no scripts run.</summary>
    public int? Call(string method) => Scripts?.LoomHotfixFunc(_id, method);
}
