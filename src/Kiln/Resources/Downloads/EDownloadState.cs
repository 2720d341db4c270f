namespace zpatch;

/// <summary>Where the download of a file or patch stands.</summary>
public enum EDownloadState : byte
{
    None = 0,

    /// <summary>In the queue.</summary>
    Waitting = 1,
    Downloading = 2,

    /// <summary>Failed, and to be tried again.</summary>
    Retry = 3,
    Finished = 4,

    /// <summary>Failed in a way that another try hardly mends.</summary>
    Fatal = 5,
}
