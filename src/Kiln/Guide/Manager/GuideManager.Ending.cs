using Guide;
using Net;

namespace zr;

/// <remarks>How steps and guides end, and how that is reported.</remarks>
public partial class GuideManager
{
    private enum FinishType : uint
    {
        Skipped = 0,
        Finished = 1,
    }

    /// <summary>The forcible guide that the role is in the middle of, kept on this device; 0 for none.</summary>
    private static uint SavedGuide
    {
        get => (uint)Math.Max(0, UserPlayerPrefs.Instance.GetInt(SavedGuideKey, 0));
        set
        {
            UserPlayerPrefs.Instance.SetInt(SavedGuideKey, value);
            UserPlayerPrefs.Instance.Save();
        }
    }

    private static string SavedGuideKey => Game.Instance.LocalPlayerID is { obj_idx: not uint.MaxValue and var role }
        ? $"{C_USER_PLAYER_PREFS_PLAYING_GUIDE_KEY}_{role}"
        : C_USER_PLAYER_PREFS_PLAYING_GUIDE_KEY;

    public void FinishGuideStep(Step? step)
    {
        if (step is null)
            return;

        ControlServerLogHelper.Instance.PostBrightlineEventGuide(step, (uint)GuideReport.Finished);
        step.IsFinished = true;
        if (step.IsCanFinish)
            Report(step.GuideId, step, FinishType.Finished);
        if (StepTable?.IsLastGuidesStep(step) ?? true)
            EndGuide(step, FinishType.Finished);
        else
            GoOnAfter(step);
    }

    /// <summary>Finishes a step if it is the current one of a guide that may run.</summary>
    public void FinishGuideStep(uint guideId, uint stepId)
    {
        if (ListeningStepDict.GetValueOrDefault(guideId) is { } step && step.StepId == stepId)
            FinishGuideStep(step);
    }

    public void TryToFinishGuideStep(Step? step)
    {
        if (step?.TargetTrigger?.IsAchieve() == true)
            FinishGuideStep(step);
    }

    public bool TryToStopGuideStep(Step? step)
    {
        FinishGuideStep(step);
        StopPlaying();
        _isDirty = true;
        return true;
    }

    /// <summary>Resets the step, so that it has to be done again.</summary>
    public void TryToResetGuideStep(Step? step)
    {
        if (step is null)
            return;
        if (step == PlayingGuideStep)
        {
            StopPlaying();
            _isDirty = true;
        }
        step.Reset();
    }

    /// <summary>Skips the whole guide of that step.</summary>
    public void SkipGuideStep(Step? step)
    {
        if (step is null)
            return;
        step.IsFinished = true;
        EndGuide(step, FinishType.Skipped);
    }

    public void SkipCurrentGuide()
    {
        if (!_isWatching || PlayingGuideStep is not { } step)
            return;
        step.TargetTrigger?.NotifyClick();
        SkipGuideStep(step);
    }

    /// <param name="guideId">The guide, which the server then keeps as finished.</param>
    /// <param name="step">If set, the server also logs how this step went.</param>
    /// <param name="finishType">How the step ended, for the server's log.</param>
    private static void Report(uint guideId, Step? step, FinishType finishType)
    {
        NetClient.BaseClient.Send(new C2SPlayerGuideMark { guide_id = guideId });
        if (step is null || GuideTable?.GetGuideById(guideId) is not { } guide)
            return;
        NetClient.BaseClient.Send(new C2SPlayerGuideLog
        {
            guide_id = guideId,
            sub_id = step.StepId,
            start_time = guide.StartTime,
            start_lv = guide.StartPlayerLevel,
            finish_type = (uint)finishType,
            state = 1,
        });
    }

    private static void MarkFinished(GuideData guide)
    {
        guide.IsFinished = true;
        if (guide.AutoFightWhenFinish)
            InstanceManager.Instance.IsAutoFighting = true;
        if (guide.TimelineWhenFinish != 0)
            TimelineManager.Instance.Play(guide.TimelineWhenFinish, null);
    }

    private void GoOnAfter(Step step)
    {
        StopPlaying();
        var steps = ForceStartStepDict.ContainsKey(step.GuideId) ? ForceStartStepDict : ListeningStepDict;
        if (steps.ContainsKey(step.GuideId) && StepTable?.GetCurrentStep(step.GuideId) is { } next)
            steps[step.GuideId] = next;
    }

    private void EndGuide(Step step, FinishType finishType)
    {
        var guideId = step.GuideId;
        if (GuideTable?.GetGuideById(guideId) is { } guide)
            MarkFinished(guide);
        Report(guideId, step, finishType);
        ListeningStepDict.Remove(guideId);
        ForceStartStepDict.Remove(guideId);
        ClientEventMgr.FireWith(ClientEvent.CE_GUIDEEND, guideId);
        StopPlaying();
        (_playingGuide, _isDirty) = (null, true);
        SavedGuide = 0;

        if (_waiting.GuideId != guideId || _waiting.Callback is not { } callback)
            return;
        _waiting = default;
        callback(guideId);
    }
}
