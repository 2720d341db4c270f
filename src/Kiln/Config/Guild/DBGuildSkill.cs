/*
 * Keeps a sorted list of skill ids in memory and looks up a skill's details by id and level. Load
 * passes its query to ParseData; AddRow takes just the id from a row, and Finish tidies the
 * collected list. The full item is built by Read and reached through GetOneItem.
 */
using Hearth;

namespace zr;

/// <summary>Skills that guild members learn.</summary>
[ScriptVisible]
public class DBGuildSkill(string fileName, string tableName)
    : KeyedTableResource<(uint Skill, uint Level), DBGuildSkill.DBGuildSkillItem>(fileName, tableName, "id", "lv")
{
    /// <summary>An attribute that a skill gives.</summary>
    [ScriptVisible]
    public class DBCommonAttrItem
    {
        public uint attr_id;
        public uint attr_num;
    }

    /// <summary>A skill at one level.</summary>
    [ScriptVisible]
    public class DBGuildSkillItem
    {
        public uint SkillId;
        public string Name = "";
        public uint Level;
        public uint OpenLv;
        public uint OpenCost;
        public uint LvUpCost;
        public List<DBCommonAttrItem> AttrArray = [];
        public string Icon = "";
        public uint CurAttrId;
        public List<List<uint>> CurShowAttrArray = [];
    }

    /// <summary>Ids of all skills, ascending.</summary>
    public List<uint> mSortSkillArray = [];

    /// <summary>Only the ids are read at start-up.</summary>
    public override void Load()
    {
        using (var reader = Select(""))
            ParseData(reader);
        IsLoaded = true;
    }

    public override void Unload()
    {
        base.Unload();
        // Finish removes repeated ids, but without this an id that is gone from the table would
        // stay in the list after another load.
        mSortSkillArray.Clear();
    }

    public DBGuildSkillItem? GetOneItem(uint skill_id, uint skill_level) => Find((skill_id, skill_level));

    protected override void AddRow(TableCursor row) => mSortSkillArray.Add(row.Uint("id"));

    /// <summary>
    /// A skill has a row for each of its levels, so its id repeats: 7, 7, 3, 7 becomes 3, 7. This
    /// creates a new list; a reference taken earlier still points to the old one.
    /// </summary>
    protected override void Finish() => mSortSkillArray = [.. mSortSkillArray.Distinct().Order()];

    protected override DBGuildSkillItem Read(TableCursor row)
    {
        // CurAttrId is the first number of the first group, so [[3, 50], [4, 20]] gives 3. It is 0
        // if there are no groups or the first one is empty.
        var shown = row.Groups("cur_attr_id");
        return new DBGuildSkillItem
        {
            SkillId = row.Uint("id"),
            Name = row.Text("name"),
            Level = row.Uint("lv"),
            OpenLv = row.Uint("open_lv"),
            OpenCost = row.Uint("open_cost"),
            LvUpCost = row.Uint("lv_up_cost"),
            AttrArray = row.Attributes("attr").ConvertAll(
                item => new DBCommonAttrItem { attr_id = item.attr_id, attr_num = item.attr_num }),
            Icon = row.Text("icon"),
            CurAttrId = shown is [[var first, ..], ..] ? first : 0,
            CurShowAttrArray = shown,
        };
    }
}
