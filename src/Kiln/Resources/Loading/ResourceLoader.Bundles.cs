/*
 * Opens the bundles an asset needs, over several frames or at once, and enters them in the shared
 * bundle cache. In a background load, OpenLayer starts one TakeOrOpen per bundle that is not yet
 * open; this takes the bundle's lock and reads the file. Loads without a routine use TakeOpen and
 * load_bundle_from_disk instead. A load passes its own list of held bundles through these steps;
 * each entry stands for one reference, which the load drops when it ends.
 */
using System.Collections;
using Hearth;
using zpatch;
using zr;

namespace KilnEngine;

public sealed partial class ResourceLoader
{
    /// <summary>How many more dumps may be written for bundles that do not open.</summary>
    private int _openReports = 5;

    /// <summary>Opens the bundles of a layer in parallel.</summary>
    private IEnumerator OpenLayer(List<string> layer, List<BundleObject> held, bool urgent)
    {
        List<Routine>? opening = null;
        foreach (var path in layer)
        {
            // Cached bundles need no routine: if two of three are open, only the third is started
            // and waited for.
            if (!TakeOpen(path, held) && StartRoutine(TakeOrOpen(path, held, urgent)) is { Running: true } routine)
                (opening ??= []).Add(routine);
        }
        if (opening is null)
            yield break;
        // All routines are already under way, so waiting for them in turn takes only as long as
        // the slowest.
        foreach (var routine in opening)
            yield return routine;
    }

    /// <summary>Holds a bundle for a load, and opens it if necessary.</summary>
    private IEnumerator TakeOrOpen(string path, List<BundleObject> held, bool urgent)
    {
        if (TakeOpen(path, held))
            yield break;
        if (!_bundleLock.try_lock(path))
            yield return _bundleLock.try_lock_croutine(path);
        try
        {
            // Looks in the cache again, because another load may have opened the bundle while this
            // one waited for the lock.
            if (!TakeOpen(path, held))
                yield return load_bundle_from_disk_coroutine(path, held, urgent);
        }
        finally
        {
            _bundleLock.unlock(path);
        }
    }

    private bool TakeOpen(string path, List<BundleObject> held)
    {
        if (_bundles.get_bundle_object_from_cache(path) is not { } bundle)
            return false;
        // A bundle that several layers name is entered and counted once, to match the single
        // release at the end.
        if (!held.Contains(bundle))
            Hold(bundle, held);
        return true;
    }

    private static void Hold(BundleObject bundle, List<BundleObject> held)
    {
        held.Add(bundle);
        bundle.add_ref();
    }

    /// <summary>
    /// A failed open adds nothing to the list; Fill notices a missing main bundle by the path of
    /// the last entry.
    /// </summary>
    private IEnumerator load_bundle_from_disk_coroutine(string bundle_path, List<BundleObject> all_bundles, bool is_ui_asset)
    {
        if (_bundles.get_bundle_url(bundle_path, out var fromPackage, out var offset) is not { } url)
        {
            Log.Error($"[ResourceLoader](load_bundle_from_disk_coroutine)bundle url null. bundle path: {bundle_path}");
            yield break;
        }

        if (!fromPackage)
            yield return ZPatchManager.Instance.MendBundle(bundle_path);
        Bundle? bundle;
        if (fromPackage && !_bundles.IsInPacks)
        {
            using var request = WebRequest.Get(url);
            yield return request;
            bundle = request.OpenBundle();
        }
        else if (!File.Exists(LocalFile.PathOf(url)))
        {
            // Logged once, below; the engine would log it again.
            bundle = null;
        }
        else if (is_ui_asset)
        {
            // Blocks until the bundle is open, instead of yielding as the branch below does.
            bundle = Bundle.OpenFile(url, offset);
        }
        else
        {
            var opening = Bundle.OpenFileAsync(url, offset);
            yield return opening;
            bundle = opening.Bundle;
        }

        if (bundle is null)
            ReportFailedOpen(bundle_path);
        else
            Hold(Register(bundle_path, bundle), all_bundles);
    }

    /// <summary>
    /// The result carries no reference for the load yet, so the caller must pass it to Hold.
    /// Mending is only begun here, not awaited.
    /// </summary>
    private BundleObject? load_bundle_from_disk(string bundle_path)
    {
        if (_bundles.get_bundle_url(bundle_path, out var fromPackage, out var offset) is not { } url)
        {
            GameDebug.LogError($"[ResourceLoader](LoadBundleFromDisk) bundle url null. bundle path: {bundle_path}");
            return null;
        }
        if (!fromPackage)
            ZPatchManager.Instance.BeginMend(bundle_path);
        if (Bundle.OpenFile(url, offset) is { } bundle)
            return Register(bundle_path, bundle);
        GameDebug.LogError("[ResourceLoader](LoadBundleFromDisk) load bundle failed, pak file is in valid, "
            + $"bundle path is {bundle_path} device is {Application.Device.Model}");
        return null;
    }

    /// <summary>
    /// The extra reference of a ".cs" bundle outlasts all loads, so its count never falls to the 0
    /// at which CollectBundles destroys.
    /// </summary>
    private BundleObject Register(string path, Bundle bundle)
    {
        var opened = new BundleObject(path, bundle);
        // Loaded code cannot be unloaded.
        if (path.EndsWith(".cs", StringComparison.Ordinal))
            opened.add_ref();
        _bundles.put_bundle_object_to_cache(path, opened);
        return opened;
    }

    /// <summary>Reports the failure to the operator, and makes the patcher download the file again.</summary>
    private void ReportFailedOpen(string path)
    {
        var message = "[ResourceLoader](load_bundle_from_disk_coroutine)load bundle from www failed, pak file is in valid, "
            + $"bundle path is {path} device is {Application.Device.Model}";
        Log.Error(message);
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.ResLoadFail, message, false);
        if (ZPatchManager.Instance.IsAutoFix)
            ZPatchManager.Instance.DownloadBundle(path);
        // Counts 5, 4, 3, 2, 1 write a dump; from 0 on, failures are only logged and posted.
        if (_openReports-- > 0)
            CrashReporter.Report(new IOException(message));
    }
}
