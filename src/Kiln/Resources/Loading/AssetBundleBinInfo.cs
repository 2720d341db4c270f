using Hearth;

/// <summary>Positions of bundles inside the pack files of a store-review package.</summary>
public class AssetBundleBinInfo : DataAsset
{
    [Stored] public string[] binFileList = [];

    [Stored] public List<AssetBundleOffsetInfoItem> info = [];

    public Dictionary<int, AssetBundleOffsetInfoItem> to_dictionary()
    {
        var byPath = new Dictionary<int, AssetBundleOffsetInfoItem>(info.Count);
        foreach (var item in info)
            byPath[item.assetpath] = item;
        return byPath;
    }
}

/// <summary>The position of one bundle in a pack file.</summary>
public class AssetBundleOffsetInfoItem
{
    /// <summary>Index of the bundle's asset path in the bundle table.</summary>
    [Stored] public int assetpath;

    /// <summary>Number of the pack file.</summary>
    [Stored] public byte binid;

    [Stored] public uint offset;
}
