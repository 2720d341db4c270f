using System.Text;

namespace Kiln.Tests.Scripting;

/// <summary>A game whose script archives hold the modules of one test.</summary>
public abstract class ScriptTest : GameTest
{
    protected static LuaScriptMgr Scripts => LuaScriptMgr.Instance;

    /// <summary>Hands over archives with these files; names as "Item.lua" go to the data archive with "LuaDB/" in front.</summary>
    protected static void Give(params (string Name, string Text)[] files) =>
        Scripts.ReloadBytes(Pack(files, isData: false), Pack(files, isData: true));

    protected static object?[] Run(string code) => Scripts.DoString(code, "test");

    private static byte[] Pack((string Name, string Text)[] files, bool isData) => ResExtract.Pack(files
        .Where(file => file.Name.StartsWith("LuaDB/") == isData)
        .ToDictionary(file => Path.GetFileName(file.Name), file => Encoding.UTF8.GetBytes(file.Text)));
}
