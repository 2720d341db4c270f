using System.Numerics;
using Hearth;

/// <summary>Fits a rectangle to its children while their number differs from that at the start.</summary>
[ScriptVisible]
public class FitSizeWithChild : Behaviour
{
    public enum E_FitType { Vertical = 1, Horizontal = 2 }

    [Stored] public E_FitType FitType = E_FitType.Vertical;

    private int _countAtStart;

    protected override void OnStart() => _countAtStart = Transform.ChildCount;

    protected override void OnUpdate()
    {
        if (Transform.ChildCount == _countAtStart || Transform.Rect is not { } rect)
            return;

        var size = Vector2.Zero;
        for (var i = 0; i < Transform.ChildCount && Transform.GetChild(i).Rect is { } child; i++)
        {
            var its = SizeOf(child, rect);
            var (sum, largest) = (size + its, Vector2.Max(size, its));
            size = FitType == E_FitType.Vertical ? new Vector2(largest.X, sum.Y) : new Vector2(sum.X, largest.Y);
        }

        if (size != rect.SizeDelta)
            rect.SizeDelta = size;
    }

    /// <summary>A child that is stretched along the list adds nothing to its length. One that is stretched across it leaves its breadth.</summary>
    private Vector2 SizeOf(RectTransform child, RectTransform list)
    {
        var kept = list.SizeDelta * (FitType == E_FitType.Vertical ? Vector2.UnitX : Vector2.UnitY);
        return new Vector2(
            child.AnchorMin.X == child.AnchorMax.X ? child.SizeDelta.X : kept.X,
            child.AnchorMin.Y == child.AnchorMax.Y ? child.SizeDelta.Y : kept.Y);
    }
}
