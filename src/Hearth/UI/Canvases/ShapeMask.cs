namespace Hearth;

/// <summary>Clips everything below it to the shape of the graphic on its object.</summary>
public sealed class ShapeMask : UiBehaviour
{
    private bool _showsGraphic = true;

    /// <summary>Whether the graphic itself is also drawn.</summary>
    [Stored]
    public bool ShowsGraphic
    {
        get => _showsGraphic;
        set
        {
            _showsGraphic = value;
            Rect.Canvas?.Surface.MarkMesh();
        }
    }

    protected internal override void OnEnabled() => Rect.Canvas?.Surface.MarkTree();

    protected internal override void OnDisabled() => Rect.Canvas?.Surface.MarkTree();
}
