using Hearth;

namespace zr;

/// <summary>Configured cooldowns. Not built yet.</summary>
[ScriptVisible]
public static class SkillCooldownHelper
{
    public static CDInfo? GetClientCfgCDInfo(uint skillId) => DBSkillSev.Instance?.GetSkillInfo(skillId)?.CDInfo;
}
