using Guide;
using Guide.Condition;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Leads new players step by step: it keeps the next step of each guide that may run, and plays one at a time.</summary>
/// <remarks>The check, the ends of steps, the events and the search for widgets have files of their own.</remarks>
[ScriptVisible]
public partial class GuideManager : Singleton<GuideManager>
{
    /// <summary>Milliseconds between two checks.</summary>
    public const int LISTENER_INTERVAL = 100;

    public const string C_USER_PLAYER_PREFS_PLAYING_GUIDE_KEY = "UserPlayerPrefsKey_PlayingGuideId";

    private int _pauses;

    /// <summary>Callback for the end of the guide that was last requested.</summary>
    private (uint GuideId, WaitGuideFinishDelegate? Callback) _waiting;

    public delegate void WaitGuideFinishDelegate(uint guideId);

    /// <summary>The current step of each guide that may run now, by guide id, in the order of trying.</summary>
    public OrderedDictionary<uint, Step> ListeningStepDict { get; } = [];

    /// <summary>The current step of each requested guide, by guide id. Requested guides come before all others.</summary>
    public OrderedDictionary<uint, Step> ForceStartStepDict { get; } = [];

    public Step? PlayingGuideStep { get; private set; }

    public bool IsPlayingGuideStep => PlayingGuideStep is not null;

    public bool IsPlayingForcibleStep => PlayingGuideStep is { IsForcible: true };

    public bool IsPause => _pauses > 0;

    /// <summary>Kept for the scripts.</summary>
    public bool TestGuide { get; set; }

    /// <summary>The task last clicked on the task bar.</summary>
    public uint ClicktaskId { get; set; }

    private static DBGuide? GuideTable => DBManager.Instance.GetDB<DBGuide>();

    private static DBGuideStep? StepTable => DBManager.Instance.GetDB<DBGuideStep>();

    public void StartGuide(uint guideId, WaitGuideFinishDelegate? finish_cb) => StartGuide(guideId, false, finish_cb);

    /// <summary>Plays a guide whatever its start condition says.</summary>
    /// <param name="guideId">The guide.</param>
    /// <param name="once">Has no effect.</param>
    /// <param name="finish_cb">Runs at the guide's end, or at once if no step is left. It replaces an earlier callback.</param>
    public void StartGuide(uint guideId, bool once, WaitGuideFinishDelegate? finish_cb)
    {
        if (GuideTable?.GetGuideById(guideId) is null || StepTable?.GetCurrentStep(guideId) is not { } step)
        {
            finish_cb?.Invoke(guideId);
            return;
        }
        _waiting = (guideId, finish_cb);
        ForceStartStepDict[guideId] = step;
    }

    /// <summary>Plays a guide from its first step, even if it was finished.</summary>
    public void ForceReStartGuide(uint guideId)
    {
        GuideTable?.ResetGuide(guideId);
        StepTable?.ResetAllStepStateByGuideId(guideId);
        if (ListeningStepDict.ContainsKey(guideId) && StepTable?.GetCurrentStep(guideId) is { } first)
            ListeningStepDict[guideId] = first;
        else
            StartGuide(guideId, null);
    }

    public bool IsGuideForceStart(uint guideId) => ForceStartStepDict.ContainsKey(guideId);

    public bool IsGuideFinish(uint guideId) => GuideTable?.IsGuideFinish(guideId) ?? false;

    public bool IsGuidePlaying() => PlayingGuideStep is { IsFinished: false };

    /// <summary>True even between two of its steps.</summary>
    public bool IsGuidePlaying(uint guidid) => _playingGuide?.Id == guidid;

    /// <summary>Whether a forcible step waits for a button in one of the folding areas.</summary>
    public bool IsSysGuideStepPlaying() => PlayingGuideStep is { IsFinished: false, IsForcible: true } step
        && step.GuideTriggerList.OfType<GuideConditionSysBtnIsShow>().Any(condition =>
            SystemButtons.PlaceOf(condition.SysId) is DBSysConfig.ESysBtnPos.SYS_LBBTN_POS or DBSysConfig.ESysBtnPos.SYS_TRBTN_POS);

    public bool IsSysOpenPlaying() => UIHelper.SystemButtons is { IsSysOpenPlaying: true };

    /// <summary>The guides whose current step could show now. Checks their conditions, with all their side effects.</summary>
    public List<uint> GetPlayingGuides()
    {
        List<uint> guides = [];
        AddThoseThatHold(ListeningStepDict, guides);
        AddThoseThatHold(ForceStartStepDict, guides);
        return guides;
    }

    /// <summary>Whether a click on this task on the task bar would start a guide in this kind of instance.</summary>
    public bool CheckHasClickTaskItemGuide(uint taskId) => GuideTable?.GuideList.Exists(guide =>
        guide is { IsFinished: false, TriggerType: GuideData.GuideTrigger.TRIGER_CLICK_TASK, TriggerParams: [var task, ..] } && task == taskId
        && guide.InstanceType == InstanceManager.Instance.InstanceType && guide.InstanceSubType == InstanceManager.Instance.InstanceSubType) ?? false;

    public void TriggerClickTaskGuide(uint taskId)
    {
        ClicktaskId = taskId;
        if (taskId != 0)
            NoteChange();
    }

    /// <summary>Holds all guides until each call has had its <see cref="Resume"/>; a playing step then starts over.</summary>
    public void Pause()
    {
        _pauses++;
        if (PlayingGuideStep is null)
            return;
        TryToResetGuideStep(PlayingGuideStep);
        UIGuideWindow.Dismiss();
    }

    public void Resume()
    {
        // The pause may have been dropped meanwhile, together with the main display.
        _pauses = Math.Max(0, _pauses - 1);
        ForceCheckGuides();
    }

    /// <summary>Drops all pauses.</summary>
    public void ResetEnableRef() => _pauses = 0;

    /// <summary>Finishes all guides for good, on the server too.</summary>
    public void ForceToSleepGuide()
    {
        ForceFinishAllGuides();
        foreach (var guide in GuideTable?.GuideList ?? [])
            Report(guide.Id, null, FinishType.Finished);
        ForgetSteps();
        SavedGuide = 0;
        UIGuideWindow.Dismiss();
    }

    /// <summary>Finishes all guides in this client only, not on the server.</summary>
    public void ForceFinishAllGuides() => GuideTable?.FinishAllSysGuide();

    public void ResetAllSysGuide()
    {
        GuideTable?.Reset();
        StepTable?.Reset();
        _isDirty = true;
    }

    /// <summary>Called when the session ends or loses its connection. Pauses, the waiting callback and the saved guide stay.</summary>
    public void Reset()
    {
        ForgetSteps();
        UIGuideWindow.Shown?.Close();
        _checkTimer?.Destroy();
        _checkTimer = null;
        ResetAllSysGuide();
        _finishedBranchTasks.Clear();
        _timelineIsPlaying.Clear();
        (ClicktaskId, _isDirty) = (0, false);
    }

    private static void AddThoseThatHold(OrderedDictionary<uint, Step> steps, List<uint> guides)
    {
        for (var i = 0; i < steps.Count; i++)
        {
            if (steps.GetAt(i).Value is { } step && step.CheckGuideCondition())
                guides.Add(step.GuideId);
        }
    }
}
