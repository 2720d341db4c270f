using Hearth;

namespace KilnEngine;

/// <summary>An open bundle, with a count of the assets and loads that use it.</summary>
[ScriptVisible]
public class BundleObject(string path, Bundle bundle)
{
    public string get_asset_path_ => path;

    public Bundle get_asset_bundle_ => bundle;

    public int get_ref_count_ { get; private set; }

    public bool get_is_destroyed_ { get; private set; }

    public void add_ref() => get_ref_count_++;

    public void decrease_ref() => get_ref_count_--;

    /// <param name="all">Also destroys the objects loaded from the bundle.</param>
    public void destroy(bool all)
    {
        if (get_is_destroyed_)
        {
            Log.Error($"bundle {path} already destroyed");
            return;
        }
        get_is_destroyed_ = true;
        bundle.Close(all);
    }
}
