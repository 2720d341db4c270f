using System.Numerics;

namespace Hearth;

/// <summary>A named part of a texture, for interface pictures.</summary>
public sealed class Sprite : Asset
{
    public Sprite(Texture texture, Rect rect, Vector2? pivot = null, Vector4 border = default)
    {
        Texture = texture;
        Rect = rect;
        Pivot = pivot ?? new Vector2(0.5f, 0.5f);
        Border = border;
    }

    public Texture Texture { get; }

    /// <summary>The part's area, in pixels from the texture's lower left.</summary>
    public Rect Rect { get; }

    public Vector2 Pivot { get; }

    /// <summary>Widths of the borders that a sliced image does not stretch: left, bottom, right, top.</summary>
    public Vector4 Border { get; }

    /// <summary>Pixels per canvas unit; above 1 for art that stays sharp on large screens.</summary>
    public float PixelsPerCanvasUnit { get; init; } = 1;

    private protected override EngineObject CreateCopy() =>
        new Sprite(Texture, Rect, Pivot, Border) { Name = Name, PixelsPerCanvasUnit = PixelsPerCanvasUnit };
}
