using System.Numerics;
using Net;
using zr.Dungeon;

namespace zr;

/// <summary>The rush: straight ahead or up to the target, as far as the ground is walkable. Reports its end point to the server.</summary>
public class SkillActionCastingStage : SkillActionTimedStage
{
    /// <summary>Seconds of the rush; fewer than the table's if it reaches the target earlier.</summary>
    private float _length;

    /// <summary>Where the rush ends. Null once he is there, or if he stays where he is.</summary>
    private Vector3? _end;

    public override bool Begin(SkillAction action)
    {
        base.Begin(action);
        var data = action.ActionData;
        (_length, _end) = (data.CastingStageTime, null);
        if (action.Row.CastingTime <= 0 || action.Caster is not { Trans: { } trans } caster)
            return false;

        if (action.Row.Invisible && caster.mVisibleCtrl is { VisibleMode: EVisibleMode.Visible })
            Hide(action, true);
        if (data.CastingAnimation != data.SkillAnimation)
            action.Play(data.CastingAnimation);
        PlayAtSkillSpeed();

        action.SetMoveSpeed(Math.Max(action.Row.CastingSpeed, 0));
        action.BeginMove(Vector3.Zero, turnToMoveDir: true, announce: false);
        var targetId = action.SkillParent.TargetID;
        if (targetId != 0 && !action.Row.IsPenetrateMove && Fight.Unit(targetId)?.Trans is { } target)
            RushAt(action, caster, trans.Position, target.Position);
        else
            RushAhead(action, caster, trans.Position);

        if (caster.MoveSpeed > 0 && caster.AttackCtrl is { mIsSendMsg: true })
        {
            var move = new PkgNwarMove { id = caster.UID.obj_idx, pos = (_end ?? trans.Position).ToWire(), speed = 0, time = 0 };
            NetClient.CrossClient.Send(new C2SNwarChargeStop { skill_id = action.Row.Id, move = move });
            // Where an earlier rush was cut short no longer matters.
            caster.MoveCtrl?.IsMoving = false;
        }
        return true;
    }

    public override void End()
    {
        PlayAtUsualSpeed();
        if (mSkillAction is { Row.Invisible: true, HideActor: true })
            Hide(mSkillAction, false);
        EndStageMove();
        // The server has him at the end already.
        if (_end is not null)
            mSkillAction?.Caster?.MoveCtrl?.ReportPlace();
        _end = null;
        base.End();
    }

    public override float GetStageTime() => _length;

    protected override float TimeBefore(DBSkill.SkillActionData data) => data.CastStageTime + data.CastingReadyStageTime;

    protected override bool HasReached(float time) => time >= 0;

    protected override void Advance(SkillAction action)
    {
        if (mStageTime < _length)
            return;
        if (_end is { } end)
            action.Caster?.SetPosition(end);
        _end = null;
        action.NextStage();
    }

    private static void Hide(SkillAction action, bool isHidden)
    {
        action.HideActor = isHidden;
        action.Caster?.mVisibleCtrl?.SetActorVisible(!isHidden, true, false, VisiblePriority.SKILL);
    }

    private static Vector3 KeepOnGround(Vector3 from, Vector3 to) =>
        ZNavMesh.Raycast(from, to, out var edge, LevelManager.Instance.AreaExclude) ? PhysicsHelp.BoundaryHitPos(from, edge.position) : to;

    private void RushAhead(SkillAction action, Actor caster, Vector3 from)
    {
        caster.MoveCtrl?.MoveDirInAttacking(caster.ForwardDir);
        if (!action.Row.IsPenetrateMove && GameConstHelper.IsOn("GAME_RUSH_ENDS_AT_BOSS"))
            EndBeforeBosses(action, caster);
        var skill = action.SkillParent;
        _end = KeepOnGround(from, from + skill.AttackDir * (skill.MovingSpeed * _length));
    }

    /// <summary>Slows the rush so that it ends where the caster's body meets a boss's: behind a boss, he would be lost from sight.</summary>
    private void EndBeforeBosses(SkillAction action, Actor caster)
    {
        var direction = action.SkillParent.AttackDir;
        foreach (var (_, monster) in ActorManager.Instance?.MonsterSet ?? [])
        {
            var middle = (monster.Position - caster.Position).Flat();
            var ahead = Vector3.Dot(middle, direction);
            var aside = (middle - direction * ahead).Length();
            if (!monster.IsBoss() || monster.IsDead() || ahead <= 0 || aside >= monster.Radius)
                continue;

            var gap = monster.Radius + caster.Radius;
            var way = Math.Max(0, ahead - MathF.Sqrt(gap * gap - aside * aside));
            action.SetMoveSpeed(Math.Min(action.SkillParent.MovingSpeed, way / _length));
        }
    }

    /// <summary>Rushes at the target. Without a speed in the table, the rush takes its full time, however far the target is.</summary>
    private void RushAt(SkillAction action, Actor caster, Vector3 from, Vector3 target)
    {
        var way = target - from;
        var gap = way.Length() - action.RushTargetRange;
        if (gap > 0)
        {
            if (action.Row.CastingSpeed <= 0)
                action.SetMoveSpeed(gap / _length);
            _end = KeepOnGround(from, from + way * (gap / way.Length()));
            _length = Math.Min(_length, gap / action.SkillParent.MovingSpeed);
        }
        else
        {
            _length = 0;
        }
        caster.MoveCtrl?.MoveDirInAttacking(way);
    }
}
