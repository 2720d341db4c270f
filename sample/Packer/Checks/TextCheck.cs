using System.Text.RegularExpressions;

namespace Packer.Checks;

/// <summary>Finds texts for the player that have no translation, or one with other placeholders.</summary>
internal static partial class TextCheck
{
    public static IEnumerable<string> Find(WorldSources world)
    {
        var translations = world.Rows("data_translate", "text", "korean", "english", "vietnamese", "thai")
            .ToLookup(row => Stripped(row.Cells[0]), row => row.Cells[1..]);
        return from column in world.Rows("data_chars_index", "table_name", "column_name").Select(row => row.Cells).Append(["const_text", "text"])
               from row in world.Rows(column[0], column[1])
               let text = row.Cells[0]
               where HasWords(text) && translations.Count > 0
               let fault = FaultOf(text, translations[Stripped(text)].FirstOrDefault())
               where fault is not null
               select $"{row.Place}: {column[1]} '{text}' {fault}";
    }

    /// <param name="translations">One for each language, Korean first, empty where there is none; null if the text has no row.</param>
    private static string? FaultOf(string text, string[]? translations)
    {
        if (translations is null)
            return "has no row in data_translate";
        if (translations[0].Length == 0)
            return "has no Korean translation";
        return translations.All(translation => translation.Length == 0 || PlacesOf(text).SetEquals(PlacesOf(translation)))
            ? null
            : "has other placeholders than its translation";
    }

    /// <summary>The client compares texts without their white space.</summary>
    private static string Stripped(string text) => WhiteSpace().Replace(text, "");

    /// <summary>Whether a text has letters besides its markup and placeholders.</summary>
    private static bool HasWords(string text) => Markup().Replace(text, "").Any(char.IsLetter);

    private static HashSet<string> PlacesOf(string text) => [.. Place().Matches(text).Select(place => place.Value)];

    [GeneratedRegex(@"\s")]
    private static partial Regex WhiteSpace();

    [GeneratedRegex(@"<[^>]*>|\{[^}]*\}|\\n|【click=.*")]
    private static partial Regex Markup();

    [GeneratedRegex(@"\{\d+\}")]
    private static partial Regex Place();
}
