using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Kiln.Protocol;
using Kiln.Sample.Server;

// Server [SETTINGS.json] [--until-input-ends] [--spare-folder FOLDER]: runs until it is stopped, or until its starter has ended.
// With a starter, it waits while another server has the port, and then takes its place.
// The spare folder holds the accounts if the user's own cannot be written.
KilnSettings settings = KilnSettings.Load(args.Length > 0 ? args[0] : KilnSettings.FileName);
if (settings.Server.DataFolder.Length == 0)
    settings.Server.DataFolder = UserFolder.Find(args.SkipWhile(argument => argument != "--spare-folder").ElementAtOrDefault(1));
var stop = new TaskCompletionSource();
var hasStarter = args.Contains("--until-input-ends");
var end = hasStarter ? Task.WhenAny(stop.Task, Task.Run(Console.In.ReadToEnd)) : stop.Task;
using PosixSignalRegistration onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using PosixSignalRegistration onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

if (hasStarter && IsPortTaken())
{
    Console.WriteLine("Another server is running.");
    while (IsPortTaken())
    {
        if (await Task.WhenAny(end, Task.Delay(500)) == end)
            return 0;
    }
}

// The players' state is saved on the way out.
await using var server = await StartUnlessTaken();
if (server is null)
    return 1;
Console.WriteLine($"Ready: {server.WebAddress}");
await end;
return 0;

bool IsPortTaken()
{
    using var probe = new Socket(SocketType.Stream, ProtocolType.Tcp);
    try
    {
        probe.Bind(new IPEndPoint(IPAddress.Parse(settings.Server.Address), settings.Server.MainPort));
        return false;
    }
    catch (SocketException failure)
    {
        return failure.SocketErrorCode == SocketError.AddressAlreadyInUse;
    }
}

async Task<SampleServer?> StartUnlessTaken()
{
    try
    {
        return await SampleServer.Start(settings);
    }
    catch (Exception failure) when (failure is SocketException or IOException)
    {
        Console.Error.WriteLine($"The server cannot listen, perhaps another one already does: {failure.Message}");
        return null;
    }
    catch (InvalidDataException failure)
    {
        Console.Error.WriteLine($"The server cannot start: {failure.Message}");
        return null;
    }
}

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.TrySetResult();
}
