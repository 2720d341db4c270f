/*
 * Sends server messages through TaskWorld and compares the client's task records, the bar and the
 * events that follow. The test runner creates the class anew for each test, so each one starts
 * with its own world. TakeEvents empties the list, so a check sees only what happened since the
 * one before. TASK_CHANGED comes after a delay and shows up only once Wait has let enough time
 * pass.
 */
using Net;
using zr;
using static Kiln.Tests.Tasks.TaskWorld;

namespace Kiln.Tests.Tasks;

/// <summary>How messages about tasks change the client's records, and which events follow.</summary>
public sealed class TaskMessageTests : IDisposable
{
    private const uint Offered = 2, Doing = 3, Done = 4, Finished = 5, Failed = 6;

    private readonly TaskWorld _world = new();

    private static TaskManager Tasks => TaskManager.Instance;

    /// <summary>
    /// Computed at each use, so it shows the order of the bar at that moment.
    /// </summary>
    private static uint[] Bar => [.. Tasks.VisibleOnBarTasks.Select(task => task.Define.Id)];

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_list_sent_at_login_announces_no_change_and_a_later_one_announces_each()
    {
        ReceiveList(Entry(10, Doing), Entry(20, Done), Entry(60, Doing));
        Assert.True(TaskNet.HaveReceivedTaskInfo);
        Assert.Equal(["TITLE_TASK_CHANGED"], _world.TakeEvents());
        // Entry sent a value of 0, so the 3 does not come from the message; it agrees with the 3
        // in the row of task 20.
        Assert.Equal(3u, Tasks.GetTask(20)!.CurrentStepProgress!.CurrentValue);

        Game.Instance.AllSystemInited = true;
        // Task 999 has no row in the table. It is logged and left out, and the entry after it is
        // still handled.
        ReceiveList(Entry(10, Finished, step: 2), Entry(999, Doing), Entry(11, Doing, step: 0));

        Assert.Equal(["TASK_FINISHED 10", "TASK_NEW_ACCEPTED 11", "TASK_CAN_SUBMIT", "TASK_ADDED 11"], _world.TakeEvents());
        Assert.Contains("999", Assert.Single(_world.TakeErrors()));
        Assert.Equal([10u, 11u, 20u, 60u], Tasks.AllTasks.Select(task => task.Define.Id));
        // Steps count from 1: step 2 of task 10 is its second goal, talk. A step of 0, as sent for
        // task 11, still gives the first goal.
        Assert.Equal(("talk", "auto"), (Tasks.GetTask(10)!.CurrentGoal, Tasks.GetTask(11)!.CurrentGoal));
    }

    [Fact]
    public void A_burst_of_changes_is_announced_once_after_the_last()
    {
        ReceiveList(Entry(10, Doing), Entry(20, Doing));
        Wait(0.3f);
        Receive(new S2CTaskDelete { id = 20 });
        // The delay in the table is 0.5 seconds. About 0.7 have passed since the list but only 0.4
        // since the deletion, so silence here shows that the later change started the delay again.
        Wait(0.4f);
        Assert.Empty(_world.TakeEvents());

        Wait(2);

        Assert.Equal(["TASK_CHANGED"], _world.TakeEvents());
        Assert.False(Tasks.HasTask(20));
    }

    [Fact]
    public void The_bar_has_pinned_tasks_first_then_done_ones_then_by_type_and_the_latest_change()
    {
        ReceiveList(Entry(20, Doing), Entry(21, Doing), Entry(10, Doing), Entry(30, Done), Entry(22, Doing), Entry(50, Doing), Entry(11, Finished));
        // Task 22 has is_temporary_on_top set, 30 is done, and 10 has a type of priority 1 against
        // 2 for tasks 20 and 21.
        Assert.Equal([22u, 30u, 10u], Bar[..3]);

        Receive(new S2CTaskValue { id = 21, value = { 1 } });
        // The change to 21 ends the lead of 22, and 21 now comes first among the tasks of type 2.
        Assert.Equal([30u, 10u, 21u], Bar[..3]);

        Receive(new S2CTaskValue { id = 20, value = { 1 } });
        ReceiveList(Entry(22, Failed));
        // Task 20 has changed last and passes 21. The failed 22 is gone, and neither the finished
        // 11 nor task 50 is on the bar.
        Assert.Equal([30u, 10u, 20u, 21u], Bar);
    }

    [Fact]
    public void Progress_for_a_task_or_step_that_does_not_exist_changes_nothing()
    {
        ReceiveList(Entry(20, Doing, step: 9));

        Receive(new S2CTaskValue { id = 20, value = { 2 } });
        Receive(new S2CTaskValue { id = 21 });

        // Task 20 has a single step but was sent with step 9, and task 21 was never sent. Both are
        // still announced, while the goal reads as an empty text and the progress as 0.
        Assert.Equal(["TASK_PROGRESS_CHANGED 20", "TASK_PROGRESS_CHANGED 21"], _world.TakeEvents());
        Assert.Equal(("", 0u), (Tasks.GetTask(20)!.CurrentGoal, Tasks.GetTask(20)!.GetStepProgressValue(0)));
        Assert.Empty(_world.TakeErrors());
    }

    [Fact]
    public void Following_another_task_is_announced_by_type_and_a_new_role_follows_none()
    {
        ReceiveList(Entry(10, Doing), Entry(30, Doing));
        Tasks.NavigatingTask = Tasks.GetTask(10);
        ReceiveList(Entry(10, Done));
        // Choosing the same task again after its state has changed counts as no change, so a
        // single event is expected.
        Tasks.NavigatingTask = Tasks.GetTask(10);
        Assert.Equal(["NAVIGATING_MAIN_TASK_CHANGED"], _world.TakeEvents());

        Tasks.NavigatingTask = Tasks.GetTask(30);
        // Going from type 1 to type 3 announces the type that was left as well as the new one.
        Assert.Equal(["NAVIGATING_MAIN_TASK_CHANGED", "NAVIGATING_BOUNTY_TASK_CHANGED"], _world.TakeEvents());

        Tasks.Reset();
        Assert.Equal((0, false), (Tasks.NavigatingTaskType, TaskNet.HaveReceivedTaskInfo));
        Assert.Empty(_world.TakeEvents());
    }

    [Fact]
    public void A_complete_guild_round_opens_the_window_but_not_at_login()
    {
        // The 10 matches GAME_QUEST_GUILD_PRE_NUM in the table of TaskWorld, so this round is
        // complete and one with 9 is not.
        var complete = new S2CTaskGuildInfo { num = 10, reward_state = 1 };
        Receive(complete);
        Receive(new S2CTaskGuildInfo { num = 9, reward_state = 1 });
        // The pump runs before the check, so that an event still waiting in it would be noticed.
        ClientEventMgr.Instance.UpdateMsgPump();
        Assert.DoesNotContain("OPEN_TASK_WINDOW 4", _world.TakeEvents());

        Receive(complete);
        ClientEventMgr.Instance.UpdateMsgPump();

        Assert.Equal(["GUILD_TASK_CHANGED", "OPEN_TASK_WINDOW 4"], _world.TakeEvents());
    }

    /// <summary>
    /// The pairs in the task rows are a scene and an NPC, and the world is in scene 3. An offered
    /// task 11 implies that 10 is passed, which removes 1 and 2. Once 11 is finished, 5 and 6 go
    /// too, but 7 stays because its pair {4,7} belongs to scene 4.
    /// </summary>
    [Theory]
    [InlineData(10, Offered, "", "")]
    [InlineData(10, Doing, "1", "")]
    [InlineData(10, Done, "1 2", "")]
    [InlineData(11, Offered, "1 2", "10")]
    [InlineData(11, Finished, "1 2 5 6", "10 11")]
    public void The_story_so_far_decides_who_is_gone_and_which_tasks_are_done(uint task, uint state, string gone, string passed)
    {
        ReceiveList(Entry(task, state));

        Assert.Equal(gone, string.Join(' ', Enumerable.Range(1, 7).Where(NpcHelper.RemovedNpc)));
        Assert.Equal(passed, string.Join(' ', new uint[] { 10, 11, 12 }.Where(TaskHelper.MainTaskIsPassed)));
    }

    [Fact]
    public void Client_data_is_replaced_as_a_whole_and_keeps_the_objects_of_scenes_apart()
    {
        var data = CustomDataMgr.Instance;
        data.AddSceneObjectData(CustomDataType.SceneRemovedDoors, 7, false);

        Receive(new S2CPlayerClientData { settings = { new() { type = 8, vals = { 3007, 4008 } } } });

        // 3007 is read as object 7 of scene 3, the current one, and 4008 as object 8 of scene 4,
        // so only 7 is gone here.
        Assert.Equal([7], Enumerable.Range(1, 9).Where(NpcHelper.RemovedNpc));
        Assert.Empty(data.GetCustomData(CustomDataType.SceneRemovedDoors));
        // The message says nothing about this type; the 77 is the value of
        // GAME_DEFAULT_UNLOCK_DUNGEON in the table.
        Assert.Equal([77], data.GetCustomData(CustomDataType.WorldMapLock));
    }
}
