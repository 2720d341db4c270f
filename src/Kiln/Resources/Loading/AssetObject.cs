using Hearth;

namespace KilnEngine;

/// <summary>A loaded asset with the bundles that it needs, and a count of its handles and copies.</summary>
[ScriptVisible]
public class AssetObject(string path, EngineObject? obj)
{
    private readonly List<BundleObject> _bundles = [];

    public string get_asset_path_ => path;

    /// <summary>Null for a scene.</summary>
    public EngineObject? get_obj_ => obj;

    public int get_ref_count_ { get; private set; }

    public bool is_destroyed_ { get; private set; }

    /// <summary>The asset's own bundle comes last.</summary>
    public List<BundleObject> get_dependence_bundles_ => _bundles;

    public void add_ref() => get_ref_count_++;

    public void decrence_ref() => get_ref_count_--;

    public void add_depend_bundle(BundleObject bundle)
    {
        bundle.add_ref();
        _bundles.Add(bundle);
    }

    public virtual void destroy()
    {
        Release();
        // Other users of the bundle may also use the object; it is then destroyed when the bundle closes.
        if (_bundles.Count == 0 || _bundles[^1].get_ref_count_ <= 0)
            ResourceLoader.safe_unload_res(obj);
    }

    protected void Release()
    {
        is_destroyed_ = true;
        foreach (var bundle in _bundles)
            bundle.decrease_ref();
    }
}

/// <summary>A scene whose bundles are open.</summary>
public sealed class SceneAssetObject(string path) : AssetObject(path, null)
{
    public override void destroy() => Release();
}
