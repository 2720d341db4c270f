/*
 * Turns a list of tasks from the server into new records, and then tells the rest of the client
 * what changed. OnTaskList lets Replace rebuild each entry first, so that listeners find the whole
 * list in place when events fire. Lists that come before all systems are ready are stored without
 * announcing states, playing cutscenes or starting an automatic run.
 */
using Net;

namespace zr;

public partial class TaskNet
{
    /// <summary>Each entry replaces the record of its task; tasks not in the list are kept.</summary>
    private static void OnTaskList(S2CTaskInfo message)
    {
        _awaitsUntil = 0;
        foreach (var task in Tasks.Held)
            task.IsOnTop = false;
        // Set before the loop because Replace reads it. Several lists in a row can count as first,
        // as long as the systems are not ready.
        IsFirstReceiveTaskInfo = !Game.Instance.AllSystemInited;

        var listed = new List<Task>();
        Task? firstAdded = null;
        foreach (var entry in message.tasks)
        {
            // Has to be asked before Replace, which adds the task.
            var isNew = !Tasks.HasTask(entry.id);
            if (Replace(entry) is not { } task)
                continue;

            listed.Add(task);
            if (isNew)
                firstAdded ??= task;
        }

        // Chosen before listeners are notified, since they may start a walk of their own.
        var toRun = IsFirstReceiveTaskInfo ? null : listed.Find(TaskAutoRun.IsCandidate);
        StartTaskChangedCoroutine();
        if (listed.Exists(task => task.Define.Type == GameConst.QUEST_TITLE))
            ClientEventMgr.Fire(ClientEvent.TITLE_TASK_CHANGED);
        if (listed.Exists(task => task.Define.Type == GameConst.QUEST_ESCORT))
            ClientEventMgr.Fire(ClientEvent.ESCORT_TASK_CHANGED);

        if (!IsFirstReceiveTaskInfo)
        {
            AnnounceStates(listed);
            if (toRun != null)
                TaskAutoRun.AfterList(toRun);
            if (firstAdded != null)
                ClientEventMgr.FireWith(ClientEvent.TASK_ADDED, firstAdded.Define.Id);
        }
        // Set last, so listeners called above still see false during the first list.
        HaveReceivedTaskInfo = true;
    }

    /// <summary>Null if the table lacks the task.</summary>
    private static Task? Replace(PkgTaskInfo entry)
    {
        // The old record goes even if the table lacks the task; otherwise the new one joins the
        // end of its type's list.
        Tasks.DeleteTask(entry.id);
        if (TaskDefine.MakeDefine(entry.id) is not { } define)
        {
            GameDebug.LogError("Can not find task define by id " + entry.id);
            return null;
        }

        // The server counts steps from 1 and the index counts from 0: step 3 gives index 2, while
        // steps 0 and 1 both give 0.
        var task = new Task(define)
        {
            State = entry.state,
            StartTime = entry.start_time,
            CurrentStepIndex = entry.step == 0 ? 0 : entry.step - 1,
        };
        // Every step starts with the first value sent, or 0 if none was: three steps and the value
        // 4 give ids 1, 2 and 3, each at 4. Without steps the comparison with null is false and
        // nothing is added.
        for (var id = 1u; id <= define.Steps?.Count; id++)
            task.StepProgresss.Add(new Task.StepProgress { StepId = id, CurrentValue = entry.value.FirstOrDefault() });
        // A finished task shows full progress whatever value was sent: if 5 is expected, 5 is
        // stored.
        if (task is { IsDone: true, CurrentStep: { } step, CurrentStepProgress: { } progress })
            progress.CurrentValue = step.ExpectResult;

        if (!IsFirstReceiveTaskInfo)
            task.Raise();
        Tasks.AddTask(task);
        return task;
    }

    /// <summary>
    /// Finished and accepted each name only the first match in the list, while TASK_CAN_SUBMIT
    /// carries all matches. One list can trigger all three, for instance when one task ends and the
    /// next begins.
    /// </summary>
    private static void AnnounceStates(List<Task> listed)
    {
        if (listed.Find(task => task.State == GameConst.QUEST_STATE_FIN) is { } finished)
        {
            ClientEventMgr.FireWith(ClientEvent.TASK_FINISHED, finished.Define.Id);
            PlayCutScene(finished.Define.SubmitedTimelineId);
        }

        // A step that begins also counts as newly accepted, which makes the people it needs appear.
        if (listed.Find(task => task is { IsInProgress: true, CurrentStepProgress.CurrentValue: 0 }) is { } accepted)
        {
            ClientEventMgr.FireWith(ClientEvent.TASK_NEW_ACCEPTED, accepted.Define.Id);
            PlayCutScene(accepted.Define.ReceivedTimelineId);
            TaskAutoRun.AfterAccepting(accepted);
        }

        var canSubmit = listed.FindAll(task => task.HasMetItsGoals);
        if (canSubmit.Count > 0)
            ClientEventMgr.FireWith(ClientEvent.TASK_CAN_SUBMIT, canSubmit);
    }

    private static void PlayCutScene(uint timelineId)
    {
        if (timelineId == 0)
            return;

        if (timelineId == GameConstHelper.GetUint("GAME_WEDDING_DRAMA_TIMELINE_ID_1"))
            TimelineManager.Instance.PlayWeddingChapelTimeline();
        else
            TimelineManager.Instance.Play(timelineId, null);
    }
}
