using System.Numerics;
using Hearth;

/// <summary>Makes another rectangle higher by as much as its own text has grown.</summary>
[ScriptVisible]
public class ContentSizeFitByTarget : Behaviour
{
    [Stored] public RectTransform? targetLayoutRect;

    /// <summary>Height of the text for which the one below holds.</summary>
    [Stored] public float selfOrigHeight;
    [Stored] public float targetExtendBaseHeight;

    /// <summary>Least height.</summary>
    [Stored] public float targetOrigHeight;

    /// <summary>0 = no limit.</summary>
    [Stored] public float MaxHeight;

    public Action<RectTransform>? onCellChange;

    /// <param name="scaleFactor">Of the canvas, for a text with emoji; 0 = the present one.</param>
    public void SizeFit(float scaleFactor)
    {
        if (!targetLayoutRect.IsAlive() || GetComponent<Label>() is not { } text)
            return;
        var own = scaleFactor > 0 && text is EmojiText emoji ? emoji.GetPreferredHeight(scaleFactor) : text.PreferredHeight;
        var height = targetExtendBaseHeight + (text.Text.Length == 0 ? 0 : own - selfOrigHeight);
        height = Math.Max(height, targetOrigHeight);
        if (MaxHeight > 0)
            height = Math.Min(height, MaxHeight);
        if (targetLayoutRect.GetComponent<LayoutElement>() is { } element)
            element.PreferredHeight = height;
        else
            targetLayoutRect.SizeDelta = new Vector2(targetLayoutRect.Rect.Width, height);
        onCellChange?.Invoke(targetLayoutRect);
    }
}
