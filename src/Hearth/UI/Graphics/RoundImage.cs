namespace Hearth;

/// <summary>An image cut to an ellipse, for portraits.</summary>
public sealed class RoundImage : Image
{
    internal override PixelFit PixelFit => PixelFit.None;

    protected override void FillMesh(UiMesh mesh) =>
        ImageShapes.AddEllipse(mesh, PixelAdjustedRect, Color, ImageShapes.UvOf(Sprite), PixelSize);
}
