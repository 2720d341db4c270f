using Hearth;

namespace zr;

/// <summary>The player's choice of what to hide, and which effects of other players' fights are left out.</summary>
[ScriptVisible]
public class ShieldManager : Singleton<ShieldManager>
{
    private bool _showsMonsters = true;
    private bool _showsSummons = true;

    public bool NomralMonsterVisible
    {
        get => _showsMonsters;
        set
        {
            _showsMonsters = GlobalSettings.Instance.NormalMonsterVisible = value;
            CullManager.Instance.SetMonsterVisible(value, false);
        }
    }

    public bool SummonMonsterVisible
    {
        get => _showsSummons;
        set
        {
            _showsSummons = GlobalSettings.Instance.SummonMonsterVisible = value;
            CullManager.Instance.SetMonsterVisible(value, true);
        }
    }

    public bool IsHideBulletEffect(Actor? src_actor, Actor? target_actor) => false;

    /// <summary>True for buff effects on other players and on their summoned units, or if the actor is gone.</summary>
    public bool IsHideBuffEffect(Actor? actor) =>
        actor == null || ((actor.IsPlayer() ? actor : actor.ParentActor) is { IsLocalPlayer: false } owner && owner.IsPlayer());

    /// <summary>True for hit effects if the local player is neither attacker nor target, or if either of them is gone.</summary>
    public bool IsHideBeattackEffect(Actor? src_actor, Actor? target_actor) =>
        src_actor == null || target_actor == null || (!src_actor.IsLocalPlayer && !target_actor.IsLocalPlayer);

    public void Reset() =>
        (_showsMonsters, _showsSummons) = (GlobalSettings.Instance.NormalMonsterVisible, GlobalSettings.Instance.SummonMonsterVisible);
}
