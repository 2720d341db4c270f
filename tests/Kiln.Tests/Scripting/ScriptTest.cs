using System.Text;

namespace Kiln.Tests.Scripting;

/// <summary>Gives tests a game whose script archives they fill themselves.</summary>
public abstract class ScriptTest : GameTest
{
    protected static LuaScriptMgr Scripts => LuaScriptMgr.Instance;

    /// <summary>Loads archives with these files. Names are like "Item.lua"; with "LuaDB/" in front, a file goes into the data archive.</summary>
    protected static void Give(params (string Name, string Text)[] files) =>
        Scripts.ReloadBytes(Pack(files, isData: false), Pack(files, isData: true));

    protected static object?[] Run(string code) => Scripts.DoString(code, "test");

    private static byte[] Pack((string Name, string Text)[] files, bool isData) => ResExtract.Pack(files
        .Where(file => file.Name.StartsWith("LuaDB/") == isData)
        .ToDictionary(file => Path.GetFileName(file.Name), file => Encoding.UTF8.GetBytes(file.Text)));
}
