namespace Hearth;

/// <summary>Stands on a rectangle: an object that gets such a component also gets a rectangle.</summary>
internal interface INeedsRect
{
}

/// <summary>Base of graphics, controls, layouts, mesh effects and raycasters.</summary>
public abstract class UiBehaviour : Behaviour, INeedsRect
{
    /// <summary>The rectangle of the object.</summary>
    public RectTransform Rect => Transform.Rect!;
}
