using System.Collections.Concurrent;
using System.Globalization;
using Hearth;
using Kiln;

namespace zpatch;

/// <summary>Runs the downloads: a queue of files, and a pool of active ones.</summary>
public sealed partial class ZPatchManager
{
    private const int MostConnections = 8;

    /// <summary>More than this many serious failures in a few seconds stop all downloads.</summary>
    private const float MostFatalErrors = 5;

    /// <summary>A file failing this often in a row also stops all downloads.</summary>
    private const int MostFailures = 4;

    /// <summary>So many mismatches in a row mean that the lists are outdated. A single one may be caused by the connection.</summary>
    private const int MostMismatches = 2;

    /// <summary>A partial file that lacks no more bytes than this is either complete or starts anew.</summary>
    private const int NearlyComplete = 5119;

    private const float Kilobyte = 1024;

    private readonly List<DL_BundleContext> _queue = [];

    /// <summary>Twice the number of connections: waiting downloads start as soon as another one ends.</summary>
    private readonly SimplePool<DL_BundleContext> _pool = new(2 * MostConnections);
    private readonly ConcurrentQueue<http.Request> _ready = new();
    private readonly DownloadSpeedCalclator _speed = new();
    private float _fatalErrors;

    /// <summary>Another attempt will not help, so all downloads are about to stop.</summary>
    private bool _isHopeless;

    public bool IsPause { get; private set; }

    /// <summary>Downloads have stopped because of failures; <see cref="Resume"/> tries again.</summary>
    public bool FatalError { get; private set; }

    /// <summary>The downloads have stopped because the disk is full.</summary>
    public bool LacksSpace { get; private set; }

    /// <summary>The server's files do not match its lists: the lists have changed meanwhile.</summary>
    public bool IsOutdated { get; private set; }

    public int MaxConnectionLimit
    {
        get => _pool.MaxElem / 2;
        set
        {
            if (value == MaxConnectionLimit)
                return;
            _pool.MaxElem = 2 * value;
            http.Proxy.Instance.Connections = value;
        }
    }

    /// <summary>Always unlimited: callers set it, but the value is not kept.</summary>
    public int LimitBytesPerSec
    {
        get => 0;
        set { }
    }

    public float BytesDownloadedPerSec => _speed.BytesDownloadedPerSec;

    public string DownloadSpeedStr => BytesDownloadedPerSec switch
    {
        > Kilobyte * Kilobyte => string.Create(CultureInfo.InvariantCulture, $"{BytesDownloadedPerSec / Kilobyte / Kilobyte:0.00}Mb/s"),
        > Kilobyte => string.Create(CultureInfo.InvariantCulture, $"{BytesDownloadedPerSec / Kilobyte:0.00}Kb/s"),
        > 0 => string.Create(CultureInfo.InvariantCulture, $"{BytesDownloadedPerSec:G7}b/s"),
        _ => "0b/s",
    };

    public void PushDownloadRequest(DL_BundleContext file)
    {
        file.State = EDownloadState.Waitting;
        _queue.Add(file);
    }

    /// <summary>Partial files are kept, so that their downloads can continue.</summary>
    public void Pause()
    {
        if (IsPause)
            return;
        IsPause = true;
        var running = _pool.ToArray();
        StopDownloads();
        foreach (var file in running)
            PushDownloadRequest(file);
    }

    public void Resume()
    {
        if (!IsPause)
            return;
        ForgetFailures();
        foreach (var file in _queue)
            (file.Failures, file.NotBefore, file.Reached) = (0, 0, 0);
    }

    private void UpdateDownloads()
    {
        _speed.Update(_pool, Application.Clock.UnscaledDelta);
        for (var i = _pool.Count - 1; i >= 0; i--)
        {
            var file = _pool[i];
            if (!file.HttpRequest!.IsDone)
                continue;
            _pool.RemoveAt(i);
            _speed.Forget(file);
            FinishDownload(file);
        }

        _fatalErrors = Math.Max(0, _fatalErrors - Application.Clock.UnscaledDelta);
        if ((_isHopeless || _fatalErrors > MostFatalErrors) && !FatalError)
        {
            Pause();
            FatalError = true;
        }
        QueueRequestedPatches();
        if (!IsPause)
            StartDownloads();
    }

    private void QueueRequestedPatches()
    {
        foreach (var patch in _contexts.Values)
        {
            if (patch.State != EDownloadState.Waitting)
                continue;
            foreach (var file in patch.DownloadingSet.Where(static file => file.State == EDownloadState.None).ToArray())
                PushDownloadRequest(file);
            patch.State = EDownloadState.Downloading;
        }
    }

    private void StartDownloads()
    {
        var now = Application.Clock.UnscaledTime;
        for (var i = 0; i < _queue.Count && !_pool.IsFull; i++)
        {
            var file = _queue[i];
            if (file.NotBefore > now)
                continue;
            _queue.RemoveAt(i--);
            Prepare(file);
            _pool.Add(file);
        }
        for (var running = CountRunning(); running < MaxConnectionLimit && !_ready.IsEmpty; running++)
            StartNext();
    }

    private int CountRunning()
    {
        var running = 0;
        foreach (var file in _pool)
            running += file.HttpRequest!.IsRunning ? 1 : 0;
        return running;
    }

    /// <summary>Starts the next download. A request that ends calls this, too, so that its connection need not wait for the next frame.</summary>
    private void StartNext()
    {
        if (_ready.TryDequeue(out var next))
            next.ExecuteUnlessCancelled();
    }

    private void Prepare(DL_BundleContext file)
    {
        file.State = EDownloadState.Downloading;
        var here = CalcLen(file.DownloadFullPath);
        var lacking = file.FileSizeInBytes - here;
        var request = file.HttpRequest ??= new http.Request();
        request.Reset();
        request.Url = $"{(IsFromPackServer(file) ? _packServerUrl : _serverUrl)}/{file.FileName}";
        request.SavePath = file.DownloadFullPath;
        request.FileAlgorithm = (IsFromPackServer(file) ? BinConfig?.fileAlgorithm : BundleConfig?.fileAlgorithm) ?? FileAlgorithm.CRC_32;
        request.FileMd5 = file.FileMd5;
        request.FileCRC = file.FileCRC;
        request.MayBeWhole = here > 0 && lacking is >= 0 and <= NearlyComplete;
        request.ResumeSize = lacking <= NearlyComplete || request.Url.StartsWith("file://", StringComparison.Ordinal) ? 0 : here;
        request.MostBytes = file.FileSizeInBytes;
        request.KeepsPartial = true;
        request.Ending = StartNext;
        _ready.Enqueue(request);
    }

    /// <summary>Whether the pack server has the file: it has all packs, and everything else in the pack list.</summary>
    private bool IsFromPackServer(DL_BundleContext file) => file.IsPack || _packFiles.Contains(file.FileName);

    /// <summary>Gives each download its share of the limit.</summary>
    internal void AdjustDownloadSpeed()
    {
        foreach (var file in _pool)
            file.HttpRequest?.MaxBytesPerSec = LimitBytesPerSec / _pool.MaxElem;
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

    private void StopDownloads()
    {
        _ready.Clear();
        foreach (var file in _pool)
        {
            file.HttpRequest?.CancelDownload();
            _speed.Forget(file);
        }
        _pool.Clear();
    }
}
