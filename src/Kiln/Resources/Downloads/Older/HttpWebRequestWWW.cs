using Hearth;

namespace zpatch;

/// <summary>A routine's wait for one file from the web; an earlier way that the present start does not use.</summary>
public sealed class HttpWebRequestWWW : CustomWait, IDisposable
{
    private readonly http.Request _request;

    /// <param name="url">Where the file is.</param>
    /// <param name="savePath">Where it goes.</param>
    /// <param name="resumeSize">Not used.</param>
    /// <param name="limit">Not used.</param>
    public HttpWebRequestWWW(string url, string savePath, long resumeSize, long limit)
    {
        _request = new http.Request { Url = url, SavePath = savePath, FileAlgorithm = FileAlgorithm.SHA1 };
        _request.ExecuteDownload();
    }

    public bool isDone => _request.IsDone;

    /// <summary>Empty when the file has come.</summary>
    public string error => _request.Error;

    public int bytesDownloaded => (int)_request.BytesDownloaded;

    public float progress => _request.ContentLength > 0 ? (float)_request.BytesDownloaded / _request.ContentLength : isDone ? 1 : 0;

    /// <summary>For the caller's own use.</summary>
    public int ResponseCode { get; set; }

    public bool keepWaiting => !isDone;

    public override bool KeepWaiting => keepWaiting;

    public void Dispose() => _request.CancelDownload();
}
