using Hearth;

namespace zr;

/// <summary>Turns the fight buttons into casts.</summary>
[ScriptVisible]
public class RockCommandSystem : Singleton<RockCommandSystem>
{
    /// <summary>Skills that others stand in for at present, in the order in which the server named them.</summary>
    private readonly OrderedDictionary<uint, uint> _replacements = [];

    public void Reset()
    {
    }

    /// <summary>The skill that stands in for this one, or itself.</summary>
    public uint GetReplaceSkillId(uint skillId) => _replacements.TryGetValue(skillId, out var other) ? other : skillId;

    /// <summary>The first skill that this one stands in for, or itself.</summary>
    public uint GetReplaceSkillIdReverse(uint skillId)
    {
        foreach (var (original, other) in _replacements)
        {
            if (other == skillId)
                return original;
        }
        return skillId;
    }
}
