using Net;

namespace zr;

/// <summary>The swing, with a step forward if the skill has one.</summary>
public class SkillActionCastStage : SkillActionTimedStage
{
    public override bool Begin(SkillAction action)
    {
        base.Begin(action);
        if (GetStageTime() == 0)
            return false;

        if (action is { Row.ForwardSpeed: not 0, Caster: { } caster })
        {
            action.SetMoveSpeed(action.Row.ForwardSpeed * action.SkillParent.SpeedScale);
            action.BeginMove(caster.ForwardDir, turnToMoveDir: true, announce: false);
            caster.MoveCtrl?.MoveDirInAttacking(caster.ForwardDir);
        }
        PlayAtSkillSpeed();
        return true;
    }

    public override void End()
    {
        PlayAtUsualSpeed();
        EndStageMove();
        base.End();
    }

    public override float GetStageTime() => mSkillAction?.ActionData.CastStageTime ?? 0;

    protected override float TimeBefore(DBSkill.SkillActionData data) => 0;

    protected override void Advance(SkillAction action)
    {
        if (mStageTime >= GetStageTime())
            action.NextStage();
    }
}

/// <summary>The charge, which lasts while the local player holds the skill's button, up to a limit. For other casters it ends at once.</summary>
public class SkillActionCastingReady : SkillActionTimedStage
{
    private bool _isFinished;

    private bool IsLocal => mSkillAction?.Caster is { IsLocalPlayer: true };

    public override bool Begin(SkillAction action)
    {
        base.Begin(action);
        _isFinished = GetStageTime() <= 0;
        if (_isFinished)
            return false;

        if (IsLocal)
            InstanceManager.Instance.SetInCastingReadyStage(true, GetStageTime());
        action.Play(action.ActionData.CastingReadyAnimation);
        return true;
    }

    public override void End()
    {
        if (IsLocal)
            InstanceManager.Instance.SetInCastingReadyStage(false, 0);
        base.End();
    }

    public override float GetStageTime() => mSkillAction?.ActionData.CastingReadyStageTime ?? 0;

    internal void Finish() => _isFinished = true;

    protected override float TimeBefore(DBSkill.SkillActionData data) => data.CastStageTime;

    protected override void Advance(SkillAction action)
    {
        _isFinished |= !InstanceManager.Instance.IsInCastingReadyStage;
        if (!_isFinished && action.SkillParent.IsPress && mStageTime < GetStageTime())
            return;

        if (IsLocal)
            NetClient.CrossClient.Send(new C2SNwarSkillSing());
        action.NextStage();
    }
}

/// <summary>The rigidity, during which the caster can at most dodge; at its end, a queued skill takes over.</summary>
public class SkillActionRigidityStage : SkillActionTimedStage
{
    public override bool Begin(SkillAction action)
    {
        base.Begin(action);
        var data = action.ActionData;
        if (data.CastingEndAnimation.Length > 0)
            action.Play(data.CastingEndAnimation);
        else if (data.CastingAnimation.Length > 0 && data.CastingAnimation != data.SkillAnimation)
            action.Play(data.SkillAnimation);
        PlayAtSkillSpeed();
        return true;
    }

    public override void End()
    {
        PlayAtUsualSpeed();
        base.End();
    }

    public override float GetStageTime() => mSkillAction?.ActionData.RigidityStageTime ?? 0;

    protected override float TimeBefore(DBSkill.SkillActionData data) => data.CastStageTime + data.CastingReadyStageTime + data.CastingStageTime;

    protected override void Advance(SkillAction action)
    {
        if (mStageTime >= GetStageTime() && !StartsQueuedSkill(action, isRigidityOver: true))
            action.NextStage();
    }
}

/// <summary>The ending, in which the movement plays out. Any queued skill may take over; otherwise the skill ends with this stage.</summary>
public class SkillActionEndingStage : SkillActionBaseStage
{
    public override bool Begin(SkillAction action)
    {
        base.Begin(action);
        PlayAtSkillSpeed();
        return true;
    }

    public override void Update()
    {
        base.Update();
        if (mSkillAction is not { } action || StartsQueuedSkill(action, isRigidityOver: true))
            return;

        // A queued skill that starts a walk into range has already ended the running skill.
        if (mSkillAction != null && mStageTime >= GetStageTime())
            action.SkillParent.End();
    }

    public override void End()
    {
        PlayAtUsualSpeed();
        base.End();
    }

    public override float GetStageTime() => mSkillAction?.ActionData.EndStageTime ?? 0;
}
