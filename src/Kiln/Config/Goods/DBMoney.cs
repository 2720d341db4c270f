using Kiln;

namespace zr;

/// <summary>Says which currencies tell the player when they are gained.</summary>
public class DBMoney(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>One currency.</summary>
    public class MoneyInfo
    {
        public bool show_get;
    }

    private static DBMoney? _instance;

    private readonly Dictionary<uint, MoneyInfo> _currencies = [];

    static DBMoney() => Singletons.Register(() => _instance = null);

    public static DBMoney Instance => _instance ??= new DBMoney(GlobalConfig.DBFile, "data_money");

    /// <summary>A currency without a row is asked for again each time.</summary>
    public MoneyInfo? GetMoneyInfo(uint gid)
    {
        if (_currencies.TryGetValue(gid, out var info))
            return info;

        using var row = Select("gid = @1", gid);
        return row != null && row.Read() ? _currencies[gid] = new MoneyInfo { show_get = row.Text("show_get") == "1" } : null;
    }
}
