namespace Kiln.Sample.Server;

/// <summary>A place that can be entered: a shared field map, or an instance that is copied for each visit.</summary>
public sealed class InstanceRow
{
    private const uint SafeScene = 1, BeastsOnlyScene = 4;

    public InstanceRow(TableRow row, TableFile file)
    {
        Id = row.Id("id");
        Name = row.Text("name");
        IsField = row.Text("war_type") == "WAR_TYPE_WILD";
        Stage = row.Ids("stages").FirstOrDefault();
        LeastLevel = row.Id("need_lv");
        NeededTask = row.Id("need_task_id");
        ForbidsRiding = row.Flag("can_not_ride");
        Revivals = row.Id("revive_times");
        SecondsAllowed = row.Id("max_time");
        SecondsAfterResult = row.Id("result_count_down");
        Rewards = row.Ids("reward_1");

        var rules = file.Rows("instance_type_control")
            .First(kind => kind.Text("war_type") == row.Text("war_type") && kind.Text("war_subtype") == row.Text("war_subtype"));
        UsesKillModes = rules.Flag("use_pk_mode");
        AllowsDuels = UsesKillModes && row.Id("pk_type") is not (SafeScene or BeastsOnlyScene);
        ProtectsTheWeak = rules.Flag("pk_lv_limit");
        FixesKillMode = rules.Flag("forbid_change_pk");
        ForbidsBoots = rules.Flag("no_fly_shoe");
        ClearsCooldowns = rules.Flag("clear_cd");
    }

    public uint Id { get; }

    public string Name { get; }

    public bool IsField { get; }

    public uint Stage { get; }

    public uint LeastLevel { get; }

    /// <summary>The task that must be finished first; 0 if none.</summary>
    public uint NeededTask { get; }

    /// <summary>How often a visitor may revive; 0 for no limit.</summary>
    public uint Revivals { get; }

    /// <summary>Time after which a visit is lost; 0 for no limit.</summary>
    public uint SecondsAllowed { get; }

    /// <summary>Time until the visitors are led out after a win or a loss.</summary>
    public uint SecondsAfterResult { get; }

    /// <summary>Given to each winner.</summary>
    public uint[] Rewards { get; }

    /// <summary>Whether players have kill modes there, and each is on a side of his own.</summary>
    public bool UsesKillModes { get; }

    /// <summary>Whether players can ever hurt each other there. <see cref="Sides"/> has the rules.</summary>
    public bool AllowsDuels { get; }

    public bool ProtectsTheWeak { get; }

    public bool FixesKillMode { get; }

    public bool ForbidsBoots { get; }

    public bool ForbidsRiding { get; }

    public bool ClearsCooldowns { get; }
}
