using System.Diagnostics;

namespace Hearth.Tests.Platform;

/// <summary>What the device tells, and what it may start outside the program.</summary>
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
        Assert.Equal(device.UniqueId, device.UniqueId);
        device.Clipboard = "copied";
        Assert.Equal("copied", device.Clipboard);

        device.Reachability = Reachability.None;
        Assert.Equal(Reachability.None, device.Reachability);
    }

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("qqgameprotocol://open", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("--help", false)]
    [InlineData("", false)]
    public void Only_addresses_of_the_web_are_opened_outside(string address, bool opens)
    {
        var started = new List<ProcessStartInfo>();
        Application.Program.Start = started.Add;

        Assert.Equal(opens, Application.Program.OpenAddress(address));
        Assert.Equal(opens ? 1 : 0, started.Count);
        Assert.Equal(opens ? 0 : 1, TakeErrors().Length);
    }
}
