using System.Collections;
using Hearth;
using zpatch;
using zr;

namespace KilnEngine;

public sealed partial class ResourceLoader
{
    private const string InterfaceFolder = "Assets/Res/L_UI";

    /// <summary>The parameters of one load.</summary>
    /// <param name="Path">Asset path in the player's language.</param>
    /// <param name="Type">Class of the asset.</param>
    /// <param name="Result">Receives the asset.</param>
    /// <param name="Scene">Name of the scene to load, or null for an asset.</param>
    /// <param name="OnlyOpens">Opens a scene's bundles without loading the scene.</param>
    private sealed record Request(string Path, Type Type, AssetResource Result, string? Scene, bool OnlyOpens)
    {
        /// <summary>False once the requesting routine has ended: if it was stopped, nobody would release the handle.</summary>
        public bool IsWanted { get; set; } = true;

        public bool LoadsScene => Scene is not null && !OnlyOpens;

        /// <summary>Players wait for windows, so their bundles open at once.</summary>
        public bool IsUrgent { get; } = Path.Contains(InterfaceFolder, StringComparison.Ordinal);
    }

    /// <summary>Loads an asset over several frames. A failed load leaves the handle empty.</summary>
    /// <param name="asset_path">"Assets/Res/..." with its extension.</param>
    /// <param name="type">The asset's class or a base class.</param>
    /// <param name="result">An empty handle.</param>
    /// <param name="lock_asset">Makes loads of the same path wait for each other.</param>
    /// <param name="scene_asset">The path is that of a scene, which is then loaded, too.</param>
    /// <param name="is_preload">Only opens the scene's bundles.</param>
    public IEnumerator load_asset(
        string asset_path, Type type, AssetResource result, bool lock_asset = true, bool scene_asset = false,
        string scene_name = "", bool is_preload = false)
    {
        if (_isDestroyed)
            yield break;
        Localize(ref asset_path);
        if (result.get_obj() is not null)
        {
            Log.Error("resused an old assetresoure! you should create a new!");
            yield break;
        }
        if (!scene_asset && TryGiveLoaded(asset_path, result))
            yield break;

        // The load runs on the loader itself, so a caller that stops waiting leaves no lock and no half-open bundle.
        var request = new Request(asset_path, type, result, scene_asset ? scene_name : null, is_preload);
        try
        {
            yield return StartRoutine(Load(request, lock_asset));
        }
        finally
        {
            request.IsWanted = false;
        }
    }

    /// <summary>Does the same as <see cref="load_asset"/>, without a routine, for an asset that is already loaded; otherwise null.</summary>
    internal AssetResource? TakeIfLoaded(string path)
    {
        Localize(ref path);
        var handle = new AssetResource();
        return !_isDestroyed && TryGiveLoaded(path, handle) ? handle : null;
    }

    private bool TryGiveLoaded(string path, AssetResource result)
    {
        if (!IsReady || _assetLock.is_locked(path) || _assets.get_from_cache(path) is not { } cached)
            return false;
        result.set_obj(cached);
        return true;
    }

    private static void Localize(ref string path)
    {
        if (Const.Language != LanguageType.SIMPLE_CHINESE)
            LocalizeManager.Instance.LocalizePath(ref path);
    }

    private IEnumerator Load(Request request, bool locks)
    {
        while (!IsReady)
        {
            if (StartFailure is not null)
                yield break;
            yield return Wait.EndOfFrame;
        }
        if (!ZPatchManager.Instance.IsAssetDownloaded(request.Path, out _))
        {
            GameDebug.Log($"asset {request.Path} is not download for bundle!");
            yield break;
        }
        if (!locks)
        {
            yield return Fill(request);
            yield break;
        }

        LockWait? wait = null;
        if (!_assetLock.try_lock(request.Path))
        {
            wait = _assetLock.try_lock_croutine(request.Path);
            _lockWaits.Add(wait, request.Path);
            yield return StartRoutine(wait);
        }
        try
        {
            yield return Fill(request);
        }
        finally
        {
            if (wait is not null)
                _lockWaits.Remove(wait);
            _assetLock.unlock(request.Path);
        }
    }

    private IEnumerator Fill(Request request)
    {
        if (_assets.get_from_cache(request.Path) is { } cached)
        {
            Give(cached, request);
            yield return LoadScene(request);
            yield break;
        }
        if (_bundles.get_asset_bundle_info(request.Path) is null)
        {
            Log.Error("Dynamic bundle not find!Editor path is " + request.Path);
            yield break;
        }

        // The load holds every bundle until the asset itself references them.
        var held = new List<BundleObject>();
        try
        {
            foreach (var layer in _bundles.get_asset_all_dependence(request.Path))
                yield return OpenLayer(layer, held, request.IsUrgent);
            yield return TakeOrOpen(request.Path, held, request.IsUrgent);
            if (held.Count == 0 || held[^1].get_asset_path_ != request.Path)
                yield break;
            yield return request.Scene is null ? LoadMember(request, held) : OpenScene(request, held);
        }
        finally
        {
            foreach (var bundle in held)
                bundle.decrease_ref();
        }
    }

    private IEnumerator LoadMember(Request request, List<BundleObject> held)
    {
        var loading = held[^1].get_asset_bundle_.LoadAsync(BundleNameDef.MAIN, request.Type);
        yield return loading;
        if (loading.Asset is not { } loaded)
            Log.Error($"asset counld not be loaded {request.Path} ,check xls or your project");
        else
            Give(Keep(new AssetObject(request.Path, loaded), held), request);
    }

    private IEnumerator OpenScene(Request request, List<BundleObject> held)
    {
        yield return LoadScene(request);
        Give(Keep(new SceneAssetObject(request.Path), held), request);
    }

    private IEnumerator LoadScene(Request request)
    {
        if (!request.LoadsScene || !request.IsWanted)
            yield break;
        sceneLoadAsyncOp = Application.Scenes.Load(request.Scene!);
        yield return sceneLoadAsyncOp;
    }

    /// <summary>If another load has meanwhile loaded the same asset, both use it.</summary>
    private static AssetObject Keep(AssetObject asset, List<BundleObject> held)
    {
        if (_assets.get_from_cache(asset.get_asset_path_) is { } known)
            return known;
        foreach (var bundle in held)
            asset.add_depend_bundle(bundle);
        _assets.put_to_cache(asset.get_asset_path_, asset);
        return asset;
    }

    private static void Give(AssetObject asset, Request request)
    {
        if (request.IsWanted)
            request.Result.set_obj(asset);
    }
}
