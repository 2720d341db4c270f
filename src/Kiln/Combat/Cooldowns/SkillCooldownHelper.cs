/*
 * Reads a skill's cooldown from its row, and logs an error and returns null when the row is
 * missing.
 */
using Hearth;

namespace zr;

/// <summary>Finds a skill's cooldown in the table.</summary>
[ScriptVisible]
public static class SkillCooldownHelper
{
    public static CDInfo? GetClientCfgCDInfo(uint skillId)
    {
        var row = Fight.SkillRow(skillId);
        if (row == null)
            GameDebug.LogError(DBSkillSev.Instance == null ? "skill database not exsit!" : "skillInfo is null! type_idx: " + skillId);
        return row?.CDInfo;
    }

    /// <summary>
    /// A skill without a row counts as Common, after the error is logged.
    /// </summary>
    public static E_CD_TYPE GetCDType(uint skillId) => GetClientCfgCDInfo(skillId)?.CDType ?? E_CD_TYPE.Common;
}
