using Hearth;

namespace zr;

/// <summary>One step of a skill. Not built yet.</summary>
[ScriptVisible]
public class SkillAction
{
    public DBSkill.SkillActionData ActionData => null!;

    public void FinishCastingReadyStage()
    {
    }
}
