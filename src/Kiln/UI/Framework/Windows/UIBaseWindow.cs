using Hearth;

namespace zr.ui.wui;

/// <summary>Base class of all windows: what the window manager needs to load, show, close and destroy them.</summary>
[ScriptVisible]
public partial class UIBaseWindow
{
    /// <summary>A sub window that was open when its parent closed.</summary>
    [ScriptVisible]
    public class BackupWin
    {
        public string WinName = "";
        public object?[]? ShowParam;
    }

    /// <summary>Whether the window was last opened as a system.</summary>
    public bool IsSystemWindow;

    /// <summary>Whether the main display moved away when the window was last opened as a system.</summary>
    public bool IsMainmapSwitch;

    /// <summary>Kept by scripts, to reopen the window.</summary>
    public object? SubSystemInfo;

    /// <summary>When the window was closed, in seconds since the program's start; -1 while shown and before the first closing.</summary>
    public float WindowCloseTime = -1;

    /// <summary>Named parts of the window, in the order they were added.</summary>
    public readonly OrderedDictionary<string, IUIBehaviour> Behaviours = [];

    public string mWndName;

    /// <summary>The window's name, unless its constructor sets another.</summary>
    public string mTemplateName;

    /// <summary>Root of the template; null until it is loaded.</summary>
    public SceneObject? mUIObject;

    public bool IsLoadDone;

    /// <summary>Whether the window stays loaded however long it is closed.</summary>
    public bool IsGlobal;

    public bool IsShow;
    public UIType WindowType;

    /// <summary>Parameters of the last request to show the window.</summary>
    public object?[]? ShowParam;

    /// <summary>Windows that close together with this one.</summary>
    public List<string> SubWindow = [];

    /// <summary>Windows that open together with this one.</summary>
    public List<string> InitOpenWindows = [];

    /// <summary>Sub windows that were open at the last closing.</summary>
    public List<BackupWin> BackupOpenSubWindows = [];

    public WinowState WinState;

    /// <summary>Used by scripts; reset each time the window is shown.</summary>
    public bool IsBackMainMapOpen;

    /// <summary>Used by scripts.</summary>
    public string UpdateParam = "";

    /// <summary>Added to the window by the interface root, as tables say.</summary>
    public SceneObject? MoneyBarObj;
    public SceneObject? ProbabilityBtnObj;
    public SceneObject? RefundBtnObj;
    public SceneObject? QuickJumpObj;

    /// <summary>Text of the first show parameter when the money bar was made.</summary>
    public string Param1_str = "";

    /// <summary>Reference width of the template, relative to that of the largest templates, 1920.</summary>
    public float CurrencyScale = 1;

    /// <summary>Null if the table lacks the window.</summary>
    public DBUIManager.UIInfo? mInfo;

    /// <summary>For compiled windows, which are named after their class.</summary>
    public UIBaseWindow() : this("")
    {
    }

    /// <param name="winName">If empty, the name of the class.</param>
    public UIBaseWindow(string winName)
    {
        mWndName = mTemplateName = winName.Length > 0 ? winName : GetType().Name;
        LoadDB();
    }

    /// <summary>Seconds that the window is kept after closing.</summary>
    public float DestroyDelayTime => mInfo?.destroy_delay_time ?? DBUIManager.UsualDelay;

    /// <summary>1 if showing the window closes the small windows that lie over others.</summary>
    public byte mCloseWinsType => mInfo?.close_wins_type_when_show ?? 0;

    /// <summary>After a reconnect: 0 leaves the window alone, 1 closes it, any other value shows a hidden system window again.</summary>
    public byte ReconnectHandle => mInfo?.reconnect_handle ?? 0;

    /// <summary>1 if the back key closes the window.</summary>
    public byte ReturnHandle => mInfo?.return_handle ?? 0;

    public bool StayWhenSwitchPlaneInstance => mInfo?.stay_when_switch_plane_instance ?? false;

    public bool IsModal => mInfo?.is_modal ?? false;

    public string LuaPath => mInfo?.lua_path ?? "";

    private protected static UIManager Manager => UIManager.Instance;

    public void SetShowParam(object?[]? param) => ShowParam = param;

    /// <summary>Sets the parameters with which the window reopens when the player returns to it.</summary>
    public void SetStackParam(object?[]? param) => UINavgationCtrl.Instance.SetStackParam(mWndName, param);

    /// <summary>Reads the window's row in the table.</summary>
    public void LoadDB()
    {
        mInfo = DBUIManager.Instance?.GetData(mWndName);
        if (mInfo is null)
            return;
        IsGlobal = mInfo.is_global;
        WindowType = (UIType)mInfo.ui_type;
        SubWindow = UIHelper.SplitNames(mInfo.sub_panels);
        InitOpenWindows = UIHelper.SplitNames(mInfo.init_open_panels);
        staticLayerIndex = Manager.GetLayerInfo(WindowType)?.GetStaticLayerIndex(mInfo.static_layer_index) ?? -1;
    }
}
