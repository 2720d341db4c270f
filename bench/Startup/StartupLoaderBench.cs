/*
 * Measures the resource loader from a request by path to the finished copy. Start writes one
 * bundle file per template into the player's data folder, describes them in a table and steps
 * until the loader is ready. LoadAll then requests the templates by path, keeps a limited number
 * outstanding and steps the application until all copies have arrived. Writing the files and
 * preparing the loader are not timed.
 */
using System.Diagnostics;
using Hearth;
using KilnEngine;
using KilnFirstPass;
using zr;

namespace Kiln.Bench;

/// <summary>Measures loading templates by path, as the game does, from bundles in the player's folder.</summary>
internal sealed class StartupLoaderBench : BenchGroup
{
    private const int Templates = 1000;
    private const string First = "Assets/Res/DefaultRes.template";

    public override void Run()
    {
        var folder = Directory.CreateTempSubdirectory("kiln-bench-").FullName;
        // The block closes the application before the folder that it stores in is deleted.
        using (var app = new Application(new ApplicationOptions { StorageFolder = folder }))
            RateAtLeast(1000, Templates / LoadAll(app, Start(app)), "templates/s", "opened, loaded and copied by path, 21 objects each");
        Directory.Delete(folder, recursive: true);
    }

    private static ResourceLoader Start(Application app)
    {
        Directory.CreateDirectory(Const.persistentDataPath);
        // The default template takes index 0 and the measured ones follow, so Thing0 has index 1.
        // LoadAll does not request the default one.
        var table = new AssetBundleInfoRuntime { assetpathList = [First, .. Enumerable.Range(0, Templates).Select(PathOf)] };
        for (var i = 0; i < table.assetpathList.Length; i++)
        {
            // The index ties three things together: the path in the list, the bundle's name and
            // the file's name. Bundle 5 is 5.pak and holds the path at index 5.
            table.info.Add(new AssetBundleInfoItem { assetpath = i, bundleName = $"{i}" });
            File.WriteAllBytes($"{Const.persistentDataPath}/{i}.pak", BundleFormat.Write(
                table.assetpathList[i], new BundleMember(Bundle.MainMember, AssetKind.Template, StartupBench.Window())));
        }
        var loader = new SceneObject("Core") { KeptAcrossScenes = true }.AddComponent<ResourceLoader>();
        // The loader needs its table before init is called, and the files named in it are already
        // written by then.
        loader.ServerBundleInfo = table;
        loader.init();
        while (!loader.IsReady)
            app.Step(0.016f);
        return loader;
    }

    /// <returns>Seconds until all are loaded.</returns>
    private static double LoadAll(Application app, ResourceLoader loader)
    {
        // The difference between the two is the number of requests still open. It stays at 50 or
        // below, and each finished copy makes room for another request. A missing copy throws
        // instead of being counted, as the loop would otherwise wait for it for ever.
        var (asked, loaded) = (0, 0);
        var start = Stopwatch.GetTimestamp();
        while (loaded < Templates)
        {
            // Keeps about one screenful of templates requested.
            for (; asked < Templates && asked - loaded < 50; asked++)
                loader.LoadTemplateAsync(PathOf(asked), copy => loaded += copy is null ? throw new InvalidOperationException("a template is missing") : 1);
            app.Step(0.016f);
        }
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private static string PathOf(int index) => $"Assets/Res/Thing{index}.template";
}
