/*
 * Checks the facts that Application.Device gives and how Application.Program.OpenAddress treats an
 * address. The tests replace Program.Start, so no browser opens, and read logged errors through
 * TakeErrors. An address that is refused or cannot be started gives false and one logged error.
 * One that starts gives true, and a failure after that reaches the caller through its callback.
 */
using System.Diagnostics;

namespace Hearth.Tests.Platform;

/// <summary>Facts about the device, and which addresses may be opened.</summary>
public sealed class DeviceTests : EngineTest
{
    [Fact]
    public void Facts_are_real_and_can_be_set()
    {
        var device = Application.Device;
        Assert.True(device.MemoryMegabytes > 256);
        Assert.NotEmpty(device.ProcessorType);
        Assert.Equal(Reachability.LocalNetwork, device.Reachability);
        Assert.InRange(device.BatteryLevel, 0, 1);
        // Reads the id twice, so an id made anew on each read would fail.
        Assert.Equal(device.UniqueId, device.UniqueId);
        device.Clipboard = "copied";
        Assert.Equal("copied", device.Clipboard);

        device.Reachability = Reachability.None;
        Assert.Equal(Reachability.None, device.Reachability);
    }

    /// <summary>
    /// The quoted hall address is refused in spite of its registered scheme; its quotes could
    /// otherwise end one argument and begin another, such as --run.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("hall://open", true)]
    [InlineData("hall:///open Url=a\" --run \"b", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("--help", false)]
    [InlineData("", false)]
    public void Only_addresses_of_the_web_and_of_named_programs_are_opened_outside(string address, bool opens)
    {
        var started = new List<ProcessStartInfo>();
        // Records the start instead of running it. Process.Start may also return null when no new
        // process is made, and the address still counts as opened.
        Application.Program.Start = info =>
        {
            started.Add(info);
            return null;
        };
        Application.Program.OwnSchemes.Add("hall");

        Assert.Equal(opens, Application.Program.OpenAddress(address));
        Assert.Equal(opens ? 1 : 0, started.Count);
        Assert.Equal(opens ? 0 : 1, TakeErrors().Length);
    }

    [Fact]
    public void An_address_that_nobody_opens_is_logged_without_its_query()
    {
        // Without the shell, the address counts as the name of a program, which is missing on every machine.
        Application.Program.Start = info => Process.Start(info.FileName);
        Application.Program.OwnSchemes.Add("hall");

        Assert.False(Application.Program.OpenAddress("hall:///open Url=http://example.org/pay?param=secret"));
        // The message must show the address up to its path, and the lookahead rejects "secret"
        // after it on the same line.
        Assert.Matches("example.org/pay(?!.*secret)", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Whoever_asks_hears_that_the_systems_program_could_not_open_an_address()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "there, the system fails at once");
        var failures = 0;
        // This program starts properly and fails only afterwards, so OpenAddress has already
        // returned true. Redirecting its output keeps its complaint out of the test log.
        var quiet = new ProcessStartInfo("dotnet", "no-such-command") { RedirectStandardOutput = true, RedirectStandardError = true };
        Application.Program.Start = _ => Process.Start(quiet);
        Assert.True(Application.Program.OpenAddress("https://example.org", () => failures++));
        // Steps the app until the callback has run, for ten seconds at most, so a missing callback
        // fails the test instead of hanging it.
        for (var waited = Stopwatch.StartNew(); failures == 0 && waited.Elapsed.TotalSeconds < 10; Thread.Sleep(2))
            App.Step(0.01f);
        Assert.Equal(1, failures);
    }
}
