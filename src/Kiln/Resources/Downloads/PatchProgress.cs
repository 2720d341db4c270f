using Hearth;

namespace zpatch;

/// <summary>How far something is, in steps.</summary>
public interface IProgress
{
    int Current { get; }

    int Total { get; }

    /// <summary>0 to 1.</summary>
    float Value { get; }

    bool IsFinish { get; }
}

/// <summary>How far the look for updates is, and then the download that came of it.</summary>
[ScriptVisible]
public sealed class PatchProgress : IProgress
{
    private int _current;
    private int _total;

    /// <summary>What is being done, for the player.</summary>
    public string StepTxt { get; set; } = "";

    /// <summary>Why the look for updates failed; empty when it did not.</summary>
    public string Error { get; set; } = "";

    /// <summary>It failed because the disk is full.</summary>
    public bool LacksSpace { get; internal set; }

    /// <summary>The download; none until it is planned.</summary>
    public DL_PatchContext? PatchContext { get; set; }

    public bool HasError => Error.Length > 0;

    public int Current { get => PatchContext?.FinishedList.Count ?? _current; set => _current = value; }

    public int Total
    {
        get => PatchContext is { } patch ? patch.DownloadingSet.Count + patch.FinishedList.Count : _total;
        set => _total = value;
    }

    public float Value => Total < 1 ? 0 : (float)Current / Total;

    public bool IsFinish => PatchContext?.State == EDownloadState.Finished;

    public bool IsReady => PatchContext is not null;

    public bool NeedDownload => PatchContext?.DownloadingSet.Count > 0;

    public long TotalBytesToDownload => PatchContext?.TotalBytesToDownload() ?? 0;

    public long BytesDownloaded => PatchContext?.BytesDownloaded ?? 0;

    /// <returns>False when nothing is planned.</returns>
    public bool Start() => Begin(PatchContext);

    internal void BeginStep(string? text, int total) => (StepTxt, Total, Current) = (text ?? "", total, 0);

    internal static bool Begin(DL_PatchContext? patch)
    {
        if (patch is null)
            return false;
        if (patch.DownloadingSet.Count == 0)
            patch.State = EDownloadState.Finished;
        else if (patch.State == EDownloadState.None)
            patch.State = EDownloadState.Waitting;
        return true;
    }
}

/// <summary>How far the download of one patch is that is fetched when it is needed.</summary>
[ScriptVisible]
public sealed class ExtendPatchProgress : IProgress
{
    public DL_ExtendPatchContext? PatchContext { get; set; }

    public int Current => PatchContext?.FinishedList.Count ?? 0;

    public int Total => PatchContext is { } patch ? patch.DownloadingSet.Count + patch.FinishedList.Count : 0;

    /// <summary>By bytes.</summary>
    public float Value => TotalBytesToDownload > 0 ? Math.Clamp((float)BytesDownloaded / TotalBytesToDownload, 0, 1) : 0;

    public bool IsFinish => PatchContext?.State == EDownloadState.Finished;

    public bool IsReady => PatchContext is not null;

    public bool NeedDownload => PatchContext?.DownloadingSet.Count > 0;

    public long TotalBytesToDownload => PatchContext?.TotalBytesToDownload() ?? 0;

    public long BytesDownloaded => PatchContext?.BytesDownloaded ?? 0;

    public bool Start() => PatchProgress.Begin(PatchContext);
}

/// <summary>Several things as one.</summary>
public sealed class ProgressGroup : IProgress
{
    private readonly List<IProgress> _children = [];

    public int Current => _children.Sum(static child => child.Current);

    public int Total => _children.Sum(static child => child.Total);

    public float Value => Total < 1 ? 0 : (float)Current / Total;

    public bool IsFinish => _children.TrueForAll(static child => child.IsFinish);

    public void AddChild(IProgress progress) => _children.Add(progress);
}
