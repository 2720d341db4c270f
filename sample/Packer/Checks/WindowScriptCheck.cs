using System.Text.RegularExpressions;

namespace Packer.Checks;

/// <summary>Finds functions that the game would call on a window's script, if their names had the right case.</summary>
internal static partial class WindowScriptCheck
{
    private static readonly string[] _steps = ["ctor", "InitUI", "ResetUI", "HideUI", "UnInitUI"];

    public static IEnumerable<string> Find(WorldSources world) =>
        from file in world.Content.FilesIn("lua/newUI")
        from function in Function().Matches(File.ReadAllText(file))
        let name = function.Groups[1].Value
        from step in _steps
        where step != name && step.Equals(name, StringComparison.OrdinalIgnoreCase)
        select $"{world.Content.PlaceOf(file)}: the game calls {step}, not {name}";

    [GeneratedRegex(@"^function \w+[.:](\w+)", RegexOptions.Multiline)]
    private static partial Regex Function();
}
