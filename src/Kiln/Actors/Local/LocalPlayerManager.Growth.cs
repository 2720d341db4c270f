using System.Globalization;
using Net;
using zr.ui.wui;

namespace zr;

/// <summary>Experience and levels, and the queue of changes of battle power to be shown.</summary>
public partial class LocalPlayerManager
{
    private const string FightRankWindow = "UIFightRankWindow";

    /// <summary>Gained experience is added up only to this level, far above any real one: each search for a missing level takes time.</summary>
    private const uint HighestLevel = 2000;

    /// <summary>Experience within the current level, and the amount that completes it.</summary>
    public ulong Exp, ExpMax;

    /// <summary>Whether no level has arrived since the reset. The first one is not a level-up.</summary>
    public bool IsFirstCallBackExp = true;

    private readonly Queue<long> _battlePowerGains = [];

    public ulong GetExp() => Exp;

    public ulong GetMaxExp()
    {
        GetExpMax();
        return ExpMax;
    }

    /// <summary>Updates <see cref="ExpMax"/>; a level without a row leaves it unchanged.</summary>
    public void GetExpMax() => ExpMax = DBLevelExp.Instance?.GetLevelInfo(Level)?.Exp ?? ExpMax;

    public ulong GetAddExp(uint old_level, ulong old_exp, uint new_level, ulong new_exp)
    {
        if (new_level <= old_level)
            return new_level == old_level && new_exp > old_exp ? new_exp - old_exp : 0;

        var gain = new_exp;
        for (var level = old_level; level < Math.Min(new_level, HighestLevel); level++)
        {
            var whole = DBLevelExp.Instance?.GetLevelInfo(level)?.Exp ?? 0;
            gain += level == old_level ? whole - Math.Min(old_exp, whole) : whole;
        }

        return gain;
    }

    /// <summary>Queues a change of battle power to be shown; a loss only if other changes are queued or shown.</summary>
    public void TryShowFightRankAnim(long add_num)
    {
        var isShown = UIManager.Instance.GetWindow(FightRankWindow) is not null;
        if (add_num < 1 && !isShown && _battlePowerGains.Count == 0)
            return;
        _battlePowerGains.Enqueue(add_num);
        if (!isShown)
            UIManager.Instance.ShowWindow(FightRankWindow);
    }

    public int GetFightRankCount() => _battlePowerGains.Count;

    public long GetNextFightRankNum() => _battlePowerGains.TryPeek(out var gain) ? gain : 0;

    public void RemoveNextFightRankNum() => _battlePowerGains.TryDequeue(out _);

    public long PopAllFightRankNum()
    {
        var sum = _battlePowerGains.Sum();
        ClearFightRank();
        return sum;
    }

    public void ClearFightRank() => _battlePowerGains.Clear();

    private void OnExperience(S2CPlayerLvExp message)
    {
        var isFirst = IsFirstCallBackExp;
        IsFirstCallBackExp = false;
        var gain = GetAddExp(Level, Exp, message.level, message.exp);
        var isNewLevel = Level != message.level;
        if (isNewLevel)
            TakeLevel(message.level, isFirst);
        else if (isFirst)
            GetExpMax();
        ClientEventMgr.Fire(ClientEvent.CE_CHECK_MINIPACK);
        if (gain != 0)
            ShowGain(gain, message, isFirst);

        Exp = message.exp;
        if (Player is { } player)
            ShowDataOn(player);
        if (!isNewLevel || isFirst)
            return;
        ClientEventMgr.Fire(ClientEvent.CE_ACTOR_LEVEL_UPDATE);
        SDKControler.getSDKControler().sendRoleInfo2SDK(SDKControler.RoleLevelUp);
    }

    private void TakeLevel(uint level, bool isFirst)
    {
        (LocalActorAttribute.FormerLevel, LocalActorAttribute.Level) = (Level, level);
        GlobalConfig.Instance.LoginInfo.Level = level.ToString(CultureInfo.InvariantCulture);
        GetExpMax();
        if (!isFirst)
            ControlServerLogHelper.Instance.PostRoleInfo();
        HookSettingManager.Instance.UpdateAutoBuyDrugGoodsId();
    }

    private static void ShowGain(ulong gain, S2CPlayerLvExp message, bool isFirst)
    {
        var bonus = message.extra_rate == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"(+{message.extra_rate / 100f:0}%)");
        // The first message after a reset tells all that the player has ever gained.
        if (!isFirst)
            Player?.ShowDamageEffect(FightEffectHelp.FightEffectType.AddExp, 0, (long)gain, false, bonus);
        ClientEventMgr.Fire(ClientEvent.CE_LOCALPLAYER_EXP_ADDED, new CEventObjectArgs([gain, message.reason]));
    }
}
