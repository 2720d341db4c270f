namespace zpatch;

/// <summary>How far a download of one or more patches is.</summary>
public partial class PatchProgress
{
    public long TotalBytesToDownload { get; protected set; }

    public long BytesDownloaded { get; protected set; }

    public bool IsFinish { get; protected set; }

    public void Start()
    {
    }
}
