/*
 * Checks how fast window templates load from bundles held in memory, in two ways. First all of
 * them are loaded and cloned in one go, which gives a rate. Then a fresh set loads asynchronously
 * while the application is stepped, and the time of nearly the slowest frame is judged. Each set
 * gets its own name, so no bundle is measured after an earlier pass has loaded from it.
 */
using System.Diagnostics;
using System.Text;
using Hearth;

namespace Kiln.Bench;

/// <summary>Measures loading templates from open bundles, at once and while frames go on.</summary>
internal sealed class StartupBench : BenchGroup
{
    private const int Templates = 1000;
    private const int Rows = 10;

    public override void Run()
    {
        using var app = new Application(new ApplicationOptions { StorageFolder = Path.GetTempPath() });
        OpenBundles("Warm")[0].Load<SceneObject>();
        var bundles = OpenBundles("AtOnce");
        // Timed once rather than as the best of several, because a second pass would find
        // templates that these bundles have already loaded.
        var seconds = BestSeconds(1, () =>
        {
            foreach (var bundle in bundles)
                EngineObject.Clone(bundle.Load<SceneObject>()!);
        });
        // Each window counts as 21 objects: the window itself, ten rows and one text in each row.
        RateAtLeast(1000, Templates / seconds, "templates/s", $"loaded from warm bundles and copied, {2 * Rows + 1} objects each");

        var frames = LoadWhileFramesGoOn(app, OpenBundles("Background"));
        frames.Sort();
        // The list is sorted, so this index picks the 99th percentile: of 200 frames it takes
        // number 198, counted from zero.
        TimeAtMost(33, frames[frames.Count * 99 / 100], "ms", $"99 % of frames while {Templates} templates load in the background");
    }

    private static List<double> LoadWhileFramesGoOn(Application app, Bundle[] bundles)
    {
        var frames = new List<double>();
        var loading = new Queue<AssetLoading>();
        var next = 0;
        while (next < bundles.Length || loading.Count > 0)
        {
            // Tops the queue up to eight loads before each frame. Filling it happens outside the
            // timed part.
            while (next < bundles.Length && loading.Count < 8)
                loading.Enqueue(bundles[next++].LoadAsync(Bundle.MainMember, typeof(SceneObject)));
            var start = Stopwatch.GetTimestamp();
            app.Step(0.016f);
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Only finished loads at the head leave the queue. One that finishes behind a slower
            // load keeps its place among the eight until that load is done.
            while (loading.TryPeek(out var first) && first.Done)
                loading.Dequeue();
        }
        return frames;
    }

    private static Bundle[] OpenBundles(string name) => [.. Enumerable.Range(0, Templates).Select(i => Bundle.Open(
        BundleFormat.Write($"Assets/Res/{name}{i}.template", new BundleMember(Bundle.MainMember, AssetKind.Template, Window())))!)];

    /// <summary>A window with a list of labelled rows.</summary>
    internal static byte[] Window()
    {
        // Rows stand 40 units apart and are 36 high, so row 3 starts at -120 and a gap of 4
        // follows each.
        var rows = Enumerable.Range(0, Rows).Select(i => $$"""
            { "name": "Row{{i}}", "rect": { "anchor": "top wide", "at": [0, {{-40 * i}}], "size": [0, 36] }, "Image": { "Color": "#C7633B" },
              "children": [{ "name": "Text", "rect": { "anchor": "fill" }, "Label": { "Text": "Row {{i}}", "FontSize": 20 } }] }
            """);
        return Encoding.UTF8.GetBytes($$"""{ "layer": "UI", "rect": { "anchor": "fill" }, "Image": { }, "children": [{{string.Join(',', rows)}}] }""");
    }
}
