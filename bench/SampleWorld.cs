using System.Diagnostics;
using Kiln.Protocol;

namespace Kiln.Bench;

/// <summary>Packs the repository's own sample world for the benches.</summary>
internal static class SampleWorld
{
    public static string Content { get; } = Path.Join(Repository.Folder, "sample", "Content");

    public static string SettingsFile { get; } = Path.Join(Repository.Folder, KilnSettings.FileName);

    /// <summary>Packs what has changed since the last run, in a separate process so that the packer's memory does not count as the game's.</summary>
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
