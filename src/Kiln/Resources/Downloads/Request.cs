using System.Net;
using Kiln.Protocol;
using zr;
using Task = System.Threading.Tasks.Task;

namespace zpatch.http;

/// <summary>Downloads one file in the background, continuing where an earlier run stopped, and checks it.</summary>
/// <remarks>
/// The owner sets it up, starts it and checks <see cref="IsDone"/> every frame; the other results are valid once that is true.
/// </remarks>
public sealed partial class Request
{
    private readonly Lock _starting = new();
    private CancellationTokenSource _stop = new();
    private Task? _run;
    private bool _isCancelled;
    private volatile bool _isRunning;
    private volatile bool _isDone;
    private long _bytesDownloaded;

    /// <summary>For the caller's own use.</summary>
    public int Id { get; set; }

    /// <summary>Starts with "http://", "https://" or "file://".</summary>
    public string Url { get; set; } = "";

    public string SavePath { get; set; } = "";

    /// <summary>Number of bytes already in the file; 0 starts from the beginning.</summary>
    public long ResumeSize { get; set; }

    /// <summary>Speed limit; 0 or less for none.</summary>
    public long MaxBytesPerSec { get; set; }

    /// <summary>Announced length of the whole file; a longer one is abandoned. 0 if unknown.</summary>
    public long MostBytes { get; set; }

    public FileAlgorithm FileAlgorithm = FileAlgorithm.CRC_32;

    /// <summary>The expected digest, in lower-case hex.</summary>
    public string FileMd5 = "";
    public string FileCRC = "";

    /// <summary>Keeps a partial file if the run is stopped or the connection lost, so that the next run can continue.</summary>
    public bool KeepsPartial { get; set; }

    /// <summary>The file may already be complete, which is checked first.</summary>
    internal bool MayBeWhole { get; set; }

    /// <summary>Bytes downloaded in this run.</summary>
    public long BytesDownloaded
    {
        get => Interlocked.Read(ref _bytesDownloaded);
        set => Interlocked.Exchange(ref _bytesDownloaded, value);
    }

    /// <summary>Length announced by the server for this run; -1 if none.</summary>
    public long ContentLength { get; private set; }

    /// <summary>Empty if the file has arrived and passed its check.</summary>
    public string Error { get; private set; } = "";

    /// <summary>The server does not have the file, or cannot be reached at all.</summary>
    public bool IsFatal { get; private set; }

    /// <summary>The server's file differs from the announced one, or no longer exists.</summary>
    public bool IsMismatch { get; private set; }

    /// <summary>The disk is full.</summary>
    public bool LacksSpace { get; private set; }

    /// <summary>The run has failed after the file has grown. Growth at a crawl does not count.</summary>
    public bool HasGotOn { get; private set; }

    public bool IsDone => _isDone;

    public ERequestThreadState ReqThreadState { get; private set; }

    internal bool IsRunning => _isRunning;

    /// <summary>Called on the run's own thread just before it counts as done.</summary>
    internal Action? Ending { get; set; }

    /// <summary>Starts the download; does nothing while it is running.</summary>
    public void ExecuteDownload()
    {
        lock (_starting)
        {
            _isCancelled = false;
            Start();
        }
    }

    /// <summary>Starts the download, unless it has been cancelled. For other threads, whose calls may come too late.</summary>
    internal void ExecuteUnlessCancelled()
    {
        lock (_starting)
        {
            if (!_isCancelled)
                Start();
        }
    }

    /// <summary>Stops the run and waits for its end.</summary>
    public void CancelDownload()
    {
        lock (_starting)
        {
            _isCancelled = true;
            if (_run is null)
                return;
            _stop.Cancel();
        }
        _run.Wait();
        _run = null;
        _stop = new CancellationTokenSource();
    }

    /// <summary>Prepares the request for another file. The expected digests stay.</summary>
    public void Reset()
    {
        CancelDownload();
        Url = SavePath = Error = "";
        ResumeSize = MaxBytesPerSec = MostBytes = BytesDownloaded = ContentLength = 0;
        IsFatal = IsMismatch = KeepsPartial = MayBeWhole = _isDone = _isCancelled = false;
    }

    private void Start()
    {
        if (_run is { IsCompleted: false })
            return;
        _isDone = false;
        _isRunning = true;
        Error = "";
        IsFatal = IsMismatch = LacksSpace = HasGotOn = false;
        var stop = _stop.Token;
        _run = Task.Run(() => Run(stop));
    }

    private async Task Run(CancellationToken stop)
    {
        if (!MayBeWhole || ZPatchManager.DigestOf(SavePath) != FileMd5)
            await Download(stop);
        Ending?.Invoke();
        _isRunning = false;
        _isDone = true;
    }

    private async Task Download(CancellationToken stop)
    {
        var before = ZPatchManager.CalcLen(SavePath);
        var isWhole = false;
        try
        {
            await Transfer(stop);
            isWhole = true;
            if (BytesDownloaded == 0)
                Error = "WebStream Read Failed!";
        }
        catch (Exception failure)
        {
            Error = Describe(failure, stop);
            IsFatal = IsBeyondRetry(failure);
            IsMismatch = failure is InvalidDataException or HttpRequestException { StatusCode: HttpStatusCode.NotFound };
            LacksSpace = FullDisk.Caused(failure);

            // A server that sends almost nothing would otherwise keep the player waiting forever.
            HasGotOn = failure is not TimeoutException && ZPatchManager.CalcLen(SavePath) > before;
        }
        if (isWhole || !KeepsPartial)
            Check();
    }

    private void Check()
    {
        try
        {
            if (CheckFileMatch())
                return;
            Error = "Check file match failed!";
            IsMismatch = true;
        }
        catch (Exception failure)
        {
            Error = $"Check file match ({SavePath}) Error! Msg = {failure.Message}";
            Hearth.Log.OutsideError(Error);
        }
    }

    /// <summary>Whether the file has the announced content; if not, deletes it.</summary>
    public bool CheckFileMatch()
    {
        var (kind, found, expected) = FileAlgorithm switch
        {
            FileAlgorithm.CRC_32 => ("Crc", CrcUtil.CalcCRC(SavePath), FileCRC),
            FileAlgorithm.MD5 => ("Md5", HashHelper.ComputeMD5(SavePath), FileMd5),
            _ => ("Size", $"{ZPatchManager.CalcLen(SavePath)}", $"{ResumeSize + BytesDownloaded}"),
        };
        if (found == expected)
            return true;
        File.Delete(SavePath);
        Hearth.Log.OutsideError($"Download File ({SavePath}) Error! File {kind}({found}) != {expected}");
        return false;
    }

    private static TimeSpan Silence => TimeSpan.FromSeconds(KilnSettings.Current.Session.DownloadSilenceSeconds);
}
