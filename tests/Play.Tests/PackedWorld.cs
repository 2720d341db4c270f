namespace Kiln.Play.Tests;

/// <summary>The sample world as ./test has packed it before the tests.</summary>
internal static class PackedWorld
{
    public static string Folder { get; } = Path.Join(Repository(), "artifacts", "world");

    /// <summary>What it was packed from.</summary>
    public static string Content { get; } = Path.Join(Repository(), "sample", "Content");

    public static string SettingsFile { get; } = Path.Join(Repository(), "settings.json");

    private static string Repository()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Join(folder, "Kiln.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the tests do not lie in the repository");
        return folder;
    }
}
