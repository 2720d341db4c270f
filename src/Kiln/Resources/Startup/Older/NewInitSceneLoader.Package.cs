/*
 * Brings resources from the program's package onto the disk in three independent ways: unpacking
 * numbered packs, copying the bundles listed for patch 0, and copying files named by the caller.
 * All three are coroutines, so other work can go on between their steps.
 * CopyBundleFromStreamingAsset relies on CopyFromPackage and TryWrite, which report failed reads
 * and writes through FailToCopy instead of throwing, so one bad bundle does not end the copying.
 */
using System.Collections;
using Hearth;
using Kiln;
using zr;

namespace KilnFirstPass;

/// <summary>Earlier ways to extract the resources from the program's package; the current start-up uses none.</summary>
public sealed partial class NewInitSceneLoader
{
    /// <summary>Unpacks four packs with fixed names, one per frame.</summary>
    public IEnumerator UnPackRes()
    {
        var folder = CommonTool.WipeFileSprit(Const.BUNDLE_FILE_FOLDER_DISK);
        for (var i = 1; i <= 4; i++)
        {
            var pack = $"{folder}/{i}.bin";
            var unPacker = new ResUnPacker(pack, folder);
            // A pack that cannot be opened ends the routine, so the packs after it are not tried.
            if (!unPacker.Init())
                yield break;
            unPacker.UnpackFiles();
            unPacker.Finish();
            // The pack is deleted only after a successful unpacking; a failed one is left alone
            // and the loop goes on.
            if (unPacker.HasSucceeded)
                Guard.Run(File.Delete, pack);
            yield return null;
        }
        yield return null;
    }

    /// <summary>Copies the bundles of the base patch into the download folder.</summary>
    public IEnumerator CopyBundleFromStreamingAsset()
    {
        Record(PlayerFollowRecordSceneId.CopyResStart);
        SetProcessText(zr.TextHelper.InitSceneFirstRunTips);
        Directory.CreateDirectory(Const.BUNDLE_FILE_FOLDER_DISK_FOR_WRITE);
        using var request = WebRequest.Get(Const.BUNDLE_FILE_FOLDER_PACKAGE + "/0.pak");
        yield return request;
        if (request.OpenBundle() is not { } lists)
        {
            FailToCopy($"read (0.pak) from apk failed! {(request.Error is null ? "assetbundle is null" : "Error = " + request.Error)}");
            yield break;
        }

        var bundles = lists.Load<AssetBundleInfoRuntime>(Const.BUNDLE_MAIN);
        var patches = lists.Load<AssetPatchInfoRuntime>(Const.PATCH_MAIN);
        // Patch 0 names its bundles by index into the bundle list. If the patch is missing, this
        // list is empty and the loop is skipped.
        var wanted = patches?.to_dictionary().GetValueOrDefault(0)?.bundleIds ?? [];
        var byPath = bundles?.to_dictionary() ?? [];
        for (var i = 0; i < wanted.Count; i++)
        {
            if (byPath.GetValueOrDefault(bundles![wanted[i]]) is { } entry)
                yield return CopyFromPackage(entry.bundleName + ".pak");
            // Adding 1 makes the last step reach the full bar: four bundles give 0.25, 0.5, 0.75
            // and 1. Bundles that are skipped or fail count too.
            SetProcess((i + 1f) / wanted.Count);
            SetProcessRatio($"{i + 1}/{wanted.Count}");
        }
        // Written after the bundles, whether or not their copies succeeded; the bytes come from
        // the request, which stays open until the routine ends.
        TryWrite(Const.persistentDataPath + "/0.pak", request.Bytes, "write (0.pak) to sdcard failed! Error = ");
        lists.Close(destroyAssets: true);
        Record(PlayerFollowRecordSceneId.CopyResEnd);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.unzip_res);
    }

    /// <summary>Copies files from the package; existing ones stay unless they are to be replaced.</summary>
    /// <param name="files">Names in the package.</param>
    /// <param name="targetPath">Ends with a slash; empty for the game's resource folder.</param>
    /// <param name="target_files">Other names for the copies.</param>
    /// <param name="force_copy">Replaces existing copies.</param>
    public IEnumerator copy_streamassets(string[] files, string targetPath, string[]? target_files, bool force_copy)
    {
        if (targetPath.Length == 0)
            targetPath = PQOSManager.getOSBridge().getGameResPath();
        for (var i = 0; i < files.Length; i++)
        {
            // Names are matched by position, and missing ones fall back to the source name: files
            // a and b with the single target name x give x and b. A null array makes the
            // comparison false, so the source names are used.
            var target = targetPath + (i < target_files?.Length ? target_files[i] : files[i]);
            if (File.Exists(target) && !force_copy)
                continue;
            using var request = WebRequest.Get($"{Application.Folders.Packaged}/{files[i]}");
            yield return request;
            if (request.Error is { } error)
            {
                // The first failed read ends the routine; copies already made stay.
                GameDebug.LogError("streamasset file load failed: " + error);
                yield break;
            }
            SafeFile.WriteAllBytes(target, request.Bytes);
        }
    }

    private static IEnumerator CopyFromPackage(string name)
    {
        var target = $"{Const.BUNDLE_FILE_FOLDER_DISK_FOR_WRITE}/{name}";
        // An existing file is kept without comparing its content, so a repeated run reads just the
        // missing bundles.
        if (File.Exists(target))
            yield break;
        using var request = WebRequest.Get($"{Const.BUNDLE_FILE_FOLDER_PACKAGE}/{name}");
        yield return request;
        if (request.Error is { } error)
            FailToCopy($"read bundle ({name}) from apk failed! Error = {error}");
        else
            TryWrite(target, request.Bytes, $"write bundle ({name}) to sdcard failed! Error = ");
    }

    private static void TryWrite(string path, byte[] bytes, string onFailure)
    {
        try
        {
            SafeFile.WriteAllBytes(path, bytes);
        }
        catch (Exception failure)
        {
            FailToCopy(onFailure + failure.Message);
        }
    }

    private static void FailToCopy(string message)
    {
        GameDebug.LogError(message);
        Record(PlayerFollowRecordSceneId.CopyResFail, message);
    }
}
