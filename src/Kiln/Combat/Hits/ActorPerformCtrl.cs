using Hearth;

namespace zr;

/// <summary>Paces the numbers over an actor. Not built yet.</summary>
[ScriptVisible]
public class ActorPerformCtrl(Actor? owner) : BaseCtrl(owner)
{
    public void AddDamageFlyItem(uint attacker, long value, float delay, bool critical, Damage? damage)
    {
    }

    public void ShowDamageEffect(FightEffectHelp.FightEffectType type, uint attacker, long value = 0, bool showPercent = false, string pushStr = "")
    {
    }

    public void ShowBuffTip(uint buffId)
    {
    }

    public void OnKill()
    {
    }
}
