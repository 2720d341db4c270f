/*
 * Looks up the phases of an instance, counts them, and works out how many monsters a phase asks
 * the player to kill. Records are found by a text key made of instance id and phase number. The
 * number of phases comes from a query of its own and is remembered per instance until Unload. The
 * number of kills is worked out when TargetNum is first read, by loading the level file of the
 * instance's first stage and matching its monsters against the target text.
 */
using System.Text.RegularExpressions;
using Hearth;

namespace zr;

/// <summary>Phases of instances: marks, texts and the monsters to kill.</summary>
[ScriptVisible]
public partial class DBInstancePhase(string fileName, string tableName)
    : KeyedTableResource<string, DBInstancePhase.InstancePhaseInfo>(fileName, tableName, "csv_id")
{
    /// <summary>A phase of an instance.</summary>
    [ScriptVisible]
    public class InstancePhaseInfo
    {
        /// <summary>
        /// Key of the row, in the form that GetInstancePhaseInfo builds: instance 1001, phase 2 is
        /// "1001-2".
        /// </summary>
        public string CsvId = "";
        /// <summary>
        /// Id of the instance, shared by all its phases.
        /// </summary>
        public uint Id;
        public uint Phase;
        public string Mark1 = "";
        public string Mark2 = "";
        public string Mark3 = "";
        public string Mark4 = "";
        public string Mark5 = "";
        public string Desc = "";
        public string Tips = "";

        /// <summary>"kill_all", or {kill,[ids of level nodes]} any number of times.</summary>
        public string TargetStr = "";

        /// <summary>
        /// Keeps the result of CountTargets. Since 0 also means not counted yet, a phase with a
        /// count of 0 loads the level again at each read of TargetNum.
        /// </summary>
        public uint mTargetNum;

        /// <summary>How many monsters must be killed in the phase.</summary>
        public uint TargetNum => mTargetNum != 0 ? mTargetNum : mTargetNum = CountTargets(this);

        /// <summary>
        /// Any number outside 1 to 4, 0 included, gives the fifth mark.
        /// </summary>
        public string GetMarkStr(uint mark) => mark switch
        {
            1 => Mark1,
            2 => Mark2,
            3 => Mark3,
            4 => Mark4,
            _ => Mark5,
        };
    }

    /// <summary>
    /// Number of phases by instance id, with 0 stored for instances that have none.
    /// </summary>
    private readonly Dictionary<uint, uint> _counts = [];

    public static DBInstancePhase? Instance => DBManager.Instance.GetDB<DBInstancePhase>();

    public InstancePhaseInfo? GetInstancePhaseInfo(uint instanceId, uint phase) => Find($"{instanceId}-{phase}");

    public uint GetInstancePhaseCount(uint instanceId)
    {
        if (_counts.TryGetValue(instanceId, out var count))
            return count;

        // The failed lookup above has set count to 0, so counting starts there. If the query gives
        // no cursor, the count stays 0.
        using (var rows = Select("id = @1", instanceId))
        {
            while (rows != null && rows.Read())
                count++;
        }
        return _counts[instanceId] = count;
    }

    public uint PhasesCount(uint instanceId) => GetInstancePhaseCount(instanceId);

    public bool HavePhases(uint instanceId) => GetInstancePhaseCount(instanceId) != 0;

    /// <summary>
    /// Compares with the number of rows, so it relies on phases being numbered from 1 without gaps.
    /// </summary>
    public bool IsLastPhase(uint instanceId, uint phase) => phase == GetInstancePhaseCount(instanceId);

    /// <summary>
    /// The counts must go along with the records, or they would outlive the table they were taken
    /// from.
    /// </summary>
    public override void Unload()
    {
        base.Unload();
        _counts.Clear();
    }

    protected override InstancePhaseInfo Read(TableCursor row) => new()
    {
        CsvId = row.Text("csv_id"),
        Id = row.Uint("id"),
        Phase = row.Uint("phase"),
        Mark1 = row.Text("mark_1"),
        Mark2 = row.Text("mark_2"),
        Mark3 = row.Text("mark_3"),
        Mark4 = row.Text("mark_4"),
        Mark5 = row.Text("mark_5"),
        Desc = row.Text("desc"),
        Tips = row.Text("tips"),
        TargetStr = row.Text("target"),
    };

    private static uint CountTargets(InstancePhaseInfo phase)
    {
        // Only the first stage is searched, so monsters of later stages don't count.
        var level = Dungeon.LevelManager.Instance.LoadLevelFileTemporary(SceneHelp.GetFirstStageId(phase.Id));
        if (level == null)
            return 0;

        var monsters = level.GetData<Tessel.MonsterBase>().Data.Values;
        if (phase.TargetStr == "kill_all")
            return (uint)monsters.Sum(CountMonsters);

        // Each id adds the monsters of all nodes that bear it. With {kill,[3,5]}, a single monster
        // at node 3 and a group of 4 at node 5, the result is 1 + 4 = 5. An id listed twice counts
        // twice.
        var count = 0L;
        foreach (Match target in KillTarget().Matches(phase.TargetStr))
        {
            foreach (var id in DBTextResource.ParseArrayUint(target.Groups[1].Value, ",", true))
                count += monsters.Where(monster => monster.Id == id).Sum(CountMonsters);
        }
        return (uint)count;
    }

    /// <summary>
    /// A group node stands for several monsters, whose number is in DBMonster under the node's
    /// ExcelId. A group that is not found there adds 0.
    /// </summary>
    private static long CountMonsters(Tessel.BaseGenericNode node) => node switch
    {
        Tessel.Monster => 1,
        Tessel.MonsterGroup group => DBManager.Instance.GetDB<DBMonster>()?.GetMonsterInfo(group.ExcelId)?.Num ?? 0,
        _ => 0,
    };

    /// <summary>
    /// Captures the list with its brackets, as ParseArrayUint receives it. A list with a space
    /// inside doesn't match and is passed over.
    /// </summary>
    [GeneratedRegex(@"\{kill,(\[[^\]\s]*\])\}")]
    private static partial Regex KillTarget();
}
