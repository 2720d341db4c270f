/*
 * Blends a scroll position between two limits and writes it to one axis of the ScrollView on the
 * same object. The position is also kept in a field, which the methods that copy limits use
 * instead of the view.
 */
using Hearth;

namespace zr.ui.wui;

/// <summary>Scrolls the view on its object.</summary>
[ScriptVisible]
public class TweenScrollNormalizedPosition : UITweener
{
    /// <summary>0 is left or bottom, 1 is right or top.</summary>
    [Stored] public float from;
    [Stored] public float to;
    [Stored] public bool isHorizontal;

    /// <summary>The current position.</summary>
    public float value;

    private ScrollView? _view;

    /// <summary>
    /// Looked up again whenever the remembered view is missing or destroyed.
    /// </summary>
    private ScrollView? View => _view.IsAlive() ? _view : _view = GetComponent<ScrollView>();

    public static TweenScrollNormalizedPosition Begin(SceneObject go, float duration, float position, bool isHorizontal)
    {
        var tween = Begin<TweenScrollNormalizedPosition>(go, duration);
        tween.isHorizontal = isHorizontal;
        // Starts from the view's position on the chosen axis, or from 0 without a view.
        tween.from = (isHorizontal ? tween.View?.HorizontalPosition : tween.View?.VerticalPosition) ?? 0;
        tween.to = position;
        return EndAtOnce(tween);
    }

    public void SetCurrentValueToStart() => value = from;

    public void SetCurrentValueToEnd() => value = to;

    /// <summary>
    /// Takes the last position stored in the field, not one the user has since scrolled to.
    /// </summary>
    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        // Updated even when there is no view to scroll.
        value = (1 - factor) * from + to * factor;
        if (View is not { } view)
            return;
        if (isHorizontal)
            view.HorizontalPosition = value;
        else
            view.VerticalPosition = value;
    }
}
