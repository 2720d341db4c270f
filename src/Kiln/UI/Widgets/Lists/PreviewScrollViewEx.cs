using System.Numerics;
using Hearth;

/// <summary>A design aid for a list; the game never calls it.</summary>
public class PreviewScrollViewEx : Behaviour
{
    [Stored] public int m_amount;
    [Stored] public Padding m_padding;
    [Stored] public ScrollViewEx? m_scrolView;

    private ScrollView? View => m_scrolView?.GetComponent<ScrollView>();

    /// <summary>Stretches the viewport across the view.</summary>
    public void SetViewPort()
    {
        if (View?.Viewport is not { } viewport)
            return;
        (viewport.AnchorMin, viewport.AnchorMax, viewport.Pivot) = (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        viewport.OffsetMin = new Vector2(m_padding.Left, m_padding.Bottom);
        viewport.OffsetMax = -new Vector2(m_padding.Right, m_padding.Top);
    }

    /// <summary>Fits the content to the view, and shows the template entry.</summary>
    public void Reset()
    {
        if (View?.Content is not { } content)
            return;
        content.Pivot = new Vector2(0.5f);
        content.Transform.LocalScale = Vector3.One;
        (content.AnchorMin, content.AnchorMax) = (Vector2.Zero, Vector2.One);
        content.OffsetMin = content.OffsetMax = Vector2.Zero;
        if (content.Transform.ChildCount > 0)
            content.Transform.GetChild(0).SceneObject.SetActive(true);
    }
}
