using System.Collections;
using Hearth;
using zpatch;
using zr;
using zr.ui.wui;

namespace KilnFirstPass;

/// <summary>The download that the game needs to start, with the questions before it and the progress shown to the player.</summary>
public sealed partial class NewInitSceneLoader
{
    private const float Kilobyte = 1024;
    private const float PerKilobyte = 1 / Kilobyte;

    /// <summary>In China, downloads up to this size start without asking, even on mobile data.</summary>
    private const float UnaskedMegabytes = 10;

    /// <summary>Number of update checks repeated without a question, because the server's files had changed.</summary>
    private int _newLooks;

    /// <summary>The last download has ended early because its lists are out of date.</summary>
    private bool _isOutdated;

    private IEnumerator Download(PatchProgress progress)
    {
        Record(PlayerFollowRecordSceneId.Res4UpdateStart);
        var bytes = progress.TotalBytesToDownload;
        var megabytes = bytes * PerKilobyte * PerKilobyte;
        yield return CheckSpace(megabytes);
        // The player's consent applies to the network in use at this moment.
        var network = Application.Device.Reachability;
        yield return AskForDownload(megabytes);

        if (Const.Region == RegionType.KOREA)
            BuriedPointHelper.ReportTapjoyEvnet("resources", "PlayGame");
        ReportMilestone("resource_update_begin");
        progress.Start();
        yield return FollowDownload(progress, bytes, megabytes, network);
    }

    /// <summary>Shows the progress until all files are here or the lists prove outdated. Asks the player if Wi-Fi is lost or a file fails.</summary>
    private IEnumerator FollowDownload(PatchProgress progress, long bytes, float megabytes, Reachability network)
    {
        var milestones = new Queue<(float Share, string Name)>([(0.3f, "resource_update_30per"), (0.6f, "resource_update_60per")]);
        while (!progress.IsFinish)
        {
            var before = network;
            network = Application.Device.Reachability;
            if (before == Reachability.LocalNetwork && network != before)
            {
                PatchMgr.Pause();
                yield return AskOrQuit(zr.TextHelper.NoWifiContinue, zr.TextHelper.ContinueDownload);
                PatchMgr.Resume();
            }
            _isOutdated = PatchMgr.IsOutdated && _newLooks++ < CheckRetries;
            if (_isOutdated)
                yield break;
            if (PatchMgr.FatalError)
            {
                yield return AskOrQuit(
                    PatchMgr.LacksSpace ? zr.TextHelper.InitSceneLackStorage : zr.TextHelper.DownloadException, zr.TextHelper.ContinueDownload);
                _isOutdated = PatchMgr.IsOutdated;
                if (_isOutdated)
                    yield break;
                PatchMgr.Resume();
            }

            ShowDownload(progress.BytesDownloaded, bytes, megabytes);
            var share = bytes < 1 ? 0 : (float)progress.BytesDownloaded / bytes;
            SetProcess(share);
            while (milestones.TryPeek(out var next) && share > next.Share)
                ReportMilestone(milestones.Dequeue().Name);
            yield return null;
        }
    }

    /// <summary>Ends the program, with a message, if the disk has no room for this many megabytes.</summary>
    private IEnumerator CheckSpace(float megabytes)
    {
        var needed = ZPatchConfig.SpaceFor(megabytes);
        if (needed <= PQOSManager.getOSBridge().getStorageFreeSize())
            yield break;
        Record(PlayerFollowRecordSceneId.Res4UpdateFail, zr.TextHelper.InitSceneLackStorage);
        VideoMovieManager.Instance.EndPlay();
        yield return ShowRoutine(zr.TextHelper.InitSceneLackStorage, zr.TextHelper.BtnConfirm);
        yield return MessageBoxUI.Quit();
    }

    private IEnumerator AskForDownload(float megabytes)
    {
        var texts = LocalizeManager.Instance.Localize;
        var isCarrierData = Application.Device.Reachability == Reachability.CarrierData;
        if (Const.Region == RegionType.CHINA)
        {
            if (!isCarrierData || megabytes <= UnaskedMegabytes)
                yield break;
            VideoMovieManager.Instance.EndPlay();
            yield return ShowRoutine(string.Format(zr.TextHelper.UpgradeNoWifiTips, megabytes), zr.TextHelper.BtnContinue);
        }
        else if (IsShowMiniGame() && IsKoreanMiniGamePlatform())
        {
            VideoMovieManager.Instance.EndPlay();
            yield return ShowRoutine(string.Format(texts?.UpgradeWithMiniGameTips ?? "", megabytes), texts?.UpgradeWithMiniGameButton ?? "");
            UIHelper.SetChildrenActiveExclude(_patchUI?.Transform, true, _besideMiniGame);
            if (_hasMiniGame)
                MiniGameManager.Instance.Run();
            SetProcessText(zr.TextHelper.StartUpgrade);
        }
        else if (!AuditManager.Instance.OpenButCanPatch)
        {
            yield return isCarrierData
                ? AskOrQuit(string.Format(texts?.UpgradeNoWifiTips2 ?? "", megabytes), zr.TextHelper.BtnContinue)
                : AskOrQuit(string.Format(texts?.UpgradeWithWifiTips ?? "", megabytes), zr.TextHelper.BtnConfirm);
        }
    }

    private void ShowDownload(long here, long total, float megabytes)
    {
        if (AuditManager.Instance.OpenButCanPatch && !PatchMgr.IsBinPatch)
        {
            SetProcessText(zr.TextHelper.LoadingNotice);
            return;
        }

        // The numbers appear beside the bar; one language has placeholders for them in this text, too.
        SetProcessText(zr.TextHelper.Downloading.Replace(" {0}/{1}", ""));
        var speed = PatchMgr.DownloadSpeedStr;
        SetProcessRatio(megabytes < 1
            ? string.Format(zr.TextHelper.DownloadSizeKb, here / Kilobyte, total / Kilobyte, speed)
            : string.Format(zr.TextHelper.DownloadSizeMb, here / Kilobyte / Kilobyte, megabytes, speed));
    }
}
