using System.Numerics;
using Hearth;
using static zr.BattleStatusType;

namespace zr;

/// <summary>The battle states that buffs give an actor, and what they forbid. A state ends with the last buff that holds it, or by a reset.</summary>
[ScriptVisible]
public class BattleStateBehavior(Actor owner) : IActorBehavior(owner)
{
    private const BattleStatusType Hindrances =
        BATTLE_STATUS_TYPE_SMoveDisable | BATTLE_STATUS_TYPE_BLIND | BATTLE_STATUS_TYPE_CHAOS | BATTLE_STATUS_TYPE_BLIND2
        | BATTLE_STATUS_TYPE_BLINDNESSNE_EFF;

    /// <summary>How each state begins and ends, in the order in which changes are applied.</summary>
    private static readonly (BattleStatusType State, Action<Actor> Enter, Action<Actor> Exit)[] _changes =
    [
        (BATTLE_STATUS_TYPE_DIZZY, actor => actor.EnterDizzyState(), actor => actor.ExitDizzyState()),
        (BATTLE_STATUS_TYPE_CHAOS, actor => actor.EnterChaosState(), actor => actor.ExitChaosState()),
        (BATTLE_STATUS_TYPE_INVISIBLE, actor => SetSeen(actor, false), actor => SetSeen(actor, true)),
        (BATTLE_STATUS_TYPE_SUPER, actor => actor.EnterSuperState(), actor => actor.ExitSuperState()),
        (BATTLE_STATUS_TYPE_HOLD, actor => actor.EnterHoldState(), actor => actor.ExitHoldState()),
        (BATTLE_STATUS_TYPE_WARPS, actor => actor.EnterWrapState(), actor => actor.ExitWrapState()),
    ];

    private readonly byte[] _holders = new byte[Buff.BattleStateCount];
    private BattleStatusType _states;
    private BattleStatusType _applied;
    private bool _isFrozen;
    private bool _wasAutoFighting;

    public bool IsActorInvisiable => HasBattleState(BATTLE_STATUS_TYPE_INVISIBLE);

    public bool IsNoStrike => HasBattleState(BATTLE_STATUS_TYPE_NOSTRIKE);

    public bool IsActorBeattackDisable => HasBattleState(BATTLE_STATUS_TYPE_SBeattackDisable);

    public bool IsFreezeState => HasBattleState(BATTLE_STATUS_TYPE_FREEZE);

    public bool IsMoveDisable => HasBattleState(BATTLE_STATUS_TYPE_SMoveDisable) && !IsMonster;

    /// <summary>Whether a state keeps the actor from walking. Still true after the state's end, until the actor reacts to it and stands up.</summary>
    internal bool EndsWalks =>
        _isFrozen || ((_states | _applied) & (BATTLE_STATUS_TYPE_SMoveDisable | BATTLE_STATUS_TYPE_CHAOS)) != 0;

    /// <summary>True for all monsters except those that the local player has summoned.</summary>
    public bool IsMonster => mOwner is Monster { BeSummonedType: not Monster.BeSummonType.BE_SUMMON_BY_PLAYER };

    /// <summary>Whether the actor has any of these states.</summary>
    public bool HasBattleState(BattleStatusType state) => (_states & state) != 0;

    public bool IsInDeBuffBattleState() => HasBattleState(Hindrances);

    public bool IsAttackDisable(uint skillId)
    {
        if (_states == 0 || IsMonster)
            return false;
        if (HasBattleState(BATTLE_STATUS_TYPE_SAttakcDisableBase))
            return true;
        return Fight.SkillRow(skillId) is { } row
            && (HasBattleState(BATTLE_STATUS_TYPE_BLIND) || (!row.IsPg && HasBattleState(BATTLE_STATUS_TYPE_BLIND2)));
    }

    public void AddBattleState(BattleStatusType state)
    {
        if (mOwner == null || !TryIndex(state, out var index))
            return;
        if (_holders[index] < byte.MaxValue)
            _holders[index]++;
        _states |= state;
    }

    public void RemoveBattleState(BattleStatusType state)
    {
        if (!TryIndex(state, out var index))
            return;
        if (_holders[index] > 0)
            _holders[index]--;
        if (_holders[index] == 0)
            ResetBattleState(state);
    }

    /// <summary>Clears the states, whichever buffs hold them.</summary>
    public void ResetBattleState(BattleStatusType state) => _states &= ~state;

    public void Reset()
    {
        _states = 0;
        Array.Clear(_holders);
        UpdateBattleState();
    }

    /// <summary>Lets the actor react to states that have begun or ended, once it has a model and, for a freeze, has landed.</summary>
    public void UpdateBattleState()
    {
        if ((_states == _applied && _isFrozen == IsFreezeState) || mOwner?.GetModel() == null)
            return;

        var (actor, changed) = (mOwner, _states ^ _applied);
        _applied = _states;
        foreach (var (state, enter, exit) in _changes)
        {
            if ((changed & state) != 0)
                (HasBattleState(state) ? enter : exit)(actor);
        }
        if ((changed & BATTLE_STATUS_TYPE_BLINDNESSNE_EFF) != 0 && actor.IsLocalPlayer)
            SuspendAutoFight(HasBattleState(BATTLE_STATUS_TYPE_BLINDNESSNE_EFF));

        if (_isFrozen == IsFreezeState || !actor.IsGrounded())
            return;
        _isFrozen = IsFreezeState;
        if (_isFrozen)
            actor.EnterFreezeState();
        else
            actor.ExitFreezeState();
    }

    /// <summary>Shows or hides the actor. The local player still sees himself, faintly.</summary>
    private static void SetSeen(Actor actor, bool isSeen)
    {
        const float Faint = 0.4f;

        if (actor.IsLocalPlayer)
            actor.Alpha = isSeen ? 1 : Faint;
        else
            actor.mVisibleCtrl?.SetActorVisible(isSeen, false, false, VisiblePriority.BUFF_STATE);
    }

    /// <summary>Finds the index of a state; several at once count as the highest of them.</summary>
    private static bool TryIndex(BattleStatusType state, out int index)
    {
        index = BitOperations.Log2((uint)state);
        if (index >= Buff.BattleStateCount)
            GameDebug.LogError("角色状态数值溢出 : " + state);
        return index < Buff.BattleStateCount;
    }

    private void SuspendAutoFight(bool isSuspended)
    {
        if (isSuspended)
            _wasAutoFighting = InstanceManager.Instance.IsAutoFighting;
        InstanceManager.Instance.SetOnHook(!isSuspended && _wasAutoFighting);
    }
}
