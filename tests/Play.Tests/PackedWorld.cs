namespace Kiln.Play.Tests;

/// <summary>The sample world as ./test has packed it before the tests.</summary>
internal static class PackedWorld
{
    public static string Folder { get; } = Path.Join(Repository.Folder, "artifacts", "world");

    /// <summary>What it was packed from.</summary>
    public static string Content { get; } = Path.Join(Repository.Folder, "sample", "Content");

    public static string SettingsFile { get; } = Path.Join(Repository.Folder, "settings.json");
}
