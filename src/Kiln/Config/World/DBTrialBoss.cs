/*
 * Keeps the trial bosses by dungeon id and, in a second view, by trial type. Add fills both while
 * rows are read, Finish then puts each type's list in order, and Unload empties both. A dungeon
 * has one boss at most, as its id is the key.
 */
using System.Numerics;

namespace zr;

/// <summary>Bosses of the trial dungeons.</summary>
public class DBTrialBoss(string fileName, string tableName)
    : WholeTableResource<uint, DBTrialBoss.TrialBossItem>(fileName, tableName, boss => boss.DgnId)
{
    public const uint TrialType_Basic = 1;
    public const uint TrialType_High = 2;

    /// <summary>A boss: its rewards and how windows show it.</summary>
    public class TrialBossItem
    {
        public uint DgnId;
        public uint TrialType;
        /// <summary>
        /// Place within the trial type, lowest first.
        /// </summary>
        public uint Rank;
        public uint ActorId;
        public List<DBTextResource.DBGoodsItem> ShowAward = [];
        public List<DBTextResource.DBGoodsItem> ShowAssistAward = [];
        public Vector3 ModelCameraOffset;
        public Vector3 DefaultAngles;
        public float CameraViewField;
        public Vector3 CameraRotate;
        public string DefaultActionName = "";
        public string Icon = "";
    }

    /// <summary>
    /// GetSortItemArray returns these lists themselves, or null for an unknown type, so callers
    /// must not reorder them.
    /// </summary>
    private readonly Dictionary<uint, List<TrialBossItem>> _byType = [];

    public TrialBossItem? GetItem(uint dungeon_id) => Find(dungeon_id);

    /// <summary>The type's bosses in order of rank.</summary>
    public List<TrialBossItem>? GetSortItemArray(uint trial_boss_type) => _byType.GetValueOrDefault(trial_boss_type);

    public override void Unload()
    {
        base.Unload();
        _byType.Clear();
    }

    protected override void Add(uint key, TrialBossItem record)
    {
        // The first row for a dungeon wins. A later one is logged and must leave here, or it would
        // still show up in the list of its type.
        if (!Records.TryAdd(key, record))
        {
            GameDebug.LogError("DBTrialBoss contain the same info; Dgn_id = " + key);
            return;
        }
        _byType.GetOrNew(record.TrialType).Add(record);
    }

    /// <summary>
    /// Add appends in the order of the rows, so sorting has to wait until all are in. Ranks 3, 1, 2
    /// become 1, 2, 3; bosses of equal rank may end up in either order, as List.Sort is not stable.
    /// </summary>
    protected override void Finish()
    {
        foreach (var bosses in _byType.Values)
            bosses.Sort((a, b) => a.Rank.CompareTo(b.Rank));
    }

    protected override TrialBossItem Read(TableCursor row) => new()
    {
        DgnId = row.Uint("dgn_id"),
        TrialType = row.Uint("type"),
        Rank = row.Uint("rank"),
        ActorId = row.Uint("actor_id"),
        ShowAward = row.GoodsItems("show_award"),
        ShowAssistAward = row.GoodsItems("show_assist_award"),
        ModelCameraOffset = row.Vector3("model_camera_offset"),
        DefaultAngles = row.Vector3("default_angles"),
        CameraViewField = row.StrictFloat("camera_view_field"),
        CameraRotate = row.Vector3("camera_rotate"),
        DefaultActionName = row.Text("default_action_name"),
        Icon = row.Text("icon"),
    };
}
