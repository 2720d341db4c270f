using Hearth;

namespace zr;

/// <summary>Plays cut-scenes by id, one at a time; others wait in the order in which they were loaded.</summary>
/// <remarks>The table, loading, the tracks' objects, and the handling of camera and controls have files of their own.</remarks>
[ScriptVisible]
public partial class TimelineManager : Singleton<TimelineManager>
{
    private const uint FirstLevelWithoutOpening = 2;

    private readonly Queue<TimelineInfo> _waiting = [];
    private readonly List<Action?> _allFinishCallbacks = [];
    private readonly List<uint> _playedIds = [];

    /// <summary>Game time that the current cut-scene has played, in seconds.</summary>
    private float _elapsed;

    /// <summary>Heroes wear the look passed to <see cref="Play"/>, or else the player's. Scripts switch this on.</summary>
    public bool changeSkin;

    /// <summary>Receives a cut-scene's length in whole seconds as soon as its object is loaded.</summary>
    public Action<uint>? OnTimelineObjLoadFinish;

    public TimelineManager() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, _ => OnSwitchScene());

    /// <summary>States reported to the analytics.</summary>
    private enum PlotState : uint
    {
        Started = 0,
        Finished = 1,
        Stopped = 2,
    }

    public TimelineInfo? mPlayingTimeline { get; private set; }

    public TimelineInfo? CurPlayingTimeline => mPlayingTimeline;

    /// <summary>The local player's look when the last scene was left.</summary>
    public AvatarProperty? PlayerLastSceneAvatarProperty { get; private set; }

    private static uint OpeningId => GameConstHelper.GetUint("GAME_OPENING_TIMELINE_ID");

    private static Actor? LocalPlayer => Game.Instance.GetLocalPlayer();

    /// <summary>Id of the task to whose goal the player is walking; 0 without such a task, and on other maps than field maps.</summary>
    private static uint NavigatingTaskId => SceneHelp.Instance.IsInWildInstance() ? TaskManager.Instance.NavigatingTask?.Define.Id ?? 0 : 0;

    public bool IsDirectorPlaying() => mPlayingTimeline?.Director is { IsPlaying: true };

    /// <summary>Whether a cut-scene is loading or playing; one that only waits in the queue does not count.</summary>
    public bool IsPlaying() => IsDirectorPlaying() || IsLoading();

    /// <param name="finishCallback">Called once, when the cut-scene ends or is refused; never if it is dropped before it starts.</param>
    public void Play(
        uint id, Action? finishCallback = null, AvatarProperty? avatarProperty = null, uint vocation = 0, byte gender = 0,
        AvatarProperty? avatarPropertydouble = null)
    {
        if (!GetTimelineConfig(id, out var info))
        {
            Call(finishCallback);
            GameDebug.LogError("Play timeline error, can not find timeline id: " + id);
            return;
        }

        if (QualitySetting.SkipTimeline(info.MinMemory))
        {
            PassOver(finishCallback);
            return;
        }

        _playedIds.Add(id);
        _loadingIds.Add(id);
        if (!info.NoStopLocalPlayer && LocalPlayer is { } player)
        {
            player.Stop();
            player.MoveCtrl?.TryWalkAlongStop();
        }

        (info.FinishCallback, info.Vocation, info.Gender) = (finishCallback, vocation, gender);
        (info.AvatarProperty, info.AvatarPropertyDouble) = (avatarProperty, avatarPropertydouble);
        StartLoading(info);
    }

    /// <summary>Ends the current cut-scene; those in the queue stay there.</summary>
    public void Stop()
    {
        if (mPlayingTimeline is { } playing)
            StopImpl(playing);
    }

    /// <summary>Ends the current cut-scene, and drops those in the queue without calling their callbacks.</summary>
    /// <param name="is_skip">Not used.</param>
    public void StopAll(bool is_skip = false)
    {
        if (mPlayingTimeline is { } playing)
            Report(playing, PlotState.Stopped);
        while (_waiting.TryDequeue(out var dropped))
            DestroyObjects(dropped);
        Stop();
        ClientEventMgr.Fire(ClientEvent.CE_STOP_ALL_TIMELINE);
    }

    public void Clear() => StopAll();

    public void Reset()
    {
        _waiting.Clear();
        _allFinishCallbacks.Clear();
        _loadingIds.Clear();
        _playedIds.Clear();
        _wasAutoFighting = false;
        StopAll();
    }

    /// <summary>A disabled director pauses the count; a destroyed one ends its cut-scene.</summary>
    public void Update()
    {
        if (mPlayingTimeline is not { } playing)
            return;
        if (playing.Director is { } director && director.IsAlive())
        {
            if (!director.IsUsable)
                return;
            _elapsed += Application.Clock.Delta;
            UpdateVirtualCamBrainSetting();
            if (director.Duration > _elapsed)
                return;

            // The director updates later in the frame, and would miss a clip that starts at the very end.
            director.Time = director.Duration;
            director.Evaluate();
        }

        if (mPlayingTimeline != playing)
            return;
        Report(playing, PlotState.Finished);
        StopImpl(playing);
        PlayNext();
    }

    /// <summary>Calls back when a cut-scene has played to its end and no other waits, or at once if none is playing or loading.</summary>
    public void AddFinishCallback(Action? finishCallback)
    {
        if (IsPlaying())
            _allFinishCallbacks.Add(finishCallback);
        else
            Call(finishCallback);
    }

    /// <summary>True for a new role in the born instance that has not seen the opening.</summary>
    /// <remarks>Whoever plays the opening notes that in the preferences.</remarks>
    public bool ShouldPlayOpenningTimeline()
    {
        var login = GlobalConfig.Instance.LoginInfo;
        if (OpeningId == 0 || !SceneHelp.Instance.IsInBornInstance || DBTextResource.ParseUI(login.Level) >= FirstLevelWithoutOpening)
            return false;
        var server = login.ServerInfo is { } known ? $"_{known.ServerId}" : "";
        return UserPlayerPrefs.Instance.GetInt($"HavePlayOpeningTimeline_{login.RId}{server}", 0) == 0;
    }

    public bool OpenningTimelineHavePlayed() => _playedIds.Contains(OpeningId);

    /// <param name="timeline_id">The ids of instance and cut-scene, joined by "_".</param>
    public bool IsInstanceStartTimelinePlayed(string timeline_id) =>
        LuaScriptMgr.Instance.Ask<bool>("TimelineLuaManager_IsInstanceStartTimelinePlayed", timeline_id);

    public void PlayWeddingChapelTimeline() => LuaScriptMgr.Instance.CallLuaFunction("TimelineLuaManager_PlayWeddingChapelTimeline");

    public void SendMessageToUILeftBtn(bool IsShow) => ClientEventMgr.FireWith(ClientEvent.CE_TIMELINE_LEFTBUTTON_STATE, IsShow);

    public void SendMessageToUIRightBtn(bool IsShow) => ClientEventMgr.FireWith(ClientEvent.CE_TIMELINE_RIGHTBUTTON_STATE, IsShow);

    private static void Report(TimelineInfo info, PlotState state) =>
        ControlServerLogHelper.Instance.PostBrightlineEventTimelinePlay(info, (uint)state);

    /// <summary>An exception in a callback must not block the player's return to the game.</summary>
    private static void Call(Action? callback)
    {
        if (callback is not null)
            Guard.Run(callback);
    }

    /// <summary>Skips a cut-scene on a device with too little memory; whatever the callback does, the player continues as before.</summary>
    private static void PassOver(Action? finishCallback)
    {
        var (task, isAutoFighting) = (NavigatingTaskId, InstanceManager.Instance.IsAutoFighting);
        Call(finishCallback);
        InstanceManager.Instance.IsAutoFighting = isAutoFighting;
        if (task != 0)
            TaskHelper.TaskGuide(task);
    }

    private static void DestroyObjects(TimelineInfo info)
    {
        EngineObject.DestroyNow(info.Director?.SceneObject);
        EngineObject.DestroyNow(info.RelatedSceneObject);
    }

    /// <summary>If a cut-scene is refused, the next one plays.</summary>
    private void PlayNext()
    {
        while (mPlayingTimeline is null && _waiting.TryDequeue(out var next))
            PlayImpl(next);
        if (mPlayingTimeline is not null)
            return;

        var callbacks = _allFinishCallbacks.ToArray();
        _allFinishCallbacks.Clear();
        foreach (var callback in callbacks)
            Call(callback);
    }

    private void OnSwitchScene()
    {
        StopAll();
        ReleasePreloads();
        AbandonLoads();
        PlayerLastSceneAvatarProperty = LocalPlayer?.mAvatarCtrl?.GetLatestAvatartProperty() ?? PlayerLastSceneAvatarProperty;
    }
}
