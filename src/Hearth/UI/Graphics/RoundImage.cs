namespace Hearth;

/// <summary>An image cut to a disc, for portraits.</summary>
public sealed class RoundImage : Image
{
    private const int Corners = 48;

    protected override void FillMesh(UiMesh mesh) =>
        ImageShapes.AddEllipse(mesh, PixelAdjustedRect, Color, ImageShapes.UvOf(Sprite), Corners);
}
