/*
 * Runs short scripts against tables held in a TableWorld and checks what the SQL helpers hand back
 * to them. A test first builds its world from a text with a header line and one row per line, then
 * passes Lua code to Run, which gives the script's return values as an array. The two reading
 * tests compare single values, while the last one checks that other statements leave the rows and
 * the file system as they were.
 */
using Hearth;
using Kiln.Tests.Config;

namespace Kiln.Tests.Scripting;

/// <summary>Scripts may read the tables by SQL, and do nothing else with it.</summary>
public sealed class ScriptQueryTests
{
    private const string Pots = """
        pots(id INT, name TEXT, height FLOAT)
        1|jar|1.5
        2|bottle|3
        """;

    [Fact]
    public void Scripts_read_rows_as_tables()
    {
        using var world = new TableWorld(Pots);

        Assert.Equal([1, "jar", 1.5, 2, "bottle", 3], Run("""
            local function query(sql) return zr.LuaSqliteUtility.GetAllRows('data', 'pots', sql) end
            local all = query('select * from pots order by id')
            local names = query('select name from pots order by id')
            return all[1].id, all[1].name, all[1].height, #all, names[2].name, query('select * from pots')[2].height
            """));
        // A query without a match gives a first row that is an empty table, not nil: next would
        // raise an error on nil, but returns nil for an empty table, which arrives here as null.
        Assert.Equal([0, null], Run("""
            local none = 'select * from pots where id = 9'
            return #zr.LuaSqliteUtility.GetAllRows('data', 'pots', none), next(zr.LuaSqliteUtility.GetFirstRow('data', 'pots', none))
            """));
        // Lua counts from 1, so [2][1] is the first number of the second group, 3.
        Assert.Equal([3, 0], Run("return zr.LuaUtility.ParseArrayUintUint('[{1,2},{3}]')[2][1], #zr.LuaUtility.ParseArrayUintUint('')"));
        Assert.Empty(world.TakeErrors());
    }

    [Fact]
    public void Columns_of_rarer_types_are_read_too()
    {
        using var world = new TableWorld("""
            glazes(shiny BOOLEAN, heat NUMERIC, price DECIMAL, name NVARCHAR)
            1|1280|2.5|celadon
            """);

        Assert.Equal([1, 1280, 2.5, "celadon"], Run("""
            local row = zr.LuaSqliteUtility.GetFirstRow('data', 'glazes', 'select * from glazes')
            return row.shiny, row.heat, row.price, row.name
            """));
    }

    [Theory]
    [InlineData("delete from pots")]
    [InlineData("attach database '{0}' as other")]
    [InlineData("vacuum into '{0}'")]
    [InlineData("select * from pots; vacuum into '{0}'")]
    public void A_query_changes_nothing_and_reaches_no_other_file(string statement)
    {
        using var world = new TableWorld(Pots);
        // The name is new, so a file found there later can only come from the statement.
        var outside = Path.Join(Path.GetTempPath(), $"{Guid.NewGuid():N}.db");
        try
        {
            // The long brackets let a statement contain single quotes.
            Run($"zr.LuaSqliteUtility.GetAllRows('data', 'pots', [[{string.Format(statement, outside)}]])");
        }
        catch (LuaException)
        {
            // Some statements fail only after their first rows.
        }

        Assert.False(File.Exists(outside));
        Assert.Equal([2], Run("return #zr.LuaSqliteUtility.GetAllRows('data', 'pots', 'select * from pots')"));
    }

    private static object?[] Run(string code) => LuaScriptMgr.Instance.DoString(code, "test");
}
