using System.Globalization;
using Packer.Tables;
using zr;

namespace Packer.Checks;

/// <summary>Finds cells that name what does not exist. "tables/references.txt" lists what they must name.</summary>
internal static class ReferenceCheck
{
    private const string List = "tables/references.txt";

    public static IEnumerable<string> Find(WorldSources world)
    {
        if (!world.Content.Files.Contains(List))
            return [];
        var file = world.Content.FullPath(List);
        return File.ReadLines(file).Index().Where(line => line.Item is not ("" or ['#', ..])).SelectMany(line =>
            Reference.Parse(line.Item) is { } reference && world.FindTable(reference.Table) is { } table
            && table.IndexOf(reference.Column) is { } column && table.IndexOf(reference.RowColumn ?? table.Columns[0].Name) is { } key
                ? FindLost(world, reference, table, column, key)
                : [$"{world.Content.PlaceOf(file)}:{line.Index + 1}: \"{line.Item}\" is no reference from a column that exists"]);
    }

    private static IEnumerable<string> FindLost(WorldSources world, Reference reference, Table table, int column, int key)
    {
        var known = Array.ConvertAll(reference.Targets, target => KnownBy(world, target));
        var names = reference.Targets.SelectMany(target => FindWords(target) is { } words ? Enum.GetNames(words) : [target]).ToList();
        var missed = (names.Count == 1 ? "is no " : "is none of ") + string.Join(", ", names);
        return from row in table.Rows
               where reference.Row is null || reference.Row == row.Cells[key]
               from item in reference.ItemsOf(row.Cells[column])
               where !known.Any(has => has(item))
               select $"{row.Place}: {reference.Column} '{item}' {missed.Replace("{}", item)}";
    }

    private static Predicate<string> KnownBy(WorldSources world, string target)
    {
        if (target == "sprite")
            return world.HasSprite;
        if (target == "movement")
            return world.Movements.Contains;
        if (target == "number")
            return item => double.TryParse(item, CultureInfo.InvariantCulture, out _);
        if (target == "script")
            return item => world.Scripts.Contains(item.Split('.')[^1]);
        if (FindWords(target) is { } words)
            return item => Enum.TryParse(words, item, out var word) && Enum.IsDefined(words, word);
        if (target.Contains("{}"))
            return item => Exists(world, target.Replace("{}", item));
        return target.Split('.') is [var table, var key] ? world.Cells(table, key).Contains : target.Equals;
    }

    private static bool Exists(WorldSources world, string name) =>
        world.HasAsset(name) || world.HasSprite(name) || world.Content.Files.Contains(name);

    /// <summary>An enumeration of the client by its full name, or null.</summary>
    private static Type? FindWords(string target) => typeof(DBManager).Assembly.GetType(target) is { IsEnum: true } words ? words : null;
}
