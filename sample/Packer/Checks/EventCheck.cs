using Packer.Templates;

namespace Packer.Checks;

/// <summary>Finds nodes of levels whose events the level's graph does not have.</summary>
internal static class EventCheck
{
    private const string None = "0";

    public static IEnumerable<string> Find(WorldSources world)
    {
        foreach (var level in world.Rows("level", "Stage", "Events").Where(node => node.Cells[1].Length > 0).GroupBy(node => node.Cells[0]))
        {
            // The client finds the file by its name alone.
            var graph = $"data_lom_tsl{level.Key}";
            var file = world.Content.FilesIn("archive").FirstOrDefault(path => Path.GetFileNameWithoutExtension(path) == graph);
            var starts = file is null ? null : JsonSource.Read(file)["StartNodes"]?.AsArray();
            var known = (starts ?? []).Select(start => $"{start?["Key"]}").Append(None).ToList();
            foreach (var node in level)
            {
                foreach (var id in node.Cells[1].Split(',').Except(known))
                    yield return $"{node.Place}: event {id} is no start node of {graph}";
            }
        }
    }
}
