using System.Text.RegularExpressions;
using Hearth;
using zr.ui.wui;

namespace Packer.Checks;

/// <summary>Finds scripts of windows that return nothing, and functions on them that the game would call if their names were right.</summary>
internal static partial class WindowScriptCheck
{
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

    /// <summary>The case of a name counts, and a colon would add a self that the game does not pass.</summary>
    private static IEnumerable<string> FindMisspelt(WorldSources world) =>
        from file in world.Content.FilesIn("lua/newUI")
        from line in File.ReadLines(file).Index()
        let function = Function().Match(line.Item)
        from step in UILuaBaseWindow.Functions
        where step.Equals(function.Groups["name"].Value, StringComparison.OrdinalIgnoreCase)
        let expected = $"{function.Groups["module"]}.{step}"
        where function.Groups["full"].Value != expected
        select $"{world.Content.PlaceOf(file)}:{line.Index + 1}: the game calls {expected}, not {function.Groups["full"]}";

    [GeneratedRegex(@"^function (?<full>(?<module>\w+)[.:](?<name>\w+))")]
    private static partial Regex Function();
}
