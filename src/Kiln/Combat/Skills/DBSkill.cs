using Hearth;

namespace zr;

/// <summary>Creates skills from their rows; a combo is a chain of rows, one for each step.</summary>
[ScriptVisible]
public class DBSkill : Singleton<DBSkill>
{
    /// <summary>A skill with its steps in order.</summary>
    [ScriptVisible]
    public class SkillData
    {
        public uint SkillID;
        public uint SkillParentID;
        public List<SkillActionData> SkillActionList = [];

        public static SkillData CreateSkillData(DBSkillSev.SkillInfoSev row) =>
            new() { SkillID = row.Id, SkillParentID = row.ParentSkillId, SkillActionList = [SkillActionData.CreateSkillActionData(row)] };
    }

    /// <summary>A step: its movements, and the seconds that its five stages take.</summary>
    [ScriptVisible]
    public class SkillActionData
    {
        private const float NotMeasured = -1;

        public required DBSkillSev.SkillInfoSev SkillInfo;
        public string SkillAnimation = "";
        public string CastingReadyAnimation = "";
        public string CastingAnimation = "";
        public string CastingEndAnimation = "";

        /// <summary>Seconds from the step's start until a dodge may interrupt.</summary>
        public float SkillInterruptTime;

        public float CastStageTime;
        public float CastingReadyStageTime;
        public float CastingStageTime;

        /// <summary>Seconds from the step's start to the end of its rigidity.</summary>
        public float RigidityTime;

        public float RigidityStageTime;

        /// <summary>Negative until measured on a model.</summary>
        public float EndStageTime = NotMeasured;

        /// <summary>Seconds from the step's start until the next skill may be queued.</summary>
        public float CacheTime;

        public static SkillActionData CreateSkillActionData(DBSkillSev.SkillInfoSev row)
        {
            var data = new SkillActionData
            {
                SkillInfo = row,
                SkillAnimation = row.AnimationName,
                CastingReadyAnimation = row.CastingReadyName,
                CastingAnimation = row.CastingAnimationName,
                CastingEndAnimation = row.CastingEndAnimationName,
                RigidityTime = row.RigidityTime,
                CacheTime = row.CacheTime,
            };
            data.CalcTimePoint(1);
            return data;
        }

        public void CalcTimePoint(float speedScale)
        {
            // The table holds whole milliseconds, so differences below half of one are rounding errors.
            const float Rounding = 0.0005f;

            SkillInterruptTime = SkillInfo.DodgeCutinTime;
            CastStageTime = SkillInfo.ForwardTime / speedScale;
            CastingReadyStageTime = SkillInfo.MaxSingTime;
            CastingStageTime = SkillInfo.CastingTime;
            var rest = RigidityTime - SkillInfo.ForwardTime - SkillInfo.MaxSingTime - SkillInfo.CastingTime;
            if (rest < -Rounding)
            {
                GameDebug.LogError($"skill[{SkillInfo.Id}]:RigidityFrame不能小于前摇时间");
                RigidityTime = SkillInfo.ForwardTime;
            }
            RigidityStageTime = Math.Max(rest, 0) / speedScale;
            EndStageTime = NotMeasured;
        }

        /// <summary>Measures the ending stage: the rest of the step's last movement after the rigidity.</summary>
        public void UpdateEndPoint(Actor actor)
        {
            var (animation, begins) = this switch
            {
                { CastingEndAnimation.Length: > 0 } => (CastingEndAnimation, CastStageTime + CastingReadyStageTime + CastingStageTime),
                { CastingAnimation.Length: > 0 } => (CastingAnimation, CastStageTime + CastingReadyStageTime),
                { CastingReadyAnimation.Length: > 0 } => (CastingReadyAnimation, CastStageTime),
                _ => (SkillAnimation, 0),
            };
            var length = animation.Length == 0 ? 0 : actor.GetAnimationLength(animation);
            if (length == 0 || EndStageTime >= 0)
                return;

            var rest = length - (RigidityTime - begins);
            if (rest < 0)
                GameDebug.Log("[UpdateEndPoint]EndTime less zero");
            EndStageTime = Math.Max(rest, 0);
        }
    }

    /// <summary>A row's position in its combo.</summary>
    public class HierarchyInfo
    {
        public uint ParentID;
        public int HierarchyIndex;
    }

    private readonly Dictionary<uint, HierarchyInfo> _hierarchy = [];

    /// <summary>Creates a skill with its own data, since the ending stage is measured on its caster's model.</summary>
    public Skill? CreateSkill(uint skillId, Actor? owner)
    {
        if (Fight.SkillRow(skillId) is not { } row)
            return null;

        var data = SkillData.CreateSkillData(row);
        if (row.ParentSkillId != 0 && row.ParentSkillId == row.Id)
            data.SkillActionList.AddRange(Chain(row).Skip(1).Select(SkillActionData.CreateSkillActionData));

        var skill = new Skill(data);
        skill.SetCaster(owner);
        return skill;
    }

    /// <summary>The row's position in its combo; null if it has no parent.</summary>
    public HierarchyInfo? GetHierarchyInfo(uint skillId)
    {
        if (_hierarchy.TryGetValue(skillId, out var known))
            return known;
        if (Fight.SkillRow(skillId) is not { ParentSkillId: not 0 } row)
            return null;
        return _hierarchy[skillId] = new HierarchyInfo { ParentID = row.ParentSkillId, HierarchyIndex = StepsFromParent(row) };
    }

    public void Unload() => _hierarchy.Clear();

    public static string? GetString(Dictionary<string, string> row, string column) => row.GetValueOrDefault(column);

    /// <summary>A row's position in its parent's chain; one missing from that chain counts as the last.</summary>
    private static int StepsFromParent(DBSkillSev.SkillInfoSev row)
    {
        if (Fight.SkillRow(row.ParentSkillId) is not { } parent)
        {
            GameDebug.LogError("parent_skill_info is null, id:" + row.ParentSkillId);
            return 0;
        }

        var chain = Chain(parent);
        if (chain.IndexOf(row) is >= 0 and var index)
            return index;
        if (chain[^1].ChildSkillId is not 0 and var child && Fight.SkillRow(child) == null)
            GameDebug.LogError("cur_skill_info is null, id:" + child);
        return chain.Count - 1;
    }

    /// <summary>The rows of a combo; ends before a missing or repeated row.</summary>
    private static List<DBSkillSev.SkillInfoSev> Chain(DBSkillSev.SkillInfoSev head)
    {
        List<DBSkillSev.SkillInfoSev> chain = [head];
        while (chain[^1].ChildSkillId is not 0 and var id && Fight.SkillRow(id) is { } child && !chain.Contains(child))
            chain.Add(child);
        return chain;
    }
}
