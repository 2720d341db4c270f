using System.Collections;
using Hearth;
using zr;

namespace KilnEngine;

public sealed partial class ResourceLoader
{
    private const int SceneLoadFrameRate = 300;

    /// <summary>Keeps the current scene's bundles open.</summary>
    private static AssetResource _scene = new();

    /// <summary>Releases the current scene and loads another one.</summary>
    /// <param name="scene_asset_path">"Assets/Res/... .scn".</param>
    /// <param name="before_load_scene">Called when the old scene's assets have been collected.</param>
    public IEnumerator load_scene(string scene_asset_path, string scene_level_name, Action? before_load_scene)
    {
        if (_isDestroyed)
            yield break;
        var begin = Application.Clock.RealTime;
        Application.Clock.TargetFrameRate = SceneLoadFrameRate;
        sceneLoadAsyncOp = null;
        _scene.destroy();

        while (_isCollecting)
            yield return null;
        yield return Collect();

        before_load_scene?.Invoke();
        // On a routine of its own: it runs only once, so it must go on even if this scene switch is dropped.
        yield return StartRoutine(MainGame.PreloadExtra());
        yield return load_asset(scene_asset_path, typeof(EngineObject), _scene, scene_asset: true, scene_name: scene_level_name);
        GameDebug.Log($"load scene {scene_level_name} cost: {Application.Clock.RealTime - begin}");
    }

    /// <summary>Loads an asset, or opens a scene's bundles, in advance.</summary>
    /// <param name="asset_path">A path ending in ".scn" is a scene.</param>
    /// <param name="life_time">Seconds until the asset is released; 0 or less keeps it until the program ends.</param>
    public IEnumerator preload(string asset_path, float life_time)
    {
        if (_isDestroyed)
            yield break;
        var handle = new AssetResource();
        var isScene = asset_path.EndsWith(".scn", StringComparison.Ordinal);
        var name = isScene ? Path.GetFileNameWithoutExtension(asset_path) : "";
        yield return load_asset(asset_path, typeof(EngineObject), handle, scene_asset: isScene, scene_name: name, is_preload: true);
        if (life_time <= 0)
            yield break;
        yield return new WaitForSeconds(life_time);
        handle.destroy();
    }

    public void PreloadAsync(string asset_path, float life_time) => StartRoutine(preload(asset_path, life_time));
}
