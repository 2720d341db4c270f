using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A caster's skill, reused for all its casts: its steps, its clock, and the move that it may make.</summary>
[ScriptVisible]
public class Skill
{
    public delegate void FuncUpdateSkill();

    private const float SlowestSpeed = 0.1f;
    private const float FastestSpeed = 10;

    /// <summary>Whether the skill's button is held, which keeps a charge going.</summary>
    public bool IsPress;

    public readonly DBSkill.SkillData SkillData;

    private readonly List<SkillAction> _actions;
    private FuncUpdateSkill? _stageStep;

    /// <summary>Seconds since the step began, at the skill's speed.</summary>
    private float _time;

    private bool _hasMoved;

    public Skill(DBSkill.SkillData data)
    {
        SkillData = data;
        _actions = data.SkillActionList.ConvertAll(action => new SkillAction(action) { SkillParent = this });
    }

    public uint SkillID => SkillData.SkillID;

    /// <summary>Index of the current step; -1 between casts.</summary>
    public int CurIndex { get; private set; } = -1;

    public SkillAction? CurAction { get; private set; }

    public float SpeedScale { get; set => field = Math.Clamp(value, SlowestSpeed, FastestSpeed); } = 1;

    public Actor? SrcActor { get; private set; }

    public Vector3 AttackDir { get; set; }

    /// <summary>Speed of the skill's own move; 0 if there is none.</summary>
    public float MovingSpeed { get; set; }

    /// <summary>The target's id; 0 if there is none.</summary>
    public uint TargetID { get; set; }

    /// <summary>Loads the bullets' effects in advance, or the first bullets would fly half their way unseen.</summary>
    internal void LoadBulletEffects()
    {
        foreach (var action in _actions)
        {
            foreach (var bullet in action.Row.BulletTrace ?? [])
                bullet.LoadEffects();
        }
    }

    public void SetCaster(Actor? caster) => SrcActor = caster;

    public Skill Clone(Actor? caster) =>
        new(SkillData) { SrcActor = caster, SpeedScale = SpeedScale, AttackDir = AttackDir, TargetID = TargetID };

    /// <summary>Called before each step of a combo; attacking ends invisibility.</summary>
    public void Begin()
    {
        if (SrcActor is { } caster)
        {
            caster.SetCurSkill(this);
            AttackDir = caster.ForwardDir;
            if (caster.IsActorInvisiable)
                caster.BuffCtrl?.DelBattleStatus("invisible");
        }
        _time = 0;
        _hasMoved = false;
    }

    public void BeginIndex(int index)
    {
        CurAction?.Stop();
        _stageStep = null;
        MovingSpeed = 0;
        CurIndex = index;
        CurAction = GetAction(index);
        CurAction?.Begin();
    }

    public void Interrupt()
    {
        SrcActor?.SetCurSkill(null);
        CurAction?.Stop();
        CurAction = null;
        _stageStep = null;
        CurIndex = -1;

        if (SrcActor is { IsLocalPlayer: true } && SkillID != 0 && SkillID == SkillManager.Instance.QuickCloseSkillId
            && InstanceManager.Instance is { IsAutoFightingBeforeQuickClose: true } instance)
        {
            instance.IsAutoFighting = true;
            instance.IsAutoFightingBeforeQuickClose = false;
        }
    }

    public void End()
    {
        Interrupt();
        SrcActor?.Stop();
        _hasMoved = false;
    }

    public void Update()
    {
        _time += Application.Clock.Delta * SpeedScale;
        if (CurAction is { Row: { MoveTime: > 0 } row })
        {
            if (!_hasMoved && _time >= row.MoveDelay && CanStartMove())
            {
                StartMove();
                _hasMoved = true;
            }
            if (_hasMoved && _time >= row.MoveDelay + row.MoveTime)
                StopMove();
        }
        _stageStep?.Invoke();
    }

    public void SetUpdateFuncRun(FuncUpdateSkill step)
    {
        _stageStep = step;
        step();
    }

    /// <summary>Removes the current function, whatever the argument: there is only one at a time.</summary>
    public void RemoveUpdateFunc(FuncUpdateSkill? step) => _stageStep = null;

    /// <summary>Whether the skill may move its caster; never towards an immune target.</summary>
    public bool CanStartMove()
    {
        if (SrcActor == null)
            return false;
        if (TargetID == 0 || SrcActor.CurSelectActor?.BuffCtrl is not { } buffs)
            return true;

        foreach (var buff in buffs.AllBuffs.Values)
        {
            if (buff.OwnBuffInfo.battle_effect_type == BattleStatusType.BATTLE_STATUS_TYPE_IMMUNE)
                return false;
        }
        return true;
    }

    public void StartMove()
    {
        if (CurAction is not { } action || SrcActor is not { } caster)
            return;

        action.SetMoveSpeed(action.Row.CastingSpeed);
        var direction = Vector3.Transform(caster.ForwardDir, Rotations.About(Vector3.UnitY, action.Row.MoveAngle));
        action.BeginMove(direction, turnToMoveDir: false, announce: true);
        caster.MoveCtrl?.MoveDirInAttacking(direction);
    }

    public void StopMove() => CurAction?.CancleMove();

    public SkillAction? GetAction(int index) => index >= 0 && index < _actions.Count ? _actions[index] : null;

    public int GetSkillActionCount() => _actions.Count;

    public bool IsMultiAction() => _actions.Count > 1;

    /// <summary>The next step; the first one follows the last.</summary>
    public SkillAction? GetNextAction() => GetAction(CurIndex + 1) ?? GetAction(0);

    public bool IsInCD() => (CurAction ?? GetAction(0))?.IsInCD() == true;

    public CooldownCtrl.CDInstance? GetCurrentCD() => (CurAction ?? GetAction(0))?.GetCDInstance();

    public bool IsNextActionInCD() => GetNextAction()?.IsInCD() == true;

    /// <summary>Minimum and maximum distance, neither below 0.</summary>
    public Vector2 GetAttackRange(int index)
    {
        var range = GetAction(index)?.GetAttackRange() ?? new Vector2(0, float.PositiveInfinity);
        return Vector2.Max(Vector2.Zero, range with { Y = range.Y + Math.Min(range.X, 0) });
    }

    /// <summary>Whether the next skill may already be queued.</summary>
    public bool IsCanCacheNext() => CurAction is { } action && _time > action.ActionData.CacheTime && action.CanCacheNext();

    public bool IsInSkillActionEndingStage() => CurAction?.IsInSkillActionEndingStage() == true;

    public bool IsInBeforeSkillActionEndingStage() => CurAction?.IsInBeforeSkillActionEndingStage() == true;
}
