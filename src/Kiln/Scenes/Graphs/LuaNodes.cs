namespace Loom.Runtime;

/// <summary>An action implemented by a script class.</summary>
public class LuaHotfixAction : IAction
{
    public string? ClassName;
    public string? Args;

    private readonly LuaNode _script = new();

    public override void OnInit() => _script.Create(isCondition: false, ClassName, Args);

    /// <summary>The lowest byte of the script's result is the status.</summary>
    public override NodeStatus Execute() => _script.Call(nameof(Execute)) is { } answer ? (NodeStatus)(byte)answer : NodeStatus.FAIL;

    public override void OnDestroy() => _script.Call(nameof(OnDestroy));
}

/// <summary>A condition checked by a script class; it holds if the script returns 1.</summary>
public class LuaHotfixCondition : ICondition
{
    public string? ClassName;
    public string? Args;

    private readonly LuaNode _script = new();

    public override void OnInit() => _script.Create(isCondition: true, ClassName, Args);

    public override bool Check() => _script.Call(nameof(Check)) == 1;

    public override void OnDestroy() => _script.Call(nameof(OnDestroy));
}

/// <summary>The script object of a node, identified by the number that the scripts gave it.</summary>
internal sealed class LuaNode
{
    private int _id;

    private static LuaScriptMgr? Scripts => LuaScriptMgr.Instance.IsLoaded() ? LuaScriptMgr.Instance : null;

    public void Create(bool isCondition, string? className, string? arguments) =>
        _id = Scripts?.LoomHotfixInit(isCondition, className, arguments) ?? 0;

    /// <summary>Calls a method of the script object; null while no scripts run.</summary>
    public int? Call(string method) => Scripts?.LoomHotfixFunc(_id, method);
}
