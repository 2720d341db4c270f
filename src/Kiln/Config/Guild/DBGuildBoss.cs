/*
 * Loads guild bosses in two shapes: the base class's records, keyed by type and star, and
 * mSortStatisticArray, which groups the same item objects by type. Read builds an item from a row,
 * then Add stores and counts it. Finish has to follow the last row, because CanOpenMaxStar relies
 * on the order it creates. GetOneItem answers from the records, GetOneStatisticItem from the
 * groups.
 */
using Hearth;

namespace zr;

/// <summary>Guild bosses by type and star.</summary>
[ScriptVisible]
public class DBGuildBoss(string fileName, string tableName)
    : WholeTableResource<(uint Type, uint Star), DBGuildBoss.DBGuildBossItem>(fileName, tableName, boss => (boss.BossType, boss.Star))
{
    /// <summary>A boss at one star level.</summary>
    [ScriptVisible]
    public class DBGuildBossItem
    {
        public uint BossType;
        public uint Star;
        public string TypeName = "";
        public string Name = "";
        public uint DungeonId;

        /// <summary>World level required to open the boss.</summary>
        public uint OpenCond;

        public uint OpenCost;
        public uint BossRewardId;
    }

    /// <summary>All bosses of a type.</summary>
    [ScriptVisible]
    public class DBGuildBossStatisticItem
    {
        public uint BossType;
        public uint MaxStar;
        public string TypeName = "";

        /// <summary>The type's bosses in order of stars.</summary>
        public List<DBGuildBossItem>? BossItemSortArray;

        /// <summary>The highest star that is open at this world level; 0 if there is none.</summary>
        public uint CanOpenMaxStar(uint world_level) =>
            BossItemSortArray?.FindLast(boss => boss.OpenCond <= world_level)?.Star ?? 0;
    }

    /// <summary>A reward as a window lists it.</summary>
    [ScriptVisible]
    public class DBGuildBossRewardItem
    {
        public uint GoodsId;
        public string RewardType = "";
        public string RewardDesc1 = "";
        public string RewardDesc2 = "";
    }

    /// <summary>Boss types in order.</summary>
    public List<DBGuildBossStatisticItem> mSortStatisticArray = [];

    public DBGuildBossItem? GetOneItem(uint boss_type, uint boss_level) => Find((boss_type, boss_level));

    public DBGuildBossStatisticItem? GetOneStatisticItem(uint boss_type) =>
        mSortStatisticArray.Find(type => type.BossType == boss_type);

    public override void Unload()
    {
        // The base class does not know the grouped list. If it stayed filled, Count would find the
        // old types on the next load and add their bosses a second time.
        base.Unload();
        mSortStatisticArray.Clear();
    }

    protected override DBGuildBossItem Read(TableCursor row) => new()
    {
        BossType = row.Uint("type"),
        Star = row.Uint("star"),
        TypeName = row.Text("type_name"),
        Name = row.Text("name"),
        DungeonId = row.Uint("dgn_id"),
        OpenCond = row.Uint("open_cond"),
        OpenCost = row.Uint("open_cost"),
        BossRewardId = row.Uint("reward_id"),
    };

    protected override void Add((uint Type, uint Star) key, DBGuildBossItem record)
    {
        // TryAdd keeps the first record of a key, so a repeated row is logged and does not replace
        // it.
        if (!Records.TryAdd(key, record))
            GameDebug.LogError($"has repeat id {record.BossType}-{record.Star}");
        Count(record);
    }

    protected override void Finish()
    {
        mSortStatisticArray.Sort((a, b) => a.BossType.CompareTo(b.BossType));
        // FindLast in CanOpenMaxStar finds the highest open star only in ascending order: if stars
        // 1, 2 and 3 need world levels 10, 20 and 30, level 25 gives 2.
        foreach (var type in mSortStatisticArray)
            type.BossItemSortArray!.Sort((a, b) => a.Star.CompareTo(b.Star));
    }

    private void Count(DBGuildBossItem boss)
    {
        // The first boss of a type creates the group and gives it the type name. Stars 2, 5 and 3
        // of one type end as one group with three bosses and MaxStar 5.
        var type = GetOneStatisticItem(boss.BossType);
        if (type == null)
        {
            type = new DBGuildBossStatisticItem { BossType = boss.BossType, TypeName = boss.TypeName, BossItemSortArray = [] };
            mSortStatisticArray.Add(type);
        }
        type.MaxStar = Math.Max(type.MaxStar, boss.Star);
        type.BossItemSortArray!.Add(boss);
    }
}
