/*
 * Runs the packer on a few files at a time and reads the results back through the engine or from
 * the log. The tests cover the lists that name the bundles, what a second run builds again, runs
 * that break off, templates, sprites, fonts, and how mistakes are reported. Most follow one path:
 * Write puts sources into the test's own folder, Pack runs over them, and Open finds a bundle
 * through the list just written. The log holds the last run alone, so its counts are checked
 * before the next Pack.
 */
using System.Diagnostics;
using System.Numerics;
using Hearth;
using KilnFirstPass;
using Packer;
using SkiaSharp;

namespace Sample.Tests.Packer;

/// <summary>The packer's work on small content, read back through the engine.</summary>
public sealed class PackRunTests : PackTest
{
    [Fact]
    public void Every_asset_gets_a_bundle_that_the_lists_name()
    {
        Write("Assets/Res/Notes/Hello.txt", "hello");
        // The panel names the material, which makes it the one asset here that depends on another.
        Write("Assets/Res/Panel.template.json", """{ "MeshRenderer": { "SharedMaterials": ["Assets/Res/Clay.mat"] } }""");
        Write("Assets/Res/Clay.mat.json", """{ "shader": "Unlit/Transparent", "values": { "_Color": "$ember/50" } }""");
        Write("Resources/Localize/region.txt", "here");
        Write("palette.json", """{ "ember": "#FF9A3D" }""");
        Assert.True(Pack(), LogText);

        var lists = Bundle.OpenFile(Path.Join(Output, Catalogue.BundleList))!;
        var table = lists.Load<AssetBundleInfoRuntime>("1")!;
        var patch = Assert.Single(lists.Load<AssetPatchInfoRuntime>("2")!.info);
        Assert.Equal(["Assets/Res/Clay.mat", "Assets/Res/Notes/Hello.txt", "Assets/Res/Panel.template"], table.assetpathList);
        // The ids are places in the sorted path list, so the 0 that the next check expects for the
        // panel's dependency means Clay.mat. The text under Resources is in neither list.
        Assert.Equal([0, 1, 2], patch.bundleIds);
        Assert.Equal([0], table.to_dictionary()["Assets/Res/Panel.template"].dependencyAssetPath);
        // The list describes the files as they are on disk: size and both checksums are computed
        // again from the finished pack.
        foreach (var item in table.info)
        {
            var file = Path.Join(Output, "bundles", item.bundleName + ".pak");
            Assert.Equal(item.sizeInByte, new FileInfo(file).Length);
            Assert.Equal(item.bundleFileMd5, HashHelper.ComputeMD5(file));
            Assert.Equal(item.bundleFileCRC, HashHelper.ComputeCRC32(file));
            Assert.Equal(table[item.assetpath], Bundle.OpenFile(file)!.AssetPath);
        }

        // Looking the panel up through the game's asset table, not by opening its file, shows that
        // its material is found along the way.
        var panel = (SceneObject)Application.Assets.Find("Assets/Res/Panel.template", typeof(SceneObject))!;
        var clay = panel.GetComponent<Renderer>()!.SharedMaterials[0]!;
        // "$ember/50" is the palette's colour at 50 percent: half of 255 is 127.5, rounded to 128.
        Assert.Equal(new Color(1, 0x9A / 255f, 0x3D / 255f, 128 / 255f), clay.GetColor("_Color"));
        // The name differs from the file's in upper and lower case, so the lookup must not depend
        // on it.
        Assert.Equal("here", Application.Assets.LoadBuiltIn<TextAsset>("localize/Region")!.Text);
    }

    [Fact]
    public void Only_what_changed_is_built_again()
    {
        Write("Assets/Res/A.txt", "a");
        Write("Assets/Res/B.txt", "b");
        Pack();
        Assert.Contains("Packed 2 pieces of content, 2 of them new", LogText);
        Pack();
        Assert.Contains("2 pieces of content, 0 of them new", LogText);
        // Taken after the run that built nothing, to be compared once the content has changed.
        var version = File.ReadAllText(Path.Join(Output, "versions.json"));

        Write("Assets/Res/B.txt", "changed");
        File.Delete(SourcePath("Assets/Res/A.txt"));
        Pack();
        Assert.Contains("1 pieces of content, 1 of them new", LogText);
        // Apart from 0.pak one bundle may be left, so the pack of the deleted text and the older
        // pack of the changed one must both be gone.
        Assert.Single(Directory.GetFiles(Path.Join(Output, "bundles")), file => Path.GetFileName(file) != "0.pak");
        Assert.NotEqual(version, File.ReadAllText(Path.Join(Output, "versions.json")));
    }

    /// <summary>
    /// Each case lets a run end just before one of the three lists is written, so that the packs
    /// and lists on disk belong to different runs.
    /// </summary>
    [Theory]
    [InlineData(Catalogue.BundleList)]
    [InlineData(Catalogue.PackList)]
    [InlineData(Catalogue.Versions)]
    public void The_run_after_an_interrupted_one_leaves_everything_whole(string unwritten)
    {
        const string asset = "Assets/Res/A.txt";
        Write(PatchPlan.FileName, """{ "basePacks": true }""");
        Write(asset, "first");
        // PackUntil moves a list that exists, so a complete run has to come first.
        Pack();
        // In the first round the source returns to what it was before the broken run, and in the
        // second it stays as that run saw it. A record of finished work that was kept too early
        // would show in one of them.
        foreach (var next in new[] { "first", "second" })
        {
            Write(asset, "second");
            PackUntil(unwritten);
            Write(asset, next);
            Pack();
            Assert.Equal(next, Open(asset).Load<TextAsset>()!.Text);
            var versions = File.ReadAllText(Path.Join(Output, Catalogue.Versions));
            // The versions file names each list by its checksum, so a list from another run would
            // not match it.
            Assert.All([Catalogue.BundleList, Catalogue.PackList], list => Assert.Contains(HashHelper.ComputeMD5(Path.Join(Output, list)), versions));
        }
    }

    /// <summary>A run that ends when it is about to write this file.</summary>
    private void PackUntil(string file)
    {
        // A folder of the same name makes the write fail at that very moment. Moving the older
        // file back afterwards leaves the disk as if the program had been stopped there.
        var path = Path.Join(Output, file);
        File.Move(path, path + ".old");
        Directory.CreateDirectory(path);
        // Any exception will do, as its type depends on how the file is written.
        Assert.ThrowsAny<Exception>(() => Pack());
        Directory.Delete(path);
        File.Move(path + ".old", path);
    }

    [Fact]
    public void Templates_are_built_from_others()
    {
        // "#plate" points at the child with that id, which has to be resolved anew for each copy
        // of the button.
        Write("Assets/Res/Widget/Button.template.json", """
            { "rect": { "size": [160, 48] }, "Image": { "Color": "red" },
              "SkinnedRenderer": { "RootBone": "#plate" },
              "children": [{ "name": "Plate", "id": "plate", "Image": {} }, { "name": "Label", "Label #text": { "Text": "OK" } }] }
            """);
        // "parts" changes a child that the button already has, while "children" adds one. The
        // image given for Buy is merged with the button's, so it keeps the red and gains the fill
        // amount.
        Write("Assets/Res/Shop.template.json", """
            { "children": [
                { "use": "Widget/Button", "name": "Buy", "Image": { "FillAmount": 0.5 }, "parts": { "Label": { "Label": { "Text": "Buy" } } } },
                { "use": "Widget/Button", "name": "Sell", "children": [{ "name": "Icon" }] } ] }
            """);
        Assert.True(Pack(), LogText);

        var shop = Open("Assets/Res/Shop.template").Load<SceneObject>()!;
        var buy = shop.Transform.Find("Buy")!;
        Assert.Equal((new Color(1, 0, 0), 0.5f), (buy.GetComponent<Image>()!.Color, buy.GetComponent<Image>()!.FillAmount));
        Assert.Equal("Buy", buy.Find("Label")!.GetComponent<Label>()!.Text);
        Assert.Equal("OK", shop.Transform.Find("Sell/Label")!.GetComponent<Label>()!.Text);
        Assert.NotNull(shop.Transform.Find("Sell/Icon"));
        var renderers = shop.GetComponentsInChildren<SkinnedRenderer>();
        Assert.Equal(2, renderers.Length);
        // Each renderer must hold the plate of its own copy; a reference shared between the copies
        // would fail for one of them.
        Assert.All(renderers, renderer => Assert.Same(renderer.Transform.Find("Plate"), renderer.RootBone));

        Write("Assets/Res/Widget/Button.template.json", "{}");
        Pack();
        // Only the button's source was written, yet the shop counts as new too, because it is
        // built from the button.
        Assert.Contains("2 pieces of content, 2 of them new", LogText);
    }

    [Fact]
    public void Art_of_one_folder_shares_a_page_and_is_found_by_short_names()
    {
        Write("Assets/Res/L_UI/Main.atlas/Bar.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="20" height="10" data-border="4 3 2 1" data-pivot="0 1">
              <circle cx="10" cy="5" r="4" fill="#ff0000"/></svg>
            """);
        Write("Assets/Res/L_UI/Main.atlas/Small/Dot.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="6" height="6"><rect width="6" height="6" fill="#0000ff"/></svg>
            """);
        // "Main@Small@Dot" leads through the subfolder, and "Main@*" takes in the whole atlas,
        // subfolders included.
        Write("Assets/Res/Bar.template.json", """
            { "Image": { "Sprite": "Main@Bar" }, "Sample.Tests.Packer.SpriteShelf": { "Sprites": ["Main@*"] },
              "children": [{ "name": "Dot", "Image": { "Sprite": "Main@Small@Dot" } }] }
            """);
        Assert.True(Pack(), LogText);

        // The atlas has a bundle of its own, or this lookup throws.
        Open("Assets/Res/L_UI/Main.atlas");
        var template = Open("Assets/Res/Bar.template").Load<SceneObject>()!;
        var bar = template.GetComponent<Image>()!.Sprite!;
        var dot = template.Transform.Find("Dot")!.GetComponent<Image>()!.Sprite!;
        Assert.Same(bar.Texture, dot.Texture);
        Assert.Equal([bar, dot], template.GetComponent<SpriteShelf>()!.Sprites);
        // Art is drawn at two pixels for each unit, so 20 by 10 becomes 40 by 20 and the border 4
        // 3 2 1 becomes 8 6 4 2. The pivot is a fraction of the size and stays.
        Assert.Equal((new Vector2(40, 20), new Vector4(8, 6, 4, 2), new Vector2(0, 1), 2f),
            (bar.Rect.Size, bar.Border, bar.Pivot, bar.PixelsPerCanvasUnit));
        Assert.Equal(new Color32(255, 0, 0), PixelAt(bar, bar.Rect.Center));
        // The upper end of the rectangle is one pixel past the art. It must still be blue, since
        // smooth sampling at the edge reads neighbours too.
        Assert.Equal(new Color32(0, 0, 255), PixelAt(dot, dot.Rect.Max));
        // Each visible pixel has the pure colour of a shape, and so have clear ones beside the circle.
        Assert.All(bar.Texture.Pixels, pixel => Assert.True(pixel.A == 0 || pixel.R + pixel.B == 255));
        Assert.Contains(bar.Texture.Pixels, pixel => pixel is { A: 0, R: 255 });
    }

    [Fact]
    public void A_font_comes_from_the_system_with_its_bold_face()
    {
        // The first family does not exist, so the packer must go on to the next one; the test
        // needs Noto Sans on the system.
        Write("Assets/Res/Main.font.json", """{ "families": ["No Such Font", "Noto Sans"] }""");
        Assert.True(Pack(), LogText);

        var font = Open("Assets/Res/Main.font").Load<Font>()!;
        Assert.InRange(font.Advance('m', 100), 50, 120);
        // The bold letter must be wider, which a bold face of its own gives and the plain face
        // used twice would not.
        Assert.True(font.Advance('m', 100, FontStyle.Bold) > font.Advance('m', 100));
    }

    /// <summary>A process of its own sees only the fonts in the test's folder.</summary>
    [Theory]
    [InlineData("Noto Serif", "Noto Sans", 1)]
    [InlineData("Noto Sans", "Noto Serif", 0)]
    public void A_font_is_packed_again_once_the_system_has_a_better_one(string first, string second, int packedAgain)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "only there can a program be shown other fonts");
        // The order of the families is the order of preference. The first run sees one font and
        // the second sees both, so a rebuild is due just when the added one is Noto Sans.
        Write("Assets/Res/Main.font.json", """{ "families": ["Noto Sans", "Noto Serif"] }""");
        Assert.Contains("Packed 1 pieces of content, 1 of them new", PackWith(first));
        Assert.Contains($"Packed 1 pieces of content, {packedAgain} of them new", PackWith(second));
    }

    /// <summary>
    /// Adds one font to the folder, which keeps those of earlier calls, and returns what a separate
    /// packer process prints.
    /// </summary>
    private string PackWith(string family)
    {
        using var font = SKFontManager.Default.MatchFamily(family).OpenStream(out _);
        // The fonts lie beside the content folder, not in it, so they are no content to be packed.
        File.WriteAllBytes(SourcePath($"../fonts/{family}.ttf"), SKData.Create(font).ToArray());
        // Each call names its own cache folder, so the font list of the call before cannot be
        // reused.
        Write("fonts.conf", $"<fontconfig><dir>{SourcePath("../fonts")}</dir><cachedir>{SourcePath($"../{family}")}</cachedir></fontconfig>");
        var start = new ProcessStartInfo(Path.Join(AppContext.BaseDirectory, "Packer"), [SourcePath(""), Output]) { RedirectStandardOutput = true };
        start.Environment["FONTCONFIG_FILE"] = SourcePath("fonts.conf");
        using var packer = Process.Start(start)!;
        // Reading to the end lasts until the process closes its output, which makes the caller
        // wait for the packer's work.
        return packer.StandardOutput.ReadToEnd();
    }

    private static Color32 PixelAt(Sprite sprite, Vector2 place) => sprite.Texture.GetPixel((int)place.X, (int)place.Y);

    [Fact]
    public void Mistakes_are_reported_by_name_and_stop_nothing_else()
    {
        Write("Assets/Res/Good.txt", "good");
        Write("Assets/Res/Broken.template.json", "{ \"name\": ");
        Write("Assets/Res/Broken.font.json", "{}");
        Write("Assets/Res/Lost.template.json", """{ "MeshRenderer": { "SharedMaterials": ["Assets/Res/None.mat"] } }""");
        Write("Assets/Res/Odd.template.json", """
            { "Nothing": {}, "rect": { "sise": 8 }, "Image": { "Wrong": 1, "Sprite": "No@Such", "Kind": "Slice" } }
            """);
        Write("Assets/Res/Twice.txt", "this one");
        // The ending .json is dropped from the asset's name, so this source and the one above both
        // claim Assets/Res/Twice.txt.
        Write("Assets/Res/Twice.txt.json", "or this?");
        Write("Assets/Res/Odd.mat.json", """{ "shader": "Unlit/Transparent", "values": { "_Color": "#FFFFFF", "_Colour": "#FFFFFF" } }""");
        // The errors make the run return false; warnings alone would not.
        Assert.False(Pack());

        var lines = LogText.Split('\n');
        Assert.Single(lines, line => line == "warning: Assets/Res/Odd.mat: the shader Unlit/Transparent has no value \"_Colour\"");
        Assert.Single(lines, line => line.StartsWith("error: Assets/Res/Broken.template"));
        Assert.Single(lines, line => line.StartsWith("error: Assets/Res/Broken.font"));
        Assert.Single(lines, line => line.StartsWith("error: Assets/Res/Lost.template") && line.Contains("None.mat"));
        Assert.Single(lines, line => line.StartsWith("error: Assets/Res/Twice.txt: made from another source already"));
        // One warning each for the unknown component, the field "sise", the field "Wrong", the
        // missing sprite and the unknown kind "Slice".
        Assert.Equal(5, lines.Count(line => line.StartsWith("warning: Assets/Res/Odd.template")));
        // The faultless text is packed in the same run, in spite of the errors around it.
        Assert.Equal("good", Open("Assets/Res/Good.txt").Load<TextAsset>()!.Text);
    }

    [Fact]
    public void A_mistake_keeps_the_last_good_pack_until_it_is_corrected()
    {
        Write("Assets/Res/Panel.template.json", """{ "tag": "first" }""");
        Assert.True(Pack(), LogText);
        Write("Assets/Res/Panel.template.json", "{ broken");
        Assert.False(Pack());
        Assert.Equal("first", Open("Assets/Res/Panel.template").Load<SceneObject>()!.Tag);
        // The broken source has not changed since the last run, but must be reported again and not
        // pass for finished.
        Assert.False(Pack());
        Write("Assets/Res/Panel.template.json", """{ "tag": "second" }""");
        Assert.True(Pack(), LogText);
        Assert.Equal("second", Open("Assets/Res/Panel.template").Load<SceneObject>()!.Tag);
    }

    [Theory]
    [InlineData(PatchPlan.FileName)]
    [InlineData("palette.json")]
    public void A_mistake_in_a_shared_file_is_reported_once_and_changes_nothing_published(string file)
    {
        Write("Assets/Res/Good.txt", "good");
        Assert.True(Pack(), LogText);
        Write(file, "{ broken");
        Assert.False(Pack());
        // The shared file bears on the whole run, so its mistake must give one line and not one
        // for each asset.
        Assert.Single(LogText.Split('\n'), line => line.StartsWith($"error: {file}"));
        Assert.Equal("good", Open("Assets/Res/Good.txt").Load<TextAsset>()!.Text);
    }
}

/// <summary>Holds sprites as the game's atlas components do.</summary>
public sealed class SpriteShelf : Behaviour
{
    /// <summary>
    /// Bar.template.json fills this field by its name and the class by its full name, so renaming
    /// either means changing that text too.
    /// </summary>
    [Stored] public List<Sprite> Sprites = [];
}
