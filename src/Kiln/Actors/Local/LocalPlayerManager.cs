using System.Numerics;
using Hearth;
using Net;

namespace zr;

/// <summary>The local player's data, which outlasts his actors: each scene creates a new actor.</summary>
[ScriptVisible]
public partial class LocalPlayerManager : Singleton<LocalPlayerManager>
{
    public ActorAttributeData LocalActorAttribute = new();
    public uint WorldLevel, LimitLevel, HiBreak;
    public uint ReaminLvPoint;
    public int DodgeCount;

    /// <summary>The player's rotation when he left the last scene. An instance that shares its engine scene with others restores it.</summary>
    public Quaternion BornRotation = Quaternion.Identity;

    /// <summary>Kept for scripts. An instance that is ready sets the first to false and the second to true.</summary>
    public bool m_isFirstLoadingScene, m_canShowBuffTips = true;

    private List<PkgKvMin> _fury = [];
    private bool _isInBattle;

    public uint Level => LocalActorAttribute.Level;

    public uint FormerLevel => LocalActorAttribute.FormerLevel;

    public uint GuildID
    {
        get => LocalActorAttribute.GuildId;
        set
        {
            if (value == GuildID)
                return;
            LocalActorAttribute.GuildId = value;
            Player?.ActorAttribute.GuildId = value;
            ClientEventMgr.Fire(ClientEvent.CE_GUILD_CHANGED_ID_IN_SCENE);
        }
    }

    public string GuildName
    {
        get => LocalActorAttribute.GuildName;
        set => LocalActorAttribute.GuildName = value;
    }

    public bool InBallteStatus
    {
        get => _isInBattle;
        set
        {
            if (value == _isInBattle)
                return;
            _isInBattle = value;
            ClientEventMgr.FireWith(ClientEvent.CE_BATTLESTATUS_CHANGE, value);
        }
    }

    /// <summary>The player's actor in this scene.</summary>
    private static Player? Player => Game.Instance.GetLocalPlayer() as Player;

    private static uint Uuid => Game.Instance.LocalPlayerID.obj_idx;

    public void InitAttribute(uint type_id, string name)
    {
        LocalActorAttribute.InitAttributeData(type_id);
        LocalActorAttribute.Name = name;
    }

    public void Reset(bool is_reconnect)
    {
        var old = LocalActorAttribute;
        LocalActorAttribute = new ActorAttributeData();
        // The actor stays in view, and the server tells life and energy only when the player is back on a map.
        if (is_reconnect)
            (LocalActorAttribute.HP, LocalActorAttribute.MP) = (old.HP, old.MP);
        Exp = ExpMax = 0;
        WorldLevel = LimitLevel = HiBreak = ReaminLvPoint = _mountId = 0;
        _lastBattlePower = _lastHp = _lastHpMax = 0;
        ClearFightRank();
        (IsFirstCallBackExp, _isInBattle, BornRotation) = (true, false, Quaternion.Identity);
        ResetMoney();
        _fury.Clear();
        MainPetExSkills.Clear();
        if (is_reconnect)
            return;

        (m_isFirstLoadingScene, m_canShowBuffTips) = (false, true);
        FristGetNewMountId = 0;
        _knowsWhetherMountsOpened = _haveMountsOpened = false;
        Player?.CDCtrl?.ClearCDCache();
    }

    public void OnDestroyScene() =>
        BornRotation = Player?.GetModelParent() is { } figure && !SceneHelp.Instance.IsKungfuInstance
            ? figure.Transform.Rotation
            : Quaternion.Identity;

    public uint GetFuryBySkillHole(uint holeId)
    {
        foreach (var entry in _fury)
        {
            if (entry.k == holeId)
                return entry.v;
        }

        return 0;
    }
}
