/*
 * Keeps the options by number in _options and exchanges them with the server. Defaults from Reset,
 * server values from OnPlayerSettingsChanged and the player's own changes from Change all pass
 * through Take, which also derives _drugRatio from the percentage. Options for single kinds of
 * drop go to TakePickSetting instead. The code that drinks, buys and picks up drops reads the
 * results.
 */
using Hearth;
using Net;

namespace zr;

/// <summary>Whether auto-fight roams around its starting point or holds its position.</summary>
public enum EHookRangeType { InRange = 0, FixedPos = 1 }

/// <summary>The player's options for auto-fight; the server keeps them as numbered settings.</summary>
[ScriptVisible]
public partial class HookSettingManager : Singleton<HookSettingManager>
{
    private const float Percent = 100;

    /// <summary>
    /// An option that has not been taken yet reads as 0, which means off, or InRange for the range.
    /// </summary>
    private readonly Dictionary<Option, uint> _options = [];

    private enum Option : uint
    {
        DrugPercent = 1000,
        Range = 1002,
        BuyDrug = 1003,
        Swallow = 1004,
        Revive = 1005,
        SellGoods = 1006,

        /// <summary>Each kind of drop also has its own option, at this number plus the kind's id.</summary>
        PickDrop = 1200,
    }

    /// <summary>Below this share of his health the player drinks; 0 for never.</summary>
    public float UseHPDrugHPRatio
    {
        get => _drugRatio;
        set
        {
            // The cast drops the fraction, so 0.455 is sent as 45. Change also sets _drugRatio to
            // that whole percentage, so the exact share has to be assigned after it.
            Change(Option.DrugPercent, (uint)(value * Percent));

            // The exact share applies until the server answers; the option holds whole percents only.
            _drugRatio = value;
        }
    }

    /// <summary>Stored, but never used.</summary>
    public float UseMPDrugMPRatio { get; set; }

    public EHookRangeType RangeType { get => (EHookRangeType)_options.GetValueOrDefault(Option.Range); set => Change(Option.Range, (uint)value); }
    public bool AutoBuyDrug { get => IsOn(Option.BuyDrug); set => Change(Option.BuyDrug, value); }
    public bool AutoSwallow { get => IsOn(Option.Swallow); set => Change(Option.Swallow, value); }
    public bool AutoRevive { get => IsOn(Option.Revive); set => Change(Option.Revive, value); }
    public bool AutoPickDrop { get => IsOn(Option.PickDrop); set => Change(Option.PickDrop, value); }

    public bool AutoSellGoods
    {
        get => IsOn(Option.SellGoods);
        set
        {
            // Stored before the event is fired, so a listener that reads the option finds it on.
            Change(Option.SellGoods, value);
            if (value)
                ClientEventMgr.Fire(ClientEvent.CE_CHECK_ALL_GOODS_AUTO_SELL);
        }
    }

    public void RegisterMessages()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_SETTING_CHANGED, OnPlayerSettingsChanged);
        events.SubscribeClientEvent(ClientEvent.CE_MALL_RECV_SHOP_GOODS, OnMallRecvShopGoods);
        events.SubscribeClientEvent(ClientEvent.CE_NORMAL_BAG_UPDATE, OnBagUpdate);
        events.SubscribeClientEvent(ClientEvent.CE_SWITCHINSTANCE, OnSwitchInstance);
        Game.Instance.On<S2CPlayerHangSettle>(OnHangSettle);
    }

    /// <summary>Restores the table's defaults; the server's values follow.</summary>
    public void Reset()
    {
        // Uses Take and not Change, so restoring the defaults sends no setting to the server. Rows
        // whose id is not an Option are skipped.
        foreach (var row in Rows("data_persional_default"))
            Take((Option)DBTextResource.ParseUI(row["id"]), DBTextResource.ParseUI(row["default"]));
        ResetDrugs();
    }

    private static List<Dictionary<string, string>> Rows(string table) => DBManager.Instance.QuerySqliteTable<string>(GlobalConfig.DBFile, table);

    private static void OnHangSettle(S2CPlayerHangSettle reward) =>
        ClientEventMgr.Instance.PostEvent(ClientEvent.CE_SETTING_OFFLINE_REWARD, new CEventBaseArgs(reward));

    private void OnPlayerSettingsChanged(CEventBaseArgs? args)
    {
        var isAnyOurs = false;
        // The |= evaluates its right side even after a match, so the remaining settings are still
        // applied. Number 1200 is itself an Option; 1203 is not, so it falls to TakePickSetting
        // and switches kind 3.
        foreach (var setting in GlobalSettings.Instance.PlayerSettings ?? [])
            isAnyOurs |= Take((Option)setting.type, setting.value) || TakePickSetting(setting.type, setting.value != 0);
        if (isAnyOurs)
            ClientEventMgr.Fire(ClientEvent.CE_SETTING_HOOK_CHANGED);
    }

    private bool Take(Option option, uint value)
    {
        // Refuses numbers that are not options, such as 1001, so the caller can offer them to the
        // drop kinds.
        if (!Enum.IsDefined(option))
            return false;

        _options[option] = value;
        if (option == Option.DrugPercent)
            _drugRatio = value / Percent;
        return true;
    }

    private bool IsOn(Option option) => _options.GetValueOrDefault(option) != 0;

    private void Change(Option option, bool isOn) => Change(option, isOn ? 1u : 0);

    /// <summary>
    /// Applies the value here before the server answers, so the next read already sees it.
    /// </summary>
    private void Change(Option option, uint value)
    {
        Take(option, value);
        GlobalSettings.Instance.ChangePlayerSetting((uint)option, value);
    }
}
