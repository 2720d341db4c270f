using System.Collections;
using Hearth;

namespace zpatch;

/// <summary>Finds downloaded bundles that have been damaged on the device, and fetches them again.</summary>
/// <remarks>Each is checked before it first opens: most damage would not keep it from opening, only spoil what is in it.</remarks>
public sealed partial class ZPatchManager
{
    /// <summary>Seconds that a load waits for the new file.</summary>
    private const float LongestMend = 20;

    /// <summary>Digests of the files that have been found sound.</summary>
    private readonly HashSet<string> _sound = [];

    /// <summary>Ends at once for a sound bundle, else when it has come again or cannot be had now.</summary>
    internal IEnumerator MendBundle(string asset_path)
    {
        if (BeginMend(asset_path) is not { } file)
            yield break;
        // Each load is a new try, also after the downloads have given up.
        if (FatalError)
            Resume();
        var end = Application.Clock.UnscaledTime + LongestMend;
        while (file.State != EDownloadState.Finished && !IsPause && Application.Clock.UnscaledTime < end)
            yield return null;
    }

    /// <returns>The download of a bundle that is damaged or gone; none for a sound one.</returns>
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
        // Should the program end meanwhile, its next start finds the file missing.
        _files.DeleteDownloadedFile(file.FileName);
        File.Delete(file.FullPath);
        PushDownloadRequest(file);
        return file;
    }

    private DL_BundleContext? FindDownload(DL_BundleContext file) => _queue.Concat(_pool).FirstOrDefault(other => other.FullPath == file.FullPath);
}
