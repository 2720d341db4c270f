using System.Collections;
using Hearth;
using KilnFirstPass;
using zpatch;
using zr;

namespace KilnEngine;

/// <summary>Reads the bundle table and opens the bundle that always stays open.</summary>
public sealed partial class BundleObjectCache
{
    /// <summary>Bundle with assets for every scene; it stays open until the program ends.</summary>
    public static readonly string FIRST_INIT_BUNDLE = "Assets/Res/DefaultRes.template";

    private const string PackTable = "dl_bin_info.data";

    /// <summary>Positions inside pack files, by asset path index; null unless this run started in the store-review mode.</summary>
    private Dictionary<int, AssetBundleOffsetInfoItem>? _packPlaces;
    private bool _isReady;

    /// <summary>Bundles are inside the package's pack files. This stays so even if the store-review mode is switched off later.</summary>
    internal bool IsInPacks => _packPlaces is not null;

    /// <summary>Why no asset can be loaded; null if all is well.</summary>
    public string? StartFailure { get; private set; }

    public bool is_first_resource_loaded() => _isReady;

    /// <summary>Reads the bundle table and opens the first bundle. Called again to retry after a failure.</summary>
    public void init()
    {
        StartFailure = null;
        _entries.Clear();
        loader.StartRoutine(Start());
    }

    private IEnumerator Start()
    {
        yield return ReadBundleTable();
        if (AuditManager.Instance.Open)
        {
            ReadPackPlaces();
            yield return null;
        }
        if (StartFailure is null)
            yield return OpenFirstBundle();
        if (StartFailure is not null)
            Log.Error("no assets: " + StartFailure);
        _isReady = StartFailure is null;
    }

    /// <summary>Uses the table that the start-up has read, or else the package's own.</summary>
    private IEnumerator ReadBundleTable()
    {
        if (loader.ServerBundleInfo is { } known)
        {
            TakeTable(known);
            yield break;
        }

        using var request = WebRequest.Get($"{get_bundle_dir(true)}/0.pak");
        yield return request;
        var bundle = request.OpenBundle();
        if (bundle?.Load<AssetBundleInfoRuntime>(BundleNameDef.MAIN) is { } table)
            TakeTable(table);
        else
            StartFailure = "the package has no bundle table";
        bundle?.Close(destroyAssets: true);
    }

    private void TakeTable(AssetBundleInfoRuntime table)
    {
        _paths = table.assetpathList;
        foreach (var (path, entry) in table.to_dictionary())
            set_asset_bundle_info(path, entry);
    }

    private void ReadPackPlaces()
    {
        var path = PackPath(PackTable);
        _packPlaces = Bundle.OpenFile(path)?.Load<AssetBundleBinInfo>(BundleNameDef.MAIN)?.to_dictionary();
        if (_packPlaces is null)
            StartFailure = $"the package has no \"{PackTable}\"";
    }

    private IEnumerator OpenFirstBundle()
    {
        if (get_bundle_url(FIRST_INIT_BUNDLE, out _, out var offset) is not { } url)
        {
            StartFailure = $"\"{FIRST_INIT_BUNDLE}\" is not in the bundle table";
            yield break;
        }
        yield return ZPatchManager.Instance.MendBundle(FIRST_INIT_BUNDLE);
        var opening = Bundle.OpenFileAsync(url, offset);
        yield return opening;
        if (opening.Bundle is not { } bundle)
        {
            StartFailure = $"\"{FIRST_INIT_BUNDLE}\" cannot be opened";
            if (ZPatchManager.Instance.IsAutoFix)
                ZPatchManager.Instance.DownloadBundle(FIRST_INIT_BUNDLE);
            yield break;
        }

        var first = new BundleObject(FIRST_INIT_BUNDLE, bundle);
        first.add_ref();
        put_bundle_object_to_cache(FIRST_INIT_BUNDLE, first);
        yield return WarmUpShaders(bundle);
    }

    private IEnumerator WarmUpShaders(Bundle first)
    {
        var loading = first.LoadAllAsync(typeof(ShaderVariantCollection));
        yield return loading;
        if (loading.Asset is not ShaderVariantCollection variants)
        {
            GameDebug.Log("load shadervariantvollection failed !!!");
            yield break;
        }

        GameDebug.Log("load shadervariantvollection succ.");
        while (!variants.IsWarmedUp)
        {
            variants.WarmUpNext();
            yield return null;
        }
        loader.SceneObject.AddComponent<ShaderVariantInfo>().ShaderVariantUsed = variants;
    }

    private string? FindInPack(string path, AssetBundleInfoItem entry, out long offset)
    {
        if (_packPlaces?.GetValueOrDefault(entry.assetpath) is not { } place)
        {
            offset = 0;
            Log.Error("get offset_info error:" + path);
            return null;
        }
        offset = place.offset;
        return PackPath(place.binid + ".bin");
    }

    private string PackPath(string file) =>
        ResNameMapping.Instance.GetMappingPath($"{get_bundle_dir(true)}/{file}", Const.BUNDLE_FOLDER_NAME, file);
}
