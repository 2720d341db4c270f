namespace zpatch;

/// <summary>The missing files of one patch, or of several patches together.</summary>
/// <remarks>A pack counts as finished once its files are unpacked.</remarks>
public class DL_PatchContext(int patchId)
{
    private EDownloadState _state;

    /// <summary>0 is the base patch, -1 stands for several patches together.</summary>
    public int PatchId => patchId;

    /// <summary>Files not finished yet.</summary>
    public HashSet<DL_BundleContext> DownloadingSet { get; } = [];

    /// <summary>Finished files, in order of completion.</summary>
    public List<DL_BundleContext> FinishedList { get; } = [];

    /// <summary>Patches that this one depends on.</summary>
    public List<DL_PatchContext> DependenciesList { get; } = [];

    public event Action<DL_PatchContext>? onStateChanged;

    /// <summary>Raised once, when <see cref="IsAllFinished"/> becomes true.</summary>
    public event Action<DL_PatchContext>? onAllFinished;

    public bool IsAllFinished { get; private set; }

    public EDownloadState State
    {
        get => _state;
        set
        {
            if (_state == value)
                return;
            _state = value;
            if (value == EDownloadState.Finished)
            {
                GameDebug.Log($"Patch ({PatchId}) self finished!");
                CheckAllFinished();
            }
            onStateChanged?.Invoke(this);
        }
    }

    public long BytesDownloaded
    {
        get
        {
            var bytes = FinishedBytes;
            foreach (var file in DownloadingSet)
            {
                if (file.HttpRequest is { } request)
                    bytes += request.BytesDownloaded + request.ResumeSize;
            }
            return bytes;
        }
    }

    protected long FinishedBytes { get; set; }

    /// <summary>Counts each file once, even if several patches need it.</summary>
    public virtual long TotalBytesToDownload() => DependenciesList.Count == 0
        ? DownloadingSet.Sum(static file => file.FileSizeInBytes)
        : DependenciesList.SelectMany(static patch => patch.DownloadingSet).Union(DownloadingSet).Sum(static file => file.FileSizeInBytes);

    public virtual void AddBundleContext(DL_BundleContext file)
    {
        if (file.State != EDownloadState.Finished && DownloadingSet.Add(file))
            file.onStateChanged += OnBundleStateChanged;
    }

    /// <summary>Adds the missing files of another patch.</summary>
    public virtual void Merge(DL_PatchContext other)
    {
        foreach (var file in other.DownloadingSet)
            AddBundleContext(file);
    }

    public virtual void AddDependency(DL_PatchContext patch)
    {
        DependenciesList.Add(patch);
        patch.onStateChanged += OnDepPatchStateChanged;
    }

    public void CheckSelfFinished()
    {
        if (DownloadingSet.Count == 0)
            State = EDownloadState.Finished;
    }

    /// <summary>Whether no pack is being unpacked or waiting for it, for any patch.</summary>
    public bool IsAllResUnPackersFinished() => !ZPatchManager.Instance.IsResUnPacking;

    protected virtual void CheckAllFinished()
    {
        if (DependenciesList.TrueForAll(static patch => patch.State == EDownloadState.Finished))
            ReportAllFinished();
    }

    protected void ReportAllFinished()
    {
        if (IsAllFinished || State != EDownloadState.Finished)
            return;
        IsAllFinished = true;
        GameDebug.Log($"Patch ({PatchId}) all finished!");
        onAllFinished?.Invoke(this);
    }

    protected virtual void OnDepPatchStateChanged(DL_PatchContext patch)
    {
        if (patch.State == EDownloadState.Finished)
            CheckAllFinished();
    }

    protected virtual void OnBundleStateChanged(DL_BundleContext file, EDownloadState state)
    {
        if (state != EDownloadState.Finished || !DownloadingSet.Remove(file))
            return;
        file.onStateChanged -= OnBundleStateChanged;
        if (file.HttpRequest is not null)
            FinishedBytes += file.FileSizeInBytes;
        FinishedList.Add(file);
        CheckSelfFinished();
    }
}

/// <summary>One patch whose size includes files already on the device.</summary>
public sealed class DL_ExtendPatchContext(int patchId) : DL_PatchContext(patchId)
{
    /// <summary>Counts a file that was already on the device.</summary>
    public void AddFinishedBundle(long bytes) => FinishedBytes += bytes;

    public override long TotalBytesToDownload() => FinishedBytes + DownloadingSet.Sum(static file => file.FileSizeInBytes);

    public override void AddBundleContext(DL_BundleContext file)
    {
        base.AddBundleContext(file);
        if (file.State == EDownloadState.Finished)
            FinishedBytes += file.FileSizeInBytes;
    }

    /// <summary>Only the patch's own files need to be finished.</summary>
    protected override void CheckAllFinished() => ReportAllFinished();
}
