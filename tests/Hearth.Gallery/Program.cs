/*
 * Opens the gallery's scene in a window, or renders it hidden into a PNG file when the options
 * name a picture. The window is made first because the application draws through its graphics, and
 * the bundles are opened before the scene is asked for. Once the scene has loaded, Reactions.Add
 * gives its objects their behaviours. An IOException or a missing window ends the program with its
 * message and code 1.
 */
using Hearth;
using Hearth.Gallery;

[assembly: LayerNames(8, "UI2", "Hide", "Collision", "Ground", "Wall", "Player")]
[assembly: LayerNames(21, "UIPreview")]

// Shows the engine at work. The scene and all pages are content; the classes here bring them to life.
var options = new GalleryOptions(args);
try
{
    using var window = new Window("Hearth gallery", options.Width, options.Height, hidden: options.Picture is not null);
    using var app = new Application(new ApplicationOptions
    {
        Graphics = window.Graphics,
        Audio = options.Picture is null ? SdlAudioOutput.TryOpen() : null,
        ProgramFolder = options.World,
        StorageFolder = Path.GetTempPath(),
        Width = options.Width,
        Height = options.Height,
    });
    if (options.Level > 0)
        Application.Rendering.Quality.Level = options.Level;
    ClassRegistry.AddAssembly(typeof(Reactions).Assembly);
    foreach (var file in Directory.EnumerateFiles(Path.Join(options.World, "bundles")))
        Bundle.OpenFile(file);
    var figure = options.Figure is { } name ? SingleFigure.Load(name) : null;
    // Subscribed before Load, so that the first scene's arrival is not missed.
    Application.Scenes.Loaded += _ => Reactions.Add(options.Page, figure);
    Application.Scenes.Load("Gallery");
    if (options.Picture is null)
    {
        window.Run(app);
        return 0;
    }
    // Time passes in fixed steps of 1/15 second, so the picture does not depend on the machine's
    // speed.
    for (var time = 0f; time < options.Seconds; time += 1 / 15f)
        app.Step(1 / 15f);
    File.WriteAllBytes(options.Picture, Application.Rendering.Capture().EncodePng());
    return 0;
}
catch (Exception failure) when (failure is NoWindowException or IOException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
