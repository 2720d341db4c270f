/*
 * Runs a Lua script against loaded tables to check that scripts reach the readers, raw rows and
 * parsers. The readers must be loaded first, because GetDB finds them by class name.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>How scripts reach the tables.</summary>
public class ScriptTableTests
{
    [Fact]
    public void Scripts_can_use_readers_the_table_service_and_the_parsers()
    {
        using var world = new TableWorld("""
            map(id INT, scene_res TEXT)
            7|dune

            const_text(id TEXT, text TEXT)
            HELLO|Hello
            """);
        world.Load<DBMap>("map");
        world.Load<DBConstText>("const_text");
        // Arrays and lists from C# keep counting from 0 in the script, so [0] is the first row and
        // [1] is the 2 of "[1;2]".
        var results = LuaScriptMgr.Instance.DoString("""
            local tables = zr.DBManager.Instance
            local ids = ''
            for id, map in pairs(tables:GetDB('DBMap').MapList) do ids = ids .. id .. map.SceneRes end
            return ids, tables:GetDB('DBMap'):GetMapInfo(7).SceneRes,
                tables:QuerySqliteRow('data', 'map', 'SELECT * FROM map')[0]:get_Item('scene_res'),
                zr.DBTextResource.ParseArrayUint('[1;2]')[1],
                zr.TextHelper.GetConstText('HELLO')
            """, "test");
        Assert.Equal(["7dune", "dune", "dune", 2, "Hello"], results);
    }
}
