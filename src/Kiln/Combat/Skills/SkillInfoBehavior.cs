using Hearth;

namespace zr;

/// <summary>The skills of an actor. Not built yet.</summary>
[ScriptVisible]
public class SkillInfoBehavior(Actor owner) : IActorBehavior(owner)
{
    public uint NormalAttackID => uint.MaxValue;

    public int GetSkillCount() => 0;

    public Skill? GetSelfSkill(uint skillId) => null;

    public Actor.SkillCastInfo? GetSkillIDByIndex(int index) => null;

    public Actor.SkillCastInfo? GetSkillCastInfo(uint skillId) => null;

    public void AddSkillCastInfo(uint skillId, uint rate)
    {
    }

    public void SetSkillCastInfo(List<uint>? skillIds)
    {
    }
}
