using Hearth;

namespace zr;

public static partial class CommonTool
{
    /// <summary>Fills a list with the counts that a script's table holds in order.</summary>
    public static void SetHierarchicalListData(HierarchicalList hl, int i, LuaTable t)
    {
        var counts = new List<int>(t.Length);
        for (var index = 1; index <= t.Length; index++)
            counts.Add(t.Get<int>(index));
        hl.SetData(i, counts);
    }
}
