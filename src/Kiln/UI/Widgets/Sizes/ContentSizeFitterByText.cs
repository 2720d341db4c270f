using System.Numerics;
using Hearth;

/// <summary>How a dimension of a rectangle is fitted.</summary>
[ScriptVisible]
public enum EFitMode
{
    Unconstrained = 0,
    PreferredSize = 1,
}

/// <summary>Gives its rectangle the size of one or more texts.</summary>
[ScriptVisible]
public class ContentSizeFitterByText : Behaviour
{
    [Stored] public Label? TargetText;
    [Stored] public List<Label?>? TargetTexts;

    /// <summary>Added on both sides of each text.</summary>
    [Stored] public Vector2 Padding;

    /// <summary>0 for no limit.</summary>
    [Stored] public float MaxHeight;
    [Stored] public float MaxWidgth;
    [Stored] public EFitMode HorizontalFitMode;
    [Stored] public EFitMode VerticalFitMode;

    /// <summary>Sets the size relative to the anchors instead of the whole size.</summary>
    [Stored] public bool UseDeltaVec;

    public void ResetSize()
    {
        if (Transform.Rect is not { } rect || TargetText is null && TargetTexts is null)
            return;
        var size = SizeOf(TargetText);
        foreach (var text in TargetTexts ?? [])
            size += SizeOf(text);
        if (MaxHeight > 0)
            size.Y = Math.Min(size.Y, MaxHeight);
        if (MaxWidgth > 0)
            size.X = Math.Min(size.X, MaxWidgth);
        Fit(rect, 0, HorizontalFitMode, size.X);
        Fit(rect, 1, VerticalFitMode, size.Y);
    }

    protected override void OnStart() => ResetSize();

    protected override void OnUpdate() => ResetSize();

    private Vector2 SizeOf(Label? text)
    {
        if (text is null)
            return Vector2.Zero;
        if (text.GetComponent<ContentSizeFitter>() is not null)
            text.Rect.RebuildLayout();
        return (text.IsUsable ? new Vector2(text.PreferredWidth, text.PreferredHeight) : Vector2.Zero) + Padding * 2;
    }

    private void Fit(RectTransform rect, int axis, EFitMode mode, float size)
    {
        if (mode != EFitMode.PreferredSize)
            return;
        if (!UseDeltaVec)
        {
            rect.SetSize(axis, size);
            return;
        }
        var delta = rect.SizeDelta;
        delta[axis] = size;
        rect.SizeDelta = delta;
    }
}
