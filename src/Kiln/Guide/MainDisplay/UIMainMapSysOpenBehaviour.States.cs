/*
 * Sets the state of the main display's system buttons, first in bulk and then one by one as events
 * arrive. Listen runs once from InitBehaviour and subscribes the handlers. EnableBehaviour calls
 * InitSysBtnState for each area, which works out the states afresh. Later open, close and activity
 * events go through Switch, which changes a single button and lays out its parent again. Handlers
 * that test IsEnable can drop events while the display is hidden, because the next
 * EnableBehaviour(true) recomputes the states.
 */
using System.Numerics;
using Hearth;
using static zr.DBSysConfig;
using SysState = UISysConfigBtn.SysState;

namespace zr.ui.wui;

/// <summary>Keeps each button hidden, locked or open, as its systems require.</summary>
public partial class UIMainMapSysOpenBehaviour
{
    /// <summary>Red points of the two fold buttons; they matter only while their areas are folded.</summary>
    private SceneObject? _bottomFoldPoint;
    private SceneObject? _topFoldPoint;

    /// <summary>
    /// A live view of the top right area's buttons. The indexer throws if AddArea has not yet made
    /// that area.
    /// </summary>
    private IEnumerable<UISysConfigBtn> TopRightButtons => _areas[ESysBtnPos.SYS_TRBTN_POS].Buttons.Values;

    /// <summary>
    /// The first matching test wins. A shielded id is hidden even if its system is open. Otherwise
    /// one system that wants the button is enough: if two systems share button 7 and one of them is
    /// open, button 7 opens. What is left is locked or hidden, as its owner's flags say.
    /// </summary>
    public void InitSysBtnState(List<SysConfig> systems, Dictionary<uint, UISysConfigBtn> buttons)
    {
        foreach (var (id, button) in buttons)
        {
            // Without an owner the button cannot give way or be locked. A league button that gives
            // way skips the open branch even when its system is open.
            var owner = DBSysConfig.Instance?.GetFirstMainId(id);
            var givesWay = owner is not null && UIGuildLeagueSysBtn.IsLeague(owner.Id) && UIGuildLeagueSysBtn.IsPreviewOn;
            if (AuditManager.Instance.ContainShieldSId(id))
                button.SetSysBtnState(SysState.NotOpen);
            else if (!givesWay && systems.Exists(system => system.MainMapSysBtnId == id && WantsButton(system)))
                Open(button);
            else
                button.SetSysBtnState(owner is { InitNeedShow: true, HideBtnWhenActNotOpen: false } ? SysState.NotOpenLock : SysState.NotOpen);
        }
    }

    public void OnNewWaitingSysEvent(CEventBaseArgs? args)
    {
        if (IsEnable)
            TryToStartToPlayWaitingBtn();
    }

    public void OnSysRealOpen(CEventBaseArgs? args)
    {
        // A resting system may be reported open before its activity runs. Its button then keeps
        // its state until OnActivityStateChange opens it.
        if (IsEnable && args?.arg is SysConfig system && !IsResting(system))
            Switch(system, true);
    }

    public void OnSysRealClose(CEventBaseArgs? args)
    {
        if (IsEnable && args?.arg is SysConfig system)
            Switch(system, false);
    }

    public void OnActivityStateChange(CEventBaseArgs? args)
    {
        // Both conditions are read anew, so the event needs to carry just the id. When an activity
        // stops, a system with HideBtnWhenActNotOpen loses its button, while an open one without
        // that flag keeps it.
        if (IsEnable && Systems.GetSysConfigById(args.AsId()) is { } system)
            Switch(system, Systems.CheckSysHasOpenIgnoreActivity(system.Id) && !IsResting(system));
    }

    /// <summary>The event says whether the lower area is unfolded.</summary>
    public void OnClickPackUpBtn(CEventBaseArgs? args)
    {
        if (IsEnable && args?.arg is bool isUnfolded)
            _bottomFoldPoint.SetShown(!isUnfolded);
    }

    /// <summary>The event says whether the upper area is folded.</summary>
    public void OnMainmapTRSysBtnChange(CEventBaseArgs? args)
    {
        if (IsEnable && args?.arg is bool isFolded)
            _topFoldPoint.SetShown(isFolded);
    }

    public void OnSysOpenListUpdate(CEventBaseArgs? args)
    {
        // Runs the whole enabling again: it stops a running ceremony, recomputes the buttons in
        // all areas and announces systems that still wait.
        if (IsEnable)
            EnableBehaviour(true);
    }

    public void OnNetReconnect(CEventBaseArgs? args)
    {
        if (!IsEnable)
            return;
        // A reconnect repairs layouts and folds here, but leaves the button states alone.
        foreach (var area in _areas.Values.Where(area => area.Pos != ESysBtnPos.SYS_TL_POS))
            area.Root?.Rect?.RebuildLayout();
        foreach (var button in TopRightButtons)
        {
            // Buttons with another fix type, or without a red point, stay folded as they are.
            if (button.m_FixedPos == UISysConfigBtn.FixType.FIX_WHEN_REDPOINT && button.IsRedPointShow())
                UndoFold(button);
        }
    }

    public void OnNewRedpointShow(CEventBaseArgs? args)
    {
        // Works while the display is hidden too, since InitSysBtnState does not undo folds. Ids
        // from other areas are not found and change nothing.
        if (_areas[ESysBtnPos.SYS_TRBTN_POS].Buttons.TryGetValue(args.AsId(), out var button))
            UndoFold(button);
    }

    /// <summary>
    /// Call it after the areas are added, because handlers such as OnNewRedpointShow index them
    /// directly. DestroyBehaviour clears the subscriptions.
    /// </summary>
    private void Listen()
    {
        _bottomFoldPoint = Window?.FindChild("BLPackUpBtnRedPoint");
        _topFoldPoint = Window?.FindChild("TRPackUpBtnRedPoint");
        _bottomFoldPoint.SetShown(true);
        _topFoldPoint.SetShown(true);

        // The last three events end what some systems wait for, such as the presentation of a new mount.
        _events.Add(
            OnNewWaitingSysEvent, ClientEvent.CE_NEW_WAITING_SYS, ClientEvent.CE_MOUNT_EXCHANGE_FIRST_GETING_NEW_MOUNT_ID,
            ClientEvent.CE_TRANSFER_FINISH_SHOW_SUC, ClientEvent.CE_GOD_WARE_ANI_FINISH);
        _events.Add(OnSysRealOpen, ClientEvent.CE_SYS_OPEN);
        _events.Add(OnSysRealClose, ClientEvent.CE_SYS_BTN_CLOSE);
        _events.Add(OnSysClose, ClientEvent.CE_SYS_CLOSE);
        _events.Add(OnClickPackUpBtn, ClientEvent.CE_MAINMAP_CLICK_BL_PACKUP_BTN);
        _events.Add(OnMainmapTRSysBtnChange, ClientEvent.CE_MAINMAP_SWTICH_TR_SYSBTN);
        _events.Add(OnSysOpenListUpdate, ClientEvent.CE_SYS_CONFIG_INIT);
        _events.Add(OnNetReconnect, ClientEvent.CE_NET_RECONNECT);
        _events.Add(OnActivityStateChange, ClientEvent.CE_ACTIVITY_STATE_CHANGED, ClientEvent.CE_UPDATE_SYS_SHOW_CHANGE);
        _events.Add(OnNewRedpointShow, ClientEvent.CE_NEW_REDPOINT_SHOW);
        _events.Add(OnFinishSwitchScene, ClientEvent.CE_FINISH_SWITCHSCENE);
    }

    /// <summary>Whether the system is open, and neither waits for its activity nor is replaced by a later system.</summary>
    private static bool WantsButton(SysConfig system) =>
        system.IsOpened && !IsResting(system) && (system.SysIdClosePresent == 0 || !Systems.CheckSysHasOpened(system.SysIdClosePresent));

    /// <summary>True if the button shows only during its activity, and the activity is not running.</summary>
    private static bool IsResting(SysConfig system) =>
        system.HideBtnWhenActNotOpen && !ActivityHelper.GetActivityInfo<bool>(system.Id, "IsOpen");

    private void Switch(SysConfig system, bool isOpen)
    {
        // Systems without a button end here, so callers need not check for one.
        if (GetConfingBtn(system) is not { } button)
            return;
        if (isOpen)
            Open(button);
        else
            button.SetSysBtnState(SysState.NotOpen);
        // Showing or hiding a button changes the room its neighbours have. A button found through
        // TargetNode lies outside the areas, so it has no root here and no layout is rebuilt.
        GetBtnRoot(system)?.RebuildLayout();
    }

    private static void Open(UISysConfigBtn button)
    {
        button.IsDynamicShow = true;
        button.SetSysBtnState(SysState.Open);
    }

    /// <summary>
    /// Brings a folded button back into view by restoring its alpha and setting its tween position
    /// to zero. Without a Btn or a TweenPosition, just the alpha is restored.
    /// </summary>
    private static void UndoFold(UISysConfigBtn button)
    {
        button.ResetAlpha();
        button.Btn?.GetComponent<TweenPosition>()?.value = Vector3.Zero;
    }
}
