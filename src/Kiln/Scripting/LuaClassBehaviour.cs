using Hearth;

/// <summary>Lets a script class act as a component: each component has its own instance.</summary>
[ScriptVisible]
public partial class LuaClassBehaviour : Behaviour
{
    /// <summary>Functions by name, once looked up; missing ones stay missing until the next binding.</summary>
    private readonly ScriptFunctions _functions = [];
    private LuaTable? _instance;

    [Stored] public string mLuaScript = "";

    /// <summary>Binds the module; its "New" makes the instance when the component starts.</summary>
    public void Init(string module)
    {
        _functions.Drop();
        mLuaScript = module;
    }

    /// <summary>Calls a method of the instance and passes the instance as its argument.</summary>
    public bool CallLuaFunc(string name)
    {
        if (LuaScriptMgr.Instance.Lua == null || _instance == null)
            return false;
        if (!_functions.TryGetValue(name, out var function))
            _functions[name] = function = GetLuaFunc(name);

        function?.Call(_instance);
        return function != null;
    }

    public LuaFunction? GetLuaFunc(string name) => _instance?.Get<LuaFunction>(name);

    protected override void OnStart()
    {
        if (!LuaScriptMgr.Instance.IsLuaScriptExist(mLuaScript))
            GameDebug.LogError("LuaCompBehaviour load script error, can not find script file: " + mLuaScript);
        else
            _instance ??= MakeInstance();
        CallLuaFunc("Start");
    }

    protected override void OnDisabled() => CallLuaFunc("OnDisable");

    protected override void OnDestroyed()
    {
        try
        {
            CallLuaFunc("OnDestroy");
        }
        finally
        {
            _instance?.Dispose();
            _instance = null;
            LuaScriptMgr.Instance.RemoveRequire(mLuaScript);
            _functions.Drop();
        }
    }

    private LuaTable? MakeInstance()
    {
        var scripts = LuaScriptMgr.Instance;
        using var module = scripts.Require(mLuaScript, false) as LuaTable;
        return scripts.CallLuaFunction_return(module, "New", [SceneObject], [typeof(LuaTable)]) is [LuaTable made, ..] ? made : null;
    }
}
