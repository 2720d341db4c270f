/*
 * Fetches the patches a scene lacks before LoadRoutine hands the scene to the engine. The routine
 * asks for consent, collects the missing patches, checks their size against free storage and
 * mobile data, then downloads while showing progress each frame. While _isInPatch is set, OnUpdate
 * leaves the loading bar and tips to the download. A new Load may stop this routine at any yield,
 * so Load itself resets that flag and closes the message box.
 */
using System.Collections;
using Hearth;
using zpatch;
using zr.ui.wui;

public partial class SceneLoader
{
    private const double MegaByte = 1024.0 * 1024.0;

    /// <summary>On mobile data, the player is told the size of a download larger than this many megabytes.</summary>
    private const double UnaskedMegaBytes = 10;

    /// <summary>Downloads every missing patch up to the scene's own, after asking the player; refusing ends the game.</summary>
    private IEnumerator DownloadScene(int patch)
    {
        // Kept in the field so that Load can close an open question after stopping this routine.
        var box = _box = UIManager.Instance.LoadingWindow!.MessageBox;
        yield return box.AskOrQuit(Text("SCENE_NEED_DOWNLOAD"), zr.TextHelper.BtnConfirm);

        var patcher = ZPatchManager.Instance;
        var progress = patcher.CreatePatchProcess();
        yield return patcher.CollectPatchContextByList(progress, MissingPatches(patch));

        var size = progress.TotalBytesToDownload / MegaByte;
        if (ZPatchConfig.SpaceFor(size) > PQOSManager.getOSBridge().getStorageFreeSize())
        {
            yield return box.ShowRoutine(Text("SCENE_DISK_NOTENOUGH"), zr.TextHelper.BtnConfirm);
            yield return MessageBoxUI.Quit();
        }

        // Exactly 10 MB passes silently; 10.5 MB on mobile data shows "10.5" and waits for the
        // player.
        if (Application.Device.Reachability == Reachability.CarrierData && size > UnaskedMegaBytes)
            yield return box.ShowRoutine(string.Format(Text("SCENE_PATCH_DOWNLOAD"), size.ToString("F1")), zr.TextHelper.BtnContinue);

        patcher.LimitBytesPerSec = 0;
        _isInPatch = true;
        progress.Start();
        while (!progress.IsFinish)
        {
            // The loop waits here for the answer, and Resume is called only after the player
            // agrees to go on.
            if (patcher.FatalError)
            {
                yield return box.AskOrQuit(Text("SCENE_DOWNLOAD_FAIL"), zr.TextHelper.BtnConfirm);
                patcher.Resume();
            }

            ShowProgress(progress);
            yield return null;
        }

        _isInPatch = false;
        UIManager.Instance.UpdateLoadingBar(0);
    }

    /// <summary>
    /// Ids run from 1 through last, so with last 3 and only patch 2 present, the list holds 1 and
    /// 3. An id without a patch context is skipped.
    /// </summary>
    private static List<DL_PatchContext> MissingPatches(int last)
    {
        var missing = new List<DL_PatchContext>();
        for (var id = 1; id <= last; id++)
        {
            if (!ZPatchManager.Instance.IsPatchDownloaded(id) && ZPatchManager.Instance.GetExtendPatchProgress(id)?.PatchContext is { } context)
                missing.Add(context);
        }

        return missing;
    }

    private static void ShowProgress(PatchProgress progress)
    {
        var (done, total) = (progress.BytesDownloaded, progress.TotalBytesToDownload);
        // The total picks the unit for both figures: 262144 of 524288 bytes reads 256.0 and 512.0.
        var (key, unit) = total < MegaByte ? ("SCENE_DOWNLOAD_NOTICE", 1024.0) : ("SCENE_DOWNLOAD_NOTICE2", MegaByte);
        UIManager.Instance.SetLoadingTip(string.Format(
            Text(key), (done / unit).ToString("F1"), (total / unit).ToString("F1"), ZPatchManager.Instance.DownloadSpeedStr));
        // An empty total would divide by zero, so it shows an empty bar.
        UIManager.Instance.UpdateLoadingBar(total < 1 ? 0 : Math.Clamp((float)done / total, 0, 1));
    }

    private static string Text(string key) => zr.TextHelper.GetConstText(key);
}
