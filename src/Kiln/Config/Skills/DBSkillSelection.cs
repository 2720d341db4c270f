/*
 * Picks one skill for an actor out of a list of ids. Both selectors go through Choose, which
 * gathers candidates in _candidates, sorts them by priority and lets GetMeetConditionSkills search
 * upwards, testing each with CheckSkillCondition, until a priority yields something. Ties are
 * settled at random. The candidate list is shared by all calls on an instance, so two choices must
 * not overlap.
 */
namespace zr;

/// <summary>Chooses one of the skills that an actor could cast now; the smallest priority wins.</summary>
public class DBSkillSelection(string fileName, string tableName)
    : WholeTableResource<uint, DBSkillSelection.SkillSelectionInfo>(fileName, tableName, skill => skill.SkillId)
{
    /// <summary>Condition under which a skill may be chosen.</summary>
    public enum ECondition
    {
        None = 0,
        Low_HP = 1,
        In_PVP = 2,
        Target_Num_More = 3,
        Low_Level = 4,
        HaveBuff = 5,
        In_PVE = 6,
        Must_Be_Using = 7,
    }

    /// <summary>When a skill may be chosen, and its priority.</summary>
    public class SkillSelectionInfo : IComparable<SkillSelectionInfo>
    {
        public uint SkillId;

        /// <summary>0 means never.</summary>
        public uint Priority;

        public ECondition Condition;
        /// <summary>
        /// A percentage for Low_HP, a level for Low_Level, a buff id for HaveBuff; the other
        /// conditions do not read it.
        /// </summary>
        public string Param = "";

        /// <summary>1 for skills that follow another one.</summary>
        public uint Related;

        public int CompareTo(SkillSelectionInfo? other) => other == null ? -1 : Priority.CompareTo(other.Priority);
    }

    /// <summary>The skills to choose from; refilled for every choice.</summary>
    private readonly List<SkillSelectionInfo> _candidates = [];

    public SkillSelectionInfo? GetSkillSelectionInfo(uint skillId) => Find(skillId);

    /// <summary>One of the best skills whose condition holds, or 0.</summary>
    public uint SelectSkill(Actor? actor, List<uint> skillIds, bool checkSkillIfEquip) =>
        Choose(actor, skillIds, checkSkillIfEquip, relatedOnly: false);

    public uint SelectSkillWithRelated(Actor? actor, List<uint> skillIds) => Choose(actor, skillIds, false, relatedOnly: true);

    /// <summary>Searches upwards from the given priority, and returns the skills of the first one at which any condition holds.</summary>
    public List<SkillSelectionInfo> GetMeetConditionSkills(
        Actor? actor, List<SkillSelectionInfo> skillSelectionInfos, uint minPriority, bool checkSkillIfEquip)
    {
        // The list must be sorted by priority, as Choose leaves it. With priorities 1, 1, 3 and
        // minPriority 1, both skills of 1 are tested, and 3 is tried only if neither holds. In the
        // order 1, 2, 1 the search would go from 1 to 2 and back without end if nothing held.
        var found = new List<SkillSelectionInfo>();
        var priority = minPriority;
        do
        {
            foreach (var info in skillSelectionInfos)
            {
                if (info.Priority == priority && CheckSkillCondition(actor, info, checkSkillIfEquip))
                    found.Add(info);
            }
            priority = GetNextPriority(skillSelectionInfos, priority);
        }
        while (found.Count == 0 && priority != 0);
        return found;
    }

    /// <summary>The priority after the given one in a sorted list; 0 after the last.</summary>
    public uint GetNextPriority(List<SkillSelectionInfo> skillSelectionInfos, uint priority)
    {
        var isBehind = false;
        foreach (var info in skillSelectionInfos)
        {
            if (isBehind && info.Priority != priority)
                return info.Priority;
            // Set after the test, so only a later entry can be returned: in 1, 1, 3 the successor
            // of 1 is 3. A priority that is not in the list gives 0 as well.
            isBehind |= info.Priority == priority;
        }
        return 0;
    }

    public bool CheckSkillCondition(Actor? actor, SkillSelectionInfo skillSelectionInfo, bool checkSkillIfEquip)
    {
        var skill = skillSelectionInfo.SkillId;
        // These reasons to refuse a skill come before its condition and apply even to
        // ECondition.None.
        if (skillSelectionInfo.Priority == 0
            || CustomDataMgr.Instance.GetCustomData(CustomDataType.NotAutoFireSkillList).Contains((int)skill)
            || (checkSkillIfEquip && !SkillManager.Instance.IsFitSkillId(skill)))
            return false;

        var param = skillSelectionInfo.Param;
        // Low_HP with Param 25 holds at 240 of 1000 life but not at 250; the cast to double keeps
        // the fraction. HaveBuff holds while the buff is not active, and fails without an actor or
        // BuffCtrl. In_PVE needs a selected target, but one without a BindActor counts. Values
        // without an arm give false.
        return skillSelectionInfo.Condition switch
        {
            ECondition.None => true,
            ECondition.Low_HP => actor != null
                && DBTextResource.ParseF_s(param, 0) / 100 > (float)((double)actor.CurLife / actor.FullLife),
            ECondition.In_PVP => actor?.AttackCtrl?.CurSelectActor?.BindActor is Player,
            ECondition.In_PVE => actor?.AttackCtrl?.CurSelectActor is { BindActor: not Player },
            ECondition.Low_Level => actor != null && actor.Level < DBTextResource.ParseUI(param),
            ECondition.HaveBuff => actor?.BuffCtrl?.HasActive(DBTextResource.ParseUI(param)) == false,
            ECondition.Must_Be_Using => SkillManager.Instance.IsFitSkillId(skill),
            _ => false,
        };
    }

    protected override SkillSelectionInfo Read(TableCursor row) => new()
    {
        SkillId = row.Uint("id"),
        Priority = row.Uint("priority"),
        Condition = row.Text("condition").Length == 0 ? ECondition.None : row.StrictEnum<ECondition>("condition"),
        Param = row.Text("param"),
        Related = row.Uint("related_use"),
    };

    private uint Choose(Actor? actor, List<uint> skillIds, bool checkSkillIfEquip, bool relatedOnly)
    {
        _candidates.Clear();
        foreach (var id in skillIds)
        {
            // Without an actor or AttackCtrl the answer is null rather than true, so the skill
            // stays a candidate.
            if (actor?.AttackCtrl?.IsAttackDisable(id) != true
                && Records.TryGetValue(id, out var info) && (!relatedOnly || info.Related == 1))
                _candidates.Add(info);
        }
        if (_candidates.Count == 0)
            return 0;

        _candidates.Sort();
        // Sorting has put the smallest priority first. If it is 0, the first pass finds nothing
        // and the search moves on.
        var fitting = GetMeetConditionSkills(actor, _candidates, _candidates[0].Priority, checkSkillIfEquip);
        return fitting.Count == 0 ? 0 : fitting[Hearth.Application.Random.Range(0, fitting.Count)].SkillId;
    }
}
