/*
 * Runs one step of a skill through five stage objects that are made once and reused. Begin starts
 * the first stage with something to do and hands its Step to the Skill, whose Update then drives
 * it. A stage that is over calls NextStage, and Stop ends all that remain. SkillParent must be set
 * before use, because the caster and the move's speed are reached through it.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Plays one step of a skill on its caster, through five stages: swing, charge, rush, rigidity and ending.</summary>
[ScriptVisible]
public class SkillAction
{
    /// <summary>Default distance at which a rush stops, in hundredths of a unit.</summary>
    private const float UsualRushRange = 300;

    /// <summary>
    /// Also the second entry of _stages; kept by name so that FinishCastingReadyStage can reach it.
    /// </summary>
    private readonly SkillActionCastingReady _charge = new();

    /// <summary>The stages, reused by every cast.</summary>
    private readonly SkillActionBaseStage[] _stages;

    private readonly MoveCtrl.MoveDirCallback _onMoveDirChange;
    private readonly MoveCtrl.MoveDirCallback _onMoveEnd;

    /// <summary>Index of the first stage that has not ended.</summary>
    private int _first;

    /// <summary>
    /// Stays on an ended stage until another begins or FinishStage clears it.
    /// </summary>
    private SkillActionBaseStage? _current;
    private bool _turnsWithMove = true;
    private bool _isMoveAnnounced;

    public SkillAction(DBSkill.SkillActionData data)
    {
        ActionData = data;
        _stages = [new SkillActionCastStage(), _charge, new SkillActionCastingStage(), new SkillActionRigidityStage(), new SkillActionEndingStage()];
        // Past the last stage means that nothing is running, so Stop before the first Begin ends
        // no stage.
        _first = _stages.Length;
        (_onMoveDirChange, _onMoveEnd) = (OnMoveDirChange, OnMoveEnd);
    }

    /// <summary>The skill to which the action belongs.</summary>
    public Skill SkillParent { get; set; } = null!;

    public DBSkill.SkillActionData ActionData { get; private set; }

    /// <summary>Whether the rush has hidden the caster.</summary>
    public bool HideActor { get; set; }

    /// <summary>Distance from its target at which a rush stops.</summary>
    public float RushTargetRange =>
        field != 0 ? field : field = GameConstHelper.GetFloat("GAME_RUSH_TARGET_RANGE", UsualRushRange) * 0.01f;

    internal DBSkillSev.SkillInfoSev Row => ActionData.SkillInfo;

    internal Actor? Caster => SkillParent.SrcActor;

    public void LoadFromData(DBSkill.SkillActionData data) => ActionData = data;

    /// <summary>
    /// The copy has its own stages but shares ActionData, and with it the measured ending time.
    /// </summary>
    public SkillAction Clone(Skill skill) => new(ActionData) { SkillParent = skill };

    public void Begin()
    {
        UpdateSkillEndPoint();
        Play(ActionData.SkillAnimation);
        if (Row.Sound.Length > 0)
            Caster?.PlaySkillSound("Assets/Res/" + Row.Sound);
        // Comes before StartStage, where a rush may set its own direction, which this would wipe
        // out.
        Caster?.MoveCtrl?.MoveDirInAttacking(Vector3.Zero);
        StartStage();
    }

    public void Stop()
    {
        // Stages end before the speed is cleared, because their End may call CancleMove, which
        // does nothing at speed 0.
        FinishStage();
        SkillParent.MovingSpeed = 0;
        Caster?.SetAnimationSpeed(1);
        LeaveMove();
    }

    public void StartStage()
    {
        _first = 0;
        if (!TryBeginStage())
            NextStage();
    }

    /// <summary>Continues with the next stage that has something to do, and runs its first update at once.</summary>
    public void NextStage()
    {
        // If the swing is over and there is no charge, the loop ends stage 0, fails to begin stage
        // 1, ends that too and tries stage 2.
        while (_first < _stages.Length)
        {
            EndStage();
            if (_first < _stages.Length && TryBeginStage())
                return;
        }
    }

    public void FinishStage()
    {
        _current = null;
        while (_first < _stages.Length)
            EndStage();
    }

    public void FinishCastingReadyStage() => _charge.Finish();

    /// <summary>Measures the ending stage; for a rider, on the figure that sits on the mount.</summary>
    public void UpdateSkillEndPoint()
    {
        // If a model is not loaded yet, the time stays negative and the next Begin tries again.
        if (ActionData.EndStageTime < 0 && Caster is { IsResLoaded: true } caster
            && (caster.mRideCtrl?.Rider ?? caster) is { IsResLoaded: true } figure)
            ActionData.UpdateEndPoint(figure);
    }

    public void BeginMove(Vector3 direction, bool turnToMoveDir, bool announce)
    {
        (_turnsWithMove, _isMoveAnnounced) = (turnToMoveDir, announce);
        if (Caster?.MoveCtrl is not { } move)
            return;

        (move.OnMoveDirChange, move.OnMoveEnd) = (_onMoveDirChange, _onMoveEnd);
        if (announce)
            move.SendSkillMoveBegin(direction);
    }

    public void CancleMove()
    {
        // Skill.Update may call this repeatedly after the move's time is over; LeaveMove's flag
        // keeps the end from being sent twice.
        if (SkillParent.MovingSpeed == 0 || Caster is not { } caster)
            return;

        caster.MoveCtrl?.MoveDirInAttacking(Vector3.Zero);
        caster.MoveSpeed = SkillParent.MovingSpeed;
        LeaveMove();
    }

    public void OnMoveDirChange()
    {
        if (Caster is not { } caster)
            return;

        // Standing still falls back to the facing, as a zero vector has no direction to normalize.
        SkillParent.AttackDir = caster.MoveDir == Vector3.Zero ? caster.ForwardDir : Vectors.Normalize(caster.MoveDir);
        if (_turnsWithMove)
            caster.TurnDir(SkillParent.AttackDir);
    }

    public void OnMoveEnd() => SkillParent.MovingSpeed = 0;

    public bool IsInCD() => Caster?.IsSkillInCD(Row.Id) == true;

    public CooldownCtrl.CDInstance? GetCDInstance() =>
        SkillCooldownHelper.GetClientCfgCDInfo(Row.Id) is { } cooldown ? Caster?.CDCtrl?.GetCDInstance(cooldown) : null;

    public Vector2 GetAttackRange() => new(0, Row.Range);

    public bool CanCacheNext() => _current != null;

    public bool IsInSkillActionEndingStage() => _current is SkillActionEndingStage;

    /// <summary>
    /// Not the opposite of the check above: both are false when no stage is set.
    /// </summary>
    public bool IsInBeforeSkillActionEndingStage() => _current is not (null or SkillActionEndingStage);

    internal void Play(string animation)
    {
        if (animation.Length > 0)
            Caster?.Play(animation, 0);
    }

    internal void SetMoveSpeed(float speed)
    {
        SkillParent.MovingSpeed = speed;
        Caster?.MoveSpeed = speed;
    }

    private bool TryBeginStage()
    {
        var stage = _stages[_first];
        if (!stage.Begin(this))
            return false;

        // Set before the next call, which runs the first update at once and may already move on to
        // a later stage or stop the skill.
        _current = stage;
        SkillParent.SetUpdateFuncRun(stage.Step);
        return true;
    }

    private void EndStage()
    {
        SkillParent.RemoveUpdateFunc(null);
        // The index advances before End runs, so a nested call would not end the same stage twice.
        _stages[_first++].End();
    }

    private void LeaveMove()
    {
        if (Caster?.MoveCtrl is { } move)
        {
            (move.OnMoveDirChange, move.OnMoveEnd) = (null, null);
            if (_isMoveAnnounced)
                move.SendSkillMoveEnd();
        }
        _isMoveAnnounced = false;
    }
}
