using Hearth;
using KilnFirstPass;
using zr;

namespace KilnEngine;

/// <summary>Knows the file and the dependencies of every bundle, and keeps the open ones.</summary>
public sealed partial class BundleObjectCache(ResourceLoader loader)
{
    private readonly Dictionary<string, AssetBundleInfoItem> _entries = [];
    private readonly Dictionary<string, BundleObject> _open = [];
    private string[] _paths = [];

    /// <summary>The bundle entry of an asset path, or null.</summary>
    public AssetBundleInfoItem? get_asset_bundle_info(string path) => _entries.GetValueOrDefault(path);

    public void set_asset_bundle_info(string path, AssetBundleInfoItem info) => _entries.Add(path, info);

    public string get_bundle_dir(bool from_install_package) =>
        from_install_package ? Const.BUNDLE_FILE_FOLDER_PACKAGE : Const.BUNDLE_FILE_FOLDER_DISK;

    /// <summary>The file with the bundle of an asset, or null.</summary>
    /// <param name="from_install_package">True if the bundle came with the program.</param>
    /// <param name="file_offset">Position of the bundle's first byte in the file.</param>
    public string? get_bundle_url(string path, out bool from_install_package, out long file_offset)
    {
        from_install_package = false;
        file_offset = 0;
        if (get_asset_bundle_info(path) is not { } entry)
            return null;
        if (IsInPacks)
        {
            from_install_package = true;
            return FindInPack(path, entry, out file_offset);
        }

        from_install_package = entry.is_from_install_package_;
        return $"{get_bundle_dir(from_install_package)}/{entry.bundleName}.pak";
    }

    public bool is_in_cache(string path) => _open.ContainsKey(path);

    public bool is_all_in_cache(List<string> paths) => paths.TrueForAll(is_in_cache);

    public BundleObject? get_bundle_object_from_cache(string path) => _open.GetValueOrDefault(path);

    public void put_bundle_object_to_cache(string path, BundleObject bundle) => _open.Add(path, bundle);

    public void remove_bundle_object_from_cache(string path) => _open.Remove(path);

    public int get_bundles_count() => _open.Count;

    public Dictionary<string, BundleObject> get_bundles_cache() => _open;

    public EngineObject? load_main_asset(Bundle bundle, Type type, string name_in_bundle) => bundle.Load(name_in_bundle, type);

    /// <summary>Paths of the open bundles that are not in use; the caller returns the list to its pool.</summary>
    public List<string> get_bundles_for_gc()
    {
        var unused = Pool<string>.List.New();
        foreach (var (path, bundle) in _open)
        {
            if (bundle.get_ref_count_ <= 0)
                unused.Add(path);
        }
        return unused;
    }
}
