using Kiln.Protocol;
using Kiln.Sample.Server;

// Server [SETTINGS.json]: runs until it is told to stop.
KilnSettings settings = KilnSettings.Load(args.Length > 0 ? args[0] : KilnSettings.FileName);
await using SampleServer server = await SampleServer.Start(settings);
Console.WriteLine($"Ready: {server.WebAddress}");
await server.WaitForShutdown();
