/*
 * Reads each listed table's count column followed by its numbered columns, and reports a row whose
 * last filled column lies beyond the count.
 */
using System.Globalization;

namespace Packer.Checks;

/// <summary>Finds numbered columns that the game leaves out, since their row counts fewer of them.</summary>
internal static class CountCheck
{
    private static readonly (string Table, string Count, string[] Columns)[] _counted =
    [
        ("data_actor", "skill_count", Numbered("skill_idx_", 0, 8)),
        ("mainmap_animation", "ani_count", Numbered("ani_", 0, 4)),
        ("pc_mainmap_animation", "ani_count", Numbered("ani_", 0, 4)),
        ("suit_effect", "effect_count", Numbered("model_id_", 1, 4)),
    ];

    /// <summary>
    /// Cell 0 holds the count, so column n of the list is cell n + 1. With skill_count 2 and
    /// skill_idx_2 filled, last is 3 and the row is reported. An unreadable count is taken as 0,
    /// and a row without filled columns passes.
    /// </summary>
    public static IEnumerable<string> Find(WorldSources world) =>
        from list in _counted
        from row in world.Rows(list.Table, [list.Count, .. list.Columns])
        let count = int.TryParse(row.Cells[0], CultureInfo.InvariantCulture, out var number) ? number : 0
        let last = Array.FindLastIndex(row.Cells, cell => cell is not ("" or "0"))
        where last > Math.Max(count, 0)
        select $"{row.Place}: {list.Count} {count} leaves out {list.Columns[last - 1]}";

    private static string[] Numbered(string name, int first, int count) => [.. Enumerable.Range(first, count).Select(number => name + number)];
}
