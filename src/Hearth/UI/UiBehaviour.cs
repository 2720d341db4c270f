namespace Hearth;

/// <summary>Marks components that need a rectangle, which their object then gets automatically.</summary>
internal interface INeedsRect
{
}

/// <summary>Base of interface components: graphics, controls, layouts, mesh effects and raycasters.</summary>
public abstract class UiBehaviour : Behaviour, INeedsRect
{
    /// <summary>The object's rectangle.</summary>
    public RectTransform Rect => Transform.Rect!;
}
