using Kiln;

namespace zr;

/// <summary>Says which currencies show a message when the player gains them.</summary>
public class DBMoney(string fileName, string tableName) : KeyedTableResource<uint, DBMoney.MoneyInfo>(fileName, tableName, "gid")
{
    /// <summary>Whether a currency shows a message when the player gains it.</summary>
    public class MoneyInfo
    {
        public bool show_get;
    }

    private static DBMoney? _instance;

    static DBMoney() => Singletons.Register(() => _instance = null);

    public static DBMoney Instance => _instance ??= new DBMoney(GlobalConfig.DBFile, "data_money");

    protected override bool RemembersMisses => false;

    public MoneyInfo? GetMoneyInfo(uint gid) => Find(gid);

    protected override MoneyInfo Read(TableCursor row) => new() { show_get = row.Text("show_get") == "1" };
}
