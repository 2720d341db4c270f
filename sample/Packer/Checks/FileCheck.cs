using System.Text.Unicode;

namespace Packer.Checks;

/// <summary>Finds texts that are not written in UTF-8, whose letters the game would show as others.</summary>
internal static class FileCheck
{
    private static readonly HashSet<string> _texts = [".csv", ".json", ".lua", ".svg", ".txt", ".xml"];

    public static IEnumerable<string> Find(WorldSources world) =>
        from file in world.Content.Files
        where _texts.Contains(Path.GetExtension(file))
        let path = world.Content.FullPath(file)
        where !Utf8.IsValid(File.ReadAllBytes(path))
        select $"{world.Content.PlaceOf(path)}: the file is not written in UTF-8";
}
