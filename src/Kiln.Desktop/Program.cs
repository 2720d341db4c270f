using System.Runtime;
using System.Text;
using Hearth;
using Kiln.Desktop;
using Kiln.Protocol;

// Some of the game's older data is in Chinese code pages.
Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
if (args.Any(argument => argument is "--help" or "-h"))
{
    Console.WriteLine(StartOptions.Usage);
    return 0;
}

HostProgram? program = null;
try
{
    var options = StartOptions.Read(args);
    var folders = new Folders(options.WorldFolder, options.PlayerFolder);
    using var claim = StartChecks.ClaimPlayerFolder(folders);
    PlayerLog.Open(folders);
    // The runtime notes which methods this start compiles. The next start compiles them ahead, on another core.
    ProfileOptimization.SetProfileRoot(Path.GetDirectoryName(folders.Persistent)!);
    ProfileOptimization.StartProfile("start.methods");
    // These preparations take a while, and so does opening the window, so both happen at once.
    var preparing = Task.Run(() =>
    {
        KilnSettings.Current = KilnSettings.Load(options.SettingsFile);
        StartChecks.CheckEdition(options.SettingsFile);
        StartChecks.CheckWorld(folders, options.SettingsFile);
        return SampleServerProcess.Start(options.SettingsFile, Path.Join(Path.GetDirectoryName(folders.Persistent), "server"));
    });
    var naming = Task.Run(() => ClassRegistry.AddAssembly(typeof(zr.Game).Assembly));
    Kiln.WarmUp.Start();
    using var window = options.LastWindow is null
        ? new Window("Kiln", options.Width, options.Height, hidden: options.PictureFile is not null, scales: !options.HasSize && options.PictureFile is null)
        : null;
    using var app = new Application(new ApplicationOptions
    {
        Graphics = window?.Graphics,
        Audio = options.PictureFile is null && window is not null ? SdlAudioOutput.TryOpen() : null,
        ProgramFolder = options.WorldFolder,
        StorageFolder = options.PlayerFolder,
        Width = options.Width,
        Height = options.Height,
    });
    using var server = preparing.GetAwaiter().GetResult();
    program = Application.Program;
    program.Arguments = [program.Arguments[0], .. options.LaunchArguments];
    program.LastingOptions = [.. options.Lasting];
    Application.Input.WheelPinches = true;
    Application.Device.OpenMicrophone = SdlAudioInput.TryOpen;
    if (window is not null && options.PictureFile is null)
        Application.Screen.Room = () => window.Room;
    if (!options.HasSize)
        zr.PlayerOptions.ApplyWindowSize();
    if (options.PictureFile is not null)
    {
        // A picture may take its time, so its quality is not lowered, even where software draws it.
        Application.Rendering.Quality.LowestLevel = 3;
        PictureOnRequest.Add(options.PictureFile, options.PictureSeconds);
    }
    if (server is not null)
    {
        // The first picture appears at once. The first request comes after some game time, which waits for the server.
        Application.Clock.Scale = 0;
        server.WhenReady(() => Application.Clock.Scale = 1);

        // The edition for computers calls its game hall at once, and only once.
        if (KilnSettings.Current.Platform.Edition == Edition.PCRelease)
            server.WaitUntilReady();
    }
    naming.Wait();
    Application.Scenes.Load("Startup");
    if (window is not null)
        window.Run(app);
    else
        UnseenRun.Until(options.LastWindow!, app);
    if (program.Successor is not null)
        server?.FreePorts();
    return 0;
}
catch (Exception failure) when (failure is NoWindowException or FormatException or IOException or InvalidDataException)
{
    Console.Error.WriteLine(failure is FormatException ? $"{failure.Message}\n{StartOptions.Usage}" : failure.Message);
    return 1;
}
finally
{
    program?.StartSuccessor();
}
