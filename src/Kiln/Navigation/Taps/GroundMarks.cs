/*
 * Takes a pooled effect for each tap, places it when its asynchronous load finishes, and later
 * returns it to the pool. The newest mark is held in a field; the one it replaces gets a timer,
 * which ends in the same recycling method as an explicit hide.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Marks where the player has tapped the ground. A mark stays until the walk ends, or until a moment after the next tap.</summary>
internal sealed class GroundMarks
{
    private const string Template = ResPath.EFFECT_CLICKARROW;
    private const float LingerSeconds = 0.5f;

    private SceneObject? _newest;

    public void LoadEffect(Vector3 point) =>
        ObjCachePoolMgr.Instance?.LoadTemplateAsync(
            Template, ObjCachePoolType.SMALL_TEMPLATE, Template, mark => OnEffectResLoad(mark as SceneObject, point));

    public void OnDisableClickEffect(CEventBaseArgs? args)
    {
        OnDelayTimerFinish(_newest);
        _newest = null;
    }

    private void OnEffectResLoad(SceneObject? mark, Vector3 point)
    {
        if (mark is null)
            return;
        // If the load hands back the mark already held, a timer on it would recycle it while it
        // shows the new tap.
        if (_newest.IsAlive() && _newest != mark)
            LetLinger(_newest);
        _newest = mark;
        mark.SetActive(false);
        mark.Transform.Position = point;
        mark.SetActive(true);
    }

    private static void LetLinger(SceneObject mark)
    {
        var delay = mark.GetOrAddComponent<DelayTimeComponent>();
        delay.DelayTime = LingerSeconds;
        delay.SetEndCallBack(new DelayTimeComponent.EndCallBackInfo(OnDelayTimerFinish, mark));
        delay.Start();
    }

    /// <summary>
    /// Does nothing for null or a mark no longer alive, so a hide may be requested in every frame.
    /// </summary>
    private static void OnDelayTimerFinish(object? effect)
    {
        if (effect is not SceneObject mark || !mark.IsAlive())
            return;
        mark.GetComponent<DelayTimeComponent>()?.Reset();
        ObjCachePoolMgr.Instance?.RecycleTemplate(mark, ObjCachePoolType.SMALL_TEMPLATE, Template);
    }
}
