/*
 * Reads world bosses from a table and keeps the same objects in two collections: data for lookup
 * by id and m_sortData for listing. AddRow puts each boss into both, and Unload empties both, so
 * that they describe the same set. The list stays in the order of the rows until Finish sorts it.
 * ReadRewards turns the two award cells of a row into lists of goods.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>World bosses: what they drop and how windows show them.</summary>
[ScriptVisible]
public class DBWorldBoss(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>Tags of bosses: whether players may fight each other where the boss stands.</summary>
    public const uint TAG_PK = 1;
    public const uint TAG_PEACE = 2;

    /// <summary>One kind of goods that a boss drops.</summary>
    [ScriptVisible]
    public class DBWorldBossRewardItem
    {
        public uint goods_id;
        public uint goods_num;
        /// <summary>
        /// Empty when the group has no third part or when that part is "0", so readers have a
        /// single value to test for "no kind".
        /// </summary>
        public string reward_type = "";
    }

    /// <summary>A boss: its drops and how windows show it.</summary>
    [ScriptVisible]
    public class DBWorldBossItem
    {
        public uint Id;
        public uint Rank;
        public uint Tag;
        public List<DBWorldBossRewardItem> ShowAward = [];
        public Vector3 ModelCameraOffset;
        public Vector3 DeathModelCenter;
        public Vector3 ModelCameraRotate;
        public Vector3 ModelDefaultAngle;
        public float DeathModelRadius;
        public uint ColorType;
        public uint Order;
        public List<DBWorldBossRewardItem> MustDropAwardArray = [];
    }

    public Dictionary<uint, DBWorldBossItem> data = [];

    /// <summary>Bosses in order of rank.</summary>
    public List<DBWorldBossItem> m_sortData = [];

    public DBWorldBossItem? GetData(uint id) => data.GetValueOrDefault(id);

    public override void Unload()
    {
        data.Clear();
        m_sortData.Clear();
    }

    protected override void AddRow(TableCursor row)
    {
        var boss = ReadRow(row);
        // Add throws if the id is already present, so ids must be unique in the table. It runs
        // before the list is touched, so a duplicate never gets into m_sortData either.
        data.Add(boss.Id, boss);
        m_sortData.Add(boss);
    }

    /// <summary>
    /// The lowest rank comes first. List.Sort is not stable, so bosses of equal rank may come out
    /// in any order.
    /// </summary>
    protected override void Finish() => m_sortData.Sort((a, b) => a.Rank.CompareTo(b.Rank));

    private static DBWorldBossItem ReadRow(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Rank = row.Uint("rank"),
        Tag = row.Uint("tag"),
        ShowAward = ReadRewards(row.Text("show_award_new")),
        ModelCameraOffset = row.Vector3("model_camera_offset"),
        DeathModelCenter = row.Vector3("death_model_center"),
        ModelCameraRotate = row.Vector3("model_camera_rotate"),
        ModelDefaultAngle = row.Vector3("model_default_angle"),
        DeathModelRadius = row.StrictFloat("death_model_radius"),
        ColorType = row.Uint("color_type"),
        Order = row.Uint("order"),
        MustDropAwardArray = ReadRewards(row.Text("must_drop_award")),
    };

    /// <summary>Reads groups of goods, number and, optionally, a kind.</summary>
    private static List<DBWorldBossRewardItem> ReadRewards(string cell)
    {
        var rewards = new List<DBWorldBossRewardItem>();
        foreach (var group in DBTextResource.ParseArrayStringString(cell))
        {
            // A group that is too short or has a bad number is left out without an error, and the
            // rest of the cell is still read. The parts 1001, 5, 2 give goods 1001, number 5 and
            // kind "2"; 1001, 5 give an empty kind; 1001 alone is skipped.
            if (group.Count < 2 || !DBTextResource.TryUint(group[0], out var goods) || !DBTextResource.TryUint(group[1], out var number))
                continue;

            rewards.Add(new DBWorldBossRewardItem
            {
                goods_id = goods,
                goods_num = number,
                reward_type = group.Count > 2 && group[2] != "0" ? group[2] : "",
            });
        }
        return rewards;
    }
}
