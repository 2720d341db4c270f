/*
 * Starts one server in this process and three more as separate programs with the same settings and
 * port, then checks that each of the three gets its turn. Start launches a program, and WhenReady
 * follows its output until it serves. Ending the current server is what lets the next one go on.
 */
using System.Diagnostics;
using Kiln.Protocol;
using Newtonsoft.Json;

namespace Sample.Tests.Server;

/// <summary>The server as a program of its own, while another one listens.</summary>
public sealed class TakeOverTests
{
    [Fact]
    public async Task Of_several_waiting_servers_one_takes_over_each_time_that_the_running_one_ends()
    {
        var first = await TestServer.Start();
        var settings = Path.Join(first.Settings.Server.DataFolder, KilnSettings.FileName);
        // Written to the file before the programs start, so that they compete for the port already
        // in use.
        first.Settings.Server.MainPort = first.MainPort;
        File.WriteAllText(settings, JsonConvert.SerializeObject(first.Settings));
        var waiting = Enumerable.Range(0, 3).Select(_ => Start(settings)).ToList();
        foreach (var server in waiting)
        {
            Assert.Equal("Another server is running.", await server.StandardOutput.ReadLineAsync());
            Assert.Contains($"Port {first.MainPort} ", await server.StandardError.ReadLineAsync());
        }

        // Ends only the server itself. The data folder is still needed by the programs and is
        // deleted at the end.
        await first.Server.DisposeAsync();
        var ready = waiting.ConvertAll(WhenReady);
        while (ready.Count > 0)
        {
            // Whichever program takes over first is ended, which frees the port for the others.
            var next = await Task.WhenAny(ready);
            ready.Remove(next);
            using var server = await next;
            // With --until-input-ends, closing the input asks the program to stop.
            server.StandardInput.Close();
            Assert.True(server.WaitForExit(20_000));
        }
        Directory.Delete(first.Settings.Server.DataFolder, recursive: true);
    }

    private static Process Start(string settings) =>
        Process.Start(new ProcessStartInfo(Path.Join(AppContext.BaseDirectory, "Server"), [settings, "--until-input-ends"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;

    private static async Task<Process> WhenReady(Process server)
    {
        while (await server.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.StartsWith("Ready"))
                return server;
        }
        // The output ended without a ready line, so the program has stopped, and its error output
        // tells why.
        throw new InvalidOperationException($"a server gave up: {await server.StandardError.ReadToEndAsync()}");
    }
}
