using Hearth;
using zr;

/// <summary>The cut-scene and the voice with which a chosen role introduces itself.</summary>
public partial class CreateActorScene
{
    /// <summary>Shows that have started but not ended; only the end of the last one brings the figure back.</summary>
    private int _runningShows;
    private bool _hasForcedEnd;
    private uint _lastVoice;

    private static bool HasBestGraphics => QualitySetting.GraphicLevel > QualitySetting.High;

    /// <summary>Id of the cut-scene for each vocation and gender, both beginning with 1; 0 if there is none.</summary>
    private static List<List<uint>> ShowIds => DBTextResource.ParseArrayUintUint(HasBestGraphics
        ? GameConstHelper.GetString("GAME_CREATE_SCENE_ROLE_SHOW_IDS_HIGH")
        : GameConstHelper.GetString("GAME_CREATE_SCENE_ROLE_SHOW_IDS"));

    public bool TimelinesIsLoadFinished() => !TimelineManager.Instance.IsPreloading();

    /// <summary>Preloads the cut-scenes of the roles that stand in the line-up at first.</summary>
    public void PreloadTimelines()
    {
        foreach (var (index, gender) in DefaultGenders.Index())
        {
            if (ShowOf((uint)index + 1, gender) is not 0 and var show)
                TimelineManager.Instance.Preload(show, null);
        }
    }

    public void SelectActorByVocationAndGender(uint vocation, uint gender)
    {
        _chosen = (vocation, gender);
        if (_shownGenders.ContainsKey(vocation))
            _shownGenders[vocation] = gender;
        if (ShowOf(vocation, gender) is not 0 and var show)
        {
            StartShow(show);
        }
        else
        {
            TimelineManager.Instance.Stop();
            PresentChosen();
        }

        PlayRandomActorAudio();
    }

    /// <summary>Ends the wait for a cut-scene that takes longer than its row says, or never starts.</summary>
    public void MandatoryResponseTimeLineEndCallFunc()
    {
        if (_hasForcedEnd && --_runningShows <= 0)
            PresentChosen();
        _hasForcedEnd = false;
    }

    private static uint ShowOf(uint vocation, uint gender) =>
        ShowIds.ElementAtOrDefault((int)vocation - 1)?.ElementAtOrDefault((int)gender - 1) ?? 0;

    private static float DurationOf(uint show) =>
        DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_timeline", "id", show.ToString()) is [var row, ..]
            ? DBTextResource.ParseF(row.GetValueOrDefault("duration"))
            : 0;

    private void StartShow(uint show)
    {
        _runningShows++;
        UpdateActorsState(forceHide: true);
        CancelForcedEnd();
        if (DurationOf(show) is > 0 and var seconds)
        {
            _hasForcedEnd = true;
            CallLater(nameof(MandatoryResponseTimeLineEndCallFunc), seconds);
        }

        TimelineManager.Instance.Stop();
        // The figure may still be dressing, so its latest look counts.
        if (GetCurActor()?.mAvatarCtrl is { } avatar)
            TimelineManager.Instance.Play(show, OnShowEnded, avatar.GetLatestAvatartProperty(), _chosen.Vocation, (byte)_chosen.Gender);
    }

    private void OnShowEnded()
    {
        if (!this.IsAlive())
            return;
        if (--_runningShows <= 0)
            PresentChosen();
        CancelForcedEnd();
    }

    private void PresentChosen()
    {
        CreateSelectActorSceneTool.Instance?.SetCameraFar(false);
        (IsPlayingShow, _runningShows) = (true, 0);
        UpdateActorsState();
        ClientEventMgr.Fire(ClientEvent.CE_CREATE_ACTOR_UPDATE_RIGHT_INFO_STATE);
    }

    private void CancelForcedEnd()
    {
        _hasForcedEnd = false;
        CancelCall(nameof(MandatoryResponseTimeLineEndCallFunc));
    }

    private void PlayRandomActorAudio()
    {
        AudioManager.Instance.StopBattleSFX(_lastVoice);
        if (!_roles.Contains(_chosen) || InfoOf(_chosen)?.audios is not { Count: > 0 } voices)
            return;
        var voice = voices[Application.Random.Range(0, voices.Count)];
        _lastVoice = AudioManager.Instance.PlayBattleSFX($"Assets/Res/Sound/voice/{voice}.ogg", SoundType.NPC);
    }
}
