using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Kiln.Protocol;
using Kiln.Sample.Server;

// Server [SETTINGS.json] [--until-input-ends] [--spare-folder FOLDER]: runs until it is stopped.
// With --until-input-ends, it also ends with its starter, and while another server has the port, it waits to take its place.
// The spare folder holds the accounts if the settings name no folder and the user's own cannot be written.
KilnSettings settings = KilnSettings.Load(args.Length > 0 ? args[0] : KilnSettings.FileName);
if (settings.Server.DataFolder.Length == 0)
    settings.Server.DataFolder = UserFolder.Find(args.SkipWhile(argument => argument != "--spare-folder").ElementAtOrDefault(1));
var stop = new TaskCompletionSource();
var hasStarter = args.Contains("--until-input-ends");
var end = hasStarter ? Task.WhenAny(stop.Task, Task.Run(Console.In.ReadToEnd)) : stop.Task;
using PosixSignalRegistration onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using PosixSignalRegistration onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

var losses = 0;
while (!hasStarter || await WaitForPort())
{
    var (server, problem) = await Start();
    if (server is not null)
    {
        // The players' state is saved on the way out.
        await using (server)
        {
            Console.WriteLine($"Ready: {server.WebAddress}");
            await end;
        }
        return 0;
    }

    if (problem.Length > 0)
    {
        Console.Error.WriteLine(problem);
        return 1;
    }
}
return 0;

// False if the starter ends, or the server is stopped, before the port is free.
async Task<bool> WaitForPort()
{
    if (!IsPortTaken())
        return true;

    Console.WriteLine("Another server is running.");
    // The port may also belong to another program. The player's terminal shows this line, but not the one above.
    Console.Error.WriteLine($"Port {settings.Server.MainPort} is in use. This game's own server starts as soon as it is free.");
    while (IsPortTaken())
    {
        if (await Task.WhenAny(end, Task.Delay(500)) == end)
            return false;
    }
    return true;
}

// Only looks: a server that tried to bind the port would keep it from another one that starts at that moment.
bool IsPortTaken()
{
    var address = IPAddress.Parse(settings.Server.Address).MapToIPv4();
    return IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners()
        .Where(listener => listener.Port == settings.Server.MainPort)
        .Select(listener => listener.Address.MapToIPv4())
        .Any(taken => taken.Equals(address) || taken.Equals(IPAddress.Any) || address.Equals(IPAddress.Any));
}

// Without a server and a problem, another waiting server was faster.
async Task<(SampleServer? Server, string Problem)> Start()
{
    try
    {
        return (await SampleServer.Start(settings), "");
    }
    // The faster server may have ended by now. If the port stays free, it is another port that is in use.
    catch (SocketException) when (hasStarter && (IsPortTaken() || losses++ < 3))
    {
        return (null, "");
    }
    catch (Exception failure) when (failure is SocketException or IOException)
    {
        return (null, $"The server cannot listen, perhaps another one already does: {failure.Message}");
    }
    catch (InvalidDataException failure)
    {
        return (null, $"The server cannot start: {failure.Message}");
    }
}

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.TrySetResult();
}
