namespace zr;

/// <summary>Fills the filter of words that nobody shall read.</summary>
public class DBSensitiveWords(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    public override void ParseData(TableCursor? reader)
    {
        while (reader != null && reader.Read())
        {
            if (reader.Text("text") is { Length: > 0 } word)
                SensitiveWordsFilter.Instance.AddSensitiveWord(word);
        }
    }
}

/// <summary>Fills the filter of words that no player's name may hold.</summary>
public class DBSensitiveWordsPlayerName(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    public override void ParseData(TableCursor? reader)
    {
        while (reader != null && reader.Read())
        {
            if (reader.Text("text") is { Length: > 0 } word)
                SensitiveWordsFilterPlayerName.Instance.AddSensitiveWord(word);
        }
    }
}
