/*
 * Forwards a component's life-cycle events to the functions of the same names in a Lua module.
 * Init must come first: it requires the module, hands it the scene object and caches the event
 * functions, which the events then call without arguments. Components bound to one module get
 * handles to its cached table, not instances of their own.
 */
using Hearth;

/// <summary>Lets a script module act as a component: the component's events call its functions.</summary>
[ScriptVisible]
public partial class LuaComp : Behaviour
{
    private static readonly string[] _moments = ["Start", "OnDestroy", "OnEnable", "OnDisable", "Reset"];

    private readonly ScriptFunctions _functions = [];
    private LuaTable? _module;

    public string mLuaScript = "";

    /// <summary>Binds the module; called once, right after the component is added.</summary>
    public void Init(string module)
    {
        if (LuaScriptMgr.Instance.IsLuaScriptExist(module))
        {
            _module = LuaScriptMgr.Instance.Require(module, false) as LuaTable;
            // The overload with an argument looks the function up in the module, so it does not
            // need the cache filled below.
            CallLuaFunc("SetSceneObject", SceneObject);
        }
        else
        {
            GameDebug.LogError("LuaCompBehaviour load script error, can not find script file: " + module);
        }

        mLuaScript = module;
        _functions.Drop();
        // A function that the module lacks is stored as null, and its event does nothing.
        foreach (var moment in _moments)
            _functions[moment] = GetLuaFunc(moment);
    }

    public void Reset() => CallLuaFunc("Reset");

    /// <summary>Calls one of the module's event functions, such as "Start"; returns false for any other name.</summary>
    public bool CallLuaFunc(string name)
    {
        if (LuaScriptMgr.Instance.Lua == null || _functions.GetValueOrDefault(name) is not { } function)
            return false;

        function.Call();
        return true;
    }

    public bool CallLuaFunc<T>(string name, T argument)
    {
        using var function = LuaScriptMgr.Instance.Lua == null ? null : GetLuaFunc(name);
        function?.Call(argument);
        return function != null;
    }

    public LuaFunction? GetLuaFunc(string name) => _module?.Get<LuaFunction>(name);

    protected override void OnStart() => CallLuaFunc("Start");

    protected override void OnEnabled() => CallLuaFunc("OnEnable");

    protected override void OnDisabled() => CallLuaFunc("OnDisable");

    protected override void OnDestroyed()
    {
        try
        {
            CallLuaFunc("OnDestroy");
        }
        finally
        {
            // Require gave this component its own duplicate, so handles held by others still work.
            // This runs even if the script's OnDestroy throws.
            _module?.Dispose();
            _module = null;
            LuaScriptMgr.Instance.RemoveRequire(mLuaScript);
            _functions.Drop();
        }
    }
}
