namespace zpatch;

/// <summary>State of a file's or patch's download.</summary>
public enum EDownloadState : byte
{
    None = 0,

    /// <summary>Waiting in the queue.</summary>
    Waitting = 1,
    Downloading = 2,

    /// <summary>Failed, and will be tried again.</summary>
    Retry = 3,
    Finished = 4,

    /// <summary>Failed in a way that another attempt is unlikely to solve.</summary>
    Fatal = 5,
}
