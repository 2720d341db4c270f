using Hearth;

namespace zr;

/// <summary>The skills that the local player has learned.</summary>
[ScriptVisible]
public class SkillManager : Singleton<SkillManager>
{
    private readonly HashSet<uint> _inUse = [];

    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }

    /// <summary>Whether an active skill belongs to the set in use.</summary>
    public bool IsFitSkillId(uint active_skill_id) => _inUse.Contains(active_skill_id);
}
