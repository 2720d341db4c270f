using System.Collections;
using Hearth;

namespace zpatch;

/// <summary>Finds downloaded bundles that were damaged on the device, and downloads them again.</summary>
/// <remarks>Each bundle is checked before it first opens, because most damage would not prevent that, but only spoil the content.</remarks>
public sealed partial class ZPatchManager
{
    /// <summary>Seconds that a load waits for the new file.</summary>
    private const float LongestMend = 20;

    /// <summary>Bytes that are checked within a frame; a longer file is checked in the background, which takes at least one frame.</summary>
    private const int LongestQuickCheck = 1 << 20;

    /// <summary>Digests of the files that were found undamaged.</summary>
    private readonly HashSet<string> _sound = [];

    /// <summary>Waits until a damaged bundle has been replaced, unless this takes too long or the downloads have stopped.</summary>
    internal IEnumerator MendBundle(string asset_path)
    {
        if (FindUnchecked(asset_path) is { } large && CalcLen(large.FullPath) > LongestQuickCheck)
        {
            var check = Task.Run(() => IsSound(large));
            while (!check.IsCompleted)
                yield return null;
            if (check.Result)
                _sound.Add(large.FileMd5);
        }
        if (BeginMend(asset_path) is not { } file)
            yield break;
        // Each load is a new attempt, even after the downloads have stopped.
        if (FatalError)
            Resume();
        var end = Application.Clock.UnscaledTime + LongestMend;
        while (file.State != EDownloadState.Finished && !IsPause && Application.Clock.UnscaledTime < end)
            yield return null;
    }

    /// <returns>The download of a damaged or missing bundle; null if it is undamaged, or needs no check.</returns>
    internal DL_BundleContext? BeginMend(string asset_path)
    {
        if (FindUnchecked(asset_path) is not { } file)
            return null;
        if (FindDownload(file) is { } running)
            return running;
        if (IsSound(file))
        {
            _sound.Add(file.FileMd5);
            return null;
        }

        GameDebug.LogError($"{file.FileName} ({asset_path}) is damaged and is fetched again");
        // If the program ends meanwhile, its next start finds the file missing.
        _files.DeleteDownloadedFile(file.FileName);
        Guard.Run(File.Delete, file.FullPath);
        PushDownloadRequest(file);
        return file;
    }

    /// <returns>Null if the bundle was checked before, or needs no check.</returns>
    private DL_BundleContext? FindUnchecked(string asset_path) =>
        !IsAutoFix || _byPath?.GetValueOrDefault(asset_path) is not { is_from_install_package_: false } entry
            || _sound.Contains(entry.bundleFileMd5) || !IsPatchDownloaded(GetPatchIdByAsset(asset_path))
            ? null
            : MakeContext(GetBundleFileName(entry), entry, isExtendPack: false);

    private static bool IsSound(DL_BundleContext file) => File.Exists(file.FullPath) && DigestOf(file.FullPath) == file.FileMd5;

    private DL_BundleContext? FindDownload(DL_BundleContext file) => _queue.Concat(_pool).FirstOrDefault(other => other.FullPath == file.FullPath);
}
