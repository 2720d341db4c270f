using System.Collections;
using System.Text;
using KilnFirstPass;
using zr;

namespace zpatch;

/// <summary>Finds out which files are missing.</summary>
public sealed partial class ZPatchManager
{
    private const string BundleEnding = ".pak";

    /// <summary>Id for several patches downloaded together.</summary>
    private const int Together = -1;

    private readonly Dictionary<int, DL_PatchContext> _contexts = [];

    /// <summary>Files to download, by name: a file needed by two patches is listed once.</summary>
    private readonly Dictionary<string, DL_BundleContext> _requests = [];

    /// <summary>Names of the files in the bundles' folder, and of partially downloaded ones.</summary>
    private HashSet<string>? _filesHere;
    private HashSet<string>? _partialFiles;

    /// <summary>Plans the download that the game needs to start. The progress is ready once the plan is complete.</summary>
    public void CollectAllPatchInfo(PatchProgress progress) => StartRoutine(CollectAllPatchContext(progress));

    /// <summary>Plans the download of the patches that a scene needs.</summary>
    public IEnumerator CollectPatchContextByList(PatchProgress progress, List<DL_PatchContext> contexts)
    {
        var all = new DL_PatchContext(Together);
        foreach (var patch in contexts)
        {
            all.Merge(patch);
            yield return null;
        }
        _contexts[Together] = all;
        progress.PatchContext = all;
    }

    /// <summary>Lists the missing files of a patch and of all its dependencies.</summary>
    public void CollectPatch(int patch_id, DL_PatchContext? parent)
    {
        GameDebug.Log($"CollectPatch, patch_id:{patch_id}");
        if (!_contexts.TryGetValue(patch_id, out var patch))
        {
            patch = Collect(patch_id);
            _contexts.Add(patch_id, patch);
            foreach (var needed in GetPatchFlatDependencies(patch_id))
                CollectPatch(needed, patch);
        }
        parent?.AddDependency(patch);
    }

    /// <summary>All direct and indirect dependencies of a patch.</summary>
    public IReadOnlyCollection<int> GetPatchFlatDependencies(int patch_id)
    {
        var found = new List<int>();
        if (_patchTable is not null)
            Walk(patch_id);
        found.Remove(patch_id);
        return found;

        void Walk(int id)
        {
            found.Add(id);
            foreach (var needed in _patchTable!.GetValueOrDefault(id)?.dependencyPatch ?? [])
            {
                if (!found.Contains(needed))
                    Walk(needed);
            }
        }
    }

    public bool ExistBundle(string name)
    {
        _filesHere ??= Directory.EnumerateFiles(Folder + Const.BUNDLE_FOLDER).Select(static file => Path.GetFileName(file)).ToHashSet();
        return _filesHere.Contains(name);
    }

    public bool ExistBundleTmp(string name)
    {
        _partialFiles ??= Directory.EnumerateFiles(Folder + "/tmp", "*.tmp")
            .Select(static file => Path.GetFileNameWithoutExtension(file)).ToHashSet();
        return _partialFiles.Contains(name);
    }

    public void ClearBundleFileInfoCache()
    {
        _filesHere = _partialFiles = null;
        _filesBefore.Destroy();
    }

    /// <summary>Downloads an asset's bundle again because it does not open.</summary>
    public void DownloadBundle(string asset_path)
    {
        if (_byPath?.GetValueOrDefault(asset_path) is not { } entry)
        {
            GameDebug.LogError($"[ZPatchManager] Asset {asset_path} is not config as Bundle");
            return;
        }
        var file = MakeContext(CalcMd5(Encoding.UTF8.GetBytes(asset_path)) + BundleEnding, entry, isExtendPack: false);
        if (FindDownload(file) is null)
            PushDownloadRequest(file);
    }

    private IEnumerator CollectAllPatchContext(PatchProgress progress)
    {
        progress.BeginStep(Texts?.CountResInfo, 3);
        CollectPatch(0, null);
        progress.Current++;
        yield return null;

        // Patches that were complete may have changed since.
        foreach (var patch in PatchConfig?.info ?? [])
        {
            if (patch.id != 0 && _patches.GetPatchInfo(patch.id) is not null)
                CollectPatch(patch.id, null);
        }
        foreach (var patch in _contexts.Values.ToArray())
            patch.CheckSelfFinished();
        progress.Current++;
        var all = new DL_PatchContext(Together);
        all.Merge(_contexts[0]);
        yield return null;

        if (!FetchesPatchesSingly)
        {
            foreach (var patch in PatchConfig?.info ?? [])
            {
                if (patch.id != 0 && _contexts.TryGetValue(patch.id, out var context))
                    all.Merge(context);
            }
        }
        progress.Current++;
        _contexts[Together] = all;
        progress.PatchContext = all;
        ClearBundleFileInfoCache();
    }

    private DL_ExtendPatchContext Collect(int patchId)
    {
        var patch = new DL_ExtendPatchContext(patchId);
        if (_patchTable is null)
            return patch;
        foreach (var id in _patchTable.GetValueOrDefault(patchId)?.bundleIds ?? [])
        {
            if (_bundles.TryGetValue(id, out var entry))
                Add(patch, GetBundleFileName(entry), entry, isExtendPack: false);
        }
        // Only with the table of patches can a patch be known to be complete.
        patch.onAllFinished += OnPatchFinished;
        return patch;
    }

    private void Add(DL_ExtendPatchContext patch, string name, AssetBundleInfoItem entry, bool isExtendPack)
    {
        if (!FileNames.IsPlain(name) || entry.sizeInByte < 0)
            GameDebug.LogError($"the server lists a file \"{name}\" of {entry.sizeInByte} bytes");
        else if (CollectBundle(name, entry, isExtendPack) is { } file)
            patch.AddBundleContext(file);
        else
            patch.AddFinishedBundle(entry.sizeInByte);
    }

    /// <summary>Packs that came with the program are unpacked by the start-up, not by the patcher.</summary>
    private bool UnpacksInstalledPacks => IsBinPatch && File.Exists(Folder + "/install_dl_res.data");

    private void OnPatchFinished(DL_PatchContext patch) => AddDownloadedPatch(patch.PatchId);

    /// <summary>The download of a file; null if its right content is already on the device.</summary>
    private DL_BundleContext? CollectBundle(string name, AssetBundleInfoItem entry, bool isExtendPack)
    {
        if (_requests.TryGetValue(name, out var known))
            return known;
        var file = MakeContext(name, entry, isExtendPack);
        if (file.IsPack && !UnpacksInstalledPacks ? IsUnpacked(file) : IsHere(file))
            return null;
        _requests.Add(name, file);
        return file;
    }

    private bool IsHere(DL_BundleContext file)
    {
        var recorded = _files.GetFileInfo(file.FileName)?.FileMD5;
        if (recorded == file.FileMd5)
            return true;
        if (recorded is null && (_filesBefore.GetFileInfo(file.FileName)?.FileMD5 == file.FileMd5
            || ExistBundle(file.FileName) && DigestOf(file.FullPath) == file.FileMd5))
        {
            AddDownloadedFile(file.FileName, file.FileMd5);
            return true;
        }
        return ExistBundleTmp(file.FileName) && DigestOf(file.DownloadFullPath) == file.FileMd5
            && Move(file.DownloadFullPath, file.FullPath) is null;
    }

    /// <summary>A pack still on disk was never fully unpacked, so it is treated as a completed download.</summary>
    private bool IsUnpacked(DL_BundleContext pack)
    {
        if (!ExistBundle(pack.FileName))
            return _files.GetFileInfo(pack.FileName)?.FileMD5 == pack.FileMd5;
        Move(pack.FullPath, pack.DownloadFullPath);
        return false;
    }

    private static DL_BundleContext MakeContext(string name, AssetBundleInfoItem entry, bool isExtendPack) => new()
    {
        FileName = name,
        FileMd5 = entry.bundleFileMd5,
        FileCRC = entry.bundleFileCRC,
        FileSizeInBytes = entry.sizeInByte,
        FullPath = name.EndsWith(PackEnding, StringComparison.Ordinal) && !isExtendPack
            ? $"{Folder}/{name}"
            : $"{Folder}{Const.BUNDLE_FOLDER}/{name}",
        DownloadFullPath = $"{Folder}/tmp/{name}.tmp",
    };

    private static string GetBundleFileName(AssetBundleInfoItem entry) =>
        entry.bundleName.EndsWith(PackEnding, StringComparison.Ordinal) ? entry.bundleName : entry.bundleName + BundleEnding;
}
