using System.Collections;
using Hearth;
using KilnEngine;
using Tessel;

namespace zr.Dungeon;

public static partial class LevelObjectHelper
{
    /// <summary>Loads a model and puts it below the target; answers the running load, or null when there is nothing to load.</summary>
    public static Routine? SetObjectTemplate(SceneObject? target, NodeTemplateInfo? templateInfo, Action? finishCallback)
    {
        if (target == null || templateInfo == null)
        {
            GameDebug.LogError("[LevelObjectHelper SetObjectTemplate Error]: targetObject or templateInfo is null");
            return null;
        }

        return string.IsNullOrEmpty(templateInfo.TemplateFile)
            ? null
            : MainGame.HeartBehavior?.StartRoutine(Attach(target, templateInfo, finishCallback));
    }

    private static IEnumerator Attach(SceneObject target, NodeTemplateInfo info, Action? finishCallback)
    {
        var path = "Assets/" + info.TemplateFile;
        var loaded = new TemplateResource();
        yield return ResourceLoader.Instance?.load_template(path, loaded);
        if (loaded.obj_ is not { } model)
        {
            GameDebug.LogError($"Set object template {path} error, can not load template!");
            yield break;
        }
        if (!target.IsAlive())
        {
            GameDebug.LogError($"Set object template {path} error, target object is null!");
            EngineObject.Destroy(model);
            yield break;
        }

        model.Transform.SetParent(target.Transform, false);
        model.Transform.LocalPosition = info.LocalPosition;
        model.Transform.LocalScale = info.LocalScale;
        model.Transform.LocalRotation = info.LocalRotation;
        target.GetComponent<CollectionObjectBehaviour>()?.OnResLoaded();
        finishCallback?.Invoke();
    }
}
