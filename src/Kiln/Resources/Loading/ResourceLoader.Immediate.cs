using Hearth;

namespace KilnEngine;

/// <summary>Loads assets for callers that cannot wait, and returns those already cached.</summary>
public sealed partial class ResourceLoader
{
    /// <summary>Returns a new handle, or null. Uses the path as it is, whatever the language, and does not ask for its patch.</summary>
    public AssetResource? LoadAsset(string asset_path, Type type)
    {
        if (_isDestroyed)
            return null;
        if (!IsReady)
        {
            GameDebug.LogError("is_first_resource_loaded == false");
            return null;
        }
        if (_assetLock.is_locked(asset_path))
        {
            GameDebug.LogError($"LoadAsset（{asset_path}）时发生同步加载和异步加载的冲突");
            return null;
        }
        if (_assets.get_from_cache(asset_path) is { } cached)
            return HandleOf(cached);
        if (_bundles.get_asset_bundle_info(asset_path) is null)
        {
            GameDebug.LogError("Dynamic bundle not find!Editor path is " + asset_path);
            return null;
        }

        var held = new List<BundleObject>();
        try
        {
            return OpenAll(asset_path, held) ? LoadMember(asset_path, type, held) : null;
        }
        finally
        {
            foreach (var bundle in held)
                bundle.decrease_ref();
        }
    }

    /// <summary>Fills the handle with an already loaded asset.</summary>
    public bool try_load_asset_immediately(string asset_path, Type type, AssetResource result, bool lock_asset)
    {
        if (_isDestroyed)
            return false;
        if (result.get_obj() is not null)
        {
            Log.Error("resused an old assetresoure! you should create a new!");
            return false;
        }
        if (!IsReady || lock_asset && _assetLock.is_locked(asset_path) || _assets.get_from_cache(asset_path) is not { } cached)
            return false;
        result.set_obj(cached);
        return true;
    }

    /// <summary>For assets that a permanent preload keeps: does not add a reference.</summary>
    public EngineObject? try_load_cached_asset(string asset_path) => _assets.get_from_cache(asset_path)?.get_obj_;

    /// <summary>Whether the asset exists, and is on this device.</summary>
    public bool is_exist_asset(string asset_path)
    {
        Localize(ref asset_path);
        return _bundles.get_asset_bundle_info(asset_path) is not null
            && zpatch.ZPatchManager.Instance.IsAssetDownloaded(asset_path, out _);
    }

    private static AssetResource HandleOf(AssetObject asset)
    {
        var handle = new AssetResource();
        handle.set_obj(asset);
        return handle;
    }

    /// <returns>False if the asset's own bundle does not open, or any needed one is being opened by another load.</returns>
    private bool OpenAll(string asset_path, List<BundleObject> held)
    {
        foreach (var layer in _bundles.get_asset_all_dependence(asset_path))
        {
            foreach (var path in layer)
            {
                if (!TakeOrOpenNow(path, asset_path, held, out _))
                    return false;
            }
        }
        return TakeOrOpenNow(asset_path, asset_path, held, out var isOpen) && isOpen;
    }

    /// <returns>False if a background load is currently opening this bundle.</returns>
    private bool TakeOrOpenNow(string path, string asset_path, List<BundleObject> held, out bool isOpen)
    {
        isOpen = TakeOpen(path, held);
        if (isOpen)
            return true;
        if (_bundleLock.is_locked(path))
        {
            GameDebug.LogError($"LoadAsset（{asset_path}）时发生同步加载和异步加载的Bundle（{path}）冲突");
            return false;
        }
        if (load_bundle_from_disk(path) is { } bundle)
        {
            Hold(bundle, held);
            isOpen = true;
        }
        return true;
    }

    private static AssetResource? LoadMember(string path, Type type, List<BundleObject> held)
    {
        if (held[^1].get_asset_bundle_.Load(BundleNameDef.MAIN, type) is { } loaded)
            return HandleOf(Keep(new AssetObject(path, loaded), held));
        GameDebug.LogError($"资源加载失败 {path} , 检查是否配置资源 type:{type.Name}");
        return null;
    }
}
