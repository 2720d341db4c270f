using Hearth;
using static zr.GameConst;

namespace zr;

public partial class PKModeManagerEx
{
    /// <summary>Players who have hurt the local player, with the real time of their last blow.</summary>
    private readonly Dictionary<uint, float> _enemies = [];

    /// <summary>The game time of the last tip about each attacker.</summary>
    private readonly Dictionary<uint, float> _attackTips = [];

    private int _attackTipSeconds;
    private uint _enemySeconds;
    private uint _battleSeconds;
    private float _lastBattleTime;

    /// <summary>Whether the local player is fighting another player; every blow restarts its time.</summary>
    public bool IsPVPBattleState
    {
        get;
        set
        {
            if (value)
                _lastBattleTime = Application.Clock.RealTime;
            if (field == value)
                return;
            field = value;
            ClientEventMgr.FireWith(ClientEvent.CE_LOCAL_PLAYER_EXCHANGE_PVP_STATE, value);
        }
    }

    /// <summary>Whether players show their health bars.</summary>
    public bool ShowPVPBlood
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var player in Players)
                player.UpdatePVPBlood();
        }
    }

    public void UpdatePVPBattleState()
    {
        if (IsPVPBattleState && Application.Clock.RealTime > _lastBattleTime + _battleSeconds)
            IsPVPBattleState = false;
    }

    public void AddOneEnemy(UnitID? id)
    {
        if (id == null)
            return;

        var isFirst = _enemies.Count == 0;
        _enemies[id.obj_idx] = Application.Clock.RealTime;
        if (isFirst)
            RefreshPVPVisible();
        else if (Fight.Unit(id.obj_idx) is Player enemy)
            enemy.OpenPVPBlood = true;
    }

    public void DelOneEmey(UnitID? id)
    {
        if (id != null)
            Forgive(id.obj_idx);
    }

    public void UpdateEnemyList()
    {
        foreach (var (id, lastBlow) in _enemies)
        {
            if (Application.Clock.RealTime - lastBlow > _enemySeconds)
                Forgive(id);
        }
    }

    public bool IsInPVPState() => _enemies.Count > 0;

    public bool GetShowPVPBlood() => PKMode != PK_MODE_PEACE || IsInPVPState();

    public void RefreshPVPVisible() => ShowPVPBlood = GetShowPVPBlood();

    /// <summary>In peace mode, only the local player and his attackers show a bar.</summary>
    public bool CanShowPVPBlood(Actor? actor) =>
        ShowPVPBlood && actor != null && actor.IsPlayer()
        && (actor.IsLocalPlayer || PKMode != PK_MODE_PEACE || _enemies.ContainsKey(actor.UID.obj_idx));

    /// <summary>Whether the player may travel; refused during a fight with other players.</summary>
    public bool TryToOtherDungeonScene()
    {
        if (SceneHelp.IsReEnterScene || !(IsInPVPState() || IsPVPBattleState))
            return true;
        UINotice.Tip("SKILL_CANNT_FLY_IN_PVP_BATTLE");
        return false;
    }

    /// <summary>Warns a peaceful player on an ordinary map that another player is attacking him.</summary>
    public void TryShowHostileAttackTips(bool isPlayer, uint obj_idx, string name)
    {
        if (!isPlayer || Fight.LocalPlayer?.NameColor != NAME_COLOR_WHITE || ScenePKType != SCENE_PK_COMMON || IsInPKArea || IsInSafeArea)
            return;

        ClientEventMgr.FireWith(ClientEvent.EC_ACTOR_ADD_UNDER_ATTACK, obj_idx);
        var now = Application.Clock.Time;
        if (_attackTips.TryGetValue(obj_idx, out var last) && now - last < _attackTipSeconds)
            return;
        ShowMessage(string.Format(TextHelper.GetConstText("LOCALPLAYER_BE_ATTACKED"), name));
        _attackTips[obj_idx] = now;
    }

    private void Forgive(uint id)
    {
        if (!_enemies.Remove(id))
            return;
        if (_enemies.Count == 0)
            RefreshPVPVisible();
        else
            (Fight.Unit(id) as Player)?.UpdatePVPBlood();
    }
}
