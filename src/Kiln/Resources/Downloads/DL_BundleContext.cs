namespace zpatch;

/// <summary>One file to download.</summary>
public sealed class DL_BundleContext
{
    private EDownloadState _state;

    /// <summary>On the server, and in the record of downloaded files.</summary>
    public required string FileName { get; init; }

    public required string FileMd5 { get; init; }

    public required string FileCRC { get; init; }

    public required long FileSizeInBytes { get; init; }

    /// <summary>Where it goes when it is complete.</summary>
    public required string FullPath { get; init; }

    /// <summary>Where it arrives.</summary>
    public required string DownloadFullPath { get; init; }

    /// <summary>The latest attempt; none before the first.</summary>
    public http.Request? HttpRequest { get; set; }

    public event Action<DL_BundleContext, EDownloadState>? onStateChanged;

    /// <summary>A pack of other files, which is unpacked once it is here.</summary>
    public bool IsPack => FileName.EndsWith(".bin", StringComparison.Ordinal);

    /// <summary>Attempts that have failed in a row.</summary>
    internal int Failures { get; set; }

    /// <summary>How often in a row the server had another content, or none.</summary>
    internal int Mismatches { get; set; }

    /// <summary>Time of the next attempt, in seconds since the start of the program.</summary>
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
