/*
 * Turns the target of a reference into a test for items, and into words for the warning when an
 * item fails it. KnownBy tries the fixed kinds first, then enumerations, patterns with "{}" and
 * columns of tables, and at last takes the target as a literal. The order matters, because a
 * target may fit several of these forms.
 */
using System.Globalization;
using zr;

namespace Packer.Checks;

/// <summary>What the items of a reference must be; "tables/references.txt" explains the kinds.</summary>
internal static class ReferenceTarget
{
    public static Predicate<string> KnownBy(WorldSources world, string target)
    {
        if (target == "sprite")
            return world.HasSprite;
        if (target == "movement")
            return world.Movements.Contains;
        if (target == "number")
            return item => double.TryParse(item, CultureInfo.InvariantCulture, out _);
        // An empty side is open: "1.." accepts 1 and above, "..5" up to 5, both bounds included.
        // Items that are no numbers fail.
        if (target.Split("..") is [var least, var most])
            return item => double.TryParse(item, CultureInfo.InvariantCulture, out var number)
                && number >= BoundOr(double.MinValue, least) && number <= BoundOr(double.MaxValue, most);
        // Only the part after the last dot counts, so "shop.Main" looks for the script "Main".
        if (target == "script")
            return item => world.Scripts.Contains(item.Split('.')[^1]);
        if (target == "code")
            return item => IsAskedFor(world, item);
        // Every part must be known: "Gate/Door2" needs Gate and Door, as HasObject drops digits at
        // the end. An empty part passes.
        if (target == "object")
            return item => item.Split('/', ':', ',', '|').All(world.HasObject);
        // TryParse also accepts any number that fits, so IsDefined is needed to reject those
        // without a member.
        if (FindWords(target) is { } words)
            return item => Enum.TryParse(words, item, out var word) && Enum.IsDefined(words, word);
        // Must precede the split at the dot, which would take "icons/{}.png" for a table and a
        // column.
        if (target.Contains("{}"))
            return item => Exists(world, target.Replace("{}", item));
        // "item.id with icon" accepts the ids of rows in which both id and icon are filled.
        return target.Split('.') is [var table, var key] ? world.Items(table, key.Split(" with ")).Contains : target.Equals;
    }

    /// <summary>What a target allows, for a warning.</summary>
    public static string[] NamesOf(string target) =>
        FindWords(target) is { } words ? Enum.GetNames(words)
        : target == "code" ? ["name in the client's code or a script"]
        : [target.Contains("..") ? $"number within {target}" : target];

    private static double BoundOr(double open, string bound) => bound.Length == 0 ? open : double.Parse(bound, CultureInfo.InvariantCulture);

    /// <summary>The end of a name may be known only at run time: code has "QUALITY_" for QUALITY_1.</summary>
    private static bool IsAskedFor(WorldSources world, string name) =>
        world.Words.Contains(name) || name.Index().Any(letter => letter.Item == '_' && world.Words.Contains(name[..(letter.Index + 1)]));

    private static bool Exists(WorldSources world, string name) =>
        world.HasAsset(name) || world.HasSprite(name) || world.Content.Files.Contains(name);

    /// <summary>An enumeration of the client by its full name, or null.</summary>
    private static Type? FindWords(string target) => typeof(DBManager).Assembly.GetType(target) is { IsEnum: true } words ? words : null;
}
