/*
 * Reacts to windows opening and closing by switching their backdrops and the main display. WndShow
 * looks up the window's backdrop in the table, hides the display and draws the backdrop; WndClose
 * undoes this for the window shown last. m_WndName and m_CurRenderScene are set and cleared
 * together there, and cut-scenes use the latter to find what to pause. Backdrops must have been
 * added by AddScene before their window opens, since adding one does not draw it.
 */
using Hearth;
using zr;

/// <summary>Knows the windows' backdrops by name, and draws one while its window is open.</summary>
/// <remarks>There is no stack: when the last opened window with a backdrop closes, none is drawn.</remarks>
[ScriptVisible]
public partial class UISceneManager : zr.Singleton<UISceneManager>
{
    private const string UnknownScene = "获取场景失败！！！";

    public readonly Dictionary<string, UIScene> m_Scenes = [];

    /// <summary>The window whose backdrop is drawn.</summary>
    public string? m_WndName;

    public string? m_CurRenderScene;

    /// <summary>
    /// The events are heard only once the singleton has been created.
    /// </summary>
    public UISceneManager()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.NOTICE_UISCENE_SHOW_WIN, WndShow);
        events.SubscribeClientEvent(ClientEvent.NOTICE_UISCENE_CLOSE_WIN, WndClose);
        events.SubscribeClientEvent(ClientEvent.SHOW_PLOTANIMATION, ShowPlotAnimation);
    }

    /// <summary>The name of the window's backdrop; null if the table lacks the window.</summary>
    public static string? IsFullSceneUI(string? wndName) => DBUIManager.Instance?.GetData(wndName)?.add_ui_scene;

    /// <summary>Adds a backdrop; an existing one of the same name is kept.</summary>
    public void AddScene(string name, SceneObject? scene)
    {
        if (!scene.IsAlive())
            return;
        // A rejected duplicate gets no UIScene, so it is neither moved nor switched off here.
        if (m_Scenes.ContainsKey(name))
            GameDebug.LogError("添加重复的场景！！！" + name);
        else
            m_Scenes[name] = new UIScene(scene);
    }

    /// <summary>Does nothing: backdrops are loaded once and kept.</summary>
    public void RemoveScene(string name) { }

    public UIScene? GetUIScene(string? name) => name is null ? null : m_Scenes.GetValueOrDefault(name);

    public void OnRenderScene(string? name) => Expect(name)?.OnRender();

    public void OffRenderScene(string? name) => Expect(name)?.OffRender();

    /// <summary>
    /// Takes a window's name, unlike OnRenderScene, which takes a backdrop's.
    /// </summary>
    public bool IsRendering(string wndName)
    {
        if (GetUIScene(IsFullSceneUI(wndName)) is { } scene)
            return scene.IsRendering();
        GameDebug.LogError(UnknownScene + wndName);
        return false;
    }

    /// <summary>
    /// Asks the cameras rather than m_CurRenderScene, so a backdrop switched on directly through
    /// OnRenderScene also keeps the main display hidden.
    /// </summary>
    public bool IsHaveSceneRendering()
    {
        foreach (var scene in m_Scenes.Values)
        {
            if (scene.IsRendering())
                return true;
        }
        return false;
    }

    public bool IsHaveUISceneRendering() => IsHaveSceneRendering();

    /// <returns>The place for figures in that backdrop.</returns>
    public Transform? AddTargetToScene(UIModelWithSceneHelper helper, string? name, Transform? target) =>
        Expect(name)?.AddTarget(helper, target);

    public void RemoveTargetToScene(string? name) => Expect(name)?.RemoveTarget();

    public Camera? GetUISceneCamera(string? name) => Expect(name)?.m_SceneCamera;

    /// <summary>
    /// Builds a new dictionary on each call; a backdrop without a camera has a null entry.
    /// </summary>
    public Dictionary<string, Camera?> GetUISceneCameras() => m_Scenes.ToDictionary(pair => pair.Key, pair => pair.Value.m_SceneCamera);

    public void ResetUISceneCamera(string? name) => Expect(name)?.ResetSceneCamera();

    public void ChangeSceneSkin(uint index, string wndName) => SkinOf(wndName)?.ChangeSkin(index);

    public void ChangeSkin(SceneObject? obj, uint index) => obj?.GetComponent<SkinConfig>()?.ChangeSkin(index);

    public void ShowActorEffect(string wndName) => SkinOf(wndName)?.SetChangeParticle();

    /// <summary>The event's argument is true while a cut-scene hides the interface.</summary>
    public void ShowPlotAnimation(CEventBaseArgs? args)
    {
        // The name is kept during the cut-scene so that the backdrop can return. If its window
        // closes meanwhile, the name is null and nothing returns.
        if (args?.arg is not bool isHidden || string.IsNullOrEmpty(m_CurRenderScene))
            return;
        if (isHidden)
            OffRenderScene(m_CurRenderScene);
        else
            OnRenderScene(m_CurRenderScene);
    }

    private static bool IsNamed(string? name)
    {
        if (name is null)
            GameDebug.LogError("sceneName is null !!!");
        return name is not null;
    }

    /// <summary>
    /// Logs one error on failure: IsNamed reports a null name, this method an unknown one.
    /// GetUIScene stays silent.
    /// </summary>
    private UIScene? Expect(string? name)
    {
        var scene = GetUIScene(name);
        if (scene is null && IsNamed(name))
            GameDebug.LogError(UnknownScene + name);
        return scene;
    }

    private SkinConfig? SkinOf(string wndName) =>
        IsFullSceneUI(wndName) is var name && IsNamed(name) ? GetUIScene(name)?.m_SceneGo.GetComponent<SkinConfig>() : null;

    private void WndShow(CEventBaseArgs? args)
    {
        if (args?.arg is not string window || IsFullSceneUI(window) is not { Length: > 0 } scene)
            return;
        m_WndName = window;
        // Must come before HideHUD, which does nothing until the display has been found.
        FindHud();
        HideHUD();
        // Two windows may share a backdrop; it then stays on without being switched off and on.
        if (!string.IsNullOrEmpty(m_CurRenderScene) && m_CurRenderScene != scene)
            OffRenderScene(m_CurRenderScene);
        OnRenderScene(m_CurRenderScene = scene);
    }

    private void WndClose(CEventBaseArgs? args)
    {
        // If A opens and then B, closing A is ignored, and closing B ends the drawing without
        // going back to A's backdrop.
        if (args?.arg is not string { Length: > 0 } window || window != m_WndName)
            return;
        // Must come before ShowHUD, which refuses while a backdrop is still rendering.
        OffRenderScene(m_CurRenderScene);
        ShowHUD();
        m_WndName = m_CurRenderScene = null;
    }
}
