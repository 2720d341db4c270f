namespace Hearth;

/// <summary>Lets the pointer hit the graphics of its canvas.</summary>
public sealed class GraphicRaycaster : UiBehaviour
{
    protected internal override void OnEnabled() => Rect.Canvas?.Surface.MarkTree();

    protected internal override void OnDisabled() => Rect.Canvas?.Surface.MarkTree();
}
