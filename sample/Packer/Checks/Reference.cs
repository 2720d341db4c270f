using System.Globalization;
using System.Text.RegularExpressions;

namespace Packer.Checks;

/// <summary>One line of "tables/references.txt", which explains how it is written: items of a column, and what is expected of them.</summary>
/// <param name="Verb">&gt;, "needs" or "once per".</param>
/// <param name="Target">What the items must name, or another column for the other verbs.</param>
internal sealed partial record Reference(
    string Table, string Column, string? RowColumn, string? Row, string? FirstItem, Index? Item, string Verb, string Target)
{
    /// <summary>Null if the line is not written as a reference.</summary>
    public static Reference? Parse(string line)
    {
        var match = Syntax().Match(line);
        if (!match.Success)
            return null;
        var item = match.Groups["item"].Value;
        return new Reference(
            match.Groups["table"].Value, match.Groups["column"].Value,
            match.Groups["by"].Success ? match.Groups["by"].Value : null,
            match.Groups["row"].Success ? match.Groups["row"].Value : null,
            match.Groups["first"].Success ? match.Groups["first"].Value : null,
            item.Length == 0 ? null : new Index(int.Parse(item.TrimStart('^')), item[0] == '^'),
            match.Groups["verb"].Value,
            match.Groups["target"].Value);
    }

    public IEnumerable<string> ItemsOf(string cell) => GroupsOf(cell)
        .Where(group => FirstItem is null || group[0] == FirstItem)
        .SelectMany(group => Item is not { } item ? group : [cell.Contains('{') ? ItemAt(group, item) : $"{cell} without braces"])
        .Where(item => item is not ("" or "0"));

    /// <summary>The groups of "[{1,2},{3,4}]". A list or a plain cell is one group.</summary>
    public static string[][] GroupsOf(string cell) => cell switch
    {
        "" => [],
        _ when cell.Contains('{') => [.. Group().Matches(cell).Select(group => Array.ConvertAll(group.Groups[1].Value.Split(','), WithoutBlanks))],
        ['[', .. var inner, ']'] => [inner.Split(',')],
        _ => [[cell]],
    };

    /// <summary>Blanks beside a number mean nothing to the game, but those of a text belong to it.</summary>
    private static string WithoutBlanks(string item) => long.TryParse(item, CultureInfo.InvariantCulture, out var number) ? $"{number}" : item;

    /// <summary>The item of a group. If the group is too short, its whole text, which the check then reports.</summary>
    private static string ItemAt(string[] group, Index item) =>
        item.GetOffset(group.Length) is var at && at >= 0 && at < group.Length ? group[at] : $"{{{string.Join(',', group)}}}";

    [GeneratedRegex(
        @"^(?<table>[\w-]+)\.(?<column>[\w-]+)(\(((?<by>[\w-]+)=)?(?<row>\w*)\))?(\{(?<first>\w+)\})?(#(?<item>\^?\d))?"
        + @" (?<verb>>|needs|once per) (?<target>\S.*)$")]
    private static partial Regex Syntax();

    [GeneratedRegex(@"\{([^}]*)\}")]
    private static partial Regex Group();
}
