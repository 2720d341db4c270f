using Hearth;

namespace zr.ui.wui;

/// <summary>The script module behind a window or a part of one. Its functions get no self: "ctor" tells it whom it serves.</summary>
internal sealed class ScriptModule(string name)
{
    /// <summary>None when the module gave none, or was let go.</summary>
    public LuaTable? Table { get; private set; } = LuaScriptMgr.Instance.Require(name, false) as LuaTable;

    /// <summary>Calls "ctor", which may use all of its owner. So the owner holds the module by then.</summary>
    public void Introduce(object owner)
    {
        if (!Call("ctor", owner))
            GameDebug.LogError($"({name}) Must Define ctor Function!");
    }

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
        LuaScriptMgr.Instance.RemoveRequire(name);
    }
}
