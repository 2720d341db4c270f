/*
 * Turns the object between two sets of angles, either along the shortest arc or angle by angle.
 * The limits are stored as angles while value is a quaternion, so Begin converts both ends, and
 * the methods that copy limits use the local angles directly.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Rotates its object.</summary>
[ScriptVisible]
public class TweenRotation : UITweener
{
    /// <summary>In degrees.</summary>
    [Stored] public Vector3 from;
    [Stored] public Vector3 to;

    /// <summary>Takes the shortest rotation; otherwise each angle changes separately.</summary>
    [Stored] public bool quaternionLerp;

    public Quaternion value
    {
        get => Transform.LocalRotation;
        set => Transform.LocalRotation = value;
    }

    public Quaternion rotation
    {
        get => value;
        set => this.value = value;
    }

    public static TweenRotation Begin(SceneObject go, float duration, Quaternion rot)
    {
        var tween = Begin<TweenRotation>(go, duration);
        (tween.from, tween.to) = (Rotations.ToEuler(tween.value), Rotations.ToEuler(rot));
        return EndAtOnce(tween);
    }

    public void SetCurrentValueToStart() => Transform.LocalEulerAngles = from;

    public void SetCurrentValueToEnd() => Transform.LocalEulerAngles = to;

    public override void SetStartToCurrentValue() => from = Transform.LocalEulerAngles;

    public override void SetEndToCurrentValue() => to = Transform.LocalEulerAngles;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        // From 0 to 270 degrees about one axis, the quaternion path turns 90 degrees the other
        // way, while the angle path sweeps all 270. Only the angle path clamps the factor.
        if (quaternionLerp)
            value = Quaternion.Slerp(Rotations.FromEuler(from), Rotations.FromEuler(to), factor);
        else
            Transform.LocalEulerAngles = Vector3.Lerp(from, to, Math.Clamp(factor, 0, 1));
    }
}
