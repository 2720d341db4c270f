using Hearth;

namespace zr.ui.wui;

/// <summary>The steps of a window's life. The window manager calls them; some windows also close themselves.</summary>
public partial class UIBaseWindow
{
    /// <summary>Small windows that open over others.</summary>
    private static readonly string[] _overlaid = ["UIGoodsTipsWindow", "UIEquipmentTipsWindow", "UINumericKeyboardWindow", "UILessGoldTipsWindow"];

    /// <summary>Whether the next showing must place the window in its layer; the first showing finds it placed.</summary>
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

        ClientEventMgr.FireWith(ClientEvent.SHOW_WIN, mWndName);
    }

    /// <summary>Finds the widgets once the template is loaded.</summary>
    public virtual void InitUI()
    {
    }

    /// <summary>Starts using the loaded template.</summary>
    public virtual void InitData()
    {
        IsLoadDone = true;
        WinState = WinowState.ResLoadDone;
        _canvas = GetObjectCanvas();
        PlaceInLayer();
        InitUI();
        HideShieldedWidgets();
    }

    /// <summary>Fills the window each time it is shown.</summary>
    public virtual void ResetUI()
    {
        if (mUIObject.IsAlive() && !_openSound.IsAlive())
            _openSound = mUIObject.GetComponent<OpenUISound>();
        if (_openSound?.audioClip is { } sound)
            AudioManager.Instance.PlayAudio(sound, false, null);
    }

    /// <summary>Called after the window was hidden.</summary>
    public virtual void HideUI()
    {
    }

    /// <summary>Releases what <see cref="InitUI"/> acquired.</summary>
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

    /// <summary>Called for Escape if no window above has used the key.</summary>
    /// <returns>True if this window has used the key; otherwise its row decides whether it closes.</returns>
    public virtual bool TakeEscape() => FoldLists();

    /// <summary>Ends the window; the caller destroys the template's object.</summary>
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

    /// <summary>Hides a window that finished loading while it may not be shown.</summary>
    internal void WaitUnseen()
    {
        SetUIActive(false);
        _mustPlace = true;
    }

    /// <summary>Closes the open drop-down lists inside the window.</summary>
    /// <returns>False if none was open.</returns>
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

    /// <summary>A closed window is only out of sight: a selected field in it would still receive typed text.</summary>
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
