namespace zr;

/// <summary>Interface texts by key.</summary>
public class DBConstText(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, string?> _texts = [];

    /// <summary>Texts are read when first needed.</summary>
    public override void Load() => IsLoaded = true;

    public override void Unload() => _texts.Clear();

    public static string GetText(string textId) => DBManager.Instance.GetDB<DBConstText>()?.Text(textId) ?? "";

    public static string GetRandomText(string textIdPrefix, uint random_count) =>
        GetText(textIdPrefix + RandomNumber(random_count));

    /// <summary>Whether the key has a text. A missing one is not logged.</summary>
    public static bool HasText(string textId) => DBManager.Instance.GetDB<DBConstText>()?.Find(textId) is { Length: > 0 };

    /// <summary>Empty for a key without a row, which is logged once.</summary>
    public string Text(string textId)
    {
        if (Find(textId) is { } text)
            return text;
        GameDebug.LogError("Error!!! Can not find const text by key:" + textId);
        return _texts[textId] = "";
    }

    /// <summary>Null for a key without a row, until that has been logged.</summary>
    private string? Find(string textId)
    {
        if (_texts.TryGetValue(textId, out var text))
            return text;
        using var reader = Select("id = @1", textId);
        if (reader is null)
            return _texts[textId] = "";
        return _texts[textId] = reader.Read() ? reader.Text("text") : null;
    }

    /// <summary>A random number from 1 to count.</summary>
    internal static uint RandomNumber(uint count) => 1 + (uint)Hearth.Application.Random.Range(0, (int)count);
}
