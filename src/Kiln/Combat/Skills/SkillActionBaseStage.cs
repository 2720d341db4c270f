using Hearth;

namespace zr;

/// <summary>A stage of a skill's step, with a clock that runs at the skill's speed.</summary>
public class SkillActionBaseStage
{
    /// <summary>Null while the stage does not run.</summary>
    protected SkillAction? mSkillAction;

    protected float mStageTime;

    internal Skill.FuncUpdateSkill Step => field ??= Update;

    /// <summary>False when the step has nothing to do in this stage.</summary>
    public virtual bool Begin(SkillAction action)
    {
        mSkillAction = action;
        mStageTime = 0;
        return true;
    }

    public virtual void Update() => mStageTime += Application.Clock.Delta * (mSkillAction?.SkillParent.SpeedScale ?? 0);

    /// <summary>Also comes for a stage that never began.</summary>
    public virtual void End()
    {
        mStageTime = 0;
        mSkillAction = null;
    }

    /// <summary>The stage's length in seconds.</summary>
    public virtual float GetStageTime() => 0;

    protected void PlayAtSkillSpeed() => mSkillAction?.Caster?.SetAnimationSpeed(mSkillAction.SkillParent.SpeedScale);

    protected void PlayAtUsualSpeed() => mSkillAction?.Caster?.SetAnimationSpeed(1);

    /// <summary>A move that the skill makes on its own clock outlasts the stage.</summary>
    protected void EndStageMove()
    {
        if (mSkillAction is { Row.MoveTime: <= 0 })
            mSkillAction.CancleMove();
    }

    protected static bool StartsQueuedSkill(SkillAction action, bool isRigidityOver) =>
        action.Caster?.AttackCtrl?.UpdateRigidity(isRigidityOver) == true;
}

/// <summary>One of the four stages before the ending: a queued dodge may cut in from the step's cut-in time on.</summary>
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

    /// <summary>Seconds that the stages before this one take.</summary>
    protected abstract float TimeBefore(DBSkill.SkillActionData data);

    /// <summary>Whether a time, counted from the stage's start, belongs to this stage or a later one.</summary>
    protected virtual bool HasReached(float time) => time > 0;

    /// <summary>Goes on to the next stage when this one is over.</summary>
    protected abstract void Advance(SkillAction action);
}
