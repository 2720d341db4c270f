using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Makes objects of the game fit for a part in a cut-scene.</summary>
internal static class TimelineObjects
{
    private const int NormalUpdate = 0;

    /// <summary>Gives it an animator that also poses what no camera has seen yet.</summary>
    public static void AnimateAlways(this SceneObject target)
    {
        var animator = target.GetOrAddComponent<Animator>();
        (animator.UpdateMode, animator.Culling) = (NormalUpdate, AnimatorCulling.Always);
    }

    /// <summary>At the parent's own place, and turned as it is.</summary>
    public static void StandBelow(this SceneObject model, Transform? parent, float scale = 1)
    {
        model.Transform.SetParent(parent);
        (model.Transform.LocalPosition, model.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        model.Transform.LocalScale = new Vector3(scale);
    }
}
