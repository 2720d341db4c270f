namespace Hearth;

/// <summary>Lets the graphics of its canvas take hits.</summary>
public sealed class GraphicRaycaster : UiBehaviour
{
    protected internal override void OnEnabled() => Rect.Canvas?.Surface.MarkTree();

    protected internal override void OnDisabled() => Rect.Canvas?.Surface.MarkTree();
}
