using ClientEventType.wui;
using Hearth;

namespace zr.ui.wui;

/// <summary>Owns all windows of the game, and opens and closes them by name.</summary>
/// <remarks>A window loads, then alternates between shown and closed, until it has been closed long enough to be destroyed.</remarks>
[ScriptVisible]
public partial class UIManager : Singleton<UIManager>
{
    /// <summary>Used by scripts.</summary>
    [ScriptVisible]
    public enum RefreshOrder
    {
        All,
        Normal,
        Pop,
    }

    public const string PresetPath = "Assets/Res/L_UI/Widget/Preset/";
    public const string DynamicPath = "Assets/Res/L_UI/Widget/Dynamic/";

    /// <summary>Set while the player returns to an earlier window.</summary>
    public static bool IsPopBackWin;

    /// <summary>The windows that were created and not yet destroyed, except the loading window.</summary>
    private readonly OrderedDictionary<string, UIBaseWindow> _windows = [];
    private UICacheManager? _cache;

    public UIManager()
    {
        AddLayers();
        var core = ClientEventManager<UICoreEvent>.Instance;
        core.SubscribeClientEvent(UICoreEvent.UILOADDONE, OnLoaded);
        core.SubscribeClientEvent(UICoreEvent.LEVEL_CHANGE, _ => AnimHideMainMapWindow());
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_FINISH_SWITCHSCENE, OnSceneSwitched);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_FIRST_ENTER_SCENE, OnFirstSceneEntered);
    }

    /// <summary>Null until the interface root has started.</summary>
    public UIMainCtrl? MainCtrl { get; set; }

    public UICacheManager UICache => _cache ??= new UICacheManager(UICacheManager.RootName);

    /// <summary>The modal window on display, if it was loaded for this showing; otherwise null.</summary>
    public UIBaseWindow? ModalWindow { get; set; }

    public OrderedDictionary<string, UIBaseWindow> AllWindow => _windows;

    /// <summary>Used by scripts.</summary>
    public int MaxDepth => 200;

    /// <summary>The window if it is shown; otherwise null.</summary>
    public UIBaseWindow? GetWindow(string name) => GetExistingWindow(name) is { IsShow: true } window ? window : null;

    /// <summary>The window, whether or not it is shown.</summary>
    public UIBaseWindow? GetExistingWindow(string name) => _windows.GetValueOrDefault(name);

    /// <summary>Whether the window is shown, or will be once it has loaded.</summary>
    internal bool IsShownOrLoading(string name) => GetWindow(name) is not null || _loadingWindows.Contains(name) && !_closeAfterLoad.Contains(name);

    /// <summary>Windows of a layer that are shown or still loading.</summary>
    public List<UIBaseWindow> GetNeedCloseSystemWindowsByType(UIType uiType) =>
        [.. _windows.Values.Where(window => window.WindowType == uiType && (window.IsShow || !window.IsLoadDone))];

    public List<UIBaseWindow> GetStateIsShowWindowByWindowType(UIType uiType, bool isShow) =>
        [.. _windows.Values.Where(window => window.WindowType == uiType && window.IsShow == isShow)];

    public bool IsLuaScriptExist(string lua_script) => LuaScriptMgr.Instance.IsLuaScriptExist(lua_script);

    /// <summary>Updates the parts of the windows on display. Called each frame.</summary>
    public void Update()
    {
        var windows = KilnEngine.Pool<UIBaseWindow>.List.New();
        for (var i = 0; i < _windows.Count; i++)
            if (_windows.GetAt(i).Value is { IsShow: true, Behaviours.Count: > 0 } window)
                windows.Add(window);
        foreach (var window in windows)
            UpdateParts(window);
        KilnEngine.Pool<UIBaseWindow>.List.Free(windows);
        UICache.Update();
    }

    /// <summary>Called before each new session, and when the connection to the main server is lost.</summary>
    public void Reset()
    {
        UICache.Reset();
        StartSweep();
        IsBackMainMapShowWin = "";
    }

    public void Dispose()
    {
        ClearUI(false);
        _cache?.Dispose();
        _cache = null;
    }

    /// <summary>Calls a window's compiled parts. Scripted parts have no function for each frame.</summary>
    private static void UpdateParts(UIBaseWindow window)
    {
        for (var i = 0; i < window.Behaviours.Count; i++)
        {
            var part = window.Behaviours.GetAt(i).Value;
            if (part is not UILuaBehaviour)
                Guard.Run(static part => part.UpdateBehaviour(), part);
        }
    }
}
