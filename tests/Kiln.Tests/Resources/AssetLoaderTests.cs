/*
 * Drives the resource loader with bundles written by AssetWorld and checks what it returns, logs
 * and keeps open. Tests add their files first, since Start hands the table to the loader, then
 * load through handles, and finally release them and call Collect before counting. The bundle of
 * First stays open for the loader's whole life, so a count of 1 means that everything else is
 * closed.
 */
using Hearth;
using KilnEngine;
using KilnFirstPass;

namespace Kiln.Tests.Resources;

/// <summary>Loading assets by path, sharing them, and unloading them when nobody needs them any more.</summary>
public sealed class AssetLoaderTests : AssetWorld
{
    private const string Shop = "Assets/Res/L_UI/Shop.template";
    private const string Sign = "Assets/Res/Sign.txt";
    private const string Letters = "Assets/Res/Letters.txt";

    [Fact]
    public void Bundles_open_with_their_dependencies_and_close_when_unused()
    {
        AddText(Letters, "abc");
        AddText(Sign, "open", Letters);
        AddTemplate(Shop, "{}", Sign, Letters, First);
        Start();

        var handle = new TemplateResource();
        Run(Loader.load_template(Shop, handle));
        var sign = Load(Sign);
        Assert.Equal("open", ((TextAsset)sign.asset_!).Text);
        Assert.Equal("Shop(Clone)", handle.obj_!.Name);
        // Four bundles are open: First, Shop, Sign and Letters. Only Shop and Sign count as
        // assets, because Letters was opened merely as a dependency.
        Assert.Equal((4, 2), (Loader.get_bundle_num(), Loader.get_asset_num()));

        // Both assets are still in use, so collecting must change nothing.
        Collect();
        Assert.Equal((4, 2), (Loader.get_bundle_num(), Loader.get_asset_num()));

        sign.destroy();
        // A second destroy of the same handle must not give back a reference twice.
        sign.destroy();
        // The template's handle is not destroyed here. Destroying the object made from it is
        // enough to free Shop and its dependencies.
        EngineObject.DestroyNow(handle.obj_);
        Collect();
        Assert.Equal((1, 0), (Loader.get_bundle_num(), Loader.get_asset_num()));
        // A closed bundle can be opened again.
        Assert.Equal("open", ((TextAsset)Load(Sign).asset_!).Text);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_late_store_review_mode_does_not_change_where_assets_are_found()
    {
        AddText(Sign, "open");
        Start();
        zr.AuditManager.Instance.ReadProfile("""{ "open": 1 }""");
        Assert.Equal("open", ((TextAsset)Load(Sign).asset_!).Text);
    }

    [Fact]
    public void An_asset_that_others_refer_to_outlives_its_own_handle()
    {
        AddText(Sign, "open");
        // The doubled braces insert the path, while single ones remain JSON. The template thus
        // carries a component that refers to Sign.
        AddTemplate(Shop, $$"""{ "AssetReference": { "ReferenceAssets": ["{{Sign}}"] } }""", Sign);
        Start();

        var handle = new TemplateResource();
        Run(Loader.load_template(Shop, handle));
        var sign = Load(Sign);
        var text = sign.asset_;
        // Gives up the only handle on Sign, so just the reference held by the living Shop object
        // keeps the text alive during Collect.
        sign.destroy();
        Collect();

        Assert.True(text.IsAlive());
        Assert.Same(text, handle.obj_!.GetComponent<AssetReference>()!.ReferenceAssets[0]);
    }

    [Fact]
    public void Loads_of_the_same_path_run_one_after_the_other_and_share_the_asset()
    {
        AddText(Sign, "open");
        Start();
        var (first, second, stopped) = (new AssetResource(), new AssetResource(), new AssetResource());
        // The three loads queue for one path in the order they start: first, stopped, second.
        Loader.StartRoutine(Loader.load_asset(Sign, typeof(TextAsset), first));
        var waiting = Loader.StartRoutine(Loader.load_asset(Sign, typeof(TextAsset), stopped));
        Loader.StartRoutine(Loader.load_asset(Sign, typeof(TextAsset), second));
        // A load that must answer at once cannot wait for the queue. It returns null and logs one
        // error.
        Assert.Null(Loader.LoadAsset(Sign, typeof(TextAsset)));
        Assert.Contains("冲突", Assert.Single(Errors));

        // Stopped while it waits in the middle of the queue. The load behind it must still get its
        // turn.
        waiting!.Stop();
        StepUntil(() => second.asset_ is not null);
        // Further frames, in which a stopped load that went on running would fill its handle.
        for (var i = 0; i < 5; i++)
            App.Step(0.01f);

        Assert.Same(first.get_obj(), second.get_obj());
        Assert.Null(stopped.get_obj());
        // One reference each for first and second; the stopped load has left none behind.
        Assert.Equal(2, first.get_obj()!.get_ref_count_);
        Assert.NotNull(Loader.LoadAsset(Sign, typeof(TextAsset)));
    }

    [Fact]
    public void Parallel_loads_leave_no_bundle_open()
    {
        AddText(Sign, "open");
        Start();
        var handles = new List<AssetResource>();
        // Both loads start before either is finished, and must still share one opened bundle that
        // closes after both handles are gone.
        Loader.LoadAssetAsync(Sign, handles.Add);
        Loader.LoadAssetAsync(Sign, handles.Add);
        StepUntil(() => handles.Count == 2);
        Assert.All(handles, handle => Assert.NotNull(handle.asset_));

        handles.ForEach(handle => handle.destroy());
        Collect();
        Assert.Equal((1, 0), (Loader.get_bundle_num(), Loader.get_asset_num()));
    }

    [Fact]
    public void Bundles_that_depend_on_each_other_still_load()
    {
        // Each bundle names the other as a dependency, so following dependencies without
        // remembering those already visited would never end.
        AddText(Sign, "open", Letters);
        AddText(Letters, "abc", Sign);
        Start();
        Assert.NotNull(Load(Sign).asset_);
        Assert.NotNull(Loader.LoadAsset(Letters, typeof(TextAsset)));
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("missing entry", "is not download")]
    [InlineData("missing file", "pak file is in valid")]
    [InlineData("damaged file", "pak file is in valid")]
    [InlineData("other class", "asset counld not be loaded")]
    public void A_failed_load_leaves_nothing_behind(string fault, string message)
    {
        if (fault != "missing entry")
            AddText(Sign, "open", Letters);
        // Added for every fault. In the rows where Sign has an entry, Letters is its dependency
        // and must not stay open after the failure.
        AddText(Letters, "abc");
        if (fault == "missing file")
            File.Delete(FileOf(Sign));
        if (fault == "damaged file")
            File.WriteAllBytes(FileOf(Sign), new byte[100]);
        Start();

        // For this fault the bundle is sound, but the text inside is asked for as a scene object.
        var type = fault == "other class" ? typeof(SceneObject) : typeof(TextAsset);
        Assert.Null(Load(Sign, type).get_obj());
        Assert.Contains(Errors, error => error.Contains(message));
        Collect();
        // Only First is left, so neither Sign nor its dependency is still open.
        Assert.Equal(1, Loader.get_bundle_num());
        Assert.Null(Loader.LoadAsset(Sign, type));
    }

    [Fact]
    public void Without_its_first_bundle_the_loader_reports_a_failure_and_no_load_waits_for_ever()
    {
        AddText(Sign, "open");
        // Removes the file but not its entry in the table, so the loader fails while starting.
        File.Delete(FileOf(First));
        Start();
        Assert.Contains(First, Loader.StartFailure);
        // Load steps until its routine ends, so this also shows that a load gives up instead of
        // waiting for a loader that never gets ready.
        Assert.Null(Load(Sign).get_obj());
    }

    [Fact]
    public void A_bundle_entry_without_a_path_does_not_keep_the_others_from_loading()
    {
        var known = new AssetBundleInfoItem { assetpath = 0 };
        // The list holds one path, so 0 is the only valid index. 1 lies past its end and -1 before
        // its start, and both entries are passed over.
        var table = new AssetBundleInfoRuntime { assetpathList = [Sign], info = [new() { assetpath = 1 }, new() { assetpath = -1 }, known] };
        Assert.Same(known, Assert.Single(table.to_dictionary()).Value);
    }

    [Fact]
    public void A_scene_switch_closes_the_bundle_of_the_old_scene()
    {
        const string beach = "Assets/Res/L_Map/Scenes/Beach.scn";
        const string hill = "Assets/Res/L_Map/Scenes/Hill.scn";
        Add(beach, AssetKind.Scene, """{ "roots": [{ "name": "Sand" }] }""");
        Add(hill, AssetKind.Scene, """{ "roots": [{ "name": "Grass" }] }""");
        Start();

        Run(Loader.preload(beach, 0.05f));
        Run(Loader.load_scene(beach, "Beach", null));
        Assert.Equal("Sand", Application.Scenes.Active.Roots[0].Name);
        Assert.True(Loader.sceneLoadAsyncOp!.Done);

        Run(Loader.load_scene(hill, "Hill", null));
        Assert.Equal("Hill", Application.Scenes.Active.Name);
        // First and Hill. No Collect is called: the switch itself closes Beach.
        Assert.Equal(2, Loader.get_bundle_num());
    }

    [Fact]
    public void An_abandoned_switch_still_loads_what_every_scene_needs()
    {
        const string first = "Assets/Res/AI/empty.json";
        const string last = "Assets/Res/AI/normal_pet.json";
        AddText(first, "{}");
        AddText(last, "{}");
        Start();

        var cache = Loader.GetEditorAssetCache();
        // The scene has no entry in the table. What matters are the shared assets that are loaded
        // along with any switch.
        var given = Loader.StartRoutine(Loader.load_scene("Assets/Res/None.scn", "None", null))!;
        StepUntil(() => cache.get_from_cache(first) is not null);
        // Makes sure that the switch is stopped halfway, after the first shared asset and before
        // the last.
        Assert.Null(cache.get_from_cache(last));
        given.Stop();

        StepUntil(() => cache.get_from_cache(last) is not null);
        // No handle in the test holds these assets, yet both must survive a collection.
        Collect();
        Assert.NotNull(Loader.try_load_cached_asset(first));
        Assert.NotNull(Loader.try_load_cached_asset(last));
    }
}
