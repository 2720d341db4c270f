using Hearth;
using Packer;

namespace Sample.Tests.Packer;

/// <summary>The sample world's own content, as the client will meet it.</summary>
public sealed class ContentTests
{
    [Fact]
    public void Everything_loads_without_an_error()
    {
        var world = Path.Join(Repository.Folder, "artifacts/world");
        var told = new StringWriter();
        Assert.True(new PackRun(Path.Join(Repository.Folder, "sample/Content"), world, told).Run(), told.ToString());

        using var app = new Application(new ApplicationOptions { ProgramFolder = world, StorageFolder = Path.GetTempPath() });
        ClassRegistry.AddAssembly(typeof(HashHelper).Assembly);
        var faults = new List<string>();
        Log.Listener note = (message, _, kind, _) =>
        {
            if (kind is LogKind.Error or LogKind.Exception)
                faults.Add(message);
        };
        Log.Written += note;
        var bundles = Directory.GetFiles(Path.Join(world, "bundles")).Select(file => Bundle.OpenFile(file)!).ToList();
        foreach (var file in Directory.EnumerateFiles(Path.Join(world, "Hearth"), "*.pak", SearchOption.AllDirectories))
            bundles.Add(Bundle.OpenFile(file)!);
        foreach (var bundle in bundles)
            bundle.LoadAll<EngineObject>();
        Log.Written -= note;

        Assert.Empty(faults);
    }
}
