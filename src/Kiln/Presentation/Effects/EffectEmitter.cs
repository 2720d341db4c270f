using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Loads one effect template once and gives every caller its own copy.</summary>
[ScriptVisible]
public class EffectEmitter
{
    public delegate void InitFunc(SceneObject effect);

    private readonly List<InitFunc> _waiting = [];
    private readonly int _mostCopies;
    private EngineObject? _template;
    private AssetResource? _asset;
    private bool _destroyed;

    /// <param name="path">Path below "Assets/Res"; the extension ".template" is optional.</param>
    /// <param name="maxCount">Limit for live copies; callers beyond it get an empty object.</param>
    public EffectEmitter(string path, int maxCount)
    {
        _mostCopies = maxCount;
        MainGame.HeartBehavior?.StartRoutine(InitEmitter(path));
    }

    public bool Loaded => _template is not null;

    /// <summary>All copies are in use, so the next caller would get an empty object.</summary>
    internal bool IsUsedUp => _template is not null && ObjInstHelp.Instance.IsUsedUp(_template);

    /// <summary>Calls back at once if the template is loaded, otherwise after loading. Never if loading fails or the emitter is destroyed.</summary>
    public void CreateInstance(InitFunc? callback)
    {
        if (_destroyed || callback is null)
            return;
        if (Loaded)
            Serve(callback);
        else
            _waiting.Add(callback);
    }

    /// <summary>Removes a copy as if destroyed, but keeps it for the next caller; its owner must drop its reference.</summary>
    public static void Release(SceneObject? copy)
    {
        if (copy.IsAlive())
            ObjInstHelp.Instance.TakeBack(copy);
    }

    /// <summary>Destroys an object and releases its children, which are copies.</summary>
    public static void DestroyHolder(SceneObject holder)
    {
        for (var i = holder.Transform.ChildCount - 1; i >= 0; i--)
            Release(holder.Transform.GetChild(i).SceneObject);
        EngineObject.Destroy(holder);
    }

    /// <summary>Copies already in use stay alive.</summary>
    public void Destroy()
    {
        _destroyed = true;
        _template = null;
        _asset?.destroy();
        _waiting.Clear();
    }

    private IEnumerator InitEmitter(string path)
    {
        if (string.IsNullOrEmpty(path))
        {
            GameDebug.LogError("特效Template名字为空");
            yield break;
        }

        var asset = new AssetResource();
        var ending = Path.HasExtension(path) ? "" : ".template";
        yield return ResourceLoader.Instance?.load_asset($"Assets/Res/{path}{ending}", typeof(EngineObject), asset);
        if (asset.asset_ is not { } template)
        {
            GameDebug.LogError("Init emitter error, can not load template " + path);
            yield break;
        }

        if (_destroyed)
        {
            asset.destroy();
            yield break;
        }

        _asset = asset;
        OnObjectLoaded(template);
    }

    private void OnObjectLoaded(EngineObject template)
    {
        _template = template;
        if (template is SceneObject effect)
            ObjInstHelp.Instance.FillAhead(effect, _mostCopies);
        for (var i = 0; i < _waiting.Count; i++)
            Serve(_waiting[i]);
        _waiting.Clear();
    }

    private void Serve(InitFunc callback)
    {
        if (ObjInstHelp.Instance.InstantiateReuse(_template, _mostCopies) is { } copy)
            callback(copy);
    }
}
