using System.Globalization;
using System.Text;
using Hearth;
using Kiln.Gallery;
using Kiln.Protocol;
using zr;

// Shows the game's windows without a server, with a button for each. Run ./play once first, to pack the world.
//   --world FOLDER   the packed world (artifacts/world)
//   --settings FILE  the settings (settings.json)
//   --size 1280x720  the window's size
//   --press TEXT     presses the button with this text at once; may be given several times
//   --open WINDOW    opens the window with this name at once; may be given several times
//   --language KOREAN
//   --shot FILE.png  saves a picture after --after seconds (2), without showing a window
var options = args.Chunk(2).ToLookup(pair => pair[0], pair => pair[^1]);
string Option(string name, string usual) => options[name].LastOrDefault(usual);

if (options["--press"].FirstOrDefault(text => !Stage.HasButton(text)) is { } unknown)
{
    Console.Error.WriteLine($"There is no button \"{unknown}\".");
    return 1;
}

Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
var world = Path.GetFullPath(Option("--world", "artifacts/world"));
var size = Option("--size", "1280x720").Split('x').Select(int.Parse).ToArray();
var shot = Option("--shot", "");
var storage = Directory.CreateTempSubdirectory("kiln-gallery");
try
{
    KilnSettings.Current = KilnSettings.Load(Option("--settings", KilnSettings.FileName));
    ClassRegistry.AddAssembly(typeof(Game).Assembly);
    using var window = new Window("Kiln's windows", size[0], size[1], hidden: shot.Length > 0);
    using var app = new Application(new ApplicationOptions
    {
        Graphics = window.Graphics,
        Audio = shot.Length > 0 ? null : SdlAudioOutput.TryOpen(),
        ProgramFolder = world,
        StorageFolder = storage.FullName,
        Width = size[0],
        Height = size[1],
    });
    var stage = new SceneObject("Stage") { KeptAcrossScenes = true }.AddComponent<Stage>();
    stage.Begin(WindowGame.Start(world, Option("--language", "ENGLISH")), [.. options["--press"]], [.. options["--open"]]);
    if (shot.Length == 0)
    {
        window.Run(app);
        return 0;
    }

    var frames = float.Parse(Option("--after", "2"), CultureInfo.InvariantCulture) * 30;
    for (var i = 0; i < frames; i += stage.IsReady ? 1 : 0)
        app.Step(1 / 30f);
    File.WriteAllBytes(shot, Application.Rendering.Capture().EncodePng());
    return 0;
}
catch (NoWindowException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
finally
{
    storage.Delete(recursive: true);
}
