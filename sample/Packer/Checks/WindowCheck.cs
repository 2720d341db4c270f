namespace Packer.Checks;

/// <summary>Finds windows without a row, which would end up on the layer of the head-up display.</summary>
internal static class WindowCheck
{
    private const string Folder = "Assets/Res/L_UI/Widget/Preset/", Ending = "Window.template";

    /// <summary>The bar of money, which other windows hold.</summary>
    private const string NoWindow = "UICurrencyWindow";

    public static IEnumerable<string> Find(WorldSources world)
    {
        var known = world.Cells("data_ui_manager", "name");
        return from asset in world.Assets
               where asset.StartsWith(Folder, StringComparison.Ordinal) && asset.EndsWith(Ending, StringComparison.Ordinal)
               let name = Path.GetFileNameWithoutExtension(asset)
               where name != NoWindow && !known.Contains(name)
               select $"{asset}: the window has no row in data_ui_manager";
    }
}
