/*
 * Runs a cut-scene from its start to its end. PlayImpl checks the director, its timeline and the
 * camera, then either refuses the cut-scene or calls Begin, which records it in mPlayingTimeline,
 * takes over camera, controls and music, and starts the director. StopImpl undoes this and then
 * tells listeners and the callback. What must be restored is kept in fields with room for a single
 * cut-scene, so one has to be stopped before another begins.
 */
using Hearth;
using zr.ui.wui;

namespace zr;

public partial class TimelineManager
{
    private bool _wasAutoFighting;
    /// <summary>
    /// The task the player was navigating to when the cut-scene began; 0 if there was none.
    /// </summary>
    private uint _interruptedTaskId;

    /// <summary>Calls the cut-scene's callback, and destroys its objects.</summary>
    private static void Refuse(TimelineInfo info, string? reason)
    {
        Call(info.FinishCallback);
        // PlayImpl gives no reason when the director is gone, because the message needs the
        // director's name.
        if (reason is not null)
            GameDebug.LogError($"Play timeline {info.Director!.Name} error, {reason}!");
        DestroyObjects(info);
    }

    private static void PauseMusic(TimelineInfo info, bool pause)
    {
        if (info.PauseMusic && !GlobalSettings.Instance.MusicMute)
            AudioManager.Instance.PauseMusic(pause);
    }

    private static void PutAway(TimelineInfo info)
    {
        var director = info.Director;
        if (!director.IsAlive())
        {
            GameDebug.LogError("Stop timeline error, Director is null!!!");
        }
        else
        {
            director.Time = director.Duration;
            // A static object has to survive, since FindTimelineSceneObject looks for it again the
            // next time.
            if (info.IsStatic)
            {
                director.Stop();
                director.SceneObject.SetActive(false);
            }
            else
            {
                EngineObject.DestroyNow(director.SceneObject);
            }
        }

        // The scenery is loaded anew for each showing, even of a static cut-scene, so it is
        // destroyed in both cases.
        EngineObject.DestroyNow(info.RelatedSceneObject);
    }

    private void PlayImpl(TimelineInfo timelineInfo)
    {
        // Done before CameraOf reads the main camera below.
        if (!timelineInfo.IsInUIScene)
            Game.Instance.SetMainCameraActive(true);
        var (director, camera) = (timelineInfo.Director, CameraOf(timelineInfo));
        if (!director.IsAlive())
            Refuse(timelineInfo, null);
        else if (director.Timeline is null)
            Refuse(timelineInfo, "playable asset is null");
        else if (camera is null)
            Refuse(timelineInfo, "main camera is null");
        else
            Begin(timelineInfo, director, camera);
    }

    private void Begin(TimelineInfo info, TimelineDirector director, Camera camera)
    {
        (mPlayingTimeline, _elapsed) = (info, 0);
        SetVirtualCamBrainOnPlay(camera);
        SetAllActorsVisible(false, info.ShowLocalPlayer);
        // Read before TakeControls stops the player, so that GiveBackControls can take the task up
        // again.
        _interruptedTaskId = NavigatingTaskId;
        director.SceneObject.SetActive(true);
        CommonTool.SetActive(info.RelatedSceneObject, true);
        BindTracks(info, director, camera);

        TakeCamera(info, camera);
        TakeControls(info);
        PauseMusic(info, true);
        Report(info, PlotState.Started);
        // Comes after BindTracks, so that the director is rebuilt with the new bindings.
        director.Rebuild();
        director.Play();
        if (!string.IsNullOrEmpty(info.ShowLoadingAfterFinish))
            ClientEventMgr.FireWith(ClientEvent.CE_PRELOAD_LOADING_BG, info.ShowLoadingAfterFinish);
        // Fired last, so listeners find the cut-scene already playing and mPlayingTimeline set.
        ClientEventMgr.FireWith(ClientEvent.CE_TIMELINE_START, info.Id);
    }

    private void TakeControls(TimelineInfo info)
    {
        // Must be saved before the next line switches it off.
        _wasAutoFighting = InstanceManager.Instance.IsAutoFighting;
        InstanceManager.Instance.IsAutoFighting = false;
        if (!info.NoStopLocalPlayer)
            TargetPathManager.Instance.StopPlayerAndReset(true, true);
        // The skip button needs input even if the rest of the UI is hidden.
        GameInput.Instance.EnableInput(info.ShowUI || info.ShowSkipBtn, true);
        CullManager.Instance.SwitchOff(nameof(TimelineManager), true);
        // The steps below apply only when the UI is hidden; GiveBackControls shows the windows
        // again under the same condition.
        if (info.ShowUI)
            return;
        UIManager.Instance.CloseAllWindow();
        ClientEventMgr.Fire(ClientEvent.CE_BLOCK_UI_CLICK);
    }

    /// <summary>Restores everything before notifying anyone, since a listener may start the next cut-scene.</summary>
    private void StopImpl(TimelineInfo timelineInfo)
    {
        // PlayImplBySceneObject queues a cut-scene while this is set, so it has to be null before
        // a listener below starts another.
        mPlayingTimeline = null;
        GiveBackCamera(timelineInfo);
        PutAway(timelineInfo);
        if (!string.IsNullOrEmpty(timelineInfo.ShowLoadingAfterFinish))
        {
            SceneHelp.Instance.AutoHideLoadingUI = false;
            UIManager.Instance.ShowLoadingBK(true);
        }

        SetAllActorsVisible(true, timelineInfo.ShowLocalPlayer);
        GiveBackControls(timelineInfo);
        PauseMusic(timelineInfo, false);

        ClientEventMgr.FireWith(ClientEvent.CE_TIMELINE_FINISH, timelineInfo.Id);
        Call(timelineInfo.FinishCallback);
        // Otherwise the asset stays in _preloaded, and a later Preload of this id finds it there.
        if (!timelineInfo.NotDestroyPreload)
            ReleasePreload(timelineInfo.Id);
        // The announcement of a new system has waited for the cut-scene.
        if (SysConfigManager.Instance.IsWaiting())
            SysConfigManager.AnnounceWaiting();
        if (timelineInfo.NeedGC)
            Loader.gc();
    }

    private void GiveBackControls(TimelineInfo info)
    {
        if (InstanceManager.Instance.IsAutoFighting != _wasAutoFighting)
            InstanceManager.Instance.IsAutoFighting = _wasAutoFighting;
        _wasAutoFighting = false;
        GameInput.Instance.EnableInput(true, true);
        CullManager.Instance.SwitchOff(nameof(TimelineManager), false);
        if (!info.ShowUI)
            UIManager.Instance.ShowAllWindow();
        // The player sets off again only after input has been switched back on.
        if (_interruptedTaskId != 0)
            TaskHelper.TaskGuide(_interruptedTaskId);
        _interruptedTaskId = 0;
    }
}
