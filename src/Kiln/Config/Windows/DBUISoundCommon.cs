namespace zr;

/// <summary>Sounds of controls by their sprite.</summary>
public class DBUISoundCommon(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, string> _sounds = [];

    public static DBUISoundCommon? Instance => DBManager.Instance.GetDB<DBUISoundCommon>();

    /// <summary>Null for a sprite without a sound.</summary>
    public string? GetSoundPath(string? sprite_name) => sprite_name == null ? null : _sounds.GetValueOrDefault(sprite_name);

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _sounds.Clear();
        while (reader.Read())
            _sounds[reader.Text("sprite_name")] = reader.Text("res_path");
    }
}
