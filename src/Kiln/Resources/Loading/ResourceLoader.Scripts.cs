using System.Collections;
using Hearth;

namespace KilnEngine;

/// <summary>Versions of the loader's methods for scripts and for callers that need a callback.</summary>
public sealed partial class ResourceLoader
{
    public delegate void FileDownloaded(string url, string? error, byte[]? fileData);

    /// <summary>Number of loads with a callback so far.</summary>
    public uint AsyncID { get; private set; }

    /// <summary>Passes a handle to the callback, which then owns it; the handle is empty after a failure.</summary>
    public void LoadAssetAsync(string asset_path, Action<AssetResource>? call_back)
    {
        if (++AsyncID == uint.MaxValue)
            AsyncID = 0;
        StartRoutine(LoadAssetThen(asset_path, call_back));
    }

    /// <summary>Destroys an asset at once.</summary>
    public static void safe_unload_res(EngineObject? obj) => DestroyNow(obj);

    public string wipe_file_sprit(string bundle_url) => zr.CommonTool.WipeFileSprit(bundle_url);

    public void download_remotefile(string url, FileDownloaded? fileDownloaded) => StartRoutine(Download(url, fileDownloaded));

    /// <summary>Returns an object that ships with the program, outside the bundles.</summary>
    public EngineObject? Resources_Load(string filePath) => Application.Assets.LoadBuiltIn(filePath, typeof(EngineObject));

    public void Resources_UnloadAsset(EngineObject? res) => DestroyNow(res);

    private IEnumerator LoadAssetThen(string path, Action<AssetResource>? done)
    {
        var handle = new AssetResource();
        yield return load_asset(path, typeof(EngineObject), handle, lock_asset: false);
        done?.Invoke(handle);
    }

    private static IEnumerator Download(string url, FileDownloaded? done)
    {
        if (!HttpRequest.IsWeb(url))
        {
            done?.Invoke(url, HttpRequest.NoWebAddress, null);
            yield break;
        }

        using var request = WebRequest.Get(url);
        yield return request;
        done?.Invoke(url, request.Error, request.Error is null ? request.Bytes : null);
    }
}
