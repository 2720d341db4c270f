/*
 * Packs the sample's real content into artifacts/world and judges the result. The first test
 * demands a run without warnings, then opens the packs of that folder and loads their objects
 * while a listener gathers errors from the log. The second packs a copy of the sources from a
 * temporary folder into the same output and expects nothing to be built anew. Both tests share
 * that output folder, so each runs the packer itself first and neither depends on the other having
 * run.
 */
using Hearth;
using Kiln.Protocol;
using Packer;

namespace Sample.Tests.Packer;

/// <summary>The sample world's own content: all of it loads in the client, and a copy of it needs no new packs.</summary>
public sealed class ContentTests
{
    [Fact]
    public void Everything_is_packed_without_a_warning_and_loads_without_an_error()
    {
        var world = Path.Join(Repository.Folder, "artifacts/world");
        var log = new StringWriter();
        Assert.True(new PackRun(Path.Join(Repository.Folder, "sample/Content"), world, log).Run(), log.ToString());
        Assert.DoesNotContain("warning: ", log.ToString());

        using var app = new Application(new ApplicationOptions { ProgramFolder = world, StorageFolder = Path.GetTempPath() });
        ClassRegistry.AddAssembly(typeof(HashHelper).Assembly);
        var faults = new List<string>();
        // Errors are gathered from the log and asserted after loading, so a failure shows them
        // together instead of stopping at the first.
        Log.Listener note = (message, _, kind, _) =>
        {
            if (kind is LogKind.Error or LogKind.Exception)
                faults.Add(message);
        };
        Log.Written += note;
        var bundles = Directory.GetFiles(Path.Join(world, "bundles")).Select(file => Bundle.OpenFile(file)!).ToList();
        foreach (var file in Directory.EnumerateFiles(Path.Join(world, "Hearth"), "*.pak", SearchOption.AllDirectories))
            bundles.Add(Bundle.OpenFile(file)!);
        var templates = bundles.SelectMany(bundle => bundle.LoadAll<SceneObject>()).ToList();
        // The scene objects were kept above for the sorting check; this pass asks for the base
        // type, so that other kinds of object are loaded too while the listener is still attached.
        foreach (var bundle in bundles)
            bundle.LoadAll<EngineObject>();
        Log.Written -= note;

        Assert.Empty(faults);
        // The ground would cover whatever has an order below 0.
        Assert.DoesNotContain(templates.SelectMany(template => template.GetComponentsInChildren<Renderer>(includeInactive: true)),
            renderer => renderer.SortingOrder < 0);
    }

    [Fact]
    public void A_copied_checkout_packs_nothing_again()
    {
        var world = Path.Join(Repository.Folder, "artifacts/world");
        Assert.True(new PackRun(Path.Join(Repository.Folder, "sample/Content"), world, TextWriter.Null).Run());
        var copy = Directory.CreateTempSubdirectory("checkout");
        try
        {
            // Paths stay relative to the repository, so one string names both source and copy. The
            // settings file lies outside sample/Content and is therefore appended.
            foreach (var file in new ContentFolder(Path.Join(Repository.Folder, "sample/Content")).Files.Select(file => $"sample/Content/{file}")
                .Append(KilnSettings.FileName))
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Join(copy.FullName, file))!);
                // Writing the bytes gives the copy new file times, which File.Copy would have
                // carried over, so the packer has to recognise unchanged content by something
                // else.
                File.WriteAllBytes(Path.Join(copy.FullName, file), File.ReadAllBytes(Path.Join(Repository.Folder, file)));
            }
            var log = new StringWriter();
            Assert.True(new PackRun(Path.Join(copy.FullName, "sample/Content"), world, log).Run());
            // The leading space keeps a count such as "10 of them new" from passing.
            Assert.Contains(" 0 of them new", log.ToString());
        }
        finally
        {
            copy.Delete(recursive: true);
        }
    }
}
