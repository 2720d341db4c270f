using System.Numerics;
using Hearth;
using Hearth.Gallery;

var shot = Array.IndexOf(args, "--shot") is var at and >= 0 && at + 1 < args.Length ? args[at + 1] : null;
try
{
    using var window = new Window("Hearth gallery", 1280, 720, hidden: shot is not null);
    using var app = new Application(new ApplicationOptions { Graphics = window.Graphics });
    if (Array.IndexOf(args, "--level") is var level and >= 0)
        Application.Rendering.Quality.Level = int.Parse(args[level + 1]);
    PotScene.Build();
    if (shot is null)
    {
        window.Run(app);
        return 0;
    }
    for (var i = 0; i < 30; i++)
        app.Step(1 / 30f);
    File.WriteAllBytes(shot, Application.Rendering.Capture().EncodePng());
    return 0;
}
catch (NoWindowException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
