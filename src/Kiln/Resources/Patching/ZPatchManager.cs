using System.Collections;
using zr;

namespace zpatch;

/// <summary>Keeps the resources on the device up to date, and knows which are there.</summary>
public partial class ZPatchManager : Singleton<ZPatchManager>
{
    public event Action<int>? onPatchFinished;

    /// <summary>Bundles that do not open are fetched again.</summary>
    public bool IsAutoFix { get; set; }

    public bool FatalError { get; protected set; }

    public void DownloadBundle(string asset_path)
    {
    }

    public long LimitBytesPerSec { get; set; }

    public string DownloadSpeedStr => "";

    public void OverrideServerUrl(string url)
    {
    }

    public int GetDownloadPatchId() => 10000;

    public bool IsAssetDownloaded(string path, out int patch_id)
    {
        patch_id = 0;
        return true;
    }

    public bool IsPatchDownloaded(int patch_id) => true;

    public PatchContext? GetExtendPatchProgress(int patch_id) => null;

    public PatchProgress CreatePatchProcess() => new();

    public IEnumerator CollectPatchContextByList(List<PatchContext> contexts, PatchProgress progress)
    {
        yield break;
    }

    public void Resume()
    {
    }

    protected void RaisePatchFinished(int patch_id) => onPatchFinished?.Invoke(patch_id);
}
