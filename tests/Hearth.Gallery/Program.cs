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
    if (Array.IndexOf(args, "--samples") is var samples and >= 0)
        Application.Rendering.Quality.Multisampling = int.Parse(args[samples + 1]);
    PotScene.Build();
    PanelScene.Build();
    EffectScene.Build();
    if (Array.IndexOf(args, "--dusk") >= 0)
        PotScene.Dusk();
    if (Array.IndexOf(args, "--sky") >= 0)
        Camera.Main!.Transform.LookAt(new Vector3(0, 4f, 0));
    if (Array.IndexOf(args, "--near") >= 0)
    {
        Camera.Main!.Transform.Position = new Vector3(0.3f, 1.7f, -3);
        Camera.Main.Transform.LookAt(new Vector3(0.3f, 1f, 0));
    }
    if (shot is null)
    {
        window.Run(app);
        return 0;
    }
    for (var i = 0; i < 30; i++)
        app.Step(1 / 30f);
    var watch = System.Diagnostics.Stopwatch.StartNew();
    for (var i = 0; i < 10; i++)
        app.Step(1 / 30f);
    var before = GC.GetAllocatedBytesForCurrentThread();
    app.Step(1 / 30f);
    Console.Write($"{GC.GetAllocatedBytesForCurrentThread() - before} bytes, ");
    Console.WriteLine($"{watch.Elapsed.TotalMilliseconds / 10:F1} ms a frame");
    File.WriteAllBytes(shot, Application.Rendering.Capture().EncodePng());
    return 0;
}
catch (NoWindowException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
