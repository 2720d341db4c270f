using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Prepares objects of the game for use in a cut-scene.</summary>
internal static class TimelineObjects
{
    private const int NormalUpdate = 0;

    /// <summary>Adds an animator that runs even before any camera has seen the object.</summary>
    public static void AnimateAlways(this SceneObject target)
    {
        var animator = target.GetOrAddComponent<Animator>();
        (animator.UpdateMode, animator.Culling) = (NormalUpdate, AnimatorCulling.Always);
    }

    /// <summary>Places the model at its parent's position and rotation.</summary>
    public static void StandBelow(this SceneObject model, Transform? parent, float scale = 1)
    {
        model.Transform.SetParent(parent);
        (model.Transform.LocalPosition, model.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        model.Transform.LocalScale = new Vector3(scale);
    }
}
