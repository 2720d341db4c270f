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
    var preparing = Task.Run(() => Prepare(options, folders));
    var naming = Task.Run(() => ClassRegistry.AddAssembly(typeof(zr.Game).Assembly));
    Kiln.WarmUp.Start();
    using var window = OpenWindow(options);
    using var app = CreateApplication(options, window);
    using var server = preparing.GetAwaiter().GetResult();
    program = Application.Program;
    program.Arguments = [program.Arguments[0], .. options.LaunchArguments];
    program.LastingOptions = [.. options.Lasting];
    SetUp(options, window);
    if (server is not null)
        WaitFor(server);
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

// Reads and checks what the game needs, and starts the sample server, if the settings name one.
static SampleServerProcess? Prepare(StartOptions options, Folders folders)
{
    KilnSettings.Current = KilnSettings.Load(options.SettingsFile);
    StartChecks.CheckEdition(options.SettingsFile);
    StartChecks.CheckWorld(folders, options.SettingsFile);
    return SampleServerProcess.Start(options.SettingsFile, Path.Join(Path.GetDirectoryName(folders.Persistent), "server"));
}

static Window? OpenWindow(StartOptions options) => options.LastWindow is null
    ? new Window("Kiln", options.Width, options.Height, hidden: !options.IsPlayed, scales: options.IsPlayed && !options.HasSize)
    : null;

static Application CreateApplication(StartOptions options, Window? window) => new(new ApplicationOptions
{
    Graphics = window?.Graphics,
    Audio = options.IsPlayed ? SdlAudioOutput.TryOpen() : null,
    ProgramFolder = options.WorldFolder,
    StorageFolder = options.PlayerFolder,
    Width = options.Width,
    Height = options.Height,
});

static void SetUp(StartOptions options, Window? window)
{
    Application.Input.WheelPinches = true;
    Application.Device.OpenMicrophone = SdlAudioInput.TryOpen;
    if (options.IsPlayed)
        Application.Screen.Room = () => window!.Room;
    if (!options.HasSize)
        zr.PlayerOptions.ApplyWindowSize();
    if (options.PictureFile is null)
        return;

    // A picture may take its time, so its quality is not lowered, even where software draws it.
    Application.Rendering.Quality.LowestLevel = 3;
    PictureOnRequest.Add(options.PictureFile, options.PictureSeconds);
}

// The first picture appears at once. The first request comes after some game time, which waits for the server.
static void WaitFor(SampleServerProcess server)
{
    Application.Clock.Scale = 0;
    server.WhenReady(() => Application.Clock.Scale = 1);

    // The edition for computers calls its game hall at once, and only once.
    if (KilnSettings.Current.Platform.Edition == Edition.PCRelease)
        server.WaitUntilReady();
}
