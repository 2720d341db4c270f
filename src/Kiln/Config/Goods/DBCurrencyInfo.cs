namespace zr;

/// <summary>Icons and bags of the kinds of money.</summary>
public class DBCurrencyInfo(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A kind of money with its icon and bag.</summary>
    public class DBCurrencyInfoItem
    {
        public int Id;
        public string CurrencyIcon = "";
        public bool IsShowEffect;
        public uint BagType;
    }

    private readonly Dictionary<int, DBCurrencyInfoItem> _kinds = [];

    public DBCurrencyInfoItem? GetOneInfo(int money_type) => _kinds.GetValueOrDefault(money_type);

    public override void ParseData(TableCursor? reader)
    {
        _kinds.Clear();
        while (reader != null && reader.Read())
        {
            var id = reader.Int("id");
            _kinds[id] = new DBCurrencyInfoItem
            {
                Id = id,
                CurrencyIcon = reader.Text("currency_icon"),
                IsShowEffect = reader.Flag("show_effect"),
                BagType = reader.Uint("bag_type"),
            };
        }
    }

    public override void Unload() => _kinds.Clear();
}
