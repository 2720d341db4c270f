using ClientEventType.wui;
using Hearth;

namespace zr.ui.wui;

/// <summary>Owns every window of the game: opens and closes them by name.</summary>
/// <remarks>A window goes from loading to shown, then between shown and closed, until it was closed for long enough.</remarks>
[ScriptVisible]
public partial class UIManager : Singleton<UIManager>
{
    /// <summary>For scripts.</summary>
    [ScriptVisible]
    public enum RefreshOrder
    {
        All,
        Normal,
        Pop,
    }

    public const string PresetPath = "Assets/Res/L_UI/Widget/Preset/";
    public const string DynamicPath = "Assets/Res/L_UI/Widget/Dynamic/";

    /// <summary>Set while the player goes back to an earlier window.</summary>
    public static bool IsPopBackWin;

    /// <summary>Every window that was created and not yet destroyed.</summary>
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

    /// <summary>None until the interface root has started.</summary>
    public UIMainCtrl? MainCtrl { get; set; }

    public UICacheManager UICache => _cache ??= new UICacheManager(UICacheManager.RootName);

    /// <summary>The modal window that is up.</summary>
    public UIBaseWindow? ModalWindow { get; set; }

    /// <summary>The registry itself.</summary>
    public OrderedDictionary<string, UIBaseWindow> AllWindow => _windows;

    /// <summary>For scripts.</summary>
    public int MaxDepth => 200;

    /// <summary>The window while it is shown.</summary>
    public UIBaseWindow? GetWindow(string name) => GetExistingWindow(name) is { IsShow: true } window ? window : null;

    /// <summary>The window, shown or not.</summary>
    public UIBaseWindow? GetExistingWindow(string name) => _windows.GetValueOrDefault(name);

    /// <summary>Windows of a layer that are shown or still loading.</summary>
    public List<UIBaseWindow> GetNeedCloseSystemWindowsByType(UIType uiType) =>
        [.. _windows.Values.Where(window => window.WindowType == uiType && (window.IsShow || !window.IsLoadDone))];

    public List<UIBaseWindow> GetStateIsShowWindowByWindowType(UIType uiType, bool isShow) =>
        [.. _windows.Values.Where(window => window.WindowType == uiType && window.IsShow == isShow)];

    public bool IsLuaScriptExist(string lua_script) => LuaScriptMgr.Instance.IsLuaScriptExist(lua_script);

    /// <summary>Each frame of the game.</summary>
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

    /// <summary>The player goes back to the login, or comes back after a lost connection.</summary>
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

    /// <summary>Parts that are scripts have no step of their own here.</summary>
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
