using Hearth;

namespace zr.ui.wui;

/// <summary>The script module behind a window or a part of one. Its functions get no self: "ctor" tells it whom it serves.</summary>
internal sealed class ScriptModule
{
    private readonly string _name;

    public ScriptModule(string name, object owner)
    {
        _name = name;
        Table = LuaScriptMgr.Instance.Require(name, false) as LuaTable;
        if (!Call("ctor", owner))
            GameDebug.LogError($"({name}) Must Define ctor Function!");
    }

    /// <summary>None when the module gave none, or was let go.</summary>
    public LuaTable? Table { get; private set; }

    /// <returns>False when the module has no such function, or was let go.</returns>
    public bool Call(string function, params ReadOnlySpan<object?> arguments)
    {
        if (Table is null || LuaScriptMgr.Instance.Lua is null)
            return false;
        using var found = Table.Get<LuaFunction>(function);
        found?.Call(arguments);
        return found is not null;
    }

    public void Release()
    {
        Table?.Dispose();
        Table = null;
        LuaScriptMgr.Instance.RemoveRequire(_name);
    }
}
