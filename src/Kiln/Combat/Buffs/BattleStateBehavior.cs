using Hearth;

namespace zr;

/// <summary>The battle states of an actor. Not built yet.</summary>
[ScriptVisible]
public class BattleStateBehavior(Actor owner) : IActorBehavior(owner)
{
    public bool IsActorInvisiable => false;

    public bool IsNoStrike => false;

    public bool IsActorBeattackDisable => false;

    public bool IsFreezeState => false;

    public bool IsMoveDisable => false;

    public bool HasBattleState(BattleStatusType state) => false;

    public bool IsInDeBuffBattleState() => false;

    public bool IsAttackDisable(uint skillId) => false;

    public void AddBattleState(BattleStatusType state)
    {
    }

    public void RemoveBattleState(BattleStatusType state)
    {
    }

    public void ResetBattleState(BattleStatusType state)
    {
    }

    public void UpdateBattleState()
    {
    }

    public void Reset()
    {
    }
}
