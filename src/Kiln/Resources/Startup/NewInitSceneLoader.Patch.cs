/*
 * Patch makes one pass: it waits until the manager is ready, collects what is missing, downloads
 * it if needed, and then takes one of three endings. Outdated lists lead to StartOver, which
 * cleans up and runs Patch again; packs lead to FinishPacks, which also ends in StartOver;
 * otherwise FinishUpdate enters the game. The passes share PatchMgr, _isOutdated and the counters
 * kept in fields, so their values outlive a single pass. AskOrQuit is the pause in which the
 * player agrees to go on or the program ends.
 */
using System.Collections;
using Hearth;
using zpatch;
using zr;

namespace KilnFirstPass;

/// <summary>Updates the resources, asking the player where necessary, and then starts the game.</summary>
public sealed partial class NewInitSceneLoader
{
    /// <summary>
    /// Limits two separate counts: failed checks in LookForUpdates, and _newLooks, the fresh checks
    /// that FollowDownload requests without a question. With 3, the fourth failure brings up a
    /// question, and the fourth outdated list no longer ends the download by itself.
    /// </summary>
    private const int CheckRetries = 3;

    /// <summary>Runs twice on a device without a complete patch: first with the list of packs, then with the list of bundles.</summary>
    public IEnumerator Patch()
    {
        var bridge = PQOSManager.getOSBridge();
        // Some platforms have only the address without the installed versions.
        PatchMgr.SetUpdateCheckUrl(bridge.getUpdateCheckUrlEx() is { Length: > 0 } url ? url : bridge.getUpdateCheckUrl());
        ReportMilestone("check_update_begin");
        var progress = PatchMgr.CreatePatchProcess();
        DebugTimeMark(3, "copy bundle");
        DebugTimeMark(4, "copy bundle_version.pak");
        PatchMgr.InitFileInfo();
        Record(PlayerFollowRecordSceneId.Res4UpdateCheckStart);
        yield return LookForUpdates(progress);
        yield return CollectWhatIsMissing(progress);
        // Cleared here because Download is skipped when nothing is missing; a true value left from
        // the previous pass would then send this one to StartOver again.
        _isOutdated = false;
        if (progress.NeedDownload)
            yield return Download(progress);
        if (_isOutdated)
            yield return StartOver();
        else if (PatchMgr.IsBinPatch)
            yield return FinishPacks(progress);
        else
            yield return FinishUpdate();
    }

    private IEnumerator LookForUpdates(PatchProgress progress)
    {
        yield return PatchMgr.Init(progress);
        // Each failure raises retries: the first three lead to another Init, after a delay unless
        // the disk is full, and the fourth asks the player and sets the count back to zero. With a
        // full disk, the three retries follow without that delay.
        for (var retries = 0; PatchMgr.State != EPatchState.Ready;)
        {
            if (progress.HasError)
            {
                Log.OutsideError("InitSceneLoader::Patch init failed, error = " + progress.Error);
                if (++retries > CheckRetries)
                {
                    yield return AskAfterFailedCheck(progress);
                    retries = 0;
                }
                else if (!progress.LacksSpace)
                {
                    // The service may be starting at this moment.
                    yield return new WaitForSeconds(RetryDelay.After(retries));
                }
                // Without a new Init after the delay or the question, the loop would go on polling
                // an attempt that has already failed.
                yield return PatchMgr.Init(progress);
            }
            ShowStep(progress);
            SetProcessRatio($"{progress.Current}/{progress.Total}");
            yield return null;
        }
        DebugTimeMark(5, "request bundle update info");
        PatchMgr.CollectAllPatchInfo(progress);
        Record(PlayerFollowRecordSceneId.Res4UpdateCheckEnd);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.check_update);
    }

    private IEnumerator AskAfterFailedCheck(PatchProgress progress)
    {
        // For a full disk, the question says everything.
        SetProcessText(progress.LacksSpace ? "" : progress.Error);
        SetProcessRatio("");
        Record(PlayerFollowRecordSceneId.Res4UpdateCheckFail, progress.Error);
        yield return AskOrQuit(
            progress.LacksSpace ? zr.TextHelper.InitSceneLackStorage : zr.TextHelper.InitSceneGetUpgradeInfoFailed, zr.TextHelper.BtnRetry);
    }

    private IEnumerator CollectWhatIsMissing(PatchProgress progress)
    {
        while (!progress.IsReady)
        {
            ShowStep(progress);
            yield return null;
        }
        DebugTimeMark(6, "collect patch info");
        BundleVersion = PatchMgr.ServerVersion;
        g_server_bundle_info = PatchMgr.BundleConfig;
        g_server_patch_info = PatchMgr.PatchConfig;
        TakeVersions();
        ReportMilestone("check_update_end");
    }

    private void TakeVersions()
    {
        var holder = PQOSManager.getPQOSManager();
        var (first, second) = (holder.Res1Version, holder.Res2Version);
        var latest = PatchMgr.LatestVersionInfo;
        var versions = VersionInfoManager.Instance;
        versions.LocalVersion = $"{first}.{second}.{PatchMgr.LocalVersion}";
        // A kind without an entry in LatestVersionInfo keeps its installed version: with "3" and
        // "7" installed and only an entry of 9 for kind 2, the text becomes 3.9 followed by the
        // server's version.
        versions.RemoteVersion = $"{Latest(1, first)}.{Latest(2, second)}.{PatchMgr.ServerVersion}";
        versions.LocalVersionInfo[1] = int.TryParse(first, out var number) ? number : 0;
        versions.LocalVersionInfo[2] = int.TryParse(second, out number) ? number : 0;
        versions.LocalVersionInfo[UpdateOffer.Bundles] = PatchMgr.ServerVersion;

        string Latest(int kind, string otherwise) => latest.TryGetValue(kind, out var version) ? $"{version}" : otherwise;
    }

    private IEnumerator StartOver()
    {
        // Packs that are still being unpacked would otherwise be downloaded again.
        while (PatchMgr.IsResUnPacking)
            yield return null;
        PatchMgr.CleanUp();
        // The calling pass waits here for the whole new one, including the game's start, so code
        // placed after StartOver in Patch would run late, once for each nested pass.
        yield return StartRoutine(Patch());
    }

    private IEnumerator FinishUpdate()
    {
        if (_hasMiniGame)
            MiniGameManager.Instance.EndGame();
        if (_hasMovie)
            VideoMovieManager.Instance.EndPlay();
        ReportMilestone("resource_update_end");
        Record(PlayerFollowRecordSceneId.Res4UpdateEnd);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.update_res);
        yield return Wait.EndOfFrame;

        DebugTimeMark(7, "dowload patch");
        SetProcess(1);
        SetProcessText(zr.TextHelper.UpgradeSuccess);
        SetProcessRatio("");
        yield return EnterGame();
    }

    private void ShowStep(PatchProgress progress)
    {
        SetProcessText(progress.StepTxt);
        SetProcess(progress.Value);
    }

    /// <summary>Continues if the player agrees; any other answer ends the program.</summary>
    private IEnumerator AskOrQuit(string question, string yes)
    {
        // Without a live message box, Has logs the error and the routine ends without a question,
        // so the caller goes on as after a yes.
        VideoMovieManager.Instance.EndPlay();
        if (Has(_messageBox, "ShowMessageBox:cannot find messagebox"))
            yield return _messageBox!.AskOrQuit(question, yes);
    }

    private static void Record(PlayerFollowRecordSceneId step, string text = "") =>
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(step, text, false);

    private static void ReportMilestone(string name) => BuriedPointHelper.ReportQrtAppsflyerEvnet("custom_loss", name, 1);
}
