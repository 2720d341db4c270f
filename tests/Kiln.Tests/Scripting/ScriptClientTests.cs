/*
 * Takes the scripts through their start as part of the game: archives are added as assets,
 * LuaClient loads them in InitRoutine, and application steps then drive Main_Update. The Lua
 * global n counts the frames and is read back through the shared LuaScriptMgr.
 */
using System.Text;
using Hearth;
using Kiln.Tests.Resources;

namespace Kiln.Tests.Scripting;

/// <summary>The component that starts the scripts with the game.</summary>
public sealed class ScriptClientTests : AssetWorld
{
    [Fact]
    public void Scripts_start_with_both_archives_and_run_once_per_frame()
    {
        AddArchive("lua_scripts", "function Main() n = 0 end function Main_Update() n = n + 1 end");
        AddArchive("lua_db", "");
        Start();
        var client = new SceneObject("Core").AddComponent<LuaClient>();
        Run(client.InitRoutine());
        // Frames may already have passed during loading, so the test compares with this count and
        // not with zero.
        var first = Frames();
        App.Step(0.1f);
        App.Step(0.1f);

        Assert.Equal(first + 2, Frames());
        LuaScriptMgr.Instance.Destroy();
        // A frame after the scripts are destroyed must pass without an error line.
        App.Step(0.1f);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Without_the_data_archive_the_game_goes_on_without_scripts()
    {
        // Main exists in this archive, yet it is not found later, because the missing data archive
        // keeps the scripts from being loaded.
        AddArchive("lua_scripts", "function Main() end");
        Start();
        Run(new SceneObject("Core").AddComponent<LuaClient>().InitRoutine());

        Assert.False(LuaScriptMgr.Instance.IsLoaded());
        Assert.Contains(Errors, error => error.EndsWith("LoadRoutine load lua db asset failed."));
        Assert.Contains(Errors, error => error.Contains("Can not find lua function Main"));
    }

    /// <summary>Adds a script archive. Its code must be short, so that the length bytes remain plain characters.</summary>
    private void AddArchive(string name, string code) => AddText($"Assets/LuaPack/{name}.bytes",
        Encoding.ASCII.GetString(
            ResExtract.Pack(new Dictionary<string, byte[]> { ["Global.lua"] = [], ["Main.lua"] = Encoding.ASCII.GetBytes(code) })));

    /// <summary>
    /// The cast unboxes, so the Lua number has to arrive as an int exactly.
    /// </summary>
    private static int Frames() => (int)LuaScriptMgr.Instance.DoString("return n", "test")[0]!;
}
