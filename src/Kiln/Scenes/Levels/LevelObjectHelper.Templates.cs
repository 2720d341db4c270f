/*
 * Gives level objects their models and trigger colliders. Colliders are added at once, but a model
 * arrives later: SetObjectTemplate checks its input and starts Attach as a routine, which waits
 * for the load, then parents and places the model and reports completion. The target can therefore
 * disappear between the request and the attachment.
 */
using System.Collections;
using Hearth;
using KilnEngine;
using Tessel;

namespace zr.Dungeon;

public static partial class LevelObjectHelper
{
    /// <summary>Loads a model and puts it under the target; returns the running load, or null if there is nothing to load.</summary>
    public static Routine? SetObjectTemplate(SceneObject? target, NodeTemplateInfo? templateInfo, Action? finishCallback)
    {
        if (target == null || templateInfo == null)
        {
            GameDebug.LogError("[LevelObjectHelper SetObjectTemplate Error]: targetObject or templateInfo is null");
            return null;
        }

        // Without a template file nothing is logged and finishCallback is not called, so a caller
        // that waits for it must check for null.
        return string.IsNullOrEmpty(templateInfo.TemplateFile)
            ? null
            : MainGame.HeartBehavior?.StartRoutine(Attach(target, templateInfo, finishCallback));
    }

    /// <summary>Adds a trigger of this shape to the target; a shape that is not a trigger adds nothing.</summary>
    public static void SetObjectShapeCollider(SceneObject? target, ShapeInfo? shapeInfo)
    {
        // The order of the tests matters: undefined types are rejected first, so the last branch
        // gives a box to a trigger of any defined type but SPHERE.
        if (target == null || shapeInfo == null)
            Log.Error("[LevelObjectHelper SetObjectShapeCollider Error]: targetObject or shapeInfo is null");
        else if (!Enum.IsDefined(shapeInfo.Type))
            Log.Error("[LevelObjectHelper SetObjectShapeCollider Error]: shapeType error");
        else if (shapeInfo is { IsTrigger: true, Type: ShapeType.SPHERE })
            AddTrigger<SphereCollider>(target).Radius = shapeInfo.SphereRadius;
        else if (shapeInfo.IsTrigger)
            AddTrigger<BoxCollider>(target).Size = shapeInfo.BoxSize;
    }

    private static T AddTrigger<T>(SceneObject target) where T : Hearth.Collider, new()
    {
        var collider = target.AddComponent<T>();
        collider.IsTrigger = true;
        return collider;
    }

    /// <summary>
    /// Calls finishCallback only after the model is attached; both failure paths end without it.
    /// </summary>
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
        // The target may have been destroyed during the load; the model has no parent here yet, so
        // it must be destroyed separately.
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
        // Comes after the placement, so that the behaviour and then the callback find the model
        // under the target.
        target.GetComponent<CollectionObjectBehaviour>()?.OnResLoaded();
        finishCallback?.Invoke();
    }
}
