using Guide;
using zr.ui.wui;
using Timer = Utils.Timer;

namespace zr;

/// <remarks>The check, which watches the playing step and starts the next.</remarks>
public partial class GuideManager
{
    /// <summary>Null until the server has sent the list of finished guides.</summary>
    private Timer? _checkTimer;

    /// <summary>Something has happened that may change which guides can run.</summary>
    private bool _isDirty;

    /// <summary>The check watches the playing step, until a forcible step fails to start.</summary>
    private bool _isWatching;

    /// <summary>Stays set between two steps of one guide.</summary>
    private GuideData? _playingGuide;

    private bool IsListening => _checkTimer is not null;

    public void ForceCheckGuides()
    {
        _isDirty = true;
        Check();
    }

    private void StartListening()
    {
        if (!IsListening || !IsPlayingGuideStep)
            CollectSteps();
        _checkTimer ??= GuideTimer.Every(LISTENER_INTERVAL, Check);
    }

    private void NoteChange()
    {
        if (IsListening && !IsPlayingForcibleStep)
            _isDirty = true;
    }

    private void CollectSteps()
    {
        ListeningStepDict.Clear();
        foreach (var guide in GuideTable?.GetActiveGuides() ?? [])
        {
            if (StepTable?.GetCurrentStep(guide.Id) is { } step)
                ListeningStepDict[guide.Id] = step;
        }
        _isDirty = false;
    }

    private void Check()
    {
        if (!IsListening || IsPause || AuditManager.Instance.Open || Watch())
            return;
        if (_isDirty)
            CollectSteps();
        if (!StartOneOf(ForceStartStepDict))
            StartOneOf(ListeningStepDict);
    }

    /// <summary>Ends the playing step if it is done or has lost its conditions; true while it keeps others from starting.</summary>
    private bool Watch()
    {
        if (!_isWatching || PlayingGuideStep is not { TargetTrigger: { } trigger } step)
            return false;

        if (!trigger.Finished && !step.CheckGuideCondition())
        {
            TryToResetGuideStep(step);
            UIGuideWindow.Shown?.Close();
            return false;
        }
        if (!trigger.IsAchieve())
            return step.IsForcible;
        FinishGuideStep(step);
        return false;
    }

    private bool StartOneOf(OrderedDictionary<uint, Step> steps)
    {
        for (var i = 0; i < steps.Count; i++)
        {
            if (steps.GetAt(i).Value is { IsFinished: false } step && MayTakeOver(step) && step.CheckGuideCondition() && TryToStart(step))
                return true;
        }
        return false;
    }

    private bool MayTakeOver(Step step) => PlayingGuideStep is null || step != PlayingGuideStep && step.IsForcible;

    private bool TryToStart(Step step)
    {
        if (step.TargetTrigger is null)
            return false;
        ControlServerLogHelper.Instance.PostBrightlineEventGuide(step, (uint)GuideReport.Started);
        if (!step.TryToStartup())
        {
            _isWatching = false;
            return false;
        }

        StopPlaying();
        (PlayingGuideStep, _isWatching, _playingGuide) = (step, true, GuideTable?.GetGuideById(step.GuideId));
        _playingGuide?.StartPlayerLevel = LocalPlayerManager.Instance.Level;
        _playingGuide?.StartTime = Game.Instance.ServerTime;
        if (step.IsForcible)
        {
            TargetPathManager.Instance.StopPlayerAndReset();
            SavedGuide = step.GuideId;
        }
        if (step.IsPause)
            Step.PauseInstance();
        ClientEventMgr.FireWith(ClientEvent.CE_GUIDESTART, step.GuideId);
        return true;
    }

    /// <summary>Every end of a playing step comes here, so that none leaves the instance paused.</summary>
    private void StopPlaying()
    {
        var step = PlayingGuideStep;
        (PlayingGuideStep, _isWatching) = (null, false);
        // A finished step has already resumed the instance.
        if (step is { IsPause: true, IsFinished: false })
            Step.ResumeInstance();
    }

    /// <summary>Clears what plays or waits; the steps themselves stay as they are.</summary>
    private void ForgetSteps()
    {
        StopPlaying();
        _playingGuide = null;
        ListeningStepDict.Clear();
        ForceStartStepDict.Clear();
    }
}
