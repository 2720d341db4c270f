using System.Text.RegularExpressions;

namespace Packer.Checks;

/// <summary>Finds the scripts' managers that no script loads, so that none of their functions would run.</summary>
internal static class ManagerCheck
{
    public static IEnumerable<string> Find(WorldSources world)
    {
        var scripts = string.Join('\n', world.Content.FilesIn("lua").Select(File.ReadAllText));
        return from file in world.Content.Files
               where file.StartsWith("lua/Managers/", StringComparison.Ordinal) && file.EndsWith(".lua", StringComparison.Ordinal)
               let module = Path.GetFileNameWithoutExtension(file)
               where !Regex.IsMatch(scripts, $"""["']([\w./]*[./])?{Regex.Escape(module)}["']""")
               select $"{file}: no script loads this manager; lua/System/Main.lua lists them";
    }
}
