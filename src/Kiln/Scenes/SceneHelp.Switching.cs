/*
 * Switches scenes in one of two ways: a full switch, where SceneLoader loads another engine scene
 * behind the loading screen, or a plane switch, where the engine's scene stays and only the
 * instance inside it changes. Either way the target is recorded first, then the interface and the
 * event listeners are told, and DestroyScene clears the old scene's actors, objects and pools
 * last. IsSwitchingScene is raised here for a full switch but not lowered here.
 */
using ClientEventType.wui;
using zr.Dungeon;
using zr.ui;
using zr.ui.wui;

namespace zr;

public partial class SceneHelp
{
    /// <summary>
    /// Only this overload sets MapInfo, so a switch by name or by row leaves the map of the last
    /// switch by id in place.
    /// </summary>
    public void SwitchScene(uint mapId, bool autoHideLoadingUI, bool willSwitchScene)
    {
        if (DBManager.Instance.GetDB<DBMap>()?.GetMapInfo(mapId) is not { } map)
        {
            GameDebug.LogError($"No scene with map id {mapId}");
            return;
        }

        MapInfo = map;
        SwitchScene(map, autoHideLoadingUI, willSwitchScene);
    }

    /// <param name="willSwitchScene">False keeps the engine's scene: only the instance inside it changes.</param>
    public void SwitchScene(DBMap.MapInfo map, bool autoHideLoadingUI, bool willSwitchScene)
    {
        // The login scene needs no switch if it is loaded, unless a switch in progress would lead away from it.
        var target = map.SceneLevelName;
        if (target == GlobalConst.LoginScene && loadedLevelName == target && !IsSwitchingScene)
        {
            UIManager.Instance.ClearUI(false);
            return;
        }

        // Both must be set before the switch starts: StartFullSwitch compares the name, and
        // SceneLoader reads name and path for its load.
        CurSceneName = target;
        CurSceneResPath = map.SceneResPath;
        // If the engine's scene stays and both instance ids are equal, the interface and events
        // are skipped, but the clean-up below still runs.
        if (willSwitchScene)
            StartFullSwitch(autoHideLoadingUI);
        else if (CurSceneID != PreSceneID)
            SwitchPlane();

        AudioManager.Instance.TransferOut();
        CollectionObjectManager.Instance.Enable = true;
        PreviewLight.CloseAllLight();
        DestroyScene(willSwitchScene);
    }

    /// <summary>Switches fully to a scene that has no map row.</summary>
    public void SwitchPreposeScene(string name, bool auto_hide_loading_ui) =>
        SwitchScene(new DBMap.MapInfo { SceneRes = name }, auto_hide_loading_ui, true);

    private void StartFullSwitch(bool autoHideLoadingUI)
    {
        var leavesWorld = CurSceneName == GlobalConst.SelectActorScene || CurSceneName == GlobalConst.LoginScene;
        UIManager.Instance.ClearUI(leavesWorld);
        ClientEventManager<UICoreEvent>.Instance.FireEvent(UICoreEvent.LEVEL_CHANGE, null);
        // Turns off the login shortcut in SwitchScene. While a switch from login to a map has only
        // begun, the loaded name is still the login scene's, and a request to go back must replace
        // that load instead of returning early.
        IsSwitchingScene = true;
        UIManager.Instance.ShowLoadingBK(true);
        AutoHideLoadingUI = autoHideLoadingUI;
        UIWidgetHelp.BlockOtherNoticeDlg = false;
        ClientEventMgr.Fire(ClientEvent.CE_SWITCH_SCENE);
        // QuadTreeSceneManager drops its timed burst on this event, so a wait begun in the old
        // scene does not carry over. A plane switch does not fire it.
        ClientEventMgr.Fire(ClientEvent.CE_START_SWITCHSCENE);
        Game.Instance.SetLoadAsyncOp(null);
        SceneLoader.Instance?.Load();
        IsLoadingQuadTreeScene = LoadQuadTreeSceneState.NoStartLoading;
    }

    private static void SwitchPlane()
    {
        UIVisibleControlComponent.UpdateVisibleState();
        UIManager.Instance.CloseWindowsWhenSwitchPlaneInstance();
        ClientEventMgr.Fire(ClientEvent.CE_SWITCH_SCENE);
        ClientEventMgr.FireWith(ClientEvent.CE_MAINMAP_SWITCH_ANIMATION, true);
        ClientEventMgr.Fire(ClientEvent.CE_START_SWITCH_PLANE_INSTANCE);
    }

    /// <summary>Clears everything that belongs to one scene.</summary>
    private void DestroyScene(bool withInterfacePool)
    {
        IsDestroyingSceneData = true;
        DialogManager.Instance.Reset();
        LocalPlayerManager.Instance.OnDestroyScene();
        if (ActorManager.Instance is { } actors)
            actors.OnDestroyScene();
        InterObjectManager.Instance.DestroyAllAndBoss();
        Game.Instance.SetLocalPlayer(null);
        CullManager.Instance.Reset();
        // The interface pool is included only in a full switch.
        if (ObjCachePoolMgr.Instance is { } pools)
            pools.OnDestroyScene(withInterfacePool);
        ObjInstHelp.Instance.ClearInstedObject();
        IsDestroyingSceneData = false;
    }
}
