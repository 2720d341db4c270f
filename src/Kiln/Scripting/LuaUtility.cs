using Hearth;

namespace zr;

/// <summary>Parses table cells for scripts.</summary>
[ScriptVisible]
public static class LuaUtility
{
    /// <summary>Takes a text like "[{1,2},{3}]". Returns a list of lists of numbers.</summary>
    public static int ParseArrayUintUint(LuaStack lua)
    {
        var groups = DBTextResource.ParseArrayUintUint(lua.Text(1));
        lua.NewTable(groups.Count);
        for (var i = 0; i < groups.Count; i++)
        {
            lua.NewTable(groups[i].Count);
            for (var j = 0; j < groups[i].Count; j++)
            {
                lua.Push((long)groups[i][j]);
                lua.SetElement(j + 1);
            }

            lua.SetElement(i + 1);
        }

        return 1;
    }
}
