/*
 * Resizes its object along each axis to the minimum or preferred size that the object's own
 * components request through LayoutSizes. While enabled it is the rectangle's Fitter, which
 * LayoutQueue runs right after measuring the object's group on the same axis, so the group's sizes
 * are up to date when Fit reads them.
 */
namespace Hearth;

/// <summary>How a size is fitted to the content; templates store the numbers.</summary>
public enum SizeFit
{
    Free,
    Minimum,
    Preferred,
}

/// <summary>Gives its object the size that its content needs.</summary>
public sealed class ContentSizeFitter : UiBehaviour, ILayoutController
{
    private SizeFit _horizontal;
    private SizeFit _vertical;

    [Stored]
    public SizeFit Horizontal
    {
        get => _horizontal;
        set
        {
            _horizontal = value;
            Mark();
        }
    }

    [Stored]
    public SizeFit Vertical
    {
        get => _vertical;
        set
        {
            _vertical = value;
            Mark();
        }
    }

    public void LayoutHorizontally() => Fit(0, _horizontal);

    public void LayoutVertically() => Fit(1, _vertical);

    protected internal override void OnEnabled()
    {
        Rect.Fitter = this;
        Mark();
    }

    protected internal override void OnDisabled() => Rect.Fitter = null;

    private void Fit(int axis, SizeFit fit)
    {
        // Free leaves the size on this axis untouched.
        if (fit == SizeFit.Free)
            return;
        var sizes = LayoutSizes.Of(SceneObject, axis);
        Rect.SetSize(axis, fit == SizeFit.Minimum ? sizes.Min : sizes.Preferred);
    }

    private void Mark()
    {
        // While the component is not running, a change only stores the value; OnEnabled marks the
        // layout.
        if (IsRunning)
            Application.UI.Layouts.Mark(Rect);
    }
}
