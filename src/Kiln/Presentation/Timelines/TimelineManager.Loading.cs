/*
 * Loads the templates of cut-scenes, ahead of time through Preload or for playing through
 * StartLoading. LoadTemplateCoroutine finds or loads the main object, and PlayImplBySceneObject
 * checks it, places it, loads the related scenery, and then plays the cut-scene or queues it
 * behind the one that is playing. TimelineInfo.Director marks ownership: while it is null the
 * coroutine must clean up what it loaded, and once it is set the objects belong to the info.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr.ui.wui;

namespace zr;

public partial class TimelineManager
{
    /// <summary>
    /// Kept so that AbandonLoads can stop them; StartLoading sweeps out those that have ended.
    /// </summary>
    private readonly List<Routine> _loads = [];
    private readonly HashSet<uint> _loadingIds = [];
    /// <summary>
    /// An id stays until its asset arrives, even if the preload has been released meanwhile.
    /// </summary>
    private readonly HashSet<uint> _preloadingIds = [];

    /// <summary>Preloaded templates by id; null while one is loading.</summary>
    private readonly Dictionary<uint, AssetResource?> _preloaded = [];

    private Transform? _root;

    private static ResourceLoader Loader => ResourceLoader.Instance!;

    public bool IsLoading() => _loadingIds.Count > 0;

    public bool IsPreloading() => _preloadingIds.Count > 0;

    /// <summary>Loads the template and keeps it at most until the player leaves the scene.</summary>
    /// <param name="finishCallback">Called exactly once, whatever happens.</param>
    /// <returns>Whether loading has started.</returns>
    public bool Preload(uint id, Action? finishCallback = null)
    {
        // The key exists from the start of loading, so a repeated call starts no second load; its
        // callback runs at once, even if the asset is still on its way.
        if (_preloaded.ContainsKey(id))
        {
            Call(finishCallback);
            return false;
        }

        // A static cut-scene is already in the scene and has no template to load, so it is turned
        // down without an error, as is one that this device skips.
        if (!GetTimelineConfig(id, out var config) || config.IsStatic || QualitySetting.SkipTimeline(config.MinMemory))
        {
            Call(finishCallback);
            if (config is null)
                GameDebug.LogError("Preload timeline error, can not find timeline id: " + id);
            return false;
        }

        // Must be set before the request, because the callback keeps the asset only if it finds
        // this null entry.
        _preloaded[id] = null;
        _preloadingIds.Add(id);
        Loader.LoadAssetAsync(AssetPathOf(config.TemplatePath), handle =>
        {
            // Assets arriving after the scene or cut-scene has ended would never be released.
            if (_preloaded.TryGetValue(id, out var kept) && kept is null)
                _preloaded[id] = handle;
            else
                handle.destroy();
            _preloadingIds.Remove(id);
            Call(finishCallback);
        });
        return true;
    }

    /// <summary>
    /// A template "/plot/a" becomes "Assets/Res/plot/a.template".
    /// </summary>
    private static string AssetPathOf(string template) => $"Assets/Res{template}.template";

    private static void MoveIntoUIScene(SceneObject obj, string sceneName)
    {
        if (UISceneManager.Instance.GetUIScene(sceneName) is not { } scene)
            GameDebug.LogError($"TimelineManager: UIScene({sceneName}) is null");
        else if (scene.m_SceneTrans.IsAlive())
            obj.Transform.SetParent(scene.m_SceneTrans);
    }

    private static void Place(SceneObject obj, Vector3 position, Vector3 rotation, bool isLocal = false)
    {
        // With isLocal the object must already have its final parent, since the position is then
        // relative to it; scale and rotation are local in both cases.
        obj.SetActive(false);
        if (isLocal)
            obj.Transform.LocalPosition = position;
        else
            obj.Transform.Position = position;
        obj.Transform.LocalScale = Vector3.One;
        obj.Transform.LocalEulerAngles = rotation;
    }

    /// <summary>Ignores a name that is neither a script nor a component.</summary>
    private static void AddBehaviour(SceneObject obj, string name)
    {
        // A static cut-scene still has the behaviour from the last time it played.
        if (LuaScriptMgr.Instance.Lua is not null && LuaScriptMgr.Instance.IsLuaScriptExist(name))
        {
            if (obj.GetComponent<LuaComp>()?.mLuaScript != name)
                obj.AddComponent<LuaComp>().Init(name);
        }
        else if (ClassRegistry.FindComponent(name) is { } type && obj.GetComponent(type) is null)
        {
            obj.AddComponent(type);
        }
    }

    private void StartLoading(TimelineInfo info)
    {
        _loads.RemoveAll(load => !load.Running);
        if (Loader.StartRoutine(LoadTemplateCoroutine(info)) is { } load)
            _loads.Add(load);
    }

    private IEnumerator LoadTemplateCoroutine(TimelineInfo info)
    {
        var template = new TemplateResource();
        var related = new TemplateResource();
        // In an iterator, the finally block runs at the end, on yield break, and when the
        // enumerator is disposed, so an early exit cleans up too.
        try
        {
            if (info.IsStatic)
                template.obj_ = FindTimelineSceneObject(info.TemplatePath, info);
            else
                yield return Loader.load_template(AssetPathOf(info.TemplatePath), template);

            if (info.IsStatic && template.obj_ is null)
            {
                GameDebug.LogError($"TimelineManager: static timeline obj({info.TemplatePath}) is null");
                Call(info.FinishCallback);
                yield break;
            }

            // Has to come before PlayImplBySceneObject, which sets a position relative to the
            // backdrop.
            if (!info.IsStatic && info.IsInUIScene && template.obj_ is not null)
                MoveIntoUIScene(template.obj_, info.UISceneName);
            // Told before the related scenery loads, and also when loading failed. The cast drops
            // fractions, so 12.7 is told as 12; without an object or a director it is 0.
            if (OnTimelineObjLoadFinish is { } told)
                Guard.Run(told, (uint)(template.obj_?.GetComponent<TimelineDirector>()?.Duration ?? 0));
            yield return PlayImplBySceneObject(template.obj_, related, info);
        }
        finally
        {
            // On success the cut-scene has been played or queued by now, so IsLoading covers the
            // wait for the related template too.
            _loadingIds.Remove(info.Id);

            // Stopped while loading: the loaded objects have no owner.
            if (info.Director is null)
            {
                // A static object belongs to the scene and must survive; only a loaded template is
                // destroyed.
                EngineObject.DestroyNow(info.IsStatic ? null : template.obj_);
                EngineObject.DestroyNow(related.obj_);
            }
        }
    }

    private SceneObject? FindTimelineSceneObject(string name, TimelineInfo info)
    {
        // Inside a backdrop the name is searched below that scene's own transform, and
        // TimelineRoot plays no part.
        if (info.IsInUIScene)
            return UISceneManager.Instance.GetUIScene(info.UISceneName)?.m_SceneTrans?.Find(name)?.SceneObject;

        // The cached root dies with its scene, so it is looked up again once it is no longer
        // alive.
        if (!_root.IsAlive())
            _root = SceneObject.Find("TimelineRoot")?.Transform;
        if (_root is null)
            GameDebug.LogError("Play timeline error, can not find TimelineRoot, scene:" + Application.Scenes.Active.Name);
        return _root?.Find(name)?.SceneObject;
    }

    private IEnumerator PlayImplBySceneObject(SceneObject? obj, TemplateResource related, TimelineInfo info)
    {
        if (obj?.GetComponent<TimelineDirector>() is not { } director)
        {
            EngineObject.DestroyNow(obj);
            Call(info.FinishCallback);
            _loadingIds.Remove(info.Id);
            GameDebug.LogError(obj is null
                ? $"Play timeline {info.TemplatePath} error, can not load template!"
                : $"Play timeline {info.TemplatePath} error, can not find Director component!");
            yield break;
        }

        UIHelper.FindChild(obj, "SkipButton")?.SetActive(info.ShowSkipBtn);

        // Hidden before the wait, or its cameras would be active meanwhile. A static cut-scene that is still playing is left alone.
        if (director != mPlayingTimeline?.Director)
            Place(obj, info.Pos, info.Rotation, info.IsInUIScene);
        if (info.RelatedTemplatePath.Length > 0)
        {
            yield return Loader.load_template(AssetPathOf(info.RelatedTemplatePath), related);
            if (related.obj_ is null)
                GameDebug.LogError($"Play timeline {info.Id} error, can not load related template {info.RelatedTemplatePath}");
            else
                Place(related.obj_, info.RelatedTemplatePos, Vector3.Zero);
        }

        (info.Director, info.RelatedSceneObject) = (director, related.obj_);
        // The object may have been destroyed during the wait for the related template.
        if (info.BehaviorScript.Length > 0 && obj.IsAlive())
            AddBehaviour(obj, info.BehaviorScript);
        // Another cut-scene may have started while this one loaded. A queued one stays hidden, as
        // Place left it, until Begin activates it.
        if (mPlayingTimeline is null)
            PlayImpl(info);
        else
            _waiting.Enqueue(info);
    }

    private void AbandonLoads()
    {
        // Loops over a copy, so a change to the list while a load is being stopped cannot break
        // the loop.
        foreach (var load in _loads.ToArray())
            load.Stop();
        _loads.Clear();
        _loadingIds.Clear();
    }

    private void ReleasePreload(uint id)
    {
        // The handle is null while the asset is loading; with its entry gone, the callback in
        // Preload destroys the asset on arrival.
        if (_preloaded.Remove(id, out var handle))
            handle?.destroy();
    }

    private void ReleasePreloads()
    {
        foreach (var handle in _preloaded.Values)
            handle?.destroy();
        _preloaded.Clear();
    }
}
