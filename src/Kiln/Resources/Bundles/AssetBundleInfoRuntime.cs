using Hearth;

namespace KilnFirstPass;

/// <summary>The asset path of every bundle, by bundle id.</summary>
public class AssetBundleInfoBase : DataAsset
{
    [Stored] public string[] assetpathList = [];

    public string this[int index] => assetpathList[index];
}

/// <summary>All bundles published by the server.</summary>
public class AssetBundleInfoRuntime : AssetBundleInfoBase
{
    [Stored] public FileAlgorithm fileAlgorithm = FileAlgorithm.CRC_32;

    [Stored] public List<AssetBundleInfoItem> info = [];

    /// <summary>Entries by asset path; a repeated path keeps its first entry, and an entry without a path is left out.</summary>
    public Dictionary<string, AssetBundleInfoItem> to_dictionary()
    {
        var byPath = new Dictionary<string, AssetBundleInfoItem>(info.Count);
        foreach (var item in info)
        {
            if (item.assetpath >= 0 && item.assetpath < assetpathList.Length)
                byPath.TryAdd(assetpathList[item.assetpath], item);
        }
        return byPath;
    }
}

/// <summary>One bundle: its file, its digests and the bundles that it needs.</summary>
public class AssetBundleInfoItem
{
    /// <summary>Id of the bundle, and the index of its path in the list.</summary>
    [Stored] public int assetpath;

    [Stored] public List<int> dependencyAssetPath = [];

    /// <summary>File name without ".pak", or the full name of a pack ending in ".bin".</summary>
    [Stored] public string bundleName = "";

    [Stored] public string bundleFileMd5 = "";

    [Stored] public string bundleFileCRC = "";

    [Stored] public bool shared;

    [Stored] public long sizeInByte;

    [Stored] public string guid = "";

    [Stored] public List<string> subFileLst = [];

    [Stored] public List<int> subFileoffset = [];

    /// <summary>The bundle is in the package folder, not among the downloads.</summary>
    public bool is_from_install_package_;
}
