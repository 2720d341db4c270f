/*
 * Pushes each item sideways by its vertical distance from the middle of the view, recomputed on
 * each scroll change from the content's own position.
 */
using System.Numerics;
using Hearth;

/// <summary>Bends a vertical list along an ellipse around the middle of its view.</summary>
[ScriptVisible]
public class EllipseScrollView : Behaviour
{
    /// <summary>The two semi-axes; zero keeps the list straight.</summary>
    [Stored] public Vector2 EllipseSize;

    private ScrollView? _scroll;

    public void OnScrollPosChange(Vector2 position) => Reposition(position);

    public void Reposition(Vector2 position)
    {
        if (EllipseSize == Vector2.Zero || _scroll is not { Vertical: true, Content: { } content })
            return;

        var middle = _scroll.Viewport.SizeDelta.Y / 2 + content.AnchoredPosition.Y;
        for (var i = 0; i < content.Transform.ChildCount; i++)
        {
            if (content.Transform.GetChild(i).Rect is not { } item)
                continue;
            // With semi-axes of 100 and 200, an item 120 from the middle gives 0.6, a bend of 0.8
            // and an X of 20. At 250 it is past the ellipse: 1.25, 0.75 and 175.
            var height = (middle + item.AnchoredPosition.Y) / EllipseSize.Y;
            var bend = MathF.Sqrt(MathF.Abs(1 - height * height));
            item.AnchoredPosition = item.AnchoredPosition with { X = EllipseSize.X * (MathF.Abs(height) <= 1 ? 1 - bend : 1 + bend) };
        }
    }

    protected override void OnStart()
    {
        _scroll = this.RequireScrollView();
        _scroll?.Changed.Remove(OnScrollPosChange);
        _scroll?.Changed.Add(OnScrollPosChange);
    }
}
