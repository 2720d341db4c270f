namespace KilnEngine;

/// <summary>Loaded assets by path.</summary>
public sealed class AssetObjectCache
{
    private readonly Dictionary<string, AssetObject> _assets = [];

    /// <summary>The first object added for a path stays.</summary>
    public void put_to_cache(string path, AssetObject asset_obj) => _assets.TryAdd(path, asset_obj);

    public AssetObject? get_from_cache(string path) => _assets.GetValueOrDefault(path);

    public int get_asset_count() => _assets.Count;

    public Dictionary<string, AssetObject> get_cache() => _assets;

    /// <summary>Paths of the assets without references; with check_scene, only of scenes.</summary>
    public List<string> get_cache_asset_for_gc_names(bool check_scene)
    {
        var unused = new List<string>();
        foreach (var (path, asset) in _assets)
        {
            if (asset.get_ref_count_ <= 0 && (!check_scene || asset is SceneAssetObject))
                unused.Add(path);
        }
        return unused;
    }

    /// <summary>Destroys an asset, unless it has been referenced again.</summary>
    public void try_clean_noused_asset(string asset_path)
    {
        if (!_assets.TryGetValue(asset_path, out var asset) || asset.get_ref_count_ >= 1)
            return;
        asset.destroy();
        _assets.Remove(asset_path);
    }
}
