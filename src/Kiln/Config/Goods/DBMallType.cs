/*
 * Keeps the mall's shops by id, with constants for some of the shop numbers. Read turns a row into
 * a record, Add stores it under its id, and GetOneItem hands it out.
 */
using Hearth;

namespace zr;

/// <summary>The shops of the mall.</summary>
[ScriptVisible]
public class DBMallType(string fileName, string tableName)
    : WholeTableResource<uint, DBMallType.DBMallTypeItem>(fileName, tableName, shop => shop.Id)
{
    /// <summary>
    /// The numbers have gaps, so they can't serve as positions in a list. As constants they are
    /// compiled into the assemblies that use them, which must be rebuilt when a value changes.
    /// </summary>
    public const uint MallType_WeekLimit = 1;
    public const uint Common = 2;
    public const uint GrowUp = 3;
    public const uint BindGoldShop = 5;
    public const uint Score = 6;
    public const uint BagShop = 10;
    public const uint InvisibilityShop = 11;
    public const uint TitleTaskMoneyShop = 14;
    public const uint EquipExchange = 16;
    public const uint SoulExchange = 17;
    public const uint Equip = 18;
    public const uint Marry = 19;
    public const uint Active = 20;
    public const uint GuardianExchange = 23;

    /// <summary>A shop as the mall shows it.</summary>
    [ScriptVisible]
    public class DBMallTypeItem
    {
        public uint Id;
        public string Name = "";
        public string TapBkg = "";
        public string BottomDesc = "";
    }

    /// <summary>An unknown shop is logged.</summary>
    public DBMallTypeItem? GetOneItem(uint mall_type)
    {
        // A miss leaves shop null, and that null is returned after logging.
        if (!Records.TryGetValue(mall_type, out var shop))
            GameDebug.LogError("[GetOneItem] Can not get info by id: " + mall_type);
        return shop;
    }

    /// <summary>The last row with an id counts.</summary>
    protected override void Add(uint key, DBMallTypeItem record) => Records[key] = record;

    /// <summary>
    /// A later row with the same id replaces the whole record; texts of the earlier one are not
    /// merged in.
    /// </summary>
    protected override DBMallTypeItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Name = row.Text("name"),
        TapBkg = row.Text("tap_bkg"),
        BottomDesc = row.Text("bottom_desc"),
    };
}
