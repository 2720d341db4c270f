using Kiln.Protocol;
using Packer;

namespace Kiln.Bench;

/// <summary>The repository's own sample world.</summary>
internal static class SampleWorld
{
    public static string Content { get; } = Path.Join(Repository.Folder, "sample", "Content");

    public static string SettingsFile { get; } = Path.Join(Repository.Folder, KilnSettings.FileName);

    /// <summary>Packs what has changed since the last time.</summary>
    /// <returns>The packed world's folder.</returns>
    public static string Pack()
    {
        var log = new StringWriter();
        var world = Path.Join(Repository.Folder, "artifacts", "world");
        return new PackRun(Content, world, log).Run() ? world : throw new InvalidOperationException(log.ToString());
    }
}
