using Hearth;

namespace KilnFirstPass;

/// <summary>Which bundles belong to which patch.</summary>
public class AssetPatchInfoRuntime : DataAsset
{
    [Stored] public List<AssetPatchInfoItem> info = [];

    /// <summary>By patch id; a repeated id keeps its first entry.</summary>
    public Dictionary<int, AssetPatchInfoItem> to_dictionary()
    {
        var byId = new Dictionary<int, AssetPatchInfoItem>(info.Count);
        foreach (var item in info)
            byId.TryAdd(item.id, item);
        return byId;
    }
}

/// <summary>One patch; 0 is the base that every player needs.</summary>
public class AssetPatchInfoItem
{
    [Stored] public int id;

    [Stored] public List<int> dependencyPatch = [];

    [Stored] public List<int> bundleIds = [];
}
