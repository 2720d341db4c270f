using Hearth;
using zr;

/// <summary>A person in a scene.</summary>
[ScriptVisible]
public struct NpcScenePosition
{
    public uint SceneId;
    public uint NpcId;

    /// <summary>Reads {scene,person}. Ignores zeros; if there are more than two numbers, the last one is the person.</summary>
    public static NpcScenePosition Make(string text)
    {
        var ids = DBTextResource.ParseUintListByBrace(text);
        ids.RemoveAll(id => id == 0);
        return new NpcScenePosition
        {
            SceneId = ids.Count > 0 ? ids[0] : 0,
            NpcId = ids.Count > 1 ? ids[^1] : 0,
        };
    }

    public static NpcScenePosition Make(List<string> group) => new()
    {
        SceneId = group.Count > 0 ? DBTextResource.ParseUI(group[0]) : 0,
        NpcId = group.Count > 1 ? DBTextResource.ParseUI(group[1]) : 0,
    };

    /// <summary>The level nodes of the people who belong to the player's current scene.</summary>
    internal static IEnumerable<uint> InCurrentScene(List<NpcScenePosition>? people) =>
        people?.Where(person => person.SceneId == SceneHelp.Instance.CurSceneID).Select(person => person.NpcId) ?? [];
}
