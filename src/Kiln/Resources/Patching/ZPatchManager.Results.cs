using Hearth;
using Kiln;

namespace zpatch;

/// <summary>Puts downloaded files in their place, tries failed ones again, and stops when that does not help.</summary>
public sealed partial class ZPatchManager
{
    /// <summary>More than this many serious failures in a few seconds stop all downloads.</summary>
    private const float MostFatalErrors = 5;

    /// <summary>A file failing this often in a row also stops all downloads.</summary>
    private const int MostFailures = 4;

    /// <summary>So many mismatches in a row mean that the lists are outdated. A single one may be caused by the connection.</summary>
    private const int MostMismatches = 2;

    private float _fatalErrors;

    /// <summary>Another attempt will not help, so all downloads are about to stop.</summary>
    private bool _isHopeless;

    /// <summary>Downloads have stopped because of failures; <see cref="Resume"/> tries again.</summary>
    public bool FatalError { get; private set; }

    /// <summary>The downloads have stopped because the disk is full.</summary>
    public bool LacksSpace { get; private set; }

    /// <summary>The server's files do not match its lists: the lists have changed meanwhile.</summary>
    public bool IsOutdated { get; private set; }

    /// <summary>Stops all downloads if another attempt will not help, or if too much has failed within a few seconds.</summary>
    private void StopIfHopeless()
    {
        _fatalErrors = Math.Max(0, _fatalErrors - Application.Clock.UnscaledDelta);
        if ((_isHopeless || _fatalErrors > MostFatalErrors) && !FatalError)
        {
            Pause();
            FatalError = true;
        }
    }

    /// <summary>Checks a downloaded file again. If it differs, it is deleted, and the download counts as a fatal failure.</summary>
    internal bool CheckFileMatch(DL_BundleContext file, FileAlgorithm algorithm)
    {
        var check = new http.Request
        {
            SavePath = file.DownloadFullPath,
            FileAlgorithm = algorithm,
            FileMd5 = file.FileMd5,
            FileCRC = file.FileCRC,
            ResumeSize = file.FileSizeInBytes,
        };
        if (check.CheckFileMatch())
            return true;
        FailDownload(file, "Check file match failed!", isFatal: true);
        return false;
    }

    private void FinishDownload(DL_BundleContext file)
    {
        var request = file.HttpRequest!;
        if (request.Error.Length > 0)
        {
            file.Mismatches = request.IsMismatch ? file.Mismatches + 1 : 0;
            IsOutdated |= file.Mismatches >= MostMismatches;
            var isFurther = IsFurtherThanBefore(file);
            FailDownload(file, request.Error, request.IsFatal, request.LacksSpace, request.HasGotOn && isFurther);
        }
        else if (TryMoveIntoPlace(file))
            Complete(file);
    }

    /// <summary>False for a download that had to start over near the end of the file, and only grows back.</summary>
    private static bool IsFurtherThanBefore(DL_BundleContext file)
    {
        var length = CalcLen(file.DownloadFullPath);
        var isFurther = length > file.Reached;
        if (isFurther || length == 0)
            file.Reached = length;
        return isFurther;
    }

    private bool TryMoveIntoPlace(DL_BundleContext file)
    {
        if (Move(file.DownloadFullPath, file.FullPath) is not { } failure)
            return true;
        FailDownload(file, failure);
        return false;
    }

    /// <returns>Why the file could not be moved, for instance because another program is reading it; null on success.</returns>
    private static string? Move(string from, string to)
    {
        try
        {
            SafeFile.Replace(from, to);
            return null;
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"Download File Rename ({Path.GetFileName(to)}) Error! Msg = {failure.Message}");
            return failure.Message;
        }
    }

    /// <summary>Records a file that is in its final place, or begins to unpack it if it is a pack.</summary>
    private void Complete(DL_BundleContext file)
    {
        if (file.IsPack)
        {
            Unpack(file);
            return;
        }
        file.Failures = 0;
        AddDownloadedFile(file.FileName, file.FileMd5);
        file.State = EDownloadState.Finished;
    }

    /// <summary>Makes the file wait longer after each failure, and stops everything if waiting does not help.</summary>
    /// <param name="file">The file, which is queued again.</param>
    /// <param name="reason">For the log and the operator.</param>
    /// <param name="isFatal">The server does not have the file, or cannot be reached.</param>
    /// <param name="lacksSpace">The disk is full.</param>
    /// <param name="hasGotOn">The file has grown beyond its greatest length, so only the connection has failed.</param>
    private void FailDownload(DL_BundleContext file, string reason, bool isFatal = false, bool lacksSpace = false, bool hasGotOn = false)
    {
        var message = $"Download File ({file.FileName}) Error! ({reason})";
        Log.OutsideError(message);
        AssemblyBridge.Instance.ComponentEmployer?.PostResDownloadFailPlayerFollowRecord(message);
        file.Failures = hasGotOn ? 0 : file.Failures + 1;
        file.NotBefore = Application.Clock.UnscaledTime + RetryDelay.After(file.Failures);
        LacksSpace |= lacksSpace;
        _isHopeless |= lacksSpace || file.Failures >= MostFailures;
        if (isFatal)
        {
            _fatalErrors++;
            Log.OutsideError($"Download File ({file.FileName}) Fatal Error!");
        }
        file.State = isFatal ? EDownloadState.Fatal : EDownloadState.Retry;
        PushDownloadRequest(file);
    }

    private void ForgetFailures()
    {
        IsPause = FatalError = LacksSpace = IsOutdated = _isHopeless = false;
        _fatalErrors = 0;
    }
}
