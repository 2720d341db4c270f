using Hearth;

namespace zr.ui.wui;

/// <summary>Functions that all code of the interface shares; most answer questions about a window by its name.</summary>
[ScriptVisible]
public static partial class UIHelper
{
    /// <summary>Never counted as a sub window, since all windows share the blur.</summary>
    private const string BlurWindow = "UIBlurWindow";

    /// <summary>Windows whose sub windows are already known.</summary>
    private static readonly HashSet<string> _readWindows = [];
    private static readonly Dictionary<string, HashSet<string>> _parents = [];
    private static List<string>? _independentWindows;

    static UIHelper() => Kiln.Singletons.Register(() =>
    {
        _readWindows.Clear();
        _parents.Clear();
        _independentWindows = null;
    });

    public static bool GetSupportBack(string name) => RowOf(name)?.support_back ?? false;

    public static bool CheckWindowIsModalByName(string name) => RowOf(name)?.is_modal ?? false;

    public static UIType GetUITypeByWindowName(string name) => (UIType)(RowOf(name)?.ui_type ?? (byte)UIType.Hud);

    public static UIOpenType GetUIOpenTypeByWindowName(string name) => (UIOpenType)(RowOf(name)?.open_type ?? 0);

    public static bool IsBanBackLastPanelByWindowName(string name) => RowOf(name)?.ban_back_last_panel ?? false;

    public static bool IsBanSubWindowWhenBack(string name) => RowOf(name)?.ban_sub_window_when_back ?? false;

    public static string GetLuaWindowPath(string name) => RowOf(name)?.lua_path ?? "";

    /// <summary>-1 if the table lacks the window.</summary>
    public static int GetWindowPatchId(string name) => RowOf(name)?.patch_id ?? -1;

    /// <summary>Windows that open together with the named one.</summary>
    public static List<string> GetWindowInitOpenSubWin(string name)
    {
        if (RowOf(name) is not { } row)
            return [];
        if (_readWindows.Add(name))
        {
            foreach (var sub in SplitNames(row.sub_panels))
                AddParent(sub, name);
        }
        return SplitNames(row.init_open_panels);
    }

    /// <summary>Whether the window is a sub window of at most one other, among the windows read so far.</summary>
    public static bool IsUniqueWin(string name) => !_parents.TryGetValue(name, out var parents) || parents.Count < 2;

    /// <summary>Whether the window stays open beside others, and is transparent while another system window is shown.</summary>
    public static bool IsIndependentSysWindow(string name) =>
        (_independentWindows ??= GameConstHelper.GetStringList("GAME_INDEPENDENT_SYS_WINDOWS")).Contains(name);

    /// <summary>Hides the independent windows when a system window opens, and shows them when the last one closes.</summary>
    /// <param name="alpha">0 when a window opens, 1 when one closes.</param>
    /// <param name="wndName">The window that opens or closes.</param>
    public static void UpdateIndependentSysWndCanvasAlpha(int alpha, string wndName)
    {
        var windows = UIManager.Instance;
        foreach (var name in _independentWindows ?? [])
        {
            if (windows.GetWindow(name) is not { } window)
                continue;
            if (alpha < 1 && (name != wndName || windows.IsFalseShowSysWnd(name)))
                window.SetCanvasAlpha(0);
            else if (alpha >= 1 && !windows.ExistenceOnDisplaySysWnd())
                window.SetCanvasAlpha(1);
        }
    }

    /// <summary>Creates the loading window from the object in the interface root.</summary>
    public static void InitLoginAllUI()
    {
        var windows = UIManager.Instance;
        if (windows.MainCtrl?.LoadingRoot is not { } root)
        {
            GameDebug.LogError("Login All UI Error!");
            return;
        }
        windows.LoadingWindow = new UILoadingWindow { mUIObject = root.Find(nameof(UILoadingWindow))?.SceneObject };
        windows.LoadingWindow.InitData();
    }

    /// <summary>Names from a cell such as "[UIBagWindow,UIGoodsTipsWindow]".</summary>
    internal static List<string> SplitNames(string text) =>
        [.. text.Replace("[", "").Replace("]", "").Split(',', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>The script module of a window or a window's part.</summary>
    internal static string ModuleName(string luaPath, string name) =>
        luaPath.Length > 0 ? $"newUI.{luaPath}.{name}" : "newUI." + name;

    private static DBUIManager.UIInfo? RowOf(string name) => DBUIManager.Instance?.GetData(name);

    private static void AddParent(string sub, string parent)
    {
        if (sub == BlurWindow)
            return;
        if (!_parents.TryGetValue(sub, out var parents))
            _parents.Add(sub, parents = []);
        parents.Add(parent);
    }
}
