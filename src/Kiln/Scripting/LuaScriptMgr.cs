using Hearth;
using Kiln;
using Kiln.Protocol;

/// <summary>Owns the Lua state, loads its modules and calls their functions.</summary>
public sealed class LuaScriptMgr
{
    private const string GlobalModule = "System.Global";
    private const string MainModule = "System.Main";

    private static LuaScriptMgr? _instance;

    private readonly Dictionary<string, RequireInfo> _required = [];
    private ResExtract? _scripts;
    private ResExtract? _data;
    private LuaFunction? _update;
    private LuaFunction? _loomHotfixInit;
    private LuaFunction? _loomHotfixFunc;

    static LuaScriptMgr() => Singletons.Register(() =>
    {
        _instance?.Destroy();
        _instance = null;
    });

    private LuaScriptMgr() => Lua = new LuaEnv(ScriptTypes.Classes) { ModuleLoader = LoadModule };

    public static LuaScriptMgr Instance => _instance ??= new LuaScriptMgr();

    /// <summary>Null once the manager is destroyed.</summary>
    public LuaEnv? Lua { get; private set; }

    /// <summary>A required module's first result, as the cache's own handle.</summary>
    public readonly record struct RequireInfo(object lua_object, int ref_count);

    /// <summary>Replaces the archives of scripts and data; modules that are already loaded stay as they are.</summary>
    public void ReloadBytes(byte[] scripts, byte[] data)
    {
        _scripts?.Destroy();
        _scripts = new ResExtract(scripts);
        _data?.Destroy();
        _data = new ResExtract(data);
    }

    public bool IsLoaded() => _scripts != null && _data != null;

    public bool IsDBFile(string module) => module.StartsWith("LuaDB.", StringComparison.Ordinal);

    public bool IsLuaScriptExist(string module) =>
        ArchiveOf(module)?.IsExistFile(ResExtract.GetModuleKey(module)) ?? false;

    /// <summary>Starts the scripts. Called once the archives have been loaded.</summary>
    /// <remarks>A step that fails is logged, and the others still run.</remarks>
    public void OnBundleLoaded()
    {
        Lua?.AddModule(ProtobufModule.Name, new ProtobufModule().Functions);
        Guard.Run(() => DoFile(GlobalModule));
        Guard.Run(() => DoFile(MainModule));
        _update = GetLuaFunction("Main_Update");
        _loomHotfixInit = GetLuaFunction("Main_LoomHotfixInit");
        _loomHotfixFunc = GetLuaFunction("Main_LoomHotfixFunc");
        Guard.Run(InitProtobuf);
        Guard.Run(() => CallLuaFunction("Main"));
    }

    /// <summary>Runs the scripts' step of each frame, from their start until the state ends.</summary>
    public void Update() => _update?.Call();

    public object?[]? DoFile(string module)
    {
        if (_scripts == null)
            return null;

        var key = ResExtract.GetModuleKey(module);
        return ArchiveOf(module)?.GetFileBytes(key) is { } chunk ? DoStringBinary(chunk, key) : null;
    }

    /// <summary>Returns a module's first result; a table comes as the caller's own handle.</summary>
    /// <param name="reload">Runs the module again even if its result is known.</param>
    public object? Require(string module, bool reload)
    {
        if (!reload && _required.TryGetValue(module, out var known))
            return Share(known.lua_object);
        if (DoFile(module) is not [{ } result, ..])
            return null;

        Forget(module);
        _required[module] = new RequireInfo(result, 1);
        return Share(result);
    }

    /// <summary>Makes the next Require run the module again; tables already handed out still work.</summary>
    public void RemoveRequire(string module)
    {
        if (_required.TryGetValue(module, out var info) && info.ref_count <= 1)
            Forget(module);
    }

    public object?[] DoString(string text, string chunkName) => Lua?.DoString(text, chunkName) ?? [];

    public object?[] DoStringBinary(byte[] chunk, string chunkName) => Lua?.DoBytes(chunk, chunkName) ?? [];

    public LuaFunction? GetLuaFunction(string name) => Lua?.Global.Get<LuaFunction>(name);

    public LuaFunction? GetLuaFunction(LuaTable table, string name) => table.Get<LuaFunction>(name);

    public object?[]? CallLuaFunction(string name, params object?[] args) => CallLuaFunction(Lua?.Global, name, args);

    public object?[]? CallLuaFunction(LuaTable? table, string name, params object?[] args)
    {
        using var function = FindFunction(table, name, ", lua env is null!!!");
        return function?.Call(args);
    }

    /// <summary>Converts each result to the type at its place; returns as many values as Lua did.</summary>
    public object?[]? CallLuaFunction_return(LuaTable? table, string name, object?[] args, Type[] returnTypes)
    {
        using var function = FindFunction(table, name, "with return, lua env is null!!!");
        return function?.Call(args, returnTypes);
    }

    public T? CallLuaFunction_return<T>(LuaTable? table, string name) => First<T>(table, name, []);

    /// <summary>Calls a method of the table and passes the table as its only argument.</summary>
    public T? CallSelfLuaFunction_return<T>(LuaTable? table, string name) => First<T>(table, name, [table]);

    /// <summary>Gets one value from a global function; without an answer, the type's default.</summary>
    internal T? Ask<T>(string name, params object?[] args) => First<T>(Lua?.Global, name, args);

    public int LoomHotfixInit(bool isCondition, string? className, string? arguments) =>
        FirstInt(_loomHotfixInit, isCondition, className, arguments);

    public int LoomHotfixFunc(int nodeId, string method) => FirstInt(_loomHotfixFunc, nodeId, method);

    /// <summary>Called when the game resets its managers; the state and its modules stay.</summary>
    public void Reset(bool ignoreReconnect) => CallLuaFunction("Main_Reset", ignoreReconnect);

    public static void SafeRelease(ref LuaFunction? function)
    {
        function?.Dispose();
        function = null;
    }

    public void PrintLuaStack(nint state, string message) => GameDebug.Log($"{message} {LuaEnv.Traceback(state)}");

    public void Destroy()
    {
        if (Lua == null)
            return;

        SafeRelease(ref _update);
        SafeRelease(ref _loomHotfixInit);
        SafeRelease(ref _loomHotfixFunc);
        Lua.CollectGarbage();
        Lua.Dispose();
        Lua = null;
        GameDebug.Log("Lua module destroy");
    }

    private byte[]? LoadModule(string module) => ArchiveOf(module)?.GetFileBytes(ResExtract.GetModuleKey(module));

    private ResExtract? ArchiveOf(string module) => IsDBFile(module) ? _data : _scripts;

    private void InitProtobuf()
    {
        using var init = GetLuaFunction("InitProtobuf");
        if (init == null)
            return;

        if (_scripts?.GetFileBytes(ProtocolSchema.ScriptFileName) is not { } schema)
        {
            GameDebug.LogError("Load protobuf failed!!!");
            return;
        }

        init.Call(schema);
        GameDebug.Log("Load protobuf successed!!!");
    }

    private LuaFunction? FindFunction(LuaTable? table, string name, string noState)
    {
        if (Lua == null)
        {
            GameDebug.LogError("Can not call lua function " + name + noState);
            return null;
        }

        var function = table?.Get<LuaFunction>(name);
        if (function == null)
            GameDebug.LogError($"Can not find lua function {name} in table {table}");
        return function;
    }

    private T? First<T>(LuaTable? table, string name, object?[] args) =>
        CallLuaFunction_return(table, name, args, [typeof(T)]) is [{ } first, ..] ? (T)first : default;

    private static int FirstInt(LuaFunction? function, params object?[] args) =>
        function?.Call(args, [typeof(int)]) is [int first, ..] ? first : 0;

    private static object Share(object value) => value is LuaTable table ? table.Duplicate() : value;

    private void Forget(string module)
    {
        if (_required.Remove(module, out var info))
            (info.lua_object as IDisposable)?.Dispose();
    }
}
