using Hearth;

namespace zr.ui.wui;

/// <summary>The steps of a window's life, all called by the window manager.</summary>
public partial class UIBaseWindow
{
    /// <summary>Small windows that lie over others.</summary>
    private static readonly string[] _overlaid = ["UIGoodsTipsWindow", "UIEquipmentTipsWindow", "UINumericKeyboardWindow", "UILessGoldTipsWindow"];

    /// <summary>The window was closed, or waits unseen: the next showing must place it.</summary>
    private bool _mustPlace;

    public virtual void Show()
    {
        IsShow = true;
        if (_mustPlace)
            PlaceInLayer();
        foreach (var part in Parts())
        {
            if (!part.isInit)
                part.InitBehaviour();
            part.EnableBehaviour(true);
        }

        IsBackMainMapOpen = false;
        if (Manager.IsBackMainMapShowWin == mWndName)
            Manager.IsBackMainMapShowWin = "";
        ResetUI();
        WindowCloseTime = -1;
        _mustPlace = true;
        if (mCloseWinsType == 1)
        {
            foreach (var window in _overlaid)
                Manager.CloseWindow(window);
        }

        ClientEventMgr.Instance.FireEvent(ClientEvent.SHOW_WIN, new CEventBaseArgs(mWndName));
    }

    /// <summary>Finds the widgets, once the template is loaded.</summary>
    public virtual void InitUI()
    {
    }

    /// <summary>Takes the loaded template into use.</summary>
    public virtual void InitData()
    {
        IsLoadDone = true;
        WinState = WinowState.ResLoadDone;
        _canvas = GetObjectCanvas();
        PlaceInLayer();
        InitUI();
        HideShieldedWidgets();
    }

    /// <summary>Fills the window, at each showing.</summary>
    public virtual void ResetUI()
    {
        if (mUIObject.IsAlive() && !_openSound.IsAlive())
            _openSound = mUIObject.GetComponent<OpenUISound>();
        if (_openSound?.audioClip is { } sound)
            AudioManager.Instance.PlayAudio(sound, false, null);
    }

    /// <summary>After the window was hidden.</summary>
    public virtual void HideUI()
    {
    }

    /// <summary>Lets go of what <see cref="InitUI"/> took.</summary>
    public virtual void UnInitUI() => IsLoadDone = false;

    public virtual void Close()
    {
        if (!IsShow)
            return;
        IsShow = false;
        if (IsModal)
            Manager.ModalWindow = null;
        foreach (var part in Parts())
            part.EnableBehaviour(false);

        FoldLists();
        ReleaseKeyboard();
        SetCanvasAlpha(1);
        _directLayerIndex = -1;
        SetUIActive(false);
        HideUI();
        WindowCloseTime = Application.Clock.RealTime;
        Manager.RemoveWindowDynOrder(this);
    }

    /// <summary>Escape was pressed, and no window above wanted the key.</summary>
    /// <returns>True when this one has used it up; otherwise its row says whether it closes.</returns>
    public virtual bool TakeEscape() => FoldLists();

    /// <summary>Ends the window; its template's object is destroyed by the caller.</summary>
    public virtual void Destroy()
    {
        if (IsShow)
            Manager.CloseWindow(mWndName);
        Manager.RemoveWindowDynOrder(this);
        IsShow = false;
        foreach (var part in Parts())
            part.DestroyBehaviour();
        Behaviours.Clear();
        UnInitUI();
        BackupOpenSubWindows.Clear();
        FreeAllItemSceneObj();
        FreeAllCircleItemSceneObj();
        DestroyAllTemplates();
    }

    /// <summary>A window that finished loading while it may not be shown.</summary>
    internal void WaitUnseen()
    {
        SetUIActive(false);
        _mustPlace = true;
    }

    /// <summary>Closes the drop-down lists that are open inside the window.</summary>
    /// <returns>False when there was none.</returns>
    private bool FoldLists()
    {
        var wasOpen = false;
        foreach (var list in mUIObject.IsAlive() ? mUIObject.GetComponentsInChildren<Dropdown>() : [])
        {
            wasOpen |= list.IsOpen;
            list.Close();
        }
        return wasOpen;
    }

    /// <summary>A closed window is only out of sight: a field in it would go on taking what is typed.</summary>
    private void ReleaseKeyboard()
    {
        if (mUIObject.IsAlive() && EventSystem.Current is { Selected: { } selected } events
            && selected.IsAlive() && selected.Transform.IsBelow(mUIObject.Transform))
            events.Selected = null;
    }

    /// <summary>A copy, since parts may add others.</summary>
    private IUIBehaviour[] Parts() => Behaviours.Count == 0 ? [] : [.. Behaviours.Values];

    private void HideShieldedWidgets()
    {
        if (DBWidgetShield.Instance?.GetAllWidget(mWndName) is not { } widgets || !mUIObject.IsAlive())
            return;
        var audit = AuditManager.Instance;
        foreach (var widget in widgets)
        {
            var isHidden = audit.AuditAndIOS() ? !widget.is_audit || audit.ContainShieldWId(widget.id) : !widget.is_audit;
            if (isHidden)
                mUIObject.Transform.Find(widget.path)?.SceneObject.SetActive(false);
        }
    }
}
