using Hearth;
using Kiln;
using zr;

namespace zpatch;

/// <summary>The patcher's current task.</summary>
public enum EPatchState
{
    None = 0,

    /// <summary>Contacts the server and reads the lists.</summary>
    Preparing = 1,

    /// <summary>The lists are known; downloads run only from now on.</summary>
    Ready = 2,
    Patching = 3,
    Finish = 4,
}

/// <summary>Keeps the resources on the device in step with the server, and knows which are present.</summary>
/// <remarks>
/// Patch 0 is what every player needs; the others are usually downloaded when a scene or window needs them. Downloads,
/// unpacking and long checks run in the background, the rest on the main thread. Only files that have passed their check
/// are recorded as complete.
/// </remarks>
[ScriptVisible]
public sealed partial class ZPatchManager : Behaviour
{
    private const int NoPatch = -1;
    private const int AllPatches = 10_000;

    private static ZPatchManager? _instance;

    private readonly DownloadedFilesInfo _files = new();
    private readonly DownloadedPatchesInfo _patches = new();
    private readonly SDDownloadedFilesInfo _filesBefore = new();
    private bool _hasRecords;
    private bool _hasFilesBefore;

    static ZPatchManager() => Singletons.Register(() => _instance = null);

    /// <summary>Created on first use; outlives all scenes.</summary>
    public static ZPatchManager Instance =>
        _instance ??= new SceneObject("patch") { KeptAcrossScenes = true }.AddComponent<ZPatchManager>();

    public EPatchState State { get; private set; }

    /// <summary>For scripts; the patcher does not use it.</summary>
    public bool EnableBundleInEditor { get; set; }

    /// <summary>The device has no complete patch yet, so only the pack list counts.</summary>
    public bool IsBinPatch { get; set; }

    /// <summary>Damaged bundles are downloaded again.</summary>
    public bool IsAutoFix { get; set; } = true;

    /// <summary>Receives the id of each completed patch.</summary>
    public event Action<int>? onPatchFinished;

    private static string Folder => Const.persistentDataPath;

    /// <summary>Patches other than the base are downloaded one by one.</summary>
    private static bool FetchesPatchesSingly => !Const.IsFullApp;

    private static ILocalize? Texts => LocalizeManager.Instance.Localize;

    /// <summary>Reads the records of complete files and patches, once.</summary>
    public void InitFileInfo()
    {
        if (_hasRecords)
            return;
        _hasRecords = true;
        _files.Init();
        _patches.Init();
        IsBinPatch = _patches.AllDownloadedPatches.Count == 0;
    }

    /// <summary>Takes a snapshot of the record of complete files, once.</summary>
    public void InitSDFileInfo()
    {
        if (_hasFilesBefore)
            return;
        _hasFilesBefore = true;
        _filesBefore.Init();
    }

    public PatchProgress CreatePatchProcess() => new();

    /// <summary>Drops all downloads and their plans.</summary>
    public void CleanUp()
    {
        StopDownloads();
        _queue.Clear();
        _requests.Clear();
        _contexts.Clear();
        State = EPatchState.None;
        ForgetFailures();
    }

    /// <summary>Whether the patch is complete. Patches that came with the program count, too.</summary>
    public bool IsPatchDownloaded(int patch_id) =>
        !FetchesPatchesSingly || _contexts.GetValueOrDefault(patch_id)?.State == EDownloadState.Finished
        || (_cameWithProgram && _patchTable?.ContainsKey(patch_id) == true);

    /// <summary>The patch that contains an asset; -1 if there is none.</summary>
    public int GetPatchIdByAsset(string asset_path)
    {
        if (_byPath?.GetValueOrDefault(asset_path) is not { } entry)
            GameDebug.LogError($"[ZPatchManager] no bundle is listed for {asset_path}");
        else if (!_patchOfBundle.TryGetValue(entry.assetpath, out var patch))
            GameDebug.LogError($"[ZPatchManager] Asset {asset_path} is not in any patch!");
        else
            return patch;
        return NoPatch;
    }

    public bool IsAssetDownloaded(string asset_path) => IsAssetDownloaded(asset_path, out _);

    /// <summary>Without its own lists, the patcher knows only the bundles that the loader has found in the package.</summary>
    public bool IsAssetDownloaded(string asset_path, out int patch_id)
    {
        patch_id = 0;
        if (_byPath is null && KilnEngine.ResourceLoader.Instance?.GetEditorBundleObjectCache().get_asset_bundle_info(asset_path) is not null)
            return true;
        // An unlisted asset is logged once, below.
        patch_id = _byPath?.ContainsKey(asset_path) == true ? GetPatchIdByAsset(asset_path) : NoPatch;
        if (patch_id != NoPatch)
            return _byPath![asset_path].is_from_install_package_ || IsPatchDownloaded(patch_id);
        GameDebug.LogError($"asset_path:{asset_path} is not download");
        return false;
    }

    /// <summary>Whether the patch is in the record of complete patches.</summary>
    public bool PatchIsDownloaded(int patch_id) => _patches.GetPatchInfo(patch_id) is not null;

    /// <summary>The highest complete patch, as reported to the game server; 10000 stands for all.</summary>
    public int GetDownloadPatchId() => FetchesPatchesSingly ? _patches.GetDownloadPatchId() : AllPatches;

    /// <summary>Progress of one patch's download; null if none is planned.</summary>
    public ExtendPatchProgress? GetExtendPatchProgress(int patch_id) =>
        _contexts.GetValueOrDefault(patch_id) is DL_ExtendPatchContext patch ? new ExtendPatchProgress { PatchContext = patch } : null;

    public void RemovePatchContext(int patch_id) => _contexts.Remove(patch_id);

    public bool IsAllBinUnpacked() => false;

    public void AddDownloadedPatch(int patch_id)
    {
        onPatchFinished?.Invoke(patch_id);
        _patches.AddDownloadedPatch(patch_id);
    }

    public void AddDownloadedFile(string file_name, string md5) => _files.AddDownloadedFile(file_name, md5);

    /// <summary>Deletes a damaged file of the resource folder, so that it is downloaded again.</summary>
    internal void ForgetFile(string file_name)
    {
        _files.DeleteDownloadedFile(file_name);
        Guard.Run(File.Delete, $"{Folder}/{file_name}");
    }

    /// <summary>For scripts, which may pass any path: empty for a file outside the game's own folder.</summary>
    public static string CalcMd5(string file_path) => SafePath.OwnFile(file_path) is { } file ? DigestOf(file) : "";

    public static string CalcMd5(byte[] bytes) => CommonTool.GetMD5(bytes);

    /// <summary>Empty if the file cannot be read. Callable from any thread.</summary>
    internal static string DigestOf(string file_path)
    {
        try
        {
            return HashHelper.ComputeMD5(file_path);
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"CalcMd5 Error! ({failure.Message})");
            return "";
        }
    }

    /// <summary>Length of the file in bytes; 0 if it is missing.</summary>
    [ScriptHidden]
    public static long CalcLen(string file_path) => File.Exists(file_path) ? new System.IO.FileInfo(file_path).Length : 0;

    protected override void OnCreated()
    {
        _instance = this;
        http.Proxy.Instance.Init();
    }

    protected override void OnUpdate()
    {
        UpdateUnpacking();
        if (State == EPatchState.Ready)
            UpdateDownloads();
        _files.Flush();
        _patches.Flush();
    }

    protected override void OnDestroyed()
    {
        StopDownloads();
        _files.Destroy();
        _patches.Destroy();
        http.Proxy.Instance.Destroy();
        if (_instance == this)
            _instance = null;
    }
}
