/*
 * Turns server messages and client events into work for the guide check. The server's list of
 * finished guides starts the check through StartListening. Task, buff and timeline events mark the
 * steps as dirty, and the next check collects them again. Finished branch tasks and timelines are
 * also recorded here, for IsTaskFinished and IsTimelineFinish to answer from. A forcible guide
 * that was cut off is requested again after the login list or a reconnect.
 */
using Net;
using zr.ui.wui;

namespace zr;

/// <remarks>The messages and events that guides depend on.</remarks>
public partial class GuideManager
{
    private readonly Subscriptions _events = new();

    /// <summary>Tasks finished since the login, except main tasks: the task manager keeps those.</summary>
    private readonly HashSet<uint> _finishedBranchTasks = [];

    /// <summary>The cut-scenes begun on this map; true while one is playing.</summary>
    private readonly Dictionary<uint, bool> _timelineIsPlaying = [];

    /// <summary>
    /// Starts at a value no real level has, so the first update that gets through counts as a
    /// change.
    /// </summary>
    private uint _lastLevel = uint.MaxValue;

    public void RegisterAllMessages()
    {
        Game.Instance.On<S2CPlayerGuideInfo>(OnGuideInfo);
        _events.Add(OnBaseInfoChanged, ClientEvent.CE_ACTOR_BASEINFO_UPDATE);
        _events.Add(OnSceneSwitched, ClientEvent.CE_FINISH_SWITCHSCENE);
        _events.Add(OnTimelineStarted, ClientEvent.CE_TIMELINE_START);
        _events.Add(OnTimelineFinished, ClientEvent.CE_TIMELINE_FINISH);
        _events.Add(OnTaskFinished, ClientEvent.TASK_FINISHED);
        _events.Add(
            _ => NoteChange(), ClientEvent.TASK_NEW_ACCEPTED, ClientEvent.TASK_CAN_SUBMIT,
            ClientEvent.CE_BUFF_UPDATE, ClientEvent.CE_FURYSKILL_CANUSE);
        _events.Add(_ => ReplaySavedGuide(), ClientEvent.CE_NET_RECONNECT);
        _events.Add(OnDisconnected, ClientEvent.CE_NET_MAIN_DISCONNECT, ClientEvent.CE_NET_CROSS_DISCONNECT);
    }

    public bool IsTaskFinished(uint taskId) =>
        IsMainTask(taskId) ? TaskManager.Instance.IsMainTaskFinished(taskId) : _finishedBranchTasks.Contains(taskId);

    /// <summary>
    /// False for a timeline not heard of since the last scene switch, as well as for one still
    /// playing.
    /// </summary>
    public bool IsTimelineFinish(uint timelineId) => _timelineIsPlaying.TryGetValue(timelineId, out var isPlaying) && !isPlaying;

    private static bool IsMainTask(uint taskId) => TaskDefine.GetTaskType(taskId) == GameConst.QUEST_MAIN;

    private void OnGuideInfo(S2CPlayerGuideInfo info)
    {
        if (GuideTable is not { } table)
            return;

        // Ids that the table does not know give null, and OfType drops them.
        foreach (var guide in info.guide_ids.Select(table.GetGuideById).OfType<GuideData>())
        {
            guide.IsFinished = true;
            GameDebug.Log("Finished guide id : " + guide.Id);
        }
        // A role with no finished guide is new. What is saved under its number is left from another role.
        if (info.guide_ids.Count == 0 && SavedGuide > 0)
            SavedGuide = 0;
        // Comes after the marking, because it collects the steps of the guides that are still
        // active.
        StartListening();
        ReplaySavedGuide();
    }

    /// <summary>Restarts an interrupted forcible guide at its first step.</summary>
    private void ReplaySavedGuide()
    {
        if (SavedGuide is > 0 and var guideId)
        {
            CollectSteps();
            // Must precede StartGuide, which takes the guide's current step; after the reset that
            // is the first one.
            StepTable?.ResetAllStepStateByGuideId(guideId);
            _isDirty = true;
            StartGuide(guideId, null);
        }
        // Prevents a second replay. TryToStart saves the guide again once a forcible step of it
        // really starts.
        SavedGuide = 0;
    }

    private void OnBaseInfoChanged(CEventBaseArgs? args)
    {
        var level = LocalPlayerManager.Instance.Level;
        // A level gained during a step is not stored. If 5 becomes 6 while a step plays,
        // _lastLevel stays 5, and the first update after the step still sees a change.
        if (IsListening && !IsPlayingGuideStep && level != _lastLevel)
            (_isDirty, _lastLevel) = (true, level);
    }

    private void OnSceneSwitched(CEventBaseArgs? args)
    {
        GameDebug.Log("OnSwitchSceneFinish");
        ForgetSteps();
        _timelineIsPlaying.Clear();
        // ForgetSteps has emptied both dictionaries, so the next check must collect again. That
        // refills ListeningStepDict; requested guides are gone.
        _isDirty = true;
        UIGuideWindow.Dismiss();
        UIManager.Instance.ShowWindow(nameof(UIGuideWindow));
    }

    private void OnTimelineStarted(CEventBaseArgs? args)
    {
        if (args?.arg is uint timeline)
            _timelineIsPlaying[timeline] = true;
    }

    private void OnTimelineFinished(CEventBaseArgs? args)
    {
        if (args?.arg is uint timeline)
            _timelineIsPlaying[timeline] = false;
        NoteChange();
    }

    private void OnTaskFinished(CEventBaseArgs? args)
    {
        // Main tasks are left out because IsTaskFinished asks TaskManager about them.
        if (args?.arg is uint task && !IsMainTask(task))
            _finishedBranchTasks.Add(task);
        NoteChange();
    }

    /// <summary>Resets the playing step, and leaves the number of pauses as it was.</summary>
    private void OnDisconnected(CEventBaseArgs? args)
    {
        // With no other pause the count goes 0, 1, 0, and Resume checks the guides at once. With
        // one pause held it goes 1, 2, 1, and that check returns early.
        Pause();
        Resume();
    }
}
