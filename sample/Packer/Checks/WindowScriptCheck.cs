using System.Text.RegularExpressions;
using Hearth;

namespace Packer.Checks;

/// <summary>Finds scripts of windows that return nothing, and functions that the game would call on them, if their names had the right case.</summary>
internal static partial class WindowScriptCheck
{
    private static readonly string[] _steps = ["ctor", "InitUI", "ResetUI", "HideUI", "UnInitUI"];

    public static IEnumerable<string> Find(WorldSources world) => FindMute(world).Concat(FindMisspelt(world));

    private static List<string> FindMute(WorldSources world)
    {
        using var lua = new LuaEnv();
        using var load = lua.Global.Get<LuaFunction>("load")!;
        var windows = world.Cells("data_ui_manager", "name");
        return
        [
            .. from file in world.Content.FilesIn("lua/newUI")
               where windows.Contains(Path.GetFileNameWithoutExtension(file)) && GoesOn(file)
               select $"{world.Content.PlaceOf(file)}: the script returns nothing, so that the game calls none of its functions",
        ];

        // Nothing can follow a script's own "return".
        bool GoesOn(string file) => load.Call(File.ReadAllText(file) + "\nlocal more") is [not null, ..];
    }

    private static IEnumerable<string> FindMisspelt(WorldSources world) =>
        from file in world.Content.FilesIn("lua/newUI")
        from function in Function().Matches(File.ReadAllText(file))
        let name = function.Groups[1].Value
        from step in _steps
        where step != name && step.Equals(name, StringComparison.OrdinalIgnoreCase)
        select $"{world.Content.PlaceOf(file)}: the game calls {step}, not {name}";

    [GeneratedRegex(@"^function \w+[.:](\w+)", RegexOptions.Multiline)]
    private static partial Regex Function();
}
