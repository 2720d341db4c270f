namespace zpatch;

/// <summary>One file to download.</summary>
public sealed class DL_BundleContext
{
    private EDownloadState _state;

    /// <summary>Name on the server, and in the record of downloaded files.</summary>
    public required string FileName { get; init; }

    public required string FileMd5 { get; init; }

    public required string FileCRC { get; init; }

    public required long FileSizeInBytes { get; init; }

    /// <summary>Final path of the complete file.</summary>
    public required string FullPath { get; init; }

    /// <summary>Path of the file while it is being downloaded.</summary>
    public required string DownloadFullPath { get; init; }

    /// <summary>The latest attempt; null before the first.</summary>
    public http.Request? HttpRequest { get; set; }

    public event Action<DL_BundleContext, EDownloadState>? onStateChanged;

    /// <summary>The file is a pack of other files, unpacked after the download.</summary>
    public bool IsPack => FileName.EndsWith(".bin", StringComparison.Ordinal);

    /// <summary>Number of attempts in a row that failed without progress.</summary>
    internal int Failures { get; set; }

    /// <summary>Greatest length that the partial file has had since the download last started anew.</summary>
    internal long Reached { get; set; }

    /// <summary>How often in a row the server had different content, or no file.</summary>
    internal int Mismatches { get; set; }

    /// <summary>Earliest time of the next attempt, in seconds since the program started.</summary>
    internal float NotBefore { get; set; }

    public EDownloadState State
    {
        get => _state;
        set
        {
            if (_state == value)
                return;
            _state = value;
            onStateChanged?.Invoke(this, value);
        }
    }
}
