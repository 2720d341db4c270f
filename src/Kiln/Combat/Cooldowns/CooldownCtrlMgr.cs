using Hearth;

namespace zr;

/// <summary>Hands out cooldown controllers; the local player keeps his from scene to scene.</summary>
[ScriptVisible]
public class CooldownCtrlMgr : Singleton<CooldownCtrlMgr>
{
    private CooldownCtrl? _localPlayers;

    public CooldownCtrl? GetNewCoolDown(Actor? owner)
    {
        if (owner == null)
            return null;
        if (!owner.IsLocalPlayer)
            return new CooldownCtrl(owner);

        if (_localPlayers == null || StartsAfresh())
            _localPlayers = new CooldownCtrl(owner);
        _localPlayers.SetOwner(owner);
        return _localPlayers;
    }

    public void RecyleCooldown(CooldownCtrl? ctrl)
    {
        if (ctrl?.Owner != null)
            ctrl.Destroy();
    }

    public bool IsSecretArea(uint sceneId) =>
        DBManager.Instance.GetDB<DBInstance>()?.GetInstanceInfo(sceneId)
            is { mWarType: GameConst.WAR_TYPE_DUNGEON, mWarSubType: GameConst.WAR_SUBTYPE_SECRET_AREA };

    /// <summary>Whether cooldowns are cleared: on the way into or out of a secret area, and in instances whose rules demand it.</summary>
    private bool StartsAfresh()
    {
        var (from, to) = (SceneHelp.Instance.PreSceneID, SceneHelp.Instance.CurSceneID);
        return (from != to && (IsSecretArea(from) || IsSecretArea(to)))
            || InstanceManager.Instance.Rules is { m_ClearCd: true };
    }
}
