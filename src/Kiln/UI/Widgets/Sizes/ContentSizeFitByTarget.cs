using System.Numerics;
using Hearth;

/// <summary>Makes another rectangle taller by the growth of its own text.</summary>
[ScriptVisible]
public class ContentSizeFitByTarget : Behaviour
{
    [Stored] public RectTransform? targetLayoutRect;

    /// <summary>The text's height at which the target is <see cref="targetExtendBaseHeight"/> high.</summary>
    [Stored] public float selfOrigHeight;
    [Stored] public float targetExtendBaseHeight;

    /// <summary>Minimum height of the target.</summary>
    [Stored] public float targetOrigHeight;

    /// <summary>0 for no limit.</summary>
    [Stored] public float MaxHeight;

    public Action<RectTransform>? onCellChange;

    /// <param name="scaleFactor">The canvas's scale, for a text with emoji; 0 for the current one.</param>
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
