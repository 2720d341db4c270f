using Hearth;

namespace zr;

/// <summary>Looks that a vocation may choose from, each in several colours.</summary>
[ScriptVisible]
public class DBVocationShow(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private const int Colours = 9;

    /// <summary>A look with its colours.</summary>
    [ScriptVisible]
    public class DBVocationShowItem
    {
        /// <summary>Type, style, vocation and gender, joined by "_".</summary>
        public string Key = "";

        public uint Type;
        public int Style;
        public uint Vocation;
        public uint Gender;
        public List<uint> ColorShowList = [];
    }

    /// <summary>A choice among the looks.</summary>
    [ScriptVisible]
    public class ShowSelectInfo
    {
        public uint Type;
        public int Style;
        public uint Vocation;
        public uint Gender;
        public int ColorIdx;

        public void Copy(ShowSelectInfo other)
        {
            Type = other.Type;
            Style = other.Style;
            Vocation = other.Vocation;
            Gender = other.Gender;
            ColorIdx = other.ColorIdx;
        }
    }

    public OrderedDictionary<string, DBVocationShowItem> Data = [];

    public static DBVocationShow? Instance => DBManager.Instance.GetDB<DBVocationShow>();

    /// <summary>0 for a choice that does not exist. Vocations without a row of their own use the one of vocation 0.</summary>
    public uint GetShowId(ShowSelectInfo info)
    {
        if (!Data.TryGetValue($"{info.Type}_{info.Style}_{info.Vocation}_{info.Gender}", out var item)
            && !Data.TryGetValue($"{info.Type}_{info.Style}_0_{info.Gender}", out item))
            return 0;

        return info.ColorIdx >= 0 && info.ColorIdx < item.ColorShowList.Count ? item.ColorShowList[info.ColorIdx] : 0;
    }

    public DBVocationShowItem? GetDataByShowId(uint show_id)
    {
        foreach (var item in Data.Values)
        {
            if (item.ColorShowList.Contains(show_id))
                return item;
        }
        return null;
    }

    public override void Unload() => Data.Clear();

    protected override void AddRow(TableCursor row)
    {
        var item = new DBVocationShowItem
        {
            Key = row.Text("csv_id"),
            Type = row.Uint("type"),
            Style = row.Int("style"),
            Vocation = row.Uint("vocation"),
            Gender = row.Uint("gender"),
        };
        for (var i = 1; i <= Colours; i++)
        {
            if (row.Uint($"color_{i}") is not 0 and var show)
                item.ColorShowList.Add(show);
        }
        Data.Add(item.Key, item);
    }
}
