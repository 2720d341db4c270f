namespace Kiln.Play.Tests;

/// <summary>The sample world, which ./test packs before the tests.</summary>
internal static class PackedWorld
{
    public static string Folder { get; } = Path.Join(Repository.Folder, "artifacts", "world");

    /// <summary>Folder from which the world was packed.</summary>
    public static string Content { get; } = Path.Join(Repository.Folder, "sample", "Content");

    public static string SettingsFile { get; } = Path.Join(Repository.Folder, "settings.json");
}
