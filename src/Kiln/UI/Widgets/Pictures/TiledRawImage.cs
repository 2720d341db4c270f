using System.Numerics;
using Hearth;

/// <summary>Fills itself with a repeating texture, one texel per screen pixel.</summary>
[ScriptVisible]
public class TiledRawImage : RawImage
{
    protected override void FillMesh(UiMesh mesh)
    {
        if (Texture is { } texture && Canvas is { } canvas)
        {
            var tiles = Rect.SizeDelta / new Vector2(texture.Width, texture.Height) * canvas.ScaleFactor;
            UvRect = new Rect(0, 0, tiles.X, tiles.Y);
        }
        base.FillMesh(mesh);
    }
}
