using Hearth;

namespace zr;

/// <summary>A stage of a skill's step, with a clock that runs at the skill's speed.</summary>
public class SkillActionBaseStage
{
    /// <summary>The action; null while the stage is not running.</summary>
    protected SkillAction? mSkillAction;

    protected float mStageTime;

    internal Skill.FuncUpdateSkill Step => field ??= Update;

    /// <summary>Begins the stage; false if the step has nothing to do in it.</summary>
    public virtual bool Begin(SkillAction action)
    {
        mSkillAction = action;
        mStageTime = 0;
        return true;
    }

    public virtual void Update() => mStageTime += Application.Clock.Delta * (mSkillAction?.SkillParent.SpeedScale ?? 0);

    /// <summary>Ends the stage. Called even for a stage that never began.</summary>
    public virtual void End()
    {
        mStageTime = 0;
        mSkillAction = null;
    }

    /// <summary>The stage's length in seconds.</summary>
    public virtual float GetStageTime() => 0;

    protected void PlayAtSkillSpeed() => mSkillAction?.Caster?.SetAnimationSpeed(mSkillAction.SkillParent.SpeedScale);

    protected void PlayAtUsualSpeed() => mSkillAction?.Caster?.SetAnimationSpeed(1);

    /// <summary>Ends the stage's move, but not one that runs on the skill's own clock.</summary>
    protected void EndStageMove()
    {
        if (mSkillAction is { Row.MoveTime: <= 0 })
            mSkillAction.CancleMove();
    }

    protected static bool StartsQueuedSkill(SkillAction action, bool isRigidityOver) =>
        action.Caster?.AttackCtrl?.UpdateRigidity(isRigidityOver) == true;
}

/// <summary>One of the four stages before the ending: a queued dodge may interrupt it once the step's interrupt time is reached.</summary>
public abstract class SkillActionTimedStage : SkillActionBaseStage
{
    public override void Update()
    {
        base.Update();
        if (mSkillAction is not { } action)
            return;

        var data = action.ActionData;
        var cutIn = data.SkillInterruptTime - TimeBefore(data);
        var holdsCutIn = data.SkillInterruptTime == 0 || (HasReached(cutIn) && cutIn <= GetStageTime());
        if (holdsCutIn && (mStageTime < cutIn || StartsQueuedSkill(action, isRigidityOver: false)))
            return;

        // Even a dodge that did not start may have ended the skill.
        if (mSkillAction != null)
            Advance(action);
    }

    /// <summary>Total seconds of the stages before this one.</summary>
    protected abstract float TimeBefore(DBSkill.SkillActionData data);

    /// <summary>Whether a time, measured from the stage's start, falls in this stage or a later one.</summary>
    protected virtual bool HasReached(float time) => time > 0;

    /// <summary>Continues with the next stage if this one is over.</summary>
    protected abstract void Advance(SkillAction action);
}
