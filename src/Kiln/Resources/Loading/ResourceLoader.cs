using Hearth;
using Kiln;
using KilnFirstPass;

namespace KilnEngine;

/// <summary>Loads assets, templates and scenes by path, and runs routines that belong to no scene.</summary>
/// <remarks>
/// Everything runs on the main thread, frame by frame. A load first locks its asset path, then bundles, one at a time
/// for each routine, so that no two loads can wait for each other.
/// </remarks>
[ScriptVisible]
public sealed partial class ResourceLoader : Behaviour
{
    private const int SmallMemoryMegabytes = 1024;

    private static AssetObjectCache _assets = new();
    private static Mutex _assetLock = new();
    private static Mutex _bundleLock = new();
    private static bool _isInited;
    private static bool _isDestroyed;

    private readonly BundleObjectCache _bundles;

    static ResourceLoader() => Singletons.Register(Forget);

    public ResourceLoader() => _bundles = new BundleObjectCache(this);

    public static ResourceLoader? Instance { get; set; }

    /// <summary>For scripts; the loader does not use it.</summary>
    public static bool EnableBundleInEditor { get; set; }

    /// <summary>Seconds between two collections of unused assets.</summary>
    public static int GC_INTERVAL { get; private set; } = 60;

    /// <summary>The bundle table that the start-up has read; null to use the package's own.</summary>
    public AssetBundleInfoRuntime? ServerBundleInfo { get; set; }

    /// <summary>For scripts; the loader does not use it.</summary>
    public int BundleVersion { get; set; }

    /// <summary>The engine's latest load of a scene. Null from the start of a scene switch until its load begins.</summary>
    public Operation? sceneLoadAsyncOp { get; set; }

    /// <summary>Why no asset can be loaded at all; null if all is well.</summary>
    public string? StartFailure => _bundles.StartFailure;

    public bool IsReady => _bundles.is_first_resource_loaded();

    protected override void OnCreated()
    {
        if (Instance.IsAlive())
        {
            Log.Error("resource loader is inited twice!");
            Destroy(this);
            return;
        }
        Instance = this;
    }

    protected override void OnDestroyed()
    {
        if (Instance != this)
            return;
        _isDestroyed = true;
        Instance = null;
    }

    /// <summary>Reads the bundle table and starts the housekeeping; later calls do nothing.</summary>
    public void init()
    {
        if (_isInited)
            return;
        _isInited = true;
        _bundles.init();
        GC_INTERVAL = Application.Device.MemoryMegabytes > SmallMemoryMegabytes ? 60 : 20;
        CallRepeatedly(nameof(gc), GC_INTERVAL, GC_INTERVAL);
        CallRepeatedly(nameof(CheckDeadLocks), 1, 1);
    }

    /// <summary>Tries again after a <see cref="StartFailure"/>.</summary>
    public void StartAgain() => _bundles.init();

    public int get_bundle_num() => _bundles.get_bundles_count();

    public int get_asset_num() => _assets.get_asset_count();

    /// <summary>For tools that show the loaded assets.</summary>
    [ScriptHidden]
    public AssetObjectCache GetEditorAssetCache() => _assets;

    [ScriptHidden]
    public BundleObjectCache GetEditorBundleObjectCache() => _bundles;

    [ScriptHidden]
    public IReadOnlyList<(SceneObject Copy, AssetObject Template)> GetEditorDicGameobjAsset() => _copies;

    private static void Forget()
    {
        Instance = null;
        _assets = new AssetObjectCache();
        _assetLock = new Mutex();
        _bundleLock = new Mutex();
        _copies.Clear();
        _lockWaits.Clear();
        _scene = new AssetResource();
        _isInited = _isDestroyed = _isCollecting = EnableBundleInEditor = false;
    }
}
