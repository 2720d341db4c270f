/*
 * Blends an angle between two limits and places the rectangle at that angle on the circle around
 * centerPos. Begin takes both angles from the caller, so the rectangle's present position has no
 * influence on the path.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Moves its rectangle along a circle.</summary>
[ScriptVisible]
public class TweenCircleAnchoredPosition : UITweener
{
    [Stored] public Vector2 centerPos;
    [Stored] public float radius;
    [Stored] public float fromDegree;
    [Stored] public float toDegree;

    /// <summary>The current angle, in degrees.</summary>
    public float value;

    public static TweenCircleAnchoredPosition Begin(
        SceneObject go, float duration, Vector2 centerPos, float radius, float fromDegree, float toDegree)
    {
        var tween = Begin<TweenCircleAnchoredPosition>(go, duration);
        (tween.centerPos, tween.radius, tween.fromDegree, tween.toDegree) = (centerPos, radius, fromDegree, toDegree);
        return EndAtOnce(tween);
    }

    /// <summary>
    /// Changes only the stored angle; the rectangle itself moves in OnUpdate.
    /// </summary>
    public void SetCurrentValueToStart() => value = fromDegree;

    public void SetCurrentValueToEnd() => value = toDegree;

    public override void SetStartToCurrentValue() => fromDegree = value;

    public override void SetEndToCurrentValue() => toDegree = value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        // Angles are not wrapped, so 350 to 10 runs backwards through 180.
        value = (1 - factor) * fromDegree + toDegree * factor;
        // With centre (0, 0) and radius 10, 0 degrees gives (10, 0) and 90 degrees gives (0, 10).
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(value));
        if (Transform.Rect is { } rect)
            rect.AnchoredPosition = centerPos + new Vector2(cos, sin) * radius;
    }
}
