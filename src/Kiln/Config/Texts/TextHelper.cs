using System.Text;
using Hearth;

namespace zr;

/// <summary>Texts for the player by key, translations, and small operations on texts.</summary>
[ScriptVisible]
public static partial class TextHelper
{
    private const int LongestName = 100;

    /// <summary>A text of the table "const_text" in the current language; empty while no tables are loaded.</summary>
    public static string GetConstText(string key)
    {
        var texts = DBManager.Instance.GetDB<DBConstText>();
        return texts == null ? "" : GetTranslateText(texts.Text(key)).Replace("\\n", "\n");
    }

    /// <summary>One of the texts prefix1 to prefixN.</summary>
    public static string GetRandomConstText(string prefix, uint count) =>
        GetConstText(prefix + DBConstText.RandomNumber(count));

    public static string GetTranslateText(string text) =>
        Const.Language == LanguageType.SIMPLE_CHINESE ? text : DBTranslate.Instance.GetTranslateText("", text);

    /// <summary>Translates only the columns that are listed as needing it.</summary>
    public static string GetTranslateText(string tableName, string columnName, string text) =>
        DBCharIndex.HasChineseChars(tableName, columnName) ? DBTranslate.Instance.GetTranslateText(tableName, text) : text;

    /// <summary>Items of [a,b]; a text without brackets is a single item. Null for texts of fewer than three characters.</summary>
    public static string[]? GetTupleFromString(string? text) => Split(text, '[', ']');

    /// <summary>Items of {a,b}; a text without braces is a single item. Null for texts of fewer than three characters.</summary>
    public static string[]? GetListFromString(string? text) => Split(text, '{', '}');

    /// <summary>Makes a text from outside safe for rich text: characters that could open a tag or a link become similar ones.</summary>
    public static string WithoutMarkup(string? text) =>
        (text ?? "").Replace('<', '‹').Replace('>', '›').Replace('[', '(').Replace(']', ')').Replace('【', '(').Replace('】', ')');

    /// <summary>A name from outside, safe for rich text. A very long name is cut, since it would hold up the frame.</summary>
    public static string PlainName(string? name) => WithoutMarkup(Cut(name ?? "", LongestName));

    internal static string PlainName(byte[]? utf8) => PlainName(Encoding.UTF8.GetString(utf8 ?? []));

    internal static string Cut(string text, int longest) => text.Length <= longest ? text : text[..longest];

    public static void CopyTextToClipboard(string text) => PQOSManager.getOSBridge().copyTextToClipboard(text);

    /// <summary>Groups of {a,b},{c}; blanks are dropped. With usePool, the lists come from the list pool.</summary>
    public static List<List<string>> ParseBraceContent(string? text, bool usePool) =>
        DBTextResource.ParseTextGroups(text?.Replace(" ", ""), usePool, inBrackets: false);

    private static string[]? Split(string? text, char open, char close)
    {
        if (text == null || text.Length < 3)
            return null;
        if (text[0] != open || text[^1] != close)
            return [text];
        return text[1..^1].Split(',', StringSplitOptions.RemoveEmptyEntries);
    }
}
