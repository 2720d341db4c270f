/*
 * Checks how JSON becomes templates, data assets and scenes. The helpers Json, Open and Load pack
 * a text into a bundle in memory and open it, so each test goes through the same loading as a real
 * bundle. Most tests fill the fields of Sample and then compare the objects, often in a clone as
 * well as in the template. Background loads move on while the application is stepped, which is
 * what StepUntil does. Errors are collected by EngineTest and read with TakeErrors.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text;

[assembly: Hearth.LayerNames(11, "Ground", "Wall")]

namespace Hearth.Tests.Assets;

/// <summary>Reading templates, data assets and scenes from JSON.</summary>
public sealed class TemplateTests : EngineTest
{
    /// <summary>
    /// The JSON names components by their full class names, which can be resolved only after this
    /// assembly is registered.
    /// </summary>
    public TemplateTests() => ClassRegistry.AddAssembly(typeof(TemplateTests).Assembly);

    [Fact]
    public void A_template_carries_objects_components_and_values_of_every_kind()
    {
        // The comment inside the JSON is part of the test: the reader has to accept it.
        var template = Load("""
            {
              // the root is named after its file
              "tag": "Terrain", "layer": "UI",
              "children": [
                { "name": "Lamp", "id": "lamp", "active": false, "position": [1, 2, 3], "rotation": 90, "scale": 2,
                  "Hearth.Tests.Assets.Sample": {
                    "Enabled": false, "Flag": true, "Whole": -4, "Mask": ["Ground", "Wall"], "Number": 1.5, "Text": "hi",
                    "Kind": "Linear", "Point": [1, 2, 3], "Tint": "#FF000080", "Area": [1, 2, 3, 4], "Course": [[0, 0, 0, 1], [1, 1, 1]],
                    "Record": { "Name": "one", "Next": { "Name": "two" } },
                    "Records": [{ "Name": "a" }, { "Name": "b" }], "Numbers": [1, 2]
                  } }
              ]
            }
            """);

        Assert.Equal(("Panel", "Terrain"), (template.Name, template.Tag));
        var lamp = template.Transform.GetChild(0);
        // The lamp states no layer of its own and takes "UI" from the root.
        Assert.Equal((false, Layers.UI), (lamp.SceneObject.ActiveSelf, lamp.SceneObject.Layer));
        Assert.Equal((new Vector3(1, 2, 3), new Vector3(2)), (lamp.LocalPosition, lamp.LocalScale));
        // A single number as rotation is a turn about the upright axis, so 90 degrees point the
        // lamp along X.
        Assert.Equal(1, lamp.Forward.X, 5);
        var sample = lamp.GetComponent<Sample>()!;
        Assert.Equal((false, true, -4, 1.5f, "hi"), (sample.Enabled, sample.Flag, sample.Whole, sample.Number, sample.Text));
        // Names in a mask become bits. Ground is layer 11 and Wall, next in the list at the top,
        // is 12, which gives 2048 + 4096 = 6144.
        Assert.Equal(1 << 11 | 1 << 12, sample.Mask);
        Assert.Equal((TextureFilter.Linear, new Vector3(1, 2, 3)), (sample.Kind, sample.Point));
        // The last two digits of the colour are its alpha: hexadecimal 80 is 128, so 128 / 255.
        Assert.Equal((new Color(1, 0, 0, 128 / 255f), new Rect(1, 2, 3, 4)), (sample.Tint, sample.Area));
        // The two keys make a straight line from (0, 0) to (1, 1), so the value equals the time.
        Assert.Equal(0.3f, sample.Course.Evaluate(0.3f));
        Assert.Equal("two", sample.Record!.Next!.Name);
        Assert.Equal(["a", "b"], sample.Records.Select(record => record.Name));
        Assert.Equal([1f, 2f], sample.Numbers);
        Assert.Equal("", TakeNotes());
    }

    [Fact]
    public void References_point_into_the_template_and_its_copies()
    {
        // Covers the ways to write a reference: a path from the object that holds it, "/" for the
        // root, "." for the object itself, ".." for its parent, "#id" for a component by its id,
        // and a path with ":Class" for a component on that object.
        var template = Load("""
            {
              "Hearth.Tests.Assets.Sample": { "Object": "Row/Icon", "Other": "Row/Icon" },
              "children": [
                { "name": "Row", "children": [
                    { "name": "Icon",
                      "Hearth.Tests.Assets.Sample #first": { "Text": "first", "Object": "/", "Other": "#second" },
                      "Hearth.Tests.Assets.Sample #second": { "Text": "second", "Object": ".", "Other": "#first" } },
                    { "name": "Label", "Hearth.Tests.Assets.Sample": { "Object": "../Icon", "Listeners": [
                        { "Target": "/:Hearth.Tests.Assets.Sample", "Method": "React", "Constant": 5 },
                        { "Target": "..", "Method": "React", "Constant": { "object": "#second" } },
                        { "Target": "/", "Method": "React", "Passes": "Value" }
                    ] } }
                ] }
              ]
            }
            """);

        // The same checks run on the template and on a clone. They compare with objects of the
        // tree at hand, so a clone that still pointed into its template would fail.
        foreach (var tree in new[] { template, EngineObject.Clone(template) })
        {
            var root = tree.GetComponent<Sample>()!;
            var icon = tree.Transform.Find("Row/Icon")!.SceneObject;
            var both = new List<Sample>();
            icon.GetComponents(both);
            Assert.Same(icon, root.Object);
            // The path names an object with two such components, and the first one is taken.
            Assert.Same(both[0], root.Other);
            Assert.Same(both[1], both[0].Other);
            Assert.Same(tree, both[0].Object);
            Assert.Same(icon, both[1].Object);

            var label = tree.Transform.Find("Row/Label")!.GetComponent<Sample>()!;
            Assert.Same(icon, label.Object);
            // The same root is reached in two ways: "/:Class" gives its component, "/" gives the
            // object.
            Assert.Equal([root, tree.Transform.Find("Row")!.SceneObject, tree], label.Listeners.Select(listener => listener.Target));
            Assert.Equal([5, both[1], null], label.Listeners.Select(listener => listener.Constant));
            // A listener with a constant passes it without saying so; the third one asks for the
            // event's value.
            Assert.Equal(
                [ListenerArgument.Constant, ListenerArgument.Constant, ListenerArgument.Value],
                label.Listeners.Select(listener => listener.Passes));
        }
    }

    [Fact]
    public void What_was_written_into_a_template_shows_in_later_copies()
    {
        var template = Load("""{ "children": [{ "name": "A", "Hearth.Tests.Assets.Sample": { "Text": "old" } }] }""");

        // The change is made on the loaded objects and not in the JSON, so this shows that a clone
        // copies their present state.
        template.Transform.GetChild(0).GetComponent<Sample>()!.Text = "new";
        template.SetActive(false);
        var copy = EngineObject.Clone(template);

        Assert.Equal("new", copy.Transform.GetChild(0).GetComponent<Sample>()!.Text);
        Assert.False(copy.ActiveSelf);
        Assert.Equal("Panel(Clone)", copy.Name);
    }

    [Fact]
    public void Each_fault_is_one_error_and_the_rest_is_kept()
    {
        // Ten faults: an unknown class, a wrong number, an unknown field, a missing object, a
        // missing asset, a component that is null, a wrong position, an unknown layer, an unknown
        // anchor and a wrong Enabled. A child without a name is not one of them.
        var template = Load("""
            { "Nothing": {},
              "Hearth.Tests.Assets.Sample": { "Whole": "x", "Missing": 1, "Object": "No/Such", "Look": "Assets/Res/None.mat", "Text": "kept" },
              "MeshRenderer": null,
              "children": [
                { "name": "Child", "position": "wrong", "layer": 7 },
                { "layer": "Nowhere", "rect": { "anchor": "beside" }, "Hearth.Tests.Assets.Sample": { "Enabled": "x" } },
                { "name": "Last" }] }
            """);

        Assert.Equal("kept", template.GetComponent<Sample>()!.Text);
        // The wrong position does not cost the child its other values, and a layer may be given as
        // a number.
        Assert.Equal(7, template.Transform.GetChild(0).SceneObject.Layer);
        Assert.NotNull(template.Transform.Find("Last"));
        var errors = TakeErrors();
        Assert.Equal(10, errors.Length);
        // Each message names the file, so that its writer can find the fault.
        Assert.All(errors, error => Assert.Contains("Assets/Res/Panel.template", error));
    }

    /// <summary>
    /// The margins are left, bottom, right and top. In the first case the width is -(1 + 3) = -4
    /// and the height -(2 + 4) = -6, and the centre moves by (1 - 3) / 2 = -1 and (2 - 4) / 2 = -1.
    /// In the second, the stretched width takes the margin on both sides, -10, and ignores the 9 in
    /// "at" and "size". In the third, a single size serves both sides.
    /// </summary>
    [Theory]
    [InlineData("""{ "anchor": "fill", "margin": [1, 2, 3, 4] }""", 0, 0, 1, 1, -1, -1, -4, -6)]
    [InlineData("""{ "anchor": "top wide", "at": [9, -8], "size": [9, 40], "margin": 5 }""", 0, 1, 1, 1, 0, -8, -10, 40)]
    [InlineData("""{ "anchor": "left", "at": [3, 4], "size": 20 }""", 0, 0.5f, 0, 0.5f, 3, 4, 20, 20)]
    public void Rectangles_have_a_short_form(
        string rect, float minX, float minY, float maxX, float maxY, float x, float y, float width, float height)
    {
        var placed = Load($$"""{ "rect": {{rect}} }""").Transform.Rect!;

        Assert.Equal((new Vector2(minX, minY), new Vector2(maxX, maxY)), (placed.AnchorMin, placed.AnchorMax));
        Assert.Equal((new Vector2(x, y), new Vector2(width, height)), (placed.AnchoredPosition, placed.SizeDelta));
    }

    [Fact]
    public void Data_assets_stand_alone_or_inside_a_template()
    {
        var alone = Open("Assets/Res/List.asset", AssetKind.Data,
            """{ "Hearth.Tests.Assets.SampleData": { "Title": "all", "Records": [{ "Name": "x" }] } }""")
            .Load<SampleData>()!;
        Assert.Equal(("List", "all", "x"), (alone.Name, alone.Title, alone.Records[0].Name));

        // Here the data asset is written in place of a reference, inside the component that holds
        // it.
        var template = Load("""
            { "Hearth.Tests.Assets.Sample": { "Data": { "Hearth.Tests.Assets.SampleData": { "Title": "mine", "Owner": "/" } } } }
            """);
        var copy = EngineObject.Clone(template);
        // The clone's data has to name the clone as its owner, so the data inside a template is
        // copied along with it.
        Assert.Same(copy, copy.GetComponent<Sample>()!.Data!.Owner);
        Assert.Equal("mine", copy.GetComponent<Sample>()!.Data!.Title);
    }

    [Fact]
    public void Members_load_in_the_background_with_what_they_refer_to()
    {
        Open("Assets/Res/B.template", AssetKind.Template, """{ "Hearth.Tests.Assets.Sample": { "Text": "b" } }""");
        Open("Assets/Res/A.template", AssetKind.Template,
            """{ "Hearth.Tests.Assets.Sample": { "Other": "Assets/Res/B.template" } }""", "Assets/Res/B.template");
        // C refers to A, which refers to B. C also lists itself among its references, and loading
        // must end all the same.
        var bundle = Open("Assets/Res/C.template", AssetKind.Template,
            """{ "Hearth.Tests.Assets.Sample": { "Object": "Assets/Res/A.template" } }""", "Assets/Res/A.template", "Assets/Res/C.template");

        var loading = bundle.LoadAsync("1", typeof(SceneObject));
        // The load has only begun: nothing is finished before the application is stepped.
        Assert.False(loading.Done);
        StepUntil(() => loading.Done);

        var c = Assert.IsType<SceneObject>(loading.Asset);
        Assert.Equal("b", c.GetComponent<Sample>()!.Object!.GetComponent<Sample>()!.Other!.Text);
        // A loaded member is kept, and later loads give the same object. Once it is destroyed, the
        // next load has to make a new one.
        Assert.Same(c, bundle.Load<SceneObject>());

        EngineObject.DestroyNow(c);
        Assert.NotSame(c, bundle.Load<SceneObject>());
        // Asking for the wrong class ends normally with null; the request must not stay open.
        var none = bundle.LoadAsync("1", typeof(Material));
        StepUntil(() => none.Done);
        Assert.Null(none.Asset);
    }

    [Fact]
    public void A_scene_replaces_the_old_one_as_a_whole()
    {
        var old = new SceneObject("old");
        // The first root refers to an object under the second, which comes later in the text.
        // References can therefore be resolved only when all objects exist, and their paths start
        // at the scene's roots.
        Open("Assets/Res/Scenes/Village.scn", AssetKind.Scene, """
            { "surroundings": { "Fog": true, "FogEnd": 120 },
              "roots": [
                { "name": "First", "Hearth.Tests.Assets.Sample": { "Other": "Second/Inner" } },
                { "name": "Second", "children": [{ "name": "Inner", "Hearth.Tests.Assets.Sample": { "Text": "found" } }] } ] }
            """);

        var loading = Application.Scenes.Load("Village");
        // The old scene has to live until the new one is ready.
        Assert.True(old.IsAlive());
        StepUntil(() => loading.Done);

        Assert.False(old.IsAlive());
        var scene = Application.Scenes.Active;
        Assert.Equal(("Village", true, 120f), (scene.Name, scene.Surroundings.Fog, scene.Surroundings.FogEnd));
        Assert.Equal(["First", "Second"], scene.Roots.Select(root => root.Name));
        Assert.Equal("found", scene.Roots[0].GetComponent<Sample>()!.Other!.Text);

        // An unknown scene still finishes its loading, leaves the present scene in place and
        // reports one error.
        loading = Application.Scenes.Load("Nowhere");
        StepUntil(() => loading.Done);
        Assert.Equal("Village", Application.Scenes.Active.Name);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_scene_can_be_asked_for_twice_and_a_damaged_one_leaves_the_old_one_alone()
    {
        Open("Assets/Res/Scenes/Village.scn", AssetKind.Scene, """{ "roots": [{ "name": "First" }] }""");
        // The text breaks off within the list of roots, so it is no valid JSON.
        Open("Assets/Res/Scenes/Ruin.scn", AssetKind.Scene, """{ "roots": [""");

        Application.Scenes.Load("Village");
        // Asked for again before the first request is done. A single root at the end shows that
        // the scene was not built twice over.
        var again = Application.Scenes.Load("Village");
        StepUntil(() => again.Done);
        Assert.Equal("First", Assert.Single(Application.Scenes.Active.Roots).Name);

        var damaged = Application.Scenes.Load("Ruin");
        StepUntil(() => damaged.Done);
        // The village must survive the failed load, which is why its root is checked again.
        Assert.Equal("First", Assert.Single(Application.Scenes.Active.Roots).Name);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void Of_two_open_bundles_for_one_scene_the_newer_one_counts()
    {
        // Both bundles have the same path and stay open, so the order of opening alone decides
        // between them.
        Open("Assets/Res/Scenes/Village.scn", AssetKind.Scene, """{ "roots": [{ "name": "Old" }] }""");
        Open("Assets/Res/Scenes/Village.scn", AssetKind.Scene, """{ "roots": [{ "name": "New" }] }""");
        var loading = Application.Scenes.Load("Village");
        StepUntil(() => loading.Done);
        Assert.Equal("New", Assert.Single(Application.Scenes.Active.Roots).Name);
    }

    [Fact]
    public void Built_in_resources_and_the_first_scene_need_no_open_bundle()
    {
        var root = Directory.CreateTempSubdirectory("resources").FullName;
        // Built-in resources lie in this folder under the program's own, and their names are
        // counted from Hearth/Resources.
        var folder = Directory.CreateDirectory(Path.Join(root, "Hearth/Resources/Scenes")).FullName;
        File.WriteAllText(Path.Join(folder, "Region.txt"), "north");
        File.WriteAllBytes(Path.Join(folder, "Part.pak"), BundleFormat.Write("builtin:Scenes/Part", Json(AssetKind.Template, "{ }")));
        File.WriteAllBytes(Path.Join(folder, "First.pak"), BundleFormat.Write(
            "builtin:Scenes/First",
            Json(AssetKind.Scene, """{ "roots": [{ "name": "A", "Hearth.Tests.Assets.Sample": { "Object": "builtin:Scenes/Part" } }] }""")));
        // From here on the static members of Application serve this new application, whose program
        // folder is the temporary one.
        using var app = new Application(new ApplicationOptions { ProgramFolder = root });

        // The name is written in small letters and without an ending, and still finds Region.txt.
        Assert.Equal("north", Application.Assets.LoadBuiltIn<TextAsset>("scenes/region")!.Text);
        Assert.Null(Application.Assets.LoadBuiltIn<TextAsset>("scenes/none"));
        var loading = Application.Scenes.Load("First");
        // The new application has to be stepped, not App, since it is the one that loads the
        // scene.
        StepUntil(() => loading.Done, app);
        Assert.Equal("Part", Application.Scenes.Active.Roots[0].GetComponent<Sample>()!.Object!.Name);
        Directory.Delete(root, true);
    }

    /// <summary>
    /// Every member made here is called "1", the name that LoadAsync is given above.
    /// </summary>
    private static BundleMember Json(AssetKind kind, string json) => new("1", kind, Encoding.UTF8.GetBytes(json));

    /// <summary>
    /// The bundle stays open after the call, so scenes and references can find it by its path even
    /// when the result is not used.
    /// </summary>
    private static Bundle Open(string path, AssetKind kind, string json, params string[] references) =>
        Bundle.Open(BundleFormat.Write(path, Json(kind, json) with { References = references }))!;

    /// <summary>
    /// The path gives the root its name, "Panel", and is the file named in error messages.
    /// </summary>
    private static SceneObject Load(string json) => Open("Assets/Res/Panel.template", AssetKind.Template, json).Load<SceneObject>()!;

    private void StepUntil(Func<bool> done, Application? app = null)
    {
        // Background work takes real time, whatever the steps add up to, so the limit is measured
        // with a stopwatch. A load that hangs then fails the test after 60 seconds instead of
        // blocking it.
        var begin = Stopwatch.StartNew();
        while (!done())
        {
            Assert.True(begin.Elapsed < TimeSpan.FromSeconds(60), "it does not end");
            (app ?? App).Step(0.01f);
        }
    }
}
