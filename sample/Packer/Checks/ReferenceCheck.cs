/*
 * Checks the cells of tables against the rules in the list and yields one message per fault. Find
 * resolves the table and columns that a line names, FindFaults takes the items out of the cells
 * and applies the verb, and FindLost tests items with the predicates of ReferenceTarget. The
 * queries are lazy, so a failure while reading the list or a target surfaces only when the caller
 * enumerates the result.
 */
using Packer.Tables;

namespace Packer.Checks;

/// <summary>Finds cells that name what does not exist, lack another cell, or repeat one. "tables/references.txt" lists what they must do.</summary>
internal static class ReferenceCheck
{
    private const string List = "tables/references.txt";

    public static IEnumerable<string> Find(WorldSources world)
    {
        if (!world.Content.Files.Contains(List))
            return [];
        var file = world.Content.FullPath(List);
        // Index() runs before the filter, so skipped lines still count and the reported number
        // matches the file. Without a row column, the first column is the key. The target of ">"
        // is no column, so the reference's own column fills "other" merely to let the pattern
        // match.
        return File.ReadLines(file).Index().Where(line => line.Item is not ("" or ['#', ..])).SelectMany(line =>
            Reference.Parse(line.Item) is { } reference && world.FindTable(reference.Table) is { } table
            && table.IndexOf(reference.Column) is { } column && table.IndexOf(reference.RowColumn ?? table.Columns[0].Name) is { } key
            && table.IndexOf(reference.Verb == ">" ? reference.Column : reference.Target) is { } other
                ? FindFaults(world, reference, [.. table.Rows.Where(row => reference.Row is null || reference.Row == row.Cells[key])], column, other)
                : [$"{world.Content.PlaceOf(file)}:{line.Index + 1}: \"{line.Item}\" is no reference from a column that exists"]);
    }

    private static IEnumerable<string> FindFaults(WorldSources world, Reference reference, List<TableRow> rows, int column, int other)
    {
        var cells = rows.SelectMany(row => reference.ItemsOf(row.Cells[column]).Select(item => (row.Place, Item: item, Other: row.Cells[other])));
        // For "once per", the first cell of a group passes and each later one is reported, even if
        // both items stand in the same row.
        return reference.Verb switch
        {
            "needs" => from cell in cells
                       where cell.Other is "" or "0"
                       select $"{cell.Place}: {reference.Column} '{cell.Item}' needs {reference.Target}",
            "once per" => from same in cells.GroupBy(cell => (cell.Item, cell.Other))
                          from cell in same.Skip(1)
                          select $"{cell.Place}: {reference.Column} '{cell.Item}' stands already in {same.First().Place}",
            _ => FindLost(world, reference, cells.Select(cell => (cell.Place, cell.Item))),
        };
    }

    private static IEnumerable<string> FindLost(WorldSources world, Reference reference, IEnumerable<(string Place, string Item)> cells)
    {
        var targets = reference.Target.Split('|');
        // Made once per reference, so that the set behind a table target isn't built again for
        // each item.
        var known = Array.ConvertAll(targets, target => ReferenceTarget.KnownBy(world, target));
        var names = targets.SelectMany(ReferenceTarget.NamesOf).ToList();
        // A target may hold "{}": with "icons/{}.png" and the item 7, the message ends in "is no
        // icons/7.png".
        var missed = (names.Count == 1 ? "is no " : "is none of ") + string.Join(", ", names);
        return from cell in cells
               where !known.Any(has => has(cell.Item))
               select $"{cell.Place}: {reference.Column} '{cell.Item}' {missed.Replace("{}", cell.Item)}";
    }
}
