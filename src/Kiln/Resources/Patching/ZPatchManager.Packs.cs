/*
 * Turns the entries of the pack list into patch contexts, sorted by file name into base packs and
 * extend packs. LoadBinConfigRoutine calls CollectPacks, which must run before CollectPatch: a
 * context already in _contexts is used as it stands, so the patch is not collected again from
 * single bundles. The names kept in _packFiles later make Prepare choose the pack server.
 */
using System.Globalization;
using KilnFirstPass;

namespace zpatch;

/// <summary>Adds the packs of the pack list: those of the base patch if it comes as packs, and those of other incomplete patches.</summary>
public sealed partial class ZPatchManager
{
    private const string PackEnding = ".bin";

    /// <summary>File names in the pack list.</summary>
    private readonly HashSet<string> _packFiles = [];

    /// <summary>
    /// Fills in only what a download needs; assetpath and the other members keep their defaults.
    /// </summary>
    public AssetBundleInfoItem ConvertToBundleInfoItem(BinItemInfo entry) => new()
    {
        bundleName = entry.FileName,
        sizeInByte = entry.FileSizeInBytes,
        bundleFileMd5 = entry.FileMd5,
        bundleFileCRC = entry.FileCRC,
    };

    private void CollectPacks(BinConfig list)
    {
        // Cleared first, so that names missing from a newer list no longer lead to the pack
        // server.
        _packFiles.Clear();
        _packFiles.UnionWith(list.BinInfoList.Select(static entry => entry.FileName));
        if (ZPatchConfig.IsFirstBinPatchPlatform())
            CollectBasePacks(list);
        CollectExtendPacks(list);
    }

    private void CollectBasePacks(BinConfig list)
    {
        var patch = new DL_ExtendPatchContext(0);
        foreach (var entry in list.BinInfoList)
        {
            if (entry.FileName != InstalledFiles && !IsExtendPack(entry.FileName))
                Add(patch, entry.FileName, ConvertToBundleInfoItem(entry), isExtendPack: false);
        }
        _contexts.TryAdd(0, patch);
    }

    private void CollectExtendPacks(BinConfig list)
    {
        var patches = new Dictionary<int, DL_ExtendPatchContext>();
        foreach (var entry in list.BinInfoList)
        {
            // A name such as "a_1.bin" has no numeric id and is skipped.
            if (!IsExtendPack(entry.FileName) || !TryReadPatchId(entry.FileName, out var id) || PatchIsDownloaded(id))
                continue;
            if (!patches.TryGetValue(id, out var patch))
            {
                patches.Add(id, patch = new DL_ExtendPatchContext(id));
                // Attached once, when the patch is created, so "12_1.bin" and "12_3.bin" share one
                // context and one handler.
                patch.onAllFinished += OnPatchFinished;
            }
            Add(patch, entry.FileName, ConvertToBundleInfoItem(entry), isExtendPack: true);
        }
        foreach (var (id, patch) in patches)
            _contexts.TryAdd(id, patch);
    }

    private static bool IsExtendPack(string name) => name.EndsWith(PackEnding, StringComparison.Ordinal) && name.Contains('_');

    /// <summary>For example, "12_3.bin" belongs to patch 12.</summary>
    private static bool TryReadPatchId(string name, out int id) =>
        int.TryParse(name.Split('.')[0].Split('_')[0], NumberStyles.None, CultureInfo.InvariantCulture, out id);
}
