using System.Numerics;

namespace Hearth;

/// <summary>Shows a texture or part of it.</summary>
public class RawImage : Graphic
{
    private Texture? _texture;
    private Rect _uvRect = new(0, 0, 1, 1);

    [Stored]
    public Texture? Texture
    {
        get => _texture;
        set
        {
            if (_texture == value)
                return;
            _texture = value;
            MarkMeshDirty();
            MarkMaterialDirty();
        }
    }

    /// <summary>The part to show, 0 to 1 from the lower left; beyond that, the texture repeats if its settings allow it.</summary>
    [Stored]
    public Rect UvRect
    {
        get => _uvRect;
        set
        {
            if (_uvRect == value)
                return;
            _uvRect = value;
            MarkMeshDirty();
        }
    }

    public override Texture? MainTexture => _texture;

    internal override PixelFit PixelFit => PixelFit.Edges;

    /// <summary>Gives the image as many canvas units as the shown part has pixels.</summary>
    public void SetNativeSize()
    {
        if (_texture is null)
            return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = new Vector2(_texture.Width, _texture.Height) * _uvRect.Size;
    }

    protected override void FillMesh(UiMesh mesh) => mesh.AddQuad(PixelAdjustedRect, Color, _uvRect);
}

/// <summary>A raw image cut to an ellipse.</summary>
public sealed class RoundRawImage : RawImage
{
    internal override PixelFit PixelFit => PixelFit.None;

    protected override void FillMesh(UiMesh mesh) =>
        ImageShapes.AddEllipse(mesh, PixelAdjustedRect, Color, UvRect, PixelSize);
}
