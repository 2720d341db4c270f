using Kiln.Protocol;
using Kiln.Sample.Server;

// Server [SETTINGS.json] [--until-input-ends]: runs until it is told to stop, or until its starter has ended.
KilnSettings settings = KilnSettings.Load(args.Length > 0 ? args[0] : KilnSettings.FileName);
await using SampleServer server = await SampleServer.Start(settings);
Console.WriteLine($"Ready: {server.WebAddress}");
Task end = server.WaitForShutdown();
await (args.Contains("--until-input-ends") ? Task.WhenAny(end, Console.In.ReadToEndAsync()) : end);
