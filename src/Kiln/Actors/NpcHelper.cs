using Hearth;

namespace zr;

/// <summary>Questions about the people of the world. Not built yet.</summary>
[ScriptVisible]
public static partial class NpcHelper
{
    /// <summary>Null for an unknown person.</summary>
    public static NpcDefine? MakeNpcDefine(uint id) => null;

    /// <summary>Name of a person of a scene's level data; empty when there is none.</summary>
    public static string GetNpcName(uint instanceId, uint npcId) => "";
}
