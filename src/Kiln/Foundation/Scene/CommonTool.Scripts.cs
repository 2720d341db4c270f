using Hearth;

namespace zr;

public static partial class CommonTool
{
    /// <summary>Seconds of game time since the last frame, for scripts, which cannot reach the application.</summary>
    public static float DeltaTime => Application.Clock.Delta;

    /// <summary>1 is the game's normal speed; slow moments of cut-scenes lower it.</summary>
    public static float TimeScale
    {
        get => Application.Clock.Scale;
        set => Application.Clock.Scale = value;
    }

    /// <summary>Fills a list with i headings. The script's table holds the number of entries below each.</summary>
    public static void SetHierarchicalListData(HierarchicalList hl, int i, LuaTable t)
    {
        var counts = new List<int>(t.Length);
        for (var index = 1; index <= t.Length; index++)
            counts.Add(t.Get<int>(index));
        hl.SetData(i, counts);
    }
}
