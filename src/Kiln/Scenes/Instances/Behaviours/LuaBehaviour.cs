using Hearth;

namespace zr.instance_behaviour;

/// <summary>
/// A behaviour in a Lua module, whose functions are looked up once. The module's "Update" is never called;
/// "StateUpdate_LoadRes" and "StateUpdate_InPlay" are.
/// </summary>
[ScriptVisible]
public class LuaBehaviour : Behaviour
{
    private static readonly string[] _hooks =
    [
        nameof(InitState), nameof(Update), nameof(Enter), nameof(Exit), nameof(LoadedUI), nameof(OnWarReady),
        nameof(StateEnter_LoadRes), nameof(StateUpdate_LoadRes), nameof(StateExit_LoadRes), nameof(StateEnter_InPlay),
        nameof(StateUpdate_InPlay), nameof(StateExit_InPlay), nameof(StateEnter_InPause), nameof(StateExit_InPause), nameof(StateEnter_Complete),
    ];

    /// <summary>Empty if the module has no "ctor"; such a module does nothing.</summary>
    private readonly Dictionary<string, LuaFunction?> _functions = [];

    public LuaBehaviour(string module)
    {
        LuaScriptFileName = module;
        LuaT = LuaScriptMgr.Instance.Require(module, false) as LuaTable;
        if (CallLuaFunc<Behaviour>("ctor", this))
            _functions = _hooks.ToDictionary(hook => hook, LuaT!.Get<LuaFunction>);
        else
            GameDebug.LogError($"({module}) Must Define ctor Function!");
    }

    public LuaTable? LuaT { get; }

    public string LuaScriptFileName { get; }

    /// <summary>Calls one of the hooks; false if the module lacks it.</summary>
    public bool CallLuaFunc(string name, params object?[] arguments) => _functions.GetValueOrDefault(name)?.Call(arguments) != null;

    /// <summary>Calls any function of the module; false if the module lacks it.</summary>
    public bool CallLuaFunc<T>(string name, T argument)
    {
        using var function = LuaT?.Get<LuaFunction>(name);
        return function?.Call([argument]) != null;
    }

    public override void InitState() => CallLuaFunc(nameof(InitState));

    public override void Enter(params object?[] param) => CallLuaFunc(nameof(Enter));

    public override void Exit() => CallLuaFunc(nameof(Exit));

    public override void LoadedUI() => CallLuaFunc(nameof(LoadedUI));

    public override void OnWarReady() => CallLuaFunc(nameof(OnWarReady));

    public override void StateEnter_LoadRes() => CallLuaFunc(nameof(StateEnter_LoadRes));

    public override void StateUpdate_LoadRes() => CallLuaFunc(nameof(StateUpdate_LoadRes));

    public override void StateExit_LoadRes() => CallLuaFunc(nameof(StateExit_LoadRes));

    public override void StateEnter_InPlay() => CallLuaFunc(nameof(StateEnter_InPlay));

    public override void StateUpdate_InPlay() => CallLuaFunc(nameof(StateUpdate_InPlay));

    public override void StateExit_InPlay() => CallLuaFunc(nameof(StateExit_InPlay));

    public override void StateEnter_InPause() => CallLuaFunc(nameof(StateEnter_InPause));

    public override void StateExit_InPause() => CallLuaFunc(nameof(StateExit_InPause));

    public override void StateEnter_Complete() => CallLuaFunc(nameof(StateEnter_Complete));

    /// <summary>The behaviour with this name; null if the scripts have no module for it.</summary>
    internal static LuaBehaviour? Find(string name) =>
        $"Instance.Behaviour.{name}" is var module && LuaScriptMgr.Instance.IsLuaScriptExist(module) ? new LuaBehaviour(module) : null;
}
