using System.Collections;
using Hearth;

namespace zpatch;

/// <summary>Finds downloaded bundles that were damaged on the device, and downloads them again.</summary>
/// <remarks>Each is checked before it first opens, since most damage would not prevent opening, only spoil its content.</remarks>
public sealed partial class ZPatchManager
{
    /// <summary>Seconds that a load waits for the new file.</summary>
    private const float LongestMend = 20;

    /// <summary>Digests of the files that were found undamaged.</summary>
    private readonly HashSet<string> _sound = [];

    /// <summary>Ends at once if the bundle is undamaged, otherwise once it has been replaced or cannot be downloaded now.</summary>
    internal IEnumerator MendBundle(string asset_path)
    {
        if (BeginMend(asset_path) is not { } file)
            yield break;
        // Each load is a new attempt, even after the downloads have stopped.
        if (FatalError)
            Resume();
        var end = Application.Clock.UnscaledTime + LongestMend;
        while (file.State != EDownloadState.Finished && !IsPause && Application.Clock.UnscaledTime < end)
            yield return null;
    }

    /// <returns>The download of a damaged or missing bundle; null if it is undamaged.</returns>
    internal DL_BundleContext? BeginMend(string asset_path)
    {
        if (!IsAutoFix || _byPath?.GetValueOrDefault(asset_path) is not { is_from_install_package_: false } entry
            || _sound.Contains(entry.bundleFileMd5) || !IsPatchDownloaded(GetPatchIdByAsset(asset_path)))
            return null;

        var file = MakeContext(GetBundleFileName(entry), entry, isExtendPack: false);
        if (FindDownload(file) is { } running)
            return running;
        if (File.Exists(file.FullPath) && CalcMd5(file.FullPath) == file.FileMd5)
        {
            _sound.Add(file.FileMd5);
            return null;
        }

        GameDebug.LogError($"{file.FileName} ({asset_path}) is damaged and is fetched again");
        // If the program ends meanwhile, its next start finds the file missing.
        _files.DeleteDownloadedFile(file.FileName);
        File.Delete(file.FullPath);
        PushDownloadRequest(file);
        return file;
    }

    private DL_BundleContext? FindDownload(DL_BundleContext file) => _queue.Concat(_pool).FirstOrDefault(other => other.FullPath == file.FullPath);
}
