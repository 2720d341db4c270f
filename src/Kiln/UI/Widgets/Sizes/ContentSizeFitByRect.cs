using System.Numerics;
using Hearth;

/// <summary>Gives its rectangle the size of another one.</summary>
[ScriptVisible]
public class ContentSizeFitByRect : Behaviour
{
    [Stored] public RectTransform? targetRect;

    /// <summary>Added on both sides.</summary>
    [Stored] public Vector2 Padding;

    /// <summary>0 for no limit.</summary>
    [Stored] public float MaxHeight;
    [Stored] public EFitMode HorizontalFitMode;
    [Stored] public EFitMode VerticalFitMode;

    public void ResetSize()
    {
        if (!targetRect.IsAlive() || Transform.Rect is not { } rect)
            return;
        var (own, other) = (rect.SizeDelta, targetRect.SizeDelta + Padding * 2);
        var width = HorizontalFitMode == EFitMode.PreferredSize ? other.X : own.X;
        var height = VerticalFitMode == EFitMode.PreferredSize ? other.Y : own.Y;
        rect.SizeDelta = new Vector2(width, MaxHeight > 0 ? Math.Min(height, MaxHeight) : height);
    }

    protected override void OnStart() => ResetSize();

    protected override void OnUpdate() => ResetSize();
}
