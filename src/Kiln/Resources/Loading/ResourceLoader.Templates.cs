using System.Collections;
using System.Numerics;
using Hearth;

namespace KilnEngine;

public sealed partial class ResourceLoader
{
    /// <summary>Initial position far below every scene, until the caller moves the object.</summary>
    private static readonly Vector3 _firstPlace = new(-100, -1000, -100);

    /// <summary>Objects created from templates, each with a reference to its template.</summary>
    private static readonly List<(SceneObject Copy, AssetObject Template)> _copies = [];

    /// <summary>Templates that stay loaded until the program ends.</summary>
    private readonly HashSet<string> _keptTemplates = [];

    /// <summary>Loads a template over several frames and creates an object from it.</summary>
    /// <param name="asset_path">"Assets/Res/... .template".</param>
    /// <param name="result">Receives the object.</param>
    /// <param name="dont_destroy_on_load">The object outlives its scene.</param>
    /// <param name="cache_global_bundle">The template stays loaded until the program ends.</param>
    /// <param name="parent">Parent of the object; null makes it a root.</param>
    public IEnumerator load_template(
        string asset_path, TemplateResource result, bool dont_destroy_on_load = false, bool cache_global_bundle = false,
        Transform? parent = null)
    {
        Localize(ref asset_path);
        if (_isDestroyed || !IsTemplate(asset_path, Log.Error))
            yield break;

        var handle = new AssetResource();
        yield return load_asset(asset_path, typeof(SceneObject), handle);
        if (handle.get_obj() is not null)
            result.obj_ = MakeCopy(handle, dont_destroy_on_load, parent);
        if (!cache_global_bundle || !_keptTemplates.Add(asset_path))
            handle.destroy();
    }

    public void LoadTemplateAsync(string asset_path, Action<SceneObject?>? call_back) =>
        StartRoutine(LoadTemplateThen(asset_path, call_back));

    /// <summary>Loads a template and creates an object from it, all before returning.</summary>
    public SceneObject? LoadTemplate(string asset_path)
    {
        if (_isDestroyed || !IsTemplate(asset_path, GameDebug.LogError) || LoadAsset(asset_path, typeof(SceneObject)) is not { } handle)
            return null;
        var copy = instantiate_template_from_asset_object(handle, null);
        handle.destroy();
        return copy;
    }

    /// <summary>Creates an object that keeps the handle's template loaded while it lives.</summary>
    public SceneObject instantiate_template_from_asset_object(AssetResource asset, Transform? parent)
    {
        var template = asset.get_obj()!;
        var copy = Clone((SceneObject)template.get_obj_!, parent);
        template.add_ref();

        // Cleaned whenever the list would grow; otherwise it would keep all copies destroyed during a long stay on one map.
        if (_copies.Count == _copies.Capacity)
            ReleaseDeadCopies();
        _copies.Add((copy, template));
        return copy;
    }

    private SceneObject MakeCopy(AssetResource handle, bool kept, Transform? parent)
    {
        var copy = instantiate_template_from_asset_object(handle, parent);
        if (kept)
            copy.KeptAcrossScenes = true;
        copy.Transform.Position = _firstPlace;
        foreach (var trail in copy.GetComponentsInChildren<TrailRenderer>(includeInactive: true))
            trail.Clear();
        return copy;
    }

    private IEnumerator LoadTemplateThen(string path, Action<SceneObject?>? done)
    {
        var handle = new TemplateResource();
        yield return load_template(path, handle);
        done?.Invoke(handle.obj_);
    }

    private static bool IsTemplate(string path, Action<string> complain)
    {
        if (path.EndsWith(".template", StringComparison.OrdinalIgnoreCase))
            return true;
        complain($"{path.ToLowerInvariant()} is not a template!");
        return false;
    }
}
