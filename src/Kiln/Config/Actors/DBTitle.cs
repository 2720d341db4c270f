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

    public DBTitleItem? GetData(uint id) => Data.GetValueOrDefault(id);

    /// <summary>Null for a title without an icon.</summary>
    public string? GetTitleIcon(uint titleId) => GetData(titleId) is { Icon.Length: > 0 } title ? title.Icon : null;

    public string? GetTitleIcon() => GetTitleIcon(LocalPlayerManager.Instance.LocalActorAttribute.Title);

    public override void ParseData(TableCursor? reader)
    {
        Data.Clear();
        while (reader != null && reader.Read())
        {
            var title = new DBTitleItem
            {
                Id = reader.Uint("id"),
                Quality = reader.Uint("quality"),
                Name = reader.Text("name"),
                SortId = reader.Uint("sort_id"),
                PageType = reader.Uint("page"),
                Type = reader.Uint("type"),
                IgnoreNewTitle = reader.Flag("ignore_new_title"),
                Time = reader.Uint("time"),
                Icon = reader.Text("icon_name"),
                EffectId = reader.Uint("effect_id"),
                GetCondition = reader.Text("get_condition"),
                TimeDesc = reader.Text("time_desc"),
                CollectAttr = reader.Attributes("collect_attr"),
                WearAttr = reader.Attributes("wear_attr"),
            };
            Data.Add(title.Id, title);
        }
    }

    public override void Unload() => Data.Clear();
}
