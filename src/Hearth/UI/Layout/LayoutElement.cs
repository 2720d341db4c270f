/*
 * Holds explicit sizes that compete with those of the object's other layout elements. Its priority
 * is 1 where the interface's default is 0, so LayoutSizes prefers its values, but skips negative
 * ones, which every size starts with, and lets the other elements decide. Changes mark the layout
 * as outdated.
 */
namespace Hearth;

/// <summary>Overrides the sizes that other components of its object request from layouts.</summary>
public sealed class LayoutElement : UiBehaviour, ILayoutElement
{
    /// <summary>
    /// Read by LayoutGroup.CollectChildren, which leaves the object out only while this component
    /// is usable.
    /// </summary>
    private bool _ignoresLayout;
    private float _minWidth = -1;
    private float _minHeight = -1;
    private float _preferredWidth = -1;
    private float _preferredHeight = -1;
    private float _flexibleWidth = -1;
    private float _flexibleHeight = -1;

    /// <summary>Whether the layout group above ignores this object.</summary>
    [Stored]
    public bool IgnoresLayout
    {
        get => _ignoresLayout;
        set => Write(ref _ignoresLayout, value);
    }

    /// <summary>A negative value means no preference, as for all sizes of the element.</summary>
    [Stored]
    public float MinWidth
    {
        get => _minWidth;
        set => Write(ref _minWidth, value);
    }

    [Stored]
    public float MinHeight
    {
        get => _minHeight;
        set => Write(ref _minHeight, value);
    }

    [Stored]
    public float PreferredWidth
    {
        get => _preferredWidth;
        set => Write(ref _preferredWidth, value);
    }

    [Stored]
    public float PreferredHeight
    {
        get => _preferredHeight;
        set => Write(ref _preferredHeight, value);
    }

    [Stored]
    public float FlexibleWidth
    {
        get => _flexibleWidth;
        set => Write(ref _flexibleWidth, value);
    }

    [Stored]
    public float FlexibleHeight
    {
        get => _flexibleHeight;
        set => Write(ref _flexibleHeight, value);
    }

    /// <summary>
    /// Priority is compared before size, so a 50 set here beats an 80 from an element of priority
    /// 0.
    /// </summary>
    int ILayoutElement.LayoutPriority => 1;

    protected internal override void OnEnabled() => Application.UI.Layouts.Mark(Rect);

    protected internal override void OnDisabled() => Application.UI.Layouts.Mark(Rect);

    private void Write<T>(ref T field, T value)
    {
        // Writing the same value again, even in every frame, causes no new layout.
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsRunning)
            Application.UI.Layouts.Mark(Rect);
    }
}
