/*
 * Sets up the client state that task tests share: small tables, registered message handlers, and a
 * subscription that writes each task event into a list. Messages are encoded and go in through the
 * game's own entry point, so decoding is exercised too. Time moves for coroutines only while Wait
 * runs. The constructor loads the tables before it reads any task definition.
 */
using Kiln.Protocol;
using Kiln.Tests.Config;
using Net;
using zr;

namespace Kiln.Tests.Tasks;

/// <summary>A client with a few tasks of several types. Sends it messages and collects its task events.</summary>
internal sealed class TaskWorld : IDisposable
{
    /// <summary>
    /// Seconds per simulated frame; delays can be observed no finer than this.
    /// </summary>
    private const float Frame = 0.05f;

    /// <summary>
    /// The tests quote these numbers in their expectations, so changing a row changes results
    /// elsewhere. The goals and steps of a task are parallel lists, as in task 10, which has two of
    /// each.
    /// </summary>
    private readonly TableWorld _tables = new("""
        ub_game(name TEXT, cvalue TEXT)
        GAME_TASK_CHANGED_EVENT_DELAY|0.5
        GAME_QUEST_GUILD_PRE_NUM|10
        GAME_BORN_DUNGEON|9
        GAME_DEFAULT_UNLOCK_DUNGEON|77

        data_task_priority(type INT, priority INT, priority2 INT)
        1|1|1
        2|2|2
        3|3|3

        data_task(id INT, type INT, sub_type INT, goals TEXT, steps TEXT, is_temporary_on_top INT, auto_submit INT, delete_npcs_when_received TEXT, delete_npcs_when_done TEXT)
        10|1|0|[{kill_mon,5,3},{talk,7}]|[{3,KILL},{3,4,TALK}]|0|1|[{3,1}]|[{3,2}]
        11|1|0|[{auto}]|[{WAIT}]|0|0|[{3,5}]|[{3,6},{4,7}]
        20|2|0|[{kill_mon,5,3}]|[{3,KILL}]|0|0||
        21|2|0|[{kill_mon,5,3}]|[{3,KILL}]|0|0||
        22|2|0|[{auto}]|[{WAIT}]|1|0||
        30|3|0|[{auto}]|[{WAIT}]|0|0||
        50|5|54|[{auto}]|[{WAIT}]|0|0||
        60|6|0|[{auto}]|[{WAIT}]|0|0||
        """);

    private readonly List<string> _events = [];

    public TaskWorld()
    {
        _tables.Load<DBTaskPriority>("data_task_priority");
        _tables.Load<DBTask>("data_task");
        TaskNet.Instance.RegisterMessages();
        TaskManager.Instance.RegisterAllMessage();
        CustomDataMgr.Instance.RegisterMessages();
        // Matches the 3 in the delete_npcs pairs, so that those NPCs belong to the current scene.
        SceneHelp.Instance.CurSceneID = 3;
        for (var id = ClientEvent.TASK_CHANGED; id <= ClientEvent.TRANSFER_TASK_CHANGED; id++)
        {
            // Taken inside the loop because all handlers share the loop variable id, which has
            // moved on by the time an event arrives.
            var name = id.ToString();
            ClientEventMgr.Instance.SubscribeClientEvent(id, args => _events.Add(args?.arg is uint or ushort ? $"{name} {args.arg}" : name));
        }

        // The table here lacks most columns, which is logged when a row is first read.
        foreach (var id in new uint[] { 20, 21, 22, 30, 50, 60 })
            TaskDefine.MakeDefine(id);
        // Drops what these reads have logged, so that a test sees only the errors it causes.
        _tables.TakeErrors();
    }

    public static PkgTaskInfo Entry(uint id, uint state, uint step = 1, uint value = 0) =>
        new() { id = id, state = state, step = step, value = { value } };

    public static void Receive<T>(T message) where T : IServerMessage =>
        Game.Instance.ProcessServerData(T.MessageId, RecordWriter.Encode(message));

    public static void ReceiveList(params PkgTaskInfo[] entries)
    {
        var list = new S2CTaskInfo();
        list.tasks.AddRange(entries);
        Receive(list);
    }

    /// <summary>Returns the task events since the last call.</summary>
    public string[] TakeEvents()
    {
        // Copied before the list is cleared, so the caller's array keeps its events.
        string[] events = [.. _events];
        _events.Clear();
        return events;
    }

    public string[] TakeErrors() => _tables.TakeErrors();

    public static void Wait(float seconds)
    {
        // Rounds up to whole frames: a wait of 0.12 seconds runs three.
        for (var time = 0f; time < seconds; time += Frame)
            SafeCoroutine.CoroutineManager.Update(Frame);
    }

    public void Dispose() => _tables.Dispose();
}
