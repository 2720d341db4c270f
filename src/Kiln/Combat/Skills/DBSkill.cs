using Hearth;

namespace zr;

/// <summary>Skills made of their rows. Not built yet.</summary>
[ScriptVisible]
public class DBSkill : Singleton<DBSkill>
{
    public class SkillActionData { public DBSkillSev.SkillInfoSev SkillInfo = null!; }
}
