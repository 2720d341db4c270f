using Hearth;
using zr;

/// <summary>Tests calls into the scripts and back.</summary>
[ScriptVisible]
public class LuaTestMgr : Singleton<LuaTestMgr>
{
    public void RunTestScript()
    {
        var scripts = LuaScriptMgr.Instance;
        if (scripts.Require("Test", false) is LuaTable module)
            scripts.CallLuaFunction(module, "Testu64", 100UL, 123456789122UL, 123456789123UL, 123456789124UL, 0UL);
    }

    public void Testu64(ulong a, ulong b) => GameDebug.Log($"Testu64 a: {a}, b: {b}");

    /// <summary>Does nothing: the call only shows that bytes arrive.</summary>
    public void TestPbc(byte[] data)
    {
    }

    /// <summary>Runs a test that takes no arguments, by its name.</summary>
    internal void Run(string name)
    {
        if (name == nameof(RunTestScript))
            RunTestScript();
        else
            GameDebug.LogError($"Can not find method {name} in LuaTestMgr");
    }
}
