/*
 * FinishPacks unpacks the downloaded packs, judges success by whether a .bin file is left, and
 * passes on to StartOver for another check. UnpackBinPatch gives the work to background threads
 * and follows them frame by frame through the shared CopyProgress. FetchAgain makes the manager
 * forget the packs left over, so that the next pass downloads them again.
 */
using System.Collections;
using System.Globalization;
using zpatch;
using zr;

namespace KilnFirstPass;

/// <summary>The end of an update with packs: unpacks them and restarts the update check.</summary>
public sealed partial class NewInitSceneLoader
{
    private const int UnpackRetries = 3;

    /// <summary>
    /// Counts failed rounds across passes of Patch, so it cannot be a local variable. Rounds one to
    /// three go straight to a new download; the fourth asks the player first and resets the count.
    /// </summary>
    private int _failedUnpacks;

    private IEnumerator FinishPacks(PatchProgress progress)
    {
        yield return UnpackBinPatch();
        // The workers run with DeletePackage, so a pack still present counts as not unpacked. That
        // includes an unreadable size record, where UnpackBinPatch leaves without starting a
        // worker.
        var left = FindPacks();
        if (left.Length == 0)
        {
            yield return PatchMgr.UpdateDLFileRoutine(progress);
            PatchMgr.IsBinPatch = false;
        }
        else
        {
            yield return FetchAgain(left);
        }
        yield return StartOver();
    }

    /// <summary>A pack that cannot be unpacked is damaged, so it is downloaded again.</summary>
    private IEnumerator FetchAgain(string[] packs)
    {
        GameDebug.LogError("unpack fail");
        foreach (var pack in packs)
            PatchMgr.ForgetFile(pack);
        if (++_failedUnpacks <= UnpackRetries)
            yield break;
        _failedUnpacks = 0;
        yield return AskOrQuit(zr.TextHelper.DownloadException, zr.TextHelper.BtnRetry);
    }

    /// <summary>Unpacks all packs in the player's data folder, half of them in each of two threads.</summary>
    public IEnumerator UnpackBinPatch()
    {
        var packs = FindPacks();
        if (packs.Length == 0)
            yield break;
        SetProcessText(zr.TextHelper.InitSceneFirstRunTips);
        var target = CommonTool.WipeFileSprit(Const.BUNDLE_FILE_FOLDER_DISK);
        Directory.CreateDirectory(target);
        if (ReadInstalledSize() is not var (files, bytes))
            yield break;
        yield return CheckSpace(bytes / Kilobyte / Kilobyte);

        // Must be zero before a thread starts, since the loop below waits until Stage reaches the
        // number of workers. One pack splits into 0 and 1, giving one worker; three split into 1
        // and 2, giving two.
        CopyProgress.Stage = 0;
        var workers = 0;
        foreach (var half in new[] { packs[..(packs.Length / 2)], packs[(packs.Length / 2)..] })
        {
            if (half.Length == 0)
                continue;
            workers++;
            var worker = new ResCopying { SrcFolder = Const.persistentDataPath, TargetFolder = target, UnPackList = [.. half], DeletePackage = true };
            new Thread(worker.Start) { IsBackground = true, Name = "Unpacking" }.Start();
        }
        while (CopyProgress.Stage < workers)
        {
            SetProcess(files > 0 ? (float)CopyProgress.Progress / files : 1);
            SetProcessRatio($"{CopyProgress.Progress}/{files}");
            yield return null;
        }
    }

    private static string[] FindPacks() =>
        Directory.EnumerateFiles(Const.persistentDataPath, "*.bin").Select(static file => Path.GetFileName(file)).ToArray();

    /// <summary>Number of files in the installed packs, and their bytes; null if their record cannot be read.</summary>
    private static (long Files, long Bytes)? ReadInstalledSize()
    {
        try
        {
            // A record "120,3145728" gives 120 files and 3145728 bytes, which CheckSpace receives
            // as 3 megabytes. With fewer than two fields both are 0; a field that is no number
            // throws and leads to null.
            using var file = new BinaryReader(File.OpenRead(Const.persistentDataPath + "/install_dl_res.data"));
            var numbers = file.ReadString().Split(',');
            return numbers.Length < 2
                ? (0, 0)
                : (long.Parse(numbers[0], CultureInfo.InvariantCulture), long.Parse(numbers[1], CultureInfo.InvariantCulture));
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"read (install_dl_res.data) from apk failed! Error = {failure.Message}");
            return null;
        }
    }
}
