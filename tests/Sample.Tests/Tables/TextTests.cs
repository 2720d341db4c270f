/*
 * Checks the sample world's texts straight from its CSV source, without packing. The translation
 * test looks up the texts in a dictionary whose keys have lost their white space, and gathers its
 * complaints so that one run shows them all. The error code test compares table rows with the
 * protocol's constants.
 */
using System.Text.RegularExpressions;

namespace Sample.Tests.Tables;

/// <summary>The sample world's texts exist in both languages.</summary>
public sealed partial class TextTests : TableTest
{
    private readonly SampleTables _tables = new(Repository.Folder);

    [Fact]
    public void Texts_for_the_player_have_a_translation_with_the_same_placeholders()
    {
        // ToDictionary throws if two source texts differ only in white space.
        var korean = _tables.Pairs("data_translate", "text", "korean").ToDictionary(pair => Stripped(pair.First), pair => pair.Second);
        var wrong = new SortedSet<string>();
        // The index table names the columns to check; const_text is added by hand.
        foreach (var (table, column) in _tables.Pairs("data_chars_index", "table_name", "column_name").Append(("const_text", "text")))
        {
            foreach (var text in _tables.Cells(table, column).Where(HasWords))
            {
                if (!korean.TryGetValue(Stripped(text), out var translation))
                    wrong.Add($"{table}.{column} is not translated: {text}");
                else if (!PlacesOf(text).SequenceEqual(PlacesOf(translation)))
                    wrong.Add($"{table}.{column} has other places than its translation: {text}");
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Fact]
    public void Error_texts_have_the_names_of_the_protocol()
    {
        // A name without a constant gives an empty value on the expected side, so it fails with
        // the name in the message.
        foreach (var (id, name) in _tables.Pairs("error_code", "id", "name"))
            Assert.Equal($"{name} = {typeof(zr.ErrorCode).GetField(name)?.GetRawConstantValue()}", $"{name} = {id}");
    }

    /// <summary>The client compares texts without their white space.</summary>
    private static string Stripped(string text) => WhiteSpace().Replace(text, "");

    /// <summary>Whether a text is more than markup and placeholders.</summary>
    private static bool HasWords(string text) => Markup().Replace(text, "").Any(char.IsLetter);

    /// <summary>
    /// Sorting lets a translation reorder its placeholders, but not drop or repeat one: "{0} {1}"
    /// matches "{1} {0}", not "{0}".
    /// </summary>
    private static IEnumerable<string> PlacesOf(string text) => Place().Matches(text).Select(place => place.Value).Order();

    [GeneratedRegex(@"\s")]
    private static partial Regex WhiteSpace();

    /// <summary>
    /// Here \\n matches a written backslash and n, not a line break.
    /// </summary>
    [GeneratedRegex(@"<[^>]*>|\{[^}]*\}|\\n|【click=.*")]
    private static partial Regex Markup();

    [GeneratedRegex(@"\{\d+\}")]
    private static partial Regex Place();
}
