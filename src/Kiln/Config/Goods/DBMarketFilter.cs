/*
 * Builds a two-level menu and an index over the same entries. AddRow files each row under its
 * category in mSortInfos and in _entries, accepting the rows in any order. Finish then sorts both
 * levels and copies each category's filter switches to its entries, so GetOneInfo gives the final
 * switches only after Finish has run.
 */
namespace zr;

/// <summary>The market's menu of categories, and which further filters each shows.</summary>
public class DBMarketFilter(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>An entry of a category; second key 0 is the category itself.</summary>
    public class DBMarketFilterItem
    {
        public uint Key1;
        public uint Key2;
        public string Name = "";
        public uint SortId;
        public bool IsShowQualityAndStar;
        public bool IsShowQuality;
        public bool IsShowStep;
        public bool IsShowPassword;
        public bool IsShowScore;
        public uint SysId;

        internal void TakeSwitches(DBMarketFilterItem category)
        {
            IsShowQualityAndStar = category.IsShowQualityAndStar;
            IsShowQuality = category.IsShowQuality;
            IsShowStep = category.IsShowStep;
            IsShowPassword = category.IsShowPassword;
            IsShowScore = category.IsShowScore;
        }
    }

    /// <summary>A category with its entries.</summary>
    public class OneDBMarketFilter
    {
        public uint Key1;
        public uint SortId;
        public DBMarketFilterItem? Key2_zeroItem;
        public List<DBMarketFilterItem> OneDBMarketFilterArray = [];
    }

    /// <summary>Categories in menu order.</summary>
    public List<OneDBMarketFilter> mSortInfos = [];

    private readonly Dictionary<uint, DBMarketFilterItem> _entries = [];

    /// <summary>
    /// Keys 3 and 12 give 3012. Pairs stay distinct while key2 is below 1000 and the sum fits a
    /// uint, beyond which it wraps.
    /// </summary>
    public uint GetKey(uint key1, uint key2) => unchecked(key2 + key1 * 1000);

    public DBMarketFilterItem? GetOneInfo(uint key1, uint key2) => _entries.GetValueOrDefault(GetKey(key1, key2));

    public override void Unload()
    {
        _entries.Clear();
        mSortInfos.Clear();
    }

    protected override void AddRow(TableCursor row)
    {
        var entry = ReadRow(row);
        var category = mSortInfos.Find(category => category.Key1 == entry.Key1);
        // Created by whichever row comes first, so an entry may precede the row of its category.
        // SortId is 0 until that row arrives.
        if (category == null)
            mSortInfos.Add(category = new OneDBMarketFilter { Key1 = entry.Key1 });
        if (entry.Key2 == 0)
        {
            category.Key2_zeroItem = entry;
            category.SortId = entry.SortId;
        }
        category.OneDBMarketFilterArray.Add(entry);
        // When a pair of keys repeats, the index keeps the last entry, while the category's list
        // holds them all.
        _entries[GetKey(entry.Key1, entry.Key2)] = entry;
    }

    protected override void Finish()
    {
        // This sort is not stable, so categories with equal SortId may end up in any order.
        mSortInfos.Sort((a, b) => a.SortId.CompareTo(b.SortId));
        foreach (var category in mSortInfos)
        {
            category.OneDBMarketFilterArray.Sort((a, b) => a.Key2.CompareTo(b.Key2));
            // Without an entry of its own, a category leaves its entries with the switches read
            // from their rows.
            if (category.Key2_zeroItem is not { } own)
                continue;
            // The list includes the category's own entry, for which the copy changes nothing.
            foreach (var entry in category.OneDBMarketFilterArray)
                entry.TakeSwitches(own);
        }
    }

    private static DBMarketFilterItem ReadRow(TableCursor row) => new()
    {
        Key1 = row.Uint("key1"),
        Key2 = row.Uint("key2"),
        Name = row.Text("name"),
        SortId = row.Uint("sort_id"),
        IsShowQualityAndStar = row.Flag("is_show_quality_star"),
        IsShowQuality = row.Flag("is_show_quality"),
        IsShowStep = row.Flag("is_show_step"),
        IsShowPassword = row.Flag("is_show_password"),
        IsShowScore = row.Flag("is_show_score"),
        SysId = row.Uint("sys_id"),
    };
}
