/*
 * Brings the server's lists onto the device and into memory, as routines that report through a
 * PatchProgress. Update0PakRoutine and UpdateBinConfigRoutine download a list through Fetch, which
 * passes on only bytes with the expected MD5, and store it with Write. Load0PakRoutine and
 * LoadBinConfigRoutine read the stored copies, so they belong after the downloads. The resulting
 * tables are what collecting, mending and downloading look things up in, so they must be filled
 * before a download is planned. UpdateDLFileRoutine in turn needs the pack list to be loaded.
 */
using System.Collections;
using System.Globalization;
using System.Text;
using Hearth;
using Kiln;
using KilnFirstPass;
using Newtonsoft.Json;
using zr;

namespace zpatch;

/// <summary>Reads the server's lists: bundles and patches in "0.pak", packs in "bin_config.json".</summary>
public sealed partial class ZPatchManager
{
    /// <summary>
    /// An entry of the pack list that holds file records and not a pack, so CollectBasePacks leaves
    /// it out and UpdateDLFileRoutine merges it into _files.
    /// </summary>
    private const string InstalledFiles = "install_dl_files.data";

    /// <summary>
    /// Keyed by the number in assetpath, which is what the bundleIds of a patch refer to.
    /// </summary>
    private readonly Dictionary<int, AssetBundleInfoItem> _bundles = [];
    private readonly Dictionary<int, int> _patchOfBundle = [];
    private Dictionary<string, AssetBundleInfoItem>? _byPath;
    /// <summary>
    /// Null until the lists are loaded; until then Collect returns an empty patch without a
    /// completion handler, and no patch has dependencies.
    /// </summary>
    private Dictionary<int, AssetPatchInfoItem>? _patchTable;

    /// <summary>The lists come from the program's own package.</summary>
    private bool _cameWithProgram;

    public AssetBundleInfoRuntime? BundleConfig { get; private set; }

    public AssetPatchInfoRuntime? PatchConfig { get; private set; }

    /// <summary>
    /// While this is null, Prepare falls back to CRC_32 for files from the pack server.
    /// </summary>
    public BinConfig? BinConfig { get; private set; }

    private static string BundleList => Folder + "/0.pak";

    /// <summary>
    /// Plain text in spite of its ending: it holds the version number in ASCII.
    /// </summary>
    private static string VersionFile => Folder + "/bundle_version.pak";

    private static string PackList => Folder + "/bin_config.json";

    /// <summary>Takes over the lists of bundles and patches, which come from the server or from the program's own package.</summary>
    public void SetBundleAndPatchConfig(AssetBundleInfoRuntime bundles, AssetPatchInfoRuntime patches)
    {
        BundleConfig = bundles;
        _byPath = bundles.to_dictionary();
        // A single entry from the package is enough to set this for the whole list.
        _cameWithProgram = bundles.info.Exists(static entry => entry.is_from_install_package_);
        _bundles.Clear();
        foreach (var entry in bundles.info)
        {
            // The first entry with a number wins; a later one is logged and cannot be reached
            // through _bundles.
            if (!_bundles.TryAdd(entry.assetpath, entry))
                GameDebug.LogError($"item.assetpath conflict:{entry.assetpath}");
        }

        PatchConfig = patches;
        _patchTable = patches.to_dictionary();
        _patchOfBundle.Clear();
        foreach (var patch in patches.info)
        {
            foreach (var bundle in patch.bundleIds)
            {
                // If patches 1 and 2 both list bundle 7, it stays with patch 1 and the error names
                // 7.
                if (!_patchOfBundle.TryAdd(bundle, patch.id))
                    GameDebug.LogError($"item.bundle_id conflict:{bundle}");
            }
        }
    }

    /// <summary>Reads the lists stored on this device.</summary>
    public IEnumerator Load0PakRoutine(PatchProgress progress)
    {
        progress.BeginStep(Texts?.ReadResConfig, 5);
        var opening = Bundle.OpenFileAsync(BundleList);
        yield return opening;
        if (opening.Bundle is not { } bundle)
        {
            FailToRead(progress, Texts?.ReadResConfigFailedAsesetBundleNull);
            yield break;
        }

        progress.Current++;
        var bundles = bundle.LoadAsync(Const.BUNDLE_MAIN, typeof(AssetBundleInfoRuntime));
        yield return bundles;
        progress.Current++;
        var patches = bundle.LoadAsync(Const.PATCH_MAIN, typeof(AssetPatchInfoRuntime));
        yield return patches;
        // Closed before the results are examined, so that neither failure branch leaves the bundle
        // open.
        bundle.Close();
        if (bundles.Asset is not AssetBundleInfoRuntime bundleTable)
        {
            FailToRead(progress, Texts?.ReadResConfigFailed0PakWithoutBundleInfo);
        }
        else if (patches.Asset is not AssetPatchInfoRuntime patchTable)
        {
            FailToRead(progress, Texts?.ReadResConfigFailed0PakWithoutPatchInfo);
        }
        else
        {
            SetBundleAndPatchConfig(bundleTable, patchTable);
            // Only two of the five steps were counted on the way, so success fills in the rest at
            // once.
            progress.Current = progress.Total;
        }
    }

    /// <summary>Records the files that came in packs, and the base patch as complete.</summary>
    public IEnumerator UpdateDLFileRoutine(PatchProgress progress)
    {
        progress.BeginStep(Texts?.GetResConfig, 3);
        // Without a loaded pack list, or without this entry in it, there is nothing to merge, and
        // the base patch is not marked as complete here.
        if (BinConfig?.BinInfoList.Find(static entry => entry.FileName == InstalledFiles) is not { } entry)
            yield break;
        byte[]? records = null;
        yield return Fetch(progress, $"{_packServerUrl}/{InstalledFiles}", entry.FileMd5, LongestReply, bytes => records = bytes);
        // Fetch calls back before it ends, so null means that it failed and has already reported
        // why.
        if (records is null)
            yield break;
        progress.Current++;
        if (!_files.MergeAdd(records))
        {
            Fail(progress, Texts?.WriteResConfigFailed, InstalledFiles);
            yield break;
        }
        progress.Current++;
        // Comes after the merge, so that the base patch is not recorded as complete while its
        // files are still unknown to _files.
        AddDownloadedPatch(0);
    }

    private IEnumerator LoadLocalVersionRoutine(PatchProgress progress)
    {
        progress.BeginStep(Texts?.LoadingVersion, 1);
        // Set first, so that a missing or unreadable file leaves 0 and not an earlier value.
        LocalVersion = 0;
        // There is no version before the first download.
        if (!File.Exists(VersionFile))
            yield break;

        try
        {
            var text = File.ReadAllText(VersionFile);
            // Text that is not a number counts as version 0, because TryParse sets its result to 0
            // when it fails.
            _ = int.TryParse(text, CultureInfo.InvariantCulture, out var version);
            // Without its list, the version means nothing.
            LocalVersion = File.Exists(BundleList) ? version : 0;
            progress.Current = text.Length > 0 ? 1 : 0;
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"Local local version failed! Execption = {failure.Message}");
        }
        yield break;
    }

    private IEnumerator Update0PakRoutine(PatchProgress progress, string url, string md5)
    {
        progress.BeginStep(Texts?.GetResConfig, 4);
        yield return Fetch(progress, url, md5, LongestBundleList, list =>
        {
            // The list goes first: if writing it fails, the version file is left alone and does
            // not announce a list that was never stored.
            if (Write(progress, Texts?.WriteResConfigFailed, BundleList, list))
                Write(progress, Texts?.WriteLocalVersionFailed, VersionFile, Encoding.ASCII.GetBytes($"{ServerVersion}"));
        });
    }

    private IEnumerator UpdateBinConfigRoutine(PatchProgress progress, string url, string md5)
    {
        progress.BeginStep(Texts?.GetResConfig, 3);
        yield return Fetch(progress, url, md5, LongestReply, list =>
        {
            // On most starts the list is unchanged, so a full disk does not matter.
            if (!File.Exists(PackList) || DigestOf(PackList) != md5)
                Write(progress, Texts?.WriteResConfigFailed, PackList, list);
        });
    }

    /// <summary>Reads the local pack list, even an older one if the new one did not arrive.</summary>
    private IEnumerator LoadBinConfigRoutine(PatchProgress progress)
    {
        progress.BeginStep(Texts?.ReadResConfig, 2);
        // A missing or empty list is not reported as a failure; BinConfig keeps its value and no
        // packs are collected.
        if (CalcLen(PackList) == 0)
            yield break;
        try
        {
            // Blank text or a JSON null deserializes to null without an exception, so one is
            // thrown to share the failure path below.
            BinConfig = JsonConvert.DeserializeObject<BinConfig>(File.ReadAllText(PackList)) ?? throw new JsonException("no list");
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"{PackList}: {failure.Message}");
            Fail(progress, Texts?.ReadResConfigFailedAsesetBundleNull);
            yield break;
        }
        progress.Current++;
        CollectPacks(BinConfig);
    }

    /// <summary>Calls back only with the announced bytes.</summary>
    private IEnumerator Fetch(PatchProgress progress, string url, string md5, int longest, Action<byte[]> then)
    {
        // The request is disposed only after the callback has returned, because the callback runs
        // inside this routine.
        using var request = Ask(CommonTools.ConvertUrlToHttps(url), longest);
        yield return request;
        if (request.Error is { } error)
        {
            Fail(progress, Texts?.GetResConfigFailed, error);
            yield break;
        }
        progress.Current++;
        var found = CalcMd5(request.Bytes);
        // Compared as text, so the expected digest must use the same letter case as CalcMd5.
        if (found != md5)
        {
            Fail(progress, Texts?.WriteResConfigFailedMd5Compare, found, md5);
            yield break;
        }
        progress.Current++;
        then(request.Bytes);
    }

    /// <summary>
    /// Returns false once a failure has been reported, so that the caller can skip a write that
    /// depends on this one.
    /// </summary>
    private bool Write(PatchProgress progress, string? onFailure, string path, byte[] bytes)
    {
        try
        {
            SafeFile.WriteAllBytes(path, bytes);
            progress.Current++;
            return true;
        }
        catch (Exception failure)
        {
            FailToWrite(progress, onFailure, failure);
            return false;
        }
    }

    /// <summary>Without the version file, the next attempt downloads the list again.</summary>
    private void FailToRead(PatchProgress progress, string? text)
    {
        Guard.Run(File.Delete, VersionFile);
        Fail(progress, text);
    }
}
