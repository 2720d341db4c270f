using Hearth;

namespace zr.ui.wui;

/// <summary>The script module behind a window or a part of one. Its functions have no self; "ctor" receives the owner.</summary>
internal sealed class ScriptModule(string name)
{
    /// <summary>Null if the module returned no table, or was released.</summary>
    public LuaTable? Table { get; private set; } = LuaScriptMgr.Instance.Require(name, false) as LuaTable;

    /// <summary>Calls "ctor", which may use everything of its owner, so the owner must already hold the module.</summary>
    public void Introduce(object owner)
    {
        if (!Call("ctor", owner))
            GameDebug.LogError($"({name}) Must Define ctor Function!");
    }

    /// <returns>False if the module lacks the function, or was released.</returns>
    public bool Call(string function, params ReadOnlySpan<object?> arguments)
    {
        if (Table is null || LuaScriptMgr.Instance.Lua is null)
            return false;
        using var found = Table.Get<LuaFunction>(function);
        found?.Call(arguments);
        return found is not null;
    }

    /// <summary>Calls the module's last functions and releases the module. The next owner gets a fresh one, even after an error.</summary>
    public void End(params ReadOnlySpan<string> lastFunctions)
    {
        foreach (var function in lastFunctions)
            Guard.Run(() => Call(function));
        Table?.Dispose();
        Table = null;
        LuaScriptMgr.Instance.RemoveRequire(name);
    }
}
