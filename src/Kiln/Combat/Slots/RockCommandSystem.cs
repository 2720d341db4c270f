using Hearth;

namespace zr;

/// <summary>Turns the fight buttons into casts. Not built yet.</summary>
[ScriptVisible]
public class RockCommandSystem : Singleton<RockCommandSystem>
{
    public void Reset()
    {
    }

    /// <summary>The skill that stands in for this one, or itself.</summary>
    public uint GetReplaceSkillId(uint skillId) => skillId;

    /// <summary>The first skill that this one stands in for, or itself.</summary>
    public uint GetReplaceSkillIdReverse(uint skillId) => skillId;

    public bool Enable { get; set; } = true;
}
