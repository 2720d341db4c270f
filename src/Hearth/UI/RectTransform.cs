using System.Numerics;

namespace Hearth;

/// <summary>Places an object as a rectangle in that of its parent; all members are views of one state.</summary>
public sealed partial class RectTransform : Component
{
    /// <summary>Fractions of the parent's rectangle, from its lower left.</summary>
    [Stored] public Vector2 AnchorMin { get; set; } = new(0.5f, 0.5f);

    [Stored] public Vector2 AnchorMax { get; set; } = new(0.5f, 0.5f);

    [Stored] public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    /// <summary>From the anchors' point to the pivot.</summary>
    [Stored] public Vector2 AnchoredPosition { get; set; }

    /// <summary>Size beyond what the anchors span.</summary>
    [Stored] public Vector2 SizeDelta { get; set; } = new(100, 100);

    /// <summary>The rectangle in own coordinates, with the pivot at (0, 0).</summary>
    public Rect Rect => throw new NotImplementedException();
}
