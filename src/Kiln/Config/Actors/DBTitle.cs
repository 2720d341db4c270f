/*
 * Keeps title rows in memory by id. AddRow turns one row into a DBTitleItem and stores it in Data,
 * which GetData and both icon lookups read. Before rows are added, or after Unload, the lookups
 * therefore give null.
 */
using Hearth;

namespace zr;

/// <summary>Titles that a player can earn and wear.</summary>
[ScriptVisible]
public class DBTitle(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A title: how it looks, and the attributes that it gives.</summary>
    [ScriptVisible]
    public class DBTitleItem
    {
        public uint Id;
        public uint Quality;
        public string Name = "";
        public uint SortId;
        public uint PageType;
        public uint Type;
        public bool IgnoreNewTitle;
        public uint Time;
        public string Icon = "";
        public uint EffectId;
        public string GetCondition = "";
        public string TimeDesc = "";
        public List<DBTextResource.DBAttrItem> CollectAttr = [];
        public List<DBTextResource.DBAttrItem> WearAttr = [];
    }

    public Dictionary<uint, DBTitleItem> Data = [];

    /// <summary>
    /// Unknown ids give null without a log entry, so callers must check the result.
    /// </summary>
    public DBTitleItem? GetData(uint id) => Data.GetValueOrDefault(id);

    /// <summary>Null for an unknown title, or one without an icon.</summary>
    public string? GetTitleIcon(uint titleId) => GetData(titleId) is { Icon.Length: > 0 } title ? title.Icon : null;

    /// <summary>
    /// Reads the local player's title at each call, so the result follows a change of title.
    /// </summary>
    public string? GetTitleIcon() => GetTitleIcon(LocalPlayerManager.Instance.LocalActorAttribute.Title);

    /// <summary>
    /// Empties the dictionary but keeps the object, so code that holds a reference to Data sees it
    /// become empty.
    /// </summary>
    public override void Unload() => Data.Clear();

    protected override void AddRow(TableCursor row)
    {
        var title = new DBTitleItem
        {
            Id = row.Uint("id"),
            Quality = row.Uint("quality"),
            Name = row.Text("name"),
            SortId = row.Uint("sort_id"),
            PageType = row.Uint("page"),
            Type = row.Uint("type"),
            IgnoreNewTitle = row.Flag("ignore_new_title"),
            Time = row.Uint("time"),
            Icon = row.Text("icon_name"),
            EffectId = row.Uint("effect_id"),
            GetCondition = row.Text("get_condition"),
            TimeDesc = row.Text("time_desc"),
            CollectAttr = row.Attributes("collect_attr"),
            WearAttr = row.Attributes("wear_attr"),
        };
        // Add throws if an id repeats, so ids must be unique and the rows can't be added again
        // until Unload has cleared them.
        Data.Add(title.Id, title);
    }
}
