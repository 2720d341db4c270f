/*
 * Starts the game's program as a process of its own, against a world served here, and times it
 * until it exits on reaching the login window. Of four starts the fastest counts, and a failed one
 * throws.
 */
using System.Diagnostics;
using Kiln.Protocol;
using Newtonsoft.Json;

namespace Kiln.Bench;

/// <summary>Measures how long a player waits for the login window.</summary>
internal sealed class LoginBench : BenchGroup
{
    public override void Run()
    {
        var served = new ServedWorld();
        try
        {
            // The first start also downloads the world.
            var seconds = BestSeconds(4, () => StartProgram(served));
            TimeAtMost(1.5, seconds, "s", "from the start of the program to the login window, resources on disk, nothing drawn");
        }
        finally
        {
            // Run is not asynchronous, so it blocks here until the disposal has finished, also
            // after a failed start.
            served.DisposeAsync().AsTask().Wait();
        }
    }

    private static void StartProgram(ServedWorld served)
    {
        var settings = Path.Join(Directory.CreateDirectory(served.Player).FullName, KilnSettings.FileName);
        File.WriteAllText(settings, JsonConvert.SerializeObject(served.Settings));
        var start = new ProcessStartInfo(
            FindProgram(), ["--settings", settings, "--world", served.World, "--player", served.Player, "--until", "UIQuickLoginWindow"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var program = Process.Start(start)!;
        // The output is redirected and must be read, or the program could block on a full pipe and
        // WaitForExit would not return.
        program.OutputDataReceived += (_, _) => { };
        program.ErrorDataReceived += (_, _) => { };
        program.BeginOutputReadLine();
        program.BeginErrorReadLine();
        program.WaitForExit();
        if (program.ExitCode != 0)
            throw new InvalidOperationException($"the program ended with {program.ExitCode}");
    }

    /// <summary>Path of the game's program, built like this bench: artifacts/bin/NAME/release.</summary>
    private static string FindProgram()
    {
        // From artifacts/bin/NAME/release this goes up to artifacts/bin and down to
        // Kiln.Desktop/release, so the program has the same configuration as the bench.
        var own = new DirectoryInfo(AppContext.BaseDirectory.TrimEnd(Path.DirectorySeparatorChar));
        return Path.Join(own.Parent!.Parent!.FullName, "Kiln.Desktop", own.Name, "Kiln.Desktop");
    }
}
