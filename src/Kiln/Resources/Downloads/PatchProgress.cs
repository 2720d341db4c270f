using Hearth;

namespace zpatch;

/// <summary>Progress of a task, in steps.</summary>
public interface IProgress
{
    int Current { get; }

    int Total { get; }

    /// <summary>Progress from 0 to 1.</summary>
    float Value { get; }

    bool IsFinish { get; }
}

/// <summary>Progress of the update check, and then of the resulting download.</summary>
[ScriptVisible]
public sealed class PatchProgress : IProgress
{
    private int _current;
    private int _total;

    /// <summary>Description of the current step, for the player.</summary>
    public string StepTxt { get; set; } = "";

    /// <summary>Why the update check failed; empty if it did not.</summary>
    public string Error { get; set; } = "";

    /// <summary>The check failed because the disk is full.</summary>
    public bool LacksSpace { get; internal set; }

    /// <summary>The download; null until it is planned.</summary>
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

    /// <returns>False if nothing is planned.</returns>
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

/// <summary>Progress of downloading a single patch on demand.</summary>
[ScriptVisible]
public sealed class ExtendPatchProgress : IProgress
{
    public DL_ExtendPatchContext? PatchContext { get; set; }

    public int Current => PatchContext?.FinishedList.Count ?? 0;

    public int Total => PatchContext is { } patch ? patch.DownloadingSet.Count + patch.FinishedList.Count : 0;

    /// <summary>Share of the bytes downloaded.</summary>
    public float Value => TotalBytesToDownload > 0 ? Math.Clamp((float)BytesDownloaded / TotalBytesToDownload, 0, 1) : 0;

    public bool IsFinish => PatchContext?.State == EDownloadState.Finished;

    public bool IsReady => PatchContext is not null;

    public bool NeedDownload => PatchContext?.DownloadingSet.Count > 0;

    public long TotalBytesToDownload => PatchContext?.TotalBytesToDownload() ?? 0;

    public long BytesDownloaded => PatchContext?.BytesDownloaded ?? 0;

    public bool Start() => PatchProgress.Begin(PatchContext);
}

/// <summary>Adds up the progress of several tasks.</summary>
public sealed class ProgressGroup : IProgress
{
    private readonly List<IProgress> _children = [];

    public int Current => _children.Sum(static child => child.Current);

    public int Total => _children.Sum(static child => child.Total);

    public float Value => Total < 1 ? 0 : (float)Current / Total;

    public bool IsFinish => _children.TrueForAll(static child => child.IsFinish);

    public void AddChild(IProgress progress) => _children.Add(progress);
}
