using Hearth;
using Net;

namespace zr;

public partial class BuffCtrl
{
    /// <summary>The server's notice of a buff; its duration is in milliseconds.</summary>
    [ScriptVisible]
    public record BuffMsgInfo(
        bool isLocalPlayerMsg, uint ori_id, uint act_id, uint buff_id, ulong expire, uint layer, uint no_tips, uint replace_val);

    /// <summary>Values of no_tips; all others show no tip.</summary>
    private const uint TipWhenNew = 0;
    private const uint TipAlways = 2;

    /// <summary>Seconds for which a tip waits for the local player's first actor.</summary>
    private const float TipPatience = 5;

    /// <summary>When the notices arrived whose tips are still to be shown, by buff id.</summary>
    private static readonly Dictionary<uint, float> _owedTips = [];

    /// <summary>The first notice of each current buff.</summary>
    private readonly Dictionary<uint, BuffMsgInfo> _sources = [];

    static BuffCtrl() => Kiln.Singletons.Register(_owedTips.Clear);

    public static void RegisterAllMessage()
    {
        Game.Instance.On<S2CPlayerBuffAdd>(OnOwnBuff);
        Game.Instance.On<S2CNwarBuffAdd>(OnUnitBuff);
        Game.Instance.On<S2CNwarBuffDel>(HandleNotifyDeleteBuff);
    }

    public static void HandleNotifyAddBuff(BuffMsgInfo notice)
    {
        var isLocal = ActorHelper.IsLocalPlayer(notice.act_id);
        if (isLocal && !notice.isLocalPlayerMsg)
            return;

        if (Fight.Unit(notice.act_id) is { } carrier)
        {
            carrier.BuffCtrl?.Take(notice);
            return;
        }

        if (isLocal && notice.no_tips == TipAlways)
            _owedTips[notice.buff_id] = Application.Clock.RealTime;
        if (WaitingBuffs(notice.act_id) is not { } waiting)
        {
            InstanceHelper.GetWildUnit(notice.act_id)?.TakeBuff(notice.buff_id, notice.expire);
            return;
        }

        waiting.Add(new LeaveBuff
        {
            id = notice.buff_id,
            time = notice.expire,
            layer = notice.layer,
            no_tips = notice.no_tips,
            replace_value = notice.replace_val,
        });
    }

    public static void HandleNotifyDeleteBuff(S2CNwarBuffDel notice)
    {
        if (Fight.Unit(notice.act_id) is { } carrier)
        {
            carrier.BuffCtrl?.DelBuff(notice.buff_id);
            return;
        }

        if (WaitingBuffs(notice.act_id) is { } waiting && waiting.Find(buff => buff.id == notice.buff_id) is { } first)
            waiting.Remove(first);
        InstanceHelper.GetWildUnit(notice.act_id)?.LoseBuff(notice.buff_id);
    }

    /// <summary>The notice that says who caused the buff.</summary>
    public BuffMsgInfo? GetBuffSourceInfo(uint buffId) => _sources.GetValueOrDefault(buffId);

    /// <summary>Adds a buff. The local player is shown its tip if no_tips allows it.</summary>
    public void AddBuff_out(uint buffId, float lifeTime, uint layer, uint no_tips, uint replaceValue)
    {
        var isNew = !HasActive(buffId);
        if (AddBuff(buffId, lifeTime, layer, replaceValue) == null || mOwner is not { IsLocalPlayer: true })
            return;

        var isOwed = SceneHelp.Instance.PreSceneID == 0 && _owedTips.Remove(buffId, out var since)
            && Application.Clock.RealTime < since + TipPatience;
        if (isOwed || no_tips == TipAlways || (no_tips == TipWhenNew && isNew))
            mOwner.ShowBuffTip(buffId);
    }

    /// <summary>The record of a unit whose actor is still to be created.</summary>
    internal static UnitCacheInfo? QueuedUnit(uint id) => ActorManager.Instance?.GetUnitCacheInfo(new UnitID { obj_idx = id });

    /// <summary>The list in which the buffs of a player or monster wait for its actor.</summary>
    private static List<LeaveBuff>? WaitingBuffs(uint id) => QueuedUnit(id) switch
    {
        { CacheType: UnitCacheInfo.EType.ET_Create, UnitType: EUnitType.UNITTYPE_PLAYER, AOIPlayer: { } player } => player.leave_buff_id_list ??= [],
        { CacheType: UnitCacheInfo.EType.ET_Create, UnitType: EUnitType.UNITTYPE_MONSTER, AOIMonster: { } monster } =>
            monster.leave_buff_id_list ??= [],
        _ => null,
    };

    private static void OnOwnBuff(S2CPlayerBuffAdd m) =>
        HandleNotifyAddBuff(new BuffMsgInfo(true, m.ori_id, m.act_id, m.buff_id, m.expire, m.layer, m.no_tips, m.replace_val));

    private static void OnUnitBuff(S2CNwarBuffAdd m) =>
        HandleNotifyAddBuff(new BuffMsgInfo(false, m.ori_id, m.act_id, m.buff_id, m.expire, m.layer, m.no_tips, m.replace_val));

    private void Take(BuffMsgInfo notice)
    {
        AddBuff_out(notice.buff_id, notice.expire * 0.001f, notice.layer, notice.no_tips, notice.replace_val);
        if (CheckHasBuff(notice.buff_id))
            _sources.TryAdd(notice.buff_id, notice);
    }
}
