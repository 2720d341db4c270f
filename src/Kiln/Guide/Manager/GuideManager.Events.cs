using Net;
using zr.ui.wui;

namespace zr;

/// <remarks>What it hears from the server and from the game.</remarks>
public partial class GuideManager
{
    private readonly Subscriptions _events = new();

    /// <summary>Since the login; of main tasks the task manager knows.</summary>
    private readonly HashSet<uint> _finishedBranchTasks = [];

    /// <summary>The cut-scenes that have begun on this map.</summary>
    private readonly Dictionary<uint, bool> _timelineIsPlaying = [];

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

    public bool IsTimelineFinish(uint timelineId) => _timelineIsPlaying.TryGetValue(timelineId, out var isPlaying) && !isPlaying;

    private static bool IsMainTask(uint taskId) => TaskDefine.GetTaskType(taskId) == GameConst.QUEST_MAIN;

    private void OnGuideInfo(S2CPlayerGuideInfo info)
    {
        if (GuideTable is not { } table)
            return;

        foreach (var guide in info.guide_ids.Select(table.GetGuideById).OfType<GuideData>())
        {
            guide.IsFinished = true;
            GameDebug.Log("Finished guide id : " + guide.Id);
        }
        // A role that has finished none is new: what is saved under its number was another's.
        if (info.guide_ids.Count == 0 && SavedGuide > 0)
            SavedGuide = 0;
        StartListening();
        ReplaySavedGuide();
    }

    /// <summary>A forcible guide that was cut short begins again at its first step.</summary>
    private void ReplaySavedGuide()
    {
        if (SavedGuide is > 0 and var guideId)
        {
            CollectSteps();
            StepTable?.ResetAllStepStateByGuideId(guideId);
            _isDirty = true;
            StartGuide(guideId, null);
        }
        SavedGuide = 0;
    }

    private void OnBaseInfoChanged(CEventBaseArgs? args)
    {
        var level = LocalPlayerManager.Instance.Level;
        if (IsListening && !IsPlayingGuideStep && level != _lastLevel)
            (_isDirty, _lastLevel) = (true, level);
    }

    private void OnSceneSwitched(CEventBaseArgs? args)
    {
        GameDebug.Log("OnSwitchSceneFinish");
        ForgetSteps();
        _timelineIsPlaying.Clear();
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
        if (args?.arg is uint task && !IsMainTask(task))
            _finishedBranchTasks.Add(task);
        NoteChange();
    }

    /// <summary>Ends the playing step, and leaves the number of pauses as it is.</summary>
    private void OnDisconnected(CEventBaseArgs? args)
    {
        Pause();
        Resume();
    }
}
