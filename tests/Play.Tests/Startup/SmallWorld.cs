/*
 * Makes a small world out of random bytes, packs it with the real packer and alters it on demand.
 * Publish and WithdrawHills change the sources in the content folder and then call Pack, which
 * fills the published folder that the sample server reads. ReplacePack edits the published files
 * directly. BaseFiles reads the bundles that a complete download must equal.
 */
using Hearth;
using Kiln.Sample.Server;
using KilnFirstPass;
using Newtonsoft.Json;
using Packer;

namespace Kiln.Play.Tests.Startup;

/// <summary>A published world of a few files full of noise, which can change at any time.</summary>
internal sealed class SmallWorld(string folder)
{
    /// <summary>
    /// Files 0 to 8 lie in Shore, 9 to 11 in Hill.
    /// </summary>
    private const int Assets = 12;

    private string Content => Path.Join(folder, "content");

    public string Published => Path.Join(folder, "published");

    public string LargestFile => Path.GetFileName(
        Directory.GetFiles(Path.Join(Published, PublishedWorld.Bundles)).MaxBy(file => new System.IO.FileInfo(file).Length)!);

    /// <param name="seed">Each seed gives every file another content.</param>
    /// <param name="plan">Content of the patch plan, if any.</param>
    public void Publish(int seed = 1, string? plan = null)
    {
        // One generator fills all files in turn, so a seed gives the same world each time, as long
        // as the order and sizes below stay the same.
        var noise = new Random(seed);
        Write("Assets/Res/DefaultRes.template.json", System.Text.Encoding.UTF8.GetBytes($$"""{ "name": "World {{seed}}" }"""));
        for (var i = 0; i < Assets; i++)
        {
            // Sizes grow from 1000 bytes for file 0 to 303,500 for file 11 (1000 + 121 * 2500), so
            // the files differ clearly in length.
            var bytes = new byte[1000 + i * i * 2500];
            noise.NextBytes(bytes);
            Write($"Assets/Res/{(i < 9 ? "Shore" : "Hill")}/{i}.bytes", bytes);
        }
        // Without a plan nothing is deleted either: the plan of an earlier Publish stays in the
        // content folder.
        if (plan is not null)
            Write(PatchPlan.FileName, System.Text.Encoding.UTF8.GetBytes(plan));
        Pack();
    }

    /// <summary>Publishes the world without its hills.</summary>
    public void WithdrawHills()
    {
        Directory.Delete(Path.Join(Content, "Assets/Res/Hill"), recursive: true);
        Pack();
    }

    private void Pack()
    {
        var log = new StringWriter();
        // The packer's log becomes the message, so a failed test tells why the packing failed.
        if (!new PackRun(Content, Published, log).Run())
            throw new InvalidOperationException(log.ToString());
    }

    public string PackFile(string name) => Path.Join(Published, PublishedWorld.Packs, name);

    /// <summary>Publishes new content for a pack, with matching digests.</summary>
    public void ReplacePack(string name, byte[] bytes)
    {
        var path = PackFile(name);
        // The order matters: the pack is written first, then its entry in the list, then the
        // digest of the list in the versions file. Each digest is taken from the file written just
        // before, and a stale one would make the client see a mismatch.
        File.WriteAllBytes(path, bytes);
        var listPath = Path.Join(Published, Catalogue.PackList);
        var list = JsonConvert.DeserializeObject<BinConfig>(File.ReadAllText(listPath))!;
        // Fails if the list does not name the pack exactly once.
        var entry = list.BinInfoList.Single(item => item.FileName == Path.GetFileName(path));
        (entry.FileMd5, entry.FileCRC, entry.FileSizeInBytes) = (HashHelper.ComputeMD5(path), HashHelper.ComputeCRC32(bytes), bytes.Length);
        File.WriteAllText(listPath, list.ToJsonStr());
        var versionsPath = Path.Join(Published, Catalogue.Versions);
        var versions = Newtonsoft.Json.Linq.JObject.Parse(File.ReadAllText(versionsPath));
        versions["files"]![Catalogue.PackList] = HashHelper.ComputeMD5(listPath);
        File.WriteAllText(versionsPath, versions.ToString());
    }

    /// <summary>Bundles of the base by file name.</summary>
    public Dictionary<string, byte[]> BaseFiles()
    {
        var lists = Bundle.Open(File.ReadAllBytes(Path.Join(Published, Catalogue.BundleList)))!;
        var table = lists.Load<AssetBundleInfoRuntime>()!;
        // Patch 0 is the base. Its ids are compared with the asset paths in the table, and the
        // matching entry gives the file name once ".pak" is added.
        var ids = lists.Load<AssetPatchInfoRuntime>("2")!.info.Single(patch => patch.id == 0).bundleIds;
        lists.Close(destroyAssets: true);
        return table.info.Where(item => ids.Contains(item.assetpath)).Select(item => item.bundleName + ".pak")
            .ToDictionary(name => name, name => File.ReadAllBytes(Path.Join(Published, PublishedWorld.Bundles, name)));
    }

    private void Write(string file, byte[] bytes)
    {
        var path = Path.Join(Content, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }
}
