using Hearth;

namespace zr;

/// <summary>An actor's skills; their objects are created on first use.</summary>
[ScriptVisible]
public class SkillInfoBehavior(Actor owner) : IActorBehavior(owner)
{
    /// <summary>The chance, in percent, of a skill that is always cast.</summary>
    internal const uint AlwaysCast = 100;

    private readonly List<Actor.SkillCastInfo> _listed = [];
    private readonly Dictionary<uint, Skill> _skills = [];

    /// <summary>The ids of the listed skills, in order.</summary>
    internal List<uint> ListedIds { get; } = [];

    /// <summary>The first skill in the list; all bits set if the list is empty.</summary>
    public uint NormalAttackID => _listed.Count == 0 ? uint.MaxValue : _listed[0].muiID;

    /// <summary>Replaces the list, unless the new one is empty.</summary>
    public void SetSkillCastInfo(List<uint>? skillIds)
    {
        if (skillIds is not { Count: > 0 })
            return;
        ForgetList();
        foreach (var id in skillIds)
            Add(id, AlwaysCast);
    }

    public void AddSkillCastInfo(uint skillId, uint rate)
    {
        if (GetSkillCastInfo(skillId) == null)
            Add(skillId, rate);
    }

    public Actor.SkillCastInfo? GetSkillCastInfo(uint skillId)
    {
        foreach (var info in _listed)
        {
            if (info.muiID == skillId)
                return info;
        }
        return null;
    }

    public Actor.SkillCastInfo? GetSkillIDByIndex(int index)
    {
        if (index >= 0 && index < _listed.Count)
            return _listed[index];
        GameDebug.LogError($"GetSkillIDByIndex index[{index}] is out of range[{_listed.Count}]");
        return null;
    }

    public int GetSkillCount() => _listed.Count;

    /// <summary>Finds any skill in the table, listed or not.</summary>
    public Skill? GetSelfSkill(uint skillId)
    {
        if (_skills.TryGetValue(skillId, out var known))
            return known;
        if (DBSkill.Instance.CreateSkill(skillId, mOwner) is not { } skill)
            return null;
        skill.LoadBulletEffects();
        return _skills[skillId] = skill;
    }

    public override void UnInitBehaviors()
    {
        base.UnInitBehaviors();
        ForgetList();
        foreach (var skill in _skills.Values)
            skill.SetCaster(null);
        _skills.Clear();
    }

    private void Add(uint skillId, uint rate)
    {
        _listed.Add(new Actor.SkillCastInfo { muiID = skillId, mbtCastRate = (ushort)rate });
        ListedIds.Add(skillId);
    }

    private void ForgetList()
    {
        _listed.Clear();
        ListedIds.Clear();
    }
}
