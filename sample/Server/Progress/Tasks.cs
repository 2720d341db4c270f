using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Leads each role's tasks from the offer to the reward, and on to the next one.</summary>
[Service]
public sealed partial class Tasks
{
    private readonly Dictionary<uint, TaskRow> _rows;
    private readonly Belongings _belongings;
    private readonly Rewards _rewards;
    private readonly Skills _skills;
    private readonly People _people;
    private readonly GameClock _clock;

    public Tasks(
        Players players, Travel travel, Life life, Growth growth, Belongings belongings, Rewards rewards, Skills skills, People people,
        TableFile tables, GameClock clock)
    {
        (_belongings, _rewards, _skills, _people, _clock) = (belongings, rewards, skills, people, clock);
        _rows = tables.ById("data_task", "id", row => new TaskRow(row));
        players.Entered += BeginStory;
        growth.LevelChanged += OfferWaiting;
        travel.Arrived += CountPlace;
        life.Killed += (victim, _) => CountKill(victim);
    }

    /// <summary>Raised when a task was accepted or finished.</summary>
    public event Action<Player>? Advanced;

    public static List<PkgTaskInfo> HeldBy(Player player) => player.State<S2CTaskInfo>().tasks;

    /// <summary>Whether the player has ever accepted the task.</summary>
    public static bool HasBegun(Player player, uint id) =>
        HasFinished(player, id) || HeldBy(player).Exists(task => task.id == id && task.state >= TaskState.Running);

    public static bool HasFinished(Player player, uint id) => player.State<FinishedTasks>().Ids.Contains(id);

    /// <returns>An error code, or 0.</returns>
    public ushort Accept(Player player, uint id)
    {
        if (Find(player, id, TaskState.Offered) is not { } task)
            return Find(player, id, TaskState.LevelTooLow) is null ? ErrorCode.ERR_BAD_REQUEST : ErrorCode.ERR_LV_NOT_ENOUGH;
        if (_rows[id].Giver is { } giver && !_people.IsNear(player, giver))
            return ErrorCode.ERR_MWAR_POS_ERROR;

        Begin(player, task);
        return 0;
    }

    /// <returns>An error code, or 0.</returns>
    public ushort HandIn(Player player, uint id)
    {
        if (Find(player, id, TaskState.Fulfilled) is not { } task)
            return ErrorCode.ERR_BAD_REQUEST;
        if (_rows[id].Taker is { } taker && !_people.IsNear(player, taker))
            return ErrorCode.ERR_MWAR_POS_ERROR;
        return Finish(player, task) ? default : ErrorCode.ERR_BAG_FULL;
    }

    /// <summary>Turns an offered task into a running one, wherever the player is.</summary>
    internal void Begin(Player player, PkgTaskInfo task)
    {
        task.start_time = (uint)_clock.Seconds;
        Tell(player, task, TaskState.Running, step: 1);
        Advanced?.Invoke(player);
        CountPlace(player);
    }

    /// <summary>Gives the reward and the next task, even if steps are left; if the bag is too full, changes nothing and returns false.</summary>
    /// <param name="send">Hands over the reward in another way, which needs no room in the bag.</param>
    internal bool Finish(Player player, PkgTaskInfo task, Action<Player, Gift[]>? send = null)
    {
        var row = _rows[task.id];
        var gifts = _rewards.For(player, row.Rewards);
        if (send is null && !_belongings.HasRoom(player, gifts))
            return false;

        player.State<FinishedTasks>().Ids.Add(row.Id);
        player.SaveState<FinishedTasks>();
        Tell(player, task, TaskState.Finished, task.step);
        if (send is null)
            _belongings.GiveQuietly(player, gifts);
        else
            send(player, gifts);
        _skills.Teach(player, row.Skills);
        Advanced?.Invoke(player);

        // The client works out the finished main tasks from the one it holds, so the last one stays.
        if (_rows.GetValueOrDefault(row.Next) is not { } next)
            return true;

        HeldBy(player).Remove(task);
        player.Send(new S2CTaskDelete { id = row.Id });
        Hand(player, next);
        return true;
    }

    private static PkgTaskInfo? Find(Player player, uint id, uint state) => HeldBy(player).Find(task => task.id == id && task.state == state);

    private void BeginStory(Player player)
    {
        // A task may have disappeared from the tables since the role last played.
        HeldBy(player).RemoveAll(task => !_rows.ContainsKey(task.id));
        if (HeldBy(player).Count > 0)
            return;

        var row = _rows.Values.FirstOrDefault(row => row.IsFirst);
        while (row is not null && HasFinished(player, row.Id))
            row = _rows.GetValueOrDefault(row.Next);
        if (row is not null)
            Hand(player, row);
    }

    private void Hand(Player player, TaskRow row)
    {
        var task = new PkgTaskInfo { id = row.Id };
        HeldBy(player).Add(task);
        Offer(player, task);
    }

    private void Offer(Player player, PkgTaskInfo task)
    {
        var row = _rows[task.id];
        if (player.Level < row.LeastLevel)
            Tell(player, task, TaskState.LevelTooLow, step: 0);
        else if (row.Giver is null)
            Begin(player, task);
        else
            Tell(player, task, TaskState.Offered, step: 0);
    }

    private void OfferWaiting(Player player)
    {
        foreach (var task in HeldBy(player).FindAll(task => task.state == TaskState.LevelTooLow && player.Level >= _rows[task.id].LeastLevel))
            Offer(player, task);
    }

    private static void Tell(Player player, PkgTaskInfo task, uint state, uint step)
    {
        (task.state, task.step) = (state, step);
        SetProgress(player, task, 0);
        player.Send(new S2CTaskInfo { tasks = { task } });
    }

    private static void SetProgress(Player player, PkgTaskInfo task, uint progress)
    {
        task.value.Clear();
        task.value.Add(progress);
        player.SaveState<S2CTaskInfo>();
    }
}
