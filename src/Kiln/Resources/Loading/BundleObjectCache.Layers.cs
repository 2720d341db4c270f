namespace KilnEngine;

/// <summary>The dependencies of a bundle, in the order of opening.</summary>
public sealed partial class BundleObjectCache
{
    private readonly Dictionary<string, List<List<string>>> _layers = [];

    /// <summary>Bundles to open before an asset's own, the deepest first. Unless they form a circle, each layer needs only earlier ones.</summary>
    public List<List<string>> get_asset_all_dependence(string asset_path)
    {
        if (_layers.TryGetValue(asset_path, out var known))
            return known;
        var layers = new List<List<string>>();
        Expand(asset_path, layers, [asset_path], []);
        return _layers[asset_path] = layers;
    }

    /// <param name="path">Asset whose dependencies are added.</param>
    /// <param name="layers">Receives the dependencies.</param>
    /// <param name="collected">Paths already in a layer.</param>
    /// <param name="walked">Paths already expanded, so that circular dependencies end, too.</param>
    private void Expand(string path, List<List<string>> layers, HashSet<string> collected, HashSet<string> walked)
    {
        if (!walked.Add(path) || get_asset_bundle_info(path) is not { } entry)
            return;
        var layer = new List<string>();
        foreach (var index in entry.dependencyAssetPath)
        {
            if (index < 0 || index >= _paths.Length)
                continue;
            var needed = _paths[index];
            Expand(needed, layers, collected, walked);
            if (needed != FIRST_INIT_BUNDLE && collected.Add(needed))
                layer.Add(needed);
        }
        if (layer.Count > 0)
            layers.Add(layer);
    }
}
