namespace zr;

/// <summary>Sounds of controls by their sprite.</summary>
public class DBUISoundCommon(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, string> _sounds = [];

    public static DBUISoundCommon? Instance => DBManager.Instance.GetDB<DBUISoundCommon>();

    /// <summary>Null for a sprite without a sound.</summary>
    public string? GetSoundPath(string? sprite_name) => sprite_name == null ? null : _sounds.GetValueOrDefault(sprite_name);

    protected override void Clear() => _sounds.Clear();

    protected override void AddRow(TableCursor row) => _sounds[row.Text("sprite_name")] = row.Text("res_path");
}
