namespace Hearth;

/// <summary>Marks components that need a rectangle, which their object then gets automatically.</summary>
internal interface INeedsRect
{
}

/// <summary>Base of interface components that need a rectangle, such as graphics, controls and layouts.</summary>
public abstract class UiBehaviour : Behaviour, INeedsRect
{
    public RectTransform Rect => Transform.Rect!;
}
