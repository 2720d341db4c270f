using System.Numerics;

namespace Hearth;

/// <summary>Shows a texture, or a part of it.</summary>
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

    /// <summary>The shown part, 0 to 1 from the lower left; beyond that the texture repeats when it may.</summary>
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

    /// <summary>As many canvas units as the shown part has pixels.</summary>
    public void SetNativeSize()
    {
        if (_texture is null)
            return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = new Vector2(_texture.Width, _texture.Height) * _uvRect.Size;
    }

    protected override void FillMesh(UiMesh mesh) => mesh.AddQuad(PixelAdjustedRect, Color, _uvRect);
}

/// <summary>A raw image cut to a disc.</summary>
public sealed class RoundRawImage : RawImage
{
    internal override PixelFit PixelFit => PixelFit.None;

    protected override void FillMesh(UiMesh mesh) =>
        ImageShapes.AddEllipse(mesh, PixelAdjustedRect, Color, UvRect, PixelSize);
}
