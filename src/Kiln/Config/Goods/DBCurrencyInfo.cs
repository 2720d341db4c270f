namespace zr;

/// <summary>Icons and bags of the kinds of money.</summary>
public class DBCurrencyInfo(string fileName, string tableName)
    : WholeTableResource<int, DBCurrencyInfo.DBCurrencyInfoItem>(fileName, tableName, kind => kind.Id)
{
    /// <summary>A kind of money with its icon and bag.</summary>
    public class DBCurrencyInfoItem
    {
        public int Id;
        public string CurrencyIcon = "";
        public bool IsShowEffect;
        public uint BagType;
    }

    public DBCurrencyInfoItem? GetOneInfo(int money_type) => Find(money_type);

    protected override DBCurrencyInfoItem Read(TableCursor row) => new()
    {
        Id = row.Int("id"),
        CurrencyIcon = row.Text("currency_icon"),
        IsShowEffect = row.Flag("show_effect"),
        BagType = row.Uint("bag_type"),
    };

    protected override void Add(int key, DBCurrencyInfoItem record) => Records[key] = record;
}
