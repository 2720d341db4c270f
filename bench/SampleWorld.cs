using System.Diagnostics;
using Kiln.Protocol;

namespace Kiln.Bench;

/// <summary>The repository's own sample world.</summary>
internal static class SampleWorld
{
    public static string Content { get; } = Path.Join(Repository.Folder, "sample", "Content");

    public static string SettingsFile { get; } = Path.Join(Repository.Folder, KilnSettings.FileName);

    /// <summary>Packs what has changed since the last time, in a process of its own: what it keeps would count as the game's memory.</summary>
    /// <returns>The packed world's folder.</returns>
    public static string Pack()
    {
        var world = Path.Join(Repository.Folder, "artifacts", "world");
        using var packer = Process.Start(new ProcessStartInfo("dotnet", [Path.Join(AppContext.BaseDirectory, "Packer.dll"), Content, world])
        {
            RedirectStandardOutput = true,
        })!;
        var log = packer.StandardOutput.ReadToEnd();
        packer.WaitForExit();
        return packer.ExitCode == 0 ? world : throw new InvalidOperationException(log);
    }
}
