/*
 * Translates instance type names to numbers and back, through two dictionaries that AddRow fills
 * together and Clear empties together.
 */
namespace zr;

/// <summary>Names and numbers of the instance types.</summary>
public class DBInstanceType(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, uint> _numbers = [];
    private readonly Dictionary<uint, string> _names = [];

    public static DBInstanceType? Instance => DBManager.Instance.GetDB<DBInstanceType>();

    /// <summary>
    /// Gives 0 for an unknown name.
    /// </summary>
    public uint GetTypeConst(string war_type) => _numbers.GetValueOrDefault(war_type);

    /// <summary>Null for an unknown number.</summary>
    public string? GetInstanceType(uint war_const) => _names.GetValueOrDefault(war_const);

    protected override void Clear()
    {
        _numbers.Clear();
        _names.Clear();
    }

    /// <summary>
    /// On a repeated name or number the later row wins in the dictionary concerned.
    /// </summary>
    protected override void AddRow(TableCursor row)
    {
        var name = row.Text("war_type");
        var number = row.Uint("war_const");
        _numbers[name] = number;
        _names[number] = name;
    }
}
