using System.Runtime.InteropServices;
using Kiln.Protocol;
using Kiln.Sample.Server;

// Server [SETTINGS.json] [--until-input-ends]: runs until it is told to stop, or until its starter has ended.
KilnSettings settings = KilnSettings.Load(args.Length > 0 ? args[0] : KilnSettings.FileName);
var stop = new TaskCompletionSource();
using PosixSignalRegistration onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using PosixSignalRegistration onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

// What the players have is saved on the way out.
await using SampleServer server = await SampleServer.Start(settings);
Console.WriteLine($"Ready: {server.WebAddress}");
await (args.Contains("--until-input-ends") ? Task.WhenAny(stop.Task, Task.Run(Console.In.ReadToEnd)) : stop.Task);

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.TrySetResult();
}
