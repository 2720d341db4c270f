using System.Numerics;
using Hearth;

namespace zr;

public partial class AttackCtrl
{
    private const float QuickCloseCheckSeconds = 1;

    /// <summary>Set when a target is out of range of a skill that lets the quick-close skill cover the distance.</summary>
    public bool IsOutsideAttackWalk;

    private readonly float _quickCloseDistance;

    /// <summary>Set once auto-fight has seen its target beyond the quick-close distance; only then does it use the quick-close skill.</summary>
    private bool _isQuickCloseArmed;

    private float _lastQuickCloseCheck;

    public void ClearCacheSkill() => _nextSkill = NoSkill;

    /// <summary>Lets the queued skill take over from the running one; true if it has started.</summary>
    /// <param name="is_rigidity">True once the rigidity is over; before that, only the dodge may interrupt.</param>
    public bool UpdateRigidity(bool is_rigidity)
    {
        if (_nextSkill == NoSkill || mOwner?.GetCurSkill() is not { } running)
            return false;
        if (!is_rigidity && _nextSkill != _dodgeSkill)
            return false;
        return _nextSkill == running.SkillID ? ContinueCombo(mOwner, running) : ChangeSkill(mOwner, running);
    }

    /// <summary>Uses the quick-close skill to cover the last stretch to a monster ahead.</summary>
    public void CheckQuickClose()
    {
        if (_quickCloseDistance <= 0 || mOwner?.Trans == null || mOwner.mRideCtrl?.IsRiding() == true)
            return;

        var instance = InstanceManager.Instance;
        var isAuto = instance.IsAutoFighting;
        if (!(isAuto || IsOutsideAttackWalk) || instance.IsInBreakingAutoFight)
            return;
        if (!isAuto)
            IsOutsideAttackWalk = false;
        if (mOwner.CurSelectActor is not { Trans: { } target } foe || !foe.IsMonster())
            return;

        if ((target.Position - mOwner.Trans.Position).Flat().Length() > _quickCloseDistance)
        {
            _isQuickCloseArmed |= isAuto;
            return;
        }

        var isAhead = Vector3.Dot(mOwner.ForwardDir, target.Position.Flat() - (mOwner.ActorTrans ?? mOwner.Trans).Position) > 0;
        var skillId = SkillManager.Instance.QuickCloseSkillId;
        if (isAhead && (_isQuickCloseArmed || !isAuto) && mOwner.GetSelfSkill(skillId)?.IsInCD() == false)
            CloseQuickly(mOwner, skillId, isAuto);
    }

    private void UpdateQuickClose()
    {
        var now = Application.Clock.RealTime;
        if (now - _lastQuickCloseCheck <= QuickCloseCheckSeconds)
            return;
        _lastQuickCloseCheck = now;
        CheckQuickClose();
    }

    /// <summary>Casts the quick-close skill. Auto-fight pauses until that skill ends.</summary>
    private void CloseQuickly(Actor owner, uint skillId, bool isAuto)
    {
        var instance = InstanceManager.Instance;
        _isQuickCloseArmed = false;
        if (isAuto)
            instance.IsAutoFighting = false;
        else
            owner.GetCurSkill()?.Interrupt();

        if (Attack(skillId))
            instance.IsAutoFightingBeforeQuickClose |= isAuto;
        else if (isAuto)
            instance.IsAutoFighting = true;
    }

    /// <summary>Queues a skill. Only the player may replace a skill that is already queued.</summary>
    private bool Queue(Skill running, Skill skill, bool byAi)
    {
        if (!running.IsCanCacheNext() || (byAi && _nextSkill != NoSkill) || (_isLocalPlayer && GameInput.Instance.IsInput))
            return false;

        _nextSkill = skill.SkillID;
        OnAttackSuccess(skill.SkillID);
        return true;
    }

    private bool ContinueCombo(Actor owner, Skill running)
    {
        var step = (running.CurIndex + 1) % running.GetSkillActionCount();
        if (!IsSkillCanCast(running, step))
        {
            _nextSkill = NoSkill;
            return false;
        }
        if (TakeAim(running, step, isQueued: true, out var target) != Aim.Ready)
            return false;

        _nextSkill = NoSkill;
        if (!owner.Attack(running.SkillID))
            return false;
        AttackAction(step, target);
        return true;
    }

    private bool ChangeSkill(Actor owner, Skill running)
    {
        var id = _nextSkill;
        if (owner.GetSelfSkill(id) is not { } skill || !IsSkillCanCast(skill, 0))
            return false;

        var aim = TakeAim(skill, 0, isQueued: true, out var target);
        if (aim == Aim.NoTarget)
            _nextSkill = NoSkill;
        if (aim != Aim.Ready || !MayAttack(owner, id))
            return false;

        running.Interrupt();
        LastSkillID = id;
        if (!owner.Attack(id))
            return false;
        _nextSkill = NoSkill;
        AttackAction(0, target);
        return true;
    }
}
