using Hearth;

namespace zr.ui.wui;

/// <summary>The steps of a window's life, all called by the window manager.</summary>
public partial class UIBaseWindow
{
    /// <summary>Small windows that lie over others.</summary>
    private static readonly string[] _overlaid = ["UIGoodsTipsWindow", "UIEquipmentTipsWindow", "UINumericKeyboardWindow", "UILessGoldTipsWindow"];

    private bool _wasShown;

    public virtual void Show()
    {
        IsShow = true;
        if (_wasShown)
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
        _wasShown = true;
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
        if (!_wasShown)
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

        SetCanvasAlpha(1);
        _directLayerIndex = -1;
        SetUIActive(false);
        HideUI();
        WindowCloseTime = Application.Clock.RealTime;
        Manager.RemoveWindowDynOrder(this);
    }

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
        _wasShown = true;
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
