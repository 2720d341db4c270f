using System.Numerics;

namespace Hearth;

/// <summary>How an image fills its rectangle; templates store the numbers.</summary>
public enum ImageKind
{
    /// <summary>One stretched picture.</summary>
    Simple,

    /// <summary>The sprite's borders keep their width.</summary>
    Sliced,

    /// <summary>Only part of the picture is shown; see <see cref="Image.FillAmount"/>.</summary>
    Filled,
}

/// <summary>Direction in which a filled image grows.</summary>
public enum FillMethod
{
    Horizontal,
    Vertical,

    /// <summary>Clockwise around the centre, from the top.</summary>
    Radial,
}

/// <summary>Shows a sprite, or without one a plain rectangle.</summary>
public class Image : Graphic, ILayoutElement
{
    private Sprite? _sprite;
    private ImageKind _kind;
    private FillMethod _fillMethod = FillMethod.Radial;
    private float _fillAmount = 1;
    private bool _fillsFromEnd;

    [Stored]
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value)
                return;
            var sameSize = _sprite?.Rect.Size == value?.Rect.Size;
            _sprite = value;
            MarkMeshDirty();
            MarkMaterialDirty();
            if (!sameSize)
                MarkLayoutDirty();
        }
    }

    [Stored]
    public ImageKind Kind
    {
        get => _kind;
        set => Write(ref _kind, value);
    }

    [Stored]
    public FillMethod FillMethod
    {
        get => _fillMethod;
        set => Write(ref _fillMethod, value);
    }

    /// <summary>Share of a filled image that is shown, 0 to 1.</summary>
    [Stored]
    public float FillAmount
    {
        get => _fillAmount;
        set => Write(ref _fillAmount, Math.Clamp(value, 0, 1));
    }

    /// <summary>Whether the image fills from the right, from the top or anticlockwise.</summary>
    [Stored]
    public bool FillsFromEnd
    {
        get => _fillsFromEnd;
        set => Write(ref _fillsFromEnd, value);
    }

    public override Texture? MainTexture => _sprite?.Texture;

    /// <summary>Size of the sprite in canvas units.</summary>
    public Vector2 NativeSize => _sprite is null ? Vector2.Zero : _sprite.Rect.Size / PixelsPerUnit;

    public virtual float PreferredWidth => NativeSize.X;

    public virtual float PreferredHeight => NativeSize.Y;

    internal override PixelFit PixelFit => _kind == ImageKind.Filled ? PixelFit.None : PixelFit.Edges;

    private float PixelsPerUnit =>
        (_sprite?.PixelsPerCanvasUnit ?? 1) * 100 / (Rect.Canvas?.PixelsPerUnit ?? 100);

    public void SetNativeSize()
    {
        if (_sprite is null)
            return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = NativeSize;
    }

    protected override void FillMesh(UiMesh mesh)
    {
        var place = PixelAdjustedRect;
        var uv = ImageShapes.UvOf(_sprite);
        switch (_kind)
        {
            case ImageKind.Sliced when _sprite is not null && _sprite.Border != Vector4.Zero:
                ImageShapes.AddSliced(mesh, place, Color, uv, _sprite, PixelsPerUnit);
                break;
            case ImageKind.Filled when _fillAmount < 1:
                ImageShapes.AddFilled(mesh, place, Color, uv, _fillMethod, _fillAmount, _fillsFromEnd);
                break;
            default:
                mesh.AddQuad(place, Color, uv);
                break;
        }
    }

    private void Write<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkMeshDirty();
    }
}
