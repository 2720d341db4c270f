namespace Hearth;

/// <summary>The object's links to layouts.</summary>
public sealed partial class RectTransform
{
    /// <summary>The layout group on this object, while it is enabled.</summary>
    internal LayoutGroup? Group { get; set; }

    /// <summary>The size fitter on this object, while it is enabled.</summary>
    internal ContentSizeFitter? Fitter { get; set; }

    internal bool WaitsForLayout { get; set; }

    internal bool IsLaidOut => Group is not null || Fitter is not null;

    /// <summary>The parent, if it arranges its children.</summary>
    internal RectTransform? LayoutParent => Transform.Parent?.Rect is { Group: not null } parent ? parent : null;

    /// <summary>Lays out this object and the groups below it at once, down to the first object without a group.</summary>
    public void RebuildLayout() => Application.UI.Layouts.Rebuild(this);
}
