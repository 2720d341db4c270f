namespace Hearth;

/// <summary>Clips everything below it to its rectangle, in drawing and in hit tests.</summary>
public sealed class RectMask : UiBehaviour
{
    protected internal override void OnEnabled() => Rect.Canvas?.Surface.MarkTree();

    protected internal override void OnDisabled() => Rect.Canvas?.Surface.MarkTree();
}
