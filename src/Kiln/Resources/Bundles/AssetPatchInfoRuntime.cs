using Hearth;

namespace KilnFirstPass;

/// <summary>Lists the bundles of each patch.</summary>
public class AssetPatchInfoRuntime : DataAsset
{
    [Stored] public List<AssetPatchInfoItem> info = [];

    /// <summary>Entries by patch id; a repeated id keeps its first entry.</summary>
    public Dictionary<int, AssetPatchInfoItem> to_dictionary()
    {
        var byId = new Dictionary<int, AssetPatchInfoItem>(info.Count);
        foreach (var item in info)
            byId.TryAdd(item.id, item);
        return byId;
    }
}

/// <summary>One patch; 0 is the base patch that every player needs.</summary>
public class AssetPatchInfoItem
{
    [Stored] public int id;

    [Stored] public List<int> dependencyPatch = [];

    [Stored] public List<int> bundleIds = [];
}
