/*
 * Blends the anchored position between two points, with Begin starting from the current one. On an
 * object without a rectangle, reading gives zero and writing does nothing.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Moves its rectangle relative to its anchors.</summary>
[ScriptVisible]
public class TweenAnchoredPosition : StraightTween<Vector2>
{
    public override Vector2 value
    {
        get => Transform.Rect?.AnchoredPosition ?? default;
        set
        {
            if (Transform.Rect is { } rect)
                rect.AnchoredPosition = value;
        }
    }

    public Vector2 anchoredPosition
    {
        get => value;
        set => this.value = value;
    }

    public static TweenAnchoredPosition Begin(SceneObject go, float duration, Vector2 pos)
    {
        var tween = Begin<TweenAnchoredPosition>(go, duration);
        (tween.from, tween.to) = (tween.value, pos);
        return EndAtOnce(tween);
    }

    /// <summary>
    /// The factor is not clamped: from 0 to 100, a factor of 1.1 gives 110.
    /// </summary>
    protected override void OnUpdate(float factor, bool isFinished) => value = from * (1 - factor) + to * factor;
}
