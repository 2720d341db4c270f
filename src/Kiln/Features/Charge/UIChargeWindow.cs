/*
 * Shows the offers as clones of one template and keeps them up to date. InitUI makes the entries
 * and subscribes to changes, ResetUI refreshes them and starts the timer, HideUI stops the timer,
 * and UnInitUI drops handlers, entries and subscription. The event and the timer both lead to
 * OnChargeInfoUpdate, which refills the entries through FillEntries and SetPayItemInfo. A click
 * passes through OnClickPayButton to ChargeManager.Pay.
 */
using System.Numerics;
using Hearth;
using Timer = Utils.Timer;

namespace zr.ui.wui;

/// <summary>Lists what can be bought for money, and starts a purchase when an entry is clicked.</summary>
[ScriptVisible]
public partial class UIChargeWindow : UIBaseWindow
{
    private const float WaitSeconds = 2;
    private const float MillisecondsInSecond = 1000;

    private static readonly Vector3 _rightPanelInKorea = new(83, -128, 0), _rightPanelElsewhere = new(-110, -128, 0);

    /// <summary>
    /// Keeps each item beside its clone, so that a refill can look up the item's counts and write
    /// them to the right entry.
    /// </summary>
    private readonly List<(DBPay.PayItemInfo Item, SceneObject Entry)> _entries = [];
    private RectTransform? _content;

    public UIChargeWindow() => mTemplateName = SDKHelper.GetTemplateName(mWndName, false);

    /// <summary>Runs out just after midnight, when the box can be collected again.</summary>
    public Timer? WaitTimer { get; private set; }

    private static ChargeManager Charges => ChargeManager.Instance;

    public override void InitUI()
    {
        base.InitUI();
        _content = FindChild<RectTransform>("PayContent");
        FindChild("RightPanel")?.Transform.LocalPosition = Const.Region == RegionType.KOREA ? _rightPanelInKorea : _rightPanelElsewhere;
        if (DBManager.Instance.GetDB<DBPay>() is not { } offers)
            return;

        // Emptied first, so that building the window again does not list items twice.
        _entries.Clear();
        if (FindChild("PayItemTemplate") is { } template)
            MakeEntries(template, offers.PayItemList);
        AddBehaviour("UIChargeWindowBehaviour");
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CHARGEINFO_UPDATE, OnChargeInfoUpdate);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        Charges.SetOpenState();
        OnChargeInfoUpdate(null);
        UpdateTime();
        // Comes after the entries are filled, since filling shows and hides parts of them.
        _content?.RebuildLayout();
    }

    public override void HideUI()
    {
        ClearTime();
        base.HideUI();
    }

    public override void UnInitUI()
    {
        base.UnInitUI();
        // Runs after base.UnInitUI, so entries that are no longer alive are passed over.
        foreach (var (_, entry) in _entries.Where(pair => pair.Entry.IsAlive()))
            entry.GetComponent<Button>()?.Clicked.RemoveAll();
        _entries.Clear();
        // A delegate equals another with the same target and method, so this removes the one added
        // in InitUI. Left in place, it would go on calling a closed window.
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_CHARGEINFO_UPDATE, OnChargeInfoUpdate);
    }

    public void OnChargeInfoUpdate(CEventBaseArgs? args)
    {
        // Updates are ignored while the window is hidden; ResetUI catches up. The box does not
        // count here: one purchase of an ordinary item makes hasBoughtNothing false.
        if (IsShow)
            FillEntries(hasBoughtNothing: !_entries.Exists(pair => pair.Item.LimitGID == 0 && Charges.GetBoughtTimes(pair.Item.Id) > 0));
    }

    public void UpdateTime()
    {
        // Ends the earlier timer, so that repeated calls leave one running.
        ClearTime();
        // At 23:00:00 server time 3601 seconds remain, which makes 3,601,000 milliseconds.
        var wait = Charges.GetTodayFreshTime() * MillisecondsInSecond;
        WaitTimer = new Timer(wait, false, wait, _ => OnChargeInfoUpdate(null));
    }

    public void ClearTime()
    {
        WaitTimer?.Destroy();
        WaitTimer = null;
    }

    /// <summary>A running box cannot be bought again.</summary>
    public void OnClickPayButton(DBPay.PayItemInfo pay_info)
    {
        // Checked at the click, because the box's state may have changed since the entry was
        // filled.
        if (pay_info.LimitGID != 0 && Charges.GetLimitState() != ChargeManager.BoxAbsent)
            return;
        UIManager.Instance.ShowWaitScreen(true, WaitSeconds);
        Charges.Pay(pay_info);
    }

    /// <summary>Skips items for whose price the store has no product.</summary>
    private void MakeEntries(SceneObject template, List<DBPay.PayItemInfo> items)
    {
        // The template serves only as a pattern and stays hidden, so each clone has to be switched
        // on.
        template.SetActive(false);
        foreach (var item in items)
        {
            // Pay would give up on such an item without a request.
            if (DBManager.Instance.GetDB<DBPayProduct>()?.getProductInfo(item.RmbLow) is null)
                continue;

            var entry = EngineObject.Clone(template);
            var place = entry.Transform;
            place.SetParent(template.Transform.Parent, false);
            (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
            entry.SetActive(true);
            _entries.Add((item, entry));
        }

        // Called directly, because OnChargeInfoUpdate does nothing until the window is shown.
        FillEntries(hasBoughtNothing: false);
    }

    private void FillEntries(bool hasBoughtNothing)
    {
        foreach (var (item, entry) in _entries)
            SetPayItemInfo(entry.Transform, item, Charges.GetBoughtTimes(item.Id), Charges.GetLimitTimes(item.Id), hasBoughtNothing);
    }
}
