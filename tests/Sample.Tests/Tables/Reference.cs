/*
 * Turns a reference line into a record with Parse, and with ItemsOf picks the items of a cell that
 * have to be keys of the other table.
 */
using System.Text.RegularExpressions;

namespace Sample.Tests.Tables;

/// <summary>Cells of one table that hold keys of another; ReferenceTests explains how a reference is written.</summary>
internal sealed partial record Reference(string From, string Column, string? Row, string? FirstItem, Index? Item, string Table, string Key)
{
    public static Reference Parse(string line)
    {
        var match = Syntax().Match(line);
        Assert.True(match.Success, "Not a reference: " + line);
        var item = match.Groups["item"].Value;
        // "#1" becomes index 1, the second item, and "#^1" becomes ^1, the last; without "#" Item
        // stays null and whole groups count.
        return new Reference(
            match.Groups["from"].Value, match.Groups["column"].Value,
            match.Groups["row"].Success ? match.Groups["row"].Value : null,
            match.Groups["first"].Success ? match.Groups["first"].Value : null,
            item.Length == 0 ? null : new Index(int.Parse(item.TrimStart('^')), item[0] == '^'),
            match.Groups["table"].Value, match.Groups["key"].Value);
    }

    /// <summary>
    /// With {talk}#1, the cell "[{talk,1012},{kill_mon,2001}]" yields only "1012". An index beyond
    /// a group's end throws.
    /// </summary>
    public IEnumerable<string> ItemsOf(string cell) => GroupsOf(cell)
        .Where(group => FirstItem is null || group[0] == FirstItem)
        .SelectMany(group => Item is { } item ? [group[item]] : group)
        .Where(item => item is not ("" or "0"));

    /// <summary>A plain cell is one group with one item.</summary>
    private static IEnumerable<string[]> GroupsOf(string cell)
    {
        if (cell.Length == 0)
            return [];
        // Braces are tested before brackets, since a list of groups also starts with "[".
        if (cell.Contains('{'))
            return Group().Matches(cell).Select(group => group.Groups[1].Value.Split(','));
        return [cell.StartsWith('[') ? cell[1..^1].Split(',') : [cell]];
    }

    [GeneratedRegex(@"^(?<from>\w+)\.(?<column>\w+)(\((?<row>\w+)\))?(\{(?<first>\w+)\})?(#(?<item>\^?\d))? > (?<table>\w+)\.(?<key>\w+)$")]
    private static partial Regex Syntax();

    [GeneratedRegex(@"\{([^}]*)\}")]
    private static partial Regex Group();
}
