using Hearth;

namespace zr;

/// <summary>Who may fight whom. Not built yet.</summary>
[ScriptVisible]
public class PKModeManagerEx : Singleton<PKModeManagerEx>
{
    public uint PKMode => 1;

    public uint LocalPlayerNameColor { get; set; }

    public bool IsPVPBattleState { get; set; }

    public bool IsInSafeArea { get; set; }

    public bool IsInPKArea { get; set; }

    public bool ShowPVPBlood { get; set; }

    public bool IsInPVPState() => false;

    public bool TryToOtherDungeonScene() => true;

    public bool CanShowPVPBlood(Actor? actor) => false;

    public bool IsFriendRelation(Actor? attacker, Actor? defender) => false;

    public bool IsEnemyRelation(Actor? attacker, Actor? defender, ref bool show_tips) => false;

    public bool IsLocalPlayerCanAttackActor(Actor? actor, ref bool show_tips) => false;

    public bool IsActorCanAttackLocalPlayer(Actor? actor, ref bool show_tips) => false;

    public void AddOneEnemy(UnitID? id)
    {
    }

    public void UpdateAttack()
    {
    }

    public void UpdatePKIcons()
    {
    }

    public void UpdatePVPBattleState()
    {
    }

    public void UpdateEnemyList()
    {
    }

    public void Reset()
    {
    }
}
