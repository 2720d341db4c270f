/*
 * Keeps the player's amounts of money, some kinds in fields and the others in MoneyData. The
 * server sends new totals, not differences: OnMoney compares each with the old amount, stores it,
 * and may show a tip about the gain. GetMoneyByConst and SetMoney must agree on which kinds have a
 * field, because the gain is worked out from what the first returns. The static methods find a
 * kind's number, name or icon.
 */
using Net;

namespace zr;

/// <summary>All kinds of money, and the tips about changes.</summary>
public partial class LocalPlayerManager
{
    public uint Coin, BindCoin, Diamond, BindDiamond, SoulCream, SoulHolyWater;

    /// <summary>Seconds for which the role may keep fighting while its player is away.</summary>
    public uint HangTime;

    /// <summary>Scores for scripts, which set and read them.</summary>
    public uint GuildMoney, BfireScore, RaceScore, ActivityScore;

    /// <summary>Amounts of the kinds of money that have no field of their own.</summary>
    public Dictionary<ushort, uint> MoneyData = [];

    /// <summary>
    /// The text must equal the constant's name exactly, including case. Any other text gives 0.
    /// </summary>
    public static int GetMoneyTypeByString(string type) => type switch
    {
        nameof(GameConst.MONEY_COIN) => GameConst.MONEY_COIN,
        nameof(GameConst.MONEY_COIN_BIND) => GameConst.MONEY_COIN_BIND,
        nameof(GameConst.MONEY_COIN_ANY) => GameConst.MONEY_COIN_ANY,
        nameof(GameConst.MONEY_DIAMOND) => GameConst.MONEY_DIAMOND,
        nameof(GameConst.MONEY_DIAMOND_BIND) => GameConst.MONEY_DIAMOND_BIND,
        nameof(GameConst.MONEY_DIAMOND_ANY) => GameConst.MONEY_DIAMOND_ANY,
        nameof(GameConst.MONEY_HANG_TIME) => GameConst.MONEY_HANG_TIME,
        nameof(GameConst.MONEY_HONOR) => GameConst.MONEY_HONOR,
        _ => 0,
    };

    /// <summary>
    /// A missing table, row or icon gives an empty string.
    /// </summary>
    public static string GetMoneySpriteName(int moneyType) =>
        DBManager.Instance.GetDB<DBCurrencyInfo>()?.GetOneInfo(moneyType)?.CurrencyIcon ?? "";

    public static string GetMoneySpriteName(string type) => GetMoneySpriteName(GetMoneyTypeByString(type));

    public static string GetMoneyNameByConst(uint moneyType) => GoodsHelper.GetGoodsOriginalNameByTypeId(moneyType);

    /// <summary>
    /// The two "any" kinds are sums, added as ulong and capped at the largest uint: 4,000,000,000
    /// and 1,000,000,000 give 4,294,967,295 instead of wrapping round. A kind never received gives
    /// 0.
    /// </summary>
    public uint GetMoneyByConst(uint moneyType) => moneyType switch
    {
        GameConst.MONEY_COIN => Coin,
        GameConst.MONEY_COIN_BIND => BindCoin,
        GameConst.MONEY_COIN_ANY => uint.CreateSaturating((ulong)Coin + BindCoin),
        GameConst.MONEY_DIAMOND => Diamond,
        GameConst.MONEY_DIAMOND_BIND => BindDiamond,
        GameConst.MONEY_DIAMOND_ANY => uint.CreateSaturating((ulong)Diamond + BindDiamond),
        GameConst.MONEY_SOUL_CREAM => SoulCream,
        GameConst.MONEY_HANG_TIME => HangTime,
        GameConst.MONEY_SOUL_HOLY_WATER => SoulHolyWater,
        _ => MoneyData.GetValueOrDefault((ushort)moneyType),
    };

    /// <summary>
    /// Runs on a reconnect too. The next total then counts wholly as gain: 500 coins after a reset
    /// are a gain of 500.
    /// </summary>
    private void ResetMoney()
    {
        Coin = BindCoin = Diamond = BindDiamond = SoulCream = SoulHolyWater = HangTime = 0;
        GuildMoney = BfireScore = RaceScore = ActivityScore = 0;
        MoneyData.Clear();
    }

    private void OnMoney(S2CMoney message)
    {
        var hasChanged = false;
        foreach (var entry in message.info)
        {
            // Must be worked out before SetMoney overwrites the old amount. As a long it can be
            // negative: from 100 to 40 is -60.
            var gain = (long)entry.num - GetMoneyByConst(entry.money_type);
            // Stored even when nothing has changed, so that a kind without a field gets its key in
            // MoneyData.
            SetMoney(entry.money_type, entry.num);
            if (gain == 0)
                continue;
            hasChanged = true;
            if (entry.money_type == GameConst.MONEY_HANG_TIME)
                ClientEventMgr.Fire(ClientEvent.CE_OFFLINE_HANGE_TIME_UPDATE);
            // No tips are shown until all systems are ready, but the amounts are stored and the
            // events fired regardless.
            if (Game.Instance.AllSystemInited && TipFor(entry.money_type, gain, message.op) is { Length: > 0 } tip)
                UINotice.Instance.ShowMessage(tip);
        }

        // One event covers the whole message, however many kinds have changed.
        if (hasChanged)
            ClientEventMgr.Fire(ClientEvent.CE_MONEY_UPDATE);
    }

    private void SetMoney(uint type, uint amount)
    {
        switch (type)
        {
            case GameConst.MONEY_COIN: Coin = amount; break;
            case GameConst.MONEY_COIN_BIND: BindCoin = amount; break;
            case GameConst.MONEY_DIAMOND: Diamond = amount; break;
            case GameConst.MONEY_DIAMOND_BIND: BindDiamond = amount; break;
            case GameConst.MONEY_SOUL_CREAM: SoulCream = amount; break;
            case GameConst.MONEY_HANG_TIME: HangTime = amount; break;
            case GameConst.MONEY_SOUL_HOLY_WATER: SoulHolyWater = amount; break;
            // The key is cast to ushort, as it is in GetMoneyByConst and TipFor, so that all three
            // reach the same entry.
            default: MoneyData[(ushort)type] = amount; break;
        }
    }

    /// <summary>
    /// Gives null when there is nothing to tell. It relies on SetMoney having run, since a key in
    /// MoneyData marks a kind without a field.
    /// </summary>
    private string? TipFor(uint type, long gain, uint operation)
    {
        if (type == GameConst.MONEY_HANG_TIME)
        {
            // Hanging time is told for losses as well as gains, whatever the operation. A change
            // of -90 uses the text for a loss with 90 seconds.
            var text = gain < 0 ? TextHelper.GetConstText("BAG_LOST_HANG_TIME") : TextHelper.GetConstText("BAG_GET_HANG_TIME");
            return string.Format(text, CommonTool.SecondsToStr_2(int.CreateSaturating(Math.Abs(gain))));
        }

        // A kind in MoneyData is told if its table row says so, and a missing row means no. Of the
        // kinds with a field, bound coins are left out.
        var isTold = MoneyData.ContainsKey((ushort)type)
            ? DBMoney.Instance.GetMoneyInfo(type) is { show_get: true }
            : type != GameConst.MONEY_COIN_BIND;
        // Losses give no tip here, nor do gains whose operation asks for none.
        return gain > 0 && isTold && operation != GameConst.MONEY_OPERATE_NO_TIP
            ? string.Format(TextHelper.GetConstText("BAG_GET_GOODS"), GoodsHelper.GetGoodsNameByTypeId_blackBkg(type), gain)
            : null;
    }
}
