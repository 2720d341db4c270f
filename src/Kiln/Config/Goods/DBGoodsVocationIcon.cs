namespace zr;

/// <summary>Icons of goods that look different for each vocation and gender.</summary>
public class DBGoodsVocationIcon(string fileName, string tableName)
    : WholeTableResource<uint, DBGoodsVocationIcon.DBGoodsVocationIconItem>(fileName, tableName, item => item.Id)
{
    private const uint Vocations = 4;

    /// <summary>The icons of one kind of goods.</summary>
    public class DBGoodsVocationIconItem
    {
        public uint Id;
        public Dictionary<VocationGenderPair, uint> Icons = [];

        /// <summary>0 for a pair without an icon.</summary>
        public uint GetIconId(VocationGenderPair vocationGenderPair) => Icons.GetValueOrDefault(vocationGenderPair);

        public uint GetIconId(Actor.EVocationType vocation, SexType gender) => GetIconId(new VocationGenderPair(vocation, gender));

        public uint GetIconId(uint vocation, byte gender) => GetIconId(new VocationGenderPair(vocation, gender));

        /// <summary>Keeps the first icon if a pair repeats.</summary>
        public void Add(VocationGenderPair vocationGenderPair, uint iconId) => Icons.TryAdd(vocationGenderPair, iconId);
    }

    public DBGoodsVocationIconItem? GetOneInfo(uint icon_id) => Find(icon_id);

    protected override DBGoodsVocationIconItem Read(TableCursor row)
    {
        var item = new DBGoodsVocationIconItem { Id = row.Uint("id") };
        for (var vocation = 1u; vocation <= Vocations; vocation++)
        {
            var icons = row.Uints($"icon{vocation}");
            for (byte gender = 1; gender <= Math.Min(icons.Count, 2); gender++)
                item.Add(new VocationGenderPair(vocation, gender), icons[gender - 1]);
        }
        return item;
    }

    protected override void Add(uint key, DBGoodsVocationIconItem record) => Records.TryAdd(key, record);
}
