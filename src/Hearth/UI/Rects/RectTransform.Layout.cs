namespace Hearth;

/// <summary>What layouts know of this object.</summary>
public sealed partial class RectTransform
{
    /// <summary>Arranges the children of this object, while it is enabled.</summary>
    internal LayoutGroup? Group { get; set; }

    /// <summary>Sizes this object by its content, while it is enabled.</summary>
    internal ContentSizeFitter? Fitter { get; set; }

    internal bool WaitsForLayout { get; set; }

    internal bool IsLaidOut => Group is not null || Fitter is not null;

    /// <summary>The parent, when it arranges its children.</summary>
    internal RectTransform? LayoutParent => Transform.Parent?.Rect is { Group: not null } parent ? parent : null;

    /// <summary>Lays out this object and all groups below it, without waiting for the end of the frame.</summary>
    public void RebuildLayout() => Application.UI.Layouts.Rebuild(this);
}
