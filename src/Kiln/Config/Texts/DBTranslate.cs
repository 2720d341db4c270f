/*
 * Looks up translations of table texts in the database one at a time, on first request, and
 * remembers each result by its source text. GetTranslateText passes Simplified Chinese through;
 * other languages go to GetTranslateTextByLanguage, which picks a column, checks the memory and
 * calls Translate only for a text it has not met.
 */
using System.Text.RegularExpressions;
using Kiln;

namespace zr;

/// <summary>Translations of table texts. Each one is kept while the program runs, even after a change of language.</summary>
public partial class DBTranslate(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The column without white space, for comparing texts.</summary>
    private const string StrippedColumn =
        "replace(replace(replace(replace(text, char(13), ''), char(10), ''), char(9), ''), ' ', '')";

    private static DBTranslate? _instance;

    private readonly Dictionary<string, string> _translations = [];

    /// <summary>
    /// The registered action drops the instance, so the next use of Instance builds a new one with
    /// no remembered texts.
    /// </summary>
    static DBTranslate() => Singletons.Register(() => _instance = null);

    public static DBTranslate Instance => _instance ??= new DBTranslate(GlobalConfig.DBFile, "data_translate");

    public string GetTranslateText(string tableName, string text) =>
        Const.Language == LanguageType.SIMPLE_CHINESE ? text : GetTranslateTextByLanguage(tableName, text, Const.Language);

    /// <summary>The text itself if there is no translation.</summary>
    public string GetTranslateTextByLanguage(string tableName, string text, LanguageType language)
    {
        if (ColumnOf(language) is not { } column)
            return text;
        // Failed lookups are remembered too, as the text itself, so a text without a translation
        // costs one query and not one per call.
        if (!_translations.TryGetValue(text, out var translation))
            _translations.Add(text, translation = Translate(text, column));
        return translation;
    }

    private string Translate(string text, string column)
    {
        var stripped = WhiteSpace().Replace(text, "");
        // Only a text that contains white space needs the stripped column: "a b" is looked up as
        // "ab" against rows stripped in the same way.
        var condition = stripped.Length == text.Length ? "text = @1" : StrippedColumn + " = @1";
        using var reader = DBManager.Instance.ExecuteSqliteQueryToReader(
            FileName, TableName, $"SELECT * FROM {TableName} WHERE {condition}", (int)DBManager.CommandTag.TAG_2, stripped);
        if (reader == null || !reader.Read() || reader.GetOrdinal(column) < 0 || reader.Text(column) is not { Length: > 0 } translation)
            return text;

        // White space around the text is kept: " ab " with the translation "xy" gives " xy ". A
        // blank text must leave before Replace, which throws on an empty search text.
        var trimmed = text.Trim();
        return trimmed.Length is 0 || trimmed.Length == text.Length ? translation : text.Replace(trimmed, translation);
    }

    /// <summary>Null if the table has no column for the language.</summary>
    private static string? ColumnOf(LanguageType language) => language switch
    {
        LanguageType.KOREAN => "korean",
        LanguageType.ASIAN_ENGLISH => "english",
        LanguageType.VIETNAMESE => "vietnamese",
        LanguageType.THAI => "thai",
        _ => null,
    };

    [GeneratedRegex(@"\s")]
    private static partial Regex WhiteSpace();
}
