using System.Diagnostics;
using Kiln.Protocol;
using Newtonsoft.Json;

namespace Sample.Tests.Server;

/// <summary>The server as a program of its own, while another one listens.</summary>
public sealed class TakeOverTests
{
    [Fact]
    public async Task The_second_programs_server_takes_over_when_the_first_one_ends()
    {
        var first = await TestServer.Start();
        var settings = Path.Join(first.Settings.Server.DataFolder, KilnSettings.FileName);
        first.Settings.Server.MainPort = first.MainPort;
        File.WriteAllText(settings, JsonConvert.SerializeObject(first.Settings));
        using var second = Process.Start(new ProcessStartInfo(Path.Join(AppContext.BaseDirectory, "Server"), [settings, "--until-input-ends"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        Assert.Equal("Another server is running.", await second.StandardOutput.ReadLineAsync());

        await first.Server.DisposeAsync();
        Assert.StartsWith("Ready", await second.StandardOutput.ReadLineAsync());
        second.StandardInput.Close();
        Assert.True(second.WaitForExit(20_000));
        Directory.Delete(first.Settings.Server.DataFolder, recursive: true);
    }
}
