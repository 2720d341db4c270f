using System.Collections.Concurrent;
using System.Globalization;
using Hearth;

namespace zpatch;

/// <summary>Runs the downloads: a queue of files, and a pool of active ones.</summary>
public sealed partial class ZPatchManager
{
    private const int MostConnections = 8;

    /// <summary>A partial file that lacks no more bytes than this is either complete or starts anew.</summary>
    private const int NearlyComplete = 5119;

    private const float Kilobyte = 1024;

    private readonly List<DL_BundleContext> _queue = [];

    /// <summary>Twice the number of connections: waiting downloads start as soon as another one ends.</summary>
    private readonly SimplePool<DL_BundleContext> _pool = new(2 * MostConnections);
    private readonly ConcurrentQueue<http.Request> _ready = new();
    private readonly DownloadSpeedCalclator _speed = new();

    public bool IsPause { get; private set; }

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

        StopIfHopeless();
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
