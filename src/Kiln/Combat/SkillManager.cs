using Hearth;

namespace zr;

/// <summary>The skills that the local player has learned. Not built yet.</summary>
[ScriptVisible]
public class SkillManager : Singleton<SkillManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }

    /// <summary>Whether an active skill belongs to the set in use.</summary>
    public bool IsFitSkillId(uint active_skill_id) => false;
}
