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

    public uint GetAvailableSkill() => 0;

    public uint GetFitSkillId(uint slot) => 0;

    public uint GetNormalFitBySkillId(uint skillId) => 0;

    public Dictionary<uint, Skill> GetLocalSkill() => [];

    public Skill? GetLearnedSkill(uint skillId) => null;

    public Skill? AddSelfSkill(uint skillId) => null;

    public void InitSkillOwner(Player player)
    {
    }
}
