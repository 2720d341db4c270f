namespace zr;

/// <summary>Fills the filter for words that nobody should read.</summary>
public class DBSensitiveWords(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    protected virtual void Add(string word) => SensitiveWordsFilter.Instance.AddSensitiveWord(word);

    protected override void AddRow(TableCursor row)
    {
        if (row.Text("text") is { Length: > 0 } word)
            Add(word);
    }
}

/// <summary>Fills the filter for words that no player's name may contain.</summary>
public class DBSensitiveWordsPlayerName(string fileName, string tableName) : DBSensitiveWords(fileName, tableName)
{
    protected override void Add(string word) => SensitiveWordsFilterPlayerName.Instance.AddSensitiveWord(word);
}
