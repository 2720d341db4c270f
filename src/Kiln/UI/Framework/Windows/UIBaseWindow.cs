using Hearth;

namespace zr.ui.wui;

/// <summary>Base of every window: what the window manager needs to load, show, close and destroy it.</summary>
[ScriptVisible]
public partial class UIBaseWindow
{
    /// <summary>A sub window that was open when its window closed.</summary>
    [ScriptVisible]
    public class BackupWin
    {
        public string WinName = "";
        public object?[]? ShowParam;
    }

    /// <summary>The last opening was that of a system; the two below belong to it.</summary>
    public bool IsSystemWindow;

    /// <summary>That opening moved the main display away.</summary>
    public bool IsMainmapSwitch;

    /// <summary>Kept by scripts for opening the window again.</summary>
    public object? SubSystemInfo;

    /// <summary>Seconds since the start of the program; -1 while shown and before the first closing.</summary>
    public float WindowCloseTime = -1;

    /// <summary>Named parts of the window, in the order in which they were added.</summary>
    public readonly OrderedDictionary<string, IUIBehaviour> Behaviours = [];

    public string mWndName;

    /// <summary>The window's name, unless a window sets another in its constructor.</summary>
    public string mTemplateName;

    /// <summary>Root of the template; none until it is loaded.</summary>
    public SceneObject? mUIObject;

    public bool IsLoadDone;

    /// <summary>Stays loaded however long it is closed.</summary>
    public bool IsGlobal;

    public bool IsShow;
    public UIType WindowType;

    /// <summary>What the last request to show it came with.</summary>
    public object?[]? ShowParam;

    /// <summary>Windows that close together with this one.</summary>
    public List<string> SubWindow = [];

    /// <summary>Windows that open together with this one.</summary>
    public List<string> InitOpenWindows = [];

    /// <summary>Those of the sub windows that the last closing found open.</summary>
    public List<BackupWin> BackupOpenSubWindows = [];

    public WinowState WinState;

    /// <summary>For scripts; each showing clears it.</summary>
    public bool IsBackMainMapOpen;

    /// <summary>For scripts.</summary>
    public string UpdateParam = "";

    /// <summary>Put on the window by the interface root, from tables.</summary>
    public SceneObject? MoneyBarObj;
    public SceneObject? ProbabilityBtnObj;
    public SceneObject? RefundBtnObj;
    public SceneObject? QuickJumpObj;

    /// <summary>First show parameter for which they were made.</summary>
    public string Param1_str = "";

    /// <summary>Reference width of the template against that of the largest templates, 1920.</summary>
    public float CurrencyScale = 1;

    /// <summary>None for a window that the table does not know.</summary>
    public DBUIManager.UIInfo? mInfo;

    /// <summary>For compiled windows, which are called like their class.</summary>
    public UIBaseWindow() : this("")
    {
    }

    /// <param name="winName">Empty = that of the class.</param>
    public UIBaseWindow(string winName)
    {
        mWndName = mTemplateName = winName.Length > 0 ? winName : GetType().Name;
        LoadDB();
    }

    /// <summary>Seconds that the closed window is kept.</summary>
    public float DestroyDelayTime => mInfo?.destroy_delay_time ?? DBUIManager.UsualDelay;

    /// <summary>1: showing it closes the small windows that lie over others.</summary>
    public byte mCloseWinsType => mInfo?.close_wins_type_when_show ?? 0;

    /// <summary>After a lost connection: 0 leaves it alone, 1 closes it, any other shows it again if it is a hidden system window.</summary>
    public byte ReconnectHandle => mInfo?.reconnect_handle ?? 0;

    /// <summary>1 if the back key closes it.</summary>
    public byte ReturnHandle => mInfo?.return_handle ?? 0;

    public bool StayWhenSwitchPlaneInstance => mInfo?.stay_when_switch_plane_instance ?? false;

    public bool IsModal => mInfo?.is_modal ?? false;

    public string LuaPath => mInfo?.lua_path ?? "";

    private protected static UIManager Manager => UIManager.Instance;

    public void SetShowParam(object?[]? param) => ShowParam = param;

    /// <summary>The window opens with these when the player comes back to it.</summary>
    public void SetStackParam(object?[]? param) => UINavgationCtrl.Instance.SetStackParam(mWndName, param);

    /// <summary>Takes over the window's row of the table.</summary>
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
