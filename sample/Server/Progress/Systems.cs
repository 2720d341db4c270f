/*
 * Keeps each role's saved list of open systems equal to what its level and tasks currently earn.
 * Review works out the due systems afresh, stores them, sends the client only the differences and
 * then raises Opened. It runs on entry, on level changes, on task progress and after OpenAll.
 * PayPreview relies on that list and pays once per system.
 */
using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Opens the game's systems to a role as its level and tasks allow, and pays the rewards for announced ones.</summary>
[Service]
public sealed class Systems
{
    private readonly Dictionary<uint, TableRow> _rows;
    private readonly TableFile _tables;
    private readonly Belongings _belongings;
    private readonly Rewards _rewards;

    public Systems(Players players, Growth growth, Tasks tasks, Belongings belongings, Rewards rewards, TableFile tables)
    {
        (_tables, _belongings, _rewards) = (tables, belongings, rewards);
        _rows = tables.ById("sys_config", "sys_id", row => row);
        players.Entered += Review;
        // Tasks is built first, so its own LevelChanged handler has already offered waiting tasks
        // when Review runs.
        growth.LevelChanged += Review;
        tasks.Advanced += Review;
    }

    /// <summary>Raised when a system opens to a role.</summary>
    public event Action<Player, uint>? Opened;

    public static bool IsOpen(Player player, uint system) => player.State<S2CPlayerSysOpenInfo>().sys_ids.Contains(system);

    /// <summary>For developers: keeps all systems open to the role, earned or not, until it is switched off.</summary>
    public void OpenAll(Player player, bool isOn)
    {
        player.State<SystemsForced>().AreAllOpen = isOn;
        player.SaveState<SystemsForced>();
        Review(player);
    }

    /// <returns>An error code, or 0.</returns>
    public ushort PayPreview(Player player, uint system)
    {
        var paid = player.State<S2CSysPreviewRewardedLists>().sys_ids;
        if (!IsOpen(player, system))
            return ErrorCode.ERR_SYS_NOT_OPEN;
        if (paid.Contains(system) || _tables.Find("sys_preview", "sys_id", system) is not { } preview)
            return ErrorCode.ERR_BAD_REQUEST;
        // Paying comes before marking: with a full bag nothing is given or recorded, so the player
        // can ask again.
        if (!_belongings.Give(player, _rewards.For(player, preview.Id("reward_id"))))
            return ErrorCode.ERR_BAG_FULL;

        paid.Add(system);
        player.SaveState<S2CSysPreviewRewardedLists>();
        player.Send(new S2CSysPreviewReward { sys_id = system });
        return 0;
    }

    private void Review(Player player)
    {
        var open = player.State<S2CPlayerSysOpenInfo>().sys_ids;
        var due = _rows.Keys.Where(id => IsDue(player, id)).ToList();
        var (opening, closing) = (new S2CPlayerNotifySysOpen(), new S2CPlayerNotifySysClose());
        // With 1 and 2 open and 2 and 3 due, 3 opens and 1 closes. Both differences must be taken
        // before the saved list is overwritten.
        opening.sys_ids.AddRange(due.Except(open));
        closing.sys_ids.AddRange(open.Except(due));
        if (opening.sys_ids.Count + closing.sys_ids.Count == 0)
            return;

        open.Clear();
        open.AddRange(due);
        player.SaveState<S2CPlayerSysOpenInfo>();
        if (opening.sys_ids.Count > 0)
            player.Send(opening);
        if (closing.sys_ids.Count > 0)
            player.Send(closing);
        // Raised after saving, so handlers already find the system open through IsOpen.
        foreach (var system in opening.sys_ids)
            Opened?.Invoke(player, system);
    }

    /// <summary>
    /// A system closes again once the system named in its closing column is earned. An id without a
    /// row is never earned, so it closes nothing.
    /// </summary>
    private bool IsDue(Player player, uint system) =>
        player.State<SystemsForced>().AreAllOpen || (IsEarned(player, system) && !IsEarned(player, _rows[system].Id("sys_id_close_present")));

    /// <summary>
    /// The level is required in every case; a task limit other than these two adds no condition.
    /// </summary>
    private bool IsEarned(Player player, uint system) =>
        _rows.TryGetValue(system, out var row) && player.Level >= row.Id("lv_open") && row.Text("task_limit") switch
        {
            "SYS_TASK_TYPE_ACCEPT" => Tasks.HasBegun(player, row.Id("task_args")),
            "SYS_TASK_TYPE_FINISH" => Tasks.HasFinished(player, row.Id("task_args")),
            _ => true,
        };

    private sealed class SystemsForced
    {
        public bool AreAllOpen { get; set; }
    }
}
