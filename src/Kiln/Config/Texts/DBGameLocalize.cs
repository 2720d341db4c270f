namespace zr;

/// <summary>Texts of the interface templates by key.</summary>
public class DBGameLocalize(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, string> _texts = [];

    public static string? GetText(string textId) => DBManager.Instance.GetDB<DBGameLocalize>()?.Text(textId);

    /// <summary>Null for an unknown key.</summary>
    public string? Text(string textId) => _texts.GetValueOrDefault(textId);

    public override void Unload() => _texts.Clear();

    protected override void AddRow(TableCursor row) => _texts.Add(row.Text("id"), row.Text("text").Trim('"'));
}
