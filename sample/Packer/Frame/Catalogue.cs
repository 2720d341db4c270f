/*
 * Turns the packed bundles and the patch plan into a bundle list, a pack list and a small file
 * with the version and digests of both. Write compares the new bundle list with the one on disk
 * and, if a rewrite is needed, has PackWriter make the packs before it writes the lists. The
 * bundles' own files must already lie in the output folder, because the packs are filled from
 * them. FindFaults works apart from this and only describes dangling references.
 */
using System.Text;
using System.Text.Json;
using Hearth;
using Kiln;
using KilnFirstPass;
using zr;

namespace Packer;

/// <summary>Writes the lists that tell clients what there is to download.</summary>
public static class Catalogue
{
    public const string BundleList = PackOutput.BundleFolder + "/0.pak";
    public const string PackList = "packs/bin_config.json";

    /// <summary>Version and digests of the lists of bundles and packs, for the update service.</summary>
    public const string Versions = "versions.json";

    /// <summary>Describes references to assets that are not packed.</summary>
    public static IEnumerable<string> FindFaults(IReadOnlyList<PackedBundle> bundles)
    {
        // A reference without "#" means the main member, so it gets that member's name before the
        // lookup. This set is filled at once, but the query below runs only when the caller
        // enumerates it.
        var known = bundles.SelectMany(bundle => bundle.Members.Select(member => $"{bundle.AssetPath}#{member}")).ToHashSet();
        return from bundle in bundles
               from reference in bundle.References
               where !reference.StartsWith(AssetLibrary.BuiltIn, StringComparison.Ordinal)
               where !known.Contains(reference.Contains('#') ? reference : $"{reference}#{Bundle.MainMember}")
               select $"{bundle.AssetPath}: refers to \"{reference}\", which does not exist";
    }

    /// <returns>The lists' version: one more than before if they were written anew.</returns>
    public static int Write(string folder, IReadOnlyList<PackedBundle> bundles, PatchPlan plan, bool isNewPlan, int lastVersion)
    {
        var list = MakeBundleList(bundles, plan);
        var path = Path.Join(folder, BundleList);
        // The list holds each bundle's digest, so equal bytes mean that the packs can stay as
        // well. A new plan is tested separately because BasePacks does not show in the list.
        if (!isNewPlan && File.Exists(path) && lastVersion > 0 && File.ReadAllBytes(path).AsSpan().SequenceEqual(list))
            return lastVersion;

        var version = lastVersion + 1;
        var packList = new BinConfig { Version = version, BinInfoList = PackWriter.Write(folder, bundles, plan) };
        var packs = Encoding.UTF8.GetBytes(packList.ToJsonStr());
        SafeFile.WriteAllBytes(path, list);
        SafeFile.WriteAllBytes(Path.Join(folder, PackList), packs);
        // Comes last, so that the new version is announced only after both lists are in place.
        SafeFile.WriteAllBytes(Path.Join(folder, Versions), JsonSerializer.SerializeToUtf8Bytes(new
        {
            version,
            files = new Dictionary<string, string> { [BundleList] = CommonTool.GetMD5(list), [PackList] = CommonTool.GetMD5(packs) },
        }));
        return version;
    }

    /// <summary>Puts the table of bundles and that of patches in one bundle. What belongs to no other patch belongs to the base.</summary>
    private static byte[] MakeBundleList(IReadOnlyList<PackedBundle> bundles, PatchPlan plan)
    {
        // A bundle's id is its position in the given order, which the table, the dependencies and
        // the patches must share. A duplicate asset path throws here.
        var ids = bundles.Select((bundle, id) => (bundle.AssetPath, id)).ToDictionary(pair => pair.AssetPath, pair => pair.id);
        var table = new AssetBundleInfoRuntime
        {
            assetpathList = [.. bundles.Select(bundle => bundle.AssetPath)],
            info = [.. bundles.Select((bundle, id) => new AssetBundleInfoItem
            {
                assetpath = id,
                dependencyAssetPath = [.. Dependencies(bundle, ids)],
                bundleName = Path.GetFileNameWithoutExtension(bundle.File),
                bundleFileMd5 = bundle.Md5,
                bundleFileCRC = bundle.Crc,
                sizeInByte = bundle.Size,
            })],
        };
        // The plan holds only on-demand patches, so the base is put in front as id 0, the number
        // PatchOf gives when no prefix matches.
        var patches = new AssetPatchInfoRuntime
        {
            info = [.. plan.Patches.Prepend(new PatchPlan.OnDemand(0, [], [])).Select(patch => new AssetPatchInfoItem
            {
                id = patch.Id,
                dependencyPatch = [.. patch.Needs ?? []],
                bundleIds = [.. Enumerable.Range(0, bundles.Count).Where(id => plan.PatchOf(bundles[id].AssetPath) == patch.Id)],
            })],
        };
        return BundleFormat.Write(
            "",
            new BundleMember(Const.BUNDLE_MAIN, AssetKind.Data, StoredWriter.Write(table)),
            new BundleMember(Const.PATCH_MAIN, AssetKind.Data, StoredWriter.Write(patches)));
    }

    /// <summary>
    /// References to two members of one bundle, such as "a#x" and "a#y", give one id. The bundle
    /// itself and paths without a bundle, such as built-in assets, are dropped.
    /// </summary>
    private static IEnumerable<int> Dependencies(PackedBundle bundle, Dictionary<string, int> ids) => bundle.References
        .Select(PathOf)
        .Where(path => path != bundle.AssetPath && ids.ContainsKey(path))
        .Distinct()
        .Select(path => ids[path]);

    private static string PathOf(string reference) => reference.Split('#')[0];
}
