using System.Collections;
using Hearth;

namespace KilnEngine;

/// <summary>Loads assets, templates and scenes by path, and runs routines that belong to no scene.</summary>
[ScriptVisible]
public partial class ResourceLoader : Behaviour
{
    public static ResourceLoader? Instance { get; private set; }

    public int BundleVersion { get; set; }

    public object? ServerBundleInfo { get; set; }

    /// <summary>The engine's load of the scene that is on its way, or none.</summary>
    public Operation? sceneLoadAsyncOp { get; set; }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    public void init()
    {
    }

    public AssetResource? LoadAsset(string asset_path, Type type) => throw new NotImplementedException();

    public IEnumerator load_asset(string path, Type type, AssetResource handle) => throw new NotImplementedException();

    public IEnumerator load_template(string path, TemplateResource handle) => throw new NotImplementedException();

    public IEnumerator load_scene(string path, string name, Func<IEnumerator>? before_load_scene) => throw new NotImplementedException();

    /// <param name="life_time">Seconds until the asset is released; 0 keeps it.</param>
    public IEnumerator preload(string path, float life_time) => throw new NotImplementedException();

    public void PreloadAsync(string path, float life_time) => StartRoutine(preload(path, life_time));
}
