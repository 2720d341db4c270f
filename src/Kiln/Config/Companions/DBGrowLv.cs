namespace zr;

/// <summary>What each level costs and gives, for every kind of thing that grows.</summary>
public class DBGrowLv(string fileName, string tableName)
    : KeyedTableResource<(uint Type, uint Level), DBGrowLv.DBGrowLvItem>(fileName, tableName, "type", "lv")
{
    /// <summary>A level: what it costs and gives.</summary>
    public class DBGrowLvItem
    {
        public uint GrowType;
        public uint Lv;
        public uint Exp;
        public List<DBTextResource.DBGoodsItem> Cost = [];
        public uint GetExp;
        public List<DBTextResource.DBAttrItem> AttrArray = [];
    }

    public DBGrowLvItem? GetOneItem(uint grow_type, uint level) => Find((grow_type, level));

    protected override DBGrowLvItem Read(TableCursor row) => new()
    {
        GrowType = row.Uint("type"),
        Lv = row.Uint("lv"),
        Exp = row.Uint("exp"),
        Cost = row.GoodsItems("cost"),
        GetExp = row.Uint("get_exp"),
        AttrArray = row.Attributes("attr"),
    };
}
