using Hearth;

namespace zr;

/// <summary>Hands out cooldowns. Not built yet.</summary>
[ScriptVisible]
public class CooldownCtrlMgr : Singleton<CooldownCtrlMgr>
{
    public CooldownCtrl? GetNewCoolDown(Actor? owner) => owner == null ? null : new(owner);

    public void RecyleCooldown(CooldownCtrl? ctrl)
    {
    }
}
