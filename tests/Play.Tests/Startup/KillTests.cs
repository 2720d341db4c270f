/*
 * Kills the program, running as a process of its own, at a chosen request, then lets a start
 * inside the test finish in the same player folder. Line.Asked counts matching requests and
 * completes a task at the wanted one; leaving the using block ends the process.
 */
using Kiln.Protocol;
using Newtonsoft.Json;

namespace Kiln.Play.Tests.Startup;

/// <summary>The whole program, killed during the download: the next start goes on from there.</summary>
public sealed class KillTests : StartupTest
{
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(120);

    [Theory]
    [InlineData("bin_config", 1)]
    [InlineData("0.pak", 1)]
    [InlineData("bundles/[0-9a-f]{32}", 1)]
    [InlineData("bundles/[0-9a-f]{32}", 7)]
    [InlineData("bundles/[0-9a-f]{32}", 13)]
    public async Task A_killed_program_leaves_nothing_damaged(string request, int number)
    {
        World.Publish();
        // At 4,000 bytes every 10 milliseconds, a bundle of 200,000 takes at least half a second,
        // so the kill can fall in its middle.
        Line.Faults.Add(new Fault("bundles/[0-9a-f]{32}", FaultKind.Slow, 4000, Times: 100));
        var isTime = new TaskCompletionSource();
        var asked = 0;
        Line.Asked = path =>
        {
            if (System.Text.RegularExpressions.Regex.IsMatch(path, request) && Interlocked.Increment(ref asked) == number)
                isTime.TrySetResult();
        };
        using (StartDesktop())
        {
            await isTime.Task.WaitAsync(_patience);
            // The hook fires before the reply is sent, so this lets some bytes arrive first.
            await Task.Delay(20);
        }

        Line.Faults.Clear();
        StartProgram();
        Update();
        Assert.Empty(Questions);
        AssertWhole();
    }

    /// <summary>Starts the program without a window, since nobody looks.</summary>
    private ScreenProgram StartDesktop()
    {
        var settings = Path.Join(Folder, "server", KilnSettings.FileName);
        File.WriteAllText(settings, JsonConvert.SerializeObject(Settings));
        return new ScreenProgram("Kiln.Desktop",
        [
            "--settings", settings, "--world", PackedWorld.Folder, "--player", Path.Join(Folder, "player"),
            "--size", "320x180", "--shot", Path.Join(Folder, "server", "none.png"), "--after", "60",
        ], []);
    }
}
