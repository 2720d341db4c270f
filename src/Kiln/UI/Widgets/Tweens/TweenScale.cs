/*
 * Blends the local scale between two vectors, with Begin starting from the current scale.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Scales its object.</summary>
[ScriptVisible]
public class TweenScale : StraightTween<Vector3>
{
    /// <summary>
    /// Without this both limits would default to zero, and an unconfigured tween would shrink the
    /// object to nothing.
    /// </summary>
    public TweenScale() => from = to = Vector3.One;

    public override Vector3 value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    public Vector3 scale
    {
        get => value;
        set => this.value = value;
    }

    public static TweenScale Begin(SceneObject go, float duration, Vector3 scale)
    {
        var tween = Begin<TweenScale>(go, duration);
        (tween.from, tween.to) = (tween.value, scale);
        return EndAtOnce(tween);
    }

    /// <summary>
    /// The factor is not clamped, so the scale can overshoot either limit.
    /// </summary>
    protected override void OnUpdate(float factor, bool isFinished) => value = from * (1 - factor) + to * factor;
}
