/*
 * Resolves an instance to its scene through a chain of lookups, from instance to first stage to
 * map to asset path, then uses the path to check whether the scene is on the device or to load it
 * early. A lookup that finds nothing yields 0 or false instead of throwing, so 0 means no stage or
 * no map all along the chain. The two download checks share one test and differ in how they report
 * a missing patch.
 */
using System.Globalization;
using Hearth;
using KilnEngine;
using zpatch;
using zr.ui;

namespace zr;

public partial class SceneHelp
{
    private const int PreloadLifeTime = 30;

    /// <summary>The instance's first stage; 0 if it has no record or no stage.</summary>
    public static uint GetFirstStageId(uint instanceId) =>
        DBManager.Instance.GetDB<DBInstance>()?.GetInstanceInfo(instanceId) is { mStages.Count: > 0 } info ? info.mStages[0] : 0;

    public static uint GetMapIdByStageId(uint stageId)
    {
        // The column is read as text. No row, or text that is not an unsigned whole number, gives
        // 0.
        var maps = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "data_stage_map", "id", stageId, "map");
        return maps.Count > 0 && uint.TryParse(maps[0], CultureInfo.InvariantCulture, out var map) ? map : 0;
    }

    public static bool HasMap(uint mapId) => DBManager.Instance.GetDB<DBMap>()?.GetMapInfo(mapId) != null;

    public static uint GetFirstMapIdByInstanceId(uint instanceId) => GetMapIdByStageId(GetFirstStageId(instanceId));

    public static bool TryGetSceneResByInstanceInfo(DBInstance.InstanceInfo info, out string assetPath)
    {
        assetPath = "";
        // Map id 0 is how GetMapIdByStageId reports failure, so the pattern rejects it before the
        // map table is asked.
        if (info.mStages is not { Count: > 0 } || GetMapIdByStageId(info.mStages[0]) is not (> 0 and var mapId)
            || DBManager.Instance.GetDB<DBMap>()?.GetMapInfo(mapId) is not { } map)
            return false;

        assetPath = map.SceneResPath;
        GameDebug.Log(assetPath);
        return true;
    }

    /// <summary>Whether the scene is on the device; may offer the player the download.</summary>
    public static bool PreCheckInstanceIsDownloaded(uint instanceId, bool showTips)
    {
        if (DBManager.Instance.GetDB<DBInstance>()?.GetInstanceInfo(instanceId) is not { } info)
            return false;
        // An instance whose scene path cannot be resolved counts as downloaded, since there is no
        // asset to check; only an unknown instance is refused above.
        if (!TryGetSceneResByInstanceInfo(info, out var path) || ZPatchManager.Instance.IsAssetDownloaded(path, out var patch))
            return true;
        if (!showTips)
            return false;

        var text = UIWidgetHelp.OfferPatch(patch);
        GameDebug.LogError($"{text}(asset_path: {path}, patch: {patch})");
        return false;
    }

    /// <summary>
    /// Reports a missing patch by an event that carries its number, where
    /// PreCheckInstanceIsDownloaded may offer the download itself.
    /// </summary>
    public static bool PostCheckInstanceIsDownloaded(uint instanceId)
    {
        if (DBManager.Instance.GetDB<DBInstance>()?.GetInstanceInfo(instanceId) is not { } info)
            return false;
        if (!TryGetSceneResByInstanceInfo(info, out var path) || ZPatchManager.Instance.IsAssetDownloaded(path, out var patch))
            return true;

        ClientEventMgr.FireWith(ClientEvent.CE_SCENE_NOT_DOWNLOAD, patch);
        return false;
    }

    /// <summary>Loads the instance's scene in advance, on devices with enough memory.</summary>
    public static void PreloadScene(uint instanceId)
    {
        if (Application.Device.MemoryMegabytes < GameConstHelper.GetInt("GAME_PRELOAD_SCENE_MIN_MEMORY"))
            return;
        if (DBManager.Instance.GetDB<DBInstance>()?.GetInstanceInfo(instanceId) is not { } info
            || !TryGetSceneResByInstanceInfo(info, out var path))
            return;

        GameDebug.Log($"PreloadScene, id:{instanceId}, assetPath:{path}");
        ResourceLoader.Instance?.PreloadAsync(path, PreloadLifeTime);
    }
}
